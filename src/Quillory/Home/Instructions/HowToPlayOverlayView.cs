/*
 * Lays out the how-to-play videos in a row that shrinks to fit or, when the cards would get too
 * small, scrolls with arrows. ViewWillAppear subscribes to the close event and fills the list from
 * the global configuration; ViewDisappeared empties it. ShowArrows works out card size, padding
 * and arrows together. The close button goes through InstructionsController and the model, whose
 * event comes back here and dismisses the view, while a tapped card dismisses it directly and
 * starts the player.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>The how-to-play videos, side by side.</summary>
public sealed class HowToPlayOverlayView : UIView
{
    private const float Gap = 70, Edge = 64;
    /// <summary>Of a cell's own size. Smaller ones are scrolled instead.</summary>
    private const float SmallestCell = 0.7f;

    private readonly UISegue segueClose;
    private UIList uiList = null!;
    private Row row = null!;
    private ScrollView scroll = null!;
    /// <summary>
    /// The card width that ShowArrows set last; Move needs it for the length of a step.
    /// </summary>
    private float cellWidth;
    private IconButton leftArrow = null!, rightArrow = null!;

    public HowToPlayOverlayView() => segueClose = new UISegue(this) { transitionType = UISegue.TransitionType.dismiss };

    protected override Node Layout() => new Node(
        new NightSky { CatchesTaps = true },
        new Label(Fonts.Title, "Home.HowToPlay") { MaxLines = 1, MinSize = 60, MaxSize = Fonts.Title.Size }.High(180).Across(1, 260, 260, -60),
        scroll = new ScrollView(uiList = new UIList(row = new Row(Gap) { Stretches = false }.Fill(), () => new HowToPlayCell()), isVertical: false)
            .High(HowToPlayCell.CellHeight + 120).Across(0.5f, y: -40),
        leftArrow = new IconButton(Pictures.Icon("left"), "Left", ButtonLeftArrowTapped).At(0.5f, 0, -90, 80),
        rightArrow = new IconButton(Pictures.Icon("right"), "Right", ButtonRightArrowTapped).At(0.5f, 0, 90, 80),
        new CloseButton(ButtonCloseTapped).At(1, 1, -64, -64));

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        var instructions = Scene.Get<InstructionsModel>();
        Hear(OnCloseHowToPlayOverlay, heard => instructions.OnCloseHowToPlayOverlay += heard, heard => instructions.OnCloseHowToPlayOverlay -= heard);
        PopulateData();
    }

    public override void ViewDisappeared()
    {
        base.ViewDisappeared();
        uiList?.Clear();
    }

    protected override void Arrange() => AtEndOfFrame(ShowArrows);

    private void PopulateData()
    {
        // A missing configuration counts as an empty list.
        uiList.Populate((GlobalConfigModel.GlobalConfig?.HowToPlayConfig ?? []).Where(entry => entry.IsValid));
        foreach (var cell in uiList.Cells.Cast<HowToPlayCell>())
            cell.OnTapped += OnCellTapped;
        ShowArrows();
        // Repeats the sums with the width that the scroll view has by the end of the frame.
        AtEndOfFrame(ShowArrows);
    }

    private void ShowArrows()
    {
        // Few of them stand in the middle, all in sight.
        var fitting = (scroll.Width - 2 * Edge + Gap) / Math.Max(1, uiList.Cells.Count) - Gap;
        // In a view 2400 wide, three cards could be (2400 - 128 + 70) / 3 - 70, about 711 each,
        // which is above the limit of 560, so they shrink to that. Four would get only 515, so
        // they keep their full 800 and scroll.
        var isScrolled = fitting < HowToPlayCell.CellWidth * SmallestCell;
        cellWidth = isScrolled ? HowToPlayCell.CellWidth : MathF.Min(fitting, HowToPlayCell.CellWidth);
        foreach (var cell in uiList.Cells)
            cell.Size(cellWidth, cellWidth / HowToPlayCell.CellWidth * HowToPlayCell.CellHeight);
        var width = uiList.Cells.Count * (cellWidth + Gap) - Gap;
        // Centres a row narrower than the view: one card of 800 in 2400 gets 800 on each side. A
        // wider row keeps Edge.
        row.Padding = new(MathF.Max(Edge, (scroll.Width - width) / 2), 0);
        leftArrow.IsShown = rightArrow.IsShown = isScrolled;
        // Each run goes back to the start, so a new layout also undoes the user's scrolling.
        scroll.NormalisedPosition = 0;
    }

    public void ButtonLeftArrowTapped() => Move(-1);
    public void ButtonRightArrowTapped() => Move(1);

    private void Move(int direction)
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        scroll.ScrollTo(scroll.Offset + new System.Numerics.Vector2(direction * (cellWidth + Gap), 0), 0.2f);
    }

    private void OnCellTapped(string id, string url)
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        segueClose.Perform();
        Scene.Get<VideoPlayerView>().ShowVideo(id, url);
    }

    public void ButtonCloseTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        Scene.Get<InstructionsController>().CloseHowToPlayOverlay();
    }

    private void OnCloseHowToPlayOverlay() => segueClose.Perform();
}
