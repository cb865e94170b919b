using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;
using SkiaSharp;

namespace Quillory.Shell;

/// <summary>Colours of a button: its face from top to bottom, and the edge that it stands on.</summary>
public sealed record ButtonLook(SKColor Face, SKColor FaceBelow, SKColor Edge, SKColor Ink)
{
    /// <summary>The one thing to do on a screen, which Enter does, too.</summary>
    public static readonly ButtonLook Main = new(Palette.AccentLight, Palette.Accent, Palette.AccentDeep, Palette.White) { HasEnter = true };

    /// <summary>Something that is on, or stands out for another reason: as bright, but not what comes next.</summary>
    public static readonly ButtonLook On = Main with { HasEnter = false };

    /// <summary>Everything else that can be done.</summary>
    public static readonly ButtonLook Quiet = new(Palette.CardEdge, new(0x3C, 0x2A, 0x88), new(0x26, 0x18, 0x62), Palette.White);

    public static readonly ButtonLook Paper = new(Palette.Paper, new(0xF1, 0xEA, 0xFB), new(0xB9, 0xAC, 0xDF), Palette.Ink);
    public static readonly ButtonLook Yes = new(new(0x3F, 0xDC, 0xA6), Palette.Right, Palette.RightDeep, Palette.White);
    public static readonly ButtonLook No = new(new(0xFF, 0x7B, 0x95), Palette.Wrong, Palette.WrongDeep, Palette.White);

    public bool HasEnter { get; private init; }
}

/// <summary>The game's button: a thick, round key that goes down when it is pressed.</summary>
public class PushButton : UIButton
{
    protected const float Thickness = 14;
    private readonly Box edge;
    private readonly Box face;
    private readonly Image? icon;
    private ButtonLook look;
    private Tween? pushing;

    public PushButton(string term, Action? onClick = null, ButtonLook? look = null, IDrawable? icon = null) : base(onClick)
    {
        this.look = look ?? ButtonLook.Main;
        Name = term.Length > 0 ? term : "Button";
        edge = Add(new Box { Radius = 44, Shadow = new(Palette.Shadow, 28, 14) });
        face = Add(new Box { Radius = 44 }.Fill(bottom: Thickness));
        Content = face.Add(new Row(18) { Padding = new(34, 10), Stretches = true });
        if (icon is not null)
            this.icon = Content.Add(new Image(icon).Size(60, 60));
        if (term.Length > 0)
            Text = Content.Add(new Label(Fonts.Button, term) { MinSize = 30, MaxSize = Fonts.Button.Size });
        PreferredHeight = 132;
        ApplyLook();
    }

    /// <summary>What stands on the key, and goes down with it.</summary>
    protected Row Content { get; }

    public ButtonLook Look
    {
        get => look;
        set
        {
            look = value;
            ApplyLook();
        }
    }

    public float Radius
    {
        get => face.Radius;
        set => face.Radius = edge.Radius = value;
    }

    /// <summary>For keys on paper, which need less of one than those on the night.</summary>
    public Shadow? Shadow { get => edge.Shadow; set => edge.Shadow = value; }

    private void ApplyLook()
    {
        Shortcuts = look.HasEnter ? [Key.Enter] : [];
        edge.Colour = look.Edge;
        (face.Colour, face.ColourBelow) = (look.Face, look.FaceBelow);
        if (icon is not null)
            icon.Tint = look.Ink;
        if (Text is not null)
            Text.Colour = look.Ink;
    }

    public override void SetState(State state)
    {
        base.SetState(state);
        pushing?.Kill();
        pushing = face.ShiftTo(new(0, state == State.Clicked ? -Thickness * 0.75f : 0), 0.07f);
    }
}
