using System.Net.NetworkInformation;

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

    // The ports that the services of a data folder have taken, or had the last time.
    private const string PortsFile = "ports";
    private const string ClaimFile = "running.lock";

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

    /// <summary>Held by the process that looks after the data folder.</summary>
    public string ClaimPath => Path.Join(DataFolder, ClaimFile);

    /// <summary>Where the services of this folder answer, or did the last time.</summary>
    public static ServiceSettings Last(string dataFolder)
    {
        var settings = new ServiceSettings(dataFolder);
        try
        {
            return File.ReadAllText(Path.Join(dataFolder, PortsFile)).Split(' ') is [var port, var pages] && ushort.TryParse(port, out var number) && ushort.TryParse(pages, out var pagesNumber)
                ? settings with { Port = number, PagesPort = pagesNumber }
                : settings;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            return settings;
        }
    }

    /// <summary>For whoever asks for <see cref="Last"/>.</summary>
    public void KeepPorts()
    {
        if (this != Last(DataFolder))
            File.WriteAllText(Path.Join(DataFolder, PortsFile), FormattableString.Invariant($"{Port} {PagesPort}"));
    }

    /// <summary>These, or the next ports where another program has taken one of them. Services that run already keep theirs.</summary>
    public ServiceSettings WithFreePorts()
    {
        if (IsClaimed)
            return this;
        var taken = TakenPorts();
        return this with { Port = NextFree(Port), PagesPort = NextFree(PagesPort) };

        int NextFree(int port)
        {
            while (taken.Contains(port))
                port++;
            return port;
        }
    }

    /// <summary>The services of this folder are there and listen.</summary>
    public bool AreRunning => IsClaimed && TakenPorts().Contains(Port);

    private static HashSet<int> TakenPorts() =>
        [.. IPGlobalProperties.GetIPGlobalProperties().GetActiveTcpListeners().Select(listener => listener.Port)];

    /// <summary>Services look after the data folder. They may still be starting, or about to end.</summary>
    private bool IsClaimed
    {
        get
        {
            try
            {
                if (File.Exists(ClaimPath))
                    new FileStream(ClaimPath, FileMode.Open, FileAccess.Read, FileShare.Read).Dispose();
                return false;
            }
            catch (IOException)
            {
                return true;
            }
        }
    }
}
