using Quillory.Engine.Scenes;

namespace Quillory.Bonuses;

/// <summary>What the leaderboard between rounds calls for its title.</summary>
public sealed class PostRoundMessagesController(PostRoundMessagesModel model) : SceneObject
{
    public void GetPostRoundMessage(Action<string>? onMessage) => model.GetPostRoundMessage(onMessage);
}
