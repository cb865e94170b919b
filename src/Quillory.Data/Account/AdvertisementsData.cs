using Newtonsoft.Json;

namespace Quillory.Data;

/// <summary>The home screen's adverts.</summary>
public sealed class AdvertisementsData
{
    public AdvertisementData Banner = new();
    public AdvertisementData ButtonLeft = new();
    public AdvertisementData ButtonMiddle = new();
    public AdvertisementData ButtonRight = new();

    public bool HasTextures => TextureCount == 4;
    public int TextureCount => new[] { Banner, ButtonLeft, ButtonMiddle, ButtonRight }.Count(advert => advert.HasTexture);
}

public sealed class AdvertisementData
{
    public string? Text;
    public string? Link;
    /// <summary>The loaded picture: the drawing layer's, which this library doesn't know.</summary>
    [JsonIgnore] public object? Texture;

    public bool HasTexture => Texture is not null;
}
