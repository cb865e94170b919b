using Quillory.Backend;
using Quillory.Engine.Audio;
using Quillory.Engine.Files;
using Quillory.Engine.Video;

namespace Quillory.Shell;

/// <summary>What every video of a scene is loaded with. The scene holds it, and with the scene all its videos end.</summary>
/// <param name="cache">Without one, the storage host's cached videos fail to load.</param>
public sealed class VideoServices(Worker worker, IVideoDecoder decoder, AudioMixer mixer, Assets assets, IWebFileCache? cache = null) : IDisposable
{
    private readonly HashSet<VideoObject> players = [];

    public Worker Worker => worker;
    public IVideoDecoder Decoder => decoder;
    public AudioMixer Mixer => mixer;
    public Assets Assets => assets;
    public IWebFileCache? Cache => cache;

    public void Dispose()
    {
        // Each may have a program running that would wait for ever.
        foreach (var player in players.ToArray())
            player.Destroy();
    }

    internal void Add(VideoObject player) => players.Add(player);
    internal void Remove(VideoObject player) => players.Remove(player);
}
