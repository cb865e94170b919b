/*
 * Shows a ring question's categories, greets a returning side and turns a tap into a request to
 * the host. ViewWillAppear fills the buttons and keeps them closed for a moment. OnPlayerSet
 * either shows everything at once or hides it and plays the overlay, whose end starts
 * NewTurnAnimation. A pick goes from Pick to SelectRingCategoryEvent on the host, and returns
 * through SetCurrentRingCategoryDataEvent; when the game reports the category, OnCategorySelected
 * leads to the intro, and IntroIsReady moves on. Timers and the sequence outlive the calls that
 * start them, so Left has to stop them.
 */
using Quillory.Data;
using Quillory.Engine.Tweens;
using Quillory.Online;
using Quillory.Play;
using Quillory.Questions;
using Quillory.Shell;
using Timer = Quillory.Engine.Scenes.Timer;

namespace Quillory.Rings;

/// <summary>Here a side picks the category of its ring question, and with it the ring.</summary>
/// <remarks>A pick goes to the host, and comes back to every device. Only then does anything happen. The turns' events stand in <c>.Turns</c>.</remarks>
public sealed partial class SelectRingQuestionView : TurnView
{
    /// <summary>Seconds in which a tap meant for the screen before does nothing.</summary>
    private const float BlockTime = 0.4f;

    private Sequence? newTurnAnimation;
    /// <summary>
    /// One ends the block on taps, the other delays the pulse. They are kept so that they can be
    /// cancelled before they act on a screen that has been left.
    /// </summary>
    private Timer? opening, highlight;

    public SelectRingQuestionView() => SegueNext = new UISegue(this);

    /// <summary>To where the turn began.</summary>
    public UISegue SegueBack => SegueToSelectQuestionView;

    /// <summary>To the question's intro.</summary>
    public UISegue SegueNext { get; }

    public override string StateName => States.SelectRingQuestionView;

    protected override void Built()
    {
        newTurnOverlay.Target = footer;
        foreach (var button in CategoryButtons)
            button.OnRingCategorySelected += Pick;
    }

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        title.Value = Text(GameData.CurrentPlayer.IsSelectedRingQuestion ? "Ring.StillYours" : IsIndividual ? Constants.TERM_CHOOSE_YOUR_RING_QUESTION_INDIVIDUAL : Constants.TERM_CHOOSE_YOUR_RING_QUESTION_TEAM);
        MicButton.Init();
        // Zip stops at the shorter list: with fewer than six categories the last buttons get no
        // new data. A pulse from an earlier turn is ended here, and HighlightAttempt starts it
        // again where it is due.
        foreach (var (button, category) in CategoryButtons.Zip(GameData.Categories))
        {
            button.DisablePulse();
            button.Init(category);
        }
        GameController.SetupPlayer();
        // Hidden only on the device whose turn it is, and only if its player chose a physical
        // board.
        BoardButton.IsShown = !(PhotonController.IsMyTurn && GameController.GetPlayerSelectBoardType() is Board.Type.Physical);
        uiPointsTab.SetVisibility(GameData.GameType is Game.Type.Points);
        uiPointsTab.SetPoints(GameController.CollectedPoints);
        SetButtonsInteraction(false);
        // A timer left from an earlier appearance would open the buttons before this one's 0.4
        // seconds are over.
        opening?.Cancel();
        opening = After(BlockTime, () => SetButtonsInteraction(true));
    }

    protected override void Left()
    {
        base.Left();
        opening?.Cancel();
        highlight?.Cancel();
        newTurnAnimation?.Kill();
        newTurnOverlay.KillAnimation();
        footer.Rings.KillAnimation();
    }

    private void SetButtonsInteraction(bool isEnabled)
    {
        foreach (var button in CategoryButtons)
            if (isEnabled)
                button.EnableInteraction();
            else
                button.DisableInteraction();
        ButtonBack.TakesTaps = isEnabled;
    }

    // Whose turn it is.

    private void OnPlayerSet(Player current)
    {
        footer.Init(current, GameData.TargetedRings);
        genius.Show(current.CharacterName);
        newTurnAnimation?.Kill();
        // A first choice, or a turn that MayGreet turns down, appears at once. Only a side coming
        // back to its open ring question is greeted.
        if (!current.IsSelectedRingQuestion || !MayGreet())
        {
            newTurnOverlay.KillAnimation();
            ShowWaiting();
            return;
        }
        // Must come before the overlay plays: NewTurnAnimation starts from the hidden state that
        // is set here.
        PrepareForNewTurn();
        newTurnOverlay.PlayAnimation(current, Audio, GameData.PlayersType);
    }

    private void ShowWaiting()
    {
        ShowAll();
        Audio.PlayMusic(Constants.MUSIC_SELECT_QUESTION);
        footer.Rings.AnimateRings();
        if (GameData.CurrentPlayer.IsSelectedRingQuestion)
            HighlightAttempt();
    }

    private void ShowAll()
    {
        viewCanvasGroup.Alpha = 1;
        topButtonsRect.Shift = default;
        SetScales(1);
    }

    private void PrepareForNewTurn()
    {
        viewCanvasGroup.Alpha = 0;
        topButtonsRect.Shift = new(topButtonsRect.Width + 300, 0);
        SetScales(0);
    }

    /// <summary>
    /// Rings are scaled apart from their categories because they enter later, through Ring.Show.
    /// </summary>
    private void SetScales(float scale)
    {
        genius.Scale = new(scale);
        foreach (var (category, button) in categoriesRect.Zip(CategoryButtons))
            category.Scale = button.Ring.Scale = new(scale);
    }

    private void NewTurnAnimation()
    {
        newTurnAnimation?.Kill();
        // A hurried greeting skips the entrance, and ShowWaiting puts everything in its final
        // state in one step.
        if (newTurnOverlay.IsHurried)
        {
            ShowWaiting();
            return;
        }
        viewCanvasGroup.Alpha = 1;
        // The steps run one after another: 0.5 seconds for the top buttons, 6 × 0.2 for the
        // categories, 0.5 for the rings and 0.3 for the genius. The music therefore starts after
        // about 2.5 seconds, and the pulse follows a second later.
        newTurnAnimation = Sequence().Append(topButtonsRect.ShiftTo(default, 0.5f).Ease(Ease.OutCubic));
        foreach (var category in categoriesRect)
            newTurnAnimation
                .Call(() => PlaySound(Constants.SFX_QUESTION_SELECT_CATEGORY_IN))
                .Append(category.ScaleTo(1, 0.2f).Ease(Ease.OutBack));
        newTurnAnimation
            .Call(() =>
            {
                // Each ring starts 0.1 seconds after the one before; the sixth has a delay of 0.5,
                // which is the length of the wait below.
                for (var i = 0; i < CategoryButtons.Length; i++)
                    CategoryButtons[i].Ring.Show(0.1f * i);
            })
            .Wait(0.5f)
            .Append(genius.ScaleTo(1, 0.3f).Ease(Ease.OutBack))
            .Call(() =>
            {
                Audio.PlayMusic(Constants.MUSIC_SELECT_QUESTION);
                footer.Rings.AnimateRings();
                highlight = After(1, HighlightAttempt);
            });
        newTurnAnimation.Unscaled();
    }

    /// <summary>The category in which the side has failed before asks for another try.</summary>
    private void HighlightAttempt()
    {
        var attempted = GameData.CurrentPlayer.SelectedRingCategoryId;
        // If no button holds that category, nothing pulses.
        Array.Find(CategoryButtons, button => button.categoryData?.Id == attempted)?.EnablePulse();
    }

    // Taps: each asks the host.

    private void Pick(CategoryData category, string colour)
    {
        PlaySound(Constants.SFX_SELECTQUESTIONCATEGORY);
        if (!IsAllowed())
            return;
        // Before the pick: its answer may come within the call.
        SetButtonsInteraction(false);
        PhotonController.SelectRingCategory(category.Id, colour);
    }

    // Without its host nobody would hear of it.
    private bool IsAllowed() => PhotonController.MayAct() && PhotonController.IsHostActive;

    public void ButtonBackTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        if (IsAllowed())
            PhotonController.ButtonBackTappedEvent();
    }

    public void ButtonVirtualBoardTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        if (IsAllowed())
            PhotonController.SelectVitualBoard();
    }

    // The category, from the host to every device.

    private void SelectRingCategoryEvent(int id, string colour)
    {
        // Only the host answers a pick, and an id that is not among the game's categories is
        // dropped.
        if (!PhotonController.IsHost || GameData.Categories.Find(category => category.Id == id) is not { } category)
            return;
        PhotonController.SendCurrentRingCategoryData(ChosenCategory.Pack(category, colour));
        if (GameController.GetPlayerSelectBoardType() is Board.Type.Virtual)
            GameController.SetAutoRingCategory(category, colour);
    }

    private void SetCurrentRingCategoryDataEvent(string json)
    {
        // If Read yields nothing, the game's choice stays as it is.
        if (ChosenCategory.Read(json, Scene.Log) is { } data)
            GameController.SelectRingCategory(data.Category, data.RingColor);
    }

    private void OnCategorySelected(CategoryData category)
    {
        // No second pick, on any device.
        SetButtonsInteraction(false);
        // A category may arrive within the first 0.4 seconds, and the timer would then open the
        // buttons again.
        opening?.Cancel();
        LeadToIntro(Constants.RING_QUESTION_VIDEO_TAG, category);
    }

    protected override void IntroIsReady(string tag)
    {
        // Both are stopped before the group is hidden, since a running entrance could make it
        // visible again. For the final round's tag the group stays in view.
        newTurnOverlay.KillAnimation();
        newTurnAnimation?.Kill();
        if (tag != Constants.FINAL_ROUND_VIDEO_TAG)
            viewCanvasGroup.Alpha = 0;
        SegueNext.Perform();
    }
}
