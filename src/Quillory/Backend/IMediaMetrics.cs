using Quillory.Data;

namespace Quillory.Backend;

public enum VideoAction { Preparing, Played, Stopped, Completed, Paused, Resumed }

/// <summary>What analytics hears of sounds and videos.</summary>
public interface IMediaMetrics
{
    void LogAudioQuestionNotLoaded(QuestionData question);
    void LogVideoQuestionNotLoaded(QuestionData question);

    /// <param name="videoTime">In seconds.</param>
    void LogInstructionsVideoAction(VideoAction action, double videoTime, string? path);

    /// <inheritdoc cref="LogInstructionsVideoAction"/>
    void LogIntroVideoAction(VideoAction action, double videoTime);
}
