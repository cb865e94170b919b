/*
 * Runs the question for the prize: the host puts it into the record, counts the seconds, takes one
 * answer and fetches the backend's verdict, and remote calls raise the events on the devices.
 * InitGoldenQuestion has to come first, since it fills Record.Question, without which starting,
 * answering and validating return at once. StartGoldenQuestion sets off CountDown, whose ticks
 * pass through SyncTimer. The round closes with a verdict, a timeout or a failed validation.
 * Progress is kept as flags in Record, so a returning device can tell which steps are done.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Online;
using Quillory.Shell;
using Timer = Quillory.Engine.Scenes.Timer;

namespace Quillory.Finale;

public sealed partial class GoldenQuestionModel
{
    /// <summary>Seconds, where the question says nothing.</summary>
    private const int DefaultTime = 30;

    private readonly Announcement questionInitComplete, questionStarted, timedOut, answerSubmitted, questionEnded, questionFinished;
    private readonly RemoteCall<int> syncTimer;
    private readonly RemoteCall questionCompleted;
    /// <summary>
    /// Runs on the host's device alone, since CountDown is reached through StartGoldenQuestion's
    /// host check and from its own tick.
    /// </summary>
    private Timer? countdown;
    /// <summary>
    /// True from the request until its reply, good or bad. Reset clears it as well, so a request
    /// dropped with the old game doesn't block the next one.
    /// </summary>
    private bool isValidating;

    public event Action? OnGoldenQuestionInitialized;
    public event Action? OnGoldenQuestionStarted;

    /// <summary>Seconds left.</summary>
    public event Action<int>? OnSyncTimer;

    public event Action<int>? OnTimeout;
    public event Action? OnSelectedAnswer;

    /// <summary>The verdict is there.</summary>
    public event Action? OnGoldenQuestionEnded;

    public event Action? OnGoldenQuestionCompleted;

    /// <summary>There will be no verdict.</summary>
    public event Action? OnGoldenQuestionFinished;

    /// <summary>Kept here: the question itself is replaced with each record that arrives.</summary>
    public PixelPicture? QuestionImage { get; private set; }

    /// <summary>Host.</summary>
    public void InitGoldenQuestion()
    {
        LogStep("InitGoldenQuestion");
        if (!IsHost || Record is null || GoldenQuestion?.GoldenQuestionData is not { } question)
            return;
        // Zero or less would time out in the first CountDown. The corrected value goes back into
        // the question, because StartGoldenQuestion and the view reckon from TimeAllowed, too.
        if (question.TimeAllowed <= 0)
            question.TimeAllowed = DefaultTime;
        (Record.Question, Record.Timer) = (question, question.TimeAllowed);
        questionInitComplete.Send();
    }

    /// <param name="onResult">Gets none for a question without a picture.</param>
    public void GetQuestionImage(Action<PixelPicture?> onResult)
    {
        // Cleared first, so that a question without a picture doesn't keep the one before it.
        QuestionImage = null;
        if (Record?.Question?.ImageURL is not { Length: > 0 } path)
        {
            onResult(null);
            return;
        }
        Waits.GetRemoteTexture(TextUtils.WebFriendly(path), picture => onResult(QuestionImage = picture));
    }

    /// <summary>Host: starts the time, or goes on with it after a return.</summary>
    public void StartGoldenQuestion()
    {
        if (!IsHost || Record is not { Question: { } question } state)
            return;
        LogStep("StartGoldenQuestion");
        var now = new DateTimeOffset(Scene.Get<IDeviceFacts>().Now).ToUnixTimeSeconds();
        if (!state.IsGoldenQuestionStarted)
            (state.Timestamp, state.IsGoldenQuestionStarted) = (now, true);
        else
        {
            // The stored seconds have run on since the start: taking the whole time off them would count it twice.
            var difference = (int)Math.Clamp(now - state.Timestamp, 0, int.MaxValue);
            // With 30 seconds allowed, 22 stored and 12 gone since the start, 30 - 12 leaves 18.
            // If the clock says that just 3 have gone, the 27 is cut to the stored 22, so a return
            // can't win time. Math.Max keeps the upper bound from falling below zero, where Clamp
            // would throw.
            state.Timer = Math.Clamp(question.TimeAllowed - difference, 0, Math.Max(0, state.Timer));
            Log($"Starting Time Stamp : {state.Timestamp}, Current Time Stamp : {now}, Difference : {difference}, Updated Time : {state.Timer}");
        }
        questionStarted.Send();
        CountDown();
    }

    /// <summary>Host.</summary>
    public void StopQuestionTimer() => countdown?.Cancel();

    /// <param name="answer">Its letter.</param>
    public void SubmitAnswer(string answer)
    {
        // The first answer within the time counts; a second one, or one at zero seconds, is
        // dropped.
        if (Record is not { IsAnswerSelected: false, Timer: > 0, Question: { } question } state)
            return;
        LogStep("SubmitAnswer");
        countdown?.Cancel();
        (state.IsAnswerSelected, question.SelectedAnswer) = (true, answer);
        answerSubmitted.Send();
    }

    /// <summary>Host: asks the backend for the verdict.</summary>
    public void ValidateGoldenQuestion()
    {
        // isValidating holds off a second request while one is out, IsAnswerValidated does so
        // after the verdict.
        if (!IsHost || isValidating || Record is not { IsAnswerValidated: false, Question: { } question })
            return;
        LogStep("ValidateGoldenQuestion");
        isValidating = true;
        api.ValidateGoldenQuestion(new() { GoldenQuestionToken = GoldenQuestionToken, Region = account.User.CountryCode, Answer = question.SelectedAnswer },
            Waits.While<ApiModel.ValidateGoldenQuestionResponse>(verdict =>
            {
                isValidating = false;
                var state = Record!;
                (state.IsAnswerValidated, state.IsAnswerCorrect, state.AdminApprovalRequired) = (true, verdict.IsAnswerCorrect, verdict.AdminApprovalRequired);
                state.Question!.CorrectAnswer = verdict.CorrectAnswer ?? "";
                if (verdict.PrizeCode is { Length: > 0 } code)
                    state.PrizeCode = code;
                questionEnded.Send();
            }), Waits.While<string>(error =>
            {
                isValidating = false;
                Scene.Log.Error(error);
                // Marks the round as closed just as a timeout does, which keeps CountDown from
                // running again and tells the view's Restore to end it.
                Record!.IsGoldenQuestionFinish = true;
                questionFinished.Send();
            }));
    }

    /// <summary>Host.</summary>
    public void CompleteGoldenQuestion()
    {
        if (IsHost)
            questionCompleted.Send();
    }

    private void CountDown()
    {
        countdown?.Cancel();
        if (Record is not { IsAnswerSelected: false, IsGoldenQuestionFinish: false } state)
            return;
        if (state.Timer > 0)
        {
            countdown = Waits.After(1, () =>
            {
                // Timer isn't lowered here but in SyncTimer, which handles the call; the next
                // CountDown reads the record again.
                syncTimer.Send(Record!.Timer - 1);
                CountDown();
            });
            return;
        }
        state.IsGoldenQuestionFinish = true;
        timedOut.Send();
    }

    private void SyncTimer(int seconds)
    {
        Record?.Timer = seconds;
        if (IsHost)
            Room.SetPhotonRoomCustomProperties(PhotonData.goldenQuestionTimer, seconds);
        reconnect.SetGoldenQuestionTimer(seconds);
        OnSyncTimer?.Invoke(seconds);
    }
}
