using Quillory.Engine.Scenes;

namespace Quillory.Play;

/// <summary>Counts the seconds that the game has run, until somebody has won.</summary>
internal sealed class TimePlayed(CurrentGame game, Lifetime life)
{
    private Routine? counter;

    public void Start()
    {
        Stop();
        counter = life.Run(Count());
    }

    public void Stop() => counter?.Stop();

    private IEnumerable<Wait> Count()
    {
        while (true)
        {
            yield return Wait.Seconds(1);
            if (game.Data?.Winner is not null)
                yield break;
            if (game.Data is { } data)
                data.TimePlayed++;
        }
    }
}
