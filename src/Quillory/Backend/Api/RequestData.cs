namespace Quillory.Backend;

/// <summary>What a request to the backend sends, as JSON with all members in their order.</summary>
public abstract class RequestData;
