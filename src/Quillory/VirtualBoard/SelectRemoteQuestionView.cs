using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Tweens;
using Quillory.Online;
using Quillory.Play;
using Quillory.Questions;
using Quillory.Shell;
using Timer = Quillory.Engine.Scenes.Timer;

namespace Quillory.VirtualBoard;

/// <summary>The turn of a side that plays on the screen's board: it rolls, moves its token, and is asked what it has come to.</summary>
/// <remarks>
/// Every device shows the same: a tap goes to the host, and what the host says happens everywhere. <c>.Turn</c> has the way from the roll to the question,
/// <c>.Board</c> the spaces and tokens, <c>.Events</c> what comes from the room.
/// </remarks>
public sealed partial class SelectRemoteQuestionView : TurnView
{
    private UIDiceAnimations diceAnimations = null!;
    private Sequence? newTurnAnimation;
    private Timer? autoCategorySelection;

    /// <summary>There are spaces to choose from, or one is chosen.</summary>
    private bool diceRolled;

    /// <summary>The question's category is known: no second pick.</summary>
    private bool isLeaving;

    public SelectRemoteQuestionView()
    {
        SegueNext = new UISegue(this);
        SegueToRollADiceView = new UISegue(this) { transitionType = UISegue.TransitionType.presentOnTop, animatedTransition = false };
    }

    /// <summary>To the categories without the board.</summary>
    public UISegue SegueBack => SegueToSelectQuestionView;

    /// <summary>To the question's intro.</summary>
    public UISegue SegueNext { get; }
    public UISegue SegueToSelectRingCategory => SegueToSelectRingQuestionView;
    public UISegue SegueToRollADiceView { get; }

    public override string StateName => States.SelectRemoteQuestionView;

    public bool IsBoardAssign => PhotonController.IsMyTurn && !GameController.IsBoardAssign();
    public bool IsVirtualBoardAssign => PhotonController.IsMyTurn && BoardType is Board.Type.Virtual;

    private DiceModel DiceModel => Scene.Get<DiceModel>();
    private DiceController DiceController => Scene.Get<DiceController>();
    private BoardController BoardController => Scene.Get<BoardController>();
    private GameSessionMetrics Metrics => Scene.Get<AnalyticsModel>().GameSessionMetrics;
    private Player CurrentPlayer => GameData.CurrentPlayer;
    private Board.Type BoardType => GameController.GetPlayerSelectBoardType();
    private string Upper(string text) => text.ToUpper(Scene.Get<Localisation>().Culture);

    public override void SetUp()
    {
        base.SetUp();
        PhotonModel.OnJoinedRoomSuccessEvent += OnJoinedRoomSuccessEvent;
        PhotonModel.OnLeftRoomSuccessEvent += ResetPlayers;
        DiceModel.OnRollADiceResultReset += OnRollADiceResultReset;
        GameModel.OnSetAutoRingCategory += OnSetAutoRingCategory;
    }

    protected override void OnDestroyed()
    {
        PhotonModel.OnJoinedRoomSuccessEvent -= OnJoinedRoomSuccessEvent;
        PhotonModel.OnLeftRoomSuccessEvent -= ResetPlayers;
        DiceModel.OnRollADiceResultReset -= OnRollADiceResultReset;
        GameModel.OnSetAutoRingCategory -= OnSetAutoRingCategory;
    }

    protected override void Built()
    {
        newTurnOverlay.Target = Footer;
        diceAnimations = new UIDiceAnimations(Dice, dicePlace, banner, above);
        board.OnPinchIn += OnPinchIn;
        board.OnPinchOut += OnPinchOut;
        foreach (var button in CategoryButtons)
            button.OnCategorySelected += SelectCategory;
        RingButton.OnCategorySelected += _ => ButtonRingQuestionTapped();
        RandomButton.OnCategorySelected += _ => ButtonRandomQuestionTapped();
        foreach (var space in VirtualBoardCategoryButtons)
        {
            space.OnCategorySelected += SelectBoardCategory;
            space.OnTapped += OnVirtualBoardButtonTapped;
        }
    }

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        // Back from a category that had no question: the choice would be made again, and again. The side rolls anew.
        if (sourceView is QuestionIntroView)
            DiceController.ResetDiceResult();
        (diceRolled, isLeaving) = (false, false);
        uiPointsTab.SetVisibility(GameData.GameType is Game.Type.Points);
        uiPointsTab.SetPoints(GameController.CollectedPoints);
        foreach (var key in Strip)
            key.Rest();
        BackButton.IsShown = true;
        MicButton.Init();
        UpdateDice();
        diceAnimations.Init();
        UpdateCategories();
        GameController.SetupPlayer();
        AtEndOfFrame(UpdatePlayers);
    }

    public override void ViewAppeared()
    {
        base.ViewAppeared();
        if (!newTurnOverlay.IsShown)
            diceAnimations.Show(DiceController.Result == 0 && Dice.IsActive);
        ReconnectEvent();
    }

    protected override void Left()
    {
        base.Left();
        diceAnimations.Reset();
        DiceController.FinishRoll();
        Footer.Rings.KillAnimation();
        ResetSpaces();
        board.ResetBoard();
        autoCategorySelection?.Cancel();
        newTurnAnimation?.Kill();
        newTurnOverlay.KillAnimation();
    }

    private void UpdateDice()
    {
        var result = DiceController.Result;
        ShowDice(result, BoardType is Board.Type.Physical || result == 0 && !CurrentPlayer.IsSelectedRingQuestion);
    }

    private void ShowDice(int result, bool canRoll)
    {
        Dice.UpdateState(result, canRoll);
        banner.IsShown = canRoll;
        // The printed board's instruction is to move a piece oneself.
        Message.Value = canRoll ? Text("Board.RollFirst") : result == 0 ? "" : Text("Board.TapSpace");
    }

    // Whose turn it is

    private void OnPlayerSet(Player player)
    {
        Footer.Init(player, GameData.TargetedRings);
        genius.Show(player.CharacterName);
        PopulatePlayers();
        Title.Value = $"{player.Name}, {Text(IsIndividual ? Constants.TERM_ITS_YOUR_TURN_INDIVIDUAL : Constants.TERM_ITS_YOUR_TURN_TEAM)}";
        newTurnAnimation?.Kill();
        if (MayGreet())
        {
            PrepareForNewTurnAnimation();
            newTurnOverlay.PlayAnimation(player, Audio, GameData.PlayersType);
            return;
        }
        newTurnOverlay.KillAnimation();
        ShowAll();
        StartTurn();
    }

    private void PrepareForNewTurnAnimation()
    {
        viewCanvasGroup.Alpha = 0;
        topButtonsRect.Shift = new(-topButtonsRect.Width - 300, 0);
        genius.Scale = default;
        foreach (var ring in Footer.Rings.Rings)
            ring.Scale = default;
        diceAnimations.Init();
    }

    private void ShowAll()
    {
        viewCanvasGroup.Alpha = 1;
        topButtonsRect.Shift = default;
        genius.Scale = System.Numerics.Vector2.One;
        foreach (var ring in Footer.Rings.Rings)
            ring.Scale = System.Numerics.Vector2.One;
    }

    private void NewTurnAnimation()
    {
        newTurnAnimation?.Kill();
        if (newTurnOverlay.IsHurried)
        {
            ShowAll();
            diceAnimations.Show(Dice.IsActive);
            StartTurn();
            return;
        }
        viewCanvasGroup.Alpha = 1;
        newTurnAnimation = Sequence()
            .Call(() => diceAnimations.Show(Dice.IsActive))
            .Append(topButtonsRect.ShiftTo(default, 0.5f).Ease(Ease.OutCubic))
            .Wait(0.4f);
        var start = newTurnAnimation.Duration;
        for (var i = 0; i < Footer.Rings.Rings.Count; i++)
            newTurnAnimation.Insert(start, Footer.Rings.Rings[i].Show(i * 0.1f));
        newTurnAnimation
            .Wait(0.5f)
            .Append(genius.ScaleTo(1, 0.3f).Ease(Ease.OutBack))
            .Call(StartTurn);
    }

    private void StartTurn()
    {
        Footer.Rings.AnimateRings();
        Audio.PlayMusic(Constants.MUSIC_SELECT_QUESTION);
        if (!CurrentPlayer.IsSelectedRingQuestion || BoardType is Board.Type.Physical)
            return;
        ShowDice(0, false);
        SelectAutoRingCategoryEvent();
    }

    /// <summary>The space of the ring question that the side still has, wherever its token stands: it may have chosen the ring on another screen.</summary>
    private UISelectVirtualBoardCategoryButton? OwedRing =>
        VirtualBoardCategoryButtons.Find(space => space.IsRing() && space.ringColor == CurrentPlayer.SelectedRing?.Color)
        ?? (SpaceOf(CurrentPlayer) is { } here && here.IsRing() ? here : null);

    // A device that comes into the middle of a turn shows what the others do.

    private void ReconnectEvent()
    {
        if (GameData.GoToRingBonus)
        {
            GoToRingQuestion();
            return;
        }
        // Its turn goes to the ring by itself.
        if (CurrentPlayer.IsSelectedRingQuestion && BoardType is not Board.Type.Physical)
            return;
        if (DiceController.Result != 0 && !CurrentPlayer.IsMomentActiveOnBoard && BoardType is not Board.Type.Physical)
        {
            if (DiceController.State is DiceData.DiceState.Update)
                DiceController.CompleteRollADice();
            else if (DiceController.State is not DiceData.DiceState.Complete)
                GameController.SetBoardPlayerMovement(true);
            else if (SpaceOf(CurrentPlayer) is { } space)
                Choose(DataOf(space));
        }
        if (CurrentPlayer.IsMomentActiveOnBoard)
            GetPossibleMoves();
    }

    // Away from here

    public void ButtonBackTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        if (PhotonController.MayAct())
            PhotonController.ButtonBackTappedEvent();
    }
}
