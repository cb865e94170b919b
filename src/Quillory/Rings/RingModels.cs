using Quillory.Engine.Scenes;
using Quillory.Online;
using Quillory.Play;

namespace Quillory.Rings;

/// <summary>Puts the ring questions into the scene, which must hold the game and its room.</summary>
public static class RingModels
{
    public static RingsModel AddTo(Scene scene)
    {
        using var running = scene.Enter();
        var (room, game, reconnect, controller) = (scene.Get<PhotonModel>(), scene.Get<GameModel>(), scene.Get<ReconnectModel>(), scene.Get<PhotonController>());
        var multipleText = scene.Add(new RingMultipleChoiceTextModel(room, game, reconnect));
        var single = scene.Add(new RingSingleChoiceTextModel(room, game, reconnect));
        var images = scene.Add(new RingMultipleChoiceImagesModel(room, game, reconnect));
        var slider = scene.Add(new RingSliderRangeModel(room, game, reconnect));
        var order = scene.Add(new RingDragAndOrderModel(room, game, reconnect));
        var match = scene.Add(new RingDragAndMatchModel(room, game, reconnect));
        scene.Add(new RingMultipleChoiceTextController(multipleText, game, controller));
        scene.Add(new RingSingleChoiceTextController(single, game, controller));
        scene.Add(new RingMultipleChoiceImagesController(images, game, controller));
        scene.Add(new RingSliderRangeController(slider, game, controller));
        scene.Add(new RingDragAndOrderController(order, game, controller));
        scene.Add(new RingDragAndMatchController(match, game, controller));
        var rings = scene.Add(new RingsModel(game, [multipleText, single, images, slider, order, match]));
        var facade = scene.Add(new RingsController(rings, room));
        scene.Add<IReturningRings>(facade);
        return rings;
    }
}
