using Quillory.Engine.Scenes;

namespace Quillory.Engine.Tweens;

/// <summary>Every movement that runs in a scene.</summary>
public sealed class TweenRunner
{
    private readonly Scene scene;
    private readonly List<Tween?> running = [];

    internal TweenRunner(Scene scene) => this.scene = scene;

    public bool IsBusy => running.Exists(static tween => tween is { IsPlaying: true, IsCalm: false });
    public bool HasCalm => running.Exists(static tween => tween is { IsPlaying: true, IsCalm: true });

    internal void Add(Tween tween) => running.Add(tween);

    internal void Remove(Tween tween)
    {
        // Nearly always the one made last: it was written as an argument.
        var index = running.LastIndexOf(tween);
        if (index >= 0)
            running[index] = null;
    }

    internal void Advance()
    {
        for (int i = 0, count = running.Count; i < count; i++)
        {
            var tween = running[i];
            if (tween is null || tween.HasEnded)
                continue;
            // The frame in which it was made lies before it: what it covers has passed.
            var seconds = tween.StartedIn == scene.Frame ? 0 : tween.IsUnscaled ? scene.UnscaledDeltaTime : scene.DeltaTime;
            if (tween.IsCalm)
            {
                tween.Owed += seconds;
                if (!scene.IsBeat)
                    continue;
                (seconds, tween.Owed) = (tween.Owed, 0);
            }
            try
            {
                tween.Advance(seconds);
            }
            catch (Exception fault) when (!scene.Log.FaultsAreThrown)
            {
                tween.Kill();
                scene.Log.Error(fault.ToString());
            }
        }
        running.RemoveAll(static tween => tween is null || tween.HasEnded);
    }

    /// <summary>Stops all movements where they are and tells how many ran.</summary>
    public int KillAll()
    {
        var count = 0;
        foreach (var tween in running)
        {
            if (tween is null || tween.HasEnded)
                continue;
            count++;
            tween.Kill();
        }
        return count;
    }
}
