/*
 * Plays the spin, in which three reels stop on the prize or on nothing. The host draws the reels
 * in InitGoldenSpin and sends them as JSON, so that the devices get the same symbols; what arrives
 * becomes SpinData. The start call sets a tween going on the device, and the host's finished tween
 * sends the end, at which the reels jump to their stop positions. GetReward decides what they end
 * on, so Record and Config have to be set before. The flags in SpinData keep a spin from being
 * started twice or running on after its result.
 */
using Quillory.Bonuses;
using Quillory.Data;
using Quillory.Engine.Tweens;
using Quillory.Online;

namespace Quillory.Finale;

public sealed partial class GoldenQuestionModel
{
    private readonly RemoteCall<string> spinInitComplete;
    private readonly RemoteCall spinned, spinEnded, spinCompleted;
    private Sequence? spinSequence;

    public event Action? OnGoldenSpinInitialized;
    public event Action? OnGoldenSpinStarted;
    public event Action? OnGoldenSpinEnded;
    public event Action? OnGoldenSpinCompleted;

    /// <summary>The screen's, for each step of the reels.</summary>
    public Action? OnReelsPositionUpdated { get; set; }

    /// <summary>None before the spin, and after a won one.</summary>
    public GoldenSpinGameData? SpinData { get; private set; }

    /// <summary>On each reel.</summary>
    public List<int> SymbolsCount { get; } = [32, 45, 60];

    /// <summary>Host.</summary>
    public void InitGoldenSpin()
    {
        LogStep("InitGoldenSpin");
        if (!IsHost || Config?.Symbols is not { Count: > 0 } symbols)
            return;
        var result = GetReward();
        // The last symbol of a reel is the one that counts. A known result is written there on the
        // three reels, over what chance has put in.
        var reels = SymbolsCount.ConvertAll(count => new GoldenSpinReel { Symbols = [.. Enumerable.Range(0, count).Select(_ => AnyOf(symbols))] });
        if (result is not null)
            reels.ForEach(reel => reel.Symbols![^1] = result);
        else
            AvoidThreeOfAKind(reels, symbols);
        spinInitComplete.Send(Serialization.SerializeObject(new GoldenSpinGameData { Reels = reels }));
    }

    public void StartGoldenSpin()
    {
        // Refuses a spin that runs already. GoldenSpinStarted checks just for the result, so a
        // spin that was cut short can go on from its stored positions.
        if (SpinData is not { SpinStarted: false })
            return;
        LogStep("StartGoldenSpin");
        spinned.Send();
    }

    /// <summary>Lets the reels of this device run from where they are.</summary>
    public void GoldenSpinStarted()
    {
        if (SpinData is not { IsResultRevealed: false } spin)
            return;
        LogStep("GoldenSpinStarted");
        spin.SpinStarted = true;
        spinSequence?.Kill();
        spinSequence = Sequence();
        // The reels start together and stop one after another: with three of them the durations
        // are 1, 1.5 and 2 times REEL_SPIN_TIME.
        foreach (var (place, reel) in (spin.Reels ?? []).Index())
            spinSequence.Insert(0, Life.Tween(() => reel.NormalisedPosition, value => reel.NormalisedPosition = value, reel.NormalisedStopPosition, BonusJackpotModel.REEL_SPIN_TIME * (1 + place * 0.5f)).Ease(Ease.OutSine));
        // The tween runs out on the device that shows it, but EndGoldenSpin lets the host alone
        // announce the end.
        spinSequence.OnUpdate(() => OnReelsPositionUpdated?.Invoke()).OnComplete(EndGoldenSpin);
        reconnect.SetGoldenSpinGameData(spin);
        OnGoldenSpinStarted?.Invoke();
    }

    /// <summary>Host.</summary>
    public void CompleteGoldenSpin()
    {
        if (IsHost)
            spinCompleted.Send();
    }

    public void SetGoldenSpinData(GoldenSpinGameData? spinData)
    {
        SpinData = spinData;
        ShowPicturesOnReels();
    }

    private GoldenSpinSymbol AnyOf(List<GoldenSpinSymbol> symbols) => symbols[Scene.Random.Next(symbols.Count)];

    /// <summary>Nobody would understand why it wins nothing.</summary>
    private void AvoidThreeOfAKind(List<GoldenSpinReel> reels, List<GoldenSpinSymbol> symbols)
    {
        // Ends of 4, 4, 4 become, say, 4, 4, 7, while 4, 4, 7 stays as it is. With a single Id
        // among the symbols there is nothing to swap in, and the three stay alike.
        var first = reels[0].Symbols![^1].Id;
        if (reels.TrueForAll(reel => reel.Symbols![^1].Id == first) && symbols.FindAll(symbol => symbol.Id != first) is { Count: > 0 } others)
            reels[^1].Symbols![^1] = AnyOf(others);
    }

    private void GoldenSpinInitComplete(string json)
    {
        LogStep("GoldenSpinInitComplete");
        if (Read<GoldenSpinGameData>(json) is not { } spin)
            return;
        SetGoldenSpinData(spin);
        reconnect.SetGoldenSpinGameData(spin);
        OnGoldenSpinInitialized?.Invoke();
    }

    /// <summary>They don't travel with the reels.</summary>
    private void ShowPicturesOnReels()
    {
        // Called when reels are set and again when the pictures are ready, so either may come
        // first. A symbol the settings don't know, or know without a picture, keeps its own.
        foreach (var symbol in (SpinData?.Reels ?? []).SelectMany(reel => reel.Symbols ?? []))
            symbol.Image = Config?.Symbols?.Find(known => known.Id == symbol.Id)?.Image ?? symbol.Image;
    }

    private void EndGoldenSpin()
    {
        if (!IsHost || SpinData is null)
            return;
        LogStep("EndGoldenSpin");
        spinEnded.Send();
    }

    private void GoldenSpinEnded()
    {
        LogStep("GoldenSpinEnded");
        // A slower device may still be turning, and its tween would go on overwriting the
        // positions set below.
        spinSequence?.Kill();
        if (SpinData is not { } spin || Record is not { } state || GoldenQuestion is not { } question)
            return;
        (spin.SpinStarted, spin.IsResultRevealed) = (true, true);
        if (state.GoldenSpinWinResult)
        {
            // A prize that the settings don't know is won all the same.
            question.Reward = GetReward()?.Name ?? question.PrizeDetails?.Message ?? "";
            reconnect.SetGoldenQuestion(question);
        }
        foreach (var reel in spin.Reels ?? [])
            reel.NormalisedPosition = reel.NormalisedStopPosition;
        OnReelsPositionUpdated?.Invoke();
        reconnect.SetGoldenSpinGameData(spin);
        OnGoldenSpinEnded?.Invoke();
    }

    private void GoldenSpinCompleted()
    {
        LogStep("GoldenSpinCompleted");
        SpinData = null;
        // Passing null keeps the finished spin from staying stored for a return.
        reconnect.SetGoldenSpinGameData(null);
        OnGoldenSpinCompleted?.Invoke();
    }
}
