using Quillory.Data;

namespace Quillory.Backend;

public enum CallState { Success, NetworkError, ServerError, OtherError }

/// <summary>Why a call brought nothing.</summary>
public enum CallFailure
{
    /// <summary>The backend has understood the request and said no.</summary>
    Refused,

    /// <summary>It wants to hear no more of these for some minutes.</summary>
    TooMany,

    /// <summary>The call didn't get through.</summary>
    Unreachable,

    /// <summary>Something answered, but nothing that can be used.</summary>
    Unusable,
}

public static class CallFailures
{
    /// <summary>What a player reads: the backend's own words, or a term. What went wrong on the way is for the log.</summary>
    public static string ForPlayers(this CallFailure failure, string error) => failure switch
    {
        CallFailure.Refused => error,
        CallFailure.Unreachable => Constants.TERM_NO_INTERNET_CONNECTION,
        CallFailure.TooMany or CallFailure.Unusable => Constants.TERM_UNKNOWN_ERROR,
    };
}

/// <summary>The verdict on one reply; the code is 0 when the server didn't answer.</summary>
public sealed record APiCallStatus(long Code = 0, CallState State = CallState.Success, string? Message = "");
