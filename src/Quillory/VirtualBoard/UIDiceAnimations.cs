using System.Numerics;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.VirtualBoard;

/// <summary>How the die of a board's screen comes in, asks for a tap, and goes to the middle of the screen for its roll.</summary>
public sealed class UIDiceAnimations
{
    /// <summary>In the roll itself.</summary>
    public const float LargeSize = 1000;

    private readonly UIDice dice;
    private readonly Node root;
    private readonly Node? banner;
    private readonly Box tint;
    private readonly Node diceCanvas;
    private Tween? rotAnim, diceAnim, scaleAnim;

    /// <param name="root">The die's place with all that belongs to it: slides in from the right.</param>
    /// <param name="banner">What it says beside the die: slides in behind it.</param>
    /// <param name="above">A layer above the whole screen.</param>
    public UIDiceAnimations(UIDice dice, Node root, Node? banner, Node above)
    {
        (this.dice, this.root, this.banner) = (dice, root, banner);
        tint = above.Add(new Box { Colour = Palette.Midnight.WithAlpha(0xC8), CatchesTaps = true, Alpha = 0 }.Fill(-4, -4, -4, -4).Hidden());
        diceCanvas = above.Add(new Node { TakesTaps = false });
    }

    private DieCube Cube => dice.Cube;

    /// <summary>Away, to the right.</summary>
    public void Init()
    {
        Reset();
        root.Shift = new(root.Width + 400, 0);
        banner?.Shift = new(root.Width + 400, 0);
    }

    public void Reset()
    {
        rotAnim?.Kill();
        diceAnim?.Kill();
        scaleAnim?.Kill();
        dice.Rest();
        root.Shift = default;
        banner?.Shift = default;
        tint.IsShown = false;
        PutBack();
    }

    private void PutBack()
    {
        if (Cube.Parent != dice)
            dice.Add(Cube);
        Cube.Pivot = new(0.5f);
        Cube.Fill();
        (Cube.Scale, Cube.IsShown) = (Vector2.One, true);
    }

    public void Show(bool animateDice)
    {
        rotAnim?.Kill();
        if (animateDice)
            AnimateDice();
        else
            dice.Rest();
        var slide = root.Sequence().Append(root.ShiftTo(default, 0.3f).Ease(Ease.OutCubic));
        if (banner is not null)
            slide.Append(banner.ShiftTo(default, 0.3f).Ease(Ease.OutCubic));
        rotAnim = slide;
    }

    public void AnimateDice() => dice.Wobble();

    /// <summary>Here, first the die.</summary>
    public void AnimateScale()
    {
        scaleAnim?.Kill();
        dice.Scale = Vector2.One;
        scaleAnim = dice.ScaleTo(1.4f, 0.2f).Loop(2, LoopType.Yoyo);
    }

    /// <param name="onComplete">Opens the view of the roll, whose die lies where this one has gone.</param>
    public void ShowRollDice(Action onComplete)
    {
        diceAnim?.Kill();
        dice.Rest();
        (tint.IsShown, tint.Alpha) = (true, 0);
        Cube.MoveUnder(diceCanvas);
        var size = MathF.Max(1, MathF.Min(Cube.Width, Cube.Height));
        diceAnim = diceCanvas.Sequence()
            .Append(tint.FadeTo(1, 0.2f))
            .Append(Cube.MoveTo(diceCanvas.Size / 2, 0.5f).Ease(Ease.InOutCubic))
            .Join(Cube.ScaleTo(LargeSize / size, 0.5f).Ease(Ease.InOutCubic))
            .Call(() =>
            {
                onComplete();
                // In the frame in which the other die shows.
                diceCanvas.After(0, () => Cube.IsShown = false);
            });
    }

    public void HideRollDice()
    {
        diceAnim?.Kill();
        Cube.IsShown = true;
        if (Cube.Parent == dice)
        {
            tint.IsShown = false;
            return;
        }
        // From the middle, also on a device that has not seen the roll.
        var home = diceCanvas.Size / 2 + Cube.WayTo(dice, dice.Size / 2) - Cube.Shift;
        Cube.AnchoredPosition = diceCanvas.Size / 2;
        diceAnim = diceCanvas.Sequence()
            .Append(Cube.MoveTo(home, 0.2f))
            .Join(Cube.ScaleTo(1, 0.2f))
            .Join(tint.FadeTo(0, 0.2f))
            .Call(() =>
            {
                tint.IsShown = false;
                PutBack();
            });
    }
}
