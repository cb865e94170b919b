/*
 * Maps configuration JSON: version gates, switches per region and platform, the home screen's
 * layout, videos and links. The types only hold data, apart from one completeness check. A
 * nullable field stays null when the JSON lacks its key, and a field with an initializer keeps
 * that value. The home screen's settings nest: the config holds a layout, and the layout holds one
 * entry per slot.
 */
using Newtonsoft.Json;

namespace Quillory.Data;

/// <summary>The version below which a platform's app must be updated.</summary>
public sealed class VersionGate
{
    [JsonProperty("device")] public string? Device;
    [JsonProperty("gameVersion")] public string? GameVersion;
    /// <summary>The one that counts.</summary>
    [JsonProperty("gameVersionNew")] public string? GameVersionNew;
    [JsonProperty("message")] public string? Message;
    [JsonProperty("heading")] public string? Heading;
    [JsonProperty("status")] public int Status;
    /// <summary>Store page that the prompt opens.</summary>
    [JsonProperty("updateLink")] public string? UpdateLink;
}

public sealed class RegionConfig
{
    [JsonProperty("id")] public int Id;
    [JsonProperty("name")] public string? Name;
    /// <summary>The region's code, such as "UK".</summary>
    [JsonProperty("language")] public string? Language;
    [JsonProperty("status")] public int Status;
    /// <summary>Help for users without an account.</summary>
    [JsonProperty("unregisteredHelpLink")] public string? UnregisteredHelpLink;
    /// <summary>
    /// False when the key is absent, so a region has to switch it on explicitly.
    /// </summary>
    [JsonProperty("rateAppUseAmazonStore")] public bool RateAppUseAmazonStore;
    /// <summary>The game's record goes to the backend after every round, too.</summary>
    [JsonProperty("enableSaveRoundGameDetails")] public bool EnableSaveRoundGameDetails;
}

public sealed class PlatformConfig
{
    /// <summary>
    /// Text here, while a region's id is a number, so comparing the two needs a conversion.
    /// </summary>
    [JsonProperty("id")] public string Id = "";
    [JsonProperty("rateAppUseAmazonStore")] public bool RateAppUseAmazonStore;
    /// <summary>
    /// Uses the same key as the region's switch but is a separate value: setting one leaves the
    /// other as it was.
    /// </summary>
    [JsonProperty("enableSaveRoundGameDetails")] public bool EnableSaveRoundGameDetails;
}

public sealed class HomeViewConfig
{
    /// <summary>Web page where the board game is sold.</summary>
    [JsonProperty("buyGameUrl")] public string? BuyGameUrl;
    [JsonProperty("buyGameButton")] public string? BuyGameButton;
    /// <summary>
    /// Read from the key "registered", which differs from the field's name; renaming the field is
    /// harmless to the JSON, changing the key is not.
    /// </summary>
    [JsonProperty("registered")] public HomeViewLayout RegisterLayout = new();
}

public sealed class HomeViewLayout
{
    /// <summary>
    /// Like the other slots, it starts as an empty entry, so a layout without this key still gives
    /// an object, with null image, text and link.
    /// </summary>
    [JsonProperty("banner")] public HomeViewData Banner = new();
    [JsonProperty("buttonLeft")] public HomeViewData ButtonLeft = new();
    [JsonProperty("buttonMiddle")] public HomeViewData ButtonMiddle = new();
    [JsonProperty("buttonRight")] public HomeViewData ButtonRight = new();
}

public sealed class HomeViewData
{
    [JsonProperty("image")] public string? Image;
    [JsonProperty("text")] public string? Text;
    [JsonProperty("link")] public string? Link;
}

public sealed class IntroConfig
{
    [JsonProperty("video")] public string? Video;
}

public sealed class GameConfig
{
    [JsonProperty("video")] public string? Video;
}

public sealed class GameSetupConfig
{
    [JsonProperty("video")] public string? Video;
}

public sealed class HowToPlayConfig
{
    [JsonProperty("video")] public string? Video;
    [JsonProperty("name")] public string? Name;
    [JsonProperty("image")] public string? Image;
    [JsonProperty("id")] public string? Id;

    /// <summary>
    /// True only when video, name and image are all neither null nor empty; Id is not checked. An
    /// entry with a video and a name but the image "" is therefore invalid. It is worked out on
    /// each read, so it follows later changes to the fields.
    /// </summary>
    [JsonIgnore] public bool IsValid => Video is { Length: > 0 } && Name is { Length: > 0 } && Image is { Length: > 0 };
}

public sealed class ReviewConfig
{
    [JsonProperty("reviewUrl")] public string? ReviewUrl;
}

public sealed class RegistrationConfig
{
    /// <summary>Path of the user agreement: {0} stands for the region's code, {1} for the version.</summary>
    [JsonProperty("agreementBaseUrl")] public string AgreementBaseUrl = "";
    /// <summary>
    /// Fills {1} in the path: a base of "terms/{0}/{1}" with "UK" and "3" gives "terms/UK/3".
    /// </summary>
    [JsonProperty("agreementVersion")] public string AgreementVersion = "";
}

public sealed class WhatsNewConfig
{
    [JsonProperty("url")] public string? Url;
}

/// <summary>
/// Has the same key as WhatsNewConfig, so JSON meant for one also reads as the other without an
/// error; the caller must choose the right type.
/// </summary>
public sealed class InstructionConfig
{
    [JsonProperty("url")] public string? Url;
}
