namespace Quillory.Engine.Files;

/// <summary>One use of an asset: on its way, there, or failed. Whoever asked for it releases it.</summary>
public sealed class AssetHandle<T> where T : class
{
    private bool released;

    internal AssetHandle(string key) => Key = key;

    public string Key { get; }
    public bool IsDone { get; private set; }
    public T? Value { get; private set; }
    public string? Error { get; private set; }

    /// <summary>Gives the asset back. One that is still on its way is dropped when it arrives, unannounced.</summary>
    public void Release()
    {
        released = true;
        (Value as IDisposable)?.Dispose();
        Value = null;
    }

    internal void Arrive(T? value, string? error, Action<AssetHandle<T>>? done)
    {
        if (released)
        {
            (value as IDisposable)?.Dispose();
            return;
        }
        (Value, Error, IsDone) = (value, error, true);
        done?.Invoke(this);
    }
}
