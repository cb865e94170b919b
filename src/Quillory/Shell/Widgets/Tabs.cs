/*
 * Holds the tabs within a screen and the bar that leads from one home screen to another. In both,
 * a tap is merely passed on as an event, and the look changes when other code calls SetState or
 * Init. UITabMenu gathers its buttons, forwards their taps as a TabMenu.Tab, and in Init tells
 * them which tab is the current one, so that the matching button lights up, with or without
 * animation.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;
using SkiaSharp;

namespace Quillory.Shell;

/// <summary>One of the tabs within a screen.</summary>
public sealed class UITabButton : Node, IChoice
{
    private readonly Box ButtonImage;
    private readonly Text ButtonName;
    private readonly Image? icon;

    public UITabButton(string term, IDrawable? icon = null)
    {
        Name = term;
        CatchesTaps = true;
        PointerShape = Engine.Scenes.PointerShape.Hand;
        var row = new Row(16) { Padding = new(36, 8) };
        ButtonImage = Add(new Box { Radius = 40 }.With(row));
        if (icon is not null)
            this.icon = row.Add(new Image(icon).Size(48, 48));
        ButtonName = row.Add(new Label(Fonts.Label, term));
        PreferredHeight = 96;
        // The default colours are in place by now, as initialisers run before the constructor's
        // body. Colours from an object initialiser come after it and show from the next SetState
        // on.
        SetState(false);
    }

    public SKColor ActiveTextColor { get; init; } = Palette.Ink;
    public SKColor InactiveTextColor { get; init; } = Palette.Soft;
    public SKColor ActiveButtonColor { get; init; } = Palette.Paper;
    public SKColor InactiveButtonColor { get; init; } = SKColors.Transparent;

    /// <summary>
    /// True while the tab is on; SetState keeps it in step with the colours.
    /// </summary>
    public bool LeavesEnter { get; private set; }

    public event Action<bool>? OnSelected;

    /// <summary>
    /// Changes the look without raising OnSelected, so a listener can call it in answer to a tap
    /// without starting a circle.
    /// </summary>
    public void SetState(bool isOn)
    {
        LeavesEnter = isOn;
        ButtonImage.Colour = isOn ? ActiveButtonColor : InactiveButtonColor;
        ButtonName.Colour = isOn ? ActiveTextColor : InactiveTextColor;
        if (icon is not null)
            icon.Tint = ButtonName.Colour;
    }

    /// <summary>
    /// Reports true even if the tab is on already, and leaves the look to whoever listens.
    /// </summary>
    public void OnPointerClick(PointerEvent pointer) => OnSelected?.Invoke(true);
}

/// <summary>One tab of the bar below the home screens: picture and label, with a background while its screen shows.</summary>
public sealed class UITabMenuButton : Node, IPointerClickHandler
{
    private readonly Box buttonBackground;
    private readonly Image iconRect;
    private readonly Label labelRect;
    /// <summary>
    /// The entrance that was started last, kept so that a new one can stop it.
    /// </summary>
    private Sequence? sequence;

    public UITabMenuButton(TabMenu.Tab tab, string term, IDrawable? icon)
    {
        (Tab, Name) = (tab, term);
        CatchesTaps = true;
        PointerShape = Engine.Scenes.PointerShape.Hand;
        buttonBackground = Add(new Box { Colour = Palette.Accent, Radius = 48 }.Fill(8, 10, 8, 10));
        Add(new Column(4,
            iconRect = new Image(icon) { Tint = Palette.White }.Size(72, 72),
            labelRect = new Label(Fonts.Small with { Colour = Palette.White }, term) { MaxLines = 1, MinSize = 28, MaxSize = 42 })
            { Padding = new(14, 18) });
    }

    public TabMenu.Tab Tab { get; }

    public event Action<UITabMenuButton>? OnTapped;

    /// <summary>
    /// Puts the button into its first state and may be called again. The scales go back to 1 first,
    /// because SetState leaves label and icon alone unless it animates, and a killed entrance may
    /// have left them half grown.
    /// </summary>
    public void Init(bool animateInitState, TabMenu.Tab tab)
    {
        sequence?.Kill();
        buttonBackground.Scale = labelRect.Scale = iconRect.Scale = new(1);
        SetState(tab == Tab, animateInitState);
    }

    /// <summary>
    /// Off hides the background by scaling it to 0. On without animation shows it at once; on with
    /// animation starts it at 0 and lets the sequence bring it in. Only Init stops a running
    /// entrance in the first two cases.
    /// </summary>
    public void SetState(bool isOn, bool animateInitState)
    {
        buttonBackground.Scale = new(isOn && !animateInitState ? 1 : 0);
        if (!isOn || !animateInitState)
            return;
        // Label and icon start from nothing, too, but just for an entrance; a tab that is off
        // keeps them at full size.
        labelRect.Scale = iconRect.Scale = default;
        sequence?.Kill();
        // Label and icon grow together from 0 to 0.2 s. The background is put in at 0.1 s and
        // takes 0.15 s, so it ends last, at 0.25 s.
        sequence = Sequence()
            .Append(labelRect.ScaleTo(1, 0.2f).Ease(Curves.Button))
            .Join(iconRect.ScaleTo(1, 0.2f).Ease(Curves.Button))
            .Insert(0.1f, buttonBackground.ScaleTo(1, 0.15f).Ease(Curves.Button));
    }

    public void OnPointerClick(PointerEvent pointer) => OnTapped?.Invoke(this);
}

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
            // Row.Add hands the button back, so the same object stands in the row and in the list
            // that Init walks through.
            TabMenuButtons.Add(tabsRect.Add(button.Grows()));
            button.OnTapped += ButtonTapMenuTapped;
        }
        var localisation = Scene.Get<Localisation>();
        // Hear is given both the way to subscribe and the way to unsubscribe, so that the tie to
        // the shared Localisation can end with this node's Life.
        Life.Hear(OnLanguageChanged, heard => localisation.LanguageChanged += heard, heard => localisation.LanguageChanged -= heard);
    }

    public List<UITabMenuButton> TabMenuButtons { get; } = [];

    /// <summary>The tab of the screen on which the bar stands.</summary>
    public TabMenu.Tab defaultSelectedTab { get; set; }

    /// <summary>
    /// Read by Init alone: a change shows the next time Init is called.
    /// </summary>
    public bool animateInitState { get; set; } = true;

    public event Action<TabMenu.Tab>? OnTapMenuTapped;

    /// <param name="isRegistered">Shop and players need an account.</param>
    public void Init(bool isRegistered)
    {
        // Relies on defaultSelectedTab being right beforehand. Shop and players are shown or
        // hidden on each call, so it can be repeated when the account changes; other tabs keep
        // their visibility.
        foreach (var button in TabMenuButtons)
        {
            button.Init(animateInitState, defaultSelectedTab);
            if (button.Tab is TabMenu.Tab.SHOP or TabMenu.Tab.PLAYERS)
                button.IsShown = isRegistered;
        }
    }

    /// <summary>
    /// Doesn't move the highlight: that follows defaultSelectedTab at the next Init.
    /// </summary>
    public void ButtonTapMenuTapped(UITabMenuButton tabMenuButton) => OnTapMenuTapped?.Invoke(tabMenuButton.Tab);

    /// <summary>
    /// Waits for the end of the frame, so that labels which hear of the new language later in it
    /// are measured with their new words.
    /// </summary>
    private void OnLanguageChanged() => AtEndOfFrame(tabsRect.LayoutNow);
}
