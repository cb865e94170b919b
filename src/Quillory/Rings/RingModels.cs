using Quillory.Engine.Scenes;
using Quillory.Online;
using Quillory.Play;

namespace Quillory.Rings;

/// <summary>Puts the ring questions into the scene, which must hold the game and its room. A new kind joins here and in <see cref="RingScreens"/>.</summary>
public static class RingModels
{
    public static RingsModel AddTo(Scene scene)
    {
        using var running = scene.Enter();
        var (room, game, reconnect, controller) = (scene.Get<PhotonModel>(), scene.Get<GameModel>(), scene.Get<ReconnectModel>(), scene.Get<PhotonController>());
        // In this order the testers' choices count.
        scene.Add(new RingMultipleChoiceTextController(scene.Add(new RingMultipleChoiceTextModel(room, game, reconnect)), game, controller));
        scene.Add(new RingSingleChoiceTextController(scene.Add(new RingSingleChoiceTextModel(room, game, reconnect)), game, controller));
        scene.Add(new RingMultipleChoiceImagesController(scene.Add(new RingMultipleChoiceImagesModel(room, game, reconnect)), game, controller));
        scene.Add(new RingSliderRangeController(scene.Add(new RingSliderRangeModel(room, game, reconnect)), game, controller));
        scene.Add(new RingDragAndOrderController(scene.Add(new RingDragAndOrderModel(room, game, reconnect)), game, controller));
        scene.Add(new RingDragAndMatchController(scene.Add(new RingDragAndMatchModel(room, game, reconnect)), game, controller));
        var rings = scene.Add(new RingsModel(game, [.. scene.All<IRingQuestionModel>()]));
        var facade = scene.Add(new RingsController(rings, room));
        scene.Add<IReturningRings>(facade);
        return rings;
    }
}
