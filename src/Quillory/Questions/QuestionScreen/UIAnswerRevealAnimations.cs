/*
 * Sweeps a slanted band of light once across its own area. PlayAnimation starts the clip, which
 * makes the node visible, drives Run from 0 to 1 in 0.55 seconds and hides it again; each step
 * asks for a redraw, and OnDraw places the band by that progress.
 */
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using SkiaSharp;

namespace Quillory.Questions;

/// <summary>A light that runs over an answer, or over the question, when it comes in.</summary>
public sealed class UIAnswerRevealAnimations : Node
{
    private const float Slant = 0.35f;

    private readonly Animator animator;
    private readonly string state;
    /// <summary>
    /// Progress of the sweep from 0 to 1, written by Run and read by OnDraw.
    /// </summary>
    private float way;
    private SKPaint? paint;

    /// <param name="name">The answer's letter.</param>
    public UIAnswerRevealAnimations(string name, string state = "AnswerReveal", float radius = 46)
    {
        (Name, this.state) = (name, state);
        (Clips, ClipRadius, TakesTaps, Alpha) = (true, radius, false, 0);
        animator = new Animator(this) { { state, () => Sequence().Call(() => Alpha = 1).Append(Life.Tween(() => 0, Run, 1, 0.55f).Ease(Ease.InOutSine)).Call(() => Alpha = 0) } };
    }

    public void PlayAnimation() => animator.Play(state);

    private void Run(float part)
    {
        way = part;
        Changed();
    }

    protected override void OnDraw(SKCanvas canvas, float alpha)
    {
        // One gradient for every size: a band one unit wide, stretched and slanted into place.
        paint ??= new SKPaint
        {
            Shader = SKShader.CreateLinearGradient(new(0, 0), new(1, 0), [SKColors.White.WithAlpha(0), SKColors.White.WithAlpha(150), SKColors.White.WithAlpha(0)], SKShaderTileMode.Clamp),
        };
        var (band, lean) = (Height * 1.1f, Height * Slant);
        var state = canvas.Save();
        // At a height of 100 the band is 110 wide and leans by 35. It starts at -145 and ends at
        // the width plus 35, so it is wholly outside the node at both ends.
        canvas.Translate(-band - lean + (Width + band + 2 * lean) * way, 0);
        canvas.Skew(-Slant, 0);
        canvas.Translate(lean, 0);
        canvas.Scale(band, 1);
        canvas.DrawRect(0, 0, 1, Height, paint);
        canvas.RestoreToCount(state);
    }

    protected override void OnDestroyed()
    {
        // The paint is made at the first drawing, so it may still be null here.
        paint?.Shader?.Dispose();
        paint?.Dispose();
    }
}
