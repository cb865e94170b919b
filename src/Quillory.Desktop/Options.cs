/*
 * Turns the command line into one set of options that can't change afterwards. Parse starts from
 * the defaults and reads the arguments as pairs of name and value, copying the record with one
 * property changed for each pair. A pair that fits no case spoils the whole line: Parse gives
 * null, and the program then prints Usage and ends with exit code 2. Whether a stage exists, or a
 * folder is free, is not checked here but where the value is used.
 */
using System.Globalization;
using Quillory.Engine.Scenes;
using Quillory.Engine.Windowing;

namespace Quillory.Desktop;

/// <summary>What stands on the command line: all of it is for developers, players need nothing.</summary>
internal sealed record Options
{
    public const string Usage = """
        Starts the game. For developers:
          --stage NAME        opens one screen alone
          --stages            lists them
          --player NAME       a device of its own for this name; without it every game that runs takes the next free one
          --data FOLDER       the same with any folder
          --services HOST     whose services to use, such as 192.168.1.5, instead of this machine's own
          --certificate FILE  their certificate.pem, where no authority has signed it
          --screenshot FILE   saves what the window shows as PNG, and ends
          --after SECONDS     when the screenshot is taken (1)
          --renderer NAME     gpu or raster, instead of what suits the machine
          --build NAME        development: shows right answers, and options to force parts of the game under F12
          --log LEVEL         what the terminal shows: information, warning or, as it is for players, error
        """;

    /// <summary>What players keep on this machine.</summary>
    public static string Home { get; } =
        Path.Join(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Quillory");

    public string? Stage { get; private init; }
    public bool ListsStages { get; private init; }

    /// <summary>None: the next free one.</summary>
    public string? Data { get; private init; }

    /// <summary>None: this machine.</summary>
    public string? Services { get; private init; }
    /// <summary>
    /// Counts only together with Services: without a host, the program takes the certificate of the
    /// services it starts itself.
    /// </summary>
    public string? Certificate { get; private init; }
    public string? Screenshot { get; private init; }
    /// <summary>
    /// Has an effect only when Screenshot is set.
    /// </summary>
    public float After { get; private init; } = 1;
    public Renderer Renderer { get; private init; }
    public bool IsDevelopmentBuild { get; private init; }
    public LogLevel LogLevel { get; private init; } = LogLevel.Error;

    /// <summary>None when something on the command line makes no sense.</summary>
    public static Options? Parse(ReadOnlySpan<string> arguments)
    {
        // Each pair overwrites what an earlier one set, so the last wins. --player and --data both
        // set Data, and the later of the two counts.
        var options = new Options();
        // Counts only when it stands alone. Beside other arguments it would be read as the name of
        // a pair, reach the default case and give null.
        if (arguments is ["--stages"])
            return options with { ListsStages = true };
        // Takes two arguments a round: "--stage Menu --after 2" goes round twice and leaves
        // nothing.
        for (; arguments.Length >= 2; arguments = arguments[2..])
        {
            var value = arguments[1];
            switch (arguments[0])
            {
                case "--stage":
                    options = options with { Stage = value };
                    break;
                case "--data":
                    options = options with { Data = value };
                    break;
                // A name with a dot or a slash, such as "../x", fails the guard and ends in the
                // default case, so it can't lead out of the players folder. The name "2" means the
                // same folder that PlayerFolder.ClaimNext tries second.
                case "--player" when value.All(letter => char.IsLetterOrDigit(letter) || letter is '-' or '_'):
                    options = options with { Data = Path.Join(Home, "players", value) };
                    break;
                case "--services" when Uri.CheckHostName(value) != UriHostNameType.Unknown:
                    options = options with { Services = value };
                    break;
                case "--certificate":
                    options = options with { Certificate = value };
                    break;
                case "--screenshot":
                    options = options with { Screenshot = value };
                    break;
                // The invariant culture reads "1.5" alike on every machine, whatever its decimal
                // sign. The comparison also turns away NaN, which is not >= 0.
                case "--after" when float.TryParse(value, CultureInfo.InvariantCulture, out var seconds) && seconds >= 0:
                    options = options with { After = seconds };
                    break;
                case "--renderer" when value is "gpu" or "raster":
                    options = options with { Renderer = value == "gpu" ? Renderer.Gpu : Renderer.Raster };
                    break;
                case "--build" when value is "release" or "development":
                    options = options with { IsDevelopmentBuild = value == "development" };
                    break;
                case "--log" when value is "information" or "warning" or "error":
                    // Enum.Parse would take numbers too, and throw on unknown names; the guard
                    // lets only these three words through.
                    options = options with { LogLevel = Enum.Parse<LogLevel>(value, ignoreCase: true) };
                    break;
                default:
                    return null;
            }
        }
        // One argument is left over when a name came without its value, as in "--stage" alone.
        return arguments.IsEmpty ? options : null;
    }
}
