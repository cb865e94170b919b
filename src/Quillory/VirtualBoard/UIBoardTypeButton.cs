/*
 * Builds a card that can be chosen: a header with the title, the given drawing, a line of
 * explanation, and over them a frame with a tick. SetState is the one place that writes IsOn, and
 * it sets the header, title and frame to match; the constructor, Init and a tap go through it.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.VirtualBoard;

/// <summary>One of the two boards to play on.</summary>
public sealed class UIBoardTypeButton : UIButton, IChoice
{
    private const float HeaderHeight = 150;

    private readonly Box header, selectedFrame;
    private readonly Label title;

    /// <param name="drawing">Shows the board.</param>
    public UIBoardTypeButton(string term, string whyTerm, Node drawing)
    {
        Name = term;
        var card = Add(new Box { Colour = Palette.Paper, Radius = 56, Shadow = new(Palette.Shadow, 40, 18) });
        card.Add(new Node(
            header = new Box().High(HeaderHeight).Across(1).With(title = new Label(Fonts.Head, term) { MaxLines = 1, MinSize = 40, MaxSize = 72 }.Fill(30, 10, 30, 10)),
            drawing.Fill(0, HeaderHeight, 0, 150),
            new Label(Fonts.PaperText, whyTerm) { Colour = Palette.InkSoft, MaxLines = 2, MinSize = 34, MaxSize = 46 }.High(130).Across(0, 40, 40, 8))
            { Clips = true, ClipRadius = 56 });
        // Reaches 8 beyond the card on each side, hence the radius of 56 + 8. It is added beside
        // the card's content, not into it, because that node clips.
        selectedFrame = Add(new Box { Colour = default, Border = 16, BorderColour = Palette.Accent, Radius = 64 }.Fill(-8, -8, -8, -8).With(
            new Box { Colour = Palette.AccentLight, ColourBelow = Palette.Accent, Border = 7, BorderColour = Palette.Paper, Radius = 56 }
                .Size(112, 112).CentredAt(1, 1, -40, -40).With(new Image(Scene.Get<PictureLibrary>().Icon("check")) { Tint = Palette.White }.Fill(20, 20, 20, 20))));
        SetState(false);
    }

    public bool IsOn { get; private set; }
    public bool LeavesEnter => IsOn;

    /// <summary>A tap; <see cref="IsOn"/> is still what it was.</summary>
    public event Action? OnToggleSet;

    public void Init(bool isOn) => SetState(isOn);

    public void SetState(bool isOn)
    {
        IsOn = isOn;
        header.Colour = isOn ? Palette.Accent : Palette.PaperShade;
        title.Colour = isOn ? Palette.White : Palette.Ink;
        selectedFrame.IsShown = isOn;
    }

    public override void OnPointerClick(PointerEvent pointer)
    {
        if (!IsActive)
            return;
        // The state is set after the listeners have run, so one that turns this very button off is
        // overruled. A tap on a button that is already on raises the event again.
        OnToggleSet?.Invoke();
        SetState(true);
    }
}
