/*
 * Runs the benchmarks one after another, and the start of the built program only if QUILLORY_GAME
 * names it.
 */
using Quillory.Benchmarks;

QuestionChoice.Run();
BusyScreen.Run();
GameInProgress.Run();
Screens.Run();
await Joining.Run();
if (Environment.GetEnvironmentVariable("QUILLORY_GAME") is { } program)
    FirstFrame.Run(program);
