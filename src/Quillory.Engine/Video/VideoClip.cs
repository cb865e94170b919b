namespace Quillory.Engine.Video;

/// <summary>A clip that ships with the game.</summary>
public sealed record VideoClip(string Path)
{
    /// <summary>What a player takes as its source.</summary>
    public string Address => new Uri(System.IO.Path.GetFullPath(Path)).AbsoluteUri;
}
