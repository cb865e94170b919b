namespace Quillory.Engine.Files;

/// <summary>Does slow work beside the frames and hands the outcome back to the scene's queue.</summary>
/// <remarks>On the spot, the work is done within the call: a test then gets its answer in the same frame every time.</remarks>
public sealed class Worker(Action<Action> post, bool onTheSpot = false)
{
    /// <param name="work">Runs on another thread: it must touch nothing of the scene.</param>
    /// <param name="done">Runs in the scene. Not called when <paramref name="work"/> throws: the exception reaches the scene instead.</param>
    public void Run<T>(Func<T> work, Action<T> done)
    {
        if (onTheSpot)
            Do(work, done);
        else
            Task.Run(() => Do(work, done));
    }

    private void Do<T>(Func<T> work, Action<T> done)
    {
        try
        {
            var result = work();
            post(() => done(result));
        }
        catch (Exception e)
        {
            var thrown = System.Runtime.ExceptionServices.ExceptionDispatchInfo.Capture(e);
            post(thrown.Throw);
        }
    }
}
