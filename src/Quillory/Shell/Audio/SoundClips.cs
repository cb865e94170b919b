using System.Collections.Concurrent;
using Quillory.Data;
using Quillory.Engine.Audio;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;

namespace Quillory.Shell;

/// <summary>The clips behind the catalogues' entries.</summary>
internal sealed class SoundClips(Assets assets, Log log)
{
    private readonly ConcurrentDictionary<string, AudioClip?> opened = new();

    /// <summary>None, with a line in the log, when the file is missing or no sound.</summary>
    public AudioClip? Get(SoundData sound)
    {
        var clip = opened.GetOrAdd(sound.Clip, Open);
        if (clip is null)
            log.Error($"Sound '{sound.Name}' has no clip that can be played: {sound.Clip}");
        return clip;
    }

    // Also called beside the frames, where nothing may be logged.
    internal AudioClip? Open(string path)
    {
        if (assets.PathOf(path) is not { } file)
            return null;
        try
        {
            return AudioClip.Open(file);
        }
        catch (Exception e) when (e is InvalidDataException or IOException)
        {
            return null;
        }
    }

    /// <summary>The clips one after the other, opened as they are asked for.</summary>
    public IEnumerable<AudioClip> All(IEnumerable<SoundData> sounds) =>
        sounds.Select(sound => opened.GetOrAdd(sound.Clip, Open)).OfType<AudioClip>();
}
