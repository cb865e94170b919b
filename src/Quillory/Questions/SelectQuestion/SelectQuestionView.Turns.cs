/*
 * Handles what reaches the screen from the game, the room and the die, and stages the start of a
 * turn. OnPlayerSet either shows everything at once or hides it and plays the overlay; when the
 * overlay is done, NewTurnAnimation brings the parts in one after another. PrepareForNewTurn and
 * ShowAll are opposites, and whatever one hides the other must restore. All entrances share
 * newTurnAnimation, which is killed before a new one starts.
 */
using System.Numerics;
using Quillory.Data;
using Quillory.Engine.Tweens;

namespace Quillory.Questions;

public sealed partial class SelectQuestionView
{
    protected override void Subscribe()
    {
        // Each event of the game model is given as a pair of add and remove, so both must name the
        // same event. The room's events are handed over as they are.
        var (game, room) = (GameModel, PhotonModel);
        Hear(OnPlayerSet, heard => game.OnPlayerSet += heard, heard => game.OnPlayerSet -= heard);
        Hear(OnCategorySelected, heard => game.OnCategorySelected += heard, heard => game.OnCategorySelected -= heard);
        Hear(OnRandomCategorySelected, heard => game.OnRandomCategorySelected += heard, heard => game.OnRandomCategorySelected -= heard);

        Hear(SelectCategoryEvent, room.SelectCategoryEvent);
        Hear(SetCurrentCategoryDataEvent, room.SetCurrentCategoryDataEvent);
        Hear(GameController.GetRandomCategory, room.SelectRandomQuestionEvent);
        Hear(MoveToRingQuestionEvent, room.MoveToRingQuestionEvent);
        Hear(MoveToVirtualBoardEvent, room.MoveToVirtualBoardEvent);
        Hear(SelectRollADiceEvent, room.SelectRollADiceEvent);
        Hear(SelectBoardTypeEvent, room.SelectBoardTypeEvent);

        Hear(NewTurnAnimation, heard => newTurnOverlay.OnAnimationCompleted += heard, heard => newTurnOverlay.OnAnimationCompleted -= heard);
        // Die looks the controller up on each use. Keeping it in a local makes sure that the
        // handlers are removed from the same object they were added to.
        var die = Die;
        Hear(DieInitialized, heard => die.OnInitialized += heard, heard => die.OnInitialized -= heard);
        Hear(DieCompleted, heard => die.OnRollADiceCompleted += heard, heard => die.OnRollADiceCompleted -= heard);
    }

    // Whose turn it is

    private void OnPlayerSet(Player player)
    {
        // The texts are written in full first, which is all that the immediate path needs. The
        // greeting path clears them again and types them later from the same Greeting and info.
        Footer.Init(player, GameData.TargetedRings);
        genius.Show(player.CharacterName);
        arrowsAnimation.Init();
        playerName = player.Name;
        titleTxt.Value = Greeting;
        messageTxt.Value = info;
        // No greeting for a player who has already chosen the ring question, or when MayGreet
        // refuses. Both older animations are stopped first, otherwise they would go on moving what
        // ShowAll has just put in place.
        if (player.IsSelectedRingQuestion || !MayGreet())
        {
            newTurnOverlay.KillAnimation();
            newTurnAnimation?.Kill();
            ShowAll();
            StartWaiting();
            return;
        }
        // Hide before the overlay plays: its completion calls NewTurnAnimation, which expects the
        // hidden state as its starting point.
        PrepareForNewTurn();
        newTurnOverlay.PlayAnimation(player, Audio, GameData.PlayersType);
    }

    private string Greeting => $"{playerName}, {Text(IsIndividual ? Constants.TERM_ITS_YOUR_TURN_INDIVIDUAL : Constants.TERM_ITS_YOUR_TURN_TEAM)}";

    /// <summary>
    /// The resting state of the screen, for when the entrance is skipped. NewTurnAnimation starts
    /// the same four things itself, spread over its sequence, so a change here usually belongs
    /// there too.
    /// </summary>
    private void StartWaiting()
    {
        Audio.PlayMusic(Constants.MUSIC_SELECT_QUESTION);
        Dice.Wobble();
        arrowsAnimation.Animate(-1, null);
        Footer.Rings.AnimateRings();
    }

    private void ShowAll()
    {
        // A killed entrance may stop anywhere, so every value it moves is set to its end: alpha,
        // typed characters, shifts and scales. int.MaxValue shows a text of any length.
        viewCanvasGroup.Alpha = 1;
        (titleTxt.VisibleCharacters, messageTxt.VisibleCharacters) = (int.MaxValue, int.MaxValue);
        TopButtonsRect.Shift = diePlace.Shift = default;
        genius.Scale = Vector2.One;
        foreach (var category in categoriesRect)
            category.Scale = Vector2.One;
        foreach (var ring in Footer.Rings.Rings)
            ring.Scale = Vector2.One;
    }

    private void PrepareForNewTurn()
    {
        newTurnAnimation?.Kill();
        viewCanvasGroup.Alpha = 0;
        // The keys wait a full window width and 300 more to the side, so they start outside
        // whatever the window's size.
        TopButtonsRect.Shift = new(Width + 300, 0);
        diePlace.Shift = new(900, 0);
        title.Clear();
        message.Clear();
        genius.Scale = default;
        foreach (var category in categoriesRect)
            category.Scale = default;
        foreach (var ring in Footer.Rings.Rings)
            ring.Scale = default;
    }

    private void NewTurnAnimation()
    {
        newTurnAnimation?.Kill();
        // A hurried player gets the end state at once, with no sequence at all.
        if (newTurnOverlay.IsHurried)
        {
            ShowAll();
            StartWaiting();
            return;
        }
        viewCanvasGroup.Alpha = 1;
        newTurnAnimation = Sequence()
            .Call(() =>
            {
                title.ShowText(Greeting);
                message.ShowText(info);
                Dice.Wobble();
                arrowsAnimation.Animate(-1, null);
            })
            .Append(diePlace.ShiftTo(default, 0.3f).Ease(Ease.OutBack))
            .Append(TopButtonsRect.ShiftTo(default, 0.5f).Ease(Ease.OutCubic));
        foreach (var category in categoriesRect)
            newTurnAnimation
                .Call(() => PlaySound(Constants.SFX_QUESTION_SELECT_CATEGORY_IN))
                .Append(category.ScaleTo(1, 0.2f).Ease(Ease.OutBack));
        newTurnAnimation.Wait(0.4f);
        // The rings overlap instead of queueing, so they are inserted at fixed times. With six
        // categories the start is 0.3 + 0.5 + 6 * 0.2 + 0.4 = 2.4 seconds, and the rings begin at
        // 2.4, 2.5, 2.6 and so on, 0.2 seconds each.
        var start = newTurnAnimation.Duration;
        for (var i = 0; i < Footer.Rings.Rings.Count; i++)
            newTurnAnimation.Insert(start + 0.1f * i, Footer.Rings.Rings[i].ScaleTo(1, 0.2f).Ease(Ease.OutBack));
        newTurnAnimation
            .Wait(0.5f)
            .Append(genius.ScaleTo(1, 0.3f).Ease(Ease.OutBack))
            .Call(() =>
            {
                Audio.PlayMusic(Constants.MUSIC_SELECT_QUESTION);
                Footer.Rings.AnimateRings();
            });
    }

    // What the host has decided

    protected override void SendTurnStartedEvent(bool isFinalRound)
    {
        // The final round is noted before the way parts: a ring question already chosen leads
        // straight to the rings, anything else begins this screen again.
        GameController.SetFinalRound(isFinalRound);
        if (GameController.IsSelectedRingQuestion)
            SegueToSelectRingCategory.Perform();
        else
            BeginAgain(viewCanvasGroup);
    }

    protected override void OnHostPlayerUpdatedEvent(bool isHostLost, bool isGameStart)
    {
        UpdateDie();
        Dice.Rest();
    }

    protected override void OnLeftRoomSuccessEvent()
    {
        // The ring button's flight ends by opening the ring view. It is stopped before the room is
        // left, so that it cannot do so afterwards.
        ringAnimatedButton.KillAnimation();
        base.OnLeftRoomSuccessEvent();
    }
}
