namespace Quillory.Shell;

/// <summary>A model with work to do when the app starts.</summary>
public interface IModel
{
    /// <summary>Calls one of the two, at once or later.</summary>
    void Init(Action<IModel> onCompleted, Action<IModel, string> onFailed);
}
