/*
 * Builds the node tree of the turn screen and places it for the window's shape. Layout creates the
 * nodes, and Arrange picks one of two arrangements: the keys upright beside the board, or in a
 * line between the board and the footer. Either way PlaceStrip sets the keys and has their names
 * fitted again. Vertical positions of the strip count upwards from the bottom edge.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Online;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.VirtualBoard;

public sealed partial class SelectRemoteQuestionView
{
    private const float Side = 60, Gap = 26, HeaderHeight = 190, StripHeight = 124, FooterHeight = UIUserFooter.Depth, Foot = 30, DieSize = 206;

    /// <summary>From these shapes on the categories, and then the genius, stand beside the board.</summary>
    private const float WideShape = 1.6f, GeniusShape = 2;

    private Node viewCanvasGroup = null!, above = null!, dicePlace = null!, banner = null!;
    private Text Title = null!, Message = null!;
    private Row topButtonsRect = null!;
    private IconButton BackButton = null!;
    private UIMicrophoneButton MicButton = null!;
    private BoardWindow board = null!;
    private BoardKey[] CategoryButtons = [];
    private TextSizeUpdater nameSizes = null!;
    private BoardKey RingButton = null!, RandomButton = null!, RollAgainKey = null!;
    private GeniusStand genius = null!;
    private UIDice Dice = null!;
    private UIUserFooter Footer = null!;
    private UIPointsTab uiPointsTab = null!;
    private UINewTurnOverlay newTurnOverlay = null!;

    /// <summary>
    /// The order here is the order on the screen, from the top or from the left. The sequence is
    /// put together anew on each reading.
    /// </summary>
    private IEnumerable<BoardKey> Strip => [.. CategoryButtons, RingButton, RandomButton, RollAgainKey];

    protected override Node Backdrop() => new NightSky();

    protected override Node Layout()
    {
        var icons = Scene.Get<PictureLibrary>();
        // The keys have to exist before the next two statements, since both the name sizes and the
        // tree take them from this array.
        CategoryButtons = [.. Enumerable.Range(0, CategoriesModel.CategoriesOfAGame).Select(_ => new BoardKey())];
        nameSizes = new TextSizeUpdater(BoardKey.LetterSize, [.. CategoryButtons.Select(button => button.CategoryName)]) { SmallestShared = 27 };
        // The node above and the overlay stand outside viewCanvasGroup, so they still show when
        // the group's opacity is set to 0 for a new turn.
        return new Node(
            viewCanvasGroup = new Node(
                board = new BoardWindow(Scene.Get<BoardModel>().Layout),
                new Node(
                    topButtonsRect = new Row(18,
                        BackButton = new IconButton(icons.Icon("back"), "Back", ButtonBackTapped),
                        new IconButton(icons.Icon("home"), "Home", ButtonHomeTapped),
                        SettingsButton(),
                        MicButton = new UIMicrophoneButton()) { Align = Align.Start, Stretches = false }.Size(560, 140).At(0, 1, Side, -28),
                    Title = new Text(Fonts.Title) { MinSize = 44, MaxSize = 84, MaxLines = 1, IsPlain = true, Ellipsis = true },
                    Message = new Text(Fonts.Text with { Colour = Palette.Soft }) { MinSize = 30, MaxSize = 42, MaxLines = 1 }).High(HeaderHeight).Across(1),
                new Node([
                    .. CategoryButtons,
                    RingButton = new BoardKey(VirtualBoardData.BoardType.RING),
                    RandomButton = new BoardKey(VirtualBoardData.BoardType.RANDOM),
                    RollAgainKey = new BoardKey(VirtualBoardData.BoardType.DICE_ROLL)]),
                genius = new GeniusStand(),
                Footer = new UIUserFooter().High(FooterHeight).Across(0, Side, 760, Foot),
                dicePlace = new Node(
                    Dice = new UIDice(ButtonRollDiceTapped) { Shortcuts = [Engine.Scenes.Key.Enter] }.Size(DieSize, DieSize).At(1, 0.5f),
                    banner = new Row(0, new Label(Fonts.Head, "Board.Roll") { MinSize = 40, MaxSize = 64, MaxLines = 1, Align = TextAlign.Right }.Grows()).Size(300, 90).At(1, 0.5f, -DieSize - 10))
                    .Size(560, DieSize).At(1, 0, -Side + 10, Foot - 4),
                new Row(0, uiPointsTab = new UIPointsTab()) { Align = Align.End, Stretches = false }.Size(300, 80).At(1, 1, -Side, -54)),
            above = new Node(),
            newTurnOverlay = new UINewTurnOverlay());
    }

    protected override void Arrange()
    {
        var shape = Width / Height;
        var hasPoints = GameData.GameType is Game.Type.Points;
        // In the middle where that leaves enough room, else beside the buttons.
        var (left, right) = shape > WideShape ? (640f, 640f) : (620f, hasPoints ? 330f : Side);
        // The left margin of 620 is the 60 of Side plus the 560 of the button row. On the right,
        // 330 keeps clear of the points tab, and without points 60 is enough.
        Title.High(104).Across(1, left, right, -22);
        Message.High(56).Across(1, left, right, -124);
        // The height at which everything above the footer begins: 30 below the footer, its own
        // depth, and a gap of 26.
        var bottom = Foot + FooterHeight + Gap;
        // Has to be set before the wide arrangement, which reads it to decide whether 440 is kept
        // free on the right.
        genius.IsShown = shape > GeniusShape;
        if (shape > WideShape)
        {
            // The column takes 14 percent of the width, held between 360 and 460. A width of 2800
            // gives 392, so the board starts 60 + 392 + 26 = 478 from the left; at 2400 the 336 is
            // raised to 360.
            var column = Math.Clamp(Width * 0.14f, 360, 460);
            var beside = genius.IsShown ? 440f : 0;
            board.Fill(Side + column + Gap, HeaderHeight, Side + beside, bottom);
            genius.Size(beside - 20, 900).At(1, 0, -Side + 20, bottom);
            PlaceStrip(Side, bottom, column, Height - HeaderHeight - bottom, isUpright: true);
            return;
        }
        // The strip and its gap add 150 below the board. The genius needs no room here, since a
        // shape of at most 1.6 has already hidden it.
        board.Fill(Side - 20, HeaderHeight, Side - 20, bottom + StripHeight + Gap);
        PlaceStrip(Side, bottom, Width - 2 * Side, StripHeight, isUpright: false);
    }

    /// <summary>
    /// Needed after new names as well as after new key sizes, because either can change the letter
    /// size that fits.
    /// </summary>
    private void FitNames()
    {
        nameSizes.ResetFontSize();
        nameSizes.UpdateFontSize();
    }

    /// <summary>
    /// Divides a length among the keys, with 14 between neighbours. Upright, they all get the same:
    /// nine keys in 1012 leave 900, so 100 each. In a line, keys with a stone get a fixed 164 and
    /// the categories share the rest: with six categories, three stones and a width of 2092, 1980
    /// is left after the gaps, 1488 after the stones, and so 248 for each category.
    /// </summary>
    private void PlaceStrip(float x, float y, float width, float height, bool isUpright)
    {
        const float Between = 14;
        var keys = Strip.ToList();
        // Side by side, one word needs less room than a category's name.
        var stones = isUpright ? 0 : 164;
        var all = (isUpright ? height : width) - Between * (keys.Count - 1);
        // Counts the keys that share the flexible length. In a line this takes it that the keys
        // with a stone are just those that aren't categories; otherwise the lengths would no
        // longer add up.
        var others = stones == 0 ? keys.Count : CategoryButtons.Length;
        var at = 0f;
        foreach (var key in keys)
        {
            var length = key.HasStone && stones > 0 ? stones : (all - stones * (keys.Count - others)) / others;
            // Upright, the offset is taken from the top edge downwards, so that the first key
            // stands highest although y counts from the bottom.
            if (isUpright)
                key.Size(width, length).CentredAt(0, 0, x + width / 2, y + height - at - length / 2);
            else
                key.Size(length, height).CentredAt(0, 0, x + at + length / 2, y + height / 2);
            at += length + Between;
        }
        // Only now do all the keys have their new room, which the names must fit into.
        FitNames();
    }
}
