using Newtonsoft.Json;

namespace Quillory.Data;

public static class TabMenu
{
    /// <summary>The tabs of the home menu.</summary>
    public enum Tab { NONE, HOME, GENIUSES, PLAYERS, WAYS_TO_PLAY, SHOP, INTRO, INSTRUCTIONS, HELP }
}

public sealed class ButtonData
{
    public string? TermKey;
    public string? Text;
}

/// <summary>A side's footer during a game; the pictures are the drawing layer's.</summary>
public sealed class UserFooterData
{
    public string? UserName;
    [JsonIgnore] public List<object?>? PlayersPictures;
    [JsonIgnore] public object? Character;
    public int EarnedRings;
}

public sealed class CollectibleData
{
    [JsonProperty("collection_name")] public string? CollectionName;
    [JsonProperty("item_number")] public int ItemNumber;
    [JsonProperty("collection_items_count")] public int CollectionItemCount;
}
