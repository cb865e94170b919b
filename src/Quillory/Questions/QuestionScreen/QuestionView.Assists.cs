/*
 * Handles extra time, skip and fifty-fifty from the tap or the spoken word to the display. The tap
 * methods check MayUse, close the assists and send the request through PhotonController; the
 * Send...Event methods then mark the assist as used in the game data and show its effect. Closing
 * the assists keeps a second tap from going out while the first is under way. After extra time and
 * fifty-fifty the award animation opens them again through ReopenAssists, whereas a skip leaves
 * them closed.
 */
using Newtonsoft.Json;
using Quillory.Data;
using Quillory.Online;
using Quillory.Play;
using Quillory.Shell;

namespace Quillory.Questions;

// An assist goes three ways: the tapping device asks the host, the host's rules apply it, and every device hears and shows it.
public sealed partial class QuestionView
{
    // The tap, or a spoken word.

    public void ButtonTimeAssistTapped()
    {
        if (!MayUse(Constants.ASSIST_EXTRA_TIME))
            return;
        assistBlock?.Cancel();
        AssistsCanvasGroup.TakesTaps = false;
        PhotonController.SelectTimeAssist();
    }

    public void ButtonSkipAssistTapped()
    {
        if (!MayUse(Constants.ASSIST_SKIP) || SelectedButton is not null)
            return;
        // The keys are locked before the request goes out, so no answer can be tapped on this
        // device while the skip is on its way.
        foreach (var answer in Answers)
            answer.SetState(UIAnswerButton.State.NotIntractable);
        AssistsCanvasGroup.TakesTaps = false;
        PhotonController.SelectSkipAssist();
    }

    public void ButtonFiftyFiftyAssistTapped()
    {
        if (!MayUse(Constants.ASSIST_HALFHALF))
            return;
        AssistsCanvasGroup.TakesTaps = false;
        PhotonController.SelectFiftyFiftyAssist();
    }

    private bool MayUse(string type) => PhotonController.MayAct() && GameController.IsAssistAvailable(type);

    /// <summary>
    /// Text that matches none of the three assist words is passed on as an answer letter. Words and
    /// taps share the same methods and so the same checks.
    /// </summary>
    private void OnAnswerFromVoice(string text)
    {
        switch (text)
        {
            case Constants.VALIDATION_ASSIST_SKIP: ButtonSkipAssistTapped(); break;
            case Constants.VALIDATION_ASSIST_50_50: ButtonFiftyFiftyAssistTapped(); break;
            case Constants.VALIDATION_ASSIST_EXTRA_TIME: ButtonTimeAssistTapped(); break;
            default: AnswerQuestion(text); break;
        }
    }

    // Every device.

    private void SendTimeAssistEvent(int amount)
    {
        // A device that didn't tap gets here without passing through ButtonTimeAssistTapped, so
        // the block is lifted here as well.
        assistBlock?.Cancel();
        GameData.UseAssist(Constants.ASSIST_EXTRA_TIME, amount);
        Award("+15s", ReopenAssists);
        GameController.SaveGame();
        uiAssists.ShowUsed(Constants.ASSIST_EXTRA_TIME, amount);
        ControllerViewSwitchingButton.IsShown = false;
        Music.GoOn(CurrentQuestion);
        // With more time on the clock the last seconds come round again, and their sound may play
        // once more.
        hasPlayedTimeRunningOutSFX = false;
    }

    private void SendSkipAssistEvent(int amount)
    {
        Scene.Log.Information("QuestionView : SkipAssist button pressed");
        GameData.UseAssist(Constants.ASSIST_SKIP, amount);
        GameController.AssistSkip();
        uiAssists.ShowUsed(Constants.ASSIST_SKIP, amount);
        ControllerViewSwitchingButton.IsActive = false;
        Music.StopLastSeconds();
        AssistsCanvasGroup.TakesTaps = false;
    }

    private void OnSkipAssist()
    {
        // Read before the animation starts, because the callback runs later, when the game may
        // already have another category.
        var category = GameData.CurrentCategory;
        Award(Text("SKIP"), () => VideoController.LoadCategoryIntroVideo(category));
        Music.StopLastSeconds();
    }

    private void SendFiftyFiftyAssistEvent(string answers, int amount)
    {
        // Expects a JSON list of letters such as ["A","D"]. If it can't be read, the method logs
        // that and returns before UseAssist, so this device's game data doesn't count the assist
        // as used.
        List<string> removed;
        try
        {
            removed = Serialization.DeserializeObject<List<string>>(answers);
        }
        catch (JsonException fault)
        {
            Scene.Log.Error($"The removed answers can't be read: {fault.Message}");
            return;
        }
        GameData.UseAssist(Constants.ASSIST_HALFHALF, amount);
        CurrentQuestion.RemoveFiftyAssistAnswers = removed;
        uiAssists.ShowUsed(Constants.ASSIST_HALFHALF, amount);
        Award("50/50", ReopenAssists);
        // Hides two keys at most, even if the list is longer, while the whole list is kept on the
        // question.
        foreach (var answer in Answers)
            if (removed.Take(2).Contains(answer.ButtonName))
                answer.SetState(UIAnswerButton.State.Hidden);
        ControllerViewSwitchingButton.IsShown = false;
        GameController.SaveGame();
    }

    private void Award(string text, Action onComplete)
    {
        AssistRewardAnimation.ResultText.Value = text;
        PlaySound(Constants.SFX_MAIN_QUESTION_ASSIST_TAPPED);
        AssistRewardAnimation.Animate(onComplete);
    }

    /// <summary>
    /// If an answer was marked while the animation ran, the assists stay closed.
    /// </summary>
    private void ReopenAssists() => AssistsCanvasGroup.TakesTaps = SelectedButton is null;
}
