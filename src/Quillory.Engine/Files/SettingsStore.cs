using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Quillory.Engine.Files;

/// <summary>The device's small values by key. Changes reach the disk with <see cref="Save"/>.</summary>
public sealed class SettingsStore
{
    private const string FileName = "settings.json";
    private static readonly JsonSerializerOptions Indented = new() { WriteIndented = true };

    private readonly DataFolder folder;
    private readonly SortedDictionary<string, JsonValue> values = new(StringComparer.Ordinal);
    private bool changed;

    public SettingsStore(DataFolder folder)
    {
        this.folder = folder;
        if (!folder.Has(FileName))
            return;
        try
        {
            foreach (var (key, value) in JsonNode.Parse(folder.ReadText(FileName))!.AsObject())
                if (value is JsonValue plain)
                    values[key] = plain;
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException or NullReferenceException or ArgumentException)
        {
            // Kept for whoever wants to find out what happened to it; the game starts with defaults.
            File.Move(folder.PathOf(FileName), folder.PathOf(FileName + ".damaged"), overwrite: true);
            values.Clear();
        }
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

    public void Delete(string key) => changed |= values.Remove(key);

    public void DeleteAll()
    {
        changed |= values.Count > 0;
        values.Clear();
    }

    /// <summary>Writes the file if anything has changed since the last time.</summary>
    public void Save()
    {
        if (!changed)
            return;
        var file = new JsonObject();
        foreach (var (key, value) in values)
            file[key] = value.DeepClone();
        folder.Write(FileName, file.ToJsonString(Indented));
        changed = false;
    }

    private void Set(string key, JsonValue value)
    {
        values[key] = value;
        changed = true;
    }

    private string? Number(string key) =>
        values.TryGetValue(key, out var value) && value.GetValueKind() is JsonValueKind.Number ? value.ToJsonString() : null;
}
