namespace Quillory.Backend;

public enum CallState { Success, NetworkError, ServerError, OtherError }

/// <summary>The verdict on one reply; the code is 0 when the server didn't answer.</summary>
public sealed record APiCallStatus(long Code = 0, CallState State = CallState.Success, string? Message = "");
