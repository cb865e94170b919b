/*
 * Shows one option as a coloured box with a title. Init takes the raw key and sets reward and
 * words, SetData sets the colours; neither needs the other to have run.
 */
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Bonuses;

/// <summary>One option of the wheel, in a reel or list.</summary>
public sealed class UISpinWheelCarouselCell : ListCell<string>
{
    private readonly Box picture;
    private readonly Text title;

    public UISpinWheelCarouselCell() => this.With(
        picture = new Box { Radius = 32 },
        title = new Text(Fonts.Head) { MaxSize = Fonts.Head.Size, MinSize = 30, MaxLines = 2 }.Fill(40, 16, 40, 16));

    public string optionKey { get; private set; } = "";
    /// <summary>
    /// May be null; Init then takes the title from SpinWheelOption, as for anything but assists.
    /// </summary>
    public Rewards.Types? Reward { get; private set; }

    public override void Init(string data)
    {
        (optionKey, Reward) = (data, Scene.Get<RewardsCatalog>().GetReward(data));
        var language = Scene.Get<Localisation>();
        // Assists with a count of 3 read "3" and then the text of wheelspin_assists_.
        var count = Rewards.GetRewardQuantity(data);
        // A single one has words of its own.
        title.Value = Reward is Rewards.Types.Assists && count > 1 ? $"{count} {language.Text("wheelspin_assists_")}" : SpinWheelOption.GetFormattedOption(language, data);
    }

    public void SetData((SKColor Slice, SKColor Ink) colours) => (picture.Colour, title.Colour) = colours;
}
