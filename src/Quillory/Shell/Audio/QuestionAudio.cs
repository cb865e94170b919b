/*
 * Gets a question's sound from the storage host and reports the outcome through events. Load runs
 * Steps on the given lifetime; each attempt asks the host, waits for the reply and hands it to
 * Decode. A clip ends the run with OnLoaded, a third miss with a metric and OnFailed. A run
 * stopped by a newer Load raises neither.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Audio;
using Quillory.Engine.Scenes;

namespace Quillory.Shell;

/// <summary>Fetches the sound of a question, in three attempts.</summary>
internal sealed class QuestionAudio(Lifetime life, IStorageHost? storage, IMediaMetrics? metrics)
{
    private const int Attempts = 3;
    private const double RetryDelay = 1;

    private Routine? loading;

    public event Action<AudioClip>? OnLoaded;
    public event Action? OnFailed;

    public void Load(QuestionData question)
    {
        // The sound of an earlier question would come too late.
        loading?.Stop();
        loading = life.Run(Steps(question));
    }

    private IEnumerable<Wait> Steps(QuestionData question)
    {
        var log = life.Scene.Log;
        var url = Constants.STORAGE_HOST_BASE_URL + question.SoundURL;
        for (var attempt = 1; attempt <= Attempts; attempt++)
        {
            // The first attempt starts at once, so three misses cost two pauses of 1 second
            // besides the host's own time.
            if (attempt > 1)
                yield return Wait.UnscaledSeconds(RetryDelay);
            var reply = storage is null ? new StorageReply(null, "There is no storage host") : null;
            storage?.Get(url, answer => reply = answer);
            // The reply is already there when no host exists or when the host answers within Get.
            if (reply is null)
                yield return Wait.Until(() => reply is not null);
            if (Decode(reply!, url, out var error) is { } clip)
            {
                OnLoaded?.Invoke(clip);
                yield break;
            }
            log.Error(error);
            log.Error($"[AudioModel] Error getting audio. It will retry. QuestionId: {question.QuestionMasterID} - {url}");
        }
        log.Error($"[AudioModel] Max attempts reached, QuestionId: {question.QuestionMasterID}");
        metrics?.LogAudioQuestionNotLoaded(question);
        OnFailed?.Invoke();
    }

    /// <summary>
    /// Null means a failed attempt; error stays empty if the host gave neither content nor a
    /// reason.
    /// </summary>
    private static AudioClip? Decode(StorageReply reply, string url, out string error)
    {
        error = reply.Error ?? "";
        if (reply.Content is null)
            return null;
        try
        {
            return AudioClip.Read(url, reply.Content);
        }
        catch (InvalidDataException e)
        {
            error = e.Message;
            return null;
        }
    }
}
