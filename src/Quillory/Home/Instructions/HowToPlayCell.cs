/*
 * Shows one how-to-play entry as a card with a picture, a name and a play sign. The constructor
 * lays out the card with a stock picture; Init puts in the entry's name and asks for its own
 * picture. A tap raises OnTapped, and the listener decides what to do with the video.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>One how-to-play video: its picture and its name.</summary>
public sealed class HowToPlayCell : UIButton, IListCell
{
    public const float CellWidth = 800, CellHeight = 780;

    private readonly Image icon;
    private readonly Text label;
    private HowToPlayConfig data = new();

    public HowToPlayCell()
    {
        var pictures = Scene.Get<PictureLibrary>();
        Add(new Box { Colour = Palette.Paper, Radius = 56, Shadow = new(Palette.Shadow, 40, 18) }.Fill().With(
            icon = new Image(pictures["ways/tv1.webp"]) { Fit = Fit.Cover, Radius = 40 }.Fill(20, 20, 20, 170),
            label = new Text(Fonts.Answer) { IsPlain = true, MaxLines = 1, MinSize = 36, MaxSize = 60 }.High(130).Across(0, 30, 30, 20),
            new Box { Colour = Palette.Accent, Radius = 75, Shadow = new(Palette.Shadow, 24, 8) }.Size(150, 150).CentredAt(1, 0, -130, 280).With(
                new Image(pictures.Icon("play")) { Tint = Palette.White }.Fill(38, 38, 38, 38))));
        this.Size(CellWidth, CellHeight);
        // Reads data at the time of the tap, so it sees the record that Init sets later. An entry
        // without a video ignores the tap.
        onClickEvent = () =>
        {
            if (data.Video is { Length: > 0 } video)
                OnTapped?.Invoke(data.Id ?? "", video);
        };
    }

    /// <summary>Id and video.</summary>
    public event Action<string, string>? OnTapped;

    public Type GetDataType() => typeof(HowToPlayConfig);

    public void Init(object record)
    {
        data = (HowToPlayConfig)record;
        Name = label.Value = data.Name ?? "";
        // The picture already shown stays if the entry names none or if loading gives null.
        if (data.Image is { Length: > 0 } path)
            Life.GetRemoteTextureCompressed(path, picture =>
            {
                if (picture is not null)
                    icon.Picture = Life.Own(picture);
            });
    }
}
