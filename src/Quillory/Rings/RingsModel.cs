using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Play;
using Quillory.Shell;

namespace Quillory.Rings;

/// <summary>The host's choice of a ring question, and its way back into the game's rules.</summary>
/// <param name="models">The six kinds. In their order the testers' choices count.</param>
public sealed class RingsModel(GameModel game, IReadOnlyList<IRingQuestionModel> models) : SceneObject, IModel
{
    private const string NormalQuestion = "fallback_to_normal_question";

    private readonly HashSet<RingType> forced = [];
    private bool testing;
    private RingSelector ringSelector = new(Scene.Current.Random, Scene.Current.Log);

    public IReadOnlyList<IRingQuestionModel> Models => models;

    /// <summary>A copy: the selector takes entries away.</summary>
    public RingConfig RingConfig => Serialization.DeserializeObject<RingConfig>(Serialization.SerializeObject(GlobalConfigModel.GlobalConfig?.RingsConfig ?? new()));

    public bool OverrideNormalRingQuestions => GlobalConfigModel.GlobalConfig?.RingsConfig?.OverrideNormalRingQuestions ?? false;

    public void Init(Action<IModel> onCompleted, Action<IModel, string> onFailed) => onCompleted(this);

    /// <summary>The next ring question is of this kind, if there is one.</summary>
    public void Force(RingType type, bool isForced = true)
    {
        if (isForced)
            forced.Add(type);
        else
            forced.Remove(type);
    }

    /// <summary>Host: begins a ring question of the current category, or has a normal one asked.</summary>
    public void ChooseRings()
    {
        ringSelector = new RingSelector(Scene.Random, Scene.Log);
        ringSelector.SetProbabilities(RingConfig.Probabilities);
        if (models.FirstOrDefault(model => forced.Contains(model.Type)) is { } wanted)
        {
            forced.Remove(wanted.Type);
            Start(wanted);
            return;
        }
        ringSelector.SetProbabilitiesFilter(RingQuestionsUnavailable());
        SelectRing(ringSelector.GetRandomRing());
    }

    /// <param name="id">As the configuration names the kind; null for a normal question.</param>
    public void SelectRing(string? id)
    {
        if (id is null)
        {
            game.ChooseQuestion();
            Report(false, NormalQuestion);
        }
        else if (testing)
            return;
        else if (models.FirstOrDefault(model => model.Type.Id == id) is { } model)
            Start(model);
        else
        {
            Scene.Log.Warning($"[RingsModel] The configuration names an unknown kind: {id}");
            SelectRing(ringSelector.GetNextRing(id));
        }
    }

    /// <summary>Draws a hundred kinds into the log, and begins none of them.</summary>
    public void TestProbability()
    {
        testing = true;
        for (var draw = 0; draw < 100; draw++)
            ChooseRings();
        testing = false;
    }

    private List<string> RingQuestionsUnavailable() =>
        [.. models.Select(model => model.Type).Where(type => !game.RingQuestionAvailable(type.Key)).Select(type => type.Id)];

    private void Start(IRingQuestionModel model) => game.ChooseRingQuestion(model.Type.Key, () =>
    {
        var question = game.GameData!.CurrentQuestion!;
        if (!model.CanAsk(question.RingData!))
        {
            Scene.Log.Error($"[RingsModel] The ring question {question.QuestionMasterID} is damaged");
            StartAnother(model);
            return;
        }
        model.HandOver = () => HandOver(model);
        // What a restored question wanted is over.
        model.Skipped = null;
        model.InitBonus(new RingConfigBase(question.TimeAllowed, Serialization.SerializeObject(question.RingData)), true, game.GameData.CurrentPlayer.UserId);
        Report(true, model.Type.Id);
    }, () => StartAnother(model));

    private void StartAnother(IRingQuestionModel failed) => SelectRing(ringSelector.GetNextRing(failed.Type.Id));

    // Returning to a game.

    /// <summary>Takes up the ring question that was in play when this device left.</summary>
    /// <param name="hostState">The ring question's screen.</param>
    public void SetRingData(SyncData syncData, bool isHost, string hostState, Action onSuccess)
    {
        if (models.FirstOrDefault(model => model.Type.View == hostState) is { } model && syncData.RingOn(hostState) is { } record)
        {
            model.SetRingData(record, isHost);
            // The other devices missed what the rules did with the verdict.
            if (!isHost && record.IsWinner)
                EnsureWonRingCollected(record.PlayerId);
            model.HandOver = () => HandOver(model);
            model.Skipped = () => Force(model.Type);
        }
        onSuccess();
    }

    /// <summary>The ring question of that screen is judged.</summary>
    public bool GetRingAnswerState(SyncData syncData, string hostState) => syncData.RingOn(hostState)?.IsAnswersSelected ?? false;

    public void EnsureWonRingCollected(int playerId)
    {
        if (game.GameData is not { SelectedRing: { } ring } data)
            return;
        game.AddRingCollected(playerId, ring.Color);
        data.Players.Find(side => side.UserId == playerId)?.IsSelectedRingQuestion = false;
    }

    private void HandOver(IRingQuestionModel model) => game.EndRingQuestion(model.State!.IsWinner, model.OnRingDataUpdated);

    private void Report(bool isRealRing, string type) =>
        Scene.Get<AnalyticsModel>().QuestionsMetrics.LogRingQuestionServed(isRealRing, type, game.GameData?.CurrentPlayer?.SelectedRingCategoryId ?? 0);
}
