/*
 * Plays a short demonstration in which cards are exchanged until they stand where they belong.
 * Show displaces three cards by their Shift only, so the board's own arrangement is never touched,
 * and lines up two calls of Exchange. Stop ends it at any time and clears what it left behind.
 */
using Quillory.Data;
using Quillory.Engine.Tweens;
using Quillory.Shell;

namespace Quillory.Rings;

/// <summary>The cards are shuffled into the slots in which they start: two of them change places, and then again. It shows how the game is played.</summary>
public sealed class UIDragAndMatchAnswersAnimation(UIDragAndMatch board)
{
    private const float movingDuration = 0.7f, LiftTime = 0.1f;

    private Sequence? sequence;

    /// <summary>
    /// Two exchanges of 1 second each, with waits of 1.2 and 0.1, make 3.3 seconds; without a
    /// sequence it is 0.
    /// </summary>
    public float Duration => sequence?.Duration ?? 0;

    public void Show()
    {
        Stop();
        // Just four cards fit this pattern. The second one stays where it is.
        if (board.InSlots() is not [var first, _, var third, var fourth])
            return;
        board.TakesTaps = false;
        // With A, B, C, D in the slots, the cards appear as D, B, A, C. The first exchange makes
        // it A, B, D, C, and the second A, B, C, D.
        var (top, low, last) = (first.AnchoredPosition, third.AnchoredPosition, fourth.AnchoredPosition);
        (first.Shift, third.Shift, fourth.Shift) = (low - top, last - low, top - last);
        sequence = board.Sequence().Wait(1.2f);
        Exchange(fourth, low - last, first, default);
        sequence.Wait(0.1f);
        Exchange(fourth, default, third, default);
        sequence.Call(() => board.TakesTaps = true);
    }

    private void Exchange(UIAnswerDrag card, System.Numerics.Vector2 to, UIAnswerDrag other, System.Numerics.Vector2 otherTo) => sequence!
        .Call(() =>
        {
            Play(Constants.SFX_GRAB_ITEM);
            // The order matters: the card that is moved to the front last lies on top.
            other.MoveToFront();
            card.MoveToFront();
        })
        .Append(card.ScaleTo(1.15f, LiftTime)).Join(other.ScaleTo(1.15f, LiftTime))
        .Append(card.ShiftTo(to, movingDuration).Ease(Ease.InOutCubic)).Join(other.ShiftTo(otherTo, movingDuration).Ease(Ease.InOutCubic))
        .Call(() => Play(Constants.SFX_DROP_ITEM))
        .Append(card.ScaleTo(1, LiftTime)).Append(other.ScaleTo(1, LiftTime));

    /// <summary>The cards are where they belong, whatever they were doing.</summary>
    public void Stop()
    {
        sequence?.Kill();
        sequence = null;
        board.TakesTaps = true;
        // A killed sequence leaves cards halfway, so shift and scale are reset by hand.
        foreach (var card in board.DragOptions)
            (card.Shift, card.Scale) = (default, new(1));
    }

    private void Play(string sound) => board.Scene.Get<AudioController>().PlaySound(sound);
}
