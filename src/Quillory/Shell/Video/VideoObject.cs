using Quillory.Data;
using Quillory.Engine.Audio;
using Quillory.Engine.Scenes;
using Quillory.Engine.Video;

namespace Quillory.Shell;

/// <summary>One video player, with the places its videos come from.</summary>
/// <remarks>A load ends in one of its callbacks, unless a further load or <see cref="Release"/> overtakes it: then nobody waits for it.</remarks>
public sealed class VideoObject : SceneObject
{
    private const string NotLoaded = "not-loaded";
    private const int maxRemoteTries = 3;
    private const float DotsPerUnit = 160;
    private const double DimensionsWait = 3;
    private const double FirstPictureWait = 5;
    private const int FallbackWidth = 960;
    private const int FallbackHeight = 540;

    private readonly VideoServices services;
    private readonly VideoPlayer videoPlayer;
    private Routine? loading;
    private bool isPrepared;
    private bool hasError;

    public VideoObject(VideoServices services)
    {
        this.services = services;
        services.Add(this);
        AudioSource = new AudioSource(services.Mixer);
        videoPlayer = new VideoPlayer(services.Worker, services.Decoder) { AudioSource = AudioSource };
        videoPlayer.Prepared += () => isPrepared = true;
        videoPlayer.ErrorReceived += OnError;
        videoPlayer.EndReached += () => loopPointReached?.Invoke();
    }

    /// <summary>The key of the loaded video.</summary>
    public string id { get; private set; } = NotLoaded;

    public AudioSource AudioSource { get; }

    /// <summary>What the loaded video is shown in.</summary>
    public VideoTexture? Texture => videoPlayer.Target;

    /// <summary>The video has reached its end, in every pass of a loop, or has broken off.</summary>
    public event Action? loopPointReached;

    public bool isLooping { get => videoPlayer.IsLooping; set => videoPlayer.IsLooping = value; }
    public bool isPlaying => videoPlayer.IsPlaying;

    /// <summary>In seconds.</summary>
    public double length => videoPlayer.Length;

    /// <summary>In seconds.</summary>
    public double time { get => videoPlayer.Time; set => videoPlayer.Time = value; }

    public bool HasAudio => videoPlayer.AudioTrackCount > 0;

    /// <summary>A clip that ships with the game.</summary>
    public void LoadAndPrepareFromAddressable(string key, Action<VideoTexture> onSuccess, Action<string> onError)
    {
        string[] folders = IsLowDensityScreen() ? ["Videos/Fallback/"] : ["Videos/Default/", "Videos/Fallback/"];
        Load(key, folders.Select(folder => Packaged(folder + key)), onSuccess, onError, before => $"Loading video {before} failed", address => "");
    }

    /// <summary>A file of the storage host, kept on the device.</summary>
    /// <param name="key">Names the cache's entry and the loaded video.</param>
    public void LoadAndPrepareFromUrl(string key, string path, Action<VideoTexture> onSuccess, Action<string> onError)
    {
        var small = GetSmallVideoPath(path);
        string[] paths = IsLowDensityScreen() ? [small] : [path, small];
        Load(key, paths.Select(candidate => Cached(key, candidate)), onSuccess, onError, before => $"Loading video {before} failed", address => $" from {address}");
    }

    /// <summary>A file of the storage host, played while it arrives.</summary>
    public void LoadAndPrepareFromUrl(string path, Action<VideoTexture> onSuccess, Action<string> onError)
    {
        var address = Constants.STORAGE_HOST_BASE_URL + TextUtils.WebFriendly(path);
        Load(path, Enumerable.Repeat<Action<Action<string?>>>(found => found(address), maxRemoteTries), onSuccess, onError,
            before => $"Loading video {before} from {address} failed after {maxRemoteTries} tries", _ => $" from {address}");
    }

    public void Play() => videoPlayer.Play();
    public void Pause() => videoPlayer.Pause();
    public void Stop() => videoPlayer.Stop();

    /// <param name="skip">Seconds.</param>
    public void MoveVideoForward(double skip)
    {
        Pause();
        time += skip;
        Play();
    }

    /// <inheritdoc cref="MoveVideoForward"/>
    public void MoveVideoBackward(double skip) => MoveVideoForward(-skip);

    /// <summary>Unloads everything.</summary>
    public void Release()
    {
        loading?.Stop();
        videoPlayer.Source = null;
        videoPlayer.Target = null;
        Scene.Log.Information($"Released video {id}");
        id = NotLoaded;
    }

    /// <summary>The variant for screens of low density, stored beside the full one.</summary>
    public static string GetSmallVideoPath(string path) =>
        Path.GetExtension(path) is { Length: > 0 } extension ? path.Replace(extension, "_s" + extension) : path;

    public float GetDevicePixelRatio()
    {
        var ratio = Scene.Platform.Dpi > 0 ? Scene.Platform.Dpi / DotsPerUnit : 1;
        Scene.Log.Information($"Screen dpr is {ratio}");
        return ratio;
    }

    public bool IsLowDensityScreen() => GetDevicePixelRatio() < 2;

    /// <summary>A texture of the video's size, in which the player shows it from now on.</summary>
    public VideoTexture GetVideoRenderTexture()
    {
        var (width, height) = (videoPlayer.Width, videoPlayer.Height);
        if (width <= 0 || height <= 0)
        {
            Scene.Log.Warning($"Video {id} has invalid dimensions ({width}x{height}), using fallback {FallbackWidth}x{FallbackHeight}");
            (width, height) = (FallbackWidth, FallbackHeight);
        }
        return videoPlayer.Target = new VideoTexture(width, height);
    }

    protected override void OnDestroyed()
    {
        Release();
        videoPlayer.Destroy();
        services.Remove(this);
    }

    /// <param name="candidates">Each finds an address, or none, and tells it.</param>
    private void Load(string key, IEnumerable<Action<Action<string?>>> candidates, Action<VideoTexture> onSuccess, Action<string> onError,
        Func<string, string> failure, Func<string, string> origin)
    {
        loading?.Stop();
        if (id == key && videoPlayer.Target is { } texture)
        {
            Scene.Log.Information($"Video {key} is already loaded");
            onSuccess(texture);
            return;
        }
        // The player's source is about to be replaced: a request for the old video must load it again.
        var before = id;
        id = NotLoaded;
        loading = Run(Steps());

        IEnumerable<Wait> Steps()
        {
            foreach (var locate in candidates)
            {
                string? address = null;
                var isLocated = false;
                locate(found => (address, isLocated) = (found, true));
                if (!isLocated)
                    yield return Wait.Until(() => isLocated);
                if (address is null)
                    continue;
                (isPrepared, hasError) = (false, false);
                videoPlayer.Source = address;
                videoPlayer.Prepare();
                yield return Wait.Until(() => isPrepared || hasError);
                if (!isPrepared)
                    continue;

                id = key;
                Scene.Log.Information($"Loaded video {key}{origin(address)}");
                var until = Scene.UnscaledTime + DimensionsWait;
                while (!HasDimensions && Scene.UnscaledTime < until)
                    yield return Wait.NextFrame;
                if (!HasDimensions)
                    Scene.Log.Warning($"Video {id} dimensions not available after {DimensionsWait}s");
                var texture = GetVideoRenderTexture();
                // Whoever shows it at once shows a picture: what was there before needn't give way to nothing.
                until = Scene.UnscaledTime + FirstPictureWait;
                while (!texture.HasPicture && Scene.UnscaledTime < until)
                    yield return Wait.NextFrame;
                onSuccess(texture);
                yield break;
            }
            onError(failure(before));
        }
    }

    private bool HasDimensions => videoPlayer is { Width: > 0, Height: > 0 };

    private Action<Action<string?>> Packaged(string key) =>
        found => found(services.Assets.PathOf(key) is { } path ? new VideoClip(path).Address : null);

    private Action<Action<string?>> Cached(string key, string path) => found =>
    {
        if (services.Cache is { } cache)
            cache.GetFile(key, Constants.STORAGE_HOST_BASE_URL, TextUtils.WebFriendly(path), found, _ => found(null));
        else
            found(null);
    };

    private void OnError(string message)
    {
        hasError = true;
        if (isPrepared)
            Scene.Log.Error($"Video playback error: {message}");
    }
}
