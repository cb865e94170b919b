/*
 * Draws a token that can be tapped, and keeps its look, its taps and its animation in step. Init
 * switches the animator on, and UpdateAssist sets the number and chooses the enabled or disabled
 * state. SetSelect plays the use of the assist, whose end leads through OnSelectCompleted to
 * SetDisable. Entry ends in OnInitCompleted, which goes on to Idle only while isDisable is false.
 */
using System.Globalization;
using System.Numerics;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Questions;

/// <summary>One assist: a round token with the number that is left.</summary>
public sealed class UIAssist : Node
{
    private const float Thickness = 14, CaptionSize = 36;
    /// <summary>
    /// These colour the bubble behind the number; face, edge and icon get theirs from the other
    /// arguments of Colour.
    /// </summary>
    private static readonly SKColor enableColour = Palette.Right, disableColour = new(0x5A, 0x4C, 0x8C);

    private readonly Animator animator;
    private readonly Node content;
    private readonly Box edge;
    private readonly Box background;
    private readonly Box bubble;
    private readonly Image icon;
    private readonly Text assistAmount;
    private readonly UIButton button;

    /// <param name="type">One of the assist types.</param>
    public UIAssist(string type, string iconName, float size, Action onTapped)
    {
        (Name, Type) = (type, type);
        button = Add(new UIButton(onTapped) { Name = type });
        // The face leaves 14 free at the bottom, where the edge shows as a rim. The icon is moved
        // by half of that, 7, to sit in the middle of the face.
        button.Add(content = new Node(
            edge = new Box { Radius = size, Shadow = new(Palette.Shadow, 26, 12) },
            background = new Box { Radius = size }.Fill(bottom: Thickness),
            icon = new Image(Scene.Get<PictureLibrary>().Icon(iconName)) { Tint = Palette.White }.Size(size * 0.52f, size * 0.52f).CentredAt(0.5f, 0.5f, 0, Thickness / 2),
            bubble = new Box { Radius = 40, Border = 6, BorderColour = Palette.Night }.Size(70, 70).CentredAt(1, 1, -22, -20).With(
                assistAmount = new Text(new TextStyle(FontFace.Heading, 700, 40, Palette.White)) { Wraps = false })));
        // Select takes 0.14 + 0.5 = 0.64 seconds before it disables the token; the turn back to 0
        // runs beside the elastic return.
        animator = new Animator(content)
        {
            { "Entry", () => Sequence().Call(() => content.Scale = default).Append(content.ScaleTo(1, 0.3f).Ease(Ease.OutBack)).Call(OnInitCompleted) },
            { "Idle", () => Sequence() },
            {
                "Select",
                () => Sequence().Append(content.ScaleTo(1.28f, 0.14f)).Append(content.ScaleTo(1, 0.5f).Ease(Ease.OutElastic))
                    .Join(content.RotateTo(0, 0.5f)).Call(OnSelectCompleted)
            },
        };
        Add(new Label(Fonts.Small with { Weight = 800 }, $"Assist.{type}") { Wraps = false, MinSize = 28, MaxSize = CaptionSize, TakesTaps = false }.High(CaptionSize + 8).Across(0, -14, -14, -CaptionSize - 6));
        this.Size(size, size + Thickness);
        // Comes last, since it colours the boxes and sets the button made above.
        SetEnable();
    }

    public string Type { get; }
    public bool isDisable { get; private set; }
    public bool IsInteractable => button.TakesTaps;
    public string AmountText => assistAmount.Value;

    /// <summary>The entrance plays as soon as the token shows.</summary>
    public void Init() => animator.IsEnabled = true;

    public void PlayEntry() => animator.Play("Entry");

    public void UpdateAssist(int amount, bool isDisabled)
    {
        // With 2 left and isDisabled true, the token is disabled but still shows 2. With 0 left it
        // is disabled whatever isDisabled says.
        isDisable = amount <= 0 || isDisabled;
        assistAmount.Value = amount.ToString(CultureInfo.InvariantCulture);
        if (isDisable)
            SetDisable();
        else
            SetEnable();
    }

    /// <summary>
    /// Leaves isDisable and the animator as they are; UpdateAssist has cleared isDisable before it
    /// calls this.
    /// </summary>
    public void SetEnable()
    {
        button.TakesTaps = true;
        Colour(ButtonLook.Main, Palette.White, enableColour);
    }

    public void SetDisable()
    {
        isDisable = true;
        // Entry or Select may be cut off halfway, so scale and rotation are put back by hand.
        animator.IsEnabled = false;
        (content.Scale, content.Rotation) = (Vector2.One, 0);
        Colour(new ButtonLook(new(0x37, 0x2A, 0x72), new(0x2E, 0x22, 0x64), Palette.Night, new(0x84, 0x77, 0xB8)), new(0x84, 0x77, 0xB8), disableColour);
        button.TakesTaps = false;
    }

    /// <summary>It has been used.</summary>
    public void SetSelect()
    {
        // UpdateAssist may just have disabled the token because none is left, so the animator and
        // the bright colours are brought back for the animation. Taps go off at once, not only
        // when it ends.
        animator.IsEnabled = true;
        Colour(ButtonLook.Main, Palette.White, enableColour);
        animator.Play("Select");
        button.TakesTaps = false;
    }

    public void DisableInteraction() => button.TakesTaps = false;
    public void DisableAnimator() => animator.IsEnabled = false;

    public void OnInitCompleted()
    {
        if (!isDisable)
            animator.Play("Idle");
    }

    public void OnSelectCompleted() => SetDisable();

    private void Colour(ButtonLook look, SKColor ink, SKColor amount)
    {
        (background.Colour, background.ColourBelow, edge.Colour) = (look.Face, look.FaceBelow, look.Edge);
        (icon.Tint, bubble.Colour) = (ink, amount);
    }
}
