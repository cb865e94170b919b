/*
 * Builds the card that slides no further than its own scale: an hourglass on the left and a
 * two-line message beside it, kept as fields because the other half sets the message's term
 * whenever the view appears and pops the card in.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Questions;

public sealed partial class NotYourTurnView
{
    private Node card = null!;
    private Label message = null!;

    protected override Node Layout() => new Node(
        card = new Box { Colour = Palette.Paper, Radius = 64, Shadow = new(Palette.Shadow, 60, 26) }.Size(1240, 330).With(
            new Image { Picture = Scene.Get<PictureLibrary>().Icon("hourglass"), Tint = Palette.Accent }.Size(170, 170).At(0, 0.5f, 80),
            message = new Label(Fonts.PaperHead) { Align = TextAlign.Left, MinSize = 44, MaxSize = 76, MaxLines = 2 }.Fill(310, 40, 80, 40)));
}
