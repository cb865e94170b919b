/*
 * Turns a player's choice of category, ring, chance, die or board into a request to the room, and
 * acts when the answer comes back as an event. A tap goes through Pick, which may first ask for
 * the kind of board and keep the choice in remembered; Send then locks the buttons. For a category
 * the answer passes SelectCategoryEvent, SetCurrentCategoryDataEvent and OnCategorySelected to
 * LeadToIntro. IntroIsReady finally lets the chosen button fly and opens the next view.
 */
using Quillory.Data;
using Quillory.Engine.Tweens;
using Quillory.Online;
using Quillory.Play;
using Quillory.Rings;
using Quillory.Shell;
using Quillory.VirtualBoard;

namespace Quillory.Questions;

/// <summary>Begins a turn on a printed board: whose turn it is, and what the question shall be about.</summary>
/// <remarks>A pick goes to the host, and comes back to every device. Only then does anything happen. The turns' events stand in <c>.Turns</c>.</remarks>
public sealed partial class SelectQuestionView : TurnView
{
    private const string Random = CategoryIntroAsset.Random;

    /// <summary>
    /// categoryTag holds the tag of the latest chosen category; IntroIsReady uses it to find the
    /// button that shall fly.
    /// </summary>
    private string playerName = "", info = "", categoryTag = "";
    private UICategoryButtonAnimation[] animatedButtons = [];
    private UICategoryButtonAnimation randomAnimatedButton = null!;
    private UIRingButtonAnimation ringAnimatedButton = null!;
    private UIDiceAnimations diceAnimations = null!;
    private Typewriter title = null!, message = null!;
    private Sequence? newTurnAnimation;

    /// <summary>Waits for the choice of the board.</summary>
    private Action? remembered;

    public SelectQuestionView()
    {
        SegueNext = new UISegue(this);
        SegueBack = new UISegue(this);
        SegueToSelectBoardTypeView = new UISegue(this) { transitionType = UISegue.TransitionType.presentOnTop };
        // No transition of its own: the flight of the die, started in DieInitialized, leads into
        // this view.
        SegueToRollADiceView = new UISegue(this) { transitionType = UISegue.TransitionType.presentOnTop, animatedTransition = false };
    }

    /// <summary>To the question's intro.</summary>
    public UISegue SegueNext { get; }

    public UISegue SegueBack { get; }
    public UISegue SegueToSelectRingCategory => SegueToSelectRingQuestionView;
    public UISegue SegueToVirtualBoardView => SegueToSelectRemoteQuestionView;
    public UISegue SegueToSelectBoardTypeView { get; }
    public UISegue SegueToRollADiceView { get; }

    public override string StateName => States.SelectQuestionView;

    private DiceController Die => Scene.Get<DiceController>();

    /// <summary>
    /// Needs the finished tree, because each button animation takes the button's parent at
    /// construction as the place to return to.
    /// </summary>
    protected override void Built()
    {
        newTurnOverlay.Target = Footer;
        diceAnimations = new UIDiceAnimations(Dice, diePlace, null, flights);
        (title, message) = (new Typewriter(titleTxt), new Typewriter(messageTxt));
        animatedButtons = [.. CategoryButtons.Select(button => new UICategoryButtonAnimation(button, flights))];
        randomAnimatedButton = new UICategoryButtonAnimation(RandomsCategoryButton, flights);
        ringAnimatedButton = new UIRingButtonAnimation(RingQuestionButton, flights);
        foreach (var button in CategoryButtons)
            button.OnCategorySelected += SelectCategory;
    }

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        // OnPlayerSet shows and types this text, so it is ready before the player is set up below.
        info = Text(IsIndividual ? Constants.TERM_ROLL_THE_DICE_DESCRIPTION_INDIVIDUAL : Constants.TERM_ROLL_THE_DICE_DESCRIPTION_TEAM);
        // The last pick locked the buttons, and a new appearance opens them again.
        SetButtonsInteraction(true);
        // Pairs buttons, animations and categories by position and stops at the shortest of the
        // three. The animation goes first, since it brings a button that has flown away back to
        // its place.
        foreach (var (button, animated, category) in CategoryButtons.Zip(animatedButtons, GameData.Categories))
        {
            animated.Init(category.Category);
            button.Init(category);
        }
        ringAnimatedButton.Init(CategoryIntroAsset.Ring);
        randomAnimatedButton.Init(Random);
        RandomCategoryLabel.Init(Text("Turn.Random"));
        GameController.SetupPlayer();
        MicButton.Init();
        Audio.StopAllSounds();
        UpdateDie();
        // With all rings collected there is nothing left to win by this key.
        RingQuestionButton.IsActive = !GameData.CurrentPlayer.AreAllRingsCollected();
        ShowBoardButton();
        uiPointsTab.SetVisibility(GameData.GameType is Game.Type.Points);
        uiPointsTab.SetPoints(GameController.CollectedPoints);
    }

    /// <summary>
    /// Stops what would otherwise run on behind the next view. Dropping remembered keeps a board
    /// choice that arrives later from sending a pick of an earlier visit.
    /// </summary>
    protected override void Left()
    {
        base.Left();
        remembered = null;
        newTurnAnimation?.Kill();
        newTurnOverlay.KillAnimation();
        diceAnimations.Reset();
        Die.FinishRoll();
        arrowsAnimation.KillAnimation();
        Footer.Rings.KillAnimation();
    }

    /// <summary>
    /// Hidden only on the device whose turn it is, and only once that side has chosen a physical
    /// board. Other devices keep showing it.
    /// </summary>
    private void ShowBoardButton() =>
        BoardButton.IsShown = !(PhotonController.IsMyTurn && GameController.GetPlayerSelectBoardType() is Board.Type.Physical);

    /// <summary>
    /// Category buttons still receive a tap but ignore it; the three keys do not take it at all.
    /// The die is not covered here, UpdateDie sets its state.
    /// </summary>
    private void SetButtonsInteraction(bool isEnabled)
    {
        foreach (var button in CategoryButtons)
            if (isEnabled)
                button.EnableInteraction();
            else
                button.DisableInteraction();
        RingQuestionButton.TakesTaps = RandomsCategoryButton.TakesTaps = VirtualBoardButton.TakesTaps = isEnabled;
    }

    // Taps: each asks the host.

    /// <param name="pick">What is sent to the host, once the side has a board.</param>
    private void Pick(Action pick, bool isRemembered = true)
    {
        if (!PhotonController.MayAct())
            return;
        // Example: a category is tapped before a board is chosen. The pick is stored and the board
        // view opens; SelectBoardTypeEvent runs it after Physical and drops it after Virtual.
        if (PhotonController.IsMyTurn && !GameController.IsBoardAssign())
        {
            remembered = isRemembered ? pick : null;
            SegueToSelectBoardTypeView.Perform();
        }
        else
            pick();
    }

    /// <summary>
    /// The buttons open again when the view appears anew, or when a random draw brings no category.
    /// </summary>
    private void Send(Action pick)
    {
        // Before the pick: its answer may come within the call, and open them again.
        SetButtonsInteraction(false);
        pick();
    }

    public void SelectCategory(CategoryData category)
    {
        PlaySound(Constants.SFX_SELECTQUESTIONCATEGORY);
        // Without its host nobody would hear of it.
        if (PhotonController.IsClickAllowed && !PhotonController.IsHostActive)
            return;
        Pick(() => Send(() => PhotonController.SelectCategory(category.Id, false)));
    }

    public void ButtonRingQuestionTapped()
    {
        PlaySound(Constants.SFX_SELECTQUESTIONCATEGORY);
        Pick(() => Send(PhotonController.SelectRingQuestion));
    }

    public void ButtonRandomQuestionTapped()
    {
        PlaySound(Constants.SFX_SELECTQUESTIONCATEGORY);
        Pick(() => Send(PhotonController.SelectRandomQuestion));
    }

    /// <summary>
    /// Goes past Pick, since this tap already says which board is wanted and needs no question
    /// about it.
    /// </summary>
    public void ButtonVirtualBoardTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        if (PhotonController.MayAct())
            PhotonController.SelectVitualBoard();
    }

    /// <summary>
    /// Not remembered: once a board has been chosen, the player taps the die again. The buttons are
    /// not locked either, as this does not pass Send.
    /// </summary>
    public void ButtonRollDiceTapped() => Pick(PhotonController.SelectRollADice, isRemembered: false);

    /// <summary>
    /// Only the screen's own group goes dark. A button moved to flights before or after this stays
    /// visible.
    /// </summary>
    private void HideAllButFlights() => (viewCanvasGroup.Alpha, InputActive) = (0, false);

    // The board

    private void SelectBoardTypeEvent(Board.Type type)
    {
        // Each device that hears the event records the type; only the one whose turn it is goes on
        // to act on it.
        GameController.SelectBoardType(type);
        if (!PhotonController.IsMyTurn)
            return;
        Scene.Log.Information($"Board type {type}");
        Scene.Get<LoadingView>().Hide();
        // Taken out and cleared before it runs, so a second event cannot send the same pick twice.
        // It is called directly and does not go through the checks of Pick again.
        var pick = remembered;
        remembered = null;
        ShowBoardButton();
        if (type is Board.Type.Physical)
            pick?.Invoke();
        else if (type is Board.Type.Virtual)
            PhotonController.SelectVitualBoard();
    }

    private void MoveToVirtualBoardEvent() => SegueToVirtualBoardView.Perform();

    private void MoveToRingQuestionEvent()
    {
        AwaitMove();
        HideAllButFlights();
        ringAnimatedButton.Animate(SegueToSelectRingCategory.Perform);
        // Before the button has flown: whoever comes into the room meanwhile hears no more of this move.
        ReconnectController.SetReconnectState(States.SelectRingQuestionView);
    }

    // The die

    private void UpdateDie()
    {
        // The second argument is false only on a virtual board with a result or a chosen ring
        // question. Virtual with result 0 and no ring gives true, virtual with result 4 gives
        // false, and any other board type gives true.
        var result = Die.Result;
        var isVirtual = GameController.GetPlayerSelectBoardType() is Board.Type.Virtual;
        Dice.UpdateState(result, !(isVirtual && (result != 0 || GameController.IsSelectedRingQuestion)));
    }

    private void SelectRollADiceEvent() => Die.InitRollADice();

    private void DieInitialized()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        // An earlier flight is put back first, then the die is shown without a result, and the
        // view for the roll opens when the flight ends.
        diceAnimations.Reset();
        Dice.UpdateState(0, false);
        diceAnimations.ShowRollDice(SegueToRollADiceView.Perform);
    }

    private void DieCompleted()
    {
        UpdateDie();
        diceAnimations.HideRollDice();
    }

    // The category, from the host to every device

    private void SelectCategoryEvent(int id, bool isRandom)
    {
        // Looks the id up among this game's categories and sends the whole category on. An unknown
        // id sends nothing.
        if (GameData.Categories.Find(category => category.Id == id) is { } category)
            PhotonController.SendCurrentCategoryData(ChosenCategory.Pack(category, isRandom: isRandom));
    }

    /// <summary>
    /// A drawn category takes the same way as a tapped one, marked as random. Null means that
    /// nothing was drawn, so the buttons open for another choice.
    /// </summary>
    private void OnRandomCategorySelected(CategoryData? category)
    {
        if (category is not null)
            PhotonController.SelectCategory(category.Id, true);
        else
            SetButtonsInteraction(true);
    }

    private void SetCurrentCategoryDataEvent(string json)
    {
        // Data that cannot be read is dropped, and the game's state stays as it was.
        if (ChosenCategory.Read(json, Scene.Log) is not { } data)
            return;
        if (data.IsRandom)
            GameController.SelectRandomCategory(data.Category);
        else
            GameController.SelectCategory(data.Category);
    }

    private void OnCategorySelected(CategoryData category)
    {
        // The question's pace begins here: no second pick, on any device.
        SetButtonsInteraction(false);
        // Set before LeadToIntro, because IntroIsReady reads it. A random pick takes the Random
        // tag whatever its category; otherwise "SCIENCE AND INVENTIONS" becomes
        // "SCIENCEANDINVENTIONS".
        categoryTag = category.IsRandom ? Random : UICategoryButtonAnimation.TagOf(category.Category);
        LeadToIntro(categoryTag, category);
    }

    protected override void IntroIsReady(string name)
    {
        // The entrance may still be running when the intro is ready, and would fade the screen in
        // again.
        newTurnOverlay.KillAnimation();
        newTurnAnimation?.Kill();
        HideAllButFlights();
        // The random key flies for a random question, otherwise the button whose tag fits. The
        // final round, or a tag that no button has, moves on without a flight, so the turn does
        // not wait for one.
        var chosen = name == Random ? randomAnimatedButton : Array.Find(animatedButtons, button => button.Tag == categoryTag);
        if (name == CategoryIntroAsset.FinalRound || chosen is null)
            SegueNext.Perform();
        else
            chosen.Animate(SegueNext.Perform);
    }
}
