using Quillory.Backend;
using Quillory.Engine.Drawing;
using Quillory.Engine.Scenes;

namespace Quillory.Questions;

/// <summary>Gives the cells their pictures, and frees them when a game starts: nobody needs them then.</summary>
public sealed class ThumbnailsController : SceneObject
{
    private readonly ThumbnailsModel model;
    private readonly IRunningGame gameModel;

    public ThumbnailsController(ThumbnailsModel model, IRunningGame gameModel)
    {
        (this.model, this.gameModel) = (model, gameModel);
        gameModel.OnGameStarted += model.ClearCache;
    }

    /// <inheritdoc cref="ThumbnailsModel.GetThumbnailImage"/>
    public void GetThumbnailImage(string address, string? timeStamp, Action<PixelPicture> onLoaded) =>
        model.GetThumbnailImage(address, timeStamp, onLoaded);

    protected override void OnDestroyed() => gameModel.OnGameStarted -= model.ClearCache;
}
