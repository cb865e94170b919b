/*
 * Shows one side of the lobby as a podium with name, genius and a status line. The constructor
 * builds the nodes, Init fills them from a Player, and SetState, called by the lobby after each
 * reading of the seats, switches the status line. Spinner and animation react only to a change of
 * state, so repeated calls do no harm to what is running.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Shell;

namespace Quillory.Play;

/// <summary>A side in the lobby: its genius on a podium with its name, and whether another device plays for it.</summary>
public sealed class UIReadyPlayerCell : ListCell<Player>
{
    public enum State
    {
        /// <summary>Played on the host's device, so far.</summary>
        Free,

        /// <summary>Somebody is choosing it on another device.</summary>
        Connecting,

        /// <summary>
        /// Another device has taken the side; LobbySeats.Of gives this precedence over a choice
        /// still under way.
        /// </summary>
        Ready,
    }

    /// <summary>
    /// Also the size PlayGameView starts from when it fits all names to one size, so cell and lobby
    /// agree on the upper limit.
    /// </summary>
    public const float LargestName = 68;
    private const float PodiumHeight = 330, SpinTime = 2;

    private readonly PodiumGenius genius;
    private readonly Image RemoteConnectingSpinner, RemoteConnectedIcon;
    private readonly Label playerStaus;
    private readonly Row status;
    private Player? playerData;
    /// <summary>
    /// Kept so that the endless turning can be stopped when the state changes.
    /// </summary>
    private Tween? spinner;

    public UIReadyPlayerCell()
    {
        var icons = Scene.Get<PictureLibrary>();
        Pivot = new(0.5f, 0);
        Add(new Spotlight { Alpha = 0.45f }.Fill(-20, -120, -20, PodiumHeight - 30));
        Add(new PodiumBlock().High(PodiumHeight).Across(0).With(
            new Box { Colour = Palette.Paper, Radius = 30 }.High(180).Across(1, 22, 22, -PodiumBlock.Step - 12).With(
                PlayerName = new Text(new TextStyle(FontFace.Heading, 600, LargestName, Palette.Ink) { LineHeight = 1.02f })
                    { IsPlain = true, MinSize = 30, MaxSize = LargestName, MaxLines = 3, Alpha = 0 }.Fill(16, 6, 16, 6)),
            status = new Row(10,
                RemoteConnectedIcon = new Image(icons.Icon("check")) { Tint = Palette.Right }.Size(48, 48),
                RemoteConnectingSpinner = new Image(icons.Icon("refresh")) { Tint = Palette.Soft }.Size(44, 44),
                playerStaus = new Label(Fonts.Label) { Wraps = false }).High(60).Across(0, 10, 10, 12)));
        genius = Add(new PodiumGenius().Fill(28, 0, 28, PodiumHeight - 24));
        // CurrentState is already Free by default, so this only hides the status line and sets its
        // term; no tween or animation starts.
        SetState(State.Free);
    }

    public Text PlayerName { get; }
    /// <summary>
    /// Gives 0 until Init has run.
    /// </summary>
    public int GetPlayerId => playerData?.UserId ?? 0;
    public State CurrentState { get; private set; }

    public override void Init(Player data)
    {
        playerData = data;
        PlayerName.Value = data.Name;
        genius.Load(data.CharacterName, "Idle");
    }

    public void SetState(State state)
    {
        // Compared before CurrentState is overwritten, or no change would ever be noticed.
        var isNew = CurrentState != state;
        CurrentState = state;
        status.IsShown = state != State.Free;
        RemoteConnectedIcon.IsShown = state == State.Ready;
        RemoteConnectingSpinner.IsShown = state == State.Connecting;
        playerStaus.Term = state switch { State.Free => "", State.Connecting => Constants.PLAYER_STATUS_CONNECTING, State.Ready => Constants.PLAYER_STATUS_READY };
        if (!isNew)
            return;
        // The loop has no end of its own, so it is killed, and the picture set upright, before a
        // new one may begin.
        spinner?.Kill();
        RemoteConnectingSpinner.Rotation = 0;
        // One full turn of -360 takes SpinTime, 2, at even speed, so the repeats join without a
        // jerk.
        if (state == State.Connecting)
            spinner = RemoteConnectingSpinner.RotateTo(-360, SpinTime).Ease(Ease.Linear).Loop(-1);
        // Played on becoming ready, not each time the seats are read again.
        if (state == State.Ready)
            genius.Play("Selected1");
    }

    public void DestroyGenius() => genius.DestroyGenius();
}
