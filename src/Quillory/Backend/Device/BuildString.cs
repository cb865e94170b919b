/*
 * Hands the callback the text of "build.txt" without trailing white space, or the app version when
 * the file can't be read.
 */
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;

namespace Quillory.Backend;

/// <summary>The label that the build has left in "build.txt".</summary>
public sealed class BuildString(Assets assets, IDeviceFacts device) : SceneObject
{
    public void Load(Action<string> callback)
    {
        var text = device.AppVersion;
        try
        {
            // FileNotFoundException is an IOException, so a missing file ends in the same
            // fallback.
            text = File.ReadAllText(assets.PathOf("build.txt") ?? throw new FileNotFoundException("There is no build.txt.")).TrimEnd();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Scene.Log.Warning(e.Message);
        }
        callback(text);
    }
}
