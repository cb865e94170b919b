using System.Numerics;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Questions;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Rings;

/// <summary>A thick piece of paper that a ring question is played with: keys to tap, cards to drag.</summary>
/// <remarks>The results are timelines for the screen to put into its own; what the piece plays by itself ends when one is made.</remarks>
public abstract class RingPiece : Node
{
    protected const float Thickness = 16;
    private const float HalfTurn = 0.25f, GlowTime = 0.7f, GlowHold = 0.2f;

    private readonly Box edge;
    private readonly Box wrongGlow;
    private readonly Box liveGlow;
    private Tween? pushing;
    private Tween? glowing;
    private Tween? entrance;

    protected RingPiece(float round)
    {
        CatchesTaps = true;
        PointerShape = Engine.Scenes.PointerShape.Hand;
        Body = Add(new Node(
            liveGlow = new Box { Colour = SKColors.Transparent, Radius = round, Alpha = 0 }.Fill(-6, -6, -6, -6),
            wrongGlow = new Box { Colour = SKColors.Transparent, Radius = round, Shadow = new(Palette.Wrong, 70, 0), Alpha = 0 }.Fill(-14, -14, -14, -14),
            edge = new Box { Radius = round, Shadow = new(Palette.Shadow, 26, 12) },
            Face = new Node(Background = new Box { Radius = round }).Fill(bottom: Thickness)));
    }

    /// <summary>The ring that is played for; before the set-up for a question.</summary>
    public SKColor Accent { get; set; } = Palette.Accent;

    /// <summary>Turns for the flips.</summary>
    protected Node Body { get; }

    /// <summary>What lies on it goes down with it.</summary>
    protected Node Face { get; }

    protected Box Background { get; }

    protected void Paint(AnswerLook look) => (Background.Colour, Background.ColourBelow, edge.Colour) = (look.Answer, look.AnswerBelow, look.Edge);

    protected void Push(float part)
    {
        pushing?.Kill();
        pushing = Face.ShiftTo(new(0, -Thickness * part), 0.07f);
    }

    protected void Glow(SKColor? colour)
    {
        glowing?.Kill();
        if (colour is { } light)
            liveGlow.Shadow = new(light, 56, 0);
        glowing = liveGlow.FadeTo(colour is null ? 0 : 0.9f, 0.16f);
    }

    /// <summary>Out of sight until it comes in.</summary>
    protected void Hide()
    {
        entrance?.Kill();
        (Body.Alpha, Body.Scale, wrongGlow.Alpha) = (0, new(0.82f), 0);
    }

    /// <param name="text">Follows when the piece is there.</param>
    protected void ComeIn(Node text)
    {
        entrance?.Kill();
        entrance = Sequence()
            .Append(Body.FadeTo(1, 0.15f)).Join(Body.ScaleTo(1, 0.3f).Ease(Curves.Popup))
            .CallAt(0.2f, () => text.Alpha = 1);
    }

    /// <summary>At once, wherever its entrance stands.</summary>
    protected void StopEntrance()
    {
        entrance?.Kill();
        (Body.Alpha, Body.Scale) = (1, Vector2.One);
    }

    /// <summary>Turns about its long axis and shows its other side.</summary>
    protected Sequence Flip(Action turned)
    {
        var flip = Sequence();
        flip.OnStart(StopEntrance);
        return flip.Append(Turn(0, 90)).Call(turned).Append(Turn(90, 0));

        Tween Turn(float from, float to) => Life.Tween(() => from, angle => Body.Scale = new(1, MathF.Cos(angle * MathF.PI / 180)), to, HalfTurn).Ease(Ease.Linear);
    }

    /// <summary>What stands out grows with the light.</summary>
    protected Sequence FlashWrong(Sequence after, Node? growing = null)
    {
        after.Call(() => Scene.Get<AudioController>().PlaySound(Data.Constants.SFX_RING_WRONG_ANSWER)).Append(wrongGlow.FadeTo(1, GlowTime));
        if (growing is not null)
            after.Join(growing.ScaleTo(1.3f, GlowTime));
        after.Wait(GlowHold).Append(wrongGlow.FadeTo(0, GlowTime));
        return growing is null ? after : after.Join(growing.ScaleTo(1, GlowTime));
    }

    /// <summary>White on a colour needs the dark edge; the rest doesn't.</summary>
    protected static void Write(Text text, SKColor ink, bool isOnRing)
    {
        var style = isOnRing ? text.Style.OnCategory() : text.Style with { Colour = ink, OutlineWidth = 0, OutlineColour = default };
        if (text.Style != style)
            text.Style = style;
    }
}
