using Newtonsoft.Json;

namespace Quillory.Data;

/// <summary>What every reply of the backend has.</summary>
public class ResponseData
{
    [JsonProperty("status")] public string? Status;
}

/// <summary>The regions and the messages for outdated versions.</summary>
public sealed class GeneralUserDataResponse : ResponseData
{
    [JsonProperty("data")] public GeneralUserData ResponseData = new();

    public sealed class GeneralUserData
    {
        [JsonProperty("country")] public List<Region> Regions = [];
        [JsonProperty("version")] public List<VersionMessage> Version = [];
    }

    public sealed class VersionMessage
    {
        [JsonProperty("device")] public string? Device;
        [JsonProperty("gameVersion")] public string? MinimumVersion;
        // The backend has the two keys the other way round.
        [JsonProperty("message")] public string? Title;
        [JsonProperty("heading")] public string? Message;
        public string StoreLink = "";
    }
}
