/*
 * Drives the genius figures through a SetupTable and judges them by the Darkness that
 * GeniusMaterial holds for each CharacterName. Darkness belongs to the genius and not to a figure,
 * so Dark() tells the state of the whole screen at once. Fades take time, so a test waits after an
 * action before it reads Dark().
 */
using Quillory.Setup;
using static Quillory.Data.CharacterData;

namespace Quillory.Tests.Setup;

public sealed class GeniusesTests : IDisposable
{
    private readonly SetupTable table = new();

    public void Dispose() => table.Dispose();

    /// <summary>
    /// Enum.GetValues sorts by value, so expected lists must stand in enum order. Only a finished
    /// fade counts: a Darkness of 0.9 is left out.
    /// </summary>
    private static IEnumerable<CharacterName> Dark() =>
        Enum.GetValues<CharacterName>().Where(name => GeniusMaterial.Of(name).Darkness == 1);

    [Fact]
    public void A_side_gets_a_genius_that_nobody_else_has()
    {
        CharacterName[] held = [CharacterName.Pasko, CharacterName.Lunor, CharacterName.Renwy];
        foreach (var genius in held)
            table.Model.SelectCharacter(genius, null);
        List<CharacterName> chosen = [];
        var choice = table.Show(new ChooseCharacterView());
        choice.Show(chosen.Add);
        table.Wait(0.5);
        Assert.Equal(held, Dark());

        // Pasko is already held, so the tap neither closes the choice nor calls back.
        table.Tap("Pasko");
        Assert.True(choice.IsVisible);
        Assert.Empty(chosen);

        table.Tap("Tamsk");
        table.Wait(0.5);
        Assert.False(choice.IsVisible);
        Assert.Equal([CharacterName.Tamsk], chosen);
        Assert.DoesNotContain(table.Model.AvailableCharacters, genius => genius.Id == CharacterName.Tamsk);
        // Gone figures leave no shadow on those that stand elsewhere.
        Assert.Empty(Dark());

        choice.Show(chosen.Add);
        table.Wait(0.5);
        Assert.Equal([CharacterName.Tamsk, .. held], Dark());
        // Closing calls nobody back: chosen stays at 1, and of ten geniuses three held and Tamsk
        // are gone, which leaves 6.
        table.Tap("Close");
        table.Wait(0.5);
        Assert.Equal((false, 1, 6), (choice.IsVisible, chosen.Count, table.Model.AvailableCharacters.Count));
    }

    [Fact]
    public void The_genius_that_is_tapped_comes_forward_and_is_introduced()
    {
        var page = new GeniusesView();
        table.Show(page);
        var all = page.FindBelow<UIGeniusSpawner>().Select(genius => genius.Id).ToHashSet();
        Assert.Equal(10, all.Count);

        table.Tap("Tamsk");
        table.Wait(0.6);
        Assert.True(table.Sees("Bold ideas"));
        Assert.Equal(all.Except([CharacterName.Tamsk]).Order(), Dark());

        table.Tap("Lunor");
        table.Wait(0.6);
        Assert.True(table.Sees("Counting backwards from ten"));
        Assert.False(table.Sees("Bold ideas"));
        Assert.Equal(all.Except([CharacterName.Lunor]).Order(), Dark());

        // A second tap on the same genius takes the introduction away and lights up all the
        // others.
        table.Tap("Lunor");
        table.Wait(0.6);
        Assert.False(table.Sees("Counting backwards from ten"));
        Assert.Empty(Dark());
    }

    [Fact]
    public void Figures_of_one_genius_share_its_light()
    {
        var (one, other) = (new GeniusPlace(), new GeniusPlace());
        one.Place(CharacterName.Tamsk);
        other.Place(CharacterName.Tamsk);
        table.Wait(0.1);
        one.Genius!.AnimateDarkColor();
        table.Wait(0.6);
        Assert.Equal([CharacterName.Tamsk], Dark());
        // A tap during the change back: dark it stays.
        one.Genius.AnimateDefaultColor();
        table.Wait(0.2);
        // Comes 0.2 seconds into the fade to light. The wait of a second outlasts that fade, so a
        // fade still running would show here.
        other.Genius!.SetDarkColor();
        table.Wait(1);
        Assert.Equal([CharacterName.Tamsk], Dark());
        // Releasing one figure lights the genius up again, although the other figure still stands
        // in its place.
        other.Release();
        Assert.Empty(Dark());
    }
}
