namespace Quillory.Tests.Robots;

/// <summary>What happened in a game, and what should not have.</summary>
internal sealed class GameLog
{
    public double Time { get; set; }
    public List<string> Lines { get; } = [];
    public List<string> Faults { get; } = [];

    /// <summary>What each device has logged, with a line for each of the robot's looks at it.</summary>
    public IReadOnlyList<(string Name, IEnumerable<string> Lines)> Devices { get; set; } = [];

    public void Note(string line) => Lines.Add(FormattableString.Invariant($"{Time,7:0.0} {line}"));

    public void Fault(string fault)
    {
        Note($"FAULT {fault}");
        Faults.Add(FormattableString.Invariant($"{Time:0.0} {fault}"));
    }
}
