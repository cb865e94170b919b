/*
 * Builds a table of devices, asks the ring question on each seat, starts the game, begins the
 * question on the first seat only, and then shows a new TView on each. Tests act through Tap,
 * Drag, Press and Submit, and read the outcome through Get, All, CanSubmit and Locked. Tap and
 * Drag move the table's time on by themselves, while Do and Press leave that to the caller, who
 * uses Advance or Until.
 */
using System.Numerics;
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Questions;
using Quillory.Rings;
using Quillory.Tests.Online;

namespace Quillory.Tests.Rings;

/// <summary>One ring question on the screens of several devices. The first one hosts and holds the turn.</summary>
internal sealed class RingTable<TView> : IDisposable where TView : RingQuestionBaseView, new()
{
    private readonly Table table;
    private readonly List<Seat> seats;

    /// <param name="ready">Seconds until the answers can be touched.</param>
    /// <param name="before">What has happened to the question when the screens come back to it.</param>
    public RingTable(QuestionData.RingQuestionData question, int devices = 1, double ready = 4, Action<RingTable<TView>>? before = null)
    {
        table = Table.WithDevices([.. Enumerable.Range(1, devices).Select(number => $"device {number}")]);
        seats = [.. table.Seats];
        foreach (var seat in seats)
            using (seat.Device.Scene.Enter())
                RingQuestionStages.Ask(seat.Device.Scene, question, Constants.RING_BLUE);
        table.StartGame();
        using (seats[0].Device.Scene.Enter())
            RingQuestionStages.Begin(seats[0].Device.Scene, question);
        Advance(0.3);
        before?.Invoke(this);
        Advance(0.3);
        Views = [.. seats.Select(seat =>
        {
            using (seat.Device.Scene.Enter())
                return RingQuestionStages.Show(seat.Device.Scene, new TView());
        })];
        Advance(ready);
    }

    /// <summary>
    /// Empty until the constructor fills it, so the before callback can use Get and Advance, but
    /// not All, Submit or the lock-in checks, which index into it.
    /// </summary>
    public IReadOnlyList<TView> Views { get; } = [];

    public void Advance(double seconds) => table.Advance(seconds);
    public void Until(Func<bool> condition, double atMost) => table.AdvanceUntil(condition, atMost);
    public void Dispose() => table.Dispose();

    public T Get<T>(int device = 0) where T : class => seats[device].Device.Scene.Get<T>();
    public IEnumerable<T> All<T>(int device = 0) where T : Node => Views[device].FindBelow<T>();
    public bool RefusesTaps(int device) => Get<NotYourTurnView>(device).IsVisible;
    /// <summary>
    /// Single throws unless exactly one lock-in button lies below the device's view.
    /// </summary>
    public bool CanSubmit(int device = 0) => All<UIRingLockInButtonAnimation>(device).Single().IsActive;
    public string Locked(int device = 0) => All<UIRingLockInButtonAnimation>(device).Single().Text!.Value;

    public void Tap(Node node, int device = 0)
    {
        seats[device].Device.Tap(node);
        Advance(0.4);
    }

    public void Do(Action action) => seats[0].Device.Do(action);
    public void Press(Key key) => Do(() => seats[0].Device.Scene.Keyboard.Press(new KeyPress(key, KeyModifiers.None)));

    public void Submit() => Tap(All<UIRingLockInButtonAnimation>().Single());

    /// <summary>A finger takes the first card and lets go of it above (or, by a part of the way, near) the other node.</summary>
    public void Drag(Node from, Node to, int device = 0, float way = 1) => Drag(from, Vector2.Lerp(from.CentreOnScreen, to.CentreOnScreen, way), device);

    public void Drag(Node from, Vector2 to, int device = 0)
    {
        // The start is read once, because the card may move with the finger after the first Send.
        var (scene, start) = (seats[device].Device.Scene, from.CentreOnScreen);
        Send(PointerPhase.Down, start);
        // The halfway point gives the drag two moves: from x 100 to 300, the finger passes 200.
        Send(PointerPhase.Move, Vector2.Lerp(start, to, 0.5f));
        Send(PointerPhase.Move, to);
        Send(PointerPhase.Up, to);
        Advance(0.5);

        void Send(PointerPhase phase, Vector2 point)
        {
            // Pointers count y from the opposite edge to nodes: on a screen 1000 high, a node's
            // 200 is sent as 800.
            scene.Pointers.Send(phase, point.X, scene.ScreenSize.Height - point.Y);
            Advance(1 / 60.0);
        }
    }
}
