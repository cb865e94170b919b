namespace Quillory.Shell.Start;

/// <summary>A model with work to do at start-up. It reports through one of the callbacks, at once or later.</summary>
public interface IModel
{
    void Init(Action<IModel> OnInitCompleted, Action<IModel, string> OnInitFailed);
}
