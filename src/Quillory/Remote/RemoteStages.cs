/*
 * Builds prepared scenes of the remote screens: the join dialog, the lobby, the answer pad and the
 * notice that it is another's turn. The stages are thin and lean on the helpers Join, Lobby, Pad
 * and NotYourTurn, which fill the models first and show the view afterwards. Taps that need a
 * finished screen are put off through Life.After, and the stage's PictureAfter, where given, lies
 * beyond that delay.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Home;
using Quillory.Online;
using Quillory.Play;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.Remote;

internal static class RemoteStages
{
    [Stage(PictureAfter = 0.4f)] static void NotYourTurn(Scene scene) => NotYourTurn(scene, Players.Type.Individual);
    [Stage(PictureAfter = 0.4f)] static void NotYourTeamsTurn(Scene scene) => NotYourTurn(scene, Players.Type.Team);

    /// <summary>
    /// Hands the overlay to the home before the button is tapped, then lets a second pass so that a
    /// caller can type into it. Returns the overlay in its own type for further taps.
    /// </summary>
    private static T Join<T>(Scene scene, T overlay) where T : JoinGameOverlayView
    {
        var home = HomeStages.Make(scene);
        home.JoinGameOverlay = overlay;
        scene.Show(home, overlay, scene.Add(new PopupOverlayView()));
        home.ButtonJoinGameTapped();
        scene.AdvanceBy(1);
        return overlay;
    }

    /// <summary>
    /// Takes the first text field in the scene and throws if there is none, so Join has to run
    /// before it.
    /// </summary>
    private static void Type(Scene scene, string text) => scene.Root.FindBelow<TextField>().First().Value = text;

    [Stage] static void JoinGame(Scene scene) => Join(scene, new JoinGameOverlayView());

    [Stage] static void JoinGameTyped(Scene scene)
    {
        Join(scene, new JoinGameOverlayView());
        // Capitals and the space at the end go into the field as they are.
        Type(scene, "EU_WMWMW ");
    }

    [Stage] static void JoinGameWithoutAccount(Scene scene)
    {
        // Chosen before Join makes the views, so that they are built in this language.
        scene.Get<Localisation>().CurrentLanguage = "DE";
        var overlay = Join(scene, new UnregisteredJoinGameOverlayView());
        Type(scene, "eu_abcde");
        overlay.ButtonJoinTapped();
    }

    /// <summary>A game in the room, with its sides to take.</summary>
    private static void Lobby(Scene scene, int sides, string taken = "{}", Action<GameData>? change = null)
    {
        var game = new SampleGame(scene, sides);
        // Has to change the data before it goes to the room, because the lobby reads its game from
        // there.
        change?.Invoke(game.Data);
        var room = scene.Get<PhotonModel>();
        room.SetGameDataToRoom(game.Data);
        // The same JSON that the lobby sends: place from 0 to device id. "{}" leaves all sides
        // free.
        room.SetPhotonRoomCustomProperties(PhotonData.selectedPlayers, taken);
        // Gives the room time to take in the properties, since the lobby reads them as soon as it
        // appears.
        scene.AdvanceBy(0.2);
        scene.Show(new SelectRemotePlayerView());
    }

    [Stage] static void TwoSides(Scene scene) => Lobby(scene, 2);

    [Stage] static void Choosing(Scene scene)
    {
        // The third side is held by another device. One second later the first one is tapped, so
        // taken, selected and free sides stand next to each other.
        Lobby(scene, 4, "{\"2\":\"phone\"}");
        scene.Root.Life.After(1, () => scene.Root.FindBelow<UIRemotePlayerCell>().First().OnPointerClick(null!));
    }

    [Stage] static void SixSides(Scene scene)
    {
        scene.Get<Localisation>().CurrentLanguage = "DE";
        // Places 0 and 5 are taken, so the tap below goes to place 1, which also bears the very
        // wide name.
        Lobby(scene, 6, "{\"0\":\"phone\",\"5\":\"tablet\"}", game =>
        {
            game.PlayersType = Players.Type.Team;
            game.Players[1].Name = "WWWWWWWWWWWWWWWWWW";
        });
        scene.Root.Life.After(1, () => scene.Root.FindBelow<UIRemotePlayerCell>().ElementAt(1).OnPointerClick(null!));
    }

    /// <summary>
    /// Seconds that the pad gets before a stage acts on it. A PictureAfter of Entrance + 0.4f is
    /// thus 0.4 seconds after the act.
    /// </summary>
    private const float Entrance = 2;

    /// <summary>
    /// Asks the question and starts the game before the pad is made, so that it finds a running
    /// game. The change is handed to Ask along with the question.
    /// </summary>
    private static ControllerView Pad(Scene scene, Action<GameData>? change = null, Game.Type type = Game.Type.Standard)
    {
        new SampleGame(scene, type: type).Ask(QuestionStages.Japan, change);
        scene.Get<PhotonModel>().StartNewGame();
        var pad = new ControllerView();
        return scene.Show(pad, scene.Add(new NotYourTurnView(scene.Get<GameModel>())));
    }

    /// <summary>
    /// Same pad, but with an act that follows once Entrance has passed.
    /// </summary>
    private static void Pad(Scene scene, Action<ControllerView> act, Game.Type type = Game.Type.Standard)
    {
        var pad = Pad(scene, type: type);
        scene.Root.Life.After(Entrance, () => act(pad));
    }

    [Stage(PictureAfter = Entrance)] static void AnswerPad(Scene scene) => Pad(scene);
    [Stage(PictureAfter = 0.9f)] static void AnswerPadEntrance(Scene scene) => Pad(scene);
    [Stage(PictureAfter = Entrance + 0.4f)] static void AnswerPadSelected(Scene scene) => Pad(scene, pad => pad.AnswerQuestion("C"));
    [Stage(PictureAfter = Entrance + 5)] static void AnswerPadRight(Scene scene) => Pad(scene, pad => pad.AnswerQuestion("B"), Game.Type.Points);
    [Stage(PictureAfter = Entrance + 5)] static void AnswerPadWrong(Scene scene) => Pad(scene, pad => pad.AnswerQuestion("C"));
    [Stage(PictureAfter = Entrance + 0.6f)] static void AnswerPadFiftyFifty(Scene scene) => Pad(scene, pad => pad.ButtonFiftyFiftyAssistTapped());

    [Stage(PictureAfter = Entrance)] static void AnswerPadGerman(Scene scene)
    {
        scene.Get<Localisation>().CurrentLanguage = "DE";
        Pad(scene, game =>
        {
            // Index 2 needs a sample game with at least three players.
            game.CurrentPlayer = game.Players[2];
            game.TurnTimer = 8;
        }, Game.Type.Points);
    }

    /// <summary>
    /// Needs no room or running game: the notice gets a QuietGame that holds just the type of
    /// players.
    /// </summary>
    private static void NotYourTurn(Scene scene, Players.Type players)
    {
        var notice = new NotYourTurnView(new QuietGame(new GameData { PlayersType = players }));
        scene.Show(HomeStages.Make(scene), notice);
        notice.Show();
    }

#pragma warning disable CS0067
    /// <summary>
    /// A game in which nothing happens. Its events are there for the interface and are never
    /// raised, hence the disabled warning, and its times are fixed.
    /// </summary>
    private sealed record QuietGame(GameData GameData) : IRunningGame
    {
        public event Action<Player, int>? OnCorrectAnswer;
        public event Action<Player, int>? OnWrongAnswer;
        public event Action? OnGameStarted;
        public event Action? OnGameCompleted;
        public int TurnTime => 20;
        public int SpentQuestionTime => 0;
        public int AssistExtraTimeSeconds => 30;
    }
#pragma warning restore CS0067
}
