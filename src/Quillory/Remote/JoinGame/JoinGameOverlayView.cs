using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Online;
using Quillory.Play;
using Quillory.Shell;

namespace Quillory.Remote;

/// <summary>Slides up over a home and takes the code of a game that another device hosts. The home beneath leads on once the device is in the room.</summary>
public partial class JoinGameOverlayView : UIView
{
    private const int LongestInput = 200;

    private readonly UISegue segueClose;
    private readonly RoomServiceWait roomService;
    private bool isOpen;

    public JoinGameOverlayView()
    {
        segueClose = new UISegue(this) { transitionType = UISegue.TransitionType.dismiss, animatedTransition = false };
        roomService = new RoomServiceWait(this);
    }

    /// <summary>Explains where the code comes from, for those who haven't found it. Without it the tip is all there is.</summary>
    public Action? ShowInstructions { get; set; }

    private PhotonModel Rooms => Scene.Get<PhotonModel>();
    private PhotonController Room => Scene.Get<PhotonController>();
    private ProductMetrics Metrics => Scene.Get<AnalyticsModel>().ProductMetrics;

    protected override void Built()
    {
        inputField.OnValueChanged += ValidateJoinInput;
        inputField.OnSubmit += _ =>
        {
            if (buttonJoin.IsActive)
                ButtonJoinTapped();
        };
    }

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        Hear(Joined, heard => Rooms.OnJoinedRoomSuccessEvent += heard, heard => Rooms.OnJoinedRoomSuccessEvent -= heard);
        Hear(JoinFailed, heard => Rooms.OnJoinedRoomFailedEvent += heard, heard => Rooms.OnJoinedRoomFailedEvent -= heard);
        isOpen = true;
        inputFieldContentToggle.Init(Audio);
        inputField.Value = "";
        buttonJoin.IsActive = false;
        sheet.SlideIn();
    }

    public override void ViewAppeared()
    {
        base.ViewAppeared();
        inputField.Activate();
    }

    protected override void Left()
    {
        roomService.Cancel();
        inputField.Deactivate();
    }

    // The code

    /// <summary>A code comes as people type and paste it: in capitals, with blanks around it, with the marks of a message.</summary>
    private void ValidateJoinInput(string input)
    {
        var code = JoinCode.Clean(input);
        if (code != input)
        {
            var caret = inputField.Caret;
            // Comes back here with the clean code.
            inputField.Value = code;
            inputField.Caret = Math.Min(caret, code.Length);
            return;
        }
        buttonJoin.IsActive = JoinCode.IsComplete(code);
    }

    public virtual void ButtonJoinTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        Metrics.LogJoinRoomAttempted(inputField.Value);
        JoinRoom();
    }

    private void JoinRoom() => roomService.Proceed(() =>
    {
        if (inputField.Value is not { Length: > 0 } code)
            return;
        Scene.Get<LoadingView>().Show();
        Room.JoinRoom(code);
    });

    private void Joined(string roomName)
    {
        Metrics.LogJoinRoomSucceeded(roomName, Scene.Get<GameModel>().GameData);
        Hide();
    }

    private void JoinFailed(int code, string message)
    {
        Metrics.LogJoinRoomFailed(inputField.Value, code, message);
        inputField.Value = "";
        // The home tells of all others.
        if (code == PhotonModel.UnknownGame)
        {
            Scene.Get<LoadingView>().Hide();
            Scene.Get<IAlerts>().Tell(Constants.TERM_UNABLE_TO_JOIN_GAME, Constants.CHECK_GAME_CODE);
        }
        Visit.Run(TypeAgain());
    }

    /// <summary>Once the alert has been read: its answer takes the keys from whatever has them before.</summary>
    private IEnumerable<Wait> TypeAgain()
    {
        yield return Wait.Until(() => !Scene.Get<ModalView>().IsVisible);
        inputField.Activate();
    }

    public void ButtonCantFindJoinCodeTapped() =>
        Scene.Get<PopupOverlayView>().ShowTooltip(TooltipConstants.CANT_FIND_JOIN_GAME, TooltipConstants.CANT_FIND_JOIN_GAME_TIP, _ =>
        {
            PlaySound(Constants.SFX_BUTTONTAP);
            if (ShowInstructions is not { } show)
                return;
            isOpen = false;
            segueClose.Perform();
            show();
        });

    // Away

    public void ButtonCloseTapped()
    {
        // Whoever has given up must not find himself in a game later.
        if (isOpen && !Room.IsRoomCreated)
            Room.StopJoining();
        Hide();
    }

    private void Hide()
    {
        if (!isOpen)
            return;
        isOpen = false;
        InputActive = false;
        sheet.SlideOut(segueClose.Perform);
    }
}
