using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;

namespace Quillory.Shell;

/// <summary>Lays out rectangles again once the frame is done, in their order.</summary>
public sealed class UILayoutRebuilder(Node owner, params List<Node> rects)
{
    public Routine UpdateLayout() => owner.AtEndOfFrame(() => rects.ForEach(rect => rect.LayoutNow()));
}
