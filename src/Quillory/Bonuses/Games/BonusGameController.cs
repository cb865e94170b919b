using Quillory.Engine.Scenes;
using Quillory.Online;
using Quillory.Play;

namespace Quillory.Bonuses;

/// <summary>The screens' way to a bonus game: only whoever holds the turn, or the host, gets through.</summary>
public abstract class BonusGameController<TModel>(TModel model, GameModel game, PhotonController room) : SceneObject where TModel : IBonusModel
{
    protected TModel Model => model;

    public void Reset() => model.Reset();

    /// <param name="input">Gets the side whose turn it is.</param>
    protected void Ask(Action<int> input)
    {
        if (room.MayAct())
            input(game.GameData?.CurrentPlayer?.UserId ?? 1);
    }
}
