/*
 * Shows a popup over a shade that catches taps: three tokens bounce while a text tells that a
 * single player or a team has won assists. Layout builds the nodes, ViewWillAppear makes the view
 * transparent and picks the text, and AnimateView plays the show and calls back at its end.
 * AnimateView and Reset share viewAnimation; leaving the room or losing the server leads to Reset,
 * which ends the show without the callback.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;
using Quillory.Online;
using Quillory.Play;
using Quillory.Shell;

namespace Quillory.Questions;

/// <summary>Tells that the side has won one assist of each kind.</summary>
public sealed class AssistsAwardedView : UIView
{
    /// <summary>
    /// The heights between which the tokens bounce: Token places them at Low, and each bounce ends
    /// there again.
    /// </summary>
    private const float Low = 147, High = 247;

    private Node[] icons = [];
    private Node ResultText = null!;
    private Label message = null!;
    /// <summary>
    /// Null until the first AnimateView and kept after the show has ended, so Reset does nothing
    /// before a first show.
    /// </summary>
    private Sequence? viewAnimation;

    public AssistsAwardedView() => Depth = 61;

    public static AssistsAwardedView Instance => Scene.Current.Get<AssistsAwardedView>();

    private PhotonModel Room => Scene.Get<PhotonModel>();

    protected override Node Layout()
    {
        icons = [Token("extra-time", -330), Token("skip", 0), Token("fifty-fifty", 330)];
        return new Node(
            new Box { Colour = Palette.Shade.WithAlpha(0xE0), CatchesTaps = true }.Fill(-4, -4, -4, -4),
            new Node(icons).Size(1400, 600),
            ResultText = new Box { Colour = Palette.Paper, Radius = 64, Shadow = new(Palette.Shadow, 60, 26) }.Size(1440, 230).CentredAt(0.5f, 0.5f, 0, -180).With(
                message = new Label(Fonts.PaperHead) { MinSize = 44, MaxSize = Fonts.PaperHead.Size, MaxLines = 2 }.Fill(70, 20, 70, 20)));
    }

    private Node Token(string icon, float x) => new Node(
        new Box { Colour = Palette.AccentDeep, Radius = 130, Shadow = new(Palette.Shadow, 40, 20) },
        new Box { Colour = Palette.AccentLight, ColourBelow = Palette.Accent, Radius = 130 }.Fill(bottom: 18),
        new Image(Scene.Get<PictureLibrary>().Icon(icon)) { Tint = Palette.White }.Size(132, 132).CentredAt(0.5f, 0.5f, 0, 9))
        .Size(250, 250).CentredAt(0.5f, 0.5f, x, Low);

    public override void SetUp() => HideItself();

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        Hear(Reset, heard => Room.OnLeftRoomSuccessEvent += heard, heard => Room.OnLeftRoomSuccessEvent -= heard);
        Hear(Disconnected, heard => Room.OnServerDisconnected += heard, heard => Room.OnServerDisconnected -= heard);
        Alpha = 0;
        ResultText.IsShown = false;
        // Missing game data fails the test as well, so the team text is taken then.
        message.Term = Scene.Get<GameModel>().GameData?.PlayersType is Players.Type.Individual
            ? Constants.TERM_WON_ASSISTS_INDIVIDUAL
            : Constants.TERM_WON_ASSISTS_TEAM;
    }

    /// <summary>
    /// Runs for 3.4 seconds: 0.5 to fade in, three bounces of 0.8 and 0.5 to fade out. A call
    /// during a running show kills that one, and its onComplete is not called.
    /// </summary>
    public void AnimateView(Action? onComplete)
    {
        viewAnimation?.Kill();
        ShowItself();
        PlaySound(Constants.SFX_BONUS_POPUP);
        viewAnimation = Sequence()
            .Append(FadeTo(1, 0.5f))
            .Call(() =>
            {
                // The text grows from nothing in a tween that the sequence does not wait for, so
                // the first bounce starts meanwhile.
                ResultText.IsShown = true;
                ResultText.Scale = default;
                ResultText.ScaleTo(1, 0.3f).Ease(Curves.Popup);
            });
        for (var i = 0; i < 3; i++)
            viewAnimation.Append(Bounce());
        viewAnimation.Append(FadeTo(0, 0.5f)).Call(() =>
        {
            HideItself();
            onComplete?.Invoke();
        });
    }

    private Sequence Bounce()
    {
        var bounce = Sequence();
        for (var i = 0; i < icons.Length; i++)
        {
            // The first token leads and the other two follow together 0.1 later. Their way down
            // starts at 0.4 + 0.1 = 0.5 and takes 0.3, which makes a bounce 0.8 long.
            var late = i == 0 ? 0 : 0.1f;
            bounce.Insert(late, icons[i].MoveYTo(High, 0.3f).Ease(Ease.OutQuad)).Insert(0.4f + late, icons[i].MoveYTo(Low, 0.3f).Ease(Ease.InQuad));
        }
        return bounce;
    }

    /// <summary>Ends it without calling back.</summary>
    public void Reset()
    {
        if (viewAnimation is null)
            return;
        viewAnimation.Kill();
        ResultText.IsShown = false;
        HideItself();
    }

    private void Disconnected(DisconnectCause cause) => Reset();
}
