/*
 * Turns the command line into an immutable set of options for the services. Parse starts from the
 * defaults given by the property initialisers and replaces them one by one with "with" copies, so
 * whatever isn't mentioned keeps its default. A single argument that can't be used makes the whole
 * result null, never a half-filled record. Version and Clock have no switch; only code that builds
 * the record can set them.
 */
using System.Globalization;
using Quillory.Data;
using Quillory.Data.Rooms;
using Quillory.Services.House;

namespace Quillory.Services;

/// <summary>What stands on the command line.</summary>
public sealed record ServiceOptions
{
    /// <summary>
    /// The ports in brackets are plain text, while the properties below take theirs from
    /// ServiceSettings: change both together. The same goes for a new switch, which needs a line
    /// here and a case in Parse.
    /// </summary>
    public const string Usage = """
        The services that the game talks to, for this machine.
          --data FOLDER          where accounts, statistics and the certificate are kept
          --content FOLDER       questions, media and settings of the game
          --port NUMBER          HTTPS port (7443)
          --pages-port NUMBER    HTTP port of the help pages (7480)
          --house                other computers at home may join the games on this one
          --local-network        other computers may connect, too
          --certificate FILE     for a server: what an authority has signed for its name, with all that lies between the two
          --key FILE             the key of that certificate, where it isn't in the same file
          --until-idle MINUTES   ends when nobody has asked for anything for so long
        To push a message to every device, put a JSON file into the folder "push" of the data folder:
          { "Notification": { "Title": "Hello", "Body": "Fancy a game?" } }
        """;

    public string DataFolder { get; init; } = ServiceSettings.DefaultDataFolder;
    public string? ContentFolder { get; init; }

    /// <summary>0 takes any free port.</summary>
    public int Port { get; init; } = ServiceSettings.DefaultPort;
    public int PagesPort { get; init; } = ServiceSettings.DefaultPagesPort;

    /// <summary>Where other computers at home join the games on this one, and this one theirs. None: each for itself.</summary>
    public int? HousePort { get; init; }

    /// <summary>What this computer says of itself to others.</summary>
    public int Version { get; init; } = RoomProtocol.Version;
    public bool LocalNetwork { get; init; }
    public string? CertificateFile { get; init; }
    public string? KeyFile { get; init; }
    public TimeSpan? UntilIdle { get; init; }
    public TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>None when something on the command line makes no sense.</summary>
    public static ServiceOptions? Parse(ReadOnlySpan<string> arguments)
    {
        var options = new ServiceOptions();
        while (!arguments.IsEmpty)
        {
            // Switches without a value come first and use up one argument. Further down they would
            // swallow the next switch as their value, or be refused as the last argument.
            if (arguments[0] is "--house" or "--local-network")
            {
                options = arguments[0] == "--house" ? options with { HousePort = HouseDoor.DefaultPort } : options with { LocalNetwork = true };
                arguments = arguments[1..];
                continue;
            }
            // From here on a switch needs a value, so one that stands last is refused, known or
            // not. The value is taken as it is: "--data --port" makes "--port" the folder. A
            // repeated switch overwrites the earlier one.
            if (arguments.Length < 2)
                return null;
            var value = arguments[1];
            switch (arguments[0])
            {
                case "--data":
                    options = options with { DataFolder = value };
                    break;
                case "--content":
                    options = options with { ContentFolder = value };
                    break;
                case "--port" when IsPort(value, out var port):
                    options = options with { Port = port };
                    break;
                case "--pages-port" when IsPort(value, out var port):
                    options = options with { PagesPort = port };
                    break;
                case "--certificate":
                    options = options with { CertificateFile = value };
                    break;
                case "--key":
                    options = options with { KeyFile = value };
                    break;
                // Fractions count: "0.5" gives thirty seconds. Zero, negative numbers, NaN and
                // 100000 or more fail the guard and fall through to default, as a bad port does.
                case "--until-idle" when double.TryParse(value, CultureInfo.InvariantCulture, out var minutes) && minutes is > 0 and < 100_000:
                    options = options with { UntilIdle = TimeSpan.FromMinutes(minutes) };
                    break;
                default:
                    return null;
            }
            arguments = arguments[2..];
        }
        return options;
    }

    /// <summary>
    /// NumberStyles.None allows digits only, so a sign or a space fails and no lower bound is
    /// needed. "0" and "65535" pass, "65536" doesn't, and a number too large for an int fails in
    /// TryParse.
    /// </summary>
    private static bool IsPort(string text, out int port) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out port) && port <= 65535;
}
