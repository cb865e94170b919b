using Quillory.Data;
using Quillory.Online;
using Quillory.Play;

namespace Quillory.Questions;

/// <summary>The host's part of the assists, while a question is shown: gives what a device asked for, and tells every device.</summary>
/// <remarks>Two devices may ask at once, or ask when an answer is already in: each assist is given once, and only before that.</remarks>
internal sealed class AssistRelay(GameModel game, PhotonModel room, GameController rules, PhotonController online)
{
    private bool isOn;

    public void Start()
    {
        if (isOn)
            return;
        isOn = true;
        room.SelectTimeAssistEvent.Received += GiveExtraTime;
        room.SelectSkipAssistEvent.Received += GiveSkip;
        room.SelectFiftyFiftyAssistEvent.Received += GiveFiftyFifty;
        game.OnExtraTimeAssist += TellExtraTime;
        game.OnFiftyFiftyAssist += TellFiftyFifty;
    }

    public void Stop()
    {
        if (!isOn)
            return;
        isOn = false;
        room.SelectTimeAssistEvent.Received -= GiveExtraTime;
        room.SelectSkipAssistEvent.Received -= GiveSkip;
        room.SelectFiftyFiftyAssistEvent.Received -= GiveFiftyFifty;
        game.OnExtraTimeAssist -= TellExtraTime;
        game.OnFiftyFiftyAssist -= TellFiftyFifty;
    }

    private void GiveExtraTime()
    {
        if (rules.IsAssistAvailable(Constants.ASSIST_EXTRA_TIME))
            rules.AssistExtraTime();
    }

    private void TellExtraTime()
    {
        online.CancelTurnTimeOut();
        rules.UpdateExtraTimeAssist();
        online.SendTimeAssist(game.GameData!.CurrentPlayer!.Assists[0].Amount);
    }

    private void GiveSkip()
    {
        if (!rules.IsAssistAvailable(Constants.ASSIST_SKIP))
            return;
        rules.UpdateSkipAssist();
        online.SendSkipAssist(rules.IsRingCategory, game.GameData!.CurrentPlayer!.Assists[1].Amount);
    }

    private void GiveFiftyFifty()
    {
        if (rules.IsAssistAvailable(Constants.ASSIST_HALFHALF))
            rules.AssistFiftyFifty();
    }

    private void TellFiftyFifty(List<string> answersToRemove, int amount) =>
        online.SendFiftyFiftyAssist(Serialization.SerializeObject(answersToRemove), amount);
}
