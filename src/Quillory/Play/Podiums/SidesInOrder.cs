using Newtonsoft.Json;
using Quillory.Data;
using Quillory.Engine.Scenes;

namespace Quillory.Play;

/// <summary>A ranking as the host tells it: the sides' ids, best first.</summary>
internal static class SidesInOrder
{
    public static List<int> Read(string json, Log log)
    {
        try
        {
            return Serialization.DeserializeObject<List<int>>(json) ?? [];
        }
        catch (JsonException)
        {
            log.Error("The ranking can't be read");
            return [];
        }
    }

    /// <summary>Ids that the game doesn't know are left out.</summary>
    public static List<Player> Of(List<int> ids, GameData game) =>
        [.. ids.Select(id => game.Players.Find(side => side.UserId == id)).OfType<Player>()];
}
