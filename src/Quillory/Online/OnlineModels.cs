using Quillory.Data.Rooms;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;

namespace Quillory.Online;

/// <summary>Puts the device's side of the rooms together.</summary>
public static class OnlineModels
{
    /// <param name="connection">Without one the device has a room service of its own, which nobody else reaches.</param>
    /// <param name="deviceId">Names the device to the others; the same in every run.</param>
    public static PhotonModel AddTo(Scene scene, IRoomConnection? connection, OnlineSettings settings, string deviceId)
    {
        using var running = scene.Enter();
        connection = scene.Add(connection ?? new LocalRoomConnection(scene, new RoomService(), deviceId));
        var client = scene.Add(new RoomClient(connection));
        var model = scene.Add(new PhotonModel(client, scene.Get<SettingsStore>(), deviceId));
        scene.Add(new PhotonController(model, settings.SupportPage));
        return model;
    }
}
