/*
 * Checks how the initializer reports that its models are ready, using models whose Init is a
 * delegate, so the test picks when each completes or fails.
 */
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Tests.Shell;

public sealed class ModelsInitializerTests
{
    private sealed class Model(Action<Model, Action<IModel>, Action<IModel, string>> init) : IModel
    {
        public void Init(Action<IModel> onCompleted, Action<IModel, string> onFailed) => init(this, onCompleted, onFailed);
    }

    [Fact]
    public void The_last_completion_is_announced_and_a_failed_model_holds_it_back()
    {
        using var scene = new Scene();
        using var running = scene.Enter();
        Action finishLater = () => { };
        var ready = new Model((model, completed, _) => completed(model));
        var failsFirst = new Model((model, completed, failed) =>
        {
            // A failure doesn't count as an end: nothing is announced although the other model is
            // done, until this one completes after all.
            failed(model, "no data");
            finishLater = () => completed(model);
        });
        var initializer = new ModelsInitializer(failsFirst, ready);
        var announced = new List<bool>();
        initializer.OnModelsInitializationComplete += () => announced.Add(initializer.AllModelsInitialized);

        initializer.InitializeModels();
        Assert.Empty(announced);
        finishLater();
        // Announced once, and before the flag turns: a handler that reads AllModelsInitialized
        // still sees false.
        Assert.Equal([false], announced);
        Assert.True(initializer.AllModelsInitialized);
    }
}
