/*
 * Chooses and carries out one action for a simulated player, according to the topmost view that
 * takes input. Act picks a handler by the type of that view; the handlers find a node by name,
 * check that a finger would reach it, tap it, and return a text of what was done, or null. The
 * caller repeats Act over time, so an answer may take several calls. Decisions about questions are
 * kept between the calls, and the answered callback runs only after an answer's tap or lock-in has
 * been made.
 */
using Quillory.Bonuses;
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Finale;
using Quillory.Home;
using Quillory.Play;
using Quillory.Questions;
using Quillory.Remote;
using Quillory.Rings;
using Quillory.Shell;
using Quillory.VirtualBoard;

namespace Quillory.Tests.Robots;

/// <summary>What a player does next on the screen that a device shows.</summary>
/// <param name="usesBoard">Plays on the drawn board.</param>
/// <param name="answered">Hears of each answer as it is given.</param>
internal sealed class Hands(Random chance, bool usesBoard, Action<Answer> answered)
{
    /// <summary>
    /// By question ID. A stored null is a decision too (no answer comes), unlike a missing entry,
    /// which means that nothing is decided yet.
    /// </summary>
    private readonly Dictionary<int, bool?> decisions = [];

    /// <summary>The screen that takes touches, be it an overlay or not. What only passes by at the top edge is neither.</summary>
    public static UIView? Top(AppSeat seat) =>
        seat.Get<UIStoryboard>().Views.Where(view => view is { IsVisible: true, InputActive: true } and not ToastNotificationView).MaxBy(view => view.Depth);

    /// <returns>What was done; null when there is nothing to do here now.</returns>
    public string? Act(AppSeat seat) => Top(seat) switch
    {
        AnswerPopup popup => Tap(seat, popup, "Next"),
        TimesUpView popup => Tap(seat, popup, "CloseTimesUp"),
        SelectBoardTypeView choice => ChooseBoard(seat, choice),
        SelectQuestionView screen => usesBoard ? Tap(seat, screen, "VirtualBoard") : ChooseCategory(seat, screen),
        SelectRingQuestionView screen => Tap(seat, screen, Shuffled(seat.Game.Categories.Take(6).Select(category => category.Category))),
        SelectRemoteQuestionView board => Move(seat, board),
        QuestionIntroView screen => Tap(seat, screen, "Back"),
        QuestionView or ControllerView => Answer(seat),
        RingQuestionBaseView screen => AnswerRing(seat, screen),
        LeaderboardView screen => Tap(seat, screen, "Button Continue"),
        FinalRoundQuestionView screen => AnswerFinal(seat, screen),
        BonusSpinWheelView => Do(seat, "pulls the lever", seat.Get<SpinWheelController>().PullLever),
        BonusQuizBombView bomb => Tap(seat, bomb, chance.Next(3) == 0 ? "Bonus.QuizBombSkip" : "Bomb"),
        BonusPitfallView trapdoor => Tap(seat, trapdoor, Shuffled(["A", "B"])),
        BonusPointsGrabView => Do(seat, "takes a coin", () => seat.Get<PointsGrabController>().CollectCoin(chance.Next(1, 11))),
        BonusJackpotView or GoldenSpinView => Tap(seat, Top(seat)!, "Bonus.JackpotSpin"),
        WinningView screen => Tap(seat, screen, "GoldenQuestion"),
        GoldenQuestionView screen => Tap(seat, screen, Shuffled(["A", "B", "C", "D"])),
        _ => null,
    };

    /// <summary>The answer to a notice: a game that can go on does.</summary>
    public static string? Agree(AppSeat seat) =>
        Top(seat) is ModalView notice ? Tap(seat, notice, Constants.TERM_WAIT, Constants.TERM_TRY_AGAIN, Constants.TERM_OK) : null;

    /// <summary>Away from a game that is over.</summary>
    public static string? GoHome(AppSeat seat) => Top(seat) is { } screen and not HomeBaseView ? Tap(seat, screen, "Button Close", "Close", "Home") : null;

    /// <summary>
    /// The order of the names is the order of preference: a name with no node in reach is passed
    /// over for the next. Shuffled names therefore give a random choice among what can be tapped
    /// now, and null means that none can.
    /// </summary>
    public static string? Tap(AppSeat seat, UIView screen, params IEnumerable<string> names)
    {
        foreach (var name in names)
            if (screen.FindBelow<Node>().FirstOrDefault(node => node.Name == name && IsInReach(seat, node)) is { } node)
                return Tap(seat, node);
        return null;
    }

    private static string Tap(AppSeat seat, Node node) => Do(seat, $"taps {node.Name}", () => seat.Device.Tap(node));

    private static string Do(AppSeat seat, string what, Action action)
    {
        seat.Do(action);
        return what;
    }

    /// <summary>Whether a finger would touch it.</summary>
    public static bool IsInReach(AppSeat seat, Node node)
    {
        var (x, y) = (node.CentreOnScreen.X, node.CentreOnScreen.Y);
        if (!node.CatchesTaps || !node.IsShownInScene || x < 0 || y < 0 || x > seat.Scene.ScreenSize.Width || y > seat.Scene.ScreenSize.Height)
            return false;
        var under = new List<Node>();
        seat.Scene.NodesAt(node.CentreOnScreen, under);
        // The first node listed at the centre has to belong below this one; if something else
        // comes first, the tap would go there. An empty list gives null, which counts as out of
        // reach.
        return under.FirstOrDefault()?.IsBelow(node) == true;
    }

    /// <summary>
    /// Shuffles a copy, so the source keeps its order. Each call draws from chance, so added or
    /// removed calls change the rest of a seeded game.
    /// </summary>
    private string[] Shuffled(IEnumerable<string> names)
    {
        var all = names.ToArray();
        chance.Shuffle(all);
        return all;
    }

    // The choice

    private string? ChooseCategory(AppSeat seat, SelectQuestionView screen) =>
        chance.Next(3) == 0 && Tap(seat, screen, "RingQuestion") is { } ring ? ring : Tap(seat, screen, Shuffled([.. seat.Game.Categories.Take(6).Select(category => category.Category), "RandomQuestion"]));

    private string? ChooseBoard(AppSeat seat, SelectBoardTypeView choice)
    {
        // The result of this tap is dropped: only the confirming tap decides what is returned.
        Tap(seat, choice, usesBoard ? "Board.Virtual" : "Board.Printed");
        return Tap(seat, choice, "Board.Confirm");
    }

    private string? Move(AppSeat seat, SelectRemoteQuestionView board)
    {
        var offered = board.FindBelow<UISelectVirtualBoardCategoryButton>().Where(space => space.isActive).ToList();
        // With no active space to move to, the die is tapped on the drawn board, and Back
        // otherwise.
        if (offered.Count == 0)
            return Tap(seat, board, usesBoard ? "Die" : "Back");
        // A ring space is preferred; a random one is drawn only when no ring is offered.
        return Tap(seat, offered.Find(space => space.IsRing()) ?? offered[chance.Next(offered.Count)]);
    }

    // The answer

    /// <summary>Stays the same however often the question has to be answered. Null: the players argue until the time is up.</summary>
    private bool? KnowsIt(QuestionData question)
    {
        // Of the numbers 0 to 99, 0 to 3 give null, 4 to 61 right and 62 to 99 wrong: 4, 58 and 38
        // percent.
        if (!decisions.TryGetValue(question.QuestionMasterID, out var knows))
            decisions[question.QuestionMasterID] = knows = chance.Next(100) switch { < 4 => null, < 62 => true, _ => false };
        return knows;
    }

    /// <summary>
    /// Has to run before KnowsIt, which records the decision and so ends the chance of help for
    /// that question. Until then each call asks for help one time in six; if no assist is in reach,
    /// the null lets the caller go on to answer.
    /// </summary>
    private string? Help(AppSeat seat, UIView screen) =>
        !decisions.ContainsKey(seat.Game.CurrentQuestion!.QuestionMasterID) && chance.Next(6) == 0
            ? Tap(seat, screen, Shuffled([Constants.ASSIST_EXTRA_TIME, Constants.ASSIST_SKIP, Constants.ASSIST_HALFHALF]))
            : null;

    private string? Answer(AppSeat seat)
    {
        // Goes on only with a question that exists and has no selected answer yet.
        if (seat.Game.CurrentQuestion is not { SelectedAnswer: null or "" } question)
            return null;
        var screen = Top(seat)!;
        if (Help(seat, screen) is { } help)
            return help;
        if (KnowsIt(question) is not { } isRight)
            return null;
        // A wrong answer tries the other three letters in random order, so one that is out of
        // reach doesn't stop it.
        if (Tap(seat, screen, isRight ? [question.CorrectAnswer!] : Shuffled(new[] { "A", "B", "C", "D" }.Where(letter => letter != question.CorrectAnswer))) is not { } tap)
            return null;
        answered(new(isRight, seat.Game.CurrentCategory?.IsRing == true ? seat.Game.SelectedRing?.Color : null));
        return $"{tap}, which is {(isRight ? "right" : "wrong")}";
    }

    private string? AnswerRing(AppSeat seat, RingQuestionBaseView screen)
    {
        var model = seat.Get<RingsModel>().Models.First(model => model.Type.View == screen.StateName);
        if (model.State is not { IsAnswersSelected: false, RingData: { } question } state)
            return null;
        if (Help(seat, screen) is { } help)
            return help;
        if (KnowsIt(seat.Game.CurrentQuestion!) is not { } isRight)
            return null;
        // Place returns false after changing something, so locking in waits for a later call that
        // finds the whole answer standing.
        if (!RingAnswers.Place(seat, state, question, isRight))
            return "places an answer";
        if (Tap(seat, screen, "LockIn") is null)
            return null;
        answered(new(isRight, seat.Game.SelectedRing?.Color));
        return $"locks a {(isRight ? "right" : "wrong")} answer in";
    }

    private string? AnswerFinal(AppSeat seat, FinalRoundQuestionView screen)
    {
        if (seat.Get<FinalRoundModel>().FinalRoundData is not { IsAnswerSelected: false, SelectQuestionData: { } question })
            return null;
        // Right 85 times in 100, otherwise A, or B when A is right. The letter is drawn anew on
        // each call, not kept in decisions.
        var letter = chance.Next(100) < 85 ? question.CorrectAnswer : question.CorrectAnswer == "A" ? "B" : "A";
        return screen.FindBelow<UIFinalRoundAnswerButton>().Single(key => key.ButtonName == letter) is { IsSelected: false } key ? Tap(seat, key) : null;
    }
}
