using Quillory.Engine.Nodes;
using Quillory.Engine.Video;
using SkiaSharp;

namespace Quillory.Shell.Video;

public sealed partial class VideoPlayerView
{
    public VideoImage VideoRawImage { get; private set; } = null!;
    public UIVideoControls Controls { get; private set; } = null!;

    protected override Node Layout() => new Node(
        new Box { Colour = SKColors.Black },
        VideoRawImage = new VideoImage { Fit = Fit.Inside },
        Controls = new UIVideoControls());
}
