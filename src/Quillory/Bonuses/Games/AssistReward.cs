using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Online;
using Quillory.Play;

namespace Quillory.Bonuses;

internal static class AssistReward
{
    /// <summary>Host: gives the won assists to the side whose turn it is, and tells everybody.</summary>
    public static void Give(Scene scene, string reward)
    {
        var game = scene.Get<GameController>();
        game.AddRewardedAssists(Rewards.GetRewardQuantity(reward), () =>
        {
            game.SaveGame();
            Tell(scene);
        });
    }

    public static void Tell(Scene scene)
    {
        if (scene.Get<GameModel>().GameData?.CurrentPlayer is { } player)
            scene.Get<PhotonController>().SendUpdatedAssists(player);
    }
}
