using Quillory.Data;

namespace Quillory.Questions;

public abstract partial class QuestionTurnView
{
    /// <summary>For the screens of a plain question. The host gives what a device has asked for, and tells every device.</summary>
    /// <remarks>Two devices may ask at once, or ask when an answer is already in: each assist is given once, and only before that.</remarks>
    protected void HearAssists()
    {
        var (game, room) = (GameModel, PhotonModel);
        Hear(GiveExtraTime, room.SelectTimeAssistEvent);
        Hear(GiveSkip, room.SelectSkipAssistEvent);
        Hear(GiveFiftyFifty, room.SelectFiftyFiftyAssistEvent);
        Hear(TellExtraTime, heard => game.OnExtraTimeAssist += heard, heard => game.OnExtraTimeAssist -= heard);
        Hear(TellFiftyFifty, heard => game.OnFiftyFiftyAssist += heard, heard => game.OnFiftyFiftyAssist -= heard);
    }

    private void GiveExtraTime()
    {
        if (GameController.IsAssistAvailable(Constants.ASSIST_EXTRA_TIME))
            GameController.AssistExtraTime();
    }

    private void TellExtraTime()
    {
        GameController.UpdateExtraTimeAssist();
        PhotonController.SendTimeAssist(GameData.CurrentPlayer.Assists[0].Amount);
    }

    private void GiveSkip()
    {
        if (!GameController.IsAssistAvailable(Constants.ASSIST_SKIP))
            return;
        GameController.UpdateSkipAssist();
        PhotonController.SendSkipAssist(GameController.IsRingCategory, GameData.CurrentPlayer.Assists[1].Amount);
    }

    private void GiveFiftyFifty()
    {
        if (GameController.IsAssistAvailable(Constants.ASSIST_HALFHALF))
            GameController.AssistFiftyFifty();
    }

    private void TellFiftyFifty(List<string> answersToRemove, int amount) =>
        PhotonController.SendFiftyFiftyAssist(Serialization.SerializeObject(answersToRemove), amount);
}
