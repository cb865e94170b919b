/*
 * Draws a round question mark that calls the given action when tapped.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>A quiet question mark for those who want to know more.</summary>
public sealed class HelpButton : UIButton
{
    private const float Diameter = 84;

    public HelpButton(string name, Action showTooltip) : base(showTooltip)
    {
        Name = name;
        // Widens the area that reacts beyond what is drawn: 84 plus 14 on either side makes 112.
        TouchPadding = new(14);
        // A radius of half the side turns the square box into a circle.
        Add(new Box { Colour = Palette.PaperShade, Radius = Diameter / 2 }.With(
            new Image(Scene.Get<PictureLibrary>().Icon("help")) { Tint = Palette.InkSoft }.Fill(10, 10, 10, 10)));
        this.Size(Diameter, Diameter);
    }
}
