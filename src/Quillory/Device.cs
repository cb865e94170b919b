using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Audio;
using Quillory.Engine.Drawing;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Engine.Video;
using Quillory.Online;
using Quillory.Shell;

namespace Quillory;

/// <summary>What one device has, whatever it shows: its folders, settings, texts, pictures and sounds.</summary>
/// <param name="Assets">The folder with the assets.</param>
/// <param name="Data">The folder in which this device keeps its files.</param>
/// <param name="ReadsAtOnce">Reads and writes files on the spot instead of beside the frames: tests get the same order each time.</param>
/// <param name="Network">The way to the services; without it the device has none of what needs them.</param>
/// <param name="Rooms">Another way to the room service than the network; with neither the device has rooms that nobody else can join.</param>
/// <param name="Microphone">Without one there is no voice chat.</param>
/// <param name="Camera">Without one faces come from photos alone.</param>
/// <param name="Videos">Reads clips; one of its own unless told.</param>
/// <param name="IsDevelopmentBuild">Shows answers and ids, and has the options for testers.</param>
public sealed record Device(
    string Assets, string Data, Func<IAudioOutput> Sound, bool ReadsAtOnce = false, Func<HttpTransport>? Network = null, BackendSettings? Backend = null,
    Func<Scene, IDeviceFacts, IRoomConnection>? Rooms = null, OnlineSettings? Online = null, Func<IMicrophone>? Microphone = null, ICamera? Camera = null, IVideoDecoder? Videos = null, bool IsDevelopmentBuild = false)
{
    /// <summary>Puts the single instances into the scene that every model and screen builds on.</summary>
    public void Open(Scene scene)
    {
        var folder = scene.Add(new DataFolder(Data));
        WholeFile.DeleteUnfinished(Data);
        var files = scene.Add(new FileWriter(folder, ReadsAtOnce ? null : scene.Post));
        var settings = scene.Add(new SettingsStore(folder, files));
        var worker = scene.Add(new Worker(scene.Post, ReadsAtOnce));
        var assets = scene.Add(new Assets(worker, Assets));
        scene.Add(new PictureLibrary(Assets, scene.Log));
        scene.Add(new Localisation(Path.Join(Assets, "languages")));
        scene.Add(new Persistence(folder, scene.Log, files));
        var facts = scene.Add<IDeviceFacts>(new DesktopFacts(folder, IsDevelopmentBuild));
        if (Network is not null)
            BackendModels.AddTo(scene, Network(), Backend ?? new BackendSettings(), facts);
        var online = Online ?? new OnlineSettings();
        var connection = Rooms?.Invoke(scene, facts)
            ?? (Network is null ? null : new NetworkRoomConnection(scene, online, facts.UniqueId, RoomKey.Of(folder)));
        OnlineModels.AddTo(scene, connection, online, facts.UniqueId);
        if (Camera is not null)
            scene.Add(Camera);
        var voice = Microphone is null ? null : VoiceController.AddTo(scene, Microphone());

        var sounds = scene.Add(ReadCatalogue<SoundsCatalogue>());
        var geniuses = scene.Add(ReadCatalogue<GeniusesCatalogue>());
        scene.Add(ReadCatalogue<FlagsCatalogue>());
        scene.Add(ReadCatalogue<RewardsCatalog>());
        var winners = Read<Dictionary<string, SoundData>>("catalogues/winning-music.json");
        foreach (var genius in geniuses.Geniuses)
            genius.WinningMusic = winners.GetValueOrDefault(genius.Id.ToString());
        var mixer = scene.Add(new AudioMixer(scene, Sound(), "SFX", "Music"));
        var audio = scene.Add(new AudioModel(mixer, settings, assets, sounds, geniuses, scene.Find<IStorageHost>(), scene.Find<IMediaMetrics>()));
        scene.Add(new AudioController(audio, voice));

        var videos = scene.Add(new VideoServices(worker, Videos ?? new FfmpegDecoder(live: !ReadsAtOnce, Backend?.CertificateFile), mixer, assets, scene.Find<IWebFileCache>()));
        scene.Add(new VideoController(scene.Add(new VideoModel(videos, () => GlobalConfigModel.GlobalConfig, scene.Find<IMediaMetrics>()))));
    }

    private T ReadCatalogue<T>() where T : class => Read<T>(Catalogues.PathOf<T>());
    private T Read<T>(string path) where T : class => Catalogues.Read<T>(File.ReadAllText(Path.Join(Assets, path)));
}
