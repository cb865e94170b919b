/*
 * Draws one strength or weakness as a tinted icon beside a term. The constructor fixes icon and
 * colour for the cell, and Init only exchanges the term, so the same cell can be given other data.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Setup;

/// <summary>Something that a genius is good at, or not; the data is its term.</summary>
public sealed class UIAttribute : ListCell<string>
{
    private readonly Label attribute;

    public UIAttribute(string icon, SKColor colour) => Add(new Row(20,
        new Image(Scene.Get<PictureLibrary>().Icon(icon)) { Tint = colour }.Size(48, 48),
        (attribute = new Label(Fonts.PaperText) { Align = TextAlign.Left, MaxLines = 2, MinSize = 32, MaxSize = 44 }).Grows()) { Stretches = false });

    public override void Init(string data) => attribute.Term = data;

    /// <summary>
    /// The height stays 64 however long the term is; only the width follows the list.
    /// </summary>
    protected override System.Numerics.Vector2 MeasureContent(float maxWidth) => new(maxWidth, 64);
}
