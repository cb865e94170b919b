using System.Text.RegularExpressions;
using Quillory.Data;

namespace Quillory.Online;

/// <summary>The name of a room, as players tell it each other: "eu_" and five letters.</summary>
public static partial class JoinCode
{
    private const int Letters = 5;
    private const int Shortest = 6;

    public static string New(string region, Random random) =>
        $"{region}_{string.Concat(Enumerable.Range(0, Letters).Select(_ => (char)('a' + random.Next(26))))}";

    /// <summary>What stands before the first underscore; the whole code when there is none.</summary>
    public static string RegionOf(string code) => code.Split('_')[0];

    public static bool IsRegion(string name) => Enum.GetNames<PhotonRegion.RegionCode>().Contains(name.ToUpperInvariant());

    /// <summary>The code in what somebody has typed or pasted.</summary>
    /// <remarks>The underscore reads like a gap, a dash or two underscores: all of them are taken for it.</remarks>
    public static string Clean(string input)
    {
        var code = Gap().Replace(Tag().Replace(input, "").ToLowerInvariant(), "_").Trim('_');
        // While it is typed, the letters come after the gap.
        return IsRegion(code) && Gap().IsMatch(input[^1..]) ? $"{code}_" : code;
    }

    /// <summary>Long enough to be worth trying.</summary>
    public static bool IsComplete(string code) => code.Length >= Shortest;

    [GeneratedRegex(@"[\s_-]+")]
    private static partial Regex Gap();

    [GeneratedRegex("<.*?>")]
    private static partial Regex Tag();
}
