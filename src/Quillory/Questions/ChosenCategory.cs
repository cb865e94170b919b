using Newtonsoft.Json;
using Quillory.Data;
using Quillory.Engine.Scenes;

namespace Quillory.Questions;

/// <summary>The turn's category on its way from the host to every device.</summary>
internal static class ChosenCategory
{
    public static string Pack(CategoryData category, string ringColor = "", bool isRandom = false) =>
        Serialization.SerializeObject(new SendCategoryData(category, Serialization.SerializeObject(category.CategoryColor), ringColor, isRandom));

    /// <summary>Null when it can't be read, which the log then tells.</summary>
    public static SendCategoryData? Read(string json, Log log)
    {
        try
        {
            var data = Serialization.DeserializeObject<SendCategoryData>(json);
            data.Category.CategoryColor = Serialization.DeserializeObject<Rgba>(data.CategoryColor);
            return data;
        }
        catch (Exception fault) when (fault is JsonException or NullReferenceException)
        {
            log.Error($"The host's category can't be read: {fault.Message}");
            return null;
        }
    }
}
