/*
 * Covers the screen with a grid of flags from which the user picks a region. Show fills the list
 * and starts the pop-up animation, then listens for a change of language. The view doesn't handle
 * the choice itself: a tapped cell changes the language, and the resulting event closes the
 * picker, as the close button does. Both ways meet in AnimateOut, which empties the list, hides
 * the view and raises OnClosed.
 */
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>The flags of all regions above any screen. It closes itself once the app speaks the new language.</summary>
public sealed class SelectRegionView : UIView
{
    private const int MostColumns = 6;

    private Node canvasGroup = null!;
    private UIList flags = null!;
    private Grid grid = null!;
    private ScrollView scroll = null!;
    private Sequence? sequence;
    /// <summary>
    /// Set from the start of the fade until the next Show, so that a second request to close is
    /// ignored.
    /// </summary>
    private bool isClosing;

    public SelectRegionView() => Depth = 65;

    public static SelectRegionView Instance => Engine.Scenes.Scene.Current.Get<SelectRegionView>();

    private IEnumerable<UIFlagCell> FlagsCells => flags.Cells.Cast<UIFlagCell>();
    private SettingsModel Settings => Scene.Get<SettingsModel>();

    /// <summary>The picker is gone; whoever waits for it may go on.</summary>
    public event Action? OnClosed;

    protected override Node Layout() => canvasGroup = new Node(
        new Box { Colour = Palette.Night.WithAlpha(0xF4), CatchesTaps = true }.Fill(-4, -4, -4, -4),
        new Label(Fonts.Title, "Home.ChooseRegion") { MaxLines = 1, MinSize = 60, MaxSize = Fonts.Title.Size }.High(180).Across(1, 240, 240, -40),
        scroll = new ScrollView(flags = new UIList((grid = new Grid(4) { Gap = new(56, 44), Cell = new(UIFlagCell.FlagWidth, UIFlagCell.FlagHeight + UIFlagCell.NameHeight), Padding = 20, Align = Align.Centre }).Fill(), () => new UIFlagCell())) { SoftEdges = SoftEdges.Ends(24) },
        new CloseButton(ButtonCloseTapped).At(1, 1, -64, -44)) { FadesAsOne = true };

    public override void SetUp() => HideItself();

    public void Show()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        Build();
        isClosing = false;
        flags.Populate(Settings.Regions);
        canvasGroup.Alpha = 1;
        AnimateIn();
        ShowItself();
        Hear(OnLanguageUpdated, heard => Settings.OnLanguageUpdated += heard, heard => Settings.OnLanguageUpdated -= heard);
    }

    protected override void Arrange()
    {
        // A column takes a flag and a gap, 446 in all. At a width of 1920, (1920 - 128) / 446
        // gives 4 columns, a list 1824 wide and 48 free on either side. The clamp keeps at least
        // two columns on narrow screens.
        var columns = Math.Clamp((int)((Width - 128) / (UIFlagCell.FlagWidth + 56)), 2, MostColumns);
        grid.Columns = columns;
        var width = columns * (UIFlagCell.FlagWidth + 56) + 40;
        scroll.Fill((Width - width) / 2, 230, (Width - width) / 2, 40);
    }

    private void AnimateIn()
    {
        sequence?.Kill();
        sequence = Sequence();
        // It may come by itself, under a finger that wanted something else.
        scroll.TakesTaps = false;
        foreach (var cell in FlagsCells)
        {
            // Starts from nothing, so the cell is invisible until its scaling begins.
            cell.Scale = default;
            sequence.Insert(0.03f, cell.ScaleTo(1, 0.3f).Ease(Curves.Popup));
        }
        // Taps and the selection frame wait for this callback. It reads the selected language when
        // it runs, not when the animation was set up.
        sequence.Wait(0.1f).Call(() =>
        {
            scroll.TakesTaps = true;
            foreach (var cell in FlagsCells)
                cell.SetButtonState(Settings.SelectedLanguage);
        });
    }

    private void OnLanguageUpdated(string language) => AnimateOut();

    public void ButtonCloseTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        AnimateOut();
    }

    private void AnimateOut()
    {
        // The close button and a language update can both arrive; without this check the second
        // would start the fade again.
        if (isClosing)
            return;
        isClosing = true;
        sequence?.Kill();
        sequence = Sequence().Append(canvasGroup.FadeTo(0, 0.3f));
        sequence.OnComplete(() =>
        {
            // The list is emptied after the fade, so the flags stay visible while it runs.
            // OnClosed comes last, when the view is already hidden.
            flags.Clear();
            HideItself();
            OnClosed?.Invoke();
        });
    }
}
