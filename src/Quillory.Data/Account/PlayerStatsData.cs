using Newtonsoft.Json;

namespace Quillory.Data;

/// <summary>The statistics of a saved player or team.</summary>
public sealed class PlayerStatsData
{
    [JsonProperty("gamePlayed")] public int GamePlayed;
    [JsonProperty("profilePic")] public string? ProfilePicture;
    [JsonProperty("wins")] public int Wins;
    [JsonProperty("userName")] public string? UserName;
    [JsonProperty("user_id")] public int UserId;
    [JsonProperty("questionAskedCount")] public int QuestionsAskedCount;
    [JsonProperty("questionCorrect")] public int QuestionCorrect;
    [JsonProperty("user_child_id")] public int UserChildId;
    /// <summary>A team's members.</summary>
    [JsonProperty("playerList")] public List<PlayerData>? Players;
    [JsonProperty("category")] public List<string>? Category;
    [JsonProperty("age")] public string? Age;
    [JsonProperty("teamId")] public int TeamId;
    /// <summary>Place in the league table.</summary>
    [JsonIgnore] public int Position;
    [JsonIgnore] public string? DisplayName;

    /// <summary>Whole percent of right answers; an exact half goes to the even neighbour.</summary>
    [JsonIgnore]
    public float CorrectAnswersRate =>
        QuestionsAskedCount <= 0 ? 0 : MathF.Round((float)QuestionCorrect / QuestionsAskedCount * 100);

    /// <summary>Storage paths of the pictures there are: the members', or the player's own.</summary>
    public List<string> GetProfilePictures()
    {
        IEnumerable<string?> paths = Players is null ? [ProfilePicture] : Players.Select(player => player.ProfilePicturePath);
        return [.. paths.OfType<string>().Where(path => path.Length > 0)];
    }
}
