/*
 * Shows one category as a large key and reports it when tapped. Init fills in name, colour and
 * picture, and may be called again with another category; the picture arrives later and is kept
 * only if the button still shows the category it was loaded for. A tap counts when the button is
 * active, interaction is enabled and a category is set. SetState also runs the pulse of the white
 * frame, which marks a button that can be chosen.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Questions;

/// <summary>One category to choose: its colour, its picture, its name.</summary>
public class UISelectCategoryButton : UIButton
{
    private const float Thickness = 16, Round = 56;
    private const int buttonThumbnailBigSize = 512;
    public const float LargestText = 76;

    private readonly Box edge, face, Frame;
    private readonly Image CategoryImage;
    /// <summary>
    /// Owned by this button: a scaled copy that is disposed when another replaces it or the button
    /// is destroyed.
    /// </summary>
    private PixelPicture? picture;
    private Tween? pulse;
    /// <summary>
    /// A second gate beside isActive. It blocks taps for a while without touching the pulse or the
    /// look.
    /// </summary>
    private bool enableInteraction = true;

    /// <param name="isActive">Whether taps count from the start.</param>
    public UISelectCategoryButton(bool isActive = true)
    {
        this.isActive = isActive;
        edge = Add(new Box { Radius = Round, Shadow = new(Palette.Shadow, 30, 14) });
        face = Add(new Box { Radius = Round }.Fill(bottom: Thickness));
        face.Add(Content = new Row(26,
            Picture = new Node(new Box { Colour = Palette.Midnight.WithAlpha(60) }, CategoryImage = new Image { Fit = Fit.Cover }) { Clips = true, ClipRadius = Round - 18 },
            (CategoryName = new Text(Fonts.Head.OnCategory()) { MinSize = 30, MaxSize = LargestText, MaxLines = 3, IsPlain = true }).Grows())
            { Padding = new(18, 18, 26, 18) });
        // Invisible at rest; the pulse works by fading this border in and out.
        Frame = face.Add(new Box { Colour = default, Radius = Round, Border = 12, BorderColour = Palette.White, Alpha = 0 });
    }

    public Text CategoryName { get; }

    /// <summary>The picture and the name.</summary>
    protected Row Content { get; }

    /// <summary>The place of the picture: as wide as the owner says.</summary>
    protected Node Picture { get; }

    /// <summary>Loads the category's picture.</summary>
    public bool UpdateCategoryImage { get; init; } = true;

    /// <summary>Takes the category's colour.</summary>
    public bool UpdateCategoryColor { get; init; } = true;

    public bool IsVirtualBoardButton { get; init; }
    public bool isActive { get; private set; }
    public CategoryData? categoryData { get; private set; }

    /// <summary>Without the edge of a key: a sign to read.</summary>
    protected void BecomeFlat(float round)
    {
        (face.Radius, Frame.Radius) = (round, round);
        edge.IsShown = false;
        face.Fill();
    }

    public event Action<CategoryData>? OnCategorySelected;

    public virtual void Init(CategoryData category)
    {
        // Compared before categoryData is overwritten, so the same category does not load its
        // picture twice. On the first call categoryData is null, which counts as different.
        if (UpdateCategoryImage && categoryData?.Id != category.Id)
            LoadPicture(category);
        categoryData = category;
        Name = CategoryName.Value = category.Category;
        if (UpdateCategoryColor)
            ShowColour(category.CategoryColor.ToColour());
        Frame.Alpha = 0;
    }

    private void ShowColour(SKColor colour)
    {
        // A fully transparent colour counts as none given and becomes the accent colour. The face
        // then runs from 14 % lighter to 12 % darker, and the edge is 45 % darker to look like the
        // key's side.
        if (colour.Alpha == 0)
            colour = Palette.Accent;
        (face.Colour, face.ColourBelow) = (colour.Towards(Palette.White, 0.14f), colour.Towards(Palette.Midnight, 0.12f));
        edge.Colour = colour.Towards(Palette.Midnight, 0.45f);
    }

    private void LoadPicture(CategoryData category)
    {
        // A category without a path, null or empty, starts no load.
        if (category.ButtonImagePath is not { Length: > 0 } path)
            return;
        Life.GetRemoteTexture(path, loaded =>
        {
            if (loaded is null)
                return;
            // The loaded picture is released on every way out, also when it comes too late; only
            // the smaller copy is kept.
            using (loaded)
            {
                // Another category may have come in the meantime.
                if (categoryData?.Id != category.Id)
                    return;
                // The image gets the new picture before the old one is disposed, so it does not
                // hold a disposed one in between.
                var old = picture;
                picture = loaded.ResizedCopy(buttonThumbnailBigSize);
                picture.Name = "Loaded_From_UISelectCategoryButton_" + path;
                CategoryImage.Picture = picture;
                old?.Dispose();
            }
        });
    }

    public bool IsCategoryButton(CategoryData category) => categoryData?.Id == category.Id;

    public override void OnPointerClick(PointerEvent pointer)
    {
        if (isActive && enableInteraction && categoryData is not null)
            OnCategorySelected?.Invoke(categoryData);
    }

    /// <summary>
    /// An active button takes taps and pulses, an inactive one does neither. Only a button of the
    /// virtual board is dimmed as well, to 0.4.
    /// </summary>
    public void SetState(bool isActive)
    {
        this.isActive = isActive;
        TakesTaps = isActive;
        if (IsVirtualBoardButton)
            Alpha = isActive ? 1 : 0.4f;
        if (isActive)
            EnablePulse();
        else
            DisablePulse();
    }

    public void EnablePulse()
    {
        // Without this a second call would leave two endless fades working on the same frame. Each
        // pass takes one second, up and then down again.
        pulse?.Kill();
        pulse = Frame.FadeTo(1, 1).Loop(-1, LoopType.Yoyo);
    }

    public void DisablePulse()
    {
        pulse?.Kill();
        // A killed fade stops at any alpha, so the frame is hidden explicitly.
        Frame.Alpha = 0;
    }

    public void EnableInteraction() => enableInteraction = true;
    public void DisableInteraction() => enableInteraction = false;

    /// <summary>
    /// Unlike SetState(false), the button goes on taking taps, but OnPointerClick reports none
    /// while isActive is false.
    /// </summary>
    public void Reset()
    {
        isActive = false;
        DisablePulse();
        TakesTaps = true;
    }

    /// <summary>
    /// As wide as the face is high inside its padding, so the picture is square, but at most 46 %
    /// of the button. At height 300 that is 300 - 16 - 36 = 248; a button 400 wide limits it to
    /// 184.
    /// </summary>
    protected override void OnResized() => Picture.PreferredWidth = MathF.Min(Height - Thickness - 36, Width * 0.46f);

    protected override void OnDestroyed()
    {
        // The image lets go of the picture before it is disposed.
        CategoryImage.Picture = null;
        picture?.Dispose();
    }
}
