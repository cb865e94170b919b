/*
 * Shows one of two alternatives as a card that is pressed, chosen and framed. A tap only raises
 * OnTapped; the card becomes the chosen one when its owner answers with SetState, which shows
 * frame and check mark and plays a short animation. So the two cards cannot drift away from the
 * setup they stand for.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>One of two ways to play: a large card with a moving picture, a name and a few words. The chosen one is framed.</summary>
public sealed class UIGameSetupButton : Node, IChoice, IPointerDownHandler, IPointerUpHandler, IPointerExitHandler
{
    private const float Round = 56;
    private readonly Box card;
    private readonly Box selectedFrame;
    private readonly Node check;
    private bool isOn;

    /// <param name="picture">Fills the card above the words.</param>
    public UIGameSetupButton(string name, string why, Node picture, Action showTooltip)
    {
        (Name, CatchesTaps, PointerShape) = (name, true, Engine.Scenes.PointerShape.Hand);
        var icons = Scene.Get<PictureLibrary>();
        // The radii follow from the distances, so that the curves run parallel: the picture lies
        // 16 inside the card and gets 56 - 16 = 40, the frame lies 12 outside and gets 56 + 12 =
        // 68.
        Add(card = new Box { Colour = Palette.Paper, Radius = Round, Shadow = new(Palette.Shadow, 44, 22) }.With(
            new Column(0,
                new Node { Clips = true, ClipRadius = Round - 16 }.With(picture).Grows(),
                new Column(4,
                    new Label(Fonts.PaperHead, name) { MaxLines = 1, MinSize = 44, MaxSize = 72 },
                    new Label(Fonts.PaperText, why) { MaxLines = 1, MinSize = 38, MaxSize = 52, Colour = Palette.InkSoft })
                    { Padding = new(104, 14, 104, 22) }.High(190)) { Padding = 16 },
            selectedFrame = new Box { Colour = default, Radius = Round + 12, Border = 14, BorderColour = Palette.Accent }.Fill(-12, -12, -12, -12),
            check = new Box { Colour = Palette.Accent, Radius = 54, Border = 8, BorderColour = Palette.Paper, Shadow = new(Palette.Shadow, 16, 6) }.Size(108, 108).CentredAt(1, 1, -34, -34)
                .With(new Image(icons.Icon("check")) { Tint = Palette.White }.Size(60, 60)),
            new HelpButton(name + "?", showTooltip).CentredAt(1, 0, -70, 76)));
        // Nothing is chosen yet, so this hides frame and check mark until the first
        // SetState(true).
        Show();
    }

    public bool LeavesEnter => isOn;

    /// <summary>Tapped while it was not the chosen one.</summary>
    public event Action? OnTapped;

    public void SetState(bool on)
    {
        // The owner calls this with every update of the setup; without this test the chosen card
        // would bounce at each change elsewhere.
        if (isOn == on)
            return;
        isOn = on;
        Show();
        if (!on)
            return;
        // Starts from nothing, so the check mark grows into place.
        check.Scale = default;
        check.ScaleTo(1, 0.3f).Ease(Curves.Button);
        card.Scale = new(0.97f);
        card.ScaleTo(1, 0.3f).Ease(Curves.Popup);
    }

    private void Show() => selectedFrame.IsShown = check.IsShown = isOn;

    public void OnPointerClick(PointerEvent pointer)
    {
        // The chosen card ignores taps: there is no way to choose neither.
        if (!isOn)
            OnTapped?.Invoke();
    }

    public void OnPointerDown(PointerEvent pointer) => card.ScaleTo(0.97f, 0.08f);
    public void OnPointerUp(PointerEvent pointer) => card.ScaleTo(1, 0.15f);
    /// <summary>
    /// A finger that slides off the card must not leave it pressed in.
    /// </summary>
    public void OnPointerExit(PointerEvent pointer) => card.ScaleTo(1, 0.15f);
}
