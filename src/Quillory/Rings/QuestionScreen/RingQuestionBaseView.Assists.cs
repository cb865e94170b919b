using Quillory.Data;
using Quillory.Online;
using Quillory.Play;
using Quillory.Questions;

namespace Quillory.Rings;

// The tapping device asks the host; there the model grants the assist, the game takes it from the stock, and every device hears of both.
public abstract partial class RingQuestionBaseView
{
    /// <summary>The kind can leave out wrong options.</summary>
    protected virtual bool HasFiftyFifty => false;

    protected void UpdateAssists()
    {
        foreach (var (type, held) in UsedAssists.Types.Zip(GameData.CurrentPlayer.Assists))
            uiAssists.UpdateAssist(new Assist { Type = type, Amount = held.Amount }, IsUsed(type));
        if (!HasFiftyFifty)
            uiAssists.GetAssist(Constants.ASSIST_HALFHALF)?.SetDisable();
    }

    protected void ManageAssistsGroup(bool isBlock) => assistsCanvasGroup.TakesTaps = !isBlock;

    // The tap.

    public void ButtonExtraTimeAssistTapped()
    {
        if (!MayUse("Lifeline Extra 30"))
            return;
        assistBlock?.Cancel();
        StopLastSecondsSound();
        Controller.SelectExtraTimeAssist();
    }

    public void ButtonSkipAssistTapped()
    {
        if (!MayUse("Lifeline Skip Question"))
            return;
        StopLastSecondsSound();
        Controller.SelectSkipAssist();
        EndAnswering();
    }

    public void ButtonFiftyFiftyAssistTapped()
    {
        if (MayUse("Lifeline 50-50 "))
            SelectFiftyFifty();
    }

    protected virtual void SelectFiftyFifty() { }

    private bool MayUse(string sound)
    {
        // Without its host nobody would hear of it.
        if (!PhotonController.MayAct() || !PhotonController.IsHostActive)
            return false;
        PlaySound(sound);
        ManageAssistsGroup(isBlock: true);
        return true;
    }

    // The host: the game has taken it from the stock.

    private void OnUpdateExtraTimeAssist() => PhotonController.SendTimeAssist(GameData.CurrentPlayer.Assists[0].Amount);
    private void OnUpdateSkipAssist() => PhotonController.SendSkipAssist(GameController.IsRingCategory, GameData.CurrentPlayer.Assists[1].Amount);
    private void OnUpdateFiftyFiftyAssist() => PhotonController.SendFiftyFiftyAssist(GameData.CurrentPlayer.Assists[2].Amount);

    // Every device: the stock.

    private void SendTimeAssistEvent(int amount)
    {
        SetUsed(Constants.ASSIST_EXTRA_TIME, amount);
        StopLastSecondsSound();
    }

    private void SendSkipAssistEvent(int amount) => SetUsed(Constants.ASSIST_SKIP, amount);
    private void SendFiftyFiftyAssistEvent(string answers, int amount) => SetUsed(Constants.ASSIST_HALFHALF, amount);

    private void SetUsed(string type, int amount)
    {
        GameData.UseAssist(type, amount);
        GameController.SaveGame();
    }

    // Every device: what it does.

    private void OnSelectedExtraTimeAssist()
    {
        assistBlock?.Cancel();
        Award(Constants.ASSIST_EXTRA_TIME, "+15s", ReopenAssists);
        GoOnWithMusic();
    }

    private void OnSkipQuestionAssist()
    {
        EndAnswering();
        StopLastSecondsSound();
        Award(Constants.ASSIST_SKIP, Text("SKIP"), () =>
        {
            SendTurnStartedEvent(GameData.IsFinalRound);
            Model.After(2, Model.CompleteRingQuestion);
        });
    }

    /// <summary>For the kinds that have it, when the options are gone.</summary>
    protected void ShowFiftyFifty() => Award(Constants.ASSIST_HALFHALF, "50/50", ReopenAssists);

    private void Award(string assist, string text, Action onComplete)
    {
        UpdateAssists();
        uiAssists.GetAssist(assist)?.SetSelect();
        AssistRewardAnimation.ResultText.Value = text;
        AssistRewardAnimation.Animate(onComplete);
    }

    private void ReopenAssists() => ManageAssistsGroup(isBlock: !IsOpen);

    private void GoOnWithMusic()
    {
        StopLastSecondsSound();
        Audio.PlayMusic(Constants.MUSIC_QUESTIONSCREENRING);
    }

    private void StopLastSecondsSound()
    {
        Audio.StopSound(Constants.MUSIC_RINGSCREENLASTFOURSECONDS);
        hasPlayedTimeRunningOutSFX = false;
    }
}
