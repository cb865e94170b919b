/*
 * Drives the category selection screen by tapping named elements on a test device, then checks the
 * model, the cells and what comes after the screen. The constructor opens the screen with a few
 * altered categories and waits until it is ready, and each test goes on from that state. Wait
 * moves the scene's clock, so a test has to call it, directly or through Tap, before it looks at a
 * result. xUnit creates the class anew for each test, so picks do not carry over.
 */
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Home;
using Quillory.Online;
using Quillory.Questions;
using Quillory.Setup;
using Quillory.Shell;

namespace Quillory.Tests.Questions;

public sealed class SelectCategoriesViewTests : IDisposable
{
    private sealed class PlainView : UIView;

    private readonly TestDevice device = new();
    private readonly IDisposable running;
    private readonly CategoriesModel model;
    private readonly SelectCategoriesView screen;
    private readonly UIView lobby;

    public SelectCategoriesViewTests()
    {
        running = device.Scene.Enter();
        model = CategoriesStages.Open(device.Scene, categories =>
        {
            categories[4].AgeList = [3];
            categories[7].AgeList = [2, 3];
            categories[1].PercentageUsed = "45%";
            // Expected to show as a progress of 0, whereas "45%" becomes 0.45.
            categories[2].PercentageUsed = "Infinity%";
        });
        screen = Scene.Get<SelectCategoriesView>();
        // An empty view is enough as the target, since the tests only ask whether the segue has
        // made it visible.
        screen.SegueToPlayGameView.targetView = lobby = Scene.Get<UIStoryboard>().AddView(new PlainView());
        Wait(0.5);
    }

    private Scene Scene => device.Scene;

    public void Dispose()
    {
        running.Dispose();
        device.Dispose();
    }

    private void Wait(double seconds) => Scene.AdvanceBy(seconds);
    private UICategoryCell Cell(string name) => screen.FindBelow<UICategoryCell>().Single(cell => cell.Name == name);

    /// <summary>
    /// Taps in order and waits 0.4 seconds after each, so a later name may depend on an earlier
    /// tap: "Button Next" works after "OUR PLANET" because that pick was the sixth.
    /// </summary>
    private void Tap(params string[] names)
    {
        foreach (var name in names)
        {
            device.Tap(name);
            Wait(0.4);
        }
    }

    private bool CanGoOn => screen.FindBelow<NextButton>().Single().IsActive;

    [Fact]
    public void Six_picks_open_the_lobby_and_make_a_room()
    {
        // The lobby needs this connection: the test below leaves it out, and there the screen
        // stays.
        Scene.Get<PhotonModel>().Connect("");
        Tap("PUB QUIZ", "BACK TO SCHOOL", "QUICK THINKING", "SOUND AND MUSIC", "BREAKING NEWS");
        Assert.False(CanGoOn);
        Tap("ANIMALS AND NATURE");
        Assert.True(CanGoOn);
        // A seventh is refused, and one that is let go closes the way again.
        Tap("OUR PLANET");
        Assert.Equal(6, model.SelectedCategories.Count);
        // The refused seventh pick leaves a dialog that must be closed first. The second tap then
        // lets go of a picked category, which brings six down to five.
        Tap("Button Ok", "PUB QUIZ");
        Assert.False(CanGoOn);
        Tap("OUR PLANET", "Button Next");
        Wait(1);
        Assert.True(lobby.IsVisible);
        Assert.True(Scene.Get<PhotonController>().IsRoomCreated);
        var categories = Scene.Get<GameSetupModel>().GameData!.Categories;
        // The order is that of the picks. "PUB QUIZ" was let go, so the others move up, and "OUR
        // PLANET" comes last although it was first tapped earlier.
        Assert.Equal(["BACK TO SCHOOL", "QUICK THINKING", "SOUND AND MUSIC", "BREAKING NEWS", "ANIMALS AND NATURE", "OUR PLANET"], categories.Select(category => category.Category));
        Assert.Equal(Constants.COLOR_GREEN, categories[0].CategoryColor);
    }

    [Fact]
    public void Without_the_room_service_the_picks_stay()
    {
        Tap("RandomSelection");
        Assert.True(screen.FindBelow<UIRandomSelectionToggle>().Single().IsOn);
        Tap("Button Next");
        // Gives the attempt to make a room time to fail and to bring up the dialog that the next
        // tap closes.
        Wait(5.5);
        Tap("Button Ok");
        Assert.True(screen.IsVisible);
        Assert.Equal(6, model.SelectedCategories.Count);
        // The picks are random, so the name to let go is read from the model. With five left the
        // way on is closed, and the toggle goes off because the selection is no longer the random
        // one.
        Tap(model.SelectedCategories[0].Category);
        Assert.False(CanGoOn);
        Assert.False(screen.FindBelow<UIRandomSelectionToggle>().Single().IsOn);
    }

    [Fact]
    public void A_category_for_other_ages_cannot_be_picked()
    {
        // The constructor gave one category the ages [3] and another [2, 3], which leads to the
        // two different disabled states.
        Assert.Equal(CategoryCellData.CellState.DisabledAdultsOnly, Cell("TV, FILM AND BOOKS").CurrentState);
        Assert.Equal(CategoryCellData.CellState.DisabledAdultsAndTeenOnly, Cell("FOOD AND KITCHEN").CurrentState);
        Tap("TV, FILM AND BOOKS", "FOOD AND KITCHEN");
        Assert.Empty(model.SelectedCategories);
        Assert.Equal((0.45f, 0), (Cell("BACK TO SCHOOL").Progress, Cell("QUICK THINKING").Progress));
    }

    [Fact]
    public void Holding_a_tile_tells_about_it_and_picks_nothing()
    {
        var (width, height) = Scene.ScreenSize;
        var point = Cell("PUB QUIZ").CentreOnScreen;
        // Pointers count y from the opposite edge to the scene, hence the subtraction: in a scene
        // 800 high, a centre at 100 is sent as 700.
        Scene.Pointers.Send(PointerPhase.Down, point.X, height - point.Y);
        Wait(0.6);
        // Checked while the pointer is still down, so it is the holding that opens the view. The
        // release that follows must not count as a pick.
        Assert.True(Scene.Get<PurchaseCategoryView>().IsVisible);
        Scene.Pointers.Send(PointerPhase.Up, point.X, height - point.Y);
        Wait(0.1);
        Assert.Empty(model.SelectedCategories);
    }

    [Fact]
    public void A_group_lists_its_own_categories_and_keeps_the_classics()
    {
        Tap("Filter");
        // Last accepts several shown texts with this caption, where Single would throw.
        var entry = Scene.Root.FindBelow<Text>().Last(text => text.Value == "Child Friendly" && text.IsShownInScene);
        device.Tap(entry);
        Wait(0.5);
        Assert.Equal(11, screen.FindBelow<UICategoryCell>().Count());
        Assert.Equal(2, screen.FindBelow<Text>().Count(text => text.Value == "Child Friendly" && text.IsShownInScene));
    }

    [Theory]
    [InlineData(0, "------")]
    [InlineData(1, "^-----")]
    [InlineData(2, "o^----")]
    public void The_place_that_a_pick_fills_pops(int count, string expected)
    {
        var bar = Scene.Root.Add(new UICategoriesSelectionBar());
        // Climbs one pick at a time, as a player would. For a count of 2 the bar gets 0, 1 and 2:
        // the first place ends as picked, the second pops and four stay empty.
        for (var picks = 0; picks <= count; picks++)
            bar.UpdateBar(picks);
        Assert.Equal(expected, string.Concat(bar.CategorySelectionCells.Select(cell => cell.IsPopping ? '^' : cell.IsPicked ? 'o' : '-')));
        // One pick fewer must not pop anything. For a count of 0 the maximum keeps the value at 0
        // instead of -1.
        bar.UpdateBar(Math.Max(0, count - 1));
        Assert.DoesNotContain(bar.CategorySelectionCells, cell => cell.IsPopping);
    }
}
