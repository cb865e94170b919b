/*
 * Gives the JSON bodies of the endpoints a typed shape, so that a method such as SavedPlayers.Add
 * receives a record beside the account's number. One record can serve several methods, and each
 * reads only the members it needs. Nothing is checked here: a text that is missing from the body
 * arrives as null and a missing number as 0, so the methods that take a record must refuse what
 * they can't use.
 */
using Newtonsoft.Json;

namespace Quillory.Services.Backend;

// The requests' records. Where a request names its account, the access token counts instead: nobody asks for another's data.

internal sealed record NoRequest;

internal sealed record RegisterRequest(
    string? FirstName, string? LastName, string? Email, string? CountryCode, [property: JsonProperty("country_id")] string? CountryId, string? DeviceToken,
    string? Postcode, string? Telephone, string? PlaceOfPurchase, string? HearFrom, int Marketing, [property: JsonProperty("marketing_sms")] int MarketingSms,
    [property: JsonProperty("dob")] string? DateOfBirth);

internal sealed record LoginRequest(int Id, string? DeviceToken);

internal sealed record ProfileRequest(string? FirstName, string? LastName, string? Email, [property: JsonProperty("dob")] string? DateOfBirth);

internal sealed record CountryRequest(int CountryId);

internal sealed record SupportRequest(
    string? FirstName, string? LastName, long PhoneNo, string? EmailNo, string? Category, string? OrderNo, string? PurchaseFrom, string? Description);

internal sealed record ConfigRequest(int RegionId);

internal sealed record MessageRequest(int Region);

/// <summary>
/// Add ignores ChildId, while Edit and Delete look for the player by it. Delete reads nothing else.
/// </summary>
internal sealed record PlayerRequest(
    int ChildId, string? FirstName, string? LastName, string? ProfilePic, [property: JsonProperty("age_id")] int AgeId, bool AddExtraTime);

/// <summary>
/// UserList holds the numbers of the team's players, which IdList.Read takes apart. A
/// TeamNameUpdate of "0" makes Update keep the stored name; null or another text lets TeamName
/// replace it.
/// </summary>
internal sealed record TeamRequest(int TeamId, string? TeamName, int LogoId, string? UserList, string? TeamNameUpdate);

internal sealed record StatisticsRequest(string? Type);

internal sealed record AddGameRequest(int GameType, string? UserList);

/// <summary>
/// Winner can be null, so a game without one stays distinct from a winner numbered 0.
/// </summary>
internal sealed record SaveGameRequest(
    int GameId, int? Winner, List<SaveGameRequest.CategoryQuestions>? Category, SaveGameRequest.QuestionList? FinalRound, List<SaveGameRequest.Side>? Child)
{
    public sealed record CategoryQuestions(int CategoryId, string? Questions);
    public sealed record QuestionList(string? Questions);
    public sealed record Side(int Id, int QuestionPlayed, int Correct, int TimeConsumed, string? Rings);
}

internal sealed record RegionRequest(string? Region);

internal sealed record QuestionsRequest(int CategoryId, string? Region);

internal sealed record RewardRequest(List<string>? ExcludeRewards);

internal sealed record GoldenPlayRequest(string? SessionToken, string? Region);

internal sealed record GoldenAnswerRequest(string? GoldenQuestionToken, string? Answer);

internal sealed record GoldenClaimRequest(
    string? GoldenQuestionToken, string? FirstName, string? LastName, [property: JsonProperty("dob")] string? DateOfBirth,
    string? Address, string? City, string? PostCode, string? Email, bool AgreedPublicity);
