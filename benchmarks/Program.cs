using BenchmarkDotNet.Running;
using Quillory.Benchmarks;

// Without arguments the timed programs run, with any (--filter '*') BenchmarkDotNet takes over.
if (args.Length > 0)
{
    BenchmarkSwitcher.FromAssembly(typeof(BusyScreen).Assembly).Run(args);
    return;
}
QuestionChoice.Run();
BusyScreen.Run();
GameInProgress.Run();
Screens.Run();
if (Environment.GetEnvironmentVariable("QUILLORY_GAME") is { } program)
    FirstFrame.Run(program);
