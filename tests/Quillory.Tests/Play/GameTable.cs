using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Online;
using Quillory.Play;
using Quillory.Questions;
using Quillory.Shell;
using Quillory.Tests.Backend;
using Quillory.Tests.Online;
using Quillory.VirtualBoard;

namespace Quillory.Tests.Play;

/// <summary>One game on several devices: the real rules and the real rooms, and in the place of the screens what they pass on.</summary>
public sealed class GameTable : IDisposable
{
    /// <summary>
    /// Ask takes this category. NewGame gives ordinary questions only to it, and a single one to
    /// PITFALL.
    /// </summary>
    public const string Facts = "FACTS";

    private readonly Table table;
    /// <summary>
    /// The host is at 0 and the guests follow. Kill replaces an entry in its place, so the order
    /// holds.
    /// </summary>
    private readonly List<GameDevice> devices;

    /// <param name="change">The game as the host has set it up.</param>
    public GameTable(int devices = 1, Action<GameData>? change = null, int questions = 40, int seed = 1)
    {
        // The seed goes only into the names, such as "device 0-1".
        table = Table.WithDevices([.. Enumerable.Range(0, devices).Select(number => $"device {number}-{seed}")]);
        this.devices = [.. table.Seats.Select(seat => new GameDevice(seat))];
        var game = NewGame(questions);
        change?.Invoke(game);
        // Taken after the change and before the host creates the game, so guests start from the
        // same setup. Each guest deserialises its own copy and shares no objects with the host.
        var copy = Serialization.Serialize(game);
        Host.Do(() => Host.Controller.CreateNewGame(game, "PlayGameView", Host.Seat.Model.Room, Host.Seat.Model.MyUserId, null, null));
        foreach (var guest in Guests)
            guest.Do(() => guest.Model.JoinNewGame(Serialization.Deserialize(copy)));
        Advance(0.1);
    }

    public GameDevice Host => devices[0];
    public IEnumerable<GameDevice> Guests => devices.Skip(1);
    public GameModel Model => Host.Model;
    /// <summary>
    /// Reads the host's state. What a guest holds has to be read from that device's own Model.
    /// </summary>
    public GameData Game => Model.GameData!;
    /// <summary>
    /// One line for each answer in the order given, such as "Ada 1 True", so that whole games can
    /// be compared.
    /// </summary>
    public List<string> Asked { get; } = [];

    /// <summary>The banks are there, and the game begins.</summary>
    public void Start()
    {
        // The banks have to be stored before the game starts, category by category, under the id
        // of the game that the host has created.
        Host.Do(() =>
        {
            foreach (var (category, questions) in Game.UnansweredQuestions!)
                Host.Recovery.SaveQuestionsContent(Game.GameId, category, questions);
            Host.Recovery.SaveFinalRoundQuestionsBank(Game.GameId, Game.UnansweredFinalRoundQuestions!, []);
            Host.Controller.LoadFinalRoundQuestions(null, null);
        });
        Host.Do(Host.Seat.Model.StartNewGame);
        Advance(0.1);
    }

    /// <summary>The current side takes the category and gets a question.</summary>
    public void Ask(string? ring = null)
    {
        // Each device selects on its own model, with the category object from its own copy of the
        // game. Only the host then draws the question, and the others receive it through the room.
        foreach (var device in devices)
            device.Do(() =>
            {
                var category = device.Model.GameData!.Categories.First(category => category.Category == Facts);
                if (ring is null)
                    device.Model.SelectCategory(category);
                else
                    device.Model.SelectRingCategory(category, ring);
            });
        Host.Do(Model.ChooseQuestion);
        Advance(0.1);
        // Started only after the question has had time to go round.
        Host.Do(Model.StartTurnTimer);
    }

    public void Answer(bool isRight)
    {
        // Written down before the answer is given, because the answer can change both the current
        // player and the question.
        Asked.Add($"{Game.CurrentPlayer.Name} {Game.CurrentQuestion!.QuestionMasterID} {isRight}");
        // NewQuestion makes A the right answer to each question, so B is a wrong one.
        Host.Do(() => Model.AnswerQuestion(isRight ? "A" : "B"));
        // Leaves time for the result to go round and for the turn or round that the host starts
        // because of it.
        Advance(0.2);
    }

    public void Play(params IEnumerable<bool> answers)
    {
        foreach (var isRight in answers)
        {
            Ask();
            Answer(isRight);
        }
    }

    public void Advance(double seconds) => table.Advance(seconds);

    /// <summary>The app of the device is killed and started again. It is connected, and in no room.</summary>
    public GameDevice Kill(GameDevice device)
    {
        device.Seat.Device.Restart(isKilled: true);
        Advance(0.1);
        // The restarted app needs its models built again on the same seat. The old GameDevice is
        // out of the list, so callers must go on with the returned one; if it was the host, Host
        // now gives the new one.
        var back = devices[devices.IndexOf(device)] = new GameDevice(device.Seat);
        back.Seat.Do(room => room.Connect());
        Advance(0.1);
        return back;
    }

    public void Dispose() => table.Dispose();

    /// <summary>
    /// Ids show where a question comes from: ordinary ones count from 1, the final round has 8000
    /// and 8001, and PITFALL has 9000. Category ids are places counted from 1, so FACTS is 1.
    /// </summary>
    public static GameData NewGame(int questions = 40) => new()
    {
        GameType = Quillory.Data.Game.Type.Standard,
        PlayersType = Players.Type.Individual,
        TargetedRings = 2,
        Players = [NewSide(1, "Ada"), NewSide(2, "Ben"), NewSide(3, "Cleo")],
        Categories = [.. new[] { Facts, "B", "C", "D", "E", "F", "PITFALL", "Random" }.Select((name, place) => new CategoryData { Id = place + 1, Category = name, ButtonImagePath = "facts.png" })],
        UnansweredQuestions = new() { [Facts] = [.. Enumerable.Range(1, questions).Select(NewQuestion)], ["PITFALL"] = [NewQuestion(9000)] },
        SpentQuestions = [],
        AnsweredQuestions = [],
        UnansweredFinalRoundQuestions = [NewQuestion(8000), NewQuestion(8001)],
    };

    /// <summary>
    /// Each kind of assist is there exactly once, so a second use finds it spent.
    /// </summary>
    public static Player NewSide(int id, string name) => new()
    {
        UserId = id,
        Name = name,
        Ages = [AgeLevel.Age.TEEN, AgeLevel.Age.ADULT],
        Assists = [.. new[] { Constants.ASSIST_EXTRA_TIME, Constants.ASSIST_SKIP, Constants.ASSIST_HALFHALF }.Select(type => new Assist { Type = type, Amount = 1 })],
    };

    public static QuestionData NewQuestion(int id) => new()
    {
        QuestionMasterID = id, AgeID = "1,2,3", Question = $"Question {id}?", Answer1 = "Yes", Answer2 = "No", CorrectAnswer = "A", TimeAllowed = 20, HigherPriority = 2,
    };
}

/// <summary>
/// Sets up the game's models for one seat and connects them with its room. The order of
/// construction follows the dependencies: GameModel needs the recovery store, ReconnectModel needs
/// GameModel, and GameController needs them all.
/// </summary>
public sealed class GameDevice
{
    private readonly Answering backend = new();

    public GameDevice(Seat seat)
    {
        Seat = seat;
        // Keeps the scene entered until the constructor ends, so that everything below is built
        // inside it.
        using var running = Scene.Enter();
        // Requests go to the handler in this class, so no network is needed.
        BackendModels.AddTo(Scene, new HttpTransport(backend, onTheSpot: true), new BackendSettings { PROD_HOST = "https://backend/api/", HostedServices = "https://backend/hosted/" }, new TestFacts());
        // The configuration is in place before the game model is built.
        Scene.Get<GlobalConfigModel>().Replace(Config);
        Scene.Add<IAlerts>(Alerts);
        var api = Scene.Get<ApiModel>();
        Recovery = new PersistenceForRecovery(Scene.Get<Persistence>(), Scene.Log);
        // The same Others object fills several parameters, since it implements all those
        // interfaces. A test can therefore steer them through one object.
        Model = Scene.Add(new GameModel(
            api, Scene.Get<AnalyticsModel>(), seat.Model, new QuestionSelector(Scene.Random, Scene.Log), Others, Recovery, Others));
        Reconnect = Scene.Add(new ReconnectModel(seat.Model, Model, Recovery));
        Controller = Scene.Add(new GameController(Model, Others, Others, Recovery, Others, Reconnect, Others, api, Scene.Get<AnalyticsModel>()));
        Model.Init(_ => { }, (_, _) => { });
        // The seat's controller gets the new models here, also after Kill, when the seat stays and
        // the models are new.
        seat.Controller.ReconnectModel = Reconnect;
        seat.Controller.Serve(Model);
        PassOn(seat.Model);
    }

    public Seat Seat { get; }
    public Scene Scene => Seat.Device.Scene;
    public GameModel Model { get; }
    public GameController Controller { get; }
    public PersistenceForRecovery Recovery { get; }
    public ReconnectModel Reconnect { get; }
    public Others Others { get; } = new();
    public ShownAlerts Alerts { get; } = new();
    public GlobalConfig Config { get; } = new()
    {
        AddExtraTime = 1.5f,
        TurnTimesConfig = new() { FastTurnTimes = { ["2"] = 20, ["3"] = 25 }, SlowTurnTimes = { ["3"] = 90 } },
        PointsGameConfig = new()
        {
            RewardPoints = { ["correctAnswerPoints"] = 100, ["correctRingAnswerPoints"] = 500, ["wrongAnswerDeductPoints"] = 50, ["finalRoundCompletePoints"] = 1000 },
        },
    };

    /// <summary>The paths asked of the backend.</summary>
    public IEnumerable<string> Requests => backend.Requests;

    /// <summary>What the last request sent.</summary>
    public string Sent => Uri.UnescapeDataString(backend.Sent);

    /// <summary>What the backend answers; by default that all went well.</summary>
    public Func<string, HttpResponseMessage>? Backend { set => backend.Answer = value; }

    /// <summary>
    /// Tests should change a device's models inside this call, which runs the action on that
    /// device.
    /// </summary>
    public void Do(Action action) => Seat.Device.Do(action);

    /// <summary>What the screens do between the rules and the room.</summary>
    private void PassOn(PhotonModel room)
    {
        // Only the host opens the first round. Guests learn of it from the event that the host's
        // round sends.
        Model.OnGameStarted += () =>
        {
            if (room.IsHost)
                Controller.StartNewRound();
        };
        // From here to the results, what the model reports goes out to the room. The block after
        // that takes in what the room delivers.
        Model.OnRoundStarted += room.SendStartNewRound;
        Model.OnNextPlayerSet += room.SetNextPlayer;
        Model.OnTurnStarted += room.SendTurnStartedEvent.Send;
        Model.OnTurnContinued += room.SendTurnContinuedEvent.Send;
        Model.OnRoundCompleted += room.SendRoundCompletedEvent.Send;
        Model.OnFinalRoundStarted += room.SendFinalRoundStartedEvent.Send;
        Model.OnGameCompleted += room.SendGameCompletedEvent.Send;
        Model.OnQuestionChoose += question => room.SendQuestionData(Serialization.SerializeObject(question));
        Model.OnCorrectAnswer += (player, points) => SendResult(player, points, true);
        Model.OnWrongAnswer += (player, points) => SendResult(player, points, false);

        room.StartGameEvent.Received += Model.StartNewGame;
        room.SendStartNewRoundEvent.Received += (player, isFinalRound) =>
        {
            // The host has already set the round when it sent the event, so only guests apply it.
            // All devices then save, guests with the new round already in place.
            if (!room.IsHost)
                Controller.SetStartNewRoundEvent(player, isFinalRound);
            Model.SaveGame();
        };
        // The host answers by starting the turn, while a guest only notes whose turn it is.
        room.SetNextPlayerEvent.Received += player =>
        {
            if (room.IsHost)
                Controller.StartNewTurn();
            else
                Controller.SetCurrentPlayer(player);
        };
        room.SendRoundCompletedEvent.Received += () =>
        {
            // Without this check each guest would start a round too, and the devices would run
            // apart.
            if (!room.IsHost)
                return;
            // The round must exist before its first turn starts.
            Controller.StartNewRound();
            Controller.StartNewTurn();
        };
        room.SetQuestionDataEvent.Received += Controller.AskQuestion;
        room.SendGameCompletedEvent.Received += Controller.AddFinalRoundCompletionPoints;
        room.SendAnswerResultEvent.Received += result =>
        {
            // All devices take over the player's new state first, so the host moves on with the
            // result already counted.
            Controller.SyncPlayer(Serialization.DeserializePlayerData(result.CurrentPlayer));
            if (!room.IsHost)
                return;
            // Stopped before either way on, so that the old turn's time can't run out in the next
            // one.
            Controller.StopTurnTimer();
            if (result.IsCorrectAnswer)
                Controller.ContinueTurn();
            else
                Controller.TurnEnd();
        };

        // The player is turned into text at the moment of the event, so later changes don't slip
        // into the result.
        void SendResult(Player player, int points, bool isRight) =>
            room.SendAnswerResultEvent.Send(new AnswerResultData(Serialization.SerializePlayerData(player), points, isRight, Model.IsTurnTimeRunning));
    }

    private sealed class Answering : HttpMessageHandler
    {
        public List<string> Requests { get; } = [];
        public string Sent { get; private set; } = "";
        public Func<string, HttpResponseMessage>? Answer { get; set; }

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            // Holds only the body of the latest request, and is empty for one without a body.
            Sent = request.Content is null ? "" : await request.Content.ReadAsStringAsync(cancellationToken);
            var path = request.RequestUri!.AbsolutePath;
            // Paths are noted without their prefix, so "/api/game/save" becomes "game/save".
            // Requests to other paths are answered but not listed.
            if (path.StartsWith("/api/", StringComparison.Ordinal))
                Requests.Add(path[5..]);
            // Success is the answer as long as a test has set none. A test's own function sees the
            // full path, prefix included.
            return Answer?.Invoke(path) ?? TestBackend.Json("""{"data":{"status":"success","gameId":77,"sessionToken":"s"}}""");
        }
    }
}

public sealed class ShownAlerts : IAlerts
{
    /// <summary>
    /// Keeps the callback with each alert, so a test can press a button by calling it with a name.
    /// </summary>
    public List<(AlertData Alert, Action<string>? OnButton)> Shown { get; } = [];
    public void ShowAlert(AlertData alert, bool localise, Action<string>? onButton) => Shown.Add((alert, onButton));
}

/// <summary>The models beside the game, as quiet as they can be.</summary>
public sealed class Others : IQuestionStatistics, ICatalogueItems, IDie, IQuestionBanks, IAccount, IRoundSaving
{
    public UserData? User { get; set; } = new() { UserId = 5 };
    public int DieResets { get; private set; }
    /// <summary>
    /// Set to false, it makes LoadQuestions report an error. The questions of the final round still
    /// load.
    /// </summary>
    public bool HasQuestions { get; set; } = true;

    /// <summary>
    /// Like the loading methods below, it calls back before it returns, so tests needn't wait for
    /// it.
    /// </summary>
    public void LoadQuestionStatistics(QuestionData question, Action<int> onLoaded) => onLoaded(60);
    public int? GetCategoryId(string category) => null;
    public void ResetRollADiceResult() => DieResets++;
    public bool IsEnableSaveRoundGameDetails() => true;

    public void LoadQuestions(GameData gameData, UserData user, Action onSuccess, Action<string> onError)
    {
        if (HasQuestions)
            onSuccess();
        else
            onError("Offline");
    }

    public void LoadFinalRoundQuestions(GameData gameData, UserData user, Action onSuccess, Action<string> onError) => onSuccess();
    public void SortSequentialQuestions(GameData gameData) { }
}
