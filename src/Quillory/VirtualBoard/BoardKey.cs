using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.VirtualBoard;

/// <summary>Tells beside the board what a colour stands for, and lights up when the token has come to it: then a tap goes on at once.</summary>
public sealed class BoardKey : UISelectCategoryButton
{
    private const float LetterSize = 40, RoomForIcon = 300;

    private readonly bool hasIcon;

    /// <param name="icon">For what is no category.</param>
    public BoardKey(IDrawable? icon = null) : base(isActive: false)
    {
        (IsVirtualBoardButton, UpdateCategoryImage) = (true, false);
        BecomeFlat();
        (CategoryName.MinSize, CategoryName.MaxSize) = (22, LetterSize);
        Picture.IsShown = hasIcon = icon is not null;
        if (icon is null)
            return;
        Picture.DestroyChildren();
        Picture.Clips = false;
        Picture.Add(new Image(icon) { Tint = Palette.White });
    }

    public void Init(string name) => Init(new CategoryData { Id = -1, Category = name });

    /// <summary>Lit, and nothing to tap.</summary>
    public void Rest()
    {
        SetState(true);
        Reset();
        TakesTaps = false;
    }

    protected override void OnResized()
    {
        Picture.PreferredWidth = 56;
        Picture.IsShown = hasIcon && Width > RoomForIcon;
    }
}
