using Quillory.Shell;

namespace Quillory.Tests;

public sealed class GameSceneTests
{
    [Fact]
    public async Task Every_road_between_screens_has_its_end()
    {
        await using var table = await AppTable.Start();
        table.Seats[0].Open();
        var open =
            from view in table.Seats[0].Get<UIStoryboard>().Views
            from property in view.GetType().GetProperties()
            where property.PropertyType == typeof(UISegue) && property.Name.StartsWith("SegueTo", StringComparison.OrdinalIgnoreCase)
            let segue = (UISegue?)property.GetValue(view)
            where segue is { targetView: null }
            select $"{view.Name}.{property.Name}";
        Assert.Empty(open);
    }
}
