using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Play;
using Quillory.Shell;

namespace Quillory.Bonuses;

/// <summary>Finds a remark on how the sides stand after a round.</summary>
public sealed class PostRoundMessagesModel(GameModel GameModel) : SceneObject, IModel
{
    private const double LargeShare = 30, SlimShare = 20;
    private const int LargeLead = 2;

    public void Init(Action<IModel> onCompleted, Action<IModel, string> onFailed) => onCompleted(this);

    public void GetPostRoundMessage(Action<string>? onMessage)
    {
        var game = GameModel.GameData!;
        int Score(Player player) => Ranking.Score(game, player);
        if (game.Players.Select(Score).Distinct().Count() <= 1)
        {
            onMessage?.Invoke(OneOf(Constants.Post_Round_Message_CaseTie));
            return;
        }
        var ranked = game.Players.OrderByDescending(Score).ToList();
        var best = Score(ranked[0]);
        // Against all others together: who is far ahead could take on the whole table.
        var margin = best - ranked.Skip(1).Sum(Score);
        var (isLarge, isSlim) = game.GameType == Game.Type.Points
            ? (margin * 100.0 / best >= LargeShare, margin * 100.0 / best > SlimShare)
            : (margin > LargeLead, margin == LargeLead);
        // Points can be lost, too: two who share the lead may seem far ahead of a third one in debt.
        if (Score(ranked[1]) == best)
            isLarge = isSlim = false;
        var (player, terms) = isLarge ? (ranked[0], Constants.Post_Round_Message_CaseTie_Win_LargeMargin)
            : isSlim ? (ranked[0], Constants.Post_Round_Message_CaseTie_Win_SlimMargin)
            : (ranked[^1], Constants.Post_Round_Message_Case_FallingBehind);
        onMessage?.Invoke($"{player.Name} - {OneOf(terms)}");
    }

    private string OneOf(IReadOnlyList<string> terms) => Scene.Get<Localisation>().Text(terms[Scene.Random.Next(terms.Count)]);
}
