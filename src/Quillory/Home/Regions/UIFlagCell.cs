/*
 * Shows a region as a flag with its name below and a frame for the selected one. Init takes the
 * region through RegionChoice and then looks up name and picture. A tap runs the steps of
 * RegionChoice, with a log entry and a stricter test for the backend added here.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>A region by its flag.</summary>
public sealed class UIFlagCell : RegionChoice
{
    public const float FlagWidth = 390, FlagHeight = 260, NameHeight = 80;

    private readonly Box selectedFrame;
    private readonly Image flag;
    private readonly Text label;

    public UIFlagCell()
    {
        Add(flag = new Image { Fit = Fit.Cover, Radius = 40 }.Fill(bottom: NameHeight));
        // Lies 14 outside the flag on all sides, which is the width of its border; the radius of
        // 54 is the flag's 40 plus 14.
        selectedFrame = Add(new Box { Colour = default, Border = 14, BorderColour = Palette.AccentLight, Radius = 54 }.Fill(-14, -14, -14, NameHeight - 14).Hidden());
        Add(label = new Text(Fonts.Label) { IsPlain = true, MaxLines = 1, MinSize = 28, MaxSize = Fonts.Label.Size }.High(NameHeight - 14).Across(0));
        this.Size(FlagWidth, FlagHeight + NameHeight);
    }

    public override void Init(object data)
    {
        base.Init(data);
        label.Value = Region.Name ?? "";
        // Without a path the picture is left untouched.
        if (Scene.Get<FlagsCatalogue>().GetFlagPath(Region.Language ?? "") is { Length: > 0 } path)
            flag.Picture = Scene.Get<PictureLibrary>()[path];
    }

    public override void SetButtonState(string regionCode) => selectedFrame.IsShown = Region.Language == regionCode;

    protected override bool IsKeptByBackend => base.IsKeptByBackend && Scene.Get<GameRegistrationModel>().IsRegistered;

    protected override void ChangeRegion()
    {
        // Logged before the change is tried, so this counts choices and not completed changes.
        Scene.Get<AnalyticsModel>().ProductMetrics.LogLanguageChanged(Region.Language ?? "");
        base.ChangeRegion();
    }
}
