namespace Quillory.Services.Hosting;

/// <summary>Other services look after this data folder and answer: nothing is left to do.</summary>
public sealed class AlreadyRunningException() : Exception("The services are running already, and somebody needs them.");
