using Quillory.Data;
using Quillory.Shell;

namespace Quillory.Questions;

/// <summary>What is heard while a question waits for its answer: music, the question's own sound, or its video; and the last seconds.</summary>
public readonly struct QuestionMusic(AudioController audio, VideoController video)
{
    public const int LastSeconds = 6;

    /// <summary>The question and its answers are there.</summary>
    public void Begin(QuestionData question, int secondsLeft)
    {
        if (question.IsSoundType())
        {
            audio.StopAllMusic();
            audio.PlayQuestionMusic();
        }
        else if (HasOwnSound(question))
            return;
        else if (secondsLeft <= LastSeconds)
            PlayLastSeconds(question);
        else
            audio.PlayMusic(Constants.MUSIC_QUESTIONSCREENNORMAL);
    }

    public void PlayLastSeconds(QuestionData question)
    {
        if (!question.IsSoundType())
            audio.StopAllMusic();
        audio.PlaySoundIfNotPlaying(question.IsSoundType() ? Constants.MUSIC_QUESTIONSCREENLASTFOURSECONDS_LOWER : Constants.MUSIC_QUESTIONSCREENLASTFOURSECONDS);
    }

    public void StopLastSeconds()
    {
        audio.StopSound(Constants.MUSIC_QUESTIONSCREENLASTFOURSECONDS);
        audio.StopSound(Constants.MUSIC_QUESTIONSCREENLASTFOURSECONDS_LOWER);
    }

    /// <summary>There is more time: the last seconds aren't the last any more.</summary>
    public void GoOn(QuestionData question)
    {
        if (!HasOwnSound(question))
            audio.PlayMusic(Constants.MUSIC_QUESTIONSCREENNORMAL);
        StopLastSeconds();
    }

    private bool HasOwnSound(QuestionData question) => question.IsSoundType() || question.IsVideoType() && video.QuestionVideoHasAudio;
}
