using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>All in which players and teams differ where the sides of a game are chosen, except how their cards look.</summary>
public abstract class SideKind<T> : SceneObject where T : class, ISavedSide
{
    protected GameSetupModel Model => Scene.Get<GameSetupModel>();
    protected GameSetupController Setup => Scene.Get<GameSetupController>();
    protected PlayersController Saved => Scene.Get<PlayersController>();

    // The screen

    public abstract string TitleTerm { get; }
    public abstract string AddTerm { get; }
    public abstract string AddIcon { get; }

    /// <summary>Height of the row of cards in all but the widest windows.</summary>
    public abstract float LowRow { get; }

    public abstract void Load(Action<List<T>> onSides, Action<AlertData> onError);
    public abstract bool IsLongNameNew(List<T> sides);

    // The saved sides

    /// <summary>Makes the editor's current one a new one.</summary>
    public abstract void CreateNew();

    /// <summary>Makes it the editor's current one; the screen hears of it and opens the editor.</summary>
    public abstract void Edit(T side);

    /// <summary>The term of what keeps the side out of a game; none when it can play.</summary>
    public virtual string? ObstacleOf(T side) => null;

    // The chosen sides

    public abstract int ChosenSides { get; }
    public abstract bool IsSomeoneWithoutGenius { get; }

    /// <summary>The same side as the setup holds it; none when it isn't chosen.</summary>
    public abstract T? FindChosen(T side);

    public abstract void Select(T side);
    public abstract void Deselect(T side);
    public abstract void Update(T side);
    public abstract void Reset();

    /// <summary>Makes them the sides of the game once all have a genius.</summary>
    public abstract void Verify(Action onComplete, Action<AlertData> onFailed);
}
