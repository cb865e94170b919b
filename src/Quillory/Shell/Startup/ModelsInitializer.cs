using Quillory.Engine.Scenes;

namespace Quillory.Shell;

/// <summary>Starts all models at once and tells when the last one is ready.</summary>
public sealed class ModelsInitializer(params IEnumerable<IModel> models) : SceneObject
{
    public event Action? OnModelsInitializationComplete;

    public List<IModel> Models { get; } = [.. models];
    public List<IModel> InitializedModels { get; private set; } = [];

    /// <summary>They hold the completion up until <see cref="InitializeFailedModels"/> brings them through.</summary>
    public List<IModel> FailedModels { get; private set; } = [];

    /// <summary>Still false while the completion is being announced.</summary>
    public bool AllModelsInitialized { get; private set; }

    public void InitializeModels()
    {
        (InitializedModels, FailedModels) = ([], []);
        Models.ForEach(Initialize);
    }

    public void InitializeFailedModels()
    {
        var failed = FailedModels;
        FailedModels = [];
        failed.ForEach(Initialize);
    }

    /// <summary>A fault in one doesn't keep the others from their start.</summary>
    private void Initialize(IModel model)
    {
        try
        {
            model.Init(OnInitCompleted, OnInitFailed);
        }
        catch (Exception fault)
        {
            // After its completion it's a fault of those who heard of it.
            if (InitializedModels.Contains(model))
                throw;
            OnInitFailed(model, fault.ToString());
        }
    }

    public void OnInitCompleted(IModel model)
    {
        InitializedModels.Add(model);
        // Some report what they do without, and are ready all the same.
        FailedModels.Remove(model);
        Scene.Log.Information($"Model initialized: {model.GetType().Name} {InitializedModels.Count} of {Models.Count}");
        CheckForInitDone();
    }

    public void OnInitFailed(IModel model, string reason)
    {
        FailedModels.Add(model);
        Scene.Log.Error($"Model failed to initialize: {model.GetType().Name}, Reason: {reason}");
        CheckForInitDone();
    }

    public void CheckForInitDone()
    {
        if (InitializedModels.Count != Models.Count)
            return;
        Scene.Log.Information("Models initialization complete");
        OnModelsInitializationComplete?.Invoke();
        AllModelsInitialized = true;
    }
}
