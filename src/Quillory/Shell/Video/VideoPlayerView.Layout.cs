using Quillory.Engine.Nodes;
using Quillory.Engine.Video;

namespace Quillory.Shell;

public sealed partial class VideoPlayerView
{
    public VideoImage VideoRawImage { get; private set; } = null!;
    public UIVideoControls Controls { get; private set; } = null!;

    protected override Node Layout() => new Node(
        // Around a film of another shape, and until its first picture is there.
        new NightSky { CatchesTaps = true },
        VideoRawImage = new VideoImage { Fit = Fit.Inside },
        Controls = new UIVideoControls());
}
