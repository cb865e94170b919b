using Quillory.Benchmarks;

BusyScreen.Run();
