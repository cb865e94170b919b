using System.Globalization;
using System.Text.RegularExpressions;

namespace Quillory.Shell;

public static partial class Utilities
{
    private static readonly IdnMapping Domains = new();

    // \z: "$" would also take an address with a line feed behind it.
    [GeneratedRegex(@"^[^@\s]+@[^@\s]+\.[^@\s]+\z", RegexOptions.IgnoreCase, matchTimeoutMilliseconds: 250)]
    private static partial Regex Email();

    public static bool IsValidEmail(string? text)
    {
        if (string.IsNullOrWhiteSpace(text))
            return false;
        try
        {
            var domain = text.IndexOf('@') + 1;
            return domain > 0 && domain < text.Length && Email().IsMatch(text[..domain] + Domains.GetAscii(text[domain..]));
        }
        catch (Exception e) when (e is ArgumentException or RegexMatchTimeoutException)
        {
            return false;
        }
    }

    /// <summary>A day of the years 1900 to 2099 as "dd/MM/yyyy". None is fine, too: nobody has to give it.</summary>
    public static bool IsValidDOB(string? text) =>
        string.IsNullOrEmpty(text)
        || DateTime.TryParseExact(text, "dd/MM/yyyy", CultureInfo.InvariantCulture, DateTimeStyles.None, out var day) && day.Year is >= 1900 and <= 2099;
}
