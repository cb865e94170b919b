using Quillory.Engine.Scenes;
using Quillory.Online;
using Quillory.Play;

namespace Quillory.Bonuses;

/// <summary>Puts the bonus games into the scene, which must hold the game and its room. A new game joins here and in <see cref="BonusScreens"/>.</summary>
public static class BonusModels
{
    public static BoostsModel AddTo(Scene scene)
    {
        using var running = scene.Enter();
        var (room, game, reconnect, controller) = (scene.Get<PhotonModel>(), scene.Get<GameModel>(), scene.Get<ReconnectModel>(), scene.Get<PhotonController>());
        // In this order the testers' choices count.
        scene.Add(new SpinWheelController(scene.Add(new SpinWheelModel(room, game, reconnect)), game, controller));
        scene.Add(new BonusJackpotController(scene.Add(new BonusJackpotModel(room, game, reconnect)), game, controller));
        scene.Add(new QuizBombController(scene.Add(new QuizBombModel(room, game, reconnect)), game, controller));
        scene.Add(new PitfallController(scene.Add(new PitfallModel(room, game, reconnect)), game, controller));
        scene.Add(new PointsGrabController(scene.Add(new PointsGrabModel(room, game, reconnect)), game, controller));
        var boosts = scene.Add(new BoostsModel([.. scene.All<IBonusModel>()]));
        scene.Add(new BoostsController(boosts, game, reconnect));
        return boosts;
    }
}
