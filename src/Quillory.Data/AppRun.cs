namespace Quillory.Data;

/// <summary>What one run of the app on one device remembers; each device's scene holds its own.</summary>
public sealed class AppRun
{
    /// <summary>A home screen has asked for the forced update: the later ones look for a saved game instead.</summary>
    public bool FORCEUPDATE_POPUP;
}
