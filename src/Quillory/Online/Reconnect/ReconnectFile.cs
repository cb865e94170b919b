using Quillory.Engine.Scenes;
using Quillory.Shell;
using Timer = Quillory.Engine.Scenes.Timer;

namespace Quillory.Online;

/// <summary>The record in this device's folder. A burst of changes costs one write at its start and one after its end.</summary>
internal sealed class ReconnectFile(Persistence files, Lifetime life)
{
    public const string SavedReconnectDataFilename = "SavedReconnectData.json";
    private const float SaveThrottleInterval = 0.5f;

    private double lastSaveTime = double.NegativeInfinity;
    private Timer? pending;
    private string latest = "";

    public void Save(string json)
    {
        latest = json;
        pending?.Cancel();
        if (life.Scene.UnscaledTime - lastSaveTime < SaveThrottleInterval)
            pending = life.After(SaveThrottleInterval, Write, unscaled: true);
        else
            Write();
    }

    public void SaveNow(string json)
    {
        lastSaveTime = double.NegativeInfinity;
        Save(json);
    }

    public void Flush()
    {
        if (pending is { IsRunning: true })
            SaveNow(latest);
    }

    /// <summary>There, but not to be read now: another program may hold it for a moment.</summary>
    public bool IsBlocked => files.Exists(SavedReconnectDataFilename) && files.LoadFile(SavedReconnectDataFilename) is null;

    /// <summary>Null without a file.</summary>
    public string? Read()
    {
        Flush();
        return files.Exists(SavedReconnectDataFilename) ? files.LoadFile(SavedReconnectDataFilename) : null;
    }

    public void Delete()
    {
        // Or half a second later the game would be back.
        pending?.Cancel();
        files.DeleteFile(SavedReconnectDataFilename);
    }

    private void Write()
    {
        lastSaveTime = life.Scene.UnscaledTime;
        files.SaveFile(SavedReconnectDataFilename, latest);
        life.Scene.Log.Information($"SaveReconnectData path:{SavedReconnectDataFilename}, Data: {latest}");
    }
}
