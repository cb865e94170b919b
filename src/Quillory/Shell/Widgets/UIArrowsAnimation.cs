/*
 * Plays a wave through a row of arrows: they appear in turn, stay a moment and vanish in turn.
 * UIArrowsAnimation owns the loop that sets the rhythm, and each UIArrowAnimation owns the short
 * sequence for its own scale and alpha. Animate starts from whatever state the arrows are in, so
 * Init comes first where they should begin hidden.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using SkiaSharp;

namespace Quillory.Shell;

/// <summary>A row of arrows that flash one after another and invite a tap.</summary>
public sealed class UIArrowsAnimation : Node
{
    private readonly UIArrowAnimation[] arrows;
    private Tween? sequence;

    /// <param name="size">Of one arrow.</param>
    public UIArrowsAnimation(int count = 3, float size = 56, SKColor? colour = null)
    {
        arrows = [.. Enumerable.Range(0, count).Select(_ => new UIArrowAnimation(colour ?? Palette.White).Size(size, size))];
        // The negative gap makes neighbours overlap by 0.42 of their size.
        Add(new Row(-size * 0.42f, arrows));
        // A little more than the row takes: three arrows of 56 cover 120.96, and this gives 123.2.
        this.Size(count * size * 0.6f + size * 0.4f, size);
    }

    public float IntervalTime { get; set; } = 0.05f;
    public float LoopIntervalTime { get; set; } = 0.1f;
    public bool IsAnimating => sequence is { IsPlaying: true };

    public void Init() => Array.ForEach(arrows, arrow => arrow.Init());
    public void Show() => Array.ForEach(arrows, arrow => arrow.Show());
    /// <summary>
    /// Stops the rhythm; an arrow that is fading at this moment finishes by its own sequence.
    /// </summary>
    public void KillAnimation() => sequence?.Kill();

    /// <param name="loopTimes">-1 repeats without end.</param>
    /// <param name="audioController">None: silent.</param>
    public void Animate(int loopTimes, AudioController? audioController)
    {
        KillAnimation();
        // With three arrows and the default times, they appear at 0, 0.05 and 0.1 s and vanish at
        // 0.65, 0.7 and 0.75 s; a round lasts 0.9 s. The times are read here, so later changes
        // wait for the next Animate.
        var loop = Sequence();
        foreach (var arrow in arrows)
            loop.Call(() => arrow.ShowAnimation(audioController)).Wait(IntervalTime);
        loop.Wait(0.5f);
        foreach (var arrow in arrows)
            loop.Call(arrow.HideAnimations).Wait(IntervalTime);
        sequence = loop.Wait(LoopIntervalTime).Loop(loopTimes);
    }

    /// <summary>
    /// Without this, a loop without end would go on for a row that is disabled.
    /// </summary>
    protected override void OnDisabled() => KillAnimation();
}

/// <summary>
/// One arrow of the row. Its methods kill the running sequence before they touch scale or alpha, so
/// that appearing and vanishing never pull at the same values.
/// </summary>
public sealed class UIArrowAnimation : Node
{
    private Sequence? sequence;

    public UIArrowAnimation(SKColor colour) => Add(new Image(Scene.Get<PictureLibrary>().Icon("right")) { Tint = colour });

    public void Init()
    {
        sequence?.Kill();
        (Scale, Alpha) = (default, 0);
    }

    public void Show()
    {
        sequence?.Kill();
        (Scale, Alpha) = (System.Numerics.Vector2.One, 1);
    }

    public void ShowAnimation(AudioController? audioController)
    {
        audioController?.PlaySound(Constants.SFX_QUESTION_SELECT_ARROW_FLASH);
        sequence?.Kill();
        // Full size comes after 0.1 s, full strength after 0.5 s, which is before the row hides
        // the arrow at its default times.
        sequence = Sequence().Append(ScaleTo(1, 0.1f)).Join(FadeTo(1, 0.5f));
        sequence.Calm();
    }

    public void HideAnimations()
    {
        sequence?.Kill();
        // Shrinks once it can't be seen, so that the next ShowAnimation grows from nothing again.
        sequence = Sequence().Append(FadeTo(0, 0.1f)).Call(() => Scale = default);
        sequence.Calm();
    }
}
