namespace Quillory.Services.Hosting;

/// <summary>A file that people edit while the services run: read again when it has changed.</summary>
internal sealed class LiveFile<T>(string path, Func<string, T> read) where T : class
{
    private readonly Lock gate = new();
    private DateTime stamp;
    private T? value;

    public T Value
    {
        get
        {
            lock (gate)
            {
                var now = File.GetLastWriteTimeUtc(path);
                if (value is null || now != stamp)
                    (value, stamp) = (read(File.ReadAllText(path)), now);
                return value;
            }
        }
    }
}
