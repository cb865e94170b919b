/*
 * Stages the golden question's screens with sample data, one method for each situation worth a
 * picture. Offer fills the model and waits for the pictures, then Show builds the real storyboard
 * and begins it at the wanted view. That order matters, because the views read the model as they
 * appear. Spin, Ask, Judge, Win and Claim add what their screen needs in between or afterwards,
 * and the methods marked as stages only choose the variant.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Home;
using Quillory.Shell;

namespace Quillory.Finale;

internal static class GoldenStages
{
    /// <summary>Seconds until taps count.</summary>
    private const float Entrance = 3.4f;

    /// <summary>
    /// The order counts: Offer uses the index as PrizeTypeId, so the cloud is 0 and the dessert 4,
    /// the same numbers it gives as PrizeCodeId for a lost and a won spin. Six prizes also make the
    /// spin screen split them, three to a side.
    /// </summary>
    private static readonly (string Id, string Name, string German)[] Prizes =
    [
        ("cloud", "Not today", "Heute nicht"), ("film", "You choose the film", "Du suchst den Film aus"), ("breakfast", "Breakfast in bed", "Frühstück ans Bett"),
        ("dishes", "No washing-up", "Kein Abwasch"), ("dessert", "First pick of the pudding", "Nachtisch zuerst aussuchen"), ("sofa", "Best seat on the sofa", "Bester Platz auf dem Sofa"),
    ];

    /// <summary>
    /// The question that Offer takes when it is given none. Judge sets its right answer to B when
    /// the question ends.
    /// </summary>
    private static readonly QuestionData Moon = new()
    {
        QuestionMasterID = 9001, CategoryID = 3, Question = "Who was the first person to walk on the Moon?",
        Answer1 = "Yuri Gagarin", Answer2 = "Neil Armstrong", Answer3 = "Buzz Aldrin", Answer4 = "Michael Collins", CorrectAnswer = "", TimeAllowed = 30,
    };

    /// <summary>
    /// Tries the question screen with long words, long answers and a picture all at once.
    /// </summary>
    private static readonly QuestionData LongGerman = new()
    {
        QuestionMasterID = 9002, CategoryID = 3, ImageURL = "our-planet/eiffel.png", FileType = QuestionData.FileTypeImage, CorrectAnswer = "", TimeAllowed = 30,
        Question = "Welche Geschwindigkeitsbegrenzung galt auf den meisten Landstraßen außerhalb geschlossener Ortschaften, bevor die heutige Regelung eingeführt wurde?",
        Answer1 = "Überhaupt keine Höchstgeschwindigkeit", Answer2 = "Einhundertzwanzig Kilometer pro Stunde", Answer3 = "Nur die Richtgeschwindigkeit für Lkw", Answer4 = "Achtzig, bei Regen aber nur fünfzig km/h",
    };

    /// <summary>A golden question that is offered, with its pictures.</summary>
    private static GoldenQuestionModel Offer(Scene scene, bool isWon = true, bool isGerman = false, QuestionData? question = null)
    {
        scene.Get<Localisation>().CurrentLanguage = isGerman ? "DE" : "UK";
        // Built for what its constructor does to the scene; the object itself isn't kept.
        _ = new SampleGame(scene);
        var config = GlobalConfigModel.GlobalConfig!.GoldenQuestionConfig;
        config.GoldenQuestionEnabled = true;
        config.LogoUrl = isGerman ? "golden-question/logo-de.png" : "golden-question/logo.png";
        config.Symbols = [.. Prizes.Select((prize, type) => new GoldenSpinSymbol { Id = prize.Id, PrizeTypeId = type, Name = isGerman ? prize.German : prize.Name, Url = $"golden-question/{prize.Id}.png" })];
        var model = scene.Get<GoldenQuestionModel>();
        var golden = new GoldenQuestion { Result = isWon, IsGoldenQuestionLoaded = true, GoldenQuestionData = question ?? Moon, PrizeDetails = new() { PrizeCodeId = isWon ? 4 : 0 } };
        model.SetGoldenQuestion(golden, null, isHost: true, isPlayedGoldenQuestion: true, null);
        // Runs the scene in steps of 0.02 seconds until the pictures are there, for 100 steps or 2
        // seconds at most. After that it goes on without them.
        for (var tries = 0; !model.ArePicturesReady && tries < 100; tries++)
            scene.AdvanceBy(0.02);
        return model;
    }

    /// <summary>
    /// Adds the whole set of screens, not just the one to be shown, so that its segues have their
    /// targets. There is no next game to set up here, hence the null.
    /// </summary>
    private static T Show<T>(Scene scene) where T : UIView
    {
        var storyboard = scene.Storyboard();
        GoldenScreens.AddTo(storyboard, null);
        var view = scene.Get<T>();
        storyboard.initialView = view;
        storyboard.Begin();
        return view;
    }

    /// <summary>From the beginning to the end.</summary>
    [Stage(PictureAfter = 2)]
    static void Intro(Scene scene)
    {
        Offer(scene);
        Show<GoldenQuestionIntroView>(scene);
    }

    [Stage(PictureAfter = 2.5f)]
    static void Key(Scene scene)
    {
        // Has to come before the button is made, because the button reads its texts once, in its
        // constructor.
        scene.Get<Localisation>().CurrentLanguage = "DE";
        scene.Root.Add(new UIGoldenQuestionButton().High(250).Across(1, 240, 240, -10));
    }

    private static void Spin(Scene scene, bool isWon, bool isGerman = false, bool spins = true)
    {
        var model = Offer(scene, isWon, isGerman);
        // Comes before Show, because the view loads its reels from the spin data in Prepare.
        model.InitGoldenSpin();
        Show<GoldenSpinView>(scene);
        // Starts the model directly, in place of a tap on the key. Without this the screen stays
        // at the waiting reels.
        if (spins)
            scene.Root.Life.After(2, model.StartGoldenSpin);
    }

    [Stage(PictureAfter = 3)] static void SpinWaits(Scene scene) => Spin(scene, isWon: true, isGerman: true, spins: false);
    [Stage(PictureAfter = 3)] static void SpinRuns(Scene scene) => Spin(scene, isWon: true);
    [Stage(PictureAfter = 7)] static void SpinWins(Scene scene) => Spin(scene, isWon: true, isGerman: true);
    [Stage(PictureAfter = 7)] static void SpinLoses(Scene scene) => Spin(scene, isWon: false, isGerman: true);

    /// <summary>
    /// Passing a question also switches to German; without one, the Moon question is asked in
    /// English.
    /// </summary>
    private static GoldenQuestionModel Ask(Scene scene, QuestionData? question = null)
    {
        var model = Offer(scene, isGerman: question is not null, question: question);
        model.GoldenQuestion!.Reward = model.GetReward()!.Name;
        model.InitGoldenQuestion();
        // Nobody needs the result here, so the callback is empty. The half second after it gives
        // the picture time to arrive before the screen appears.
        model.GetQuestionImage(_ => { });
        scene.AdvanceBy(0.5);
        Show<GoldenQuestionView>(scene);
        return model;
    }

    /// <summary>
    /// Plays a question through to its verdict: the answer is submitted once taps count, and B is
    /// the right one. So "A" ends as wrong and "B" as correct.
    /// </summary>
    private static void Judge(Scene scene, string answer)
    {
        var model = Offer(scene);
        // Nobody judges here. This comes before the screen hears of it.
        model.OnGoldenQuestionEnded += () => (model.GoldenQuestionData!.Question!.CorrectAnswer, model.GoldenQuestionData.IsAnswerCorrect) = ("B", answer == "B");
        // Has to follow the subscription above: handlers of an event run in the order they were
        // added, and this brings in the screen with its own.
        Ask(scene);
        scene.Root.Life.After(Entrance, () => model.SubmitAnswer(answer));
    }

    [Stage(PictureAfter = Entrance)] static void Question(Scene scene) => Ask(scene);
    [Stage(PictureAfter = 5)] static void QuestionLongGerman(Scene scene) => Ask(scene, LongGerman);
    [Stage(PictureAfter = Entrance + 4)] static void QuestionWrong(Scene scene) => Judge(scene, "A");
    [Stage(PictureAfter = Entrance + 2.2f)] static void QuestionRight(Scene scene) => Judge(scene, "B");

    /// <summary>
    /// The time only chooses the language here: 3 gives English, 7.4 German. When the picture is
    /// taken is up to the stage's attribute.
    /// </summary>
    private static void Win(Scene scene, float picture)
    {
        var model = Offer(scene, isGerman: picture > 4);
        model.GoldenQuestion!.Reward = model.GetReward()!.Name;
        model.GoldenQuestionData!.PrizeCode = "PUD-K7RX";
        Show<GoldenQuestionWinView>(scene);
    }

    /// <summary>
    /// HandOver needs more than 4 seconds, so at 3 the prize still stands alone, while 7.4 leaves
    /// time for the code to open.
    /// </summary>
    [Stage(PictureAfter = 3)] static void PrizeIsWon(Scene scene) => Win(scene, 3);
    [Stage(PictureAfter = 7.4f)] static void Code(Scene scene) => Win(scene, 7.4f);

    private static ClaimPrizeFormOverlay Claim(Scene scene, bool isGerman)
    {
        // Makes HandOver choose the claim form instead of the voucher code.
        Offer(scene, isGerman: isGerman).GoldenQuestionData!.AdminApprovalRequired = true;
        Show<GoldenQuestionWinView>(scene);
        // Long enough for the win screen's two waits, 1 and 3 seconds, and the prize's entrance
        // between them, after which the form opens.
        scene.AdvanceBy(6);
        return scene.Get<ClaimPrizeFormOverlay>();
    }

    [Stage] static void ClaimEmpty(Scene scene) => Claim(scene, isGerman: false);
    /// <summary>
    /// Presses the claim key while no field has been filled in.
    /// </summary>
    [Stage] static void ClaimRefused(Scene scene) => Claim(scene, isGerman: true).ButtonClaimPrizeTapped();

    [Stage]
    static void ClaimFilled(Scene scene)
    {
        // Matched to the form's text fields by position alone, so the order here must follow the
        // form's. Zip stops at the shorter side without complaint, and a field added in the middle
        // would shift the values after it.
        string[] values =
        [
            "Friederike-Marie", "Hohenstein-Weber", "29", "12", "1958", "friederike.hohenstein@example.org", "friederike.hohenstein@example.org",
            "Am Alten Botanischen Garten 117", "Hinterhaus, dritter Stock", "Garmisch-Partenkirchen", "82467",
        ];
        foreach (var (field, value) in Claim(scene, isGerman: true).FindBelow<TextField>().Zip(values))
            field.Value = value;
    }
}
