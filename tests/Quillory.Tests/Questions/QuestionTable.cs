/*
 * Puts one question on the screens of several devices that share a room, so that tests can tap on
 * one and look at all. The constructor seats the devices, makes a game on each, starts the room
 * and only then asks the question everywhere. Each device has its own game data and view, which
 * agree only through what the devices send each other. Time moves for all of them together through
 * Advance and Until.
 */
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Scenes;
using Quillory.Online;
using Quillory.Questions;
using Quillory.Shell;
using Quillory.Tests.Online;

namespace Quillory.Tests.Questions;

/// <summary>One question on the screens of several devices. Each holds the side of its number; the first one hosts.</summary>
internal sealed class QuestionTable : IDisposable
{
    /// <summary>Seconds until the whole question is there.</summary>
    private const double Entrance = 4.2;

    private readonly Table table;

    /// <summary>
    /// The change runs once per device, on that device's own data, before its question is shown.
    /// Without waits the caller starts at the first moment of the entrance and has to advance by
    /// itself.
    /// </summary>
    public QuestionTable(int devices, QuestionData question, Action<GameData>? change = null, Game.Type type = Game.Type.Standard, bool waits = true)
    {
        table = Table.WithDevices([.. Enumerable.Range(1, devices).Select(number => $"device {number}")]);
        // ToList makes all games here, before the room starts. Left lazy, they would be made only
        // in the Zip below, after the start.
        var games = table.Seats.Select(seat => In(seat, () => new SampleGame(seat.Device.Scene, type: type))).ToList();
        table.StartGame();
        Screens = [.. table.Seats.Zip(games, (seat, game) => In(seat, () =>
        {
            game.Ask(question, change);
            return new Screen(seat, game, QuestionStages.ShowQuestion(seat.Device.Scene));
        }))];
        if (waits)
            Advance(Entrance);
    }

    public IReadOnlyList<Screen> Screens { get; }
    public Screen Host => Screens[0];

    public void Advance(double seconds) => table.Advance(seconds);
    public void Until(Func<bool> condition, double atMost) => table.AdvanceUntil(condition, atMost);
    public void Dispose() => table.Dispose();

    /// <summary>
    /// Makes something while the seat's scene is the entered one, and leaves that scene again even
    /// if making it throws.
    /// </summary>
    private static T In<T>(Seat seat, Func<T> make)
    {
        using (seat.Device.Scene.Enter())
            return make();
    }

    internal sealed class Screen
    {
        private readonly Seat seat;

        public Screen(Seat seat, SampleGame game, QuestionView view)
        {
            (this.seat, Game, View) = (seat, game, view);
            // The ways out of the question need a target on this device. All three lead to the
            // same empty view, so a test can only see that the turn ended, not which way it took.
            Next = Scene.Get<UIStoryboard>().AddView(new Elsewhere { Name = "Elsewhere" });
            LeadOut(view);
        }

        /// <summary>The turn ends outside of this table.</summary>
        public void LeadOut(QuestionTurnView view)
        {
            foreach (var road in new[] { view.SegueToSelectQuestionView, view.SegueToLeaderboardView, view.SegueToQuestionIntroView })
                road.targetView = Next;
        }

        public SampleGame Game { get; }
        public QuestionView View { get; }

        /// <summary>Stands for all screens that come after.</summary>
        public UIView Next { get; }

        public Scene Scene => seat.Device.Scene;
        public GameData Data => Game.Data;
        public T Get<T>() where T : class => Scene.Get<T>();
        public UIAnswerButton Answer(string letter) => View.FindBelow<UIAnswerButton>().Single(answer => answer.ButtonName == letter);
        /// <summary>
        /// One letter per answer button, the first of its state's name, in the order of the
        /// buttons: "NCNN" means that the second one is in a state that starts with C.
        /// </summary>
        public string Looks => string.Concat(View.FindBelow<UIAnswerButton>().Select(answer => answer.CurrentState.ToString()[0]));

        public void Tap(string name) => seat.Device.Tap(name);
        public void Do(Action<PhotonController> action) => seat.Device.Do(() => action(Get<PhotonController>()));

        private sealed class Elsewhere : UIView;
    }
}
