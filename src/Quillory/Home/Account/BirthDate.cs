using System.Globalization;

namespace Quillory.Home;

/// <summary>What three fields say about a date of birth: which of them can be, and the date once all can.</summary>
internal readonly record struct BirthDate(bool IsValidDay, bool IsValidMonth, bool IsValidYear, DateOnly? Date)
{
    private const int OldestYear = 1900;

    public static BirthDate Read(string? day, string? month, string? year, DateTime now)
    {
        var isDay = TryRead(day, 1, 31, out var d);
        var isMonth = TryRead(month, 1, 12, out var m);
        var isYear = TryRead(year, OldestYear, now.Year, out var y);
        if (!isDay || !isMonth || !isYear)
            return new(isDay, isMonth, isYear, null);
        // The 30th of February, or a day that is still to come.
        if (d > DateTime.DaysInMonth(y, m) || new DateOnly(y, m, d) > DateOnly.FromDateTime(now))
            return new(false, true, true, null);
        return new(true, true, true, new DateOnly(y, m, d));
    }

    private static bool TryRead(string? text, int least, int most, out int number) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out number) && number >= least && number <= most;
}
