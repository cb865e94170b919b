/*
 * Checks on the real app that its screens are wired up and that the links in its shipped files
 * lead somewhere. The first test looks through the views by reflection, and the second reads the
 * links out of the files and follows them one by one.
 */
using System.Text.RegularExpressions;
using Quillory.Home;
using Quillory.Shell;

namespace Quillory.Tests;

public sealed class GameSceneTests
{
    [Fact]
    public async Task Every_road_between_screens_has_its_end()
    {
        await using var table = await AppTable.Start();
        table.Seats[0].Open();
        // Looks at the UISegue properties whose names begin with SegueTo. A segue without a target
        // is listed as view and property, so a failure names the gap. A property that is null is
        // passed over.
        var open =
            from view in table.Seats[0].Get<UIStoryboard>().Views
            from property in view.GetType().GetProperties()
            where property.PropertyType == typeof(UISegue) && property.Name.StartsWith("SegueTo", StringComparison.OrdinalIgnoreCase)
            let segue = (UISegue?)property.GetValue(view)
            where segue is { targetView: null }
            select $"{view.Name}.{property.Name}";
        Assert.Empty(open);
    }

    [Fact]
    public async Task Every_link_that_is_shipped_leads_somewhere()
    {
        await using var table = await AppTable.Start();
        var seat = table.Seats[0];
        seat.Register();
        var opened = seat.Device.Platform.OpenedAddresses;
        var shipped = string.Concat(new[] { "../../content/config", "../../assets/languages" }
            .SelectMany(folder => Directory.EnumerateFiles(Fixture.Path(folder), "*.json")).Select(File.ReadAllText));
        var links = Regex.Matches(shipped, @"(app|config)://[\w?=-]+").Select(link => link.Value).Distinct().ToList();
        // Without this, a pattern or folder that finds nothing would let the loop pass without
        // checking a link.
        Assert.True(links.Count > 4);
        foreach (var link in links)
        {
            var before = Screens();
            seat.Do(() => seat.Get<HomeRegisteredView>().OnSelected(link));
            table.Advance(1);
            // A link has led somewhere if an address was opened or a screen is active that wasn't
            // before. A message on top counts as a failure.
            Assert.True(!seat.Get<ModalView>().IsVisible && (opened.Count > 0 || Screens().Except(before).Any()), link);
            opened.Clear();
            // The next link starts from a fresh home, not from where this one led.
            seat.Device.Restart();
            seat.Open();
            seat.WaitFor<HomeRegisteredView>();
        }
        // A text with "{pages}rules" needs the file content/pages/rules.html.
        Assert.All(Regex.Matches(shipped, @"\{pages\}([\w-]+)"), page => Assert.True(File.Exists(Fixture.Path($"../../content/pages/{page.Groups[1]}.html")), page.Value));

        List<UIView> Screens() => [.. seat.Get<UIStoryboard>().Views.Where(view => view.InputActive)];
    }
}
