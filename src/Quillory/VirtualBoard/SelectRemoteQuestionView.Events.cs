using Quillory.Data;
using Quillory.Online;
using Quillory.Play;

namespace Quillory.VirtualBoard;

public sealed partial class SelectRemoteQuestionView
{
    protected override void Subscribe()
    {
        var (game, room) = (GameModel, PhotonModel);
        Hear(OnPlayerSet, heard => game.OnPlayerSet += heard, heard => game.OnPlayerSet -= heard);
        Hear(OnCategorySelected, heard => game.OnCategorySelected += heard, heard => game.OnCategorySelected -= heard);
        Hear(OnRandomCategorySelected, heard => game.OnRandomCategorySelected += heard, heard => game.OnRandomCategorySelected -= heard);

        Hear(SelectCategoryEvent, heard => room.SelectCategoryEvent += heard, heard => room.SelectCategoryEvent -= heard);
        Hear(SetCurrentCategoryDataEvent, heard => room.SetCurrentCategoryDataEvent += heard, heard => room.SetCurrentCategoryDataEvent -= heard);
        Hear(SelectRingQuestionEvent, heard => room.SelectRingQuestionEvent += heard, heard => room.SelectRingQuestionEvent -= heard);
        Hear(SelectRingCategoryEvent, heard => room.SelectRingCategoryEvent += heard, heard => room.SelectRingCategoryEvent -= heard);
        Hear(SetCurrentRingCategoryDataEvent, heard => room.SetCurrentRingCategoryDataEvent += heard, heard => room.SetCurrentRingCategoryDataEvent -= heard);
        Hear(SelectRandomQuestionEvent, heard => room.SelectRandomQuestionEvent += heard, heard => room.SelectRandomQuestionEvent -= heard);
        Hear(ChooseBoardCategoryEvent, heard => room.ChooseBoardCategoryEvent += heard, heard => room.ChooseBoardCategoryEvent -= heard);
        Hear(SelectRollADiceEvent, heard => room.SelectRollADiceEvent += heard, heard => room.SelectRollADiceEvent -= heard);
        Hear(GameController.SelectBoardType, heard => room.SelectBoardTypeEvent += heard, heard => room.SelectBoardTypeEvent -= heard);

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
        lastAvailableCells = null;
        SegueBack.Perform();
    }

    protected override void SendTurnStartedEvent(bool isFinalRound)
    {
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
        if (isHostLost && CurrentPlayer.IsMomentActiveOnBoard && BoardType is not Board.Type.Physical)
            GetPossibleMoves();
    }

    private void OnJoinedRoomSuccessEvent(string roomName) => ResetPlayers();
}
