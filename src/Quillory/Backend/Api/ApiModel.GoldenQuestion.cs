/*
 * Plays the golden question in three calls: play fetches it, validate sends an answer and brings
 * the verdict, and claim sends the winner's details. Play needs the session token from AddGame's
 * reply, while validate and claim carry a golden question token. Nothing is kept here between the
 * calls, so the caller holds the tokens and sees to the order. All three go through Call, which
 * turns a failure into a text for players.
 */
using Newtonsoft.Json;
using Quillory.Data;

namespace Quillory.Backend;

/// <summary>The backend chooses the golden question, judges its answer and gives out the prize.</summary>
public sealed partial class ApiModel
{
    /// <summary>
    /// Without an envelope, the exception carries the reply's text into the line that Call logs.
    /// The player still gets the unknown-error term, because ForPlayers drops the text of an
    /// unusable reply.
    /// </summary>
    public void PlayGoldenQuestion(PlayGoldenQuestionRequest request, Action<PlayGoldenQuestionResponse>? Response, Action<string>? OnError) =>
        Call("golden_question/play", request, (text, envelope) => new PlayGoldenQuestionResponse
        {
            // The question's members stand in the envelope itself.
            goldenQuestion = envelope is not null
                ? ReplyReader.Read<GoldenQuestion>(envelope)
                : throw new InvalidDataException($"Error in Play Golden Question API {text}"),
        }, Response, OnError);

    public void ValidateGoldenQuestion(ValidateGoldenQuestionRequest request, Action<ValidateGoldenQuestionResponse>? Response, Action<string>? OnError) =>
        Call("golden_question/validate", request, Response, OnError);

    public void ClaimGoldenQuestion(ClaimGoldenQuestionRequest request, Action<ClaimGoldenQuestionResponse>? Response, Action<string>? OnError) =>
        Call("golden_question/claim", request, Response, OnError);

    public sealed class PlayGoldenQuestionRequest : RequestData
    {
        /// <summary>From <see cref="AddGameResponse"/>.</summary>
        [JsonProperty("sessionToken")] public string? SessionToken;
        [JsonProperty("region")] public string? Region;
    }

    /// <summary>
    /// PlayGoldenQuestion sets the question by hand, and its reader throws rather than return null,
    /// so Response gets one that is filled.
    /// </summary>
    public sealed class PlayGoldenQuestionResponse : ResponseData
    {
        [JsonProperty("data")] public GoldenQuestion? goldenQuestion;
    }

    public sealed class ValidateGoldenQuestionRequest : RequestData
    {
        [JsonProperty("goldenQuestionToken")] public string? GoldenQuestionToken;
        [JsonProperty("region")] public string? Region;
        [JsonProperty("answer")] public string? Answer;
    }

    /// <summary>
    /// A reply that lacks isCorrect reads as false, the same as a wrong answer.
    /// </summary>
    public sealed class ValidateGoldenQuestionResponse : ResponseData
    {
        [JsonProperty("isCorrect")] public bool IsAnswerCorrect;
        [JsonProperty("correctAnswer")] public string? CorrectAnswer;
        /// <summary>Someone has to look at the win before the prize is issued.</summary>
        [JsonProperty("adminApprovalRequired")] public bool AdminApprovalRequired;
        [JsonProperty("discountCode")] public string? PrizeCode;
    }

    public sealed class ClaimGoldenQuestionRequest : RequestData
    {
        [JsonProperty("goldenQuestionToken")] public string? GoldenQuestionToken;
        [JsonProperty("firstName")] public string? FirstName;
        [JsonProperty("lastName")] public string? LastName;
        [JsonProperty("dob")] public string? DateOfBirth;
        [JsonProperty("address")] public string? Address;
        [JsonProperty("city")] public string? City;
        [JsonProperty("postcode")] public string? PostCode;
        [JsonProperty("email")] public string? Email;
        [JsonProperty("agreedPublicity")] public bool AgreedPublicity;
    }

    /// <summary>
    /// Adds no member to the common response: the outcome of a claim shows in which callback runs.
    /// </summary>
    public sealed class ClaimGoldenQuestionResponse : ResponseData;
}
