/*
 * Loads what the chosen question needs, a video, a sound with a picture, or a picture alone, and
 * then leaves the intro. OnQuestionAsked starts the load and the wait; success ends in
 * CheckForLastQuestion and failure in Skip, and both end the wait. After a failure only the host
 * removes the question and selects another. If the question is the last unanswered one, the host
 * first confirms an alert, and ShowQuestionEvent leads on from there.
 */
using Quillory.Data;
using Quillory.Engine.Video;
using Quillory.Online;
using Quillory.Play;
using Quillory.Shell;

namespace Quillory.Questions;

public sealed partial class QuestionIntroView
{
    private void OnQuestionAsked(QuestionData questionData)
    {
        var question = GameData.CurrentQuestion!;
        // Ring questions come in through the events of RingQuestions, so no load and no wait
        // begins for them here.
        if (question.IsRingQuestion)
            return;
        AwaitMove();
        if (question.IsVideoType())
            VideoController.LoadQuestionVideo(question);
        else if (question.IsSoundType())
            Audio.LoadAudioFromURL(question);
        else
        {
            Scene.Log.Information($"[QuestionIntroView] Loading image for question {question.QuestionMasterID}");
            GetQuestionImage(question, $"texture_for_question_{question.QuestionMasterID}", $"Error loading image for question {question.QuestionMasterID}");
        }
    }

    private void OnLoadQuestionVideoSuccessfull(VideoTexture texture) => CheckForLastQuestion();
    private void OnErrorLoadingQuestionVideo(string? videoPath) => Skip($"Error loading video: {videoPath}");
    /// <summary>
    /// A sound question needs a picture too, so the wait goes on until this second load has ended.
    /// </summary>
    private void OnQuestionAudioLoaded() => GetQuestionImage(GameData.CurrentQuestion!, "texture_for_audio_question", "Error loading image");
    private void OnErrorLoadingAudio() => Skip("Error loading audio");

    private void GetQuestionImage(QuestionData question, string name, string error) => GameModel.GetQuestionImage(picture =>
    {
        Scene.Log.Information($"[QuestionIntroView] GetQuestionImage callback received. Texture is null: {picture is null}");
        // The screen has been left, or the host has taken another question since.
        if (!IsVisited || GameData.CurrentQuestion != question)
        {
            // This picture is never handed to a question, so it has to be freed here.
            picture?.Dispose();
            return;
        }
        if (picture is null)
        {
            Skip(error);
            return;
        }
        picture.Name = name;
        // Must be set before the next call, which may change to the question's screen at once.
        question.Image = picture;
        CheckForLastQuestion();
    });

    private void Skip(string error)
    {
        AwaitNoMove();
        Scene.Log.Error($"[QuestionIntroView] {error}. Selecting another question.");
        SkipQuestionDueToLoadingError();
    }

    private void SkipQuestionDueToLoadingError()
    {
        Scene.Log.Error($"[QuestionIntroView] SkipQuestionDueToLoadingError called. IsHost: {PhotonController.IsHost}");
        // Each device loads for itself and may fail alone, but only the host chooses questions. A
        // guest stays here until the host's next event.
        if (!PhotonController.IsHost)
        {
            Scene.Log.Error("[QuestionIntroView] Not host - cannot skip question. Waiting for host to handle error.");
            return;
        }
        GameModel.RemoveCurrentQuestion();
        SelectQuestionEvent();
    }

    private void CheckForLastQuestion()
    {
        AwaitNoMove();
        if (!GameData.CurrentQuestion!.IsLastUnansweredQuestion)
        {
            GoToQuestionView();
            return;
        }
        // The way back closes on guests too, who then wait for ShowQuestionEvent while the host
        // reads the alert.
        ButtonBack.IsShown = false;
        if (!PhotonController.IsHost)
            return;
        // The texts are already translated, hence localise: false, and the tapped button comes
        // back as its text. The same translated string therefore serves as label and for the
        // comparison.
        var ok = Text(Constants.TERM_OK);
        Scene.Get<IAlerts>().ShowAlert(
            new AlertData { TitleTerm = Text(Constants.TERM_WARNING), MessageTerm = GetNoAvailableQuestionPopupMessage(), ButtonTerms = [ok] }, localise: false, button =>
            {
                if (button == ok)
                    PhotonController.ShowQuestion();
            });
    }

    private string GetNoAvailableQuestionPopupMessage()
    {
        // A mixed team is told of the age group that has run out.
        var age = (GameModel.ServedAge ?? GameData.CurrentPlayer.WeightedAge).ToString();
        // Makes the term from the enum's name by keeping the first letter and lowering the rest: a
        // name KIDS would give Kids. Only the translated word is put in capitals, by the rules of
        // the player's language.
        var term = age[..1] + age[1..].ToLowerInvariant();
        return Text(Constants.NO_QUESTIONS_POPUP).Replace("[PLAYER AGE]", Text(term).ToUpper(Scene.Get<Engine.Files.Localisation>().Culture));
    }

    private void ShowQuestionEvent() => GoToQuestionView();

    private void GoToQuestionView()
    {
        if (!PhotonController.IsHostActive)
            return;
        Audio.StopAllMusic();
        // The controller view is for guests who have selected it; the host goes to the question
        // view whatever is selected.
        if (!PhotonController.IsHost && GameController.IsControllerViewSelected(PhotonController.MyPlayerId))
            SegueToControllerView.Perform();
        else
            SegueToQuestionView.Perform();
    }
}
