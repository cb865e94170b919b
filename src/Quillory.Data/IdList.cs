using System.Globalization;

namespace Quillory.Data;

/// <summary>Ids as the backend lists them: in one text, separated by commas.</summary>
public static class IdList
{
    /// <summary>The ids in their order; what is no number is left out.</summary>
    public static List<int> Read(string? text)
    {
        var ids = new List<int>();
        foreach (var piece in (text ?? "").Split(','))
            if (TryReadId(piece, out var id))
                ids.Add(id);
        return ids;
    }

    /// <summary>One id for every piece, 0 for what is no number.</summary>
    public static int[] ReadAll(IEnumerable<string?> pieces) => [.. pieces.Select(piece => TryReadId(piece, out var id) ? id : 0)];

    private static bool TryReadId(string? piece, out int id) =>
        int.TryParse(piece, NumberStyles.Integer, CultureInfo.InvariantCulture, out id);
}
