using Quillory.Data;

namespace Quillory.Questions;

internal static class UsedAssists
{
    /// <summary>The order in which every side has its assists.</summary>
    public static readonly string[] Types = [Constants.ASSIST_EXTRA_TIME, Constants.ASSIST_SKIP, Constants.ASSIST_HALFHALF];

    /// <summary>Notes that the current side has used an assist on its question, as the host tells it.</summary>
    /// <param name="amount">What is left.</param>
    public static void UseAssist(this GameData game, string type, int amount)
    {
        game.CurrentPlayer.Assists[Array.IndexOf(Types, type)].Amount = amount;
        game.CurrentQuestion?.Assists[type] = true;
    }
}
