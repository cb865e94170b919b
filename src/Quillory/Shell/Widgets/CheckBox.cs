/*
 * A tick box and its sentence in a row, sharing one on/off state. A tap on the node arrives in
 * OnPointerClick and a tap on the sentence in OnSentenceTapped; both end in Toggle, except that a
 * tapped link is passed on through OnLinkTapped. IsOn and HasHint each store their value and call
 * Show, which works out the colours and the tick from the two together.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;

namespace Quillory.Shell;

/// <summary>A box to tick, with its sentence. A tap anywhere on the sentence ticks it, too, except on a link.</summary>
public sealed class CheckBox : Node, IChoice
{
    private const float BoxSize = 68;
    private readonly Box box;
    private readonly Image tick;
    private bool isOn;

    public CheckBox(string term, TextStyle style)
    {
        (Name, CatchesTaps, PointerShape) = (term, true, Engine.Scenes.PointerShape.Hand);
        Add(new Row(24,
            box = new Box { Radius = 20, Border = 5 }.Size(BoxSize, BoxSize).With(
                tick = new Image(Scene.Get<PictureLibrary>().Icon("check")) { Tint = Palette.White }.Fill(10, 10, 10, 10)),
            Sentence = new Label(style, term) { Align = TextAlign.Left, MaxLines = 2, MinSize = 30, MaxSize = style.Size, Grow = 1 }));
        PreferredHeight = 88;
        Sentence.OnTapped += OnSentenceTapped;
        // The box is built without colours, so this gives it its unticked look.
        Show();
    }

    public Label Sentence { get; }
    public bool LeavesEnter => true;

    /// <summary>Around the box: the form needs it ticked.</summary>
    public bool HasHint
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    /// <summary>Setting it tells nobody.</summary>
    public bool IsOn
    {
        get => isOn;
        set
        {
            isOn = value;
            Show();
        }
    }

    /// <summary>The user has changed it.</summary>
    public event Action<bool>? OnToggled;

    public event Action<string>? OnLinkTapped;

    public void Toggle()
    {
        // Goes through the property, so the look is already right when the handlers of OnToggled
        // run.
        IsOn = !IsOn;
        OnToggled?.Invoke(isOn);
    }

    public void OnPointerClick(PointerEvent pointer) => Toggle();

    private void OnSentenceTapped(string? link)
    {
        if (link is null)
            Toggle();
        else
            OnLinkTapped?.Invoke(link);
    }

    private void Show()
    {
        box.Colour = isOn ? Palette.Accent : Palette.White;
        // The hint outranks the tick: a ticked box keeps the Wrong edge until HasHint is set to
        // false, which ticking doesn't do.
        box.BorderColour = HasHint ? Palette.Wrong : isOn ? Palette.Accent : Palette.FieldEdge;
        tick.IsShown = isOn;
    }
}
