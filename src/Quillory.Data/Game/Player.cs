using Newtonsoft.Json;

namespace Quillory.Data;

/// <summary>One side of a game: a single player or a team.</summary>
public sealed class Player
{
    /// <summary>Id of the saved player or team that this side stands for; sides are matched by it everywhere.</summary>
    public int UserId;
    public string Name = null!;
    /// <summary>One age group for each member.</summary>
    public List<AgeLevel.Age> Ages = null!;
    public Region? Region;
    public CharacterData.CharacterName CharacterName;
    /// <summary>The members' pictures once they are loaded: the drawing layer's, which this library doesn't know.</summary>
    [JsonIgnore] public object?[] ProfileSprites = new object?[4];
    /// <summary>Storage paths of the members' pictures.</summary>
    public List<string?>? ProfilePictures;
    /// <summary>Right answers in a row within the current turn.</summary>
    public int AnsweredCounter;
    /// <summary>At most one of each colour.</summary>
    public List<Ring> CollectedRings = [];
    /// <summary>The stock, always in this order: extra time, skip, fifty-fifty.</summary>
    public List<Assist> Assists = null!;
    public int CollectedPoints;
    public List<QuestionData> AnsweredFinalRoundQuestions = [];
    public List<CategoryPlayedData> CategoriesPlayed = [];
    /// <summary>Always empty: other readers of the format expect it. The rings won are <see cref="CollectedRings"/>.</summary>
    public List<string> Rings = [];
    public int QuestionsPlayed;
    public int CorrectAnswers;
    public float AnsweredPercentage;
    /// <summary>Seconds, for the game's statistics.</summary>
    public int TimeConsumed;
    /// <summary>The token's space on the virtual board; -1 before the first move.</summary>
    public int BoardIndex = -1;
    public int FinalRoundAttempts;
    /// <summary>The die has fallen and the token's move is under way.</summary>
    public bool IsMomentActiveOnBoard;
    public int SelectedRingCategoryId;
    public Ring? SelectedRing;
    public bool IsSelectedRingQuestion;
    /// <summary>Another device has claimed this side for its answer pad.</summary>
    public bool IsControllerViewSelected;
    public bool IsFinalRoundWinner;
    public bool IsAddExtraTime;
    public Board.Type BoardType = Board.Type.None;

    /// <summary>The age group of a member drawn anew at every read; unknown for a side without any.</summary>
    public AgeLevel.Age WeightedAge => Ages is { Count: > 0 } ? Chance.OneOf(Ages) : AgeLevel.Age.UNKNOWN;

    public bool AreAllRingsCollected() => CollectedRings.Count == 6;
}
