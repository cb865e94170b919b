using Quillory.Tests.Files;

namespace Quillory.Tests.Robots;

[CollectionDefinition(nameof(House), DisableParallelization = true)]
public sealed class House;

/// <summary>Two whole computers in real time: they need this one for themselves.</summary>
[Collection(nameof(House))]
public sealed class HouseGameTests
{
    private static CancellationToken Stopped => TestContext.Current.CancellationToken;

    [Fact]
    public async Task Two_computers_play_a_whole_game()
    {
        using var folder = new TemporaryFolder();
        using HouseGame ada = new(folder.Path, "host"), ben = new(folder.Path, "guest");
        await Task.WhenAll(Task.Run(ada.Host, Stopped), Task.Run(ben.Guest, Stopped));
    }

    /// <summary>The same on computers with a network between them: HOUSE_FOLDER is the folder that they share, HOUSE_ROLE "host" on one of them.</summary>
    [Fact(Explicit = true)]
    public async Task One_of_two_computers_plays_its_part()
    {
        var role = Environment.GetEnvironmentVariable("HOUSE_ROLE") ?? "guest";
        using var game = new HouseGame(Environment.GetEnvironmentVariable("HOUSE_FOLDER")!, role);
        await Task.Run(role == "host" ? game.Host : game.Guest, Stopped);
    }
}
