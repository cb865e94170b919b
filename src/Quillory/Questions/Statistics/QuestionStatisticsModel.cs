using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Play;
using Quillory.Shell;

namespace Quillory.Questions;

/// <summary>Counts the answers to each question and brings the share of right ones in the player's region.</summary>
/// <remarks>A region goes by the code of its language.</remarks>
public sealed class QuestionStatisticsModel(FirebaseController firebase, SettingsStore settings, Localisation region) : SceneObject, IModel, IQuestionStatistics
{
    private const string LastSubmittedKey = "questionsStats.lastSubmittedQuestionId";
    private const int FewestAnswers = 3;

    private int correctness = FirebaseModel.NoCorrectnessData;
    private int loads;

    /// <summary>Whose answers are counted. Set where the app is put together.</summary>
    public IRunningGame? gameModel
    {
        get;
        set
        {
            field?.OnCorrectAnswer -= CountRightAnswer;
            field?.OnWrongAnswer -= CountWrongAnswer;
            field = value;
            field?.OnCorrectAnswer += CountRightAnswer;
            field?.OnWrongAnswer += CountWrongAnswer;
        }
    }

    public void Init(Action<IModel> onCompleted, Action<IModel, string> onFailed) => onCompleted(this);

    /// <param name="onLoaded">Gets the percentage, or -1 when there is none to show. Not called once a newer question is being loaded.</param>
    public void LoadQuestionStatistics(QuestionData question, Action<int> onLoaded)
    {
        var load = ++loads;
        correctness = FirebaseModel.NoCorrectnessData;
        Scene.Log.Information($"[QuestionStatisticsModel] Loading correctness in region {region.CurrentLanguage} for question {question.QuestionMasterID}");
        firebase.GetCorrectnessPercentage(question.QuestionMasterID, region.CurrentLanguage, FewestAnswers, Finish, _ => Finish(FirebaseModel.NoCorrectnessData));

        void Finish(int percentage)
        {
            if (load != loads || IsDestroyed)
                return;
            correctness = percentage;
            onLoaded(percentage);
        }
    }

    public int GetCurrentQuestionCorrectness()
    {
        Scene.Log.Information($"[QuestionStatisticsModel] Using current question correct percentage {correctness}");
        return correctness;
    }

    public void SubmitQuestionResult(bool wasQuestionCorrect)
    {
        Scene.Log.Information($"[QuestionStatisticsModel] Submitting question result, wasQuestionCorrect: {wasQuestionCorrect}");
        if (gameModel?.GameData?.CurrentQuestion is not { QuestionMasterID: var id })
            return;
        if (WasQuestionAlreadySubmitted(id))
            Scene.Log.Information($"[QuestionStatisticsModel] Duplicate submission for Question {id} ignored. This is expected behavior after a client reconnection.");
        else
            firebase.SaveQuestionResult($"question_{id}", id, region.CurrentLanguage, wasQuestionCorrect);
    }

    /// <summary>Whether it was the last one that this device has submitted. If not, it is from now on.</summary>
    public bool WasQuestionAlreadySubmitted(int questionId)
    {
        if (settings.GetInt(LastSubmittedKey, -1) == questionId)
            return true;
        settings.Set(LastSubmittedKey, questionId);
        // A device that comes back after a crash hears the same answer again.
        settings.Save();
        return false;
    }

    protected override void OnDestroyed() => gameModel = null;

    private void CountRightAnswer(Player player, int points) => SubmitQuestionResult(true);
    private void CountWrongAnswer(Player player, int points) => SubmitQuestionResult(false);
}
