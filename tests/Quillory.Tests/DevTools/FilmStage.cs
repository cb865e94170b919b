using Quillory.Engine.Drawing;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.Tests.DevTools;

/// <summary>A game on a wide screen, somebody beside it who explains, and a finger that shows where to tap.</summary>
internal sealed class FilmStage(AppTable table, IEnumerable<string> captions)
{
    /// <summary>Letters a second that a ten-year-old reads.</summary>
    private const float ReadingPace = 13;

    private readonly Queue<string> captions = new(captions);
    private FigureNode narrator = null!;
    private Text caption = null!;
    private Box finger = null!;

    public AppTable Table => table;
    public AppSeat Seat => table.Host;
    public FilmCamera Camera { get; set; } = null!;

    /// <summary>From the first start to the first turn of a game.</summary>
    public void Open(string region)
    {
        Seat.Scene.Resize(1280, 720);
        Seat.Register(region);
        // Questions for the youngest: everybody who watches can follow.
        Seat.SetUpGame(("Ada", "Junior", "Mirelda"), ("Ben", "Junior", "Fennick"));
        Seat.Tap("Button Play");
        Seat.WaitFor<SelectQuestionView>(20);
        table.Advance(9);
        Seat.Do(AddPanel);
        table.Advance(0.5);
    }

    private void AddPanel()
    {
        var scene = Seat.Scene;
        // The game keeps the shape for which its screens are made.
        var width = scene.Root.Width - Scene.ReferenceWidth;
        scene.Get<UIStoryboard>().Fill(left: width);
        scene.Root.Add(new Box { Colour = Palette.Paper }.Fill(right: Scene.ReferenceWidth)).With(
            narrator = new FigureNode(Figure.Load(scene.Get<Assets>().PathOf("Genius/Tamsk.json")!), "Idle").Size(width, 700).At(0.5f, 0, 0, 50),
            caption = new Text(Fonts.PaperHead) { MinSize = 64, MaxSize = 92 }.Fill(48, 50, 48, 800));
        finger = scene.Root.Add(new Box { Colour = Palette.White.WithAlpha(0x90), Border = 12, BorderColour = Palette.Accent, Radius = 80, Alpha = 0, TakesTaps = false }.Size(160, 160).CentredAt(0, 1));
    }

    /// <summary>Shows the next caption for as long as it takes to read.</summary>
    public void Say()
    {
        Seat.Do(() =>
        {
            // The first one stands from the first picture on.
            caption.Alpha = caption.Value.Length > 0 ? 0 : 1;
            caption.Value = captions.Dequeue();
            caption.FadeTo(1, 0.25f);
            narrator.Play("Instructions");
        });
        Film(1 + caption.Value.Length / ReadingPace);
        Seat.Do(() => narrator.Play("Idle"));
    }

    public void Film(float seconds)
    {
        for (var pictures = MathF.Round(seconds * FilmCamera.Rate); pictures > 0; pictures--)
        {
            table.Advance(1.0 / FilmCamera.Rate);
            Camera.Take();
        }
    }

    public void FilmUntil(Func<bool> condition)
    {
        for (var left = 20 * FilmCamera.Rate; !condition(); left--)
        {
            Assert.True(left > 0, $"The film stands still after \"{caption.Value}\"");
            Film(1f / FilmCamera.Rate);
        }
    }

    /// <summary>Shows where, and then taps there.</summary>
    public void Tap(string key) => Tap(Seat.Scene.Root.FindBelow<Node>().Last(node => node.Name == key && node.CatchesTaps && node.IsShownInScene));

    public void Tap(Node target)
    {
        var place = Seat.Scene.Root.FromScreen(target.CentreOnScreen);
        Seat.Do(() =>
        {
            finger.AnchoredPosition = new(place.X, -place.Y);
            finger.Scale = new(1.8f);
            finger.FadeTo(1, 0.2f);
            finger.ScaleTo(1, 0.4f).Ease(Ease.OutCubic);
        });
        Film(0.6f);
        Seat.Device.Tap(target);
        Seat.Do(() => finger.FadeTo(0, 0.25f));
        Film(0.5f);
    }
}
