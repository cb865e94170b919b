using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;

namespace Quillory.Home;

/// <summary>How many letters are new, behind the name of where they lie.</summary>
public sealed class UIUnreadCounter(TextStyle style) : Text(style)
{
    public void SetUnread(int count) => Value = $"({count})";
}
