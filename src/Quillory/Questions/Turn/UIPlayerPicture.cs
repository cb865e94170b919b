using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Setup;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Questions;

/// <summary>One person's picture on the turn overlay. Its frame closes around it, and it flies to its place in the screen's header.</summary>
public sealed class UIPlayerPicture : Node
{
    public const float Diameter = 334;
    private const float FrameWidth = 14;

    private readonly PlayerFace PlayerImage;
    private float animationTimeScale = 1;
    private Tween? animation;

    public UIPlayerPicture()
    {
        PlayerImage = Add(new PlayerFace(Diameter - 3 * FrameWidth));
        Init(1);
    }

    /// <summary>Where the picture flies; without one it stays.</summary>
    public Node? targetRect { get; set; }

    /// <summary>The part (0..1) of the frame that is closed.</summary>
    public float FrameFill { get; set { field = value; Changed(); } }

    /// <summary>Of the frame alone.</summary>
    public float FrameAlpha { get; set { field = value; Changed(); } }

    public void Init(float timeScale)
    {
        animation?.Kill();
        (Shift, Scale, Alpha) = (default, default, 1);
        (FrameFill, FrameAlpha) = (0, 1);
        animationTimeScale = timeScale;
    }

    /// <param name="instead">Stands in for a person without a picture; a silhouette without it.</param>
    public void ShowPicture(Player player, int person, Picture? instead) => PlayerImage.Load(player, person, instead);

    public Tween Show(AudioController audioController)
    {
        animation?.Kill();
        return animation = Sequence()
            .Call(() => audioController.PlaySound(Constants.SFX_QUESTION_SELECT_PLAYER_ICON_IN))
            .Append(ScaleTo(1, 0.3f * animationTimeScale).Ease(Ease.OutBack))
            .Join(Life.Tween(() => FrameFill, value => FrameFill = value, 1, 0.5f * animationTimeScale));
    }

    public Tween Move(float delay)
    {
        animation?.Kill();
        var flight = Sequence().Wait(delay);
        if (targetRect is { } target)
            flight.Append(ShiftTo(this.WayTo(target, target.Size / 2), 0.3f * animationTimeScale))
                .Join(ScaleTo(target.Height / PlayerImage.Height, 0.3f * animationTimeScale));
        else
            flight.Append(FadeTo(0, 0.3f * animationTimeScale));
        return animation = flight;
    }

    public Tween FadeFrame(float seconds) => Life.Tween(() => FrameAlpha, value => FrameAlpha = value, 0, seconds);

    protected override void OnDisabled() => animation?.Kill();

    protected override void OnDraw(SKCanvas canvas, float alpha)
    {
        if (FrameFill <= 0 || FrameAlpha <= 0)
            return;
        var inset = FrameWidth / 2;
        canvas.DrawArc(new SKRect(inset, inset, Width - inset, Height - inset), -90, 360 * FrameFill, false, Scene.Painting.Stroke(Palette.White, FrameWidth, alpha * FrameAlpha));
    }
}
