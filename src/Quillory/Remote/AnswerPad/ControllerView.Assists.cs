/*
 * Handles the three assists of the answer pad: extra time, skip and fifty-fifty. A tap goes
 * through Use, which checks it, shuts the assists and sends the request. The Send...Event methods
 * then record the use, show it and change the pad. After extra time and fifty-fifty the assists
 * open again once the award has played; a skip leaves them shut.
 */
using Newtonsoft.Json;
using Quillory.Data;
using Quillory.Questions;

namespace Quillory.Remote;

// The tap asks the host, the host's rules apply the assist, and every device hears of it.
public sealed partial class ControllerView
{
    public void ButtonTimeAssistTapped() => Use(Constants.ASSIST_EXTRA_TIME, Constants.SFX_LIFELINEEXTRA30, PhotonController.SelectTimeAssist);

    public void ButtonSkipAssistTapped()
    {
        // A question that already has a chosen answer can't be skipped.
        if (Selected is null)
            Use(Constants.ASSIST_SKIP, Constants.SFX_LIFELINESKIPQUESTION, PhotonController.SelectSkipAssist);
    }

    public void ButtonFiftyFiftyAssistTapped() => Use(Constants.ASSIST_HALFHALF, Constants.SFX_LIFELINE5050, PhotonController.SelectFiftyFiftyAssist);

    private void Use(string type, string sound, Action request)
    {
        if (!PhotonController.MayAct() || !GameController.IsAssistAvailable(type))
            return;
        // Shut before the request goes out, so that a second tap can't ask again while the answer
        // is on its way.
        assistsGroup.TakesTaps = false;
        PlaySound(sound);
        request();
    }

    // Every device

    private void SendTimeAssistEvent(int amount)
    {
        ShowUsed(Constants.ASSIST_EXTRA_TIME, amount);
        Award("+15s", ReopenAssists);
        Music.GoOn(CurrentQuestion);
    }

    private void SendSkipAssistEvent(int amount)
    {
        ShowUsed(Constants.ASSIST_SKIP, amount);
        GameController.AssistSkip();
        controllerViewButton.IsActive = false;
        // Shut here as well, since Use has done so only on the device that was tapped.
        assistsGroup.TakesTaps = false;
        Array.ForEach(answerButtons, button => button.DisableClick());
    }

    private void OnSkipAssist()
    {
        // Read now, because the clip is loaded only after the award has played and the current
        // category may be another by then.
        var category = GameData.CurrentCategory;
        Award(Text("SKIP"), () => VideoController.LoadCategoryIntroVideo(category));
        Music.StopLastSeconds();
    }

    private void SendFiftyFiftyAssistEvent(string answers, int amount)
    {
        try
        {
            CurrentQuestion.RemoveFiftyAssistAnswers = Serialization.DeserializeObject<List<string>>(answers);
        }
        catch (JsonException fault)
        {
            Scene.Log.Error($"The removed answers can't be read: {fault.Message}");
            // Leaves before ShowUsed, so an unreadable list neither records the assist nor hides
            // an answer.
            return;
        }
        ShowUsed(Constants.ASSIST_HALFHALF, amount);
        Award("50/50", ReopenAssists);
        // Hides the buttons named by the first two entries at most, even if the list is longer.
        foreach (var button in answerButtons)
            if (CurrentQuestion.RemoveFiftyAssistAnswers.Take(2).Contains(button.ButtonName))
                button.SetHide();
    }

    private void ShowUsed(string type, int amount)
    {
        GameData.UseAssist(type, amount);
        uiAssists.ShowUsed(type, amount);
    }

    private void Award(string text, Action onComplete)
    {
        assistRewardAnimation.ResultText.Value = text;
        assistRewardAnimation.Animate(onComplete);
    }

    /// <summary>
    /// An answer may have been chosen while the award played, and then the assists stay shut.
    /// </summary>
    private void ReopenAssists() => assistsGroup.TakesTaps = Selected is null;
}
