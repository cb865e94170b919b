using System.Globalization;
using Quillory.Backend;
using Quillory.Data;
using Quillory.Data.Bonuses;
using Quillory.Online;
using Quillory.Play;

namespace Quillory.Bonuses;

/// <summary>One question with two answers: the right one leads to a ring, the wrong one ends the turn.</summary>
public sealed class PitfallModel : BonusGameModel<PitfallData, PitfallConfig>
{
    private readonly RemoteCall<int, float> syncTimer;
    private readonly RemoteCall<string> submitedAnswer;

    public PitfallModel(PhotonModel room, GameModel game, ReconnectModel reconnect) : base("pitfall", "Pitfall", room, game, reconnect)
    {
        syncTimer = View.Call<int, float>("SyncTimer", Way.HostToAll, (total, progress) => OnSyncTimer?.Invoke(total, progress));
        submitedAnswer = View.Call<string>("SubmitedAnswer", Way.TurnToHost, SubmitedAnswer);
    }

    /// <summary>Seconds allowed, and the part of them that is gone.</summary>
    public event Action<int, float>? OnSyncTimer;

    public override void SetGameData(BonusGameData gameData, bool isHost)
    {
        base.SetGameData(gameData, isHost);
        OnSyncTimer?.Invoke(Record!.TotalTime, Record.Timer);
    }

    /// <summary>Every device: the question is on the screen. On the host the time begins.</summary>
    public void PopulatedQuestion()
    {
        if (!IsHost || Record is null)
            return;
        StartBonusGame();
        LogEvent(GameSessionMetrics.BonusEvent.Activated, "question_id", Record.QuestionData!.QuestionMasterID.ToString(CultureInfo.InvariantCulture));
    }

    protected override void LogPresented() => LogEvent(GameSessionMetrics.BonusEvent.Presented, "meta");

    protected override void Start()
    {
        StopWaits();
        base.Start();
        // The host had left after the answer: it stands, and what follows it follows now.
        if (Record!.IsAnswerSelected)
        {
            UpdateBonusGame();
            return;
        }
        syncTimer.Send(Record.TotalTime, Record.Timer);
        Tick();
    }

    /// <param name="answer">Its letter.</param>
    public void SubmitAnswer(string answer)
    {
        if (Record is { IsAnswerSelected: false })
            submitedAnswer.Send(answer);
    }

    protected override void End()
    {
        base.End();
        LogEvent(GameSessionMetrics.BonusEvent.Finished, "is_winner", Record!.IsWinner.ToString());
    }

    public override BonusConfigBase ConfigOf(GlobalConfig config, GameData game) => config.PitfallConfig;

    protected override PitfallData? Prepare(PitfallConfig config, int playerId) =>
        GameModel.ChoosePitfallQuestion() is not { } question ? null : new PitfallData { PlayerId = playerId, TotalTime = config.Timer, QuestionData = question };

    private void SubmitedAnswer(string answer)
    {
        // The first answer counts, or the time.
        if (!IsHost || Record is not { IsAnswerSelected: false } record)
            return;
        StopWaits();
        (record.SelectedAnswer, record.IsAnswerSelected) = (answer, true);
        record.IsWinner = answer == record.QuestionData!.CorrectAnswer;
        GameModel.AnswerPitfallQuestion(record.QuestionData);
        UpdateBonusGame();
    }

    private void Tick()
    {
        if (Record!.Timer > 1)
        {
            (Record.IsAnswerSelected, Record.IsWinner) = (true, false);
            UpdateBonusGame();
            return;
        }
        Record.Timer += Record.TotalTime > 0 ? 1f / Record.TotalTime : 2;
        KeepTime();
        Wait(1, Tick);
    }
}
