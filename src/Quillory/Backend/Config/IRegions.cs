namespace Quillory.Backend;

public interface IRegions
{
    event Action<string>? OnLanguageUpdated;

    /// <summary>The region before, and the new one.</summary>
    event Action<string, string>? OnRegionUpdated;

    int GetRegionId(string countryCode);
}
