using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Questions;

/// <summary>Fits a screen to the shape of its window: margins in very wide ones, and a media area in proportion to its height.</summary>
public sealed class QuestionViewLayoutConstructor : Node
{
    private readonly Node screenRect;
    private readonly Node[] imageSections;
    private readonly Action<float>? onShape;

    /// <param name="screenRect">Gets the side margins.</param>
    /// <param name="onShape">Is told the window's width by its height.</param>
    /// <param name="imageSections">The media area and what keeps its place free elsewhere; each stands in a row, which gives it its height.</param>
    public QuestionViewLayoutConstructor(Node screenRect, Action<float>? onShape, params Node[] imageSections)
    {
        (this.screenRect, this.onShape, this.imageSections) = (screenRect, onShape, imageSections);
        Add(screenRect);
        imageSections[0].Add(new HeightWatch(FitImage));
        Scene.OnResized += Fit;
        Fit();
    }

    /// <summary>Width to height of the media area in a window of 4:3; wider ones come nearer to <see cref="phoneRatio"/>.</summary>
    public float tabletRatio { get; set { field = value; FitImage(); } } = 1.75f;

    public float phoneRatio { get; set { field = value; FitImage(); } } = 1.5f;

    /// <summary>In windows of 2.16:1 and wider.</summary>
    public float WidestMargin { get; set { field = value; Fit(); } } = 238;

    private float Shape => Scene.ScreenSize.Width / (float)Scene.ScreenSize.Height;

    public static float MarginFor(float shape, float widest) => Math.Clamp(shape.Remap(1.79f, 2.16f, 0, widest), 0, widest);
    public static float RatioFor(float shape, float tabletRatio, float phoneRatio) => shape.Remap(1.33f, 2.16f, tabletRatio, phoneRatio);

    private void Fit()
    {
        var margin = MarginFor(Shape, WidestMargin);
        screenRect.Fill(margin, 0, margin, 0);
        onShape?.Invoke(Shape);
        FitImage();
    }

    private void FitImage()
    {
        foreach (var section in imageSections)
            section.PreferredWidth = imageSections[0].Height * RatioFor(Shape, tabletRatio, phoneRatio);
    }

    protected override void OnDestroyed() => Scene.OnResized -= Fit;

    private sealed class HeightWatch(Action onChanged) : Node
    {
        private float last;

        protected override void OnResized()
        {
            if (MathF.Abs(Height - last) < 0.5f)
                return;
            last = Height;
            onChanged();
        }
    }
}
