using Quillory.Backend;
using Quillory.Engine.Scenes;
using Quillory.Home;
using Quillory.Online;
using Quillory.Play;

namespace Quillory.Finale;

/// <summary>Puts the end of a game into the scene, which must hold the game, its room and the account: the final round, and the golden question that may follow a won one.</summary>
public static class FinaleModels
{
    public static (FinalRoundModel FinalRound, GoldenQuestionModel Golden) AddTo(Scene scene)
    {
        using var running = scene.Enter();
        var (api, room, reconnect) = (scene.Get<ApiModel>(), scene.Get<PhotonModel>(), scene.Get<ReconnectModel>());
        var finalRound = scene.Add(new FinalRoundModel(room, scene.Get<GameModel>(), reconnect));
        scene.Add<IReturningFinalRound>(scene.Add(new FinalRoundController(finalRound, room)));

        var golden = scene.Add(new GoldenQuestionModel(api, scene.Get<GameRegistrationModel>(), room, reconnect));
        scene.Add(new GoldenQuestionController(golden));
        scene.Add(new ClaimPrizeController(scene.Add(new ClaimPrizeModel(api, golden, scene.Get<IDeviceFacts>()))));
        scene.Add<IGoldenOffer>(golden);
        scene.Add<IReturningGoldenQuestion>(golden);
        return (finalRound, golden);
    }
}
