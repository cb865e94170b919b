using Quillory.Data;

namespace Quillory.Online;

/// <summary>Where the rooms are.</summary>
public sealed record OnlineSettings
{
    /// <summary>Per region code the address of its room service. The first one is the best for whoever doesn't ask for another.</summary>
    public IReadOnlyList<KeyValuePair<string, string>> Regions { get; init; } = [new("eu", "https://localhost:7443/rooms")];

    /// <summary>A page of the game's own website: when it answers and the rooms don't, the network keeps them out.</summary>
    public string SupportPage { get; init; } = "http://localhost:7480/support";

    /// <summary>Trusted beside the system's certificates.</summary>
    public string? CertificateFile { get; init; }

    /// <summary>Awaited before every attempt to connect: somebody may have to start the services first.</summary>
    public Func<Task>? Prepare { get; init; }

    /// <summary>For services that somebody in the house runs.</summary>
    public static OnlineSettings For(ServiceSettings services) => new()
    {
        Regions = [new("eu", services.Rooms)],
        SupportPage = services.SupportPage,
        CertificateFile = services.CertificateFile,
    };
}
