using Quillory.Engine.Nodes;

namespace Quillory.Play;

internal static class PodiumNames
{
    /// <summary>Still read from the other side of the room.</summary>
    private const float Legible = 44;

    /// <summary>Gives the names the largest size that suits all of them, and shows them then. An endless name is smaller than the others rather than making all tiny.</summary>
    public static void ShowInOneSize(float most, List<Text> names, float least = Legible)
    {
        if (names.Count == 0)
            return;
        names.ForEach(name => name.MaxSize = most);
        names[0].AtEndOfFrame(() =>
        {
            var size = MathF.Max(least, MathF.Min(most, names.Min(name => name.FittedSize)));
            names.ForEach(name => (name.MaxSize, name.Alpha) = (size, 1));
        });
    }
}
