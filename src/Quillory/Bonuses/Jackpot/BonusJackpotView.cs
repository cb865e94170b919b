/*
 * Shows the state that the jackpot model holds and sends taps back to it. Prepare fills the reels
 * and prizes from the game data, and Entered brings the title and the flashing button. After that
 * the model's events lead: the start changes the lights, each step turns the reels, and the end
 * plays Win or NoWin, whose timeline finally calls CompleteBonus. Left stops everything and clears
 * the fields by which Restore knows what has already been shown.
 */
using System.Globalization;
using Quillory.Data;
using Quillory.Data.Bonuses;
using Quillory.Engine.Drawing;
using Quillory.Engine.Tweens;
using Quillory.Shell;

namespace Quillory.Bonuses;

/// <summary>Three reels and what they pay, on every device.</summary>
public sealed partial class BonusJackpotView : BonusGameView
{
    /// <summary>
    /// The first also serves as a mark: while it is set, the result has been shown on this screen.
    /// </summary>
    private Tween? resultTimeline, reconnectSequence;

    protected override IBonusModel Model => BonusJackpotModel;

    private BonusJackpotModel BonusJackpotModel => Scene.Get<BonusJackpotModel>();
    private BonusJackpotGameData Jackpot => BonusJackpotModel.GameData!;

    protected override void Subscribe()
    {
        var model = BonusJackpotModel;
        Hear(BonusGameStarted, heard => model.OnBonusGameStarted += heard, heard => model.OnBonusGameStarted -= heard);
        Hear(BonusGameEnded, heard => model.OnBonusGameEnded += heard, heard => model.OnBonusGameEnded -= heard);
        Hear(UpdateReelPositions, heard => model.OnReelsPositionUpdated += heard, heard => model.OnReelsPositionUpdated -= heard);
        Hear(OnTapToSpinButtonFlash, heard => tapToSpinButton.OnFlash += heard, heard => tapToSpinButton.OnFlash -= heard);
    }

    protected override void Prepare()
    {
        // Reels start where the record has them, not at the top, so a game already under way
        // appears as it stands.
        machine.Load((Jackpot.Reels ?? []).Select(reel =>
            ((IReadOnlyList<IDrawable?>)(reel.Symbols ?? []).ConvertAll(symbol => new UIReelSymbol(Scene, symbol)), reel.NormalisedPosition)));
        PopulateRewards();
        title.Hide();
        confetti.StopAndClear();
        (wonPoints.Scale, noWin.Scale, machine.Shift) = (default, default, default);
        // Entered looks at this to decide whether the button flashes, so it has to be set by then.
        tapToSpinButton.IsShown = !Jackpot.SpinStarted;
        machine.Lights = BulbLights.Show.Waiting;
        // Two seconds leave time for the model's events to arrive; Restore acts only if they did
        // not.
        reconnectSequence = Sequence().Wait(2).Call(Restore);
    }

    protected override void Entered()
    {
        title.Show();
        PlaySound(Constants.SFX_JACKPOT_TITLE_IN);
        if (tapToSpinButton.IsShown)
            tapToSpinButton.StartFlashing();
    }

    /// <summary>This device may be back in the middle of it.</summary>
    private void Restore()
    {
        // The result is already on show, and playing it again would start a second timeline.
        if (resultTimeline is not null)
            return;
        if (Jackpot.IsResultRevealed)
            BonusGameEnded();
        else if (Jackpot.SpinStarted && !isSpinning)
            BonusJackpotModel.StartBonusGame();
    }

    /// <summary>
    /// True from the start event until the screen is left, not just while the reels turn; it keeps
    /// Restore from starting a spin that this device has seen begin.
    /// </summary>
    private bool isSpinning;

    private void PopulateRewards()
    {
        leftRewardSymbols.DestroyChildren();
        rightRewardSymbols.DestroyChildren();
        var (left, right) = Columns(BonusJackpotModel.GetRewards);
        left.ForEach(symbol => leftRewardSymbols.Add(new UIJackpotSymbolReward(symbol)));
        right.ForEach(symbol => rightRewardSymbols.Add(new UIJackpotSymbolReward(symbol)));
    }

    /// <summary>The best six, on both sides of the machine; a few stand on both.</summary>
    internal static (List<Symbol> Left, List<Symbol> Right) Columns(List<Symbol> rewards)
    {
        var shown = rewards.Take(6).ToList();
        // Rounded up, so the left side gets the odd one: five prizes stand as 3 and 2, four as 2
        // and 2. With three or fewer, both sides show the whole list.
        var half = (shown.Count + 1) / 2;
        return shown.Count < 4 ? (shown, shown) : (shown[..half], shown[half..]);
    }

    private void ButtonTapToSpinTapped()
    {
        PlaySound(Constants.SFX_JACKPOT_SPIN_BUTTON_TAPPED);
        Scene.Get<BonusJackpotController>().StartSpin();
    }

    private void OnTapToSpinButtonFlash() => PlaySound(Constants.SFX_JACKPOT_SPIN_BUTTON_FLASH);

    private void BonusGameStarted()
    {
        isSpinning = true;
        PlaySound(Constants.SFX_JACKPOT_SPIN);
        tapToSpinButton.Hide();
        machine.Lights = BulbLights.Show.Running;
    }

    /// <summary>
    /// The model's tweens have already changed the positions; they are only passed on here.
    /// </summary>
    private void UpdateReelPositions() => machine.Turn((Jackpot.Reels ?? []).Select(reel => reel.NormalisedPosition));

    private void BonusGameEnded()
    {
        tapToSpinButton.Hide();
        resultTimeline?.Kill();
        // A jackpot counts as a win even with a reward of 0. Any other symbol worth 0 is shown
        // like no result at all.
        resultTimeline = Jackpot.Result is { Reward: not 0 } or { IsJackpot: true } ? Win(Jackpot.Result) : NoWin();
    }

    private Sequence NoWin()
    {
        PlaySound(Constants.SFX_WHEEL_OF_FORTUNE_UNLUCKY);
        machine.Lights = BulbLights.Show.Off;
        return Sequence()
            .Wait(0.25f)
            .Append(noWin.ScaleTo(1, 0.4f).Ease(Curves.Popup))
            .Wait(1.7f)
            .Call(CompleteBonus);
    }

    private Sequence Win(Symbol result)
    {
        PlaySound(result.IsJackpot ? Constants.SFX_JACKPOT_JACKPOT : Constants.SFX_JACKPOT_WIN);
        machine.Lights = BulbLights.Show.Winning;
        wonPoints.Value = result.Reward.ToString(CultureInfo.InvariantCulture);
        // With few prizes the same symbol stands on both sides, and both lines light up.
        foreach (var line in leftRewardSymbols.Children.Concat(rightRewardSymbols.Children).OfType<UIJackpotSymbolReward>().Where(line => line.Symbol.Id == result.Id))
            line.Light();
        var timeline = Sequence()
            .Append(machine.ScaleTo(1.06f, 0.16f)).Append(machine.ScaleTo(1, 0.3f).Ease(Ease.OutBack))
            .Call(PlayRewardSound)
            .Call(() => confetti.Burst(result.IsJackpot ? 200 : 110))
            .Append(wonPoints.ScaleTo(1, 0.5f).Ease(Curves.Popup));
        // Each wave adds 0.35 + 0.15 + 0.2 = 0.7 s. A plain win takes about 3 s until
        // CompleteBonus, a jackpot 2.8 s more.
        if (result.IsJackpot)
            for (var wave = 0; wave < 4; wave++)
                timeline.Wait(0.35f).Call(() => confetti.Burst(60)).Append(wonPoints.ScaleTo(1.16f, 0.15f)).Append(wonPoints.ScaleTo(1, 0.2f));
        return timeline.Wait(2).Call(CompleteBonus);
    }

    private void PlayRewardSound() => PlaySound("Buy Question Pack_r8b");
    private void CompleteBonus() => BonusJackpotModel.CompleteBonus();

    protected override void Left()
    {
        base.Left();
        // A timeline left running would still call CompleteBonus after the screen has gone.
        resultTimeline?.Kill();
        reconnectSequence?.Kill();
        // If the old timeline stayed here, Restore would take the next game's result for shown.
        resultTimeline = reconnectSequence = null;
        isSpinning = false;
        tapToSpinButton.StopFlashing();
        confetti.StopAndClear();
        machine.Lights = BulbLights.Show.Off;
        title.Hide();
    }
}
