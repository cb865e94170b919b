/*
 * Runs the step between choosing a category and seeing the question as a chain of timed waits.
 * ViewWillAppear resets the screen and calls Init, which starts CheckForBonuses and then shows
 * what suits the category. Each way out of the bonus check, with or without a bonus game, ends in
 * ShowQuestion, whose wait leads through HurryOrChoose to ChooseQuestion. SelectQuestionEvent then
 * takes an ordinary question or a ring question, while the final round has its own path through
 * FinalRoundInitialized. The two sequences in getBonusData and moveToQuestion hold the pending
 * step, so whatever leaves the screen has to kill them.
 */
using Quillory.Backend;
using Quillory.Bonuses;
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;
using Quillory.Finale;
using Quillory.Online;
using Quillory.Play;
using Quillory.Rings;
using Quillory.Shell;

namespace Quillory.Questions;

/// <summary>Stands between the choice of a category and the question: the category's clip, a bonus if there is one, and the question's media.</summary>
/// <remarks>
/// The host alone looks for a bonus and chooses the question; every device loads the media for itself and goes on when it has them.
/// <c>.Presentation</c> shows and plays, <c>.Media</c> loads and leads on, <c>.Turns</c> follows the host while a bonus game stands above this screen.
/// </remarks>
public sealed partial class QuestionIntroView : TurnView
{
    /// <summary>
    /// Compared inclusively with the turn's timer: at 9 seconds the out-of-time overlay comes
    /// first, at 10 the question is chosen straight away.
    /// </summary>
    private const int LastSeconds = 9;

    /// <summary>
    /// The pending waits: one before looking for a bonus, one before choosing the question. They
    /// are kept so that Left can kill them; a callback that outlived the screen would go on
    /// choosing a question from behind another one.
    /// </summary>
    private Sequence? getBonusData, moveToQuestion;
    /// <summary>
    /// Both belong to a single visit and are reset in ViewWillAppear. The first lets a bonus game
    /// open only once, the second holds back the final round's question until the clip has ended.
    /// </summary>
    private bool IsBonusIntialized, finalRoundVideoCompleted;

    public QuestionIntroView()
    {
        SegueToQuestionView = new UISegue(this);
        SegueToControllerView = new UISegue(this);
        SegueToFinalRoundQuestionView = new UISegue(this);
        // Only a starting value: ViewWillAppear picks the real way back on each visit.
        SegueBack = SegueToSelectQuestionView;
    }

    /// <summary>To where the turn's category was chosen.</summary>
    public UISegue SegueBack { get; private set; }

    public UISegue SegueToRingQuestionView => SegueToSelectRingQuestionView;
    public UISegue SegueToQuestionView { get; }
    public UISegue SegueToControllerView { get; }
    public UISegue SegueToFinalRoundQuestionView { get; }

    /// <summary>Their segues present them above this screen, which then goes on hearing.</summary>
    public List<(IBonusGame Game, UISegue Segue)> BonusGames { get; } = [];

    /// <summary>Their segues take this screen's place.</summary>
    public List<(IRingQuestion Question, UISegue Segue)> RingQuestions { get; } = [];

    public override string StateName => States.QuestionIntroView;

    private AudioModel AudioModel => Scene.Get<AudioModel>();
    private BoostsController Boosts => Scene.Get<BoostsController>();
    private RingsController Rings => Scene.Get<RingsController>();
    private FinalRoundModel FinalRound => Scene.Get<FinalRoundModel>();

    /// <summary>The clip loads before this screen first opens: it has to be ready for it.</summary>
    public override void SetUp()
    {
        base.SetUp();
        Build();
        VideoRawImage.IsShown = false;
        VideoModel.OnLoadIntroVideoSuccessfull += ShowTexture;
        newTurnOverlay.Target = UserFooter;
    }

    protected override void OnDestroyed()
    {
        // SetUp touches VideoRawImage before it subscribes, so without that image there is no
        // subscription to take back.
        if (VideoRawImage is not null)
            VideoModel.OnLoadIntroVideoSuccessfull -= ShowTexture;
    }

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        finalRoundVideoCompleted = false;
        CategoryBar.X = 0;
        PreQuestionBoostOverlay.IsShown = PointsWorthOverlay.IsShown = false;
        // The ring test comes first, so a ring category leads back to the ring choice even on a
        // virtual board. Without a category the type of board decides alone.
        SegueBack = GameData.CurrentCategory?.IsRing == true ? SegueToRingQuestionView
            : GameController.GetPlayerSelectBoardType() is Board.Type.Virtual ? SegueToSelectRemoteQuestionView
            : SegueToSelectQuestionView;
        UserFooter.Init(GameData.CurrentPlayer, GameData.TargetedRings);
        genius.Show(GameData.CurrentPlayer.CharacterName);
        ButtonBack.IsShown = false;
        MicButton.Init();
        IsBonusIntialized = false;
        Scene.Log.Information("ViewWillAppear QuestionIntroView");
        // Init comes last because it may start the bonus check and the clip, which rely on the
        // player, the flags and the overlays being reset above.
        Init();
    }

    public override void ViewAppeared()
    {
        base.ViewAppeared();
        if (GameData is { GameType: Game.Type.Points, IsFinalRound: false })
            ShowPointsWorthOverlay();
        // Init has already started the final round's music by now; going on would stop it.
        if (GameData.IsFinalRound)
            return;
        Audio.StopAllMusic();
        PlayCategoryIntroMusic();
    }

    public override void UpdateReconnectData()
    {
        ReconnectController.SetReconnectState(StateName);
        ReconnectController.SetReconnectCategory(GameData.CurrentCategory);
    }

    /// <summary>
    /// Kills the waits and the animations together, since each of them could still call back into a
    /// screen that is gone. Clearing the bonus flag lets the next visit open a bonus game again.
    /// </summary>
    protected override void Left()
    {
        base.Left();
        VideoController.StopCategoryVideo();
        IsBonusIntialized = false;
        getBonusData?.Kill();
        moveToQuestion?.Kill();
        preQuestionAnimation?.Kill();
        newTurnAnimation?.Kill();
        newTurnOverlay.KillAnimation();
        UserFooter.Rings.KillAnimation();
    }

    /// <summary>Goes without leading anywhere.</summary>
    public void Dismiss() => HideItself();

    private void Init()
    {
        CategoryBar.AdjustSize(GameData.IsFinalRound);
        // A finalist who hasn't answered yet first gets the new-turn animation. Init returns
        // before CheckForBonuses, so this call sets no wait for a question going.
        if (GameData is { IsFinalRound: true, CurrentPlayer.AnsweredCounter: 0 })
        {
            PrepareForNewTurnAnimation();
            newTurnOverlay.PlayAnimation(GameData.CurrentPlayer, Audio, GameData.PlayersType, 1);
            return;
        }
        // This only starts waits of two to five seconds, so the rest of Init has run before a
        // bonus or a question can arrive.
        CheckForBonuses();
        ShowAll();
        if (GameData is { GameType: Game.Type.Points, IsFinalRound: false })
            PreparePointsWorth();
        if (GameData.IsFinalRound)
        {
            Audio.StopAllMusic();
            Audio.PlayMusic(Constants.MUSIC_FINALROUNDINTRO);
            ShowFinalRoundQuestion();
            return;
        }
        // The order decides: a category marked both random and ring is shown as random, and the
        // last case takes any other category that isn't null. Without a category nothing is shown
        // here.
        switch (GameData.CurrentCategory)
        {
            case { IsRandom: true }:
                ShowRandomQuestion();
                break;
            case { IsRing: true }:
                Audio.PlayMusic(Constants.MUSIC_INTRO_RING_QUESTION);
                ShowRingQuestion();
                break;
            case { } category:
                ShowGeneralQuestion(category);
                break;
        }
        // It was asked while this device still loaded the clip: catch up.
        if (!PhotonController.IsHost && PhotonController.CurrentQuestion is { Length: > 0 } question)
            GameController.AskQuestion(question);
    }

    // A bonus before the question

    private void CheckForBonuses()
    {
        // The final round skips bonuses and waits 5 seconds instead of 2 before its question is
        // asked for.
        if (GameData.IsFinalRound)
        {
            ShowQuestion(5);
            return;
        }
        Scene.Log.Information($"Bonuses Status : {GameData.IsBonusesActive}");
        if (!GameData.IsBonusesActive)
        {
            ShowQuestion(2);
            return;
        }
        getBonusData?.Kill();
        getBonusData = Sequence().Wait(2).Call(GetBonusData);
    }

    /// <summary>
    /// Data kept for a reconnect goes first, on every device: a finished bonus leads on to the
    /// question, an unfinished one is restored. Only without such data does the host look for a new
    /// bonus; the other devices then start no wait here and depend on what the host sends.
    /// </summary>
    private void GetBonusData()
    {
        getBonusData = null;
        if (ReconnectController.GetBonusData() is { } bonusData)
        {
            Scene.Log.Information("SetBoostData");
            if (bonusData.IsCompleted)
                ShowQuestion(2);
            else
                Boosts.SetBoostData(bonusData, PhotonController.IsHost);
        }
        else if (PhotonController.IsHost)
            Boosts.CheckForBoosts(GameData, GameData.QuestionsAnswered);
    }

    private void NoBoostGiven() => PhotonController.SendNoBoostGiven();
    /// <summary>
    /// Sends nothing itself: it starts the last wait. One second is enough, as two have already
    /// passed before the bonus was looked for.
    /// </summary>
    private void SendNoBoostGivenEvent() => ShowQuestion(1);

    private void OnPreQuestionBoost()
    {
        Scene.Log.Information("OnPreQuestionBoost");
        GameController.SetPreQuestionBoost();
        PhotonController.SendPreQuestionBoost();
    }

    /// <summary>
    /// The wait for the question is handed over as a continuation, so it starts when
    /// PreQuestionBoost calls it and not along with the boost.
    /// </summary>
    private void SendPreQuestionBoostEvent()
    {
        Scene.Log.Information("SendPreQuestionBoostEvent");
        PreQuestionBoost(() => ShowQuestion(1));
    }

    private void OnBonusInitialized(UISegue segue)
    {
        // A restored game reports twice.
        if (IsBonusIntialized)
            return;
        // OnBonusCompleted doesn't clear this, so one visit opens at most one bonus game. The
        // music is paused rather than stopped because OnBonusCompleted resumes it.
        IsBonusIntialized = true;
        Audio.PauseAllMusic();
        segue.Perform();
    }

    private void OnBonusCompleted()
    {
        SetVisible(true);
        Audio.ResumeAllMusic();
        ShowQuestion(2);
    }

    // The question

    private void ShowQuestion(int delay)
    {
        // Several paths can end here, and the first one wins while its wait is running. For
        // example, ShowQuestion(1) called half a second after ShowQuestion(2) is dropped, and the
        // choice still comes two seconds after the first call. A finished or killed wait blocks
        // nothing.
        if (moveToQuestion is { IsPlaying: true })
        {
            Scene.Log.Warning("[QuestionIntroView] ShowQuestion called while sequence already active — ignoring duplicate call");
            return;
        }
        moveToQuestion = Sequence().Wait(delay).Call(HurryOrChoose);
    }

    private void HurryOrChoose()
    {
        // With little time left on a timed turn the player is told so, and the choice comes 2
        // seconds later. That second wait goes into the same field, so Left and the back button
        // can kill it too.
        if (GameData is { IsFinalRound: false, TurnTimer: <= LastSeconds, TurnTimeType: not TurnTime.Type.NoTimer })
        {
            Scene.Get<OutOfTimeOverlayView>().Show();
            moveToQuestion = Sequence().Wait(2).Call(ChooseQuestion);
        }
        else
            ChooseQuestion();
    }

    private void ChooseQuestion()
    {
        // The waits run on every device, which keeps the overlays alike, but a request from each
        // of them would choose several questions for one turn.
        if (!PhotonController.IsHost)
            return;
        if (GameData.IsFinalRound)
            PhotonController.SelectFinalRoundQuestion();
        else
            PhotonController.SelectQuestion();
    }

    // Host

    private void SelectQuestionEvent()
    {
        Scene.Log.Information("SelectQuestionEvent");
        // Three outcomes: an ordinary category gets an ordinary question, a ring category gets its
        // rings, and a ring category under the override gets an ordinary question in their place,
        // which is logged as a fallback.
        if (!GameController.IsRingCategory)
        {
            GameController.ChooseQuestion();
            return;
        }
        if (!Rings.OverrideNormalRingQuestions)
        {
            Scene.Log.Information("[RingOverride] OverrideNormalRingQuestions is False");
            Rings.ChooseRings();
            return;
        }
        Scene.Log.Information("[RingOverride] OverrideNormalRingQuestions is True, selecting standard question as ring.");
        Scene.Get<AnalyticsModel>().QuestionsMetrics.LogRingQuestionServed(false, "fallback_to_normal_question", GameData.CurrentPlayer.SelectedRingCategoryId);
        GameController.ChooseQuestion();
    }

    private void OnQuestionChoose(QuestionData question) => PhotonController.SendQuestionData(Serialization.SerializeObject(question));
    /// <summary>
    /// ViewWillAppear hid the button; after a failure no question comes, so it is the player's way
    /// out.
    /// </summary>
    private void OnQuestionChooseFailed() => ButtonBack.IsShown = true;

    private void OnRingInitialized(IRingQuestion question, UISegue segue)
    {
        Scene.Log.Information(question.Name + "Initialized");
        // The segue is performed only when the ring's data is there, because the ring screen takes
        // this one's place. Otherwise the player stays here with an alert.
        if (question.HasRingData)
        {
            Audio.PauseAllMusic();
            segue.Perform();
            return;
        }
        Scene.Log.Error($"[QuestionIntroView] {question.Name}Model.RingData is null");
        Scene.Get<IAlerts>().ShowAlert(new AlertData(ErrorCodes.GetQuestions, [Constants.TERM_OK]), localise: false, null);
        // Otherwise there would be no way on.
        ButtonBack.IsShown = true;
    }

    private void OnRingCompleted(IRingQuestion question)
    {
        Scene.Log.Information(question.Name + "Completed");
        SegueToSelectQuestionView.Perform();
    }

    // The final round

    private void SelectFinalRoundQuestionEvent() =>
        FinalRound.InitFinalRound(GlobalConfigModel.GlobalConfig?.FinalRoundConfigs ?? new(), PhotonController.IsHost, GameData.CurrentPlayer.UserId);

    /// <summary>
    /// Two things must be finished, in either order: the round's data, which brings control here,
    /// and the clip. If the clip has already ended the loop is passed at once; otherwise it looks
    /// again every frame.
    /// </summary>
    private void FinalRoundInitialized()
    {
        Scene.Log.Information("FinalRoundInitialized");
        Run(Lead());

        IEnumerable<Wait> Lead()
        {
            while (!finalRoundVideoCompleted)
                yield return Wait.NextFrame;
            SegueToFinalRoundQuestionView.Perform();
        }
    }

    // Buttons

    public void ButtonBackTapped()
    {
        // The sound comes before the check, so a tap is heard even from a player who may not act.
        // Only a permitted tap kills the wait, which would otherwise still choose a question after
        // going back.
        PlaySound(Constants.SFX_BACK_BUTTON_TAPPED);
        if (!PhotonController.MayAct())
            return;
        moveToQuestion?.Kill();
        PhotonController.ButtonBackTappedEvent();
    }

    public override void ButtonHomeTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        // The kill is handed over instead of being run here, so the tap alone doesn't stop the
        // wait for the question.
        LeaveGame.Ask(() => moveToQuestion?.Kill());
    }
}
