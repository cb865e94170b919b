/*
 * Sets up a playable game in a scene by driving the real models. The constructor adds missing
 * models, opens a room, fills a GameData and hands it to the GameModel, in that order, since each
 * step relies on the one before. Ask can then be called as often as needed to put a question on
 * the table. Models and a room that the scene already has are used again.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Scenes;
using Quillory.Online;
using Quillory.Play;

namespace Quillory.DevTools;

/// <summary>A game in full swing, for screens that are opened alone: real rules and a real room, with sample sides and questions.</summary>
public sealed class SampleGame
{
    /// <summary>
    /// Indexed by the side's place, so the number of names limits how many sides can play: six.
    /// </summary>
    public static readonly string[] Names = ["Grandma Edith", "Ben", "Wilhelmina Karlsson", "Ada", "Uncle Joe", "Cleo"];

    private static readonly (string Name, string File)[] CategoryNames =
    [
        ("ANIMALS AND NATURE", "animals-and-nature"), ("SPORT AND GAMES", "sport-and-games"), ("OUR PLANET", "our-planet"),
        ("SOUND AND MUSIC", "sound-and-music"), ("TV, FILM AND BOOKS", "tv-film-and-books"), ("FOOD AND KITCHEN", "food-and-kitchen"),
    ];

    /// <summary>
    /// Runs parallel to CategoryNames: the colour at a place belongs to the category at the same
    /// place, so both need the same length.
    /// </summary>
    private static readonly Rgba[] Colours =
        [Constants.COLOR_GREEN, Constants.COLOR_ORANGE, Constants.COLOR_BLUE, Constants.COLOR_PURPLE, Constants.COLOR_RED, Constants.COLOR_YELLOW];

    /// <summary>
    /// The order in which the first side is given its rings.
    /// </summary>
    private static readonly string[] RingColours =
        [Constants.RING_YELLOW, Constants.RING_BLUE, Constants.RING_GREEN, Constants.RING_RED, Constants.RING_PURPLE, Constants.RING_ORANGE];

    private readonly Scene scene;

    /// <param name="sides">How many play.</param>
    /// <param name="rings">How many rings the game is played for; the current side has all but one.</param>
    public SampleGame(Scene scene, int sides = 3, int rings = 3, Game.Type type = Game.Type.Standard)
    {
        this.scene = scene;
        AddModels();
        OpenRoom();
        Data = new GameData
        {
            GameType = type,
            PlayersType = Players.Type.Individual,
            TurnTimeType = TurnTime.Type.Normal,
            TargetedRings = rings,
            Players = [.. Enumerable.Range(0, sides).Select(place => Side(place, rings))],
            Categories = [.. CategoryNames.Select((category, place) => new CategoryData
            {
                Id = place + 1, Category = category.Name, CategoryColor = Colours[place],
                ButtonImagePath = $"categories/{category.File}.png", IconImagePath = $"categories/{category.File}-icon.png",
            })],
            UnansweredQuestions = [], SpentQuestions = [], AnsweredQuestions = [],
        };
        Model.CreateNewGame(Data, null);
        // The first side is the one that holds rings, so it starts as the current one. Round and
        // player are set before the turn timer.
        Data.CurrentPlayer = Data.Players[0];
        Data.RoundsPlayed = 1;
        Model.SetTurnTimer();
    }

    public GameData Data { get; }
    public GameModel Model => scene.Get<GameModel>();

    /// <summary>Makes it the current question, with its picture.</summary>
    /// <param name="change">Makes a hard case of it.</param>
    public void Ask(QuestionData question, Action<GameData>? change = null)
    {
        // The question's CategoryID must be one of the ids given out above, 1 to 6; there is no
        // fallback for another.
        var category = Data.Categories.Find(known => known.Id == question.CategoryID)!;
        Model.SelectCategory(category);
        // The question travels as text, as the model expects it, so the picture must go to the
        // model's CurrentQuestion and not to the object passed in.
        Model.AskQuestion(Serialization.SerializeObject(question));
        var asked = Data.CurrentQuestion!;
        // A question without a picture of its own takes the button picture of its category. The
        // file is read from the local media folder and must exist.
        asked.Image = Picture.Decode(File.ReadAllBytes(Path.Join(LocalMedia.Folder, asked.ImageURL ?? category.ButtonImagePath)), out _);
        Data.questionCorrectnessData = 73;
        // Runs last so that the change can overwrite anything set before it, including the 73
        // above.
        change?.Invoke(Data);
    }

    /// <summary>
    /// Place 0 gets 1250 points and all rings but one, so with three rings it holds yellow and
    /// blue; the others hold none and have 300 points less per place. The character formula gives
    /// 5, 8, 1, 4, 7, 0 for the six places, so no two sides look alike.
    /// </summary>
    private static Player Side(int place, int rings) => new()
    {
        UserId = place + 1,
        Name = Names[place],
        CharacterName = (CharacterData.CharacterName)((place * 3 + 5) % 10),
        Ages = [AgeLevel.Age.ADULT],
        Assists = [.. new[] { (Constants.ASSIST_EXTRA_TIME, 3), (Constants.ASSIST_SKIP, 2), (Constants.ASSIST_HALFHALF, 1) }.Select(assist => new Assist { Type = assist.Item1, Amount = assist.Item2 })],
        CollectedRings = [.. RingColours.Take(place == 0 ? rings - 1 : 0).Select(colour => new Ring { Color = colour })],
        CollectedPoints = 1250 - 300 * place,
    };

    private void AddModels()
    {
        if (scene.Find<GameModel>() is not null)
            return;
        // Must come before OfflineServices, which would otherwise add a backend that never
        // answers.
        if (scene.Find<ApiModel>() is null)
            BackendModels.AddTo(scene, new HttpTransport(new LocalMedia(), onTheSpot: true), new BackendSettings(), scene.Get<IDeviceFacts>());
        OfflineServices.AddTo(scene);
        // Read only after OfflineServices has put its configuration in place; the game's times and
        // points are added to that one.
        var config = GlobalConfigModel.GlobalConfig!;
        config.TurnTimesConfig = new() { NormalTurnTimes = { ["2"] = 80, ["3"] = 70, ["6"] = 50 } };
        config.PointsGameConfig = new() { RewardPoints = { ["correctAnswerPoints"] = 100, ["correctRingAnswerPoints"] = 300, ["wrongAnswerDeductPoints"] = 50, ["finalRoundCompletePoints"] = 500 } };
        Model.Init(_ => { }, (_, _) => { });
    }

    private void OpenRoom()
    {
        var room = scene.Get<PhotonController>();
        if (room.IsRoomCreated)
            return;
        room.Connect();
        // Moves the scene's time on by hand so that connecting can take effect before a room is
        // asked for; the same follows for the room.
        scene.AdvanceBy(0.2);
        room.CreateRoom("");
        scene.AdvanceBy(0.2);
    }
}
