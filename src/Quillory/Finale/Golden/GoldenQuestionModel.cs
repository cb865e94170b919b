/*
 * Fetches the golden question, spreads it over the devices and restores it on one that comes back.
 * A fresh game goes through PlayGoldenQuestion: the host sends settings, question and result, and
 * the handlers fill Config, GoldenQuestion and Record. A returning device goes through
 * SetGoldenQuestion, after which SetGoldenQuestionData can put back the stored progress. Both ways
 * lead to Use, which loads the pictures. The spin and the question work on the same Record, and
 * Reset ends what is still waiting and clears the state for the next game.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Home;
using Quillory.Online;
using Quillory.Shell;

namespace Quillory.Finale;

/// <summary>A prize to play for after a won game: a spin, and once that is won a question. The backend decides both, the host asks it, every device shows it.</summary>
/// <remarks><c>.Spin</c> runs the reels, <c>.Question</c> the question. Tokens and prize codes are never logged.</remarks>
public sealed partial class GoldenQuestionModel : HostActivity<GoldenQuestionData>, IGoldenOffer, IReturningGoldenQuestion
{
    private readonly ApiModel api;
    private readonly GameRegistrationModel account;
    private readonly ReconnectModel reconnect;
    private readonly RemoteCall<string> configSet, questionSet;
    private readonly RemoteCall<bool> resultSent;
    /// <summary>
    /// Owner of the requests and delays of the current game. Reset releases it and sets null, after
    /// which Waits makes a fresh one.
    /// </summary>
    private Lifetime? waits;

    public GoldenQuestionModel(ApiModel api, GameRegistrationModel account, PhotonModel room, ReconnectModel reconnect) : base(room, nameof(GoldenQuestionModel))
    {
        (this.api, this.account, this.reconnect) = (api, account, reconnect);
        // The handlers, not the strings, tell what a call does: SpinnedGoldenSpin, for one, runs
        // GoldenSpinStarted. The lambdas look up their event when they run, so listeners may come
        // and go after the constructor.
        configSet = View.Call<string>("OnSetGoldenQuestionConfig", Way.HostToAll, OnSetGoldenQuestionConfig);
        questionSet = View.Call<string>("OnSetGoldenQuestionData", Way.HostToAll, OnSetGoldenQuestionData);
        resultSent = View.Call<bool>("OnSendGoldenQuestionResult", Way.HostToAll, isThere => OnSendGoldenQuestionResultEvent?.Invoke(isThere));

        spinInitComplete = View.Call<string>("GoldenSpinInitComplete", Way.HostToAll, GoldenSpinInitComplete);
        spinned = View.Call("SpinnedGoldenSpin", Way.HostToAll, GoldenSpinStarted);
        spinEnded = View.Call("GoldenSpinEnded", Way.HostToAll, GoldenSpinEnded);
        spinCompleted = View.Call("GoldenSpinCompleted", Way.HostToAll, GoldenSpinCompleted);

        questionInitComplete = Announce("GoldenQuestionInitComplete", () =>
        {
            // The full time is stored for a return before the first tick has come.
            reconnect.SetGoldenQuestionTimer(Record!.Timer);
            OnGoldenQuestionInitialized?.Invoke();
        });
        questionStarted = Announce("GoldenQuestionStarted", () => OnGoldenQuestionStarted?.Invoke());
        syncTimer = View.Call<int>("SyncTimer", Way.HostToAll, SyncTimer);
        timedOut = Announce("GoldenQuestionTimeout", () =>
        {
            countdown?.Cancel();
            OnTimeout?.Invoke(0);
        });
        answerSubmitted = Announce("OnSubmitedAnswer", () => OnSelectedAnswer?.Invoke());
        questionEnded = Announce("GoldenQuestionEnded", () => OnGoldenQuestionEnded?.Invoke());
        questionCompleted = View.Call("GoldenQuestionCompleted", Way.HostToAll, () => OnGoldenQuestionCompleted?.Invoke());
        questionFinished = Announce("GoldenQuestionFinished", () => OnGoldenQuestionFinished?.Invoke());
    }

    public event Action<bool>? OnSendGoldenQuestionResultEvent;

    /// <summary>Of whoever restores this device; hears once that the pictures are there.</summary>
    public Action? OnPricesPulled { get; private set; }

    public GoldenQuestionConfig? Config { get; private set; }
    public GoldenQuestion? GoldenQuestion { get; private set; }
    public GoldenQuestionData? GoldenQuestionData => Record;
    public PixelPicture? Logo { get; private set; }

    /// <summary>Every picture of a prize has arrived or won't come.</summary>
    public bool ArePicturesReady { get; private set; }

    public bool IsPlayedGoldenQuestion { get; private set; }
    public bool IsGoldenQuestionSync => GoldenQuestion is { IsGoldenQuestionLoaded: true };
    public string? GoldenQuestionToken => GoldenQuestion?.GoldenQuestionToken;

    /// <summary>Name of the prize; none until the spin is won.</summary>
    public string? Reward => GoldenQuestion?.Reward;

    public string GetPrizeCode => Record?.PrizeCode ?? "";
    public bool PrizeApprovalNeeded => Record is { AdminApprovalRequired: true };
    public bool IsPrizeClaimed => Record is { IsPrizeClaimed: true };

    /// <summary>What the spin stops at: the prize, or the symbol of a lost spin.</summary>
    public GoldenSpinSymbol? GetReward() => Record is { } state ? Config?.Symbols?.Find(symbol => symbol.PrizeTypeId == state.GetWinPrice) : null;

    private Lifetime Waits => waits ??= Life.Own(new Lifetime(Scene));

    public Node NewButton(Action onTapped) => new UIGoldenQuestionButton { OnTapped = onTapped };

    public void PlayGoldenQuestion(bool isHost, string sessionToken, Action? onSuccess, Action<string>? onFailed)
    {
        LogStep("PlayGoldenQuestion");
        (Record, IsHost, IsPlayedGoldenQuestion) = (new GoldenQuestionData(), isHost, true);
        // Stored before the reply, so the try counts as played even when the request fails.
        reconnect.SetPlayedGoldenQuestion(true);
        api.PlayGoldenQuestion(new() { SessionToken = sessionToken, Region = account.User.CountryCode }, Waits.While<ApiModel.PlayGoldenQuestionResponse>(reply =>
        {
            // The settings come from this device's GlobalConfig, the question from the reply. A
            // lost spin passes the check without GoldenQuestionData, since Result is false.
            var config = GlobalConfigModel.GlobalConfig?.GoldenQuestionConfig;
            // A spin without symbols, or a prize without its question, can't be played to the end.
            if (config?.Symbols is not { Count: > 0 } || reply.goldenQuestion is not { } question || question is { Result: true, GoldenQuestionData: null })
            {
                Fail("The golden question is incomplete");
                return;
            }
            question.IsGoldenQuestionLoaded = true;
            if (IsHost)
            {
                // Settings first, question second, result last, so that whoever hears the result
                // can find Config and Record filled.
                configSet.Send(Serialization.SerializeObject(config));
                questionSet.Send(Serialization.SerializeObject(question));
                resultSent.Send(true);
            }
            onSuccess?.Invoke();
        }), Waits.While<string>(Fail));

        void Fail(string error)
        {
            // The other devices wait for a result too, so the host tells them before the caller
            // hears of the failure.
            SendNoGoldenQuestion();
            onFailed?.Invoke(error);
        }
    }

    public void SendNoGoldenQuestion()
    {
        // Asks the room, so it works also where neither PlayGoldenQuestion nor SetGoldenQuestion
        // has set IsHost.
        if (Room.IsHost)
            resultSent.Send(false);
    }

    /// <summary>Host: the claim has been accepted.</summary>
    public void ClaimedPrize()
    {
        if (!IsHost || Record is null)
            return;
        Record.IsPrizeClaimed = true;
        // The flag is changed inside the record, so the record is handed to reconnect explicitly.
        Report(Record);
    }

    /// <summary>The game is over, or its room is left.</summary>
    public void Reset()
    {
        spinSequence?.Kill();
        // Takes the countdown and open requests with it; their callbacks read Record, which is
        // null from here on.
        if (waits is not null)
            Life.Release(waits);
        waits = null;
        (IsHost, IsPlayedGoldenQuestion, isValidating) = (false, false, false);
        (GoldenQuestion, Record, SpinData, QuestionImage, OnPricesPulled) = (null, null, null, null, null);
    }

    // A device that returns

    public void SetGoldenQuestion(GoldenQuestion? goldenQuestion, string? config, bool isHost, bool isPlayedGoldenQuestion, Action? onSuccess)
    {
        LogStep("SetGoldenQuestion");
        (OnPricesPulled, GoldenQuestion, IsHost, IsPlayedGoldenQuestion) = (onSuccess, goldenQuestion, isHost, isPlayedGoldenQuestion);
        // Without a question Use isn't reached, so onSuccess isn't called. With one,
        // OnPricesPulled is already set when Use calls it.
        if (goldenQuestion is null)
            return;
        // A fresh state made from the question, without progress. SetGoldenQuestionData has to be
        // called afterwards, or the stored progress is overwritten here.
        Record = NewState(goldenQuestion);
        if (isHost)
        {
            var own = GlobalConfigModel.GlobalConfig?.GoldenQuestionConfig ?? new();
            Room.SetPhotonRoomCustomProperties(PhotonData.goldenQuestionConfig, Serialization.SerializeObject(own));
            Use(own);
            return;
        }
        // The room's copy comes first, as it is what the host has put there; the config passed in
        // is the second choice. If there is neither, an empty one still brings Use to Ready, and
        // whoever waits is told.
        var json = Room.GetPhotonRoomCustomProperties(PhotonData.goldenQuestionConfig) is string { Length: > 0 } shared ? shared : config;
        Use((json is { Length: > 0 } ? Read<GoldenQuestionConfig>(json) : null) ?? new());
    }

    public void SetGoldenQuestionData(GoldenQuestionData? goldenQuestionData) => Record = goldenQuestionData;

    protected override void Report(GoldenQuestionData? record) => reconnect.SetGoldenQuestionData(record);

    /// <summary>
    /// Result true with PrizeCodeId 7 gives WinPriceId 7. A lost spin gives 0, even if prize
    /// details came along, and so does a won one without details.
    /// </summary>
    private static GoldenQuestionData NewState(GoldenQuestion question) =>
        new() { GoldenSpinWinResult = question.Result, WinPriceId = question.Result ? question.PrizeDetails?.PrizeCodeId ?? 0 : 0 };

    private void LogStep(string step) => Log($"{step}: GoldenQuestion");

    private void OnSetGoldenQuestionConfig(string json)
    {
        LogStep("OnSetGoldenQuestionConfig");
        if (Read<GoldenQuestionConfig>(json) is not { } config)
            return;
        // Left in the room for devices that return later and read it in SetGoldenQuestion.
        if (IsHost)
            Room.SetPhotonRoomCustomProperties(PhotonData.goldenQuestionConfig, json);
        Use(config);
    }

    private void OnSetGoldenQuestionData(string json)
    {
        LogStep("OnSetGoldenQuestionData");
        // When nothing can be read from the text, the former question and its record stay.
        if (Read<GoldenQuestion>(json) is not { } question)
            return;
        GoldenQuestion = question;
        reconnect.SetGoldenQuestion(question);
        Record = NewState(question);
    }

    private void Use(GoldenQuestionConfig config)
    {
        (Config, ArePicturesReady) = (config, false);
        var symbols = config.Symbols ?? [];
        // Counted in full before the first request, so the pictures may come back in whatever
        // order: with three symbols it is the third callback that calls Ready, be it a picture or
        // a failure.
        var missing = symbols.Count;
        foreach (var symbol in symbols)
            Waits.GetRemoteTexture(symbol.Url ?? "", picture =>
            {
                symbol.Image = picture;
                // Whoever waits must not wait for a picture that can't be had: its prize has a name, too.
                if (--missing == 0)
                    Ready();
            });
        // With no symbols there is no callback to count, yet OnPricesPulled must still be called.
        if (missing == 0)
            Waits.After(0, Ready);
        LoadLogo(config);

        void Ready()
        {
            // A newer config has taken over; pictures of the old one must not mark it as ready.
            if (Config != config)
                return;
            ArePicturesReady = true;
            ShowPicturesOnReels();
            OnPricesPulled?.Invoke();
        }
    }

    private void LoadLogo(GoldenQuestionConfig config)
    {
        if (config.LogoUrl is not { Length: > 0 } path)
        {
            Log("Golden Question Logo not available");
            return;
        }
        // The logo isn't part of the count in Use: ArePicturesReady doesn't wait for it, and a
        // failure leaves the former Logo in place.
        Waits.GetRemoteTexture(path, picture =>
        {
            if (picture is null)
                Log("Golden Question Logo - loading failed!");
            else
                Logo = picture;
        });
    }
}
