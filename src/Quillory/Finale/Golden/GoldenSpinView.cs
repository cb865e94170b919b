/*
 * Shows the spin from the waiting reels to its result. Prepare fills the screen from the model,
 * Entered plays the entrance, and the model's events drive the rest: start, reel positions, end.
 * The end leads to Win, which completes the spin and goes on to the intro, or to Lose, which
 * offers another game. A device that missed those events catches up in Restore, 2 seconds after
 * entering.
 */
using Quillory.Bonuses;
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Shell;

namespace Quillory.Finale;

/// <summary>Three reels that decide whether there is a question, and what it is for. The host's device spins them.</summary>
public sealed partial class GoldenSpinView : GoldenView
{
    private const float BeforeResult = 1, ReadingTime = 3;

    /// <summary>
    /// resultTimeline is also a flag: null means that no end has been handled since Prepare, and
    /// Restore relies on that.
    /// </summary>
    private Tween? resultTimeline, reconnectSequence;
    /// <summary>
    /// Set by the start event and cleared only in Prepare, so that Restore doesn't start a spin
    /// again that this device has seen start.
    /// </summary>
    private bool isSpinning;

    public GoldenSpinView() => segueToGoldenQuestionIntroView = new UISegue(this);

    public UISegue segueToGoldenQuestionIntroView { get; }

    public override string StateName => States.GoldenSpinView;

    protected override void Subscribe()
    {
        var model = Model;
        Hear(OnGoldenSpinStarted, heard => model.OnGoldenSpinStarted += heard, heard => model.OnGoldenSpinStarted -= heard);
        Hear(OnGoldenSpinEnded, heard => model.OnGoldenSpinEnded += heard, heard => model.OnGoldenSpinEnded -= heard);
        Hear(UpdateReelPositions, heard => model.OnReelsPositionUpdated += heard, heard => model.OnReelsPositionUpdated -= heard);
        Hear(OnTapToSpinButtonFlash, heard => tapToSpinButton.OnFlash += heard, heard => tapToSpinButton.OnFlash -= heard);
    }

    protected override void Prepare()
    {
        (isSpinning, resultTimeline) = (false, null);
        bonusIntroTransition.Init(Audio);
        machine.Load((Model.SpinData?.Reels ?? []).Select(reel =>
            ((IReadOnlyList<IDrawable?>)(reel.Symbols ?? []).ConvertAll(symbol => symbol.Image as IDrawable), reel.NormalisedPosition)));
        PopulateRewards();
        loseOverlay.Hide();
        winOverlay.Hide();
        machine.Lights = BulbLights.Show.Waiting;
        // Only the host can spin: elsewhere there is no key to tap in vain.
        tapToSpinButton.IsShown = Room.IsHost && Model.SpinData is { SpinStarted: false };
    }

    protected override void Entered()
    {
        bonusIntroTransition.Animate(() =>
        {
            PlaySound(Constants.SFX_JACKPOT_TITLE_IN);
            if (tapToSpinButton.IsShown)
                tapToSpinButton.StartFlashing();
        });
        reconnectSequence = Sequence().Wait(2).Call(Restore);
    }

    /// <summary>
    /// The timelines are killed because their later steps would otherwise still act once the screen
    /// is gone, such as Win's segue.
    /// </summary>
    protected override void Left()
    {
        tapToSpinButton.StopFlashing();
        machine.Lights = BulbLights.Show.Off;
        resultTimeline?.Kill();
        reconnectSequence?.Kill();
        loseOverlay.Hide();
        winOverlay.Hide();
        bonusIntroTransition.Reset();
    }

    /// <summary>This device may have come in the middle of it, or after its end.</summary>
    private void Restore()
    {
        // The end was heard during the 2 seconds, and its result is already on the way.
        if (resultTimeline is not null)
            return;
        // Nothing is left to watch: the reels go straight to their positions, and the result
        // follows as if the end had just been heard. Without spin data the list of positions is
        // empty.
        if (Model.SpinData is null or { IsResultRevealed: true })
        {
            UpdateReelPositions();
            OnGoldenSpinEnded();
        }
        else if (Model.SpinData.SpinStarted && !isSpinning && Room.IsHost)
            Model.GoldenSpinStarted();
    }

    private void PopulateRewards()
    {
        var (left, right) = Columns(Model.Config?.Symbols ?? []);
        Fill(leftRewardSymbols, left);
        Fill(rightRewardSymbols, right);
        // The labels are collected when this runs, not now, and those of both columns go into one
        // updater.
        AtEndOfFrame(() => new TextSizeUpdater(UIGoldenSpinSymbolReward.LargestText,
            [.. leftRewardSymbols.Children.Concat(rightRewardSymbols.Children).OfType<UIGoldenSpinSymbolReward>().Select(prize => prize.RewardLabel)]).UpdateFontSize());

        static void Fill(Column column, List<GoldenSpinSymbol> symbols)
        {
            column.DestroyChildren();
            // Shares out the height that the gaps leave, at most 230 each. With gaps of 20, three
            // prizes would get 240 and are held to 230, four get 175 and five 136. Max keeps the
            // divisor at 1 for an empty list.
            var height = MathF.Min(230, (ColumnHeight - (symbols.Count - 1) * column.Gap) / Math.Max(1, symbols.Count));
            symbols.ForEach(symbol => column.Add(new UIGoldenSpinSymbolReward(symbol, height)));
        }
    }

    /// <summary>Few stand on both sides of the reels.</summary>
    internal static (List<GoldenSpinSymbol> Left, List<GoldenSpinSymbol> Right) Columns(List<GoldenSpinSymbol> symbols)
    {
        // Rounded up, so the left side gets the odd one: seven prizes give four and three. Up to
        // five aren't split, and both sides get the same list.
        var half = (symbols.Count + 1) / 2;
        return symbols.Count <= 5 ? (symbols, symbols) : (symbols[..half], symbols[half..]);
    }

    /// <summary>
    /// Only asks for the spin. The key goes and the lights run in OnGoldenSpinStarted, once the
    /// model reports the start.
    /// </summary>
    public void ButtonTapToSpinTapped()
    {
        if (!Room.IsHost)
            return;
        PlaySound(Constants.SFX_JACKPOT_SPIN_BUTTON_TAPPED);
        Controller.StartGoldenSpin();
        LogAsHost((metrics, user, game) => metrics.LogGoldenQuestionJackpotStarted(user, game));
    }

    private void OnTapToSpinButtonFlash() => PlaySound(Constants.SFX_JACKPOT_SPIN_BUTTON_FLASH);

    private void OnGoldenSpinStarted()
    {
        isSpinning = true;
        PlaySound(Constants.SFX_JACKPOT_SPIN);
        tapToSpinButton.Hide();
        machine.Lights = BulbLights.Show.Running;
    }

    private void UpdateReelPositions() => machine.Turn((Model.SpinData?.Reels ?? []).Select(reel => reel.NormalisedPosition));

    private void OnGoldenSpinEnded()
    {
        // Missing question data counts as lost.
        var isWon = Model.GoldenQuestionData is { GoldenSpinWinResult: true };
        tapToSpinButton.Hide();
        machine.Lights = isWon ? BulbLights.Show.Winning : BulbLights.Show.Off;
        // The end can be heard or restored; a later one replaces the pending result of an earlier
        // one.
        resultTimeline?.Kill();
        resultTimeline = Sequence().Wait(BeforeResult).Call(isWon ? Win : Lose);
        LogAsHost((metrics, user, game) => metrics.LogGoldenQuestionJackpotEnded(user, game, isWon));
    }

    private void Win()
    {
        PlaySound(Constants.SFX_JACKPOT_WIN);
        winOverlay.Init(Model.GetReward(), Model.Reward ?? "");
        // Takes over the field from the timeline that called Win, so that Left can stop this one
        // too. If the screen is left during the reading time, neither the completion nor the segue
        // happens.
        resultTimeline = Sequence()
            .Append(winOverlay.Show(Curves.Popup))
            .Wait(ReadingTime)
            .Call(() =>
            {
                Controller.CompleteGoldenSpin();
                segueToGoldenQuestionIntroView.Perform();
            });
    }

    private void Lose()
    {
        PlaySound(Constants.SFX_GOLDEN_QUESTION_LOSE);
        loseOverlay.Show();
    }
}
