using System.Numerics;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Backend;

/// <summary>Takes many quick taps in one place as a screen that doesn't answer, and reports what lay under them.</summary>
public sealed class DetectMultipleTapsAttempt : SceneObject
{
    private const float UsualDpi = 96;

    public int minTaps = 5;
    /// <summary>Longest pause within a burst, in seconds.</summary>
    public float timeThreshold = 1;
    /// <summary>Inches.</summary>
    public float distanceThreshold = 50;
    /// <summary>Seconds of quiet that end a burst.</summary>
    public float inactivityThreshold = 0.5f;

    private readonly ModelsInitializer initializer;
    private int tapCount;
    private double lastTapTime;
    private Vector2 lastTapPosition;
    private long lastTapFrame = -1;
    private ProductMetrics? productMetrics;
    private Engine.Scenes.Timer? quiet;

    public DetectMultipleTapsAttempt(ModelsInitializer initializer)
    {
        this.initializer = initializer;
        initializer.OnModelsInitializationComplete += OnModelsInitializationComplete;
        Scene.Pointers.OnAnyDown += OnDown;
    }

    private float Dpi => Scene.Platform.Dpi > 0 ? Scene.Platform.Dpi : UsualDpi;

    protected override void OnDestroyed()
    {
        initializer.OnModelsInitializationComplete -= OnModelsInitializationComplete;
        Scene.Pointers.OnAnyDown -= OnDown;
    }

    public void OnModelsInitializationComplete() => productMetrics = Scene.Get<AnalyticsController>().AnalyticModel.ProductMetrics;

    private void OnDown(Vector2 pixels)
    {
        // Only the first finger counts, and once a frame.
        if (productMetrics is null || Scene.Pointers.TouchCount > 1 || Scene.Frame == lastTapFrame)
            return;
        var position = pixels / Dpi;
        var goesOn = tapCount > 0
            && Scene.Time - lastTapTime <= timeThreshold
            && Vector2.Distance(position, lastTapPosition) <= distanceThreshold;
        tapCount = goesOn ? tapCount + 1 : 1;
        (lastTapTime, lastTapPosition, lastTapFrame) = (Scene.Time, position, Scene.Frame);
        // Waiting for the quiet costs nothing; looking for it in every frame would keep a still screen busy.
        quiet?.Cancel();
        quiet = tapCount >= minTaps ? After(inactivityThreshold, Report) : null;
    }

    private void Report()
    {
        ReportMultipleTaps(tapCount);
        tapCount = 0;
    }

    public void ReportMultipleTaps(int tapCount)
    {
        var position = lastTapPosition * Dpi;
        var elements = new List<Node>();
        Scene.NodesAt(position, elements);
        var path = elements.Count == 0 ? "None" : string.Concat(elements.Select(element => $" > {element.Name}"));
        var centre = new Vector2(Scene.ScreenSize.Width, Scene.ScreenSize.Height) / 2;
        productMetrics?.LogUnresponsiveInteractionDetected(path, tapCount, position, (position - centre) / centre * 100);
    }
}
