namespace Quillory.Services.Backend;

/// <summary>A request that can be read but not granted. Nothing has been changed; the message is for the person at the app.</summary>
internal sealed class Refusal(string message) : Exception(message);
