using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Questions;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.VirtualBoard;

/// <summary>Tells beside the board what a colour or a stone stands for, and lights up when the token has come to it: then a tap goes on at once.</summary>
public sealed class BoardKey : UISelectCategoryButton
{
    public const float LetterSize = 40;

    // The word keeps clear of the round corners, and of the frame of a key that is lit.
    private const float StoneSize = 58, Side = 20, Edge = 14, Round = 36;

    /// <summary>A narrower key has its stone above the word.</summary>
    private const float RoomBeside = 300;

    private readonly Stone? stone;

    /// <param name="space">For what is no category.</param>
    public BoardKey(VirtualBoardData.BoardType? space = null) : base(isActive: false)
    {
        (IsVirtualBoardButton, UpdateCategoryImage) = (true, false);
        BecomeFlat(Round);
        (CategoryName.MinSize, CategoryName.MaxSize) = (22, LetterSize);
        Picture.IsShown = false;
        Content.Padding = new(Side, Edge);
        if (space is { } type)
            Add(stone = new Stone(new SpaceDrawing(Scene), type));
    }

    public bool HasStone => stone is not null;

    /// <param name="dances">Its letters do.</param>
    public void Init(string name, bool dances = false)
    {
        Init(new CategoryData { Id = -1, Category = name });
        if (dances)
            (CategoryName.IsPlain, CategoryName.Value) = (false, UICustomTextFormat.FormattedString(name));
    }

    /// <summary>Lit, and nothing to tap.</summary>
    public void Rest()
    {
        SetState(true);
        Reset();
        TakesTaps = false;
    }

    protected override void OnResized()
    {
        if (stone is null)
            return;
        var isBeside = Width > RoomBeside;
        stone.Size(StoneSize, StoneSize);
        if (isBeside)
            stone.CentredAt(0, 0.5f, Side + 4 + StoneSize / 2);
        else
            stone.CentredAt(0.5f, 1, 0, -Edge - StoneSize / 2);
        Content.Padding = isBeside ? new(Side + StoneSize + 14, 6, Side, 6) : new(Side, Edge + StoneSize, Side, Edge);
        (CategoryName.MaxLines, CategoryName.MaxSize) = isBeside ? (2, LetterSize) : (1, 28);
    }

    /// <summary>As it lies on the board.</summary>
    private sealed class Stone : Node
    {
        private readonly SpaceDrawing spaces;
        private readonly VirtualBoardData.BoardType type;

        public Stone(SpaceDrawing spaces, VirtualBoardData.BoardType type) => (this.spaces, this.type, TakesTaps) = (spaces, type, false);

        protected override void OnDraw(SKCanvas canvas, float alpha)
        {
            canvas.Save();
            canvas.Translate(Width / 2, Height / 2);
            canvas.Scale(Width / SpaceDrawing.SizeOf(type));
            spaces.Draw(canvas, type, 0, -4, alpha);
            canvas.Restore();
        }
    }
}
