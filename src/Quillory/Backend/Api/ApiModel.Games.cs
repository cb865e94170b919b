/*
 * Carries a game through the backend, from registering it over its questions to saving its
 * results, and loads the catalogue, question packages and rewards. An operation hands its request
 * to Call, which posts it as JSON and reads the reply's envelope into the response class by the
 * JsonProperty names; only GetQuestions brings its own reader here, ReadQuestions. A game begins
 * with AddGame, whose reply gives the gameId that the later save and question requests carry. An
 * exception while a reply is read ends in OnError. The nested classes are the wire format, so
 * their JSON names have to match the backend.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quillory.Data;

namespace Quillory.Backend;

/// <summary>The games' records, the questions and the catalogue.</summary>
public sealed partial class ApiModel
{
    /// <summary>
    /// Post serialises the request anew at each attempt and tries again by itself after network
    /// trouble, so leave the object unchanged until a callback has run. From a retry count of 0, up
    /// to five more attempts follow, 5 seconds apart, before OnError; that count is shared by all
    /// of the model's requests.
    /// </summary>
    public void AddGame(AddGameRequest request, Action<AddGameResponse>? Response, Action<string>? OnError) =>
        Call("user_games/addGameV4", request, Response, OnError);

    /// <summary>The record of an ended game; one that was never registered is refused here.</summary>
    public void SaveGameDetails(SaveGameDetailsRequest request, Action<SaveGameDetailsResponse>? Response, Action<string>? OnError)
    {
        // GameId is an int, so an id that was never set is 0. OnError then runs at once, inside
        // this call and with no request sent, and gets this text as it stands, not one chosen by
        // ForPlayers.
        if (request.GameId == 0)
            OnError?.Invoke("Game id error");
        else
            Call("user_games/saveGamesDetailsV3", request, Response, OnError);
    }

    /// <summary>
    /// Shares its request and response classes with SaveGameDetails, so a change to either record
    /// changes the JSON of both endpoints.
    /// </summary>
    public void SaveGameDetailsRound(SaveGameDetailsRequest request, Action<SaveGameDetailsResponse>? Response, Action<string>? OnError) =>
        Call("user_games/saveGamesDetailsRound", request, Response, OnError);

    /// <summary>One category's bank. A question that can't be read is left out; the others still arrive.</summary>
    public void GetQuestions(GetQuestionsRequest request, Action<GetQuestionsResponse>? Response, Action<string>? OnError) =>
        Call("questions/getQuestionsV5", request, (_, envelope) => ReadQuestions(envelope), Response, OnError);

    /// <summary>
    /// The questions are read in one piece with the record, unlike those of GetQuestions: a single
    /// one that can't be read ends the call in OnError.
    /// </summary>
    public void FinalRound(FinalRoundRequest request, Action<FinalRoundResponse>? Response, Action<string>? OnError) =>
        Call("questions/finalRoundV4", request, Response, OnError);

    public void GetCatalog(GetCatalogRequest request, Action<GetCatalogResponse>? Response, Action<string>? OnError) =>
        Call("categories/GetCatalog", request, Response, OnError);

    public void ResetQuestions(ResetQuestionsRequest request, Action<ResetQuestionsResponse>? Response, Action<string>? OnError) =>
        Call("questions/resetQuestions", request, Response, OnError);

    public void GetQuestionPackagesData(QuestionPackagesRequest request, Action<QuestionPackagesResponse>? Response, Action<string>? OnError) =>
        Call("question_packages/getPackages2", request, Response, OnError);

    public void GetSpinTheWheel(GetSpinTheWheelRequest request, Action<GetSpinTheWheelResponse>? Response, Action<string>? OnError) =>
        Call("user_categories/GetSpinTheWheel", request, Response, OnError);

    public void GetSafeReward(GetSafeRewardRequest request, Action<GetSafeRewardResponse>? Response, Action<string>? OnError) =>
        Call("user_categories/GetSafeReward", request, Response, OnError);

    /// <summary>
    /// Runs inside Call's try block, so the exception for a missing envelope reaches the caller as
    /// OnError with the unknown-error term. A reply whose data is absent or isn't an array is no
    /// failure: the list stays empty and Response still runs.
    /// </summary>
    private GetQuestionsResponse ReadQuestions(JObject? envelope)
    {
        if (envelope is null)
            throw new InvalidDataException("The reply holds no questions.");
        var questions = new List<QuestionData>();
        var faulty = 0;
        // The try stands inside the loop so that a fault costs one item; around the loop it would
        // cost the items after it as well.
        foreach (var item in envelope["data"] as JArray ?? [])
            try
            {
                // Read throws for an item of the wrong shape and also for a JSON null, so no null
                // gets into the list.
                questions.Add(ReplyReader.Read<QuestionData>(item));
            }
            catch (Exception)
            {
                faulty++;
                // An item may be a bare number or string, and indexing that by name would throw
                // out of the catch and lose the whole reply; the cast to JObject leaves the id
                // blank instead.
                Scene.Log.Warning($"Removed question with error {(item as JObject)?["questionMasterId"]}");
            }
        // With ten items of which two can't be read, eight arrive and this says 2. The count goes
        // to the log alone, not to the caller, and the line is written for 0 too.
        Scene.Log.Information($"Removed {faulty} questions with error.");
        // Casting a JSON object or array to string throws, so the cast to JValue turns these into
        // null first; a missing member gives null as well. That keeps an odd text from costing the
        // questions.
        return new GetQuestionsResponse
        {
            Questions = questions,
            AskedQuestionslist = (string?)(envelope["askedQuestionslist"] as JValue),
            Message = (string?)(envelope["message"] as JValue),
            Status = (string?)(envelope["status"] as JValue),
        };
    }

    /// <summary>
    /// The account's id is UserId in C#, but its JSON key depends on the endpoint: userParentId
    /// here, userId when saving, user_id for the questions and child_id for the final round. Don't
    /// unify the keys.
    /// </summary>
    public sealed class AddGameRequest : RequestData
    {
        [JsonProperty("userParentId")] public int UserId;
        /// <summary>1 for single players, 2 for teams.</summary>
        [JsonProperty("gameType")] public int GameType;
        [JsonProperty("gameMode")] public int GameMode;
        [JsonProperty("userList")] public string? UserList;
        [JsonProperty("categoryList")] public List<int>? CategoryList;
    }

    /// <summary>
    /// These members are read from the envelope's top level. A reply without gameId leaves 0, which
    /// SaveGameDetails refuses later.
    /// </summary>
    public sealed class AddGameResponse : ResponseData
    {
        [JsonProperty("message")] public string? Message;
        [JsonProperty("gameId")] public int GameId;
        [JsonProperty("lastGameComplete")] public bool LastGameComplete;
        [JsonProperty("isWinnerLastThreeGames")] public bool IsWinnerLastThreeGames;
        /// <summary>Names this game to the golden question.</summary>
        [JsonProperty("sessionToken")] public string? SessionToken;
    }

    public sealed class SaveGameDetailsRequest : RequestData
    {
        [JsonProperty("userId")] public int UserId;
        [JsonProperty("gameId")] public int GameId;
        /// <summary>0 while the game isn't complete.</summary>
        [JsonProperty("winner")] public int? Winner;
        [JsonProperty("category")] public List<CategoryData>? Category;
        [JsonProperty("categoryAge")] public List<CategoryAgeData>? CategoryAge;
        [JsonProperty("finalRound")] public FinalRoundData? FinalRound;
        [JsonProperty("child")] public List<PlayerData>? Player;

        public sealed class CategoryData
        {
            [JsonProperty("categoryId")] public int CategoryId;
            [JsonProperty("Questions")] public string? Questions;
        }

        public sealed class CategoryAgeData
        {
            [JsonProperty("categoryId")] public int CategoryId;
            [JsonProperty("ageId")] public int AgeId;
            [JsonProperty("correctAnswerCount")] public int CorrectAnswerCount;
            [JsonProperty("totalQuestionsServed")] public int TotalQuestionsServed;
        }

        public sealed class FinalRoundData
        {
            [JsonProperty("Questions")] public string? Questions;
        }

        /// <summary>
        /// Within SaveGameDetailsRequest the name PlayerData means this class, a player's results
        /// in one game; the PlayerData that GetPlayersList takes is another type.
        /// </summary>
        public sealed class PlayerData
        {
            [JsonProperty("id")] public int PlayerId;
            [JsonProperty("questionplayed")] public int QuestionPlayed;
            [JsonProperty("correct")] public int Correct;
            /// <summary>Seconds.</summary>
            [JsonProperty("timeConsumed")] public int TimeConsumed;
            [JsonProperty("category_played")] public List<CategoryPlayedData>? CategoryPlayed;
            [JsonProperty("rings")] public string? Rings;
        }
    }

    /// <summary>
    /// Message is filled from the envelope's data member, which has to be plain text: an object or
    /// array there fails the read and ends in OnError.
    /// </summary>
    public sealed class SaveGameDetailsResponse : ResponseData
    {
        [JsonProperty("data")] public string? Message;
    }

    public sealed class GetQuestionsRequest : RequestData
    {
        [JsonProperty("gameId")] public int GameId;
        [JsonProperty("user_id")] public int UserId;
        [JsonProperty("category")] public string? Category;
        [JsonProperty("categoryId")] public string? CategoryId;
        [JsonProperty("region")] public string? Region;
    }

    /// <summary>
    /// There are no JsonProperty names because ReadQuestions fills this record by hand; a member
    /// added here stays unset until that method assigns it too.
    /// </summary>
    public sealed class GetQuestionsResponse : ResponseData
    {
        public List<QuestionData> Questions = [];
        /// <summary>Ids separated by commas.</summary>
        public string? AskedQuestionslist;
        public string? Message;
    }

    public sealed class FinalRoundRequest : RequestData
    {
        [JsonProperty("region")] public string? Region;
        /// <summary>The account.</summary>
        [JsonProperty("child_id")] public int UserId;
        [JsonProperty("gameId")] public int GameId;
    }

    /// <summary>
    /// The spent ids come under the same key, askedQuestionslist, as in the reply of GetQuestions,
    /// only the C# name differs.
    /// </summary>
    public sealed class FinalRoundResponse : ResponseData
    {
        [JsonProperty("data")] public List<QuestionData> Questions = [];
        /// <summary>Ids separated by commas.</summary>
        [JsonProperty("askedQuestionslist")] public string? SpentQuestionsList;
    }

    public sealed class GetCatalogRequest : RequestData
    {
        [JsonProperty("userId")] public int UserId;
        [JsonProperty("region")] public string? Region;
    }

    /// <summary>
    /// The catalogue and the tags lie side by side in the envelope. Without data the call still
    /// succeeds and catalog is null, so a caller has to check it; without tags the list stays
    /// empty, though an explicit JSON null replaces it with null.
    /// </summary>
    public sealed class GetCatalogResponse : ResponseData
    {
        [JsonProperty("data")] public Catalog? catalog;
        [JsonProperty("tags")] public List<CategoryTag> tags = [];
    }

    public sealed class ResetQuestionsRequest : RequestData
    {
        [JsonProperty("region")] public string? Region;
        [JsonProperty("userId")] public int UserId;
        [JsonProperty("gameId")] public int GameId;
        [JsonProperty("categoryId")] public int CategoryId;
    }

    public sealed class ResetQuestionsResponse : ResponseData
    {
        [JsonProperty("data")] public string? Message;
    }

    /// <summary>The backend answers with a list of the same records.</summary>
    public sealed class QuestionPackagesRequest : RequestData
    {
        [JsonProperty("packageName")] public string? PackageName;
        [JsonProperty("packageDescription")] public string? PackageDescription;
        [JsonProperty("packageLogo")] public string? PackageLogo;
        [JsonProperty("packageSubcategory")] public string? PackageSubcategory;
        [JsonProperty("index")] public string? Index;
        [JsonProperty("status")] public string? Status;
        [JsonProperty("id")] public int Id;
        [JsonProperty("countries")] public string? Countries;
        [JsonProperty("categories")] public string? Categories;
        [JsonProperty("age")] public string? Age;
        [JsonProperty("questionCount")] public string? QuestionCount;
        [JsonProperty("corePack")] public int CorePack;
    }

    public sealed class QuestionPackagesResponse : ResponseData
    {
        [JsonProperty("data")] public Data? ResponseData;

        public sealed class Data
        {
            /// <summary>
            /// The elements are of the request's own class, so a key changed there alters both what
            /// is sent and what is read back.
            /// </summary>
            [JsonProperty("packages")] public List<QuestionPackagesRequest> Packages = [];
        }
    }

    /// <summary>
    /// Serves the wheel and the safe alike, so a member added here is sent to both endpoints.
    /// </summary>
    public abstract class RewardRequest : RequestData
    {
        [JsonProperty("user_id")] public int UserId;
        [JsonProperty("ExcludeRewards")] public List<string>? ExcludeRewards;
        [JsonProperty("version")] public string? Version;
    }

    public sealed class GetSpinTheWheelRequest : RewardRequest;

    public sealed class GetSafeRewardRequest : RewardRequest;

    /// <summary>
    /// The wheel's data is an object, hence the nested class; the safe's data is a single string.
    /// </summary>
    public sealed class GetSpinTheWheelResponse : ResponseData
    {
        [JsonProperty("data")] public Data? ResponseData;

        public sealed class Data
        {
            [JsonProperty("Options")] public List<string> Options = [];
            [JsonProperty("Result")] public int Result;
        }
    }

    public sealed class GetSafeRewardResponse : ResponseData
    {
        [JsonProperty("data")] public string? Result;
    }
}
