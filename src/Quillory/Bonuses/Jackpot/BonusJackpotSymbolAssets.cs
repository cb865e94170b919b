using Quillory.Engine.Drawing;

namespace Quillory.Bonuses;

/// <summary>The pictures of the symbols that the settings may name.</summary>
public static class BonusJackpotSymbolAssets
{
    private static readonly HashSet<string> Known = ["bell", "heart", "star", "gift", "crown"];

    /// <returns>None for an unknown symbol.</returns>
    public static Picture? Sprite(PictureLibrary pictures, string? id) => id is not null && Known.Contains(id) ? pictures[$"jackpot/{id}.svg"] : null;
}
