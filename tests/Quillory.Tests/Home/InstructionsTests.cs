/*
 * Checks the rules tab, the links that lead to it, the videos on how to play and the pictures of
 * the ways to play. The constructor puts these views into one scene and lets it settle, so a test
 * starts on the home screen. From there Follow hands a link to a view and Tap presses a name, both
 * letting time pass before the result is read. The last test runs against AppTable instead,
 * because its videos come from the services.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Nodes;
using Quillory.Home;
using Quillory.Shell;

namespace Quillory.Tests.Home;

public sealed class InstructionsTests : IDisposable
{
    private readonly TestDevice device = new();
    private readonly HomeRegisteredView home;
    private readonly RulesView rules;
    private readonly TVPlayView ways;

    public InstructionsTests()
    {
        // Stays entered until the constructor ends, so the views are built, shown and given their
        // first 1.5 inside the scene.
        using var running = device.Scene.Enter();
        OfflineServices.AddTo(device.Scene);
        (home, rules, ways) = (new HomeRegisteredView(), device.Scene.Add(new RulesView()), new TVPlayView());
        device.Scene.Add(new HomeTabs { [TabMenu.Tab.HOME] = home, [TabMenu.Tab.WAYS_TO_PLAY] = ways });
        device.Scene.Show(home, rules, ways, device.Scene.Add(new HowToPlayOverlayView()));
        device.Scene.AdvanceBy(1.5);
    }

    public void Dispose() => device.Dispose();

    /// <summary>
    /// Looked up anew at each use; Single throws unless the rules hold exactly one viewer.
    /// </summary>
    private PdfViewer Viewer => rules.FindBelow<PdfViewer>().Single();

    /// <summary>
    /// Calls OnSelected directly, so a link can be tried that no button on the screen carries.
    /// </summary>
    private void Follow(HomeBaseView view, string link)
    {
        using (device.Scene.Enter())
            view.OnSelected(link);
        device.Scene.AdvanceBy(1);
    }

    private void Tap(string name)
    {
        device.Tap(name);
        device.Scene.AdvanceBy(1);
    }

    [Fact]
    public void A_link_opens_the_rules_themselves_and_only_once()
    {
        Follow(home, "app://instructionsView?page=3");
        Assert.Equal((true, true), (rules.InputActive, Viewer.IsShownInScene));
        using (device.Scene.Enter())
            LoadingView.Instance.Hide();
        Tap("Home.Home");
        Tap("Rules");
        // Coming back by the tab shows the rules without the viewer, so the earlier link isn't
        // followed a second time.
        Assert.Equal((true, false), (rules.InputActive, Viewer.IsShownInScene));
    }

    [Theory]
    [InlineData("app://instructionsView?page=x")]
    [InlineData("config:whatsNewConfig")]
    [InlineData("file:///etc/passwd")]
    public void A_link_that_leads_nowhere_changes_nothing(string link)
    {
        Follow(home, link);
        // Home keeps input and no address reaches the platform, so a bad page number, a config
        // link and a file path are all dropped.
        Assert.Equal((true, 0), (home.InputActive, device.Platform.OpenedAddresses.Count));
    }

    [Fact]
    public void A_list_of_videos_is_offered_where_there_are_several()
    {
        using (device.Scene.Enter())
            GlobalConfigModel.GlobalConfig!.HowToPlayConfig = [new() { Id = "1", Name = "One", Image = "1.png", Video = "1.mp4" }, new() { Id = "2", Name = "Two", Video = "2.mp4" }];
        Tap("Rules");
        Tap("Home.HowToPlay");
        var list = device.Scene.Get<HowToPlayOverlayView>();
        // The two entries give one cell. They differ in that the second has no Image.
        Assert.Equal((true, 1), (list.InputActive, list.FindBelow<HowToPlayCell>().Count()));
        Tap("Close");
        Assert.Equal((false, true), (list.IsVisible, rules.IsVisible));
    }

    [Fact]
    public void The_small_pictures_choose_the_large_one()
    {
        Tap("Home.WaysToPlay");
        // Kept as a list so that the same nodes are compared before and after the tap.
        var thumbnails = ways.FindBelow<UIThumbnail>().ToList();
        device.Tap(thumbnails[2]);
        device.Scene.AdvanceBy(0.5);
        Assert.Equal([false, false, true], thumbnails.Select(thumbnail => thumbnail.FindBelow<Box>().Single().IsShown));
        // The picture has to appear twice: once in the thumbnail and once as the large image.
        Assert.Equal(2, ways.FindBelow<Image>().Count(image => image.Picture == thumbnails[2].Sprite));
    }

    [Theory]
    [InlineData("UK", "en", "Your turn", "Winning rings")]
    [InlineData("DE", "de", "Du bist dran", "Ringe gewinnen")]
    public async Task The_videos_that_the_services_hold_are_offered(string region, string language, string first, string second)
    {
        await using var table = await AppTable.Start();
        var seat = table.Seats[0];
        seat.Register();
        seat.Do(() => seat.Get<SettingsModel>().SetAppLanguage(region));
        table.Advance(1);
        seat.Tap("Rules", "Home.HowToPlay");
        // Compares the first two names, so the services may hold further videos.
        Assert.Equal([first, second], seat.Get<HowToPlayOverlayView>().FindBelow<HowToPlayCell>().Select(cell => cell.Name).Take(2));
        seat.Do(() => Assert.All(GlobalConfigModel.GlobalConfig!.HowToPlayConfig, film => Assert.EndsWith($"-{language}.mp4", film.Video)));
    }
}
