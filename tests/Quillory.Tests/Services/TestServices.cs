/*
 * Starts the real services for a test class on a temporary folder and removes both afterwards.
 * InitializeAsync writes the content first and then goes through Restart, which a test can also
 * call to stop the services, change something and start them on the same data. Settings belongs to
 * the instance now running, so it is available after initialisation and should be read again after
 * a restart.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Services;

namespace Quillory.Tests.Services;

/// <summary>The real services on free ports, with a small content of their own and a data folder that goes with them.</summary>
public sealed class TestServices : IAsyncLifetime
{
    private readonly string root = Directory.CreateTempSubdirectory("quillory-services-").FullName;
    private LocalServices? services;

    /// <summary>Let other computers of the house in, and go to theirs.</summary>
    public bool IsOpenToHouse { get; init; }

    public TimeProvider Clock { get; init; } = TimeProvider.System;

    public ServiceSettings Settings => services!.Settings;
    public string DataFolder => Path.Join(root, "data");
    /// <summary>
    /// Builds new options on each read. Port 0 lets the system choose a free port, and a null
    /// HousePort stands for services that are not open to the house.
    /// </summary>
    internal ServiceOptions Options => new() { DataFolder = DataFolder, ContentFolder = Path.Join(root, "content"), Port = 0, PagesPort = 0, HousePort = IsOpenToHouse ? 0 : null, Clock = Clock };

    public async ValueTask InitializeAsync()
    {
        WriteContent(Path.Join(root, "content"));
        await Restart();
    }

    /// <param name="between">What happens while nothing runs.</param>
    public async Task Restart(Action? between = null)
    {
        // The field keeps the stopped instance, so its port can be read below and asked for again.
        // On the first start there is none, and port 0 is used.
        if (services is not null) await services.DisposeAsync();
        between?.Invoke();
        // Where the devices know them.
        services = await LocalServices.Start(Options with { Port = services?.Settings.Port ?? 0 });
    }

    public async ValueTask DisposeAsync()
    {
        // The services stop before the folder is deleted, since they work on files inside it.
        if (services is not null) await services.DisposeAsync();
        Directory.Delete(root, recursive: true);
    }

    /// <summary>
    /// Without a name each app gets a random one, so two apps count as different devices.
    /// </summary>
    public TestApp NewApp(string? device = null) => new(Settings, device ?? Guid.NewGuid().ToString());

    /// <summary>The way of a device to these services, whose storage has another port than the shipped settings say.</summary>
    public HttpMessageHandler NewLine() => new ServiceLine(Settings);

    private static void WriteContent(string folder)
    {
        // The shipped files are copied first, because services.json is then overwritten with the
        // small version below.
        foreach (var part in new[] { "config", "pages" })
        {
            Directory.CreateDirectory(Path.Join(folder, part));
            // Takes the files directly inside the folder and does not descend into subfolders.
            foreach (var file in Directory.EnumerateFiles(Fixture.Path("../../../content/" + part)))
                File.Copy(file, Path.Join(folder, part, Path.GetFileName(file)));
        }
        // Every spin wins, and every prize has to be claimed.
        File.WriteAllText(Path.Join(folder, "config", "services.json"), """
            {
              "Message": { "Heading": "Hello", "Message": "" },
              "GoldenQuestion": { "WinProbability": 100, "Prizes": [{ "Id": 1, "Weight": 1, "Code": "FILM" }, { "Id": 2, "Weight": 0, "Code": "" }] },
              "RemoteConfiguration": { "shop_sorting": "latest", "everybody": "true" },
              "Inbox": [{ "Id": "m1", "Fields": { "audience": "everybody", "action_button": null } }, { "Id": "m2", "Fields": {} }]
            }
            """);
        Directory.CreateDirectory(Path.Join(folder, "media", "categories"));
        // These are ten digits and no real pictures, so that tests can tell by the text which
        // bytes they received.
        foreach (var name in new[] { "facts", "facts-icon" })
            File.WriteAllBytes(Path.Join(folder, "media", "categories", name + ".png"), [.. "0123456789"u8]);
        // It really exists, so a "not found" for it comes from its kind and not from its absence.
        File.WriteAllText(Path.Join(folder, "media", "categories", "facts.svg"), "<svg/>");
        // Number 2 gives "What is 2 times 1?" with the answer 2. The wrong answers 7, 8 and 9
        // cannot match a right one, as the numbers end at 4.
        var questions = string.Join("\n\n", Enumerable.Range(1, 4).Select(number => $"What is {number} times 1?\n= {number}\nx 7 | 8 | 9"));
        File.WriteAllText(Path.Join(folder, "facts.txt"), $"# FACTS\nid: 5\ndescription: Sums\ncreated: 2026-12-24\n\n## Junior, Teen, Adult\n\n{questions}\n");
        File.WriteAllText(Path.Join(folder, "final-round.txt"), "# FINAL ROUND\n\n## Junior, Teen, Adult\n\nIs water wet?\n= Yes\nx No\n");
        File.WriteAllText(Path.Join(folder, "groups.txt"), "Everything: facts\n");
        Directory.CreateDirectory(Path.Join(folder, "de"));
        // Holds both cases of a language folder: a translation tied to its English question and
        // answer by the "@" line, and a question that exists in German alone.
        File.WriteAllText(Path.Join(folder, "de", "final-round.txt"), "@ Is water wet? = Yes\nIst Wasser nass?\n= Ja\nx Nein\n\n## Adult\n\nIst Feuer kalt?\n= Nein\nx Ja\n");
    }
}
