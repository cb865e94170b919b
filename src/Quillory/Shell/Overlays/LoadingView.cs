using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using SkiaSharp;

namespace Quillory.Shell;

/// <summary>Covers the screen while something loads. It doesn't count: one <see cref="Hide"/> ends it.</summary>
public sealed class LoadingView : UIView
{
    private Node spinner = null!;
    private Node staticLoadingText = null!;
    private Node waiting = null!;
    private Label awaited = null!;
    private Action? onGivenUp;

    public LoadingView() => Depth = 82;

    public static LoadingView Instance => Scene.Current.Get<LoadingView>();

    protected override Node Layout() => new Node(
        new Shade(),
        waiting = new Box
        {
            Colour = Palette.Card, Radius = 60, Shadow = new(Palette.Shadow, 60, 20),
        }.Size(1100, 900).With(
            awaited = new Label(Fonts.Head) { MaxLines = 2 }.Size(980, 200).CentredAt(0.5f, 0.5f, 0, 280),
            new PushButton(Data.Constants.TERM_START_SCREEN, () => onGivenUp?.Invoke(), ButtonLook.Quiet).Size(620, 150).CentredAt(0.5f, 0.5f, 0, -290)),
        spinner = new UILoadingSpinner().Size(250, 250),
        staticLoadingText = new Label(Fonts.Head, Data.Constants.TERM_PLEASE_WAIT).Size(1400, 200));

    public override void SetUp()
    {
        Build();
        Hide();
    }

    public void Show()
    {
        Scene.Log.Information("Show Loading View");
        ShowItself();
        staticLoadingText.IsShown = false;
        ShowSpinner();
    }

    /// <summary>For a wait that may never end. Only <see cref="EndWaiting"/> ends it, whatever else loads meanwhile.</summary>
    /// <param name="term">What is awaited.</param>
    /// <param name="onGivenUp">Somebody wants to go to the start screen instead.</param>
    public void ShowWaiting(string term, Action onGivenUp)
    {
        Show();
        (awaited.Term, this.onGivenUp) = (term, onGivenUp);
        waiting.IsShown = true;
    }

    public void ShowStatic()
    {
        Scene.Log.Information("Show Static Loading View");
        ShowItself();
        spinner.IsShown = false;
        staticLoadingText.IsShown = true;
    }

    public void EndWaiting()
    {
        onGivenUp = null;
        Hide();
    }

    public void Hide()
    {
        if (onGivenUp is not null)
            return;
        Scene.Log.Information("Hide Loading View");
        HideItself();
        spinner.IsShown = staticLoadingText.IsShown = waiting.IsShown = false;
    }

    public void ShowSpinner() => spinner.IsShown = true;
}

/// <summary>The six rings of the game, running after each other.</summary>
public sealed class UILoadingSpinner : Node
{
    private static readonly SKColor[] Colours =
        [.. new[] { Data.Constants.COLOR_YELLOW, Data.Constants.COLOR_ORANGE, Data.Constants.COLOR_RED, Data.Constants.COLOR_PURPLE, Data.Constants.COLOR_BLUE, Data.Constants.COLOR_GREEN }
            .Select(colour => new SKColor(colour.R, colour.G, colour.B))];

    private EachFrame? turning;
    private float angle;

    /// <summary>Degrees a second.</summary>
    public float rotationSpeed { get; set; } = 140;

    protected override void OnEnabled() => turning ??= Life.EachFrame(Turn);

    private void Turn(float seconds)
    {
        if (!IsShownInScene)
        {
            turning?.Stop();
            turning = null;
            return;
        }
        angle += rotationSpeed * seconds;
        Changed();
    }

    protected override void OnDraw(SKCanvas canvas, float alpha)
    {
        var (half, ring) = (Width / 2, Width * 0.115f);
        for (var i = 0; i < Colours.Length; i++)
        {
            var (sin, cos) = MathF.SinCos((angle + i * 60) * MathF.PI / 180);
            // Each breathes a little, one after the other, so that the turning is seen.
            var size = ring * (1 + 0.25f * MathF.Sin((angle * 2 - i * 60) * MathF.PI / 180));
            canvas.DrawCircle(half + cos * half * 0.63f, half + sin * half * 0.63f, size, Scene.Painting.Stroke(Colours[i], ring * 0.62f, alpha));
        }
    }
}
