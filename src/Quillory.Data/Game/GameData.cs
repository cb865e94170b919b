using Newtonsoft.Json;

namespace Quillory.Data;

/// <summary>The whole state of one game. The host changes it; every other device holds a copy.</summary>
/// <remarks>
/// The pools of questions stay on their device, so that a save and the room's copy stay small.
/// </remarks>
public sealed class GameData
{
    /// <summary>The backend's id, 0 until the game is registered.</summary>
    public int GameId;
    public Players.Type PlayersType;
    public Game.Type GameType;
    public TurnTime.Type TurnTimeType = TurnTime.Type.Fast;
    /// <summary>Rings that a side must hold to play the final round.</summary>
    public int TargetedRings;
    /// <summary>Seconds left of the turn.</summary>
    public int TurnTimer;
    public bool IsBonusesActive = true;
    public int RoundsPlayed;
    /// <summary>Seconds the game has run.</summary>
    public int TimePlayed;
    /// <summary>The sides in turn order; null until the set-up is complete.</summary>
    public List<Player> Players = null!;
    /// <summary>The six chosen categories, then the catalogue's pitfall and random ones; null until chosen.</summary>
    public List<CategoryData> Categories = null!;
    /// <summary>Colour chosen for the current ring question.</summary>
    public Ring? SelectedRing;
    public CategoryData? CurrentCategory;
    public QuestionData? CurrentQuestion;
    /// <summary>On the current question, or on the turn after it. Up to date on the host alone.</summary>
    public Verdict? Verdict;
    /// <summary>The boost before the question was given this turn.</summary>
    public bool PreQuestionBonus;
    /// <summary>A bonus game gave a move to a ring question.</summary>
    public bool GoToRingBonus;
    public string DataVersion = "2";
    /// <summary>Percent of right answers that the current question gets everywhere; -1 while unknown.</summary>
    public int questionCorrectnessData = -1;
    /// <summary>Per category name: not yet asked.</summary>
    [JsonIgnore] public Dictionary<string, List<QuestionData>>? UnansweredQuestions;
    /// <summary>Per category name: taken out of play.</summary>
    [JsonIgnore] public Dictionary<string, List<QuestionData>>? SpentQuestions;
    /// <summary>Per category name: asked and answered.</summary>
    [JsonIgnore] public Dictionary<string, List<QuestionData>>? AnsweredQuestions;
    [JsonIgnore] public List<QuestionData>? UnansweredFinalRoundQuestions;
    public List<CategoryAgeData> CategoryAge = [];
    [JsonIgnore] public List<QuestionData> SpentFinalRoundQuestions = [];
    /// <summary>Per category name: ids already asked, separated by commas as the backend gives them.</summary>
    public Dictionary<string, string> SpentQuestionsList = [];
    public bool IsFinalRound;
    /// <summary>The record of the ended game has reached the backend.</summary>
    public bool IsDataSavedToServer;
    public string? SessionToken;
    /// <summary>JSON of the golden question's configuration, taken when the game ends.</summary>
    public string? GoldenQuestionConfig;

    private int? currentPlayerId;

    /// <summary>The side whose turn it is; null until the first turn.</summary>
    /// <remarks>Always an entry of <see cref="Players"/>: given a copy, as in a game that was read from JSON, it is the entry with the same id.</remarks>
    public Player CurrentPlayer
    {
        get
        {
            if (Players is not null && currentPlayerId is { } id)
                foreach (var player in Players)
                    if (player.UserId == id)
                        return player;
            return null!;
        }
        set => currentPlayerId = value?.UserId;
    }

    /// <summary>Who has won the final round; null while the game goes on.</summary>
    [JsonIgnore] public Player? Winner => Players?.Find(player => player.IsFinalRoundWinner);

    [JsonIgnore] public int QuestionsAnswered => AnsweredQuestions?.Values.Sum(questions => questions.Count) ?? 0;

    /// <summary>The final-round questions that any side answered, each once.</summary>
    [JsonIgnore]
    public List<QuestionData> AnsweredFinalRoundQuestions =>
        [.. (Players ?? []).SelectMany(player => player.AnsweredFinalRoundQuestions).DistinctBy(question => question.QuestionMasterID)];

    public List<int> GetSpentQuestionIds(string category)
    {
        if (SpentQuestionsList is null || !SpentQuestionsList.TryGetValue(category, out var ids))
            return [];
        return string.IsNullOrEmpty(ids) ? [0] : IdList.Read(ids);
    }
}
