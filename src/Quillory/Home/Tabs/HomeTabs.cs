using Quillory.Data;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>The screens that the tab menu leads to. A tab without one isn't shown.</summary>
public sealed class HomeTabs : Dictionary<TabMenu.Tab, UIView>;
