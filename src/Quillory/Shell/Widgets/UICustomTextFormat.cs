/*
 * Puts a rotate tag and a voffset tag before each character of a text, taking the pairs in turn
 * from a fixed table.
 */
using System.Text;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;

namespace Quillory.Shell;

/// <summary>A word whose letters dance: each is tilted and lifted a little differently.</summary>
public class UICustomTextFormat(TextStyle style) : Text(style)
{
    private static readonly string[] DeformationPattern =
    [
        "<rotate=7><voffset=0.05em>", "<rotate=0><voffset=-0.05em>", "<rotate=2><voffset=0em>", "<rotate=-5><voffset=-0.1em>",
        "<rotate=5><voffset=0.1em>", "<rotate=-5><voffset=-0.05em>", "<rotate=-7><voffset=0em>", "<rotate=0><voffset=-0.1em>",
    ];

    public void Init(string text) => Value = FormattedString(text);

    public static string FormattedString(string text)
    {
        var result = new StringBuilder();
        // The remainder wraps the table of eight, so the ninth character is tilted like the first;
        // spaces use up an entry too. "Hi" begins with rotate=7 before H and rotate=0 before i.
        for (var i = 0; i < text.Length; i++)
            result.Append(DeformationPattern[i % DeformationPattern.Length]).Append(text[i]);
        return result.ToString();
    }
}
