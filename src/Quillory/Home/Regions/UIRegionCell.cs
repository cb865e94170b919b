/*
 * Shows a region as its language code and colours it by whether it is selected. The constructor
 * subscribes to language updates, so a cell recolours itself without its list calling
 * SetButtonState.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Home;

/// <summary>A region by its code.</summary>
public sealed class UIRegionCell : RegionChoice
{
    private readonly Text RegionText;

    public UIRegionCell()
    {
        var settings = Scene.Get<SettingsModel>();
        Add(RegionText = new Text(Fonts.Head) { IsPlain = true, MaxLines = 1 }.Fill());
        this.Size(220, 120);
        Life.Hear<Action<string>>(SetButtonState, heard => settings.OnLanguageUpdated += heard, heard => settings.OnLanguageUpdated -= heard);
    }

    public SKColor ActiveColor { get; init; } = Palette.AccentLight;
    public SKColor InactiveColor { get; init; } = Palette.White;

    public override void Init(object data)
    {
        base.Init(data);
        RegionText.Value = Region.Language ?? "";
        // The event tells only of later changes, so the present language has to be read here.
        SetButtonState(Scene.Get<SettingsModel>().SelectedLanguage);
    }

    public override void SetButtonState(string regionCode) => RegionText.Colour = Region.Language == regionCode ? ActiveColor : InactiveColor;
}
