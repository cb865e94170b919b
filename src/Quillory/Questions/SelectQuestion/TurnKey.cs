using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell.Look;
using Quillory.Shell.Widgets;

namespace Quillory.Questions;

/// <summary>A way to a question that is no category: a large picture and a word.</summary>
public sealed class TurnKey : UIButton
{
    private const float Thickness = 16, Round = 56, IconSize = 100, Gap = 24, Side = 30;

    private readonly Label label;

    public TurnKey(string name, string icon, string term, ButtonLook look, Action onClick) : base(onClick)
    {
        Name = name;
        Add(new Box { Colour = look.Edge, Radius = Round, Shadow = new(Palette.Shadow, 30, 14) });
        Add(new Box { Colour = look.Face, ColourBelow = look.FaceBelow, Radius = Round }.Fill(bottom: Thickness).With(
            new Row(Gap,
                new Image(Scene.Get<PictureLibrary>().Icon(icon)) { Tint = look.Ink }.Size(IconSize, IconSize),
                label = new Label(Fonts.Button with { Colour = look.Ink }, term) { MinSize = 32, MaxSize = 60, MaxLines = 2 })
                { Padding = new(Side, 12) }));
    }

    /// <summary>The word stands beside its picture, and takes two lines where there is no room for one.</summary>
    protected override void OnResized() => label?.PreferredWidth = MathF.Min(Width - IconSize - Gap - 2 * Side, 420);
}

/// <summary>The die, as it lies on the table.</summary>
public sealed class DieKey : UIButton
{
    private readonly Node die;
    private readonly Image pips;
    private Engine.Tweens.Tween? wobble;

    public DieKey(Action onClick) : base(onClick)
    {
        Name = "Die";
        die = Add(new Node(
            new Box { Colour = new(0xC9, 0xBE, 0xE6), Radius = 44, Shadow = new(Palette.Shadow, 30, 14) },
            new Box { Colour = Palette.White, ColourBelow = Palette.PaperShade, Radius = 44 }.Fill(bottom: 16).With(
                pips = new Image { Tint = Palette.Accent }.Fill(18, 18, 18, 18))));
        UpdateState(0, true);
    }

    /// <param name="result">0 before the roll.</param>
    public void UpdateState(int result, bool canRoll)
    {
        pips.Picture = Scene.Get<PictureLibrary>().Icon(result is >= 1 and <= 6 ? $"die-{result}" : "die");
        IsActive = canRoll;
    }

    /// <summary>Asks to be rolled, again and again.</summary>
    public void Wobble()
    {
        Rest();
        wobble = Sequence()
            .Append(die.RotateTo(8, 0.05f)).Append(die.RotateTo(-8, 0.1f)).Append(die.RotateTo(8, 0.1f)).Append(die.RotateTo(0, 0.05f))
            .Wait(1.6f).Loop(-1);
    }

    public void Rest()
    {
        wobble?.Kill();
        die.Rotation = 0;
    }

    protected override void OnDisabled() => Rest();
}
