using Quillory.Data;

namespace Quillory.Rings;

public sealed partial class SelectRingQuestionView
{
    protected override void Subscribe()
    {
        var (game, room) = (GameModel, PhotonModel);
        game.OnPlayerSet += OnPlayerSet;
        game.OnCategorySelected += OnCategorySelected;

        room.SelectRingCategoryEvent += SelectRingCategoryEvent;
        room.SetCurrentRingCategoryDataEvent += SetCurrentRingCategoryDataEvent;
        room.MoveToVirtualBoardEvent += SegueToSelectRemoteQuestionView.Perform;


        newTurnOverlay.OnAnimationCompleted += NewTurnAnimation;
    }

    protected override void Unsubscribe()
    {
        var (game, room) = (GameModel, PhotonModel);
        game.OnPlayerSet -= OnPlayerSet;
        game.OnCategorySelected -= OnCategorySelected;

        room.SelectRingCategoryEvent -= SelectRingCategoryEvent;
        room.SetCurrentRingCategoryDataEvent -= SetCurrentRingCategoryDataEvent;
        room.MoveToVirtualBoardEvent -= SegueToSelectRemoteQuestionView.Perform;


        newTurnOverlay.OnAnimationCompleted -= NewTurnAnimation;
    }

    // What the host has decided, on every device.

    protected override void SendTurnStartedEvent(bool isFinalRound)
    {
        GameController.SetFinalRound(isFinalRound);
        if (GameController.IsSelectedRingQuestion)
            BeginAgain(viewCanvasGroup);
        else
            SegueBack.Perform();
    }

    protected override void GoToBackViewEvent() =>
        (GameController.GetPlayerSelectBoardType() is Board.Type.Virtual ? SegueToSelectRemoteQuestionView : SegueBack).Perform();
}
