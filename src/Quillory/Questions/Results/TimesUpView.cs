using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;
using Quillory.Online;
using Quillory.Play;
using Quillory.Shell;

namespace Quillory.Questions;

/// <summary>The turn's time has run out: the next side may tap it away.</summary>
public sealed class TimesUpView : UIView
{
    private Node eggTimerRect = null!;
    private Label outOfTime = null!;
    private Text solution = null!;
    private Image nextPlayerIcon = null!;
    private Node nextPlayerText = null!;
    private UIArrowsAnimation arrowsAnimation = null!;
    private Sequence? animation;

    public TimesUpView() => SegueClose = new UISegue(this) { transitionType = UISegue.TransitionType.dismiss, transitionTime = 0.3f };

    public UISegue SegueClose { get; }

    /// <summary>The question that nobody has answered, for this time.</summary>
    public QuestionData? Missed { get; set; }

    private PhotonModel Room => Scene.Get<PhotonModel>();

    protected override Node Layout() => new Node(
        new TapField(CloseView).Fill(-4, -4, -4, -4),
        eggTimerRect = new EggTimer().Size(560, 560).CentredAt(0.5f, 0.5f, 0, 170),
        outOfTime = new Label(Fonts.Title) { MaxLines = 2 }.Size(1800, 300).CentredAt(0.5f, 0.5f, 0, -290),
        nextPlayerIcon = new Image().Size(480, 480).CentredAt(0.5f, 0.5f, 0, 170),
        nextPlayerText = new Label(Fonts.Title, Constants.NEXT_PLAYERS_TURN).Size(1800, 200).CentredAt(0.5f, 0.5f, 0, -210),
        arrowsAnimation = new UIArrowsAnimation(size: 110).CentredAt(0.5f, 0.5f, 0, -390),
        solution = new Text(Fonts.Head) { MinSize = 50, MaxSize = Fonts.Head.Size, MaxLines = 2, IsPlain = true }.High(200).Across(0, 160, 160, 70));

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        Hear(SegueClose.Perform, Room.SendCloseTimesUpViewEvent);
        Hear(Disconnected, heard => Room.OnServerDisconnected += heard, heard => Room.OnServerDisconnected -= heard);
        Hear(HideAtOnce, heard => Room.OnLeftRoomSuccessEvent += heard, heard => Room.OnLeftRoomSuccessEvent -= heard);
        Room.IsTimeUpShown = true;
        Visit.AtEnd(() => Room.IsTimeUpShown = false);
        // Over the next screen it would ask for nothing.
        sourceView?.Visit.AtEnd(() =>
        {
            if (IsVisited)
                SegueClose.Perform();
        });
        Hear(Answered, Room.SendAnswerResultEvent);

        var game = Scene.Get<GameModel>().GameData;
        outOfTime.Term = game?.PlayersType is Players.Type.Individual ? Constants.TERM_OUT_OF_TIME_INDIVIDUAL : Constants.TERM_OUT_OF_TIME_TEAM;
        AtEndOfFrame(() => outOfTime.Value = BalancedLines.Of(outOfTime.Value, outOfTime));
        (eggTimerRect.Scale, eggTimerRect.Rotation) = (System.Numerics.Vector2.One, 0);
        outOfTime.Scale = nextPlayerText.Scale = default;
        arrowsAnimation.IsShown = nextPlayerIcon.IsShown = false;
        nextPlayerIcon.Picture = HeadOfNextSide(game);
        solution.Value = RightAnswer.Say(Missed, Scene.Get<Engine.Files.Localisation>());
        Missed = null;
    }

    public override void ViewAppeared()
    {
        base.ViewAppeared();
        arrowsAnimation.Init();
        animation?.Kill();
        animation = Sequence()
            .Wait(0.2f)
            .Append(eggTimerRect.RotateTo(-360, 0.5f).Ease(Ease.Linear))
            .Append(outOfTime.ScaleTo(1, 0.8f).Ease(Ease.OutBounce))
            .Wait(0.5f)
            .Append(eggTimerRect.ScaleTo(0, 0.5f).Ease(Ease.InBounce))
            .Join(outOfTime.ScaleTo(0, 0.5f).Ease(Ease.InBounce))
            .Call(() => nextPlayerIcon.IsShown = nextPlayerIcon.Picture is not null)
            .Append(nextPlayerText.ScaleTo(1, 1).Ease(Ease.OutBounce))
            .Call(() =>
            {
                arrowsAnimation.IsShown = true;
                arrowsAnimation.Animate(-1, null);
            });
    }

    public override void ViewDisappeared()
    {
        base.ViewDisappeared();
        animation?.Kill();
        arrowsAnimation?.KillAnimation();
    }

    /// <summary>Asks the host to close it everywhere. Right after another overlay the host doesn't: then the next tap asks again.</summary>
    public void CloseView() => Scene.Get<PhotonController>().CloseTimesUpView();

    // After the last side the first one begins a new round.
    private Picture? HeadOfNextSide(GameData? game)
    {
        if (game is not { Players: { Count: > 0 } sides, CurrentPlayer: { } current })
            return null;
        var next = sides[(sides.FindIndex(side => side.UserId == current.UserId) + 1) % sides.Count];
        return Scene.Get<GeniusesCatalogue>().GetGeniusHeadSprite(next.CharacterName) is { } head ? Scene.Get<PictureLibrary>()[head] : null;
    }

    private void Disconnected(DisconnectCause cause) => SegueClose.Perform();
    private void Answered(AnswerResultData result) => HideAtOnce();

    private void HideAtOnce()
    {
        animation?.Kill();
        HideItself();
    }

    private sealed class TapField : Box, IPointerClickHandler
    {
        private readonly Action onTapped;

        public TapField(Action onTapped)
        {
            this.onTapped = onTapped;
            (Name, Colour, CatchesTaps, Shortcuts) = ("CloseTimesUp", Palette.Midnight.WithAlpha(0xEC), true, [Key.Enter]);
        }

        public void OnPointerClick(PointerEvent pointer) => onTapped();
    }
}
