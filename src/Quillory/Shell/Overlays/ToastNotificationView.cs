/*
 * Shows a short note with an icon, holds it and slides it out again. The public show methods pick
 * text, icon and seconds, and Show restarts the note with them, so a new note replaces the current
 * one instead of queueing. One sequence drives the movement: Show fills it with the way in and the
 * hold, Close starts an empty one, and both let SlideOut add the way out. SetUp builds the nodes
 * that Show relies on and hides the view.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;

namespace Quillory.Shell;

/// <summary>A note that slides in at the top for a few seconds. A tap sends it away.</summary>
public sealed class ToastNotificationView : UIView
{
    private const float Slide = 0.35f;
    /// <summary>
    /// Y of the popup when it is out of sight above the top edge; 0 is its resting place.
    /// </summary>
    private const float hidePos = 230.625f;

    private UIButton popup = null!;
    private Row row = null!;
    private Text label = null!;
    private Image icon = null!;
    private Sequence? sequence;

    public ToastNotificationView() => Depth = 90;

    public static ToastNotificationView Instance => Scene.Current.Get<ToastNotificationView>();

    private Localisation Texts => Scene.Get<Localisation>();

    protected override Node Layout()
    {
        row = new Row(28,
            icon = new Image { Tint = Palette.Accent }.Size(84, 84),
            label = new Text(Fonts.PaperText) { IsPlain = true, MaxLines = 2 })
            { Padding = new(44, 24, 60, 24), FitsWidth = true, FitsHeight = true }.At(0.5f, 1);
        // The size is provisional; Show replaces it with that of the row.
        popup = new UIButton(Close).Size(1100, 160).At(0.5f, 1, 0, hidePos);
        return new Node(popup.With(new Box { Colour = Palette.Paper, Radius = 60, Shadow = new(Palette.Shadow, 40, 16) }.Fill(0, 24, 0, -24).With(row)));
    }

    public override void SetUp()
    {
        Build();
        HideToast();
    }

    public void ShowPlayerConnected() => Show(Texts.Text(Constants.TERM_REMOTE_PLAYER_CONNECTED_DECRIPTION), "player-connected", 2);
    public void ShowPlayerDisconnected() => Show(Texts.Text(Constants.REMOTE_PLAYER_DISCONNECTED), "player-disconnected", 2);
    public void ShowPlayerConnected(string playerName) => Show(WithPlayer(Constants.TERM_REMOTE_PLAYER_CONNECTED, playerName), "player-connected", 2);
    public void ShowPlayerDisconnected(string playerName) => Show(WithPlayer(Constants.TERM_REMOTE_PLAYER_DISCONNECTED, playerName), "player-disconnected", 2);
    public void ShowPlayerMissed(string playerName) => Show(WithPlayer("Online.PlayForThem", playerName), "player-disconnected", 4);
    public void ShowSoundOn() => Show(Texts.Text(Constants.TURN_SOUND_ON), "sound-on", 5);

    /// <summary>
    /// A text without {player} comes back unchanged.
    /// </summary>
    private string WithPlayer(string term, string playerName) => Texts.Text(term).Replace("{player}", playerName);

    /// <summary>
    /// For 2 seconds the note waits 0.1 s, arrives at 0.45 s, starts to leave at 2.45 s and is
    /// hidden at 2.8 s.
    /// </summary>
    private void Show(string text, string picture, float seconds)
    {
        popup.Y = hidePos;
        label.Value = text;
        icon.Picture = Scene.Get<PictureLibrary>().Icon(picture);
        // The size depends on the new text and icon, so the row is laid out again before it is
        // read.
        AtEndOfFrame(() =>
        {
            row.LayoutNow();
            popup.SizeDelta = row.Size;
        });
        ShowItself();
        // The old sequence would otherwise go on moving the popup and hide the new note at its
        // end.
        sequence?.Kill();
        sequence = Sequence()
            .Wait(0.1f)
            .Call(() => PlaySound(Constants.SFX_SLIDE_MENU_IN))
            .Append(popup.MoveYTo(0, Slide).Ease(Ease.OutBack))
            .Wait(seconds);
        SlideOut();
    }

    /// <summary>
    /// The new sequence has no hold, so the popup leaves at once from wherever it is.
    /// </summary>
    private void Close()
    {
        sequence?.Kill();
        sequence = Sequence();
        SlideOut();
    }

    /// <summary>
    /// Appends to the current sequence, so the caller must have set one. The view is hidden when
    /// the popup has left.
    /// </summary>
    private void SlideOut()
    {
        sequence!
            .Call(() => PlaySound(Constants.SFX_SLIDE_MENU_OUT))
            .Append(popup.MoveYTo(hidePos, Slide).Ease(Ease.InCubic));
        sequence.OnComplete(HideItself);
    }

    /// <summary>
    /// Hides without sliding. The sequence is killed first, so that no sound or movement follows.
    /// </summary>
    public void HideToast()
    {
        sequence?.Kill();
        HideItself();
    }
}
