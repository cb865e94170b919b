/*
 * Draws a free place as a see-through box with a plus and a few words, and runs the given action
 * on a tap, whether or not IsFirst has made it the bright one.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>A free place at the table: a tap fills it.</summary>
public sealed class EmptySideCard : UIButton
{
    private readonly Box plus;
    private readonly Label words;

    public EmptySideCard(string term, Action add) : base(add)
    {
        Name = "EmptyPlace";
        PreferredWidth = SideCard.Width;
        Add(new Box { Colour = Palette.Card.WithAlpha(0x90), Radius = 56, Border = 6, BorderColour = Palette.CardEdge }.With(
            new Column(36,
                plus = new Box { Radius = 90 }.Size(180, 180).With(new Image(Scene.Get<PictureLibrary>().Icon("plus")) { Tint = Palette.White }.Size(96, 96)),
                words = new Label(Fonts.Button, term) { MaxLines = 2 }) { Padding = new(30) }));
    }

    /// <summary>Only the first free place says so; the others just wait.</summary>
    public bool IsFirst
    {
        set
        {
            (plus.Colour, plus.ColourBelow) = value ? (Palette.AccentLight, Palette.Accent) : (Palette.CardEdge, Palette.CardEdge);
            plus.Alpha = value ? 1 : 0.5f;
            // Made clear instead of hidden, so that the words keep their room in the column and
            // the plus stands at the same height on all free places.
            words.Alpha = value ? 1 : 0;
        }
    }
}
