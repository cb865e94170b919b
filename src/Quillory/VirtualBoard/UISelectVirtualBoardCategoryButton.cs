using System.Numerics;
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.VirtualBoard;

/// <summary>One space of the board as something to tap. At rest the board's picture shows it; offered or chosen it stands out and glows.</summary>
public sealed class UISelectVirtualBoardCategoryButton : Node, IPointerClickHandler
{
    private const float Border = 13, Slow = 0.7f, Fast = 0.35f;

    private readonly SpaceDrawing drawing;
    private Tween? tween;
    private bool isAnimated;
    private float glow;

    internal UISelectVirtualBoardCategoryButton(VirtualBoardData.BoardType type, TokenPlace geniusRoot, SpaceDrawing drawing)
    {
        (Type, this.geniusRoot, this.drawing) = (type, geniusRoot, drawing);
        (color, ringColor) = (SpaceTypes.ColourOf(type), SpaceTypes.RingOf(type));
        CatchesTaps = true;
    }

    public int indexId { get; private set; }
    public VirtualBoardData.BoardType Type { get; }

    /// <summary>That of the category whose questions are asked here.</summary>
    public Rgba color { get; }

    /// <summary>Empty but on the ring spaces.</summary>
    public string ringColor { get; }

    public CategoryData? categoryData { get; private set; }
    public TokenPlace geniusRoot { get; }
    public bool isActive { get; private set; }
    public int CategoryId => categoryData?.Id ?? -1;

    /// <summary>Index, category id, name of the type, ring colour.</summary>
    public event Action<int, int, string, string>? OnCategorySelected;

    /// <summary>Tapped while there is nothing to choose here.</summary>
    public event Action? OnTapped;

    protected override float DrawOutset => 40;

    public void Init(int index, CategoryData? data)
    {
        (indexId, categoryData) = (index, data);
        Name = $"Space {index}";
        SetGlow(0);
    }

    public bool IsRing() => SpaceTypes.IsRing(Type);

    public void OnPointerClick(PointerEvent pointer)
    {
        if (!isActive)
        {
            OnTapped?.Invoke();
            return;
        }
        isActive = false;
        OnCategorySelected?.Invoke(indexId, CategoryId, Type.ToString(), ringColor);
    }

    /// <param name="isRingActive">A ring is offered, too, which outshines the others.</param>
    public void SetState(bool isActive, bool isAnimate, bool isRingActive)
    {
        this.isActive = isActive;
        PointerShape = isActive ? Engine.Scenes.PointerShape.Hand : null;
        if (isAnimate)
            AnimateActive(isRingActive);
        else
            KillAnimation();
    }

    public void AnimateActive(bool isRingActive)
    {
        tween?.Kill();
        isAnimated = true;
        SetGlow(0);
        var (brightest, seconds) = IsRing() ? (1, Fast) : (isRingActive ? 0.65f : 1, Slow);
        tween = Life.Tween(() => glow, SetGlow, brightest, seconds).Loop(-1, LoopType.Yoyo);
    }

    public void KillAnimation()
    {
        tween?.Kill();
        isAnimated = false;
        SetGlow(0);
    }

    public void Reset()
    {
        SetState(false, false, false);
        TouchPadding = default;
    }

    /// <summary>For first moves, when nothing else lies near.</summary>
    public void EnableLargerTapArea(float scaleFactor) => TouchPadding = new Vector4((scaleFactor - 1) / 2 * Width);

    private void SetGlow(float value)
    {
        glow = value;
        Changed();
    }

    protected override void OnDraw(SKCanvas canvas, float alpha)
    {
        if (!isAnimated)
            return;
        var (x, y, radius) = (Width / 2, Height / 2, Width / 2);
        if (IsRing())
            canvas.DrawCircle(x, y, radius + 30, Scene.Painting.Fill(color.ToColour().WithAlpha(130), alpha * glow));
        drawing.Draw(canvas, Type, x, y, alpha);
        canvas.DrawCircle(x, y, radius + Border / 2 + 2, Scene.Painting.Stroke(color.A == 0 ? Palette.AccentLight : Palette.White, Border, alpha * (0.35f + 0.65f * glow)));
    }
}
