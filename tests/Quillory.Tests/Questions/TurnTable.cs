/*
 * Seats several devices at one table for tests of turns and gives each the same categories and
 * questions. The TurnTable constructor seats the devices, builds a TurnScreen for each, starts the
 * game and gives the turn to the first device. Begin must come next, since it adds the views that
 * a test taps. After that a test acts through one TurnScreen and moves the time of the whole table
 * with Advance or Until.
 */
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Scenes;
using Quillory.Questions;
using Quillory.Shell;
using Quillory.Tests.Online;
using Quillory.VirtualBoard;

namespace Quillory.Tests.Questions;

/// <summary>Several devices, each with the screens of a turn. The first one hosts and has the first side.</summary>
internal sealed class TurnTable : IDisposable
{
    private readonly Table table;

    public TurnTable(int devices, int questions = 12, Action<GameData>? change = null)
    {
        table = Table.WithDevices([.. Enumerable.Range(1, devices).Select(number => $"device {number}")]);
        Screens = [.. table.Seats.Select(seat =>
        {
            // Entered only while this screen is built and left before the next seat's turn, so
            // that each screen is made in its own scene.
            using var running = seat.Device.Scene.Enter();
            return new TurnScreen(seat, questions, change);
        })];
        table.StartGame();
        table.Seats.First().Do(_ => table.Seats.First().Model.SetTurnPlayerToRoom("device 1", 1));
    }

    public List<TurnScreen> Screens { get; }
    public TurnScreen Host => Screens[0];

    /// <summary>The first side stands before the categories.</summary>
    public void Begin(Board.Type board = Board.Type.None, bool hasBoard = false)
    {
        foreach (var screen in Screens)
            screen.Open(board, hasBoard);
        // Lets pass what comes before the categories, so that a test can tap one at once.
        Advance(10);
    }

    public void Advance(double seconds) => table.Advance(seconds);
    public void Until(Func<bool> condition, double atMost) => table.AdvanceUntil(condition, atMost);
    public void Dispose() => table.Dispose();
}

internal sealed class TurnScreen
{
    private readonly Seat seat;

    public TurnScreen(Seat seat, int questions, Action<GameData>? change)
    {
        this.seat = seat;
        Data = new SampleGame(Scene).Data;
        // Keeps bonus games out of the intro, which then goes on to the question by itself. A test
        // that wants one adds its own.
        Data.IsBonusesActive = false;
        Data.Categories.Add(new CategoryData { Id = 101, Category = "Random", ButtonImagePath = "categories/random.png" });
        foreach (var category in Data.Categories)
            Data.UnansweredQuestions![category.Category] = [.. Enumerable.Range(1, questions).Select(id => new QuestionData
            {
                QuestionMasterID = id, CategoryID = category.Id, AgeID = "1,2,3", Question = $"Question {id}?", Answer1 = "Yes", Answer2 = "No", Answer3 = "Maybe", Answer4 = "Never", CorrectAnswer = "A", TimeAllowed = 30, HigherPriority = 1,
            })];
        // Runs last, so it can alter the finished categories and questions. It runs once for each
        // device and should do the same each time, or the devices start with different data.
        change?.Invoke(Data);
        Scene.Get<VideoModel>().Init(_ => { }, (_, _) => { });
    }

    public GameData Data { get; }
    public Scene Scene => seat.Device.Scene;
    public T Get<T>() where T : class => Scene.Get<T>();

    public void Open(Board.Type board, bool hasBoard)
    {
        using var running = Scene.Enter();
        // With None, the first pick of a side leads to the choice of a board; another type skips
        // that step.
        Data.Players.ForEach(player => player.BoardType = board);
        var storyboard = Scene.Storyboard();
        var turn = QuestionScreens.AddTo(storyboard);
        storyboard.initialView = turn.Choice;
        if (hasBoard)
            BoardScreens.AddTo(storyboard, turn);
        // Comes after the initial view and the screens are in place, as it starts from them.
        storyboard.Begin();
    }

    public void Do(Action action) => seat.Device.Do(action);

    /// <summary>Stands for a screen of another part of the game.</summary>
    public Elsewhere AddView()
    {
        using (Scene.Enter())
            return Scene.Get<UIStoryboard>().AddView(new Elsewhere());
    }

    internal sealed class Elsewhere : UIView
    {
        public int Appearances { get; private set; }

        public override void ViewWillAppear(UIView? sourceView)
        {
            base.ViewWillAppear(sourceView);
            // Counted rather than flagged, so that a test can tell one opening from two.
            Appearances++;
        }
    }

    public bool Sees(string name) => seat.Device.Sees(name);
    public void Tap(string name) => seat.Device.Tap(name);
    public void Tap(float x, float y) => seat.Device.Tap(x, y);
}
