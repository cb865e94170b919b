/*
 * Offers an explanation before the first game and closes again whatever the player chooses. Each
 * way out ends in AnimateHide, which shrinks the paper and then performs the dismiss segue. The
 * close button, the shade and the video button call it directly, while "just play" goes through
 * GameSetupController and comes back as the OnJustPlay event.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Setup;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>Comes once, before the first game: does anybody want to see how it goes?</summary>
public sealed class FirstGameInfoPopupView : UIView
{
    /// <summary>
    /// The segue itself isn't animated, because AnimateHide has already taken the popup out of
    /// sight.
    /// </summary>
    private readonly UISegue dismiss;
    private Box background = null!, popupRect = null!;
    private GeniusPlace geniusRect = null!;
    /// <summary>
    /// The showing or hiding under way. Both work on the same scale and alpha, so each kills what
    /// is stored here before it starts.
    /// </summary>
    private Sequence? sequence;

    public FirstGameInfoPopupView() => dismiss = new UISegue(this) { transitionType = UISegue.TransitionType.dismiss, animatedTransition = false };

    private GameSetupModel Setup => Scene.Get<GameSetupModel>();

    /// <summary>
    /// A tap on the shade closes the popup; the paper catches its own taps, so that one beside the
    /// buttons doesn't.
    /// </summary>
    protected override Node Layout() => new Node(
        background = new Shade(ButtonCloseTapped),
        popupRect = new Box { Colour = Palette.Paper, Radius = 72, Shadow = new(Palette.Shadow, 60, 26), CatchesTaps = true }.Size(1840, 900).With(
            geniusRect = new GeniusPlace().Size(560, 840).At(0, 0, 50, 30),
            new Column(36,
                new Label(Fonts.PaperHead, "Home.FirstGame") { Align = TextAlign.Left, MaxLines = 2, MinSize = 56, MaxSize = 84 }.High(120),
                new Label(Fonts.PaperText, "Home.FirstGameHint") { Align = TextAlign.Left, MinSize = 40, MaxSize = 56 }.High(240),
                new Row(36,
                    new PushButton("Home.WatchVideo", ButtonWatchInstructions, ButtonLook.Quiet, Pictures.Icon("rules")).High(164).Grows(),
                    new PushButton("Home.JustPlay", ButtonJustPlayTapped, icon: Pictures.Icon("play")).High(164).Grows()).High(164)).Fill(650, 70, 80, 70),
            new CloseButton(ButtonCloseTapped, size: 104).CentredAt(1, 1, -24, -24)));

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        Hear(OnJustPlaySelected, heard => Setup.OnJustPlay += heard, heard => Setup.OnJustPlay -= heard);
        AnimateShow();
    }

    public override void ViewDisappeared()
    {
        base.ViewDisappeared();
        // The next AnimateShow places the genius anew.
        geniusRect?.Release();
    }

    private void AnimateShow()
    {
        // The default scale is zero: the paper stays unseen until the genius has loaded.
        popupRect.Scale = default;
        background.Alpha = 0;
        sequence?.Kill();
        // The shade is there after 0.1 + 0.2 = 0.3 seconds. The paper grows only from onLoaded, so
        // it doesn't open with an empty place for the genius.
        sequence = Sequence().Wait(0.1f).Append(background.FadeTo(1, 0.2f)).Call(() => geniusRect.Place(CharacterData.CharacterName.Tamsk, onLoaded: () =>
        {
            geniusRect.Genius?.AnimateHappyLoop();
            sequence = Sequence().Append(popupRect.ScaleTo(1, 0.25f).Ease(Curves.Popup));
        }));
    }

    private void AnimateHide()
    {
        sequence?.Kill();
        sequence = Sequence().Append(popupRect.ScaleTo(0, 0.2f).Ease(Curves.Hide)).Join(background.FadeTo(0, 0.2f));
        // Dismissing waits for the end of the 0.2 seconds, or the popup would vanish before it has
        // shrunk.
        sequence.OnComplete(dismiss.Perform);
    }

    public void ButtonCloseTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        AnimateHide();
    }

    public void ButtonWatchInstructions()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        Scene.Get<InstructionsController>().ShowRulesView();
        AnimateHide();
    }

    /// <summary>The home below hears the same, and goes on to where the player was heading.</summary>
    public void ButtonJustPlayTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        // Nothing is hidden here: OnJustPlaySelected does that when the event comes.
        Scene.Get<GameSetupController>().JustPlaySelected();
    }

    /// <summary>
    /// The destination matters only to the home; the popup closes for any.
    /// </summary>
    private void OnJustPlaySelected(string destination) => AnimateHide();
}
