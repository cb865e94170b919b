using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Backend;

/// <summary>Fetches the region's configuration and holds the current one for everybody.</summary>
public sealed class GlobalConfigModel(ApiModel ApiModel) : SceneObject, IModel
{
    private GlobalConfig? current;

    /// <summary>Null until the first fetch has succeeded. Read it anew each time: a fetch replaces the whole tree.</summary>
    public static GlobalConfig? GlobalConfig => Scene.Current.Find<GlobalConfigModel>()?.current;

    public event Action? OnGlobalConfigUpdated;

    public void Init(Action<IModel> onCompleted, Action<IModel, string> onFailed) => onCompleted(this);

    public void GetGlobalConfig(int region, Action? OnSucess, Action<string>? OnFailed) =>
        ApiModel.GetGlobalConfig(new() { RegionId = region }, response =>
        {
            Replace(response.GlobalConfig!);
            OnSucess?.Invoke();
        }, error =>
        {
            Scene.Log.Error(error);
            OnFailed?.Invoke(error);
        });

    public void Replace(GlobalConfig config)
    {
        current = config;
        OnGlobalConfigUpdated?.Invoke();
    }
}
