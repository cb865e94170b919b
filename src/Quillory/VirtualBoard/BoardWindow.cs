/*
 * Shows the board in a round-cornered window and brings it nearer to a group of cells. Two nested
 * nodes share the work: surface is scaled so that the whole board fits the window, and boardRoot
 * around it carries the zoom. ZoomBoard works out scale and centre from the cells, ResetBoardState
 * glides back, and ResetBoard jumps back, which is also the starting point of each new zoom.
 * OnResized fits the board again and repeats a zoom that was on. The night is painted behind all
 * this and the wooden frame above it, so neither moves with the board.
 */
using System.Numerics;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.VirtualBoard;

/// <summary>The board behind its window: its picture, the spaces to tap, the tokens, and how near all that is.</summary>
internal sealed class BoardWindow : PinchController
{
    /// <summary>What a space counts as larger than it is, so that its neighbours can be guessed.</summary>
    private const float Margin = 75;
    private const float Nearest = 2.5f;

    /// <summary>
    /// Offsets from the middle of the board with y upwards. BoardPicture draws a shadow under each
    /// of them, so a change here moves the shadows too.
    /// </summary>
    public static readonly Vector2[] StartPlaces = [new(-184, 92), new(184, 92), new(-184, -92), new(184, -92), new(0, 188), new(0, -188)];

    private const float Frame = 26, Corner = 100;

    private readonly Node boardRoot, surface;
    private readonly Box boardTint;
    /// <summary>
    /// The cells of the last zoom, for repeating it after a resize. A reset leaves them here, so
    /// they count only while isBoardZoomedIn is true.
    /// </summary>
    private IReadOnlyList<Node>? shownCells;
    private Tween? zoom;

    public BoardWindow(BoardLayout layout)
    {
        (Clips, ClipRadius) = (true, Corner);
        var drawing = new SpaceDrawing(Scene);
        var places = layout.Spaces.Select(space => new TokenPlace().Size(10, 10).CentredAt(0.5f, 0.5f, space.X, space.Y)).ToList();
        VirtualBoardCategoryButtons = [.. layout.Spaces.Zip(places, (space, place) =>
            new UISelectVirtualBoardCategoryButton(space.BoardType, place, drawing)
                .Size(SpaceDrawing.SizeOf(space.BoardType), SpaceDrawing.SizeOf(space.BoardType)).CentredAt(0.5f, 0.5f, space.X, space.Y))];
        // The order of the children matters: the tint darkens the picture but must stay below the
        // spaces and tokens. Tint, places and players take no taps, so that these reach the spaces
        // beneath.
        boardRoot = Add(new Node(surface = new Node(
            BoardImage = new BoardPicture(layout, drawing),
            boardTint = new Box { Colour = Palette.Midnight.WithAlpha(100), Alpha = 0, TakesTaps = false }.Fill(-900, -900, -900, -900),
            new Node([.. VirtualBoardCategoryButtons]),
            new Node([.. places]) { TakesTaps = false },
            Players = new UIList(new Node(), () => new UIUserBoard()) { TakesTaps = false }).Size(BoardPicture.BoardWidth, BoardPicture.BoardHeight)));
    }

    public List<UISelectVirtualBoardCategoryButton> VirtualBoardCategoryButtons { get; }
    public UIList Players { get; }
    public Node BoardImage { get; }

    /// <summary>Seconds of a move nearer or back.</summary>
    public float zoomDuration { get; set; } = 0.2f;

    public bool isBoardZoomedIn { get; private set; }

    // The night behind the board stays as it is, too: a picture of that size would hold up the frame in which the board comes nearer.
    protected override void OnDraw(SKCanvas canvas, float alpha)
    {
        // The key holds all that Paint needs, so a new size or pixel density leads to a new
        // picture and an equal key finds the kept one.
        var picture = Scene.Painting.Keep(new Night(Width, Height, Scene.PixelsPerUnit), static night => night.Paint());
        var state = canvas.Save();
        // The picture is measured in pixels, not units: 800 units at 1.5 pixels each make 1200
        // pixels, and this scale brings them back to 800 units, pixel on pixel.
        canvas.Scale(1 / Scene.PixelsPerUnit);
        canvas.DrawImage(picture, 0, 0, new SKSamplingOptions(SKFilterMode.Nearest), Scene.Painting.Fill(SKColors.White, alpha));
        canvas.RestoreToCount(state);
    }

    private readonly record struct Night(float Width, float Height, float Scale)
    {
        private static readonly SKColor Light = new(0x3E, 0x2A, 0x94), Dark = new(0x1F, 0x15, 0x58);

        public SKImage Paint()
        {
            var info = new SKImageInfo((int)MathF.Ceiling(Width * Scale), (int)MathF.Ceiling(Height * Scale), SKImageInfo.PlatformColorType, SKAlphaType.Opaque);
            using var surface = SKSurface.Create(info);
            using var shader = SKShader.CreateRadialGradient(new(info.Width / 2f, info.Height / 2f), info.Width / 2f, [Light, Dark], [0, 1], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { IsDither = true, Shader = shader };
            surface.Canvas.DrawPaint(paint);
            return surface.Snapshot();
        }
    }

    /// <summary>The wooden frame stays where it is, however near the board comes.</summary>
    protected override void OnDrawAbove(SKCanvas canvas, float alpha)
    {
        Wood(canvas, 0, Frame, new SKColor(0xA9, 0x67, 0x3C), alpha);
        Wood(canvas, 0, 6, new SKColor(0x8A, 0x4F, 0x2E), alpha);
        Wood(canvas, 6, 7, new SKColor(0xCF, 0x8C, 0x55), alpha);
        Wood(canvas, Frame, 8, new SKColor(0x12, 0x0B, 0x38, 0x90), alpha);
    }

    /// <summary>
    /// A stroke lies half on each side of its line, so the line runs in the middle of the band, and
    /// the corner radius shrinks by as much. A band of 26 from the outside has its line at 13 with
    /// a radius of 87.
    /// </summary>
    private void Wood(SKCanvas canvas, float inwards, float width, SKColor colour, float alpha)
    {
        var edge = inwards + width / 2;
        canvas.DrawRoundRect(edge, edge, Width - 2 * edge, Height - 2 * edge, Corner - edge, Corner - edge, Scene.Painting.Stroke(colour, width, alpha));
    }

    protected override void OnResized()
    {
        // A resize can arrive before the constructor has set boardRoot.
        if (boardRoot is null)
            return;
        boardRoot.Size(Width, Height);
        surface.Scale = new(MathF.Min(Width / BoardPicture.BoardWidth, Height / BoardPicture.BoardHeight));
        // Read before ResetBoard, which clears the flag. The zoom is then repeated in 0 seconds,
        // as the old scale and centre belong to the old size.
        var cells = isBoardZoomedIn ? shownCells : null;
        ResetBoard();
        if (cells is not null)
            ZoomBoard(cells, 0);
    }

    public void ZoomBoard(IReadOnlyList<Node>? availableCells) => ZoomBoard(availableCells, zoomDuration);

    private void ZoomBoard(IReadOnlyList<Node>? availableCells, float seconds)
    {
        // Without cells the view stays as it is, near or far; this is no way to reset it.
        if (availableCells is not { Count: > 0 })
            return;
        ResetBoard();
        (isBoardZoomedIn, shownCells) = (true, availableCells);
        var fit = surface.Scale.X;
        var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var cell in availableCells)
        {
            // The margin is shared by both sides, 37.5 board units each. The factor fit turns
            // board units into window units, in which the zoom is reckoned.
            var half = (cell.Size + new Vector2(Margin)) * fit / 2;
            low = Vector2.Min(low, cell.AnchoredPosition * fit - half);
            high = Vector2.Max(high, cell.AnchoredPosition * fit + half);
        }
        // The frame takes 26 on each side, with 8 more to spare. Bounds of 400 by 300 in a space
        // of 1000 by 600 give the smaller of 2.5 and 2, so 2.
        var scale = ScaleFor(high - low, Size - new Vector2(2 * Frame + 8));
        var centre = (low + high) / 2;
        // No further than the board reaches: beyond its edge there is nothing to see.
        var free = Size * (0.5f - 0.5f / scale);
        // At scale 2 a window 1000 wide shows 500, so the centre may lie up to 250 from the
        // middle. At scale 1 nothing is left to shift and the centre is the middle.
        centre = Vector2.Clamp(centre, -free, free);
        SetPivot(centre / Size + new Vector2(0.5f));
        Move(-centre, scale, 1, seconds);
    }

    /// <param name="bounds">The size of what shall be seen.</param>
    public static float ScaleFor(Vector2 bounds, Vector2 window) => Math.Clamp(MathF.Min(window.X / bounds.X, window.Y / bounds.Y), 1, Nearest);

    /// <summary>The whole board again.</summary>
    public void ResetBoardState()
    {
        // The pivot stays where the zoom put it: with anchors and pivot at the same point,
        // position zero and scale one show the whole board wherever that point is.
        isBoardZoomedIn = false;
        Move(default, 1, 0, zoomDuration);
    }

    /// <summary>The same at once.</summary>
    public void ResetBoard()
    {
        // A move still running would go on to overwrite the values set below.
        zoom?.Kill();
        isBoardZoomedIn = false;
        SetPivot(new(0.5f));
        (boardRoot.Scale, boardTint.Alpha) = (Vector2.One, 0);
    }

    private void SetPivot(Vector2 point)
    {
        // Anchors and pivot move together, so at scale one the board doesn't jump. A centre 200
        // right of the middle in a window 1000 wide gives 0.7; moving by -200 then brings that
        // point to the middle.
        boardRoot.AnchorMin = boardRoot.AnchorMax = boardRoot.Pivot = point;
        boardRoot.AnchoredPosition = default;
    }

    private void Move(Vector2 position, float scale, float tint, float seconds)
    {
        zoom?.Kill();
        zoom = Sequence().Append(boardRoot.MoveTo(position, seconds)).Join(boardRoot.ScaleTo(scale, seconds)).Join(boardTint.FadeTo(tint, seconds));
    }
}
