using static SDL.SDL3;

namespace Quillory.Engine.Windowing;

/// <summary>There is no window to be had, with the reason as the system gives it.</summary>
public sealed class WindowException(string what) : Exception($"{what}: {SDL_GetError()}");
