using Quillory.Engine.Nodes;
using Quillory.Shell.Widgets;

namespace Quillory.Play;

internal static class PodiumNames
{
    /// <summary>Gives the names the largest size that suits all of them, and shows them then.</summary>
    public static void ShowInOneSize(float most, List<Text> names)
    {
        if (names.Count == 0)
            return;
        var sizes = new TextSizeUpdater(most, names);
        sizes.ResetFontSize();
        sizes.UpdateFontSize();
        names[0].AtEndOfFrame(() => names.ForEach(name => name.Alpha = 1));
    }
}
