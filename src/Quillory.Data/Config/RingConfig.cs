/*
 * Holds the weights by which ring question types are listed and the video for each id.
 * SortedProbabilities builds a new list at each read, so changing that list leaves Probabilities
 * as it was.
 */
using Newtonsoft.Json;

namespace Quillory.Data;

public sealed class RingConfig
{
    [JsonProperty("probabilities")] public List<RingProbability> Probabilities = [];
    [JsonProperty("videos")] public List<RingVideoConfig> Videos = [];
    [JsonProperty("overrideNormalRingQuestions")] public bool OverrideNormalRingQuestions;

    /// <summary>By rising weight; equal ones keep their order.</summary>
    [JsonIgnore] public List<RingProbability> SortedProbabilities => [.. Probabilities.OrderBy(entry => entry.Probability)];

    /// <summary>
    /// Takes the first entry with exactly this id, case included; null if none matches or its video
    /// is missing.
    /// </summary>
    public string? GetRingVideo(string id) => Videos.Find(video => video.Id == id)?.Video;
}

public sealed class RingProbability
{
    /// <summary>Such as "dragAndOrder"; the questions themselves spell their types differently.</summary>
    [JsonProperty("id")] public string? Id;
    [JsonProperty("probability")] public float Probability;
}

public sealed class RingVideoConfig
{
    [JsonProperty("id")] public string? Id;
    [JsonProperty("video")] public string? Video;
}
