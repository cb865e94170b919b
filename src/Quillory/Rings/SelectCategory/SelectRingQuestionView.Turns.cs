/*
 * Connects the screen to the events of the game, the room and the overlay, and carries out where a
 * turn goes next. The game's and the overlay's events are passed to Hear as a pair of adding and
 * removing actions, the room's as event objects.
 */
using Quillory.Data;

namespace Quillory.Rings;

public sealed partial class SelectRingQuestionView
{
    protected override void Subscribe()
    {
        var (game, room) = (GameModel, PhotonModel);
        Hear(OnPlayerSet, heard => game.OnPlayerSet += heard, heard => game.OnPlayerSet -= heard);
        Hear(OnCategorySelected, heard => game.OnCategorySelected += heard, heard => game.OnCategorySelected -= heard);

        Hear(SelectRingCategoryEvent, room.SelectRingCategoryEvent);
        Hear(SetCurrentRingCategoryDataEvent, room.SetCurrentRingCategoryDataEvent);
        Hear(SegueToSelectRemoteQuestionView.Perform, room.MoveToVirtualBoardEvent);

        Hear(NewTurnAnimation, heard => newTurnOverlay.OnAnimationCompleted += heard, heard => newTurnOverlay.OnAnimationCompleted -= heard);
    }

    // What the host has decided, on every device.

    protected override void SendTurnStartedEvent(bool isFinalRound)
    {
        GameController.SetFinalRound(isFinalRound);
        // The ring question is still open, so this same screen serves the next turn and starts
        // over in place.
        if (GameController.IsSelectedRingQuestion)
            BeginAgain(viewCanvasGroup);
        else
            SegueBack.Perform();
    }

    protected override void GoToBackViewEvent() =>
        (GameController.GetPlayerSelectBoardType() is Board.Type.Virtual ? SegueToSelectRemoteQuestionView : SegueBack).Perform();
}
