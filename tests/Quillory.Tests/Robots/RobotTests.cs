using System.Globalization;
using Quillory.Engine.Files;

namespace Quillory.Tests.Robots;

/// <summary>Whole games that play themselves.</summary>
/// <remarks>ROBOT_SEEDS=7 or 1-100 and ROBOT_INTERRUPTIONS=10 choose what the long run plays; from 1001 on it is harder, from 2001 on the guests' connections only hang now and then. Each game leaves its log in artifacts/robot, and one with a fault what its devices logged.</remarks>
public sealed class RobotTests
{
    [Theory, InlineData(3, 0), InlineData(2, 10)]
    public async Task A_game_goes_by_the_rules(int seed, int interruptions)
    {
        var log = new GameLog();
        await Robot.Play(seed, interruptions, log);
        Assert.Empty(log.Faults);
    }

    [Fact(Explicit = true)]
    public async Task Many_games_survive_anything()
    {
        var seeds = Setting("ROBOT_SEEDS", "1-100").Split('-').Select(Number).ToList();
        var interruptions = Number(Setting("ROBOT_INTERRUPTIONS", "10"));
        var folder = Directory.CreateDirectory(Path.Join(Path.GetDirectoryName(Assets.FindFolder()), "artifacts", "robot"));
        var failed = new List<string>();
        await Parallel.ForEachAsync(Enumerable.Range(seeds[0], seeds[^1] - seeds[0] + 1), new ParallelOptions { MaxDegreeOfParallelism = 3 }, async (seed, _) =>
        {
            var log = new GameLog();
            try
            {
                await Robot.Play(seed, interruptions, log);
            }
            catch (Exception fault)
            {
                log.Fault(fault.ToString());
            }
            await File.WriteAllLinesAsync(Path.Join(folder.FullName, $"{seed}.txt"), log.Lines, CancellationToken.None);
            foreach (var (name, lines) in log.Faults.Count > 0 ? log.Devices : [])
                await File.WriteAllLinesAsync(Path.Join(folder.FullName, $"{seed} {name}.log"), lines, CancellationToken.None);
            lock (failed)
                failed.AddRange(log.Faults.Select(fault => $"{seed}: {fault}"));
        });
        Assert.Empty(failed.Order());
    }

    private static string Setting(string name, string otherwise) => Environment.GetEnvironmentVariable(name) is { Length: > 0 } value ? value : otherwise;
    private static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
