namespace Quillory.Data;

/// <summary>Where the local services are found: the app and the services both read it here.</summary>
/// <param name="DataFolder">What the services keep: certificate, database, log of events, players' pictures.</param>
/// <param name="Port">HTTPS, for the app.</param>
/// <param name="PagesPort">Plain HTTP, only for the help pages: a browser would warn of a certificate that no authority has signed.</param>
public sealed record ServiceSettings(
    string DataFolder, int Port = ServiceSettings.DefaultPort, int PagesPort = ServiceSettings.DefaultPagesPort, string Host = "localhost")
{
    public const int DefaultPort = 7443;
    public const int DefaultPagesPort = 7480;

    public static string DefaultDataFolder => Path.Join(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Quillory", "services");

    /// <summary>The public certificate of these services, the one that the app trusts. It is made at the services' first start.</summary>
    public string CertificateFile => Path.Join(DataFolder, "certificate.pem");

    public string Address => $"https://{Host}:{Port}/";
    public string Backend => Address + "api/";
    public string Hosted => Address + "hosted/";
    public string Storage => Address + "storage/";
    public string Rooms => Address + Data.Rooms.RoomProtocol.Path;
    public string Pages => $"http://{Host}:{PagesPort}/";
    public string SupportPage => Pages + "support";
}
