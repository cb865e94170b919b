using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Video;

namespace Quillory.Shell;

public sealed partial class SplashView
{
    private VideoImage video = null!;
    private Node spinner = null!;

    // The night at the clip's own edges.
    protected override Node Backdrop() => new Box { Colour = new(0x1D, 0x10, 0x4E) }.Fill(-2, -2, -2, -2);

    protected override Node Layout() => new Node(
        new ClipFrame(video = new VideoImage { Fit = Fit.Cover, CatchesTaps = true }, StopVideoPlayer),
        spinner = new UILoadingSpinner().Size(120, 120).CentredAt(0.5f, 0, 0, 110));

    /// <summary>Fills the window with the clip, but never so far that the name in it leaves no room for the spinner: a wide window shows the night on both sides.</summary>
    private sealed class ClipFrame : Node, IPointerClickHandler
    {
        private const float WidestPart = 1.57f;
        private readonly Node clip;
        private readonly Action skip;

        public ClipFrame(Node clip, Action skip) => (this.clip, this.skip) = (Add(clip), skip);

        public void OnPointerClick(PointerEvent pointer) => skip();

        protected override void OnResized()
        {
            var margin = MathF.Max(0, Width - Height * WidestPart) / 2;
            clip.Fill(margin, 0, margin);
            clip.SoftEdges = margin > 0 ? SoftEdges.Sides(420) : null;
        }
    }
}
