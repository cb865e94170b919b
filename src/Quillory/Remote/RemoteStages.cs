using Quillory.Backend;
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Scenes;
using Quillory.Home;

namespace Quillory.Remote;

internal static class RemoteStages
{
    [Stage(PictureAfter = 0.4f)] static void NotYourTurn(Scene scene) => NotYourTurn(scene, Players.Type.Individual);
    [Stage(PictureAfter = 0.4f)] static void NotYourTeamsTurn(Scene scene) => NotYourTurn(scene, Players.Type.Team);

    private static void NotYourTurn(Scene scene, Players.Type players)
    {
        var notice = new NotYourTurnView(new SampleGame(new GameData { PlayersType = players }));
        scene.Show(HomeStages.Make(scene), notice);
        notice.Show();
    }

#pragma warning disable CS0067
    private sealed record SampleGame(GameData GameData) : IRunningGame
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
