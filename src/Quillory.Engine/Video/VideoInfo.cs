namespace Quillory.Engine.Video;

/// <param name="Length">In seconds.</param>
/// <param name="FrameRate">Frames a second.</param>
public sealed record VideoInfo(int Width, int Height, double Length, double FrameRate, int AudioTracks);
