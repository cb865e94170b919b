using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;

namespace Quillory.Shell;

/// <summary>One question of a form: its name above, its field below, and beside the name what is wrong with the answer.</summary>
public sealed class FormField : Node
{
    private const float NameHeight = 58;
    private readonly Label hint;
    private readonly Box mark;

    public FormField(string term, string hintTerm, Node field)
    {
        PreferredHeight = NameHeight + 112;
        Add(new Row(20,
            new Label(Fonts.FormName, term) { Align = TextAlign.Left, MaxLines = 1 },
            hint = new Label(Fonts.FormHint, hintTerm) { Align = TextAlign.Right, MaxLines = 1, MinSize = 26, MaxSize = Fonts.FormHint.Size, Grow = 1 })
            { Padding = new(8, 0), Align = Align.Start }.High(NameHeight).Across(1));
        Add(field.Fill(top: NameHeight));
        // Around the field, whatever that shows itself.
        mark = Add(new Box { Colour = default, Border = 6, BorderColour = Palette.Wrong, Radius = 28, TakesTaps = false }.Fill(top: NameHeight));
        HasHint = false;
    }

    /// <summary>The look of all text fields in forms.</summary>
    public static TextField Input(int limit, TextContent content = TextContent.Text) =>
        new(Fonts.Input) { CharacterLimit = limit, Content = content, BorderColour = Palette.FieldEdge, FocusColour = Palette.Accent, Padding = new(32, 22) };

    public string HintTerm { get => hint.Term; set => hint.Term = value; }

    public bool HasHint
    {
        get => hint.IsShown;
        set => hint.IsShown = mark.IsShown = value;
    }
}
