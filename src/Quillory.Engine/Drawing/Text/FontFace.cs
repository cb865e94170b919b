namespace Quillory.Engine.Drawing;

public enum FontFace
{
    /// <summary>Round and heavy: headings, buttons, answers.</summary>
    Heading,

    /// <summary>Running text, with italics.</summary>
    Text,
}
