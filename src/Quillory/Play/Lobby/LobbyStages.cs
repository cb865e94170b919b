/*
 * Puts the lobby into ready-made situations, each a stage that goes through Open: sample sides are
 * built and altered, the models added, the room filled, and only then is the view shown, so it
 * finds everything in place when it appears.
 */
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Online;
using Quillory.Setup;
using Quillory.Shell;

namespace Quillory.Play;

internal static class LobbyStages
{
    private static void Open(Scene scene, int sides, Action<List<Player>>? change = null, Action<PhotonModel>? room = null)
    {
        var game = new SampleGame(scene, sides);
        change?.Invoke(game.Data.Players);
        SetupModels.AddTo(scene);
        room?.Invoke(scene.Get<PhotonModel>());
        scene.Show(new PlayGameView(), scene.Add(new PopupOverlayView()));
    }

    [Stage] static void Six(Scene scene) => Open(scene, 6);
    [Stage] static void Two(Scene scene) => Open(scene, 2);
    [Stage] static void Four(Scene scene) => Open(scene, 4);

    [Stage] static void LongNames(Scene scene)
    {
        scene.Get<Localisation>().CurrentLanguage = "DE";
        Open(scene, 6, sides =>
        {
            sides[1].Name = "WWWWWWWWWWWWWWWWWW";
            sides[3].Name = "Die Unschlagbaren";
        });
    }

    [Stage] static void OthersJoin(Scene scene) => Open(scene, 5, room: room =>
    {
        room.SetRemotePlayers([2, 4], "tablet");
        // The keys here are places counted from 0, not sides' ids as in the call above, so "4"
        // means the last of the five cells.
        room.SetPhotonRoomCustomProperties(PhotonData.selectedPlayers, "{\"4\":\"phone\"}");
        scene.AdvanceBy(0.2);
    });
}
