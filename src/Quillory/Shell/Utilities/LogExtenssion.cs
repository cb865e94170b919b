using Quillory.Data;

namespace Quillory.Shell;

public static class LogExtenssion
{
    /// <summary>Marks a line of the log, so that the lines of one activity stand out.</summary>
    public static string Colored(this string message, Rgba colour) =>
        $"<color=#{colour.R:X2}{colour.G:X2}{colour.B:X2}{colour.A:X2}>{message}</color>";
}
