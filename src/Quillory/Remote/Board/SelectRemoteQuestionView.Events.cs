/*
 * Connects the remote question board to the game, the room, the dice and the new-turn overlay, and
 * handles the events that reset the board or lead away from it. Subscribe and Unsubscribe mirror
 * each other: a handler added in one has to be removed in the other, or it would be called again
 * after the view has let go, and twice after the next Subscribe. The overrides below clear the
 * board's state before they perform a segue.
 */
using Quillory.Data;
using Quillory.Shell.Video;

namespace Quillory.Remote;

public sealed partial class SelectRemoteQuestionView
{
    protected override void Subscribe()
    {
        var (game, room) = (GameModel, PhotonModel);
        game.OnPlayerSet += OnPlayerSet;
        game.OnCategorySelected += OnCategorySelected;
        game.OnRandomCategorySelected += OnRandomCategorySelected;

        room.SelectCategoryEvent += SelectCategoryEvent;
        room.SetCurrentCategoryDataEvent += SetCurrentCategoryDataEvent;
        room.SelectRingQuestionEvent += SelectRingQuestionEvent;
        room.SelectRingCategoryEvent += SelectRingCategoryEvent;
        room.SetCurrentRingCategoryDataEvent += SetCurrentRingCategoryDataEvent;
        room.SelectRandomQuestionEvent += SelectRandomQuestionEvent;
        room.ChooseBoardCategoryEvent += ChooseBoardCategoryEvent;
        room.SelectRollADiceEvent += SelectRollADiceEvent;
        // The handler belongs to GameController, not to this view. Delegates are equal by target
        // and method, so the removal works only if the property still gives the same object then.
        room.SelectBoardTypeEvent += GameController.SelectBoardType;

        DiceModel.OnInitialized += RollADiceInitialized;
        DiceModel.OnRollADiceCompleted += RollADiceCompleted;
        newTurnOverlay.OnAnimationCompleted += NewTurnAnimation;
    }

    protected override void Unsubscribe()
    {
        var (game, room) = (GameModel, PhotonModel);
        game.OnPlayerSet -= OnPlayerSet;
        game.OnCategorySelected -= OnCategorySelected;
        game.OnRandomCategorySelected -= OnRandomCategorySelected;

        room.SelectCategoryEvent -= SelectCategoryEvent;
        room.SetCurrentCategoryDataEvent -= SetCurrentCategoryDataEvent;
        room.SelectRingQuestionEvent -= SelectRingQuestionEvent;
        room.SelectRingCategoryEvent -= SelectRingCategoryEvent;
        room.SetCurrentRingCategoryDataEvent -= SetCurrentRingCategoryDataEvent;
        room.SelectRandomQuestionEvent -= SelectRandomQuestionEvent;
        room.ChooseBoardCategoryEvent -= ChooseBoardCategoryEvent;
        room.SelectRollADiceEvent -= SelectRollADiceEvent;
        room.SelectBoardTypeEvent -= GameController.SelectBoardType;

        DiceModel.OnInitialized -= RollADiceInitialized;
        DiceModel.OnRollADiceCompleted -= RollADiceCompleted;
        newTurnOverlay.OnAnimationCompleted -= NewTurnAnimation;
    }

    protected override void GoToBackViewEvent()
    {
        // Once for all devices: the side chooses its board anew.
        if (PhotonController.IsHost && PhotonController.IsHostTurn)
            PhotonController.SelectBoardType(Board.Type.None);
        // These steps run on each device that gets the event, whereas the board type is reset only
        // where the condition above holds.
        ResetSpaces();
        lastAvailableCells = null;
        SegueBack.Perform();
    }

    protected override void SendTurnStartedEvent(bool isFinalRound)
    {
        // The final round is set before the segue, so the next view can rely on it when it
        // appears. A player with a ring question goes on to the ring categories, any other goes
        // back.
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
        BackButton.IsShown = false;
        // The dice have just been reset, so when the host is lost in the midst of a player's move,
        // the possible moves are worked out anew. The physical board is left out.
        if (isHostLost && CurrentPlayer.IsMomentActiveOnBoard && BoardType is not Board.Type.Physical)
            GetPossibleMoves();
    }

    private void OnJoinedRoomSuccessEvent(string roomName) => ResetPlayers();

}
