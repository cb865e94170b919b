namespace Quillory.Engine.Files;

/// <summary>Writes and deletes texts in the data folder beside the frames, one after the other as it was told.</summary>
/// <remarks>
/// Whoever reads through this gets what was written last, whether it has reached the disk or not: a game goes on with a full one.
/// A crash can lose the last files told, never a part of one, and never an earlier one.
/// </remarks>
/// <param name="post">Takes failures to the scene. Without it everything is done within the call.</param>
public sealed class FileWriter(DataFolder folder, Action<Action>? post = null) : IDisposable
{
    private readonly Dictionary<string, Change> waiting = [];
    private Task last = Task.CompletedTask;

    public void Write(string relativePath, string text, Action<Exception> onFailed) =>
        Do(new Change(relativePath, text), onFailed);

    /// <inheritdoc cref="DataFolder.Delete"/>
    public void Delete(string relativePath, Action<Exception> onFailed) => Do(new Change(relativePath, null), onFailed);

    /// <inheritdoc cref="DataFolder.DeleteFolder"/>
    public void DeleteFolder(string relativePath)
    {
        Finish();
        var path = folder.PathOf(relativePath) + Path.DirectorySeparatorChar;
        lock (waiting)
            foreach (var file in waiting.Keys.Where(file => file.StartsWith(path, StringComparison.Ordinal)).ToList())
                waiting.Remove(file);
        folder.DeleteFolder(relativePath);
    }

    public bool Has(string relativePath) => Waiting(relativePath) is { } change ? change.Text is not null : folder.Has(relativePath);

    public string ReadText(string relativePath) => Waiting(relativePath) is { } change
        ? change.Text ?? throw new FileNotFoundException($"There is no {relativePath}.")
        : folder.ReadText(relativePath);

    /// <summary>Waits until all is on the disk.</summary>
    public void Finish() => last.Wait();

    public void Dispose() => Finish();

    private Change? Waiting(string relativePath)
    {
        lock (waiting)
            return waiting.GetValueOrDefault(folder.PathOf(relativePath));
    }

    private void Do(Change change, Action<Exception> onFailed)
    {
        lock (waiting)
            waiting[folder.PathOf(change.RelativePath)] = change;
        if (post is null)
            Try(change, onFailed);
        else
            last = last.ContinueWith(_ => Try(change, fault => post(() => onFailed(fault))), TaskScheduler.Default);
    }

    private void Try(Change change, Action<Exception> onFailed)
    {
        try
        {
            if (change.Text is { } text)
                folder.Write(change.RelativePath, text);
            else
                folder.Delete(change.RelativePath);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            onFailed(fault);
            return;
        }
        var path = folder.PathOf(change.RelativePath);
        lock (waiting)
            if (waiting.GetValueOrDefault(path) == change)
                waiting.Remove(path);
    }

    // Compared by itself: the same text may be on its way twice.
    private sealed class Change(string relativePath, string? text)
    {
        public string RelativePath => relativePath;
        public string? Text => text;
    }
}
