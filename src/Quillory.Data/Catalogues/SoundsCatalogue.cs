using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json;

namespace Quillory.Data;

public sealed class SoundsCatalogue
{
    public List<SoundData> Sounds = [];
    public List<SoundData> BackgroundMusic = [];

    /// <summary>Hears of every name that is asked for in vain. Whoever loads the catalogue sets it to the error log.</summary>
    [JsonIgnore] public Action<string>? LogError;

    public bool GetSound(string name, [NotNullWhen(true)] out SoundData? sound) =>
        Find(Sounds, name, "Unable to load sound index: ", out sound);

    public bool GetMusic(string name, [NotNullWhen(true)] out SoundData? sound) =>
        Find(BackgroundMusic, name, "Unable to load music index: ", out sound);

    private bool Find(List<SoundData> list, string name, string error, [NotNullWhen(true)] out SoundData? sound)
    {
        sound = list.Find(entry => entry.Name == name);
        if (sound is null)
            LogError?.Invoke(error + name);
        return sound is not null;
    }
}

public sealed class SoundData
{
    public string Name = "";
    public string Clip = "";
    /// <summary>Volume, 0 to 1.</summary>
    public float Scale = 1;
    /// <summary>Seconds.</summary>
    public float Length;
}
