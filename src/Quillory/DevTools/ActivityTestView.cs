/*
 * Runs a single activity outside a real game. Show notes what is wanted and leaves any open room,
 * then ShowAlone hides the visited views and shows this one. ViewAppeared creates the room, and
 * RoomJoined picks the start method by the room's name. Each start method prepares sample data and
 * hands Begin the events and the action that starts its model. Begin opens the activity's view
 * once the model is initialised and leaves the room once it is completed.
 */
using Quillory.Backend;
using Quillory.Bonuses;
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Finale;
using Quillory.Online;
using Quillory.Questions;
using Quillory.Rings;
using Quillory.Shell;

namespace Quillory.DevTools;

/// <summary>Starts one bonus game, ring question or final round alone: in a room of its own, with a sample game. The testers' options open it.</summary>
public sealed class ActivityTestView : UIView
{
    /// <summary>
    /// Names of the test rooms, by which RoomJoined also tells the kinds apart; FinalRound is its
    /// default case.
    /// </summary>
    private const string Bonus = "Bonus", Ring = "Ring", FinalRound = "FinalRound";

    private readonly UISegue segueToActivity;
    private readonly RoomServiceWait roomService;
    /// <summary>
    /// Set by Show and read only after the room is joined, so they have to outlast the wait in
    /// between.
    /// </summary>
    private string activity = "", testRoomName = "";

    public ActivityTestView() => (segueToActivity, roomService) = (new UISegue(this), new RoomServiceWait(this));

    private PhotonModel Room => Scene.Get<PhotonModel>();
    private QuestionIntroView Intro => Scene.Get<QuestionIntroView>();

    protected override Node Backdrop() => new NightSky();
    protected override Node Layout() => new SpinTest().Size(250, 250);

    /// <param name="bonusType">As <see cref="IBonusModel.BonusType"/> says.</param>
    public void ShowBonus(string bonusType) => Show(bonusType, Bonus);

    /// <summary>
    /// The key is what StartRing compares with the models' types and the samples' RingType.
    /// </summary>
    public void ShowRing(RingType type) => Show(type.Key, Ring);
    public void ShowFinalRound() => Show(FinalRound, FinalRound);

    private void Show(string name, string room)
    {
        (activity, testRoomName) = (name, room);
        // What still runs ends with its room.
        if (Room.IsRoomCreated)
            Scene.Get<PhotonController>().LeaveRoom();
        // Comes after leaving, so that ShowAlone does not run while the old room is still held.
        roomService.Proceed(ShowAlone);
    }

    private void ShowAlone()
    {
        // A home that still waits for a room would take the test's for somebody's game.
        foreach (var view in Scene.Get<UIStoryboard>().Views.Where(view => view.IsVisited))
            view.HideItself();
        ShowItself();
    }

    public override void ViewAppeared()
    {
        base.ViewAppeared();
        // Listens before asking for the room, so the answer cannot come too early to be heard.
        Hear<Action<string, string, string>>(RoomJoined, heard => Room.OnCreatedRoomSuccessEvent += heard, heard => Room.OnCreatedRoomSuccessEvent -= heard);
        Room.CreateRoom(testRoomName);
    }

    private void RoomJoined(string name, string code, string host)
    {
        Scene.Log.Information("Joined room");
        switch (testRoomName)
        {
            case Bonus:
                StartBonus();
                break;
            case Ring:
                StartRing();
                break;
            default:
                StartFinalRound();
                break;
        }
    }

    private void StartBonus()
    {
        // First throws if no bonus game has this type, so the name given to ShowBonus must match a
        // BonusType exactly.
        var (game, segue) = Intro.BonusGames.First(entry => entry.Game is IBonusModel model && model.BonusType == activity);
        var model = (IBonusModel)game;
        var sample = new SampleGame(Scene).Data;
        // The category's name is also the key of its questions, and its Id is their CategoryID;
        // change them together.
        sample.Categories.Add(new CategoryData { Id = 100, Category = "PITFALL" });
        sample.UnansweredQuestions!["PITFALL"] =
            [new QuestionData { QuestionMasterID = 1, CategoryID = 100, AgeID = "1,2,3", Question = "Which is heavier?", Answer1 = "A whale", Answer2 = "A mouse", CorrectAnswer = "A", HigherPriority = 1 }];
        // The config is worked out only when start runs, from the finished sample. Without a
        // global config a new one serves. The tester is alone and therefore host.
        Begin(segue, heard => game.OnInitialized += heard, heard => game.OnInitialized -= heard, heard => game.OnCompleted += heard, heard => game.OnCompleted -= heard,
            () => model.InitBonus(model.ConfigOf(GlobalConfigModel.GlobalConfig ?? new(), sample), isHost: true, sample.CurrentPlayer.UserId));
    }

    private void StartRing()
    {
        // Both searches throw when nothing matches: a ring type needs a model among the ring
        // questions and a sample as well.
        var (question, segue) = Intro.RingQuestions.First(entry => entry.Question is IRingQuestionModel model && model.Type.Key == activity);
        var sample = RingQuestionStages.Samples.First(sample => sample.RingType == activity);
        // Asks at once, while RingQuestionStages.Begin waits in the start action until the
        // listeners are in place.
        RingQuestionStages.Ask(Scene, sample, Constants.RING_BLUE);
        Begin(segue, heard => question.OnInitialized += heard, heard => question.OnInitialized -= heard, heard => question.OnCompleted += heard, heard => question.OnCompleted -= heard,
            () => RingQuestionStages.Begin(Scene, sample));
    }

    private void StartFinalRound()
    {
        var model = Scene.Get<FinalRoundModel>();
        var sample = new SampleGame(Scene).Data;
        // The flag and the questions are set before Begin, whose last step starts the model.
        sample.IsFinalRound = true;
        sample.UnansweredFinalRoundQuestions = FinalRoundStages.Samples();
        Begin(Intro.SegueToFinalRoundQuestionView, heard => model.OnInitialized += heard, heard => model.OnInitialized -= heard, heard => model.OnCompleted += heard, heard => model.OnCompleted -= heard,
            () => model.InitFinalRound(GlobalConfigModel.GlobalConfig?.FinalRoundConfigs ?? new(), isHost: true, sample.CurrentPlayer.UserId));
    }

    /// <summary>
    /// Events cannot be passed as values, so each comes as a pair of actions that add and remove a
    /// listener. The order matters: start comes last, because a model may raise OnInitialized while
    /// it is still being started.
    /// </summary>
    private void Begin(UISegue way, Action<Action> addInitialized, Action<Action> removeInitialized, Action<Action> addCompleted, Action<Action> removeCompleted, Action start)
    {
        Hear(() => segueToActivity.Perform(way.targetView!), addInitialized, removeInitialized);
        // Until the room is left, which leads home: a real game's bonus ends nothing.
        var test = new Lifetime(Scene);
        // Completion leaves the room, and losing the room ends this lifetime along with both
        // listeners. If the tester leaves early, the second one alone does the clearing up.
        test.Hear(Scene.Get<PhotonController>().LeaveRoom, addCompleted, removeCompleted);
        test.Hear(test.End, heard => Room.OnRoomLost += heard, heard => Room.OnRoomLost -= heard);
        start();
    }
}
