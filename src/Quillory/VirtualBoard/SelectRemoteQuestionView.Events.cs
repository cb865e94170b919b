/*
 * Ties the events of the game, the room, the dice and the new-turn overlay to this view's
 * handlers, and answers the calls that the base turn view makes. Requests such as
 * SelectCategoryEvent are heard beside their results, such as SetCurrentCategoryDataEvent, so one
 * choice passes through here more than once. Going back and closing the time's-up view both clear
 * the offered spaces first.
 */
using Quillory.Data;
using Quillory.Online;
using Quillory.Play;

namespace Quillory.VirtualBoard;

public sealed partial class SelectRemoteQuestionView
{
    protected override void Subscribe()
    {
        var (game, room) = (GameModel, PhotonModel);
        // Plain events need both the adding and the removing, and the two must name the same
        // event, or the handler stays attached. The room's event objects are passed whole.
        Hear(OnPlayerSet, heard => game.OnPlayerSet += heard, heard => game.OnPlayerSet -= heard);
        Hear(OnCategorySelected, heard => game.OnCategorySelected += heard, heard => game.OnCategorySelected -= heard);
        Hear(OnRandomCategorySelected, heard => game.OnRandomCategorySelected += heard, heard => game.OnRandomCategorySelected -= heard);

        Hear(SelectCategoryEvent, room.SelectCategoryEvent);
        Hear(SetCurrentCategoryDataEvent, room.SetCurrentCategoryDataEvent);
        Hear(SelectRingQuestionEvent, room.SelectRingQuestionEvent);
        Hear(SelectRingCategoryEvent, room.SelectRingCategoryEvent);
        Hear(SetCurrentRingCategoryDataEvent, room.SetCurrentRingCategoryDataEvent);
        Hear(SelectRandomQuestionEvent, room.SelectRandomQuestionEvent);
        Hear(ChooseBoardCategoryEvent, room.ChooseBoardCategoryEvent);
        Hear(SelectRollADiceEvent, room.SelectRollADiceEvent);
        Hear(GameController.SelectBoardType, room.SelectBoardTypeEvent);

        Hear(RollADiceInitialized, heard => DiceModel.OnInitialized += heard, heard => DiceModel.OnInitialized -= heard);
        Hear(RollADiceCompleted, heard => DiceModel.OnRollADiceCompleted += heard, heard => DiceModel.OnRollADiceCompleted -= heard);
        Hear(NewTurnAnimation, heard => newTurnOverlay.OnAnimationCompleted += heard, heard => newTurnOverlay.OnAnimationCompleted -= heard);
    }

    protected override void GoToBackViewEvent()
    {
        // Once for all devices: the side chooses its board anew.
        if (PhotonController.IsHost && PhotonController.IsHostTurn)
            PhotonController.SelectBoardType(Board.Type.None);
        ResetSpaces();
        // A pinch zooms to these cells, so an old offer must not outlast the turn's way back.
        lastAvailableCells = null;
        SegueBack.Perform();
    }

    protected override void SendTurnStartedEvent(bool isFinalRound)
    {
        // Set before the segue, so that the next screen finds the flag in place when it appears.
        GameController.SetFinalRound(isFinalRound);
        (CurrentPlayer.IsSelectedRingQuestion ? SegueToSelectRingCategory : SegueBack).Perform();
    }

    protected override void SendCloseTimesUpViewEvent()
    {
        ResetSpaces();
        base.SendCloseTimesUpViewEvent();
    }

    protected override void OnHostPlayerUpdatedEvent(bool isHostLost, bool isGameStart)
    {
        UpdateDice();
        diceAnimations.Reset();
        // UpdateDice only redraws the die and the message. If the host was lost while the side had
        // to move, the spaces are offered again here; the printed board has none to offer.
        if (isHostLost && CurrentPlayer.IsMomentActiveOnBoard && BoardType is not Board.Type.Physical)
            GetPossibleMoves();
    }

    private void OnJoinedRoomSuccessEvent(string roomName) => ResetPlayers();
}
