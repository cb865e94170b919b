/*
 * Fetches the current question's picture from its own address or else its category's, and hands
 * the result to the caller's callback. Each Load ends the one before and gets its own Lifetime, on
 * which its requests and waits run until Stop ends it.
 */
using Quillory.Backend;
using Quillory.Engine.Drawing;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Play;

/// <summary>Loads the picture of the current question, with two more tries.</summary>
internal sealed class QuestionPicture(CurrentGame game, Scene scene, ProductMetrics metrics)
{
    private const int Attempts = 3;

    private Lifetime? loading;

    /// <param name="onResult">Gets the picture, or none in the final round and after the last try.</param>
    public void Load(Action<PixelPicture?> onResult)
    {
        // Comes before the final round check, so an earlier load is ended even when no new one
        // begins.
        Stop();
        if (game.Running.IsFinalRound)
        {
            scene.Log.Information("Returning null question image as is Final Round");
            onResult(null);
            return;
        }
        // A question without a picture shows its category's.
        var path = game.Running.CurrentQuestion?.ImageURL is { Length: > 0 } address
            ? TextUtils.WebFriendly(address)
            : game.Running.CurrentCategory?.ButtonImagePath ?? "";
        loading = new Lifetime(scene);
        Try(loading, path, 1, onResult);
    }

    public void Stop()
    {
        loading?.End();
        loading = null;
    }

    /// <summary>
    /// Calls itself with the next number after a failure: attempts 1 and 2 each lead to another
    /// after a wait, attempt 3 reports null. The callback hears nothing of the failures in between.
    /// </summary>
    private void Try(Lifetime life, string path, int attempt, Action<PixelPicture?> onResult) => life.GetRemoteTexture(path, picture =>
    {
        if (picture is not null)
            onResult(picture);
        else if (attempt < Attempts)
        {
            scene.Log.Information($"[GameModel] Retrying image load. Attempt {attempt + 1}/{Attempts}. Path: {path}");
            life.After(1, () => Try(life, path, attempt + 1, onResult));
        }
        else
        {
            var question = game.Data?.CurrentQuestion;
            scene.Log.Error($"[GameModel] Max image load attempts reached. Path: {path}, QuestionId: {question?.QuestionMasterID}");
            if (question is not null)
                metrics.LogImageQuestionNotLoaded(question);
            onResult(null);
        }
    });
}
