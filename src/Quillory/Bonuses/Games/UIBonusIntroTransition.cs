/*
 * Times the entrance of a bonus game. Init hides the rays and scales the content to nothing, then
 * Animate runs one sequence: sound and rays, growing rays, growing content, and last the caller's
 * onComplete. UIParticleGrow holds the two bundles of rays and scales them, while each bundle
 * draws itself from a path and a shader that it keeps.
 */
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Bonuses;

/// <summary>Lets a bonus game burst onto the screen: rays first, then what it holds grows out of them.</summary>
public sealed class UIBonusIntroTransition : Node
{
    private readonly Node rootRect;
    private readonly UIParticleGrow particle;
    private AudioController? audioController;
    private Sequence? presentSequence;

    /// <param name="content">What grows in.</param>
    public UIBonusIntroTransition(Node content)
    {
        particle = Add(new UIParticleGrow());
        rootRect = Add(content);
    }

    public void Init(AudioController? audio)
    {
        audioController = audio;
        rootRect.Scale = default;
        particle.Init();
        particle.IsShown = false;
    }

    /// <summary>
    /// The rays show at 0.4 s and grow from 0.6 s; the content grows from 0.7 s to 1.4 s, when
    /// onComplete is called.
    /// </summary>
    public void Animate(Action? onComplete)
    {
        // Two sequences at once would both scale the content and both report their end.
        presentSequence?.Kill();
        presentSequence = Sequence()
            .Wait(0.4f)
            .Call(() =>
            {
                audioController?.PlaySound(Constants.SFX_BONUS_POPUP);
                particle.IsShown = true;
            })
            .Wait(0.2f)
            .Call(particle.Animate)
            .Wait(0.1f)
            .Append(rootRect.ScaleTo(1, 0.7f).Ease(Ease.OutBack))
            .Call(() => onComplete?.Invoke());
    }

    /// <summary>
    /// The content keeps the scale it has reached; Init is what sets it back.
    /// </summary>
    public void Reset()
    {
        presentSequence?.Kill();
        particle.IsShown = false;
    }
}

/// <summary>Rays that open behind something.</summary>
public sealed class UIParticleGrow : Node
{
    private const float Reach = 2600;

    private readonly List<Node> particleElements;

    public UIParticleGrow()
    {
        // The second bundle is turned by half a step, so its rays stand in the gaps of the first:
        // these cover -0.25 to 0.25 of a step, those 0.34 to 0.66.
        particleElements = [Add(new Rays(14, 0.5f, 34, 0) { IsFlattened = true }.Size(Reach, Reach)), Add(new Rays(14, 0.32f, 46, 0.5f) { IsFlattened = true }.Size(Reach, Reach))];
        TakesTaps = false;
    }

    public float InitScale { get; set; } = 0.2f;
    public float Duration { get; set; } = 0.5f;

    /// <summary>
    /// Needed before each Animate: rays that already stand at 0.8 would not grow.
    /// </summary>
    public void Init() => particleElements.ForEach(element => element.Scale = new(InitScale));
    public void Animate() => particleElements.ForEach(element => element.ScaleTo(0.8f, Duration));

    private sealed class Rays(int count, float width, byte strength, float turn) : Node
    {
        private SKPath? path;
        private SKPaint? paint;

        protected override void OnDraw(SKCanvas canvas, float alpha)
        {
            // Made at the first draw, when Width is set, and then kept; growing changes only the
            // node's scale.
            path ??= Make();
            paint ??= new SKPaint { IsAntialias = true, Shader = Light() };
            // The shader gives the colours, so the paint adds only its alpha.
            paint.Color = SKColors.White.WithAlpha((byte)(alpha * 255));
            canvas.DrawPath(path, paint);
        }

        protected override void OnDestroyed()
        {
            path?.Dispose();
            paint?.Dispose();
        }

        private SKPath Make()
        {
            using var rays = new SKPathBuilder();
            var (centre, step) = (Width / 2, MathF.Tau / count);
            for (var i = 0; i < count; i++)
            {
                rays.MoveTo(centre, centre);
                // Width and turn are parts of a step. With 14 rays a step is about 25.7 degrees,
                // and a width of 0.5 makes a ray of about 12.9.
                rays.LineTo(Rim((i + turn - width / 2) * step));
                rays.LineTo(Rim((i + turn + width / 2) * step));
                rays.Close();
            }
            return rays.Detach();

            SKPoint Rim(float angle) => new(centre + centre * MathF.Cos(angle), centre + centre * MathF.Sin(angle));
        }

        private SKShader Light() => SKShader.CreateRadialGradient(
            new(Width / 2, Width / 2), Width / 2, [Palette.White.WithAlpha(strength), Palette.AccentLight.WithAlpha(strength), Palette.AccentLight.WithAlpha(0)], [0, 0.4f, 1], SKShaderTileMode.Clamp);
    }
}
