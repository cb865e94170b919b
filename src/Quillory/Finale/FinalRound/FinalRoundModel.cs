using Quillory.Backend;
using Quillory.Data;
using Quillory.Online;
using Quillory.Play;
using Timer = Quillory.Engine.Scenes.Timer;

namespace Quillory.Finale;

/// <summary>One side's attempt to win the game: questions of two answers against one countdown. A wrong answer takes a right one back.</summary>
/// <remarks>The screen leads from step to step on every device; only the host's steps change anything.</remarks>
public sealed class FinalRoundModel : HostActivity<FinalRoundData>
{
    /// <summary>Seconds, where the configuration says nothing.</summary>
    private const int DefaultTime = 60;

    private readonly GameModel game;
    private readonly ReconnectModel reconnect;
    private readonly Announcement initialized, started, servedQuestion, selectedAnswer, updated, ended, timedOut, completed;
    private readonly RemoteCall<string, bool> completedQuestion;
    private readonly RemoteCall<string> submittedAnswer;
    private readonly RemoteCall<int> syncTimer;
    private Timer? countdown;
    private double readableAt;
    private int endedRound;

    public FinalRoundModel(PhotonModel room, GameModel game, ReconnectModel reconnect) : base(room, nameof(FinalRoundModel))
    {
        (this.game, this.reconnect) = (game, reconnect);
        initialized = Announce("FinalRoundInitComplete", () => OnInitialized?.Invoke());
        started = Announce("FinalRoundStarted", () => OnFinalRoundStarted?.Invoke());
        servedQuestion = Announce("ServedQuestion", () => OnServedQuestion?.Invoke());
        submittedAnswer = View.Call<string>("SubmitedAnswer", Way.TurnToHost, SubmitedAnswer);
        selectedAnswer = Announce("OnSubmitedAnswer", () => OnSelectedAnswer?.Invoke());
        completedQuestion = View.Call<string, bool>("OnCompleteQuestion", Way.HostToAll, (json, isRight) =>
        {
            if (TakeOver(json))
                OnCompletedQuestion?.Invoke(isRight);
        });
        updated = Announce("FinalRoundUpdated", () => OnFinalRoundUpdated?.Invoke());
        ended = Announce("FinalRoundEnded", () => OnFinalRoundEnded?.Invoke());
        syncTimer = View.Call<int>("SyncTimer", Way.HostToAll, SyncTimer);
        timedOut = Announce("FinalRoundTimeout", () => OnFinalRoundTimeOut?.Invoke());
        completed = AnnounceRaw("FinalRoundCompleted", json =>
        {
            Record = Read<FinalRoundData>(json) ?? Record;
            Report(null);
            OnCompleted?.Invoke();
        });
    }

    // As the host's records arrive, on every device.
    public event Action? OnInitialized;
    public event Action? OnFinalRoundStarted;
    public event Action? OnServedQuestion;
    public event Action? OnSelectedAnswer;

    /// <summary>Whether the answer was right.</summary>
    public event Action<bool>? OnCompletedQuestion;

    public event Action? OnFinalRoundUpdated;
    public event Action? OnFinalRoundEnded;
    public event Action? OnFinalRoundTimeOut;

    /// <summary>Seconds left.</summary>
    public event Action<int>? OnSyncTimer;

    public event Action? OnCompleted;

    /// <summary>None before the first attempt.</summary>
    public FinalRoundData? FinalRoundData => Record;

    public FinalRoundConfigs? FinalRoundConfig { get; private set; }

    private Player? CurrentPlayer => game.GameData?.CurrentPlayer;

    protected override void Report(FinalRoundData? record) => reconnect.SetFinalRoundData(record);

    // The attempt

    public void InitFinalRound(FinalRoundConfigs config, bool isHost, int playerId)
    {
        Log("Init Final Round");
        (FinalRoundConfig, IsHost, endedRound) = (config, isHost, 0);
        countdown?.Cancel();
        var player = CurrentPlayer;
        // Each look at the age draws one: time and number of questions must be of the same.
        var age = player?.WeightedAge switch
        {
            AgeLevel.Age.TEEN => config.Teen,
            AgeLevel.Age.JUNIOR => config.Junior,
            _ => config.Adult,
        };
        var round = Record = new FinalRoundData
        {
            FinalRoundId = Scene.Random.Next(10000, 99999), PlayerId = playerId, HostPlayerId = HostPlayerId,
            TotalTime = TimeFor(player, age), AnimationSpeed = age.AnimationSpeed,
        };
        if (!isHost)
            return;
        round.SelectQuestionData = ChooseQuestion();
        if (player is not null && age.QuestionsCounter is { Count: > 0 } counts)
            round.TotalQuestions = counts[Math.Clamp(player.FinalRoundAttempts, 1, counts.Count) - 1];
        initialized.Send();
        // Saved together: a host that is killed now comes back to this attempt.
        game.FinalRoundBegun();
    }

    private static int TimeFor(Player? player, FinalRoundAgeData age)
    {
        var time = age.Time > 0 ? age.Time : DefaultTime;
        return player?.IsAddExtraTime == true && GlobalConfigModel.GlobalConfig?.AddExtraTime is { } factor and > 0 ? (int)(factor * time) : time;
    }

    private QuestionData? ChooseQuestion() => CurrentPlayer is not null ? game.ChooseFinalRoundQuestion()
        : FinalRoundConfig?.Adult.Question is { Length: > 0 } json ? Read<QuestionData>(json)
        : null;

    public void StartFinalRound()
    {
        if (Record is not { } round)
            return;
        if (!IsHost)
        {
            if (round is not { IsAnswerSelected: true, TotalTime: <= 0 })
                return;
            Log("StartFinalRound: non-host reconnect, timer ran out");
            OnFinalRoundTimeOut?.Invoke();
            return;
        }
        Log("StartFinalRound");
        started.Send();
        // Without any question the turn goes on to the next side.
        if (Record.SelectQuestionData is null)
            EndFinalRound();
        else
            CountDown();
    }

    /// <summary>Host: the question and its answers take so long to appear.</summary>
    public void WaitForReaders(float seconds) => readableAt = Scene.Time + seconds;

    private void CountDown()
    {
        countdown?.Cancel();
        if (Record is not { } round)
            return;
        if (round.TotalTime > 0)
        {
            countdown = After(1, () =>
            {
                // Nobody loses time on a question that still forms.
                if (Scene.Time >= readableAt)
                    syncTimer.Send(Record.TotalTime - 1);
                CountDown();
            });
            return;
        }
        round.IsAnswerSelected = true;
        timedOut.Send();
    }

    private void SyncTimer(int seconds)
    {
        if (Record is not { } round)
            return;
        round.TotalTime = seconds;
        // From the host alone: a slow device would put an older time over it.
        if (IsHost)
            Room.SetPhotonRoomCustomProperties(PhotonData.finalRoundTimer, seconds);
        OnSyncTimer?.Invoke(seconds);
    }

    public void StopCountdown() => countdown?.Cancel();

    // A question

    /// <summary>From any device.</summary>
    /// <param name="answer">"A" or "B".</param>
    public void SubmitAnswer(string answer)
    {
        if (!TakesAnswers)
            return;
        Log("SubmitAnswer: FinalRound");
        submittedAnswer.Send(answer);
    }

    private bool TakesAnswers => Record is { IsAnswerSelected: false, TotalTime: > 0 };

    private void SubmitedAnswer(string answer)
    {
        // Two devices may have tapped: the first one counts.
        if (!IsHost || !TakesAnswers || answer is not ("A" or "B"))
            return;
        Log("SubmitedAnswer: FinalRound");
        Room.ClearRoomProperties();
        (Record!.SelectedAnswer, Record.IsAnswerSelected) = (answer, true);
        selectedAnswer.Send();
    }

    /// <summary>Scores the answer.</summary>
    public void CompleteQuestion()
    {
        if (!IsHost || Record is not { IsQuestionCompleted: false, SelectQuestionData: { } question } round)
            return;
        Log("CompleteQuestion");
        round.IsQuestionCompleted = true;
        var isRight = round.SelectedAnswer == question.CorrectAnswer;
        if (isRight)
            round.TotalCorrectAnswer++;
        else
        {
            round.TotalCorrectAnswer = Math.Max(0, round.TotalCorrectAnswer - 1);
            round.TotalIncorrectAnswer++;
        }
        if (round.TotalCorrectAnswer == round.TotalQuestions)
            StopCountdown();
        // Before the game is saved with it, so that neither is counted without the other.
        Report(round);
        if (CurrentPlayer is not null)
            game.AnswerFinalRoundQuestion(question, isRight);
        completedQuestion.Send(Json, isRight);
    }

    /// <summary>On to the next question, or to the end.</summary>
    public void UpdateFinalRound()
    {
        if (!IsHost || Record is not { } round || endedRound == round.FinalRoundId)
            return;
        var isWon = round.TotalCorrectAnswer >= round.TotalQuestions;
        // The players are being told that the time is up.
        if (!isWon && round.TotalTime <= 0)
            return;
        Log("UpdateFinalRound");
        Room.ClearRoomProperties();
        if (isWon || !ServeQuestion(round))
            EndFinalRound();
        updated.Send();
    }

    private bool ServeQuestion(FinalRoundData round)
    {
        Log("ServeQuestion");
        if (ChooseQuestion() is not { } question)
            return false;
        (round.SelectedAnswer, round.IsAnswerSelected, round.IsQuestionCompleted, round.SelectQuestionData) = ("", false, false, question);
        servedQuestion.Send();
        return true;
    }

    // The end

    public void EndFinalRound()
    {
        // Several devices may have closed the notice that the time is up.
        if (!IsHost || Record is not { } round || endedRound == round.FinalRoundId)
            return;
        Log("EndFinalRound");
        StopCountdown();
        endedRound = round.FinalRoundId;
        round.IsWinner = round.TotalCorrectAnswer == round.TotalQuestions;
        ended.Send();
    }

    public void CompleteFinalRound()
    {
        if (IsHost)
            completed.Send();
    }

    // Devices that come back

    public void SetFinalRoundData(FinalRoundData data, bool isHost) => (Record, IsHost, endedRound) = (data, isHost, 0);

    /// <summary>Host: goes on with a question that was cut off.</summary>
    public void FinalRoundReconnect()
    {
        if (!IsHost || Record is not { } round)
            return;
        if (round.IsQuestionCompleted)
            UpdateFinalRound();
        else if (round is { IsAnswerSelected: true, SelectedAnswer.Length: > 0 })
            CompleteQuestion();
    }

    /// <summary>The screen is gone.</summary>
    public void Reset()
    {
        StopCountdown();
        IsHost = false;
    }
}
