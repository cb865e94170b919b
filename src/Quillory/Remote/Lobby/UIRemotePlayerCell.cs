/*
 * Shows one side as a podium with figure, name and light, and turns a tap into a choice. Init
 * brings in the player, and SetState alone derives the look and the readiness for taps from the
 * state. A tap changes the state at once and then raises OnSelected. The lobby answers by blocking
 * its cells and later sets the state that the room's picks call for, which may differ from the
 * tapped one.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Play;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Remote;

/// <summary>A side of the host's game on its podium, to be taken by a tap.</summary>
public sealed class UIRemotePlayerCell : ListCell<Player>, IPointerClickHandler, IPointerDownHandler, IPointerUpHandler, IPointerExitHandler
{
    /// <summary>
    /// Taken is the value 0 and so the state of a cell before its first SetState. The constructor's
    /// call with ToSelect therefore counts as a change.
    /// </summary>
    public enum State
    {
        /// <summary>Another device plays for it, or is choosing it.</summary>
        Taken,

        ToSelect,

        /// <summary>Chosen on this device.</summary>
        Selected,
    }

    public const float LargestName = 65;
    private const float PodiumHeight = 330, PressTime = 0.09f;
    private static readonly SKColor Invitation = new(179, 179, 179);

    private readonly PodiumBlock podium;
    private readonly PodiumGenius genius;
    private readonly Spotlight light;
    private readonly Image tick;
    private readonly Label SelectText;
    private readonly Row choice;
    /// <summary>
    /// Null until Init. Until then GetPlayerId gives 0, and a click would hand on a null player.
    /// </summary>
    private Player? playerData;

    public UIRemotePlayerCell(bool isTeam)
    {
        var icons = Scene.Get<PictureLibrary>();
        Pivot = new(0.5f, 0);
        (CatchesTaps, PointerShape, FadesAsOne) = (true, Engine.Scenes.PointerShape.Hand, true);
        light = Add(new Spotlight().Fill(-20, -120, -20, PodiumHeight - 30));
        podium = Add(new PodiumBlock().High(PodiumHeight).Across(0));
        podium.With(
            new Box { Colour = Palette.Paper, Radius = 30 }.High(180).Across(1, 22, 22, -PodiumBlock.Step - 12).With(
                PlayerName = new Text(new TextStyle(FontFace.Heading, 600, LargestName, Palette.Ink) { LineHeight = 1.02f })
                    { IsPlain = true, MinSize = 30, MaxSize = LargestName, MaxLines = 3, Alpha = 0 }.Fill(16, 6, 16, 6)),
            choice = new Row(6,
                tick = new Image(icons.Icon("check")) { Tint = Palette.White }.Size(42, 42),
                SelectText = new Label(Fonts.Label with { Size = 40 }, isTeam ? "Online.TapToChooseTeam" : "Online.TapToChoose") { Wraps = false, MinSize = 30, MaxSize = 40 }).High(64).Across(0, 16, 16, 10));
        genius = Add(new PodiumGenius().Fill(28, 0, 28, PodiumHeight - 24));
        // Comes last because SetState touches the podium, figure, light, tick and text made above.
        SetState(State.ToSelect);
    }

    /// <summary>After a tap has changed the state.</summary>
    public event Action<Player, UIRemotePlayerCell>? OnSelected;

    public Text PlayerName { get; }
    public int GetPlayerId => playerData?.UserId ?? 0;
    public State CurrentState { get; private set; }

    public override void Init(Player data)
    {
        playerData = data;
        Name = data.Name;
        PlayerName.Value = data.Name;
        genius.Load(data.CharacterName, "Idle");
        SetState(State.ToSelect);
    }

    /// <summary>
    /// Sets the look with each call, which also undoes BlockClickEvent. The figure's animation
    /// starts only on a real change, or each message from the room would start it afresh.
    /// </summary>
    public void SetState(State state)
    {
        var isNew = CurrentState != state;
        CurrentState = state;
        var (isTaken, isSelected) = (state is State.Taken, state is State.Selected);
        (Alpha, TakesTaps) = (isTaken ? 0.5f : 1, !isTaken);
        (podium.IsFirst, genius.IsDark, light.Alpha) = (isSelected, isTaken, isSelected ? 1 : isTaken ? 0 : 0.35f);
        (choice.IsShown, tick.IsShown, SelectText.Colour) = (!isTaken, isSelected, isSelected ? Palette.White : Invitation);
        if (isNew)
            genius.Play(isSelected ? "Selected1" : "Idle");
    }

    /// <summary>Until the next state.</summary>
    public void BlockClickEvent() => TakesTaps = false;

    /// <summary>
    /// Switches between ToSelect and Selected before it raises the event, so listeners read the new
    /// state. The pointer isn't read, which lets stages pass null.
    /// </summary>
    public void OnPointerClick(PointerEvent pointer)
    {
        SetState(CurrentState is State.ToSelect ? State.Selected : State.ToSelect);
        OnSelected?.Invoke(playerData!, this);
    }

    public void OnPointerDown(PointerEvent pointer) => ScaleTo(0.96f, PressTime);
    public void OnPointerUp(PointerEvent pointer) => ScaleTo(1, PressTime);
    /// <summary>
    /// A finger that slides off before it lifts would otherwise leave the cell at 0.96 of its size.
    /// </summary>
    public void OnPointerExit(PointerEvent pointer) => ScaleTo(1, PressTime);
}
