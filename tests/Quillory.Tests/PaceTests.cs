/*
 * Plays a game in the running app and limits how many seconds may pass before the table can act
 * again. Evening sets the game up on the first seat and turns each step into a wait for a node
 * within reach, followed by a tap on it. The steps depend on their order, since each starts from
 * the screen that the one before left behind. The first test lets everything play out, the second
 * taps curtains away and allows less time.
 */
using Quillory.Engine.Nodes;
using Quillory.Finale;
using Quillory.Questions;
using Quillory.Rings;
using Quillory.Shell;
using Quillory.Tests.Robots;
using Quillory.VirtualBoard;

namespace Quillory.Tests;

/// <summary>How long a table waits until somebody can do something again, in the game's own seconds.</summary>
public sealed class PaceTests
{
    [Fact]
    public async Task A_turn_keeps_its_pace()
    {
        await using var table = await AppTable.Start();
        var evening = new Evening(table);
        evening.Tap("The first turn", 14.5, evening.Categories[0]);
        evening.Answer(isRight: true);
        // A right answer keeps the turn, so the same side chooses again. The wrong answer that
        // follows passes the turn on.
        evening.Tap("The same side's next category", 1, evening.Categories[1]);
        evening.Answer(isRight: false);
        evening.Tap("The next side's turn", 7, evening.Categories[2]);
        evening.Answer(isRight: false);
        evening.Tap("The standings", 1, "Button Continue");
        evening.Tap("The next round", 7, "RingQuestion");
        evening.WinRing(1, atMost: 11.5);
        evening.Tap("The turn after a ring", 2, "RingQuestion");
        evening.WinRing(2, atMost: 11.5);
        // After the second ring the final round has to come up instead of another turn.
        evening.Wait("The final round", 18, () => Hands.Top(evening.Seat) as FinalRoundQuestionView);
    }

    [Fact]
    public async Task A_tap_hurries_what_only_plays()
    {
        await using var table = await AppTable.Start();
        var evening = new Evening(table) { IsImpatient = true };
        evening.Tap("The first turn", 4.5, "VirtualBoard");
        evening.Tap("The die", 1, "Die");
        // Accepts only an active ordinary space with a category that a finger can reach. A ring
        // space would lead to a ring question, which Answer can't handle.
        evening.Wait("The spaces", 3.5, () => Hands.Top(evening.Seat)?.FindBelow<UISelectVirtualBoardCategoryButton>().FirstOrDefault(space => space is { isActive: true, CategoryId: > 0 } && !space.IsRing() && Hands.IsInReach(evening.Seat, space)));
        evening.Answer(isRight: false);
        evening.Tap("The next side's turn", 1, "RingQuestion");
        evening.WinRing(1, atMost: 9);
    }

    private sealed class Evening
    {
        private readonly AppTable table;

        public Evening(AppTable table)
        {
            (this.table, Seat) = (table, table.Seats[0]);
            Seat.Register();
            Seat.SetUpGame(("Ada", "Adult", "Pasko"), ("Ben", "Junior", "Fennick"));
            // Read once the game is set up, so tests can name a category button by its place in
            // the list.
            Categories = Seat.Game.Categories.ConvertAll(category => category.Category);
            table.Advance(3);
            Seat.Tap("Button Play");
        }

        public AppSeat Seat { get; }
        public List<string> Categories { get; }

        /// <summary>Taps away whatever can be.</summary>
        public bool IsImpatient { get; init; }

        /// <summary>Taps what is called so as soon as a finger reaches it.</summary>
        public void Tap(string what, double atMost, string name) =>
            Wait(what, atMost, () => Hands.Top(Seat)?.FindBelow<Node>().FirstOrDefault(node => node.Name == name && Hands.IsInReach(Seat, node)));

        /// <summary>The same with whatever is found.</summary>
        public void Wait(string what, double atMost, Func<Node?> find)
        {
            Node? found = null;
            // The search runs again at each check until it finds something or atMost seconds are
            // over. An impatient evening first taps a curtain within reach, so one check can both
            // hurry the screen and find the node.
            table.Until(() =>
            {
                if (IsImpatient && Hands.Top(Seat)?.FindBelow<Curtain>().FirstOrDefault(curtain => Hands.IsInReach(Seat, curtain)) is { } curtain)
                    Seat.Device.Tap(curtain);
                return (found = find()) is not null;
            }, atMost, what);
            // Taps the very node that met the condition, which the closure has kept in found.
            Seat.Device.Tap(found!);
        }

        public void Answer(bool isRight)
        {
            table.Until(() => Seat.Get<QuestionView>().InputActive, 8, "The question");
            var right = Seat.Game.CurrentQuestion!.CorrectAnswer;
            // A wrong answer is B if A is right, and otherwise A: with C as the right one, A is
            // tapped.
            Tap("The answers", 4, isRight ? right : right == "A" ? "B" : "A");
            Tap("The way on", 5, "Next");
        }

        public void WinRing(int category, double atMost)
        {
            table.Until(() => Hands.Top(Seat) is SelectRingQuestionView, 2, "The choice of the ring");
            // A tap that was meant for the screen before does nothing yet.
            table.Advance(0.5);
            // Has to come before the ring is tapped, so that the question is of the kind whose
            // view, model and controller are used below.
            Seat.Get<RingsModel>().Force(RingType.SingleChoiceText);
            Tap("The rings", 0.1, Categories[category]);
            table.Until(() => Seat.Get<RingSingleChoiceTextView>().InputActive, 6, "The ring question");
            table.Advance(3);
            var ring = Seat.Get<RingSingleChoiceTextModel>().State!.RingData!;
            // Answer holds places in Options, so its first entry picks the right option. It is
            // selected through the controller, and only the locking in is a tap.
            Seat.Do(() => Seat.Get<RingSingleChoiceTextController>().SelectAnswer(ring.Options[ring.Answer[0]]));
            Tap("The key that locks the answer in", 0.1, "LockIn");
            Tap("The way on from a ring", atMost, "Next");
        }
    }
}
