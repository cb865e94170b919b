using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Questions;

/// <summary>A way to a question that is no category: a large picture and a word.</summary>
public sealed class TurnKey : UIButton
{
    private const float Thickness = 16, Round = 56, IconSize = 100, Gap = 24, Side = 30;

    private readonly Text label;

    public TurnKey(string name, string icon, Text label, ButtonLook look, Action onClick) : base(onClick)
    {
        Name = name;
        this.label = label;
        (label.Colour, label.MinSize, label.MaxSize, label.MaxLines) = (look.Ink, 32, 52, 2);
        Add(new Box { Colour = look.Edge, Radius = Round, Shadow = new(Palette.Shadow, 30, 14) });
        Add(new Box { Colour = look.Face, ColourBelow = look.FaceBelow, Radius = Round }.Fill(bottom: Thickness).With(
            new Row(Gap,
                Picture = new Image(Scene.Get<PictureLibrary>().Icon(icon)) { Tint = look.Ink }.Size(IconSize, IconSize),
                label)
                { Padding = new(Side, 12) }));
    }

    public Image Picture { get; }

    /// <summary>The word stands beside its picture, and takes two lines where there is no room for one.</summary>
    protected override void OnResized() => label?.PreferredWidth = MathF.Min(Width - IconSize - Gap - 2 * Side, 420);
}
