/*
 * Asks for a review with a panel over a dimmed background, and leaves the answers to the two
 * actions it is given. Prepare sets the hidden state at once, while Open and Close move to and
 * from it with tweens. All three kill the running sequence first, so the last call decides. The
 * popup doesn't close itself on a tap: the owner's actions must call Close.
 */
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Shell;

namespace Quillory.Finale;

/// <summary>Asks whether the players would like to review the game.</summary>
internal sealed class ReviewPopup : Node
{
    private const float Dimmed = 0.75f, HideTime = 0.3f;

    private readonly Box background;
    private readonly Box panel;
    private Sequence? sequence;

    public ReviewPopup(Action yes, Action no)
    {
        background = Add(new Box { Colour = Palette.Midnight }.Fill(-4, -4, -4, -4));
        panel = Add(new Box { Colour = Palette.Paper, Radius = 64, Shadow = new(Palette.Shadow, 60, 26), CatchesTaps = true }.Size(1240, 620).With(
            new Label(Fonts.PaperHead, "Game.ReviewTitle") { MaxLines = 1, MinSize = 50, MaxSize = Fonts.PaperHead.Size }.High(120).Across(1, 70, 70, -60),
            new Label(Fonts.PaperText, "Game.ReviewMessage") { MaxLines = 3 }.Fill(90, 190, 90, 220),
            new Row(32,
                new PushButton("Button No", no, ButtonLook.Quiet),
                new PushButton("Yes", yes)) { Stretches = false }.High(132).Across(0, 180, 180, 64)));
        // The row doesn't stretch its keys, so this equal width keeps both the same size whatever
        // their words.
        foreach (var key in panel.FindBelow<PushButton>())
            key.PreferredWidth = 420;
        Prepare();
    }

    public void Prepare()
    {
        sequence?.Kill();
        (background.Alpha, background.CatchesTaps, panel.Scale) = (0, false, default);
    }

    public void Open()
    {
        sequence?.Kill();
        // Taps are caught from the first moment, though the background stays clear for another 0.2
        // s. Nothing beneath can be hit while the panel is on its way.
        background.CatchesTaps = true;
        sequence = Sequence()
            .Wait(0.2f)
            .Append(background.FadeTo(Dimmed, 0.3f))
            .Join(panel.ScaleTo(1, 0.6f).Ease(Ease.OutElastic));
    }

    public void Close()
    {
        sequence?.Kill();
        // Released before the panel has shrunk, so the view beneath can be used again during the
        // 0.3 s of hiding.
        background.CatchesTaps = false;
        sequence = Sequence().Append(panel.ScaleTo(0, HideTime)).Join(background.FadeTo(0, HideTime));
    }
}
