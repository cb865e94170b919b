/*
 * Holds the tab buttons in a row, hands their taps on as a tab value and tells them which tab is
 * the selected one. Taps travel from a button's OnTapped through ButtonTapMenuTapped to
 * OnTapMenuTapped; the highlight does not move by itself. A new defaultSelectedTab or
 * animateInitState shows only after the next Init.
 */
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;

namespace Quillory.Shell;

/// <summary>The bar below the home screens.</summary>
public sealed class UITabMenu : Box
{
    private readonly Row tabsRect;

    public UITabMenu(TabMenu.Tab defaultSelectedTab, params ReadOnlySpan<UITabMenuButton> buttons)
    {
        this.defaultSelectedTab = defaultSelectedTab;
        (Colour, Radius, CatchesTaps) = (Palette.Card, 60, true);
        Shadow = new(Palette.Shadow, 40, -6);
        tabsRect = Add(new Row(12) { Padding = new(24, 0) });
        foreach (var button in buttons)
        {
            TabMenuButtons.Add(tabsRect.Add(button.Grows()));
            button.OnTapped += ButtonTapMenuTapped;
        }
        var localisation = Scene.Get<Localisation>();
        // The language service is heard through Life, with one action to subscribe and one to
        // unsubscribe.
        Life.Hear(OnLanguageChanged, heard => localisation.LanguageChanged += heard, heard => localisation.LanguageChanged -= heard);
    }

    public List<UITabMenuButton> TabMenuButtons { get; } = [];

    /// <summary>The tab of the screen on which the bar stands.</summary>
    public TabMenu.Tab defaultSelectedTab { get; set; }

    public bool animateInitState { get; set; } = true;

    public event Action<TabMenu.Tab>? OnTapMenuTapped;

    /// <param name="isRegistered">Shop and players need an account.</param>
    public void Init(bool isRegistered)
    {
        foreach (var button in TabMenuButtons)
        {
            button.Init(animateInitState, defaultSelectedTab);
            // Set both ways, so a later Init with true brings the two tabs back.
            if (button.Tab is TabMenu.Tab.SHOP or TabMenu.Tab.PLAYERS)
                button.IsShown = isRegistered;
        }
    }

    public void ButtonTapMenuTapped(UITabMenuButton tabMenuButton) => OnTapMenuTapped?.Invoke(tabMenuButton.Tab);

    private void OnLanguageChanged() => AtEndOfFrame(tabsRect.LayoutNow);
}
