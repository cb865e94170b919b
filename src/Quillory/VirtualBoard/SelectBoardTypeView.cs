/*
 * Holds a side's choice of board until it is confirmed, then sends it through PhotonController.
 * Each appearance goes back to the virtual board and listens for room events that end the
 * question, which lead to Hide. Confirming puts up the loading cover, starts a timer, closes the
 * screen and only then sends the choice. The flag isClosing is shared by both ways out, so the
 * closing segue runs once per appearance.
 */
using Quillory.Data;
using Quillory.Online;
using Quillory.Shell;
using Timer = Quillory.Engine.Scenes.Timer;

namespace Quillory.VirtualBoard;

/// <summary>Asks a side once on which board it plays. The host tells everybody, and the screen below takes it from there.</summary>
public sealed partial class SelectBoardTypeView : UIView
{
    /// <summary>Seconds that the host has to answer.</summary>
    private const float Patience = 3;

    private readonly UISegue segueClose;
    private Timer? reset;
    private bool isClosing;

    public SelectBoardTypeView() => segueClose = new UISegue(this) { transitionType = UISegue.TransitionType.dismiss };

    public Board.Type Type { get; private set; } = Board.Type.Virtual;

    private PhotonModel PhotonModel => Scene.Get<PhotonModel>();

    protected override void Built()
    {
        physicalBoard.OnToggleSet += () => Choose(physicalBoard, virtualBoard, Board.Type.Physical);
        virtualBoard.OnToggleSet += () => Choose(virtualBoard, physicalBoard, Board.Type.Virtual);
    }

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        isClosing = false;
        physicalBoard.Init(false);
        virtualBoard.Init(true);
        Type = Board.Type.Virtual;
        SetConfirmButtonState(true);
        Hear(Hide, heard => PhotonModel.OnLeftRoomSuccessEvent += heard, heard => PhotonModel.OnLeftRoomSuccessEvent -= heard);
        Hear(OnServerDisconnected, heard => PhotonModel.OnServerDisconnected += heard, heard => PhotonModel.OnServerDisconnected -= heard);
        Hear(OnHostPlayerUpdated, heard => PhotonModel.OnHostPlayerUpdatedEvent += heard, heard => PhotonModel.OnHostPlayerUpdatedEvent -= heard);
        Hear(Hide, PhotonModel.MoveToVirtualBoardEvent);
        Hear(Hide, PhotonModel.MoveToRingQuestionEvent);
        Hear(OnCategoryChosen, PhotonModel.SetCurrentCategoryDataEvent);
    }

    private void OnServerDisconnected(DisconnectCause cause) => Hide();
    private void OnCategoryChosen(string json) => Hide();

    private void OnHostPlayerUpdated(bool hostChanged, bool isGameStart)
    {
        if (hostChanged)
            Hide();
    }

    private void Choose(UIBoardTypeButton chosen, UIBoardTypeButton other, Board.Type type)
    {
        if (!chosen.IsOn)
            PlaySound(Constants.SFX_BUTTONTAP);
        // The two cards exclude each other only through this call, and Type has to follow them,
        // since it is what a confirm sends.
        other.SetState(false);
        SetConfirmButtonState(true);
        Type = type;
    }

    public void SetConfirmButtonState(bool enabled) => confirmButton.IsActive = enabled;

    public void ButtonConfirmTapped()
    {
        if (isClosing)
            return;
        Scene.Get<LoadingView>().Show();
        PlaySound(Constants.SFX_BUTTONTAP);
        reset?.Cancel();
        // Lifts the loading cover after 3 seconds if no answer has done so. The earlier timer is
        // cancelled first, or it could end the new cover too soon.
        reset = After(Patience, Reset);
        // The host's answer may arrive within the call, and closes this screen's cover.
        Close();
        Scene.Get<PhotonController>().SelectBoardType(Type);
    }

    public void Hide()
    {
        // Reset comes first and without a condition: after a confirm isClosing is already set, so
        // Close returns at once, yet the timer and the cover still have to go.
        Reset();
        Close();
    }

    private void Close()
    {
        if (isClosing)
            return;
        // Set before the segue starts, so that a second event, such as a disconnect followed by
        // leaving the room, can't perform it again.
        isClosing = true;
        segueClose.Perform();
    }

    public void Reset()
    {
        reset?.Cancel();
        Scene.Get<LoadingView>().Hide();
    }
}
