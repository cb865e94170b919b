/*
 * Checks which kind of remark PostRoundMessagesModel picks for given scores, and about whom. Each
 * row writes its scores into the three players of a GameTable, asks for the message and looks for
 * it among the localised texts of the expected kind.
 */
using Quillory.Bonuses;
using Quillory.Data;

namespace Quillory.Tests.Play;

public sealed class PostRoundMessagesTests
{
    /// <summary>
    /// Short names for the lists of terms, as used by the first word of each expected result.
    /// </summary>
    private static readonly Dictionary<string, IReadOnlyList<string>> Cases = new()
    {
        ["tie"] = Constants.Post_Round_Message_CaseTie,
        ["large"] = Constants.Post_Round_Message_CaseTie_Win_LargeMargin,
        ["slim"] = Constants.Post_Round_Message_CaseTie_Win_SlimMargin,
        ["behind"] = Constants.Post_Round_Message_Case_FallingBehind,
    };

    [Theory]
    [InlineData(Game.Type.Points, "100 40 20", "large Ada")]
    [InlineData(Game.Type.Points, "25 100 50", "slim Ben")]
    [InlineData(Game.Type.Points, "100 50 30", "behind Cleo")]
    [InlineData(Game.Type.Points, "0 0 -50", "behind Cleo")]
    [InlineData(Game.Type.Points, "0 0 0", "tie")]
    [InlineData(Game.Type.Standard, "1 4 0", "large Ben")]
    [InlineData(Game.Type.Standard, "3 1 0", "slim Ada")]
    [InlineData(Game.Type.Standard, "2 0 0", "slim Ada")]
    [InlineData(Game.Type.Standard, "2 2 0", "behind Cleo")]
    [InlineData(Game.Type.Standard, "0 3 0", "large Ben")]
    [InlineData(Game.Type.Standard, "2 2 2", "tie")]
    public void The_remark_suits_the_scores(Game.Type type, string scores, string expected)
    {
        using var table = new GameTable(change: game => game.GameType = type);
        foreach (var (player, score) in table.Game.Players.Zip(scores.Split(' ').Select(int.Parse)))
        {
            player.CollectedPoints = score;
            // The same number gives the points and, by its last digit, the rings. In the row "25
            // 100 50" Ada gets five rings and the others none, yet Ben is expected, so rings must
            // not count in a Points game. Max keeps a negative remainder from reaching Range,
            // which would throw.
            player.CollectedRings = [.. Enumerable.Range(0, Math.Max(0, score % 10)).Select(_ => new Ring())];
        }
        var message = "";
        table.Host.Do(() => new PostRoundMessagesModel(table.Model).GetPostRoundMessage(text => message = text));
        var texts = table.Host.Scene.Get<Quillory.Engine.Files.Localisation>();
        // "large Ada" splits into the kind "large" and the name list ["Ada"], while "tie" leaves
        // the list empty.
        var (kind, name) = expected.Split(' ') is [var only, .. var rest] ? (only, rest) : ("", []);
        // A kind has several texts and any of them passes. With a name, the text must begin with
        // it, as in "Ada - " and the remark.
        Assert.Contains(message, Cases[kind].Select(term => name is [var player] ? $"{player} - {texts.Text(term)}" : texts.Text(term)));
    }
}
