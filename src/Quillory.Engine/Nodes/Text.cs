using System.Numerics;
using Quillory.Engine.Drawing;
using Quillory.Engine.Scenes;
using SkiaSharp;

namespace Quillory.Engine.Nodes;

/// <summary>A text in its rectangle, in the middle of it unless told otherwise. The value may hold tags; see <see cref="Markup"/>.</summary>
public class Text : Node, IPointerClickHandler
{
    // Accents, slants and tilted letters reach out of the lines.
    private const float Overhang = 0.35f;

    private string value;
    private TextStyle style;
    private TextFrame frame = new() { Align = TextAlign.Centre, VerticalAlign = VerticalAlign.Centre };
    private TextLayout? layout;
    private int visibleCharacters = int.MaxValue;
    private (float MaxWidth, Vector2 Size)? measured;
    private Action<string?>? tapped;

    public Text(TextStyle style, string value = "")
    {
        this.style = style;
        this.value = value;
    }

    public string Value { get => value; set => Set(ref this.value, value ?? ""); }
    public TextStyle Style { get => style; set => Set(ref style, value); }

    /// <summary>Of the letters without a tag for it; changing it costs no new layout.</summary>
    public SKColor Colour
    {
        get => style.Colour;
        set
        {
            if (style.Colour == value)
                return;
            style = style with { Colour = value };
            if (layout is not null)
                layout.Colour = value;
            Changed();
        }
    }

    /// <summary>The size of the letters when nothing is fitted.</summary>
    public float FontSize { get => style.Size; set => Style = style with { Size = value }; }

    public TextAlign Align { get => frame.Align; set => Set(ref frame, frame with { Align = value }); }
    public VerticalAlign VerticalAlign { get => frame.VerticalAlign; set => Set(ref frame, frame with { VerticalAlign = value }); }

    /// <inheritdoc cref="TextFrame.MaxLines"/>
    public int MaxLines { get => frame.MaxLines; set => Set(ref frame, frame with { MaxLines = value }); }

    public bool Wraps { get => frame.Wrap; set => Set(ref frame, frame with { Wrap = value }); }

    /// <inheritdoc cref="TextFrame.Ellipsis"/>
    public bool Ellipsis { get => frame.Ellipsis; set => Set(ref frame, frame with { Ellipsis = value }); }

    /// <summary>For what players and others wrote: no tag in it counts.</summary>
    public bool IsPlain { get => frame.Plain; set => Set(ref frame, frame with { Plain = value }); }

    /// <summary>With <see cref="MaxSize"/> above 0, the letters are as large as the rectangle allows between the two.</summary>
    public float MinSize { get => frame.MinSize; set => Set(ref frame, frame with { MinSize = value }); }

    public float MaxSize { get => frame.MaxSize; set => Set(ref frame, frame with { MaxSize = value }); }

    /// <summary>The size that the letters have now.</summary>
    public float FittedSize => Layout.FittedSize;

    /// <summary>The text as it stands in the rectangle now: lines, characters, links.</summary>
    public TextLayout Layout
    {
        get
        {
            if (layout is not null)
                return layout;
            var size = Size;
            layout = new TextLayout(value, style, frame with { MaxWidth = MathF.Max(0, size.X), MaxHeight = MathF.Max(0, size.Y) })
            {
                VisibleCharacters = visibleCharacters,
            };
            return layout;
        }
    }

    /// <summary>For a text that is written letter by letter: how many show, tags not counted.</summary>
    public int VisibleCharacters
    {
        get => visibleCharacters;
        set
        {
            if (visibleCharacters == value)
                return;
            visibleCharacters = value;
            if (layout is not null)
                layout.VisibleCharacters = value;
            Changed();
        }
    }

    /// <summary>A tap on the text, with the id of the link under it or null beside every link. From the first listener on, the text catches touches.</summary>
    public event Action<string?> OnTapped
    {
        add
        {
            tapped += value;
            CatchesTaps = true;
        }
        remove => tapped -= value;
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        var point = FromScreen(pointer.Position);
        tapped?.Invoke(Layout.LinkAt(new SKPoint(point.X, point.Y), FittedSize * 0.4f));
    }

    protected override float DrawOutset
    {
        get
        {
            var size = Size;
            var taken = Layout.Size;
            var reach = Overhang + style.OutlineWidth + MathF.Max(MathF.Abs(style.ShadowOffset.X), MathF.Abs(style.ShadowOffset.Y));
            return reach * FittedSize + MathF.Max(0, MathF.Max(taken.Width - size.X, taken.Height - size.Y));
        }
    }

    protected override Vector2 MeasureContent(float maxWidth)
    {
        // Less room, but still enough for the widest line, breaks the text at the same places.
        if (measured is { } known && maxWidth <= known.MaxWidth && maxWidth >= known.Size.X)
            return known.Size;
        var wanted = frame.MaxSize > 0 ? style with { Size = frame.MaxSize } : style;
        using var free = new TextLayout(value, wanted,
            frame with { MaxWidth = maxWidth < float.MaxValue ? maxWidth : float.PositiveInfinity, MaxSize = 0 });
        // Whole units: the width that comes back from a group must not be a hair too narrow.
        var size = new Vector2(MathF.Ceiling(free.Size.Width), MathF.Ceiling(free.Size.Height - 0.01f));
        measured = (maxWidth, size);
        return size;
    }

    protected override void OnResized()
    {
        DropLayout();
        Changed();
    }

    protected override void OnDraw(SKCanvas canvas, float alpha) => Layout.Draw(canvas, default, alpha);

    protected override void OnDestroyed() => DropLayout();

    private void Set<T>(ref T field, T newValue)
    {
        if (EqualityComparer<T>.Default.Equals(field, newValue))
            return;
        field = newValue;
        DropLayout();
        measured = null;
        SizeChanged();
        Changed();
    }

    private void DropLayout()
    {
        layout?.Dispose();
        layout = null;
    }
}
