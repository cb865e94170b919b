/*
 * Carries a ring question from its record to its end, with the host deciding and the other devices
 * following its announcements. InitBonus builds the record, PopulatedQuestion starts the timer,
 * and requests from the side in turn reach the host's handlers through Input, which drops them
 * once the question is no longer in play. SubmitedAnswer judges and hands over; OnRingDataUpdated
 * then stores the points and announces the end, and CompleteRingQuestion closes the question. The
 * record, IsHost and ringQuestionCompletionHandled are shared by these phases and decide what each
 * may still do.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Online;
using Quillory.Play;

namespace Quillory.Rings;

/// <summary>The phases of a ring question. Each kind adds its record, its input and its judgement.</summary>
public abstract class RingQuestionModel<TRecord> : HostActivity<TRecord>, IRingQuestionModel where TRecord : RingGameDataBase, new()
{
    private readonly ReconnectModel reconnect;
    private readonly Announcement initComplete, started, updated, ended, completed, addExtraTime, skipQuestion;
    private readonly RemoteCall selectedExtraTime, selectedSkip, submitted;
    /// <summary>
    /// Set by the first completion and cleared when a new record is taken over or set. While it is
    /// true, a further completion is ignored and IsInPlay turns every input away.
    /// </summary>
    private bool ringQuestionCompletionHandled;

    protected RingQuestionModel(RingType type, PhotonModel room, GameModel game, ReconnectModel reconnect) : base(room, type.View.Replace("View", "Model"))
    {
        (Type, GameModel, this.reconnect) = (type, game, reconnect);
        // The raw announcements hand their text to the handler, which reads a record from it; the
        // others only log a step and raise an event.
        initComplete = AnnounceRaw("RingInitComplete", RingInitComplete);
        started = Announce("RingQuestionStarted", "RingQuestionStarted", () => OnRingQuestionStarted?.Invoke());
        updated = Announce("RingQuestionUpdated", "RingQuestionUpdated", () => OnRingQuestionUpdated?.Invoke());
        ended = Announce("RingQuestionEnded", "RingQuestionEnded", () => OnRingQuestionEnded?.Invoke());
        completed = AnnounceRaw("RingQuestionCompleted", RingQuestionCompleted);
        addExtraTime = Announce("AddExtraTimeAssist", "AddExtraTimeAssist", () => OnSelectedExtraTimeAssist?.Invoke());
        skipQuestion = Announce("SkipQuestionAssist", "SkipAssist", () =>
        {
            // Runs ahead of the event, so whoever set Skipped has acted before the listeners of
            // OnSkipQuestionAssist do.
            Skipped?.Invoke();
            OnSkipQuestionAssist?.Invoke();
        });
        selectedExtraTime = Input("SelectedExtraTimeAssist", SelectedExtraTimeAssist);
        selectedSkip = Input("SelectedSkipAssist", SelectedSkipAssist);
        submitted = Input("SubmitedAnswer", SubmitedAnswer);
    }

    public event Action? OnInitialized;
    public event Action? OnRingQuestionStarted;
    public event Action? OnRingQuestionUpdated;
    public event Action? OnRingQuestionEnded;
    public event Action? OnCompleted;
    public event Action? OnRingDataUpdate;
    public event Action? OnSelectedExtraTimeAssist;
    public event Action? OnUpdateExtraTimeAssistAmount;
    public event Action? OnUpdateSkipAssistAmount;
    public event Action? OnSkipQuestionAssist;

    public RingType Type { get; }
    public string Name => Type.View.Replace("View", "");
    public TRecord? RingData { get => Record; private set => Record = value; }
    public RingGameDataBase? State => RingData;
    public bool HasRingData => RingData is not null;
    public RingConfigBase? Config { get; private set; }
    /// <summary>
    /// Called by RingDataUpdate on the host only, in place of raising OnRingQuestionEnded there;
    /// the host's end comes later, through OnRingDataUpdated.
    /// </summary>
    public Action? HandOver { get; set; }
    public Action? Skipped { get; set; }

    protected GameModel GameModel { get; }

    /// <summary>The options of the question in play.</summary>
    protected List<string> Options => RingData!.RingData!.Options;

    protected virtual string InitLabel => Type.Label;

    public void InitBonus(RingConfigBase ringConfig, bool isHost, int playerId)
    {
        (Config, IsHost) = (ringConfig, isHost);
        RingData = new TRecord
        {
            HostPlayerId = HostPlayerId,
            PlayerId = playerId,
            IsPreQuestionBonus = GameModel.GameData?.PreQuestionBonus ?? false,
            RingData = Read<QuestionData.RingQuestionData>(ringConfig.Question),
        };
        // The record must already stand in RingData here, because Options reads it from there.
        // Each caller prepares a record, but only the host sends the announcement.
        Prepare(RingData);
        if (isHost)
            initComplete.Send();
    }

    public abstract bool CanAsk(QuestionData.RingQuestionData question);

    /// <summary>Fills the record of a new question.</summary>
    protected abstract void Prepare(TRecord record);

    /// <summary>Judges the answer that stands in the record.</summary>
    protected abstract bool IsRight(TRecord record);

    protected override void Report(TRecord? record) => reconnect.SetRingQuestionData(record);

    private void RingInitComplete(string data)
    {
        Log($"RingInitComplete: {InitLabel} {data}");
        // When the data isn't taken over, the completion flag keeps its value and nobody hears
        // OnInitialized.
        if (!TakeOver(data))
            return;
        ringQuestionCompletionHandled = false;
        OnInitialized?.Invoke();
    }

    public void SetRingData(RingGameDataBase record, bool isHost)
    {
        Log("SetRingData");
        (RingData, IsHost) = ((TRecord)record, isHost);
        // Otherwise the end of an earlier question would stand for this one's.
        ringQuestionCompletionHandled = false;
    }

    /// <summary>
    /// The screen calls this once its answers can be touched, so the turn's time starts no earlier.
    /// On other devices it does nothing.
    /// </summary>
    public void PopulatedQuestion()
    {
        if (!IsHost)
            return;
        LogStep("StartRingQuestion");
        GameModel.StartTurnTimer();
        started.Send();
    }

    // The answer.

    /// <summary>Host: the record has changed.</summary>
    protected void UpdateRingQuestion()
    {
        LogStep("UpdateRingQuestion");
        updated.Send();
    }

    public void SubmitAnswer(int playerId)
    {
        // Stops a missing record as well as an answer already locked in. The host checks again
        // through IsInPlay, since a second request may be under way before the first has been
        // judged.
        if (RingData is not { IsAnswersSelected: false })
            return;
        LogStep("SubmitAnswer");
        submitted.Send();
    }

    /// <summary>
    /// The order matters: the timer stops first, then IsWinner is set, and only then does
    /// IsAnswersSelected close the question to further input. RingDataUpdate comes last, so that
    /// HandOver finds the record judged.
    /// </summary>
    private void SubmitedAnswer()
    {
        var record = RingData!;
        LogStep("SubmitedAnswer");
        GameModel.StopTurnTimer();
        record.IsWinner = IsRight(record);
        Log($"SubmitedAnswer: Winner {record.IsWinner}");
        record.IsAnswersSelected = true;
        RingDataUpdate();
    }

    /// <summary>
    /// Also called by the screen when a device comes back to an answered question. The host hands
    /// over again, while another device raises the end for itself without waiting for an
    /// announcement.
    /// </summary>
    public void RingDataUpdate()
    {
        if (IsHost)
            HandOver?.Invoke();
        else
            OnRingQuestionEnded?.Invoke();
        OnRingDataUpdate?.Invoke();
    }

    public void OnRingDataUpdated(int pointsToEarn)
    {
        if (RingData is null)
            return;
        // The points are stored on whichever device gets here, but only the host goes on to
        // announce the end. They must be in the record before that.
        RingData.PointsToEarn = pointsToEarn;
        if (!IsHost)
            return;
        LogStep("EndRingQuestion");
        ended.Send();
    }

    // The end.

    public void CompleteRingQuestion()
    {
        // The room was left while the result was on the screen.
        if (RingData is null)
            return;
        // A device that isn't the host completes at once from its own Json. If the host's
        // announcement arrives afterwards, the completion flag makes it a duplicate and it is
        // ignored.
        LogStep("CompleteRingQuestion");
        if (IsHost)
            completed.Send();
        else
            RingQuestionCompleted(Json);
    }

    private void RingQuestionCompleted(string jsonData)
    {
        if (ringQuestionCompletionHandled)
        {
            Log($"RingQuestionCompleted: {Type.Label} — already handled, ignoring duplicate");
            return;
        }
        // Set before anything is reported or raised, so a completion that comes in from a listener
        // can't run this a second time.
        ringQuestionCompletionHandled = true;
        LogStep("RingQuestionCompleted");
        // Data that can't be read leaves the present record in place; the question is completed
        // all the same.
        if (Read<TRecord>(jsonData) is { } record)
            RingData = record;
        // Clears the ring question kept for reconnecting before the listeners of OnCompleted lead
        // on.
        Report(null);
        OnCompleted?.Invoke();
    }

    /// <summary>
    /// Leaves the completion flag, HandOver and Skipped as they are. With no record and IsHost
    /// false, input is turned away until the next question is set up.
    /// </summary>
    public void Reset() => (RingData, Config, IsHost) = (null, null, false);

    // Assists.

    public void SelectExtraTimeAssist(int playerId) => Use(selectedExtraTime, Constants.ASSIST_EXTRA_TIME);
    public void SelectSkipAssist(int playerId) => Use(selectedSkip, Constants.ASSIST_SKIP);
    public void SkipQuestionAssist() => skipQuestion.Send();

    /// <summary>
    /// The use is logged on the asking device as soon as the request is sent, without waiting for
    /// the host's MayGive.
    /// </summary>
    protected void Use(RemoteCall assist, string type)
    {
        assist.Send();
        Scene.Get<AnalyticsModel>().GameSessionMetrics.LogAssistUsed(type, GameModel, Type.AssistLabel, GameModel.TurnTime);
    }

    /// <summary>Host: two devices may ask at once, but each assist is given once.</summary>
    protected bool MayGive(string type) => GameModel.IsAssistAvailable(type);

    private void SelectedExtraTimeAssist()
    {
        if (!MayGive(Constants.ASSIST_EXTRA_TIME))
            return;
        LogStep("SelectedExtraTimeAssist");
        // The time is added before the stock event and the announcement, so listeners to either
        // find it already given.
        GameModel.AssistExtraTime();
        OnUpdateExtraTimeAssistAmount?.Invoke();
        addExtraTime.Send();
    }

    private void SelectedSkipAssist()
    {
        if (!MayGive(Constants.ASSIST_SKIP))
            return;
        LogStep("SelectedSkipAssist");
        OnUpdateSkipAssistAmount?.Invoke();
        // A skipped question isn't judged: the timer stops and the announcement goes out, while
        // IsWinner and IsAnswersSelected stay untouched.
        GameModel.StopTurnTimer();
        skipQuestion.Send();
    }

    // For the kinds.

    /// <summary>Host: the question waits for its answer. Another device may still be at the one before, or slower than the time.</summary>
    private bool IsInPlay => IsHost && !ringQuestionCompletionHandled && RingData is { IsAnswersSelected: false, RingData: not null }
        && GameModel.GameData?.CurrentQuestion?.Assists.GetValueOrDefault(Constants.ASSIST_SKIP) != true;

    /// <summary>What the side in turn does. Once its question is over, it comes too late and changes nothing.</summary>
    protected RemoteCall Input(string name, Action handle) => View.Call(name, Way.TurnToHost, () =>
    {
        // Because IsInPlay has checked the record and its question, the handlers may use RingData
        // without a null check. A late request is dropped without a reply.
        if (IsInPlay)
            handle();
    });

    /// <inheritdoc cref="Input"/>
    protected RemoteCall<T> Input<T>(string name, Action<T> handle) where T : notnull => View.Call<T>(name, Way.TurnToHost, input =>
    {
        if (IsInPlay)
            handle(input);
    });

    protected void LogStep(string step) => Log($"{step}: {Type.Label}");

    protected Announcement Announce(string call, string step, Action raise) => Announce(call, () =>
    {
        LogStep(step);
        raise();
    });

    /// <summary>What the player placed where: per text its place, -1 for none.</summary>
    /// <param name="places">How many there are.</param>
    /// <returns>Null when the request can't be read.</returns>
    protected string?[]? ReadPlaces(string json, int places)
    {
        if (Read<Dictionary<string, int>>(json) is not { } map)
            return null;
        // With three places, {"a":0,"b":-1,"c":5} gives "a", null, null: places outside 0 to 2 are
        // passed over. If two texts name the same place, the one read last stays.
        var placed = new string?[places];
        foreach (var (text, place) in map)
            if (place >= 0 && place < places)
                placed[place] = text;
        return placed;
    }

    protected List<string> Shuffled(IEnumerable<string> options)
    {
        // Shuffles a copy, so the order of the options passed in isn't disturbed.
        var shuffled = options.ToArray();
        Scene.Random.Shuffle(shuffled);
        return [.. shuffled];
    }
}
