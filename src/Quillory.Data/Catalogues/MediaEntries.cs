namespace Quillory.Data;

/// <summary>The intro of a category.</summary>
public sealed class CategoryIntroData
{
    public int id;
    public string? Tag;
    /// <summary>Name of the clip.</summary>
    public string? IntroVideo;
    public string? IntroAudio;
}

/// <summary>The splash of a region.</summary>
public sealed class SplashScreenVideoData
{
    public string? Region;
    public string? VideoClip;
}

public sealed class LanguageData
{
    public int Index;
    public string? Id;
    public string? Language;
}
