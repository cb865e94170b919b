namespace Quillory.Backend;

/// <summary>Where the services are; every address ends in "/".</summary>
public sealed record BackendSettings
{
    public string DEV_HOST { get; init; } = "https://localhost:7443/api/";
    public string PROD_HOST { get; init; } = "https://localhost:7443/api/";
    public string HostedServices { get; init; } = "https://localhost:7443/hosted/";
    public bool UseStagingServer { get; init; }

    /// <summary>Trusted beside the system's certificates.</summary>
    public string? CertificateFile { get; init; }
}
