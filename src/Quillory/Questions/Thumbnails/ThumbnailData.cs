using Quillory.Engine.Drawing;

namespace Quillory.Questions;

public sealed class ThumbnailData(string name, PixelPicture image)
{
    public string Name { get; } = name;
    public PixelPicture Image { get; set; } = image;
}

/// <summary>Lies beside a stored picture and says which version of it that is.</summary>
public sealed class ManifestData
{
    public string Version = "1.0.0";
    public string? TimeStamp;
}
