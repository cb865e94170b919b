using Quillory.Data;

namespace Quillory.Questions;

// The host's rules have judged the answer: the host tells it, and every device takes it over.
public abstract partial class QuestionTurnView
{
    protected void HearVerdict()
    {
        var game = GameModel;
        Hear(OnCorrectAnswer, heard => game.OnCorrectAnswer += heard, heard => game.OnCorrectAnswer -= heard);
        Hear(OnWrongAnswer, heard => game.OnWrongAnswer += heard, heard => game.OnWrongAnswer -= heard);
    }

    private void OnCorrectAnswer(Player player, int points) => SendResult(player, points, isCorrect: true);
    private void OnWrongAnswer(Player player, int points) => SendResult(player, points, isCorrect: false);

    private void SendResult(Player player, int points, bool isCorrect) =>
        PhotonController.SendAnswerResult(new AnswerResultData(Serialization.SerializePlayerData(player), points, isCorrect, GameController.IsTurnTimeRunning));

    /// <summary>What this device was away for: the words on the answer wait for it, too.</summary>
    protected void HearMissed(Verdict verdict) => PhotonModel.SendAnswerResultEvent.MakeUpFor(
        new AnswerResultData(Serialization.SerializePlayerData(GameModel.AskedPlayer!), verdict.Points, verdict.IsRight, isTurnTimerRunning: false));

    /// <summary>There is time for another question of the same side. In games without a turn's time each question brings its own.</summary>
    protected bool HasTimeLeft => GameModel.TurnTime > 0 || GameModel.TurnTimeType is TurnTime.Type.NoTimer;

    /// <summary>Where the turn goes is settled on every device before the verdict shows.</summary>
    /// <param name="mayContinue">Whether a right answer leads to another question of the same side.</param>
    /// <returns>The side as the verdict leaves it.</returns>
    protected Player TakeOver(AnswerResultData result, bool mayContinue)
    {
        var player = Serialization.DeserializePlayerData(result.CurrentPlayer);
        GameController.SyncPlayer(player);
        if (!PhotonController.IsHost)
            return player;
        GameController.StopTurnTimer();
        Scene.Log.Information($"SendAnswerResultEvent-> {result.IsCorrectAnswer}");
        if (result.IsCorrectAnswer && mayContinue)
            GameController.ContinueTurn();
        else
            GameController.TurnEnd();
        return player;
    }
}
