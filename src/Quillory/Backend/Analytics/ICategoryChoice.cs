namespace Quillory.Backend;

public interface ICategoryChoice
{
    /// <summary>The categories of the game being set up came from the random choice.</summary>
    bool UsedRandomSelection { get; }

    void SetRemoteConfigSorting(string sorting);
}
