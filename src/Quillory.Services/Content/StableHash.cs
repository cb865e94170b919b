using System.Text;

namespace Quillory.Services.Content;

/// <summary>A positive number for a text, the same on every machine and in every run.</summary>
internal static class StableHash
{
    public static int Of(string text)
    {
        var hash = 2166136261u;
        foreach (var part in Encoding.UTF8.GetBytes(text)) hash = (hash ^ part) * 16777619;
        // The last letters alone would hardly move the upper half, which sorting looks at first.
        hash = (hash ^ (hash >> 16)) * 0x85ebca6b;
        hash = (hash ^ (hash >> 13)) * 0xc2b2ae35;
        return (int)((hash ^ (hash >> 16)) & int.MaxValue);
    }
}
