/*
 * Opens the ring questions on their own views over a sample game, and plays a player's moves at
 * set seconds. A stage goes through Open: Ask makes the game and its current question, Begin
 * starts the matching model as host, and Show puts the view on a storyboard. Place, Slide, Pick,
 * Submit and Hold queue moves through Then, to run once the entrance is over. The times build on
 * Entrance and Shuffled, so a longer entrance means moving these two and the literal times beside
 * them.
 */
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Play;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.Rings;

/// <summary>The screens of the six kinds, each with a question of its own.</summary>
internal static class RingQuestionStages
{
    /// <summary>Seconds until the answers are there.</summary>
    public const float Entrance = 3.6f;

    /// <summary>
    /// Seconds until a matching board can be played. It is later than Entrance because the cards
    /// are shuffled in between.
    /// </summary>
    private const float Shuffled = 6.5f;

    /// <summary>
    /// The first half are the cards and the second half their homes in the same order: option 0
    /// belongs to option 4, Kangaroo to Australia.
    /// </summary>
    public static readonly QuestionData.RingQuestionData Match = Question("DragAndMatch", "Match each animal with a continent where it lives in the wild.", 0,
        "Kangaroo", "Giraffe", "Tiger", "Sloth", "Australia", "Africa", "Asia", "South America");

    /// <summary>
    /// The options stand in the right order, so an option's index is also its right place. Place
    /// relies on this.
    /// </summary>
    public static readonly QuestionData.RingQuestionData Order = Question("DragAndOrder", "How does a butterfly grow up?", 0, "Egg", "Caterpillar", "Chrysalis", "Butterfly");

    /// <summary>
    /// The options are lowest, highest, right number and step; the 2 is the index of 1492. (1700 -
    /// 1300) / 50 gives 8 steps and 9 marks, and 1492 lies between 1450 and 1500, so 1475 wins and
    /// 1525 loses.
    /// </summary>
    public static readonly QuestionData.RingQuestionData Slider = Question("SliderRange", "In which year did Columbus first reach the Americas?", 2, "1300", "1700", "1492", "50");

    /// <summary>
    /// The 3 counts the right options, which come first: green, white and red. It is not an index.
    /// </summary>
    public static readonly QuestionData.RingQuestionData Colours = Question("MultipleChoiceImages", "Which colours are in the flag of Italy?", 3,
        "#1FA34A", "#FFFFFF", "#E3242B", "#1C4FC4", "#FFD91A", "#111111", "#FF8A1F", "#7B2FA8");

    /// <summary>
    /// As with the colours, the first three are right.
    /// </summary>
    public static readonly QuestionData.RingQuestionData ChooseAll = Question("MultiChoiceText", "Which of these are marsupials, animals with a pouch?", 3,
        "Koala", "Kangaroo", "Wombat", "Sloth", "Panda", "Beaver");

    /// <summary>
    /// Here the number is an index: option 2, Scavengers.
    /// </summary>
    public static readonly QuestionData.RingQuestionData ChooseOne = Question("SingleChoiceText", "What is the term for animals that feed on dead animals?", 2,
        "Herbivores", "Parasites", "Scavengers", "Predators", "Omnivores", "Symbionts");

    /// <summary>One of each kind.</summary>
    public static IReadOnlyList<QuestionData.RingQuestionData> Samples => [Match, Order, Slider, Colours, ChooseAll, ChooseOne];

    /// <summary>
    /// What the answer means depends on the kind: an index for the slider and the single choice, a
    /// count for the multiple choices. The drag kinds pass 0, as the order of their options holds
    /// the solution.
    /// </summary>
    private static QuestionData.RingQuestionData Question(string type, string text, int answer, params string[] options) =>
        new() { RingType = type, Question = text, Options = [.. options], Answer = [answer] };

    /// <summary>Makes it the current question of a sample game.</summary>
    public static SampleGame Ask(Scene scene, QuestionData.RingQuestionData question, string ring, int rings = 3, Game.Type type = Game.Type.Standard)
    {
        // The sample game has to come first, since the ring and the question are both put into its
        // data.
        var game = new SampleGame(scene, rings: rings, type: type);
        game.Data.SelectedRing = new Ring { Color = ring };
        // The question goes in twice, as the text of an ordinary question and whole as its ring
        // data. The callback then marks the category as a ring.
        game.Ask(new QuestionData { QuestionMasterID = 9, CategoryID = 3, Question = question.Question, TimeAllowed = 60, RingData = question }, data => data.CurrentCategory!.IsRing = true);
        return game;
    }

    /// <summary>Host: all devices get its record.</summary>
    public static void Begin(Scene scene, QuestionData.RingQuestionData question)
    {
        var game = scene.Get<GameModel>();
        // Throws when no model has this key, so a misspelt RingType stops the stage here.
        var model = scene.Get<RingsModel>().Models.First(model => model.Type.Key == question.RingType);
        // Set before the question starts, so it is there whenever the model hands over. The winner
        // is read at that moment, not now.
        model.HandOver = () => game.EndRingQuestion(model.State!.IsWinner, model.OnRingDataUpdated);
        // Needs the current player of the game, so Ask must have run.
        model.InitBonus(new RingConfigBase(60, Serialization.SerializeObject(question)), true, game.GameData!.CurrentPlayer.UserId);
    }

    /// <summary>The screen with all that opens over it.</summary>
    public static T Show<T>(Scene scene, T view) where T : RingQuestionBaseView
    {
        // The view is not joined to a turn here. It borrows the targets for explanation, result
        // and time's up from the ordinary question screen, which therefore has to be on the
        // storyboard before it.
        var storyboard = scene.Storyboard();
        var screens = QuestionScreens.AddTo(storyboard).Question;
        storyboard.AddView(view);
        (view.SegueToExplanationView.targetView, view.SegueToQuestionResultOverlayView.targetView, view.SegueToTimesUpView.targetView) =
            (screens.SegueToExplanationView.targetView, screens.SegueToQuestionResultOverlayView.targetView, screens.SegueToTimesUpView.targetView);
        // The storyboard needs its first view before it begins.
        storyboard.initialView = view;
        storyboard.Begin();
        return view;
    }

    /// <summary>
    /// The order is fixed: Begin reads the game that Ask makes, and the view shows the record that
    /// Begin starts.
    /// </summary>
    public static T Open<T>(Scene scene, T view, QuestionData.RingQuestionData question, string ring, int rings = 3, Game.Type type = Game.Type.Standard) where T : RingQuestionBaseView
    {
        Ask(scene, question, ring, rings, type);
        Begin(scene, question);
        return Show(scene, view);
    }

    /// <summary>
    /// The seconds count from this call, while the stage is being set up, and not from the move
    /// queued before it.
    /// </summary>
    private static void Then(Scene scene, float after, Action action) => scene.Root.Life.After(after, action);

    /// <summary>
    /// Goes through the button's own handler, so the view locks and submits as it does for a
    /// finger.
    /// </summary>
    private static void Submit(Scene scene, float after, RingQuestionBaseView view) => Then(scene, after, view.ButtonSubmitTapped);

    [Stage(PictureAfter = Shuffled)] static void Matching(Scene scene) => Open(scene, new RingDragAndMatchView(), Match, "Blue");
    /// <summary>
    /// 4.1 lies between Entrance at 3.6 and Shuffled at 6.5, so the picture catches the cards on
    /// their way.
    /// </summary>
    [Stage(PictureAfter = 4.1f)] static void MatchingShuffle(Scene scene) => Open(scene, new RingDragAndMatchView(), Match, "Blue");

    /// <summary>
    /// The finger goes down at Shuffled, and the picture follows 0.6 seconds later with the card
    /// still held.
    /// </summary>
    [Stage(PictureAfter = Shuffled + 0.6f)]
    static void MatchingDragged(Scene scene) => Hold(scene, Shuffled, Open(scene, new RingDragAndMatchView(), Match, "Blue"), "Tiger", "Kangaroo");

    [Stage(PictureAfter = Entrance + 0.6f)]
    static void OrderingDragged(Scene scene) => Hold(scene, Entrance, Open(scene, new RingDragAndOrderView(), Order, "Red"), "Egg", "Slot 1");

    /// <summary>A finger brings a card near another node, and stays there.</summary>
    private static void Hold(Scene scene, float after, RingQuestionBaseView view, string card, string target) => Then(scene, after, () =>
    {
        // Looked up when the delay is over, because the shuffle moves the cards after the view has
        // opened.
        var from = Find(card);
        // Stops short of the target: from 100 towards 300 the finger ends at 270.
        var to = from + (Find(target) - from) * 0.85f;
        // Nodes and pointers count height from opposite edges of the screen, hence the
        // subtraction. No Up follows, so the card stays in the air.
        scene.Pointers.Send(PointerPhase.Down, from.X, scene.ScreenSize.Height - from.Y);
        scene.Pointers.Send(PointerPhase.Move, to.X, scene.ScreenSize.Height - to.Y);
        // Throws when no node below the view has the name.
        System.Numerics.Vector2 Find(string name) => view.FindBelow<Node>().First(node => node.Name == name).CentreOnScreen;
    });

    /// <summary>
    /// Nothing is moved before the submission, so the board is judged as the shuffle left it.
    /// </summary>
    [Stage(PictureAfter = Shuffled + 4.6f)]
    static void MatchingWrong(Scene scene) => Submit(scene, Shuffled, Open(scene, new RingDragAndMatchView(), Match, "Green", type: Game.Type.Points));

    [Stage(PictureAfter = Shuffled)]
    static void MatchingLong(Scene scene)
    {
        // Set before the view is made, so that its texts are built in German.
        scene.Get<Localisation>().CurrentLanguage = "DE";
        Open(scene, new RingDragAndMatchView(), Question("DragAndMatch", "Welche Formel gehört zu welchem Stoff, wenn man H₂O für das Wasser nimmt, das wir jeden Tag trinken?", 0,
            "Kohlenstoffdioxid", "Schwefelsäure (konzentr.)", "Ammoniak", "Natriumhydrogencarbonat", "CO₂", "H₂SO₄", "NH₃", "NaHCO₃"), "Orange", 6);
    }

    [Stage(PictureAfter = Entrance)] static void Ordering(Scene scene) => Open(scene, new RingDragAndOrderView(), Order, "Yellow");

    [Stage(PictureAfter = Entrance)]
    static void OrderingLong(Scene scene)
    {
        // Only the screen's own texts turn German; the question stays in English.
        scene.Get<Localisation>().CurrentLanguage = "DE";
        Open(scene, new RingDragAndOrderView(), Question("DragAndOrder",
            "Lea is older than Max. Max is older than Nina. Otto is the youngest. Who comes first, starting with the oldest?", 0,
            "Philosopher's Stone", "Prisoner of Azkaban", "Jet plane taking off", "Atom bomb on Hiroshima"), "Orange", 6, Game.Type.Points);
    }

    [Stage(PictureAfter = Entrance)]
    static void ChoosingLong(Scene scene)
    {
        scene.Get<Localisation>().CurrentLanguage = "DE";
        // The 4 counts the right options again: the first four countries.
        Open(scene, new RingMultipleChoiceTextView(), Question("MultiChoiceText", "Welche dieser Länder gehörten zu den Gründungsmitgliedern der Europäischen Wirtschaftsgemeinschaft?", 4,
            "Bundesrepublik Deutschland", "Großherzogtum Luxemburg", "Königreich der Niederlande", "Frankreich", "Vereinigtes Königreich Großbritannien", "Österreich"), "Red", 6);
    }

    // Most steps, and the least.
    [Stage(PictureAfter = 6.5f)] static void SlidingMany(Scene scene) => Open(scene, new RingSliderRangeView(), Question("SliderRange", "How many grams are there in half a kilo?", 2, "50", "1050", "500", "100"), "Green");
    /// <summary>
    /// (2 - 0) / 0.5 gives 4 steps, and 1.25 lies between 1 and 1.5. The stage before has 10 steps,
    /// from 50 to 1050.
    /// </summary>
    [Stage(PictureAfter = 6.5f)] static void SlidingFew(Scene scene) => Open(scene, new RingSliderRangeView(), Question("SliderRange", "How many litres?", 2, "0", "2", "1.25", "0.5"), "Yellow");

    /// <summary>
    /// Two of the four cards are placed; the other two slots stay empty.
    /// </summary>
    [Stage(PictureAfter = Entrance + 0.5f)]
    static void OrderingHalf(Scene scene) => Place(scene, "Green", 2);

    /// <summary>
    /// The cards are placed at Entrance and submitted 0.2 seconds later, so the record holds them
    /// when it is judged.
    /// </summary>
    [Stage(PictureAfter = Entrance + 3.7f)]
    static void OrderingWrong(Scene scene) => Submit(scene, Entrance + 0.2f, Place(scene, "Red", 4, wrong: true));

    [Stage(PictureAfter = Entrance + 5)]
    static void OrderingRight(Scene scene) => Submit(scene, Entrance + 0.2f, Place(scene, "Purple", 4));

    /// <summary>
    /// Goes through the controller and not by finger, so the cards reach the view by way of the
    /// record.
    /// </summary>
    private static RingDragAndOrderView Place(Scene scene, string ring, int cards, bool wrong = false)
    {
        var view = Open(scene, new RingDragAndOrderView(), Order, ring);
        // Wrong swaps just the first two: Egg goes to 1 and Caterpillar to 0, while Chrysalis
        // stays at 2 and Butterfly at 3.
        var places = Order.Options.Take(cards).Index().ToDictionary(option => option.Item, option => wrong && option.Index < 2 ? 1 - option.Index : option.Index);
        Then(scene, Entrance, () => scene.Get<RingDragAndOrderController>().UpdateDropOption(places));
        return view;
    }

    [Stage(PictureAfter = 5.5f)] static void Sliding(Scene scene) => Slide(scene, "Purple", 1525);
    /// <summary>
    /// The value is set at 5 seconds and submitted at 5.2; the rest of the time is for the reveal.
    /// </summary>
    [Stage(PictureAfter = 5.2f + 5.3f)] static void SlidingWrong(Scene scene) => Submit(scene, 5.2f, Slide(scene, "Purple", 1525));
    [Stage(PictureAfter = 5.2f + 5.6f)] static void SlidingRight(Scene scene) => Submit(scene, 5.2f, Slide(scene, "Blue", 1475));

    /// <summary>
    /// The value should be the middle of a step, as a finger would give it: 1475 for 1450 to 1500.
    /// </summary>
    private static RingSliderRangeView Slide(Scene scene, string ring, float value)
    {
        var view = Open(scene, new RingSliderRangeView(), Slider, ring);
        Then(scene, 5, () => scene.Get<RingSliderRangeController>().UpdateSliderValue(value));
        return view;
    }

    [Stage(PictureAfter = Entrance)] static void Colouring(Scene scene) => Open(scene, new RingMultipleChoiceImagesView(), Colours, "Yellow");

    /// <summary>
    /// Options 0 and 1 are right and 4, the yellow, is not.
    /// </summary>
    [Stage(PictureAfter = Entrance + 0.5f)]
    static void ColouringChosen(Scene scene) => Pick(scene, new RingMultipleChoiceImagesView(), Colours, "Orange", scene.Get<RingMultipleChoiceImagesController>, [0, 1, 4]);

    [Stage(PictureAfter = Entrance + 3.4f)]
    static void ColouringWrong(Scene scene) =>
        Submit(scene, Entrance + 0.2f, Pick(scene, new RingMultipleChoiceImagesView(), Colours, "Orange", scene.Get<RingMultipleChoiceImagesController>, [0, 1, 4]));

    [Stage(PictureAfter = Entrance + 9.5f)]
    static void ColouringTold(Scene scene)
    {
        Submit(scene, Entrance + 0.2f, Pick(scene, new RingMultipleChoiceImagesView(), Colours, "Orange", scene.Get<RingMultipleChoiceImagesController>, [0, 1, 4]));
        // The submission above is only queued, so the hint is in place before it runs. Four
        // repeats make it a long text.
        scene.Get<GameModel>().GameData!.CurrentQuestion!.Hint = string.Concat(Enumerable.Repeat("Soldiers from Milan were the first to march under these three colours. ", 4));
    }

    [Stage(PictureAfter = Entrance)] static void ChoosingAll(Scene scene) => Open(scene, new RingMultipleChoiceTextView(), ChooseAll, "Red", 6, Game.Type.Points);

    /// <summary>
    /// Koala and Kangaroo are right, Sloth is not.
    /// </summary>
    [Stage(PictureAfter = Entrance + 0.5f)]
    static void ChoosingAllChosen(Scene scene) => Pick(scene, new RingMultipleChoiceTextView(), ChooseAll, "Green", scene.Get<RingMultipleChoiceTextController>, [0, 1, 3]);

    [Stage(PictureAfter = Entrance + 7)]
    static void ChoosingAllWrong(Scene scene) =>
        Submit(scene, Entrance + 0.2f, Pick(scene, new RingMultipleChoiceTextView(), ChooseAll, "Green", scene.Get<RingMultipleChoiceTextController>, [0, 1, 3]));

    [Stage(PictureAfter = Entrance)] static void ChoosingOne(Scene scene) => Open(scene, new RingSingleChoiceTextView(), ChooseOne, "Blue");

    /// <summary>
    /// Option 2 is also the answer's index, so this wins.
    /// </summary>
    [Stage(PictureAfter = Entrance + 4.9f)]
    static void ChoosingOneRight(Scene scene) =>
        Submit(scene, Entrance + 0.2f, Pick(scene, new RingSingleChoiceTextView(), ChooseOne, "Yellow", scene.Get<RingSingleChoiceTextController>, [2]));

    [Stage(PictureAfter = Entrance + 0.8f)]
    static void ChoosingFiftyFifty(Scene scene)
    {
        var view = Open(scene, new RingSingleChoiceTextView(), ChooseOne, "Purple");
        // Taps the view's own handler once the answers are there.
        Then(scene, Entrance, view.ButtonFiftyFiftyAssistTapped);
    }

    /// <summary>
    /// The controller comes as a function, asked for only when the options are chosen. Its type
    /// also gives the model and the record, so callers need not name them.
    /// </summary>
    private static RingQuestionBaseView Pick<TModel, TRecord>(
        Scene scene, RingQuestionBaseView view, QuestionData.RingQuestionData question, string ring, Func<RingChoiceController<TModel, TRecord>> controller, int[] options)
        where TModel : RingChoiceModel<TRecord> where TRecord : RingGameDataBase, new()
    {
        Open(scene, view, question, ring);
        // SelectAnswer takes the text of an option, so the indices are turned into texts here.
        Then(scene, Entrance, () => Array.ForEach(options, option => controller().SelectAnswer(question.Options[option])));
        return view;
    }

    [Stage(PictureAfter = 1.15f)]
    static void ButtonFlight(Scene scene)
    {
        // The flight needs no game, just a key that does nothing when tapped and a layer that
        // comes after it in the scene.
        var key = new TurnKey("RingQuestion", "ring", new Label(Fonts.Button, "Turn.Ring"), ButtonLook.Quiet, () => { });
        var layer = new Node();
        scene.Root.With(new NightSky(), new Node(key).Size(600, 200).At(0.2f, 0.7f), layer);
        new UIRingButtonAnimation(key, layer).Animate(() => { });
    }
}
