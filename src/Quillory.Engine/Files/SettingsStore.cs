using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using Quillory.Engine.Scenes;

namespace Quillory.Engine.Files;

/// <summary>The device's small values by key. Changes reach the disk by themselves within a second.</summary>
public sealed class SettingsStore : SceneObject
{
    // Seconds.
    private const float SavingDelay = 1;
    private const float DelayAfterFailure = 30;


    private const string FileName = "settings.json";

    // The same once more: with the settings the account would be lost, and the way back into a game.
    private const string SpareName = "settings.spare.json";

    private static readonly JsonSerializerOptions Indented = new() { WriteIndented = true };

    private readonly FileWriter files;
    private readonly SortedDictionary<string, JsonValue> values = new(StringComparer.Ordinal);
    private bool changed;

    /// <param name="writer">Does the disk's work; without one it is done within the call.</param>
    public SettingsStore(DataFolder folder, FileWriter? writer = null)
    {
        files = writer ?? new FileWriter(folder);
        Scene.OnQuit += Save;
        Scene.OnBackground += Save;
        _ = Read(folder, FileName) || Read(folder, SpareName);
    }

    public bool Has(string key) => values.ContainsKey(key);

    public string GetText(string key, string otherwise = "") =>
        values.TryGetValue(key, out var value) && value.TryGetValue(out string? text) ? text : otherwise;

    public int GetInt(string key, int otherwise = 0) =>
        Number(key) is { } number && int.TryParse(number, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var whole) ? whole : otherwise;

    public float GetFloat(string key, float otherwise = 0) =>
        Number(key) is { } number ? float.Parse(number, CultureInfo.InvariantCulture) : otherwise;

    public void Set(string key, string value) => Set(key, JsonValue.Create(value));

    public void Set(string key, int value) => Set(key, JsonValue.Create(value));

    public void Set(string key, float value)
    {
        if (!float.IsFinite(value))
            throw new ArgumentOutOfRangeException(nameof(value), value, $"'{key}' needs a number.");
        Set(key, JsonValue.Create(value));
    }

    public void Delete(string key)
    {
        if (values.Remove(key))
            SaveAfter(SavingDelay);
    }

    public void DeleteAll()
    {
        values.Clear();
        SaveAfter(SavingDelay);
    }

    /// <summary>Writes what has changed now, for what a crash in the next second must not lose. What fails, as on a full disk, is logged and tried again.</summary>
    public void Save()
    {
        if (!changed)
            return;
        changed = false;
        var file = new JsonObject();
        foreach (var (key, value) in values)
            file[key] = value.DeepClone();
        var text = file.ToJsonString(Indented);
        foreach (var name in new[] { FileName, SpareName })
            files.Write(name, text, fault =>
            {
                Scene.Log.Error($"The settings can't be saved: {fault.Message}");
                SaveAfter(DelayAfterFailure);
            });
    }

    private bool Read(DataFolder folder, string name)
    {
        if (!folder.Has(name))
            return false;
        try
        {
            foreach (var (key, value) in JsonNode.Parse(folder.ReadText(name))!.AsObject())
                if (value is JsonValue plain)
                    values[key] = plain;
            return true;
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException or NullReferenceException or ArgumentException or IOException or UnauthorizedAccessException)
        {
            Scene.Log.Error($"{name} can't be read: {e.Message}");
            values.Clear();
            SetAside(folder.PathOf(name));
            return false;
        }
    }

    /// <summary>For whoever wants to find out what happened to it.</summary>
    private static void SetAside(string path)
    {
        try
        {
            File.Move(path, path + ".damaged", overwrite: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The next save replaces it.
        }
    }

    private void SaveAfter(float seconds)
    {
        if (changed)
            return;
        changed = true;
        After(seconds, Save);
    }

    private void Set(string key, JsonValue value)
    {
        values[key] = value;
        SaveAfter(SavingDelay);
    }

    private string? Number(string key) =>
        values.TryGetValue(key, out var value) && value.GetValueKind() is JsonValueKind.Number ? value.ToJsonString() : null;
}
