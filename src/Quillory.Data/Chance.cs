namespace Quillory.Data;

/// <summary>Where the records draw their random numbers.</summary>
public static class Chance
{
    /// <summary>The game sets this once to its current scene's numbers, so that a seeded game can be played again.</summary>
    public static Func<int, int> Below { get; set; } = Random.Shared.Next;

    internal static T OneOf<T>(IReadOnlyList<T> items) => items[Below(items.Count)];
}
