namespace Quillory.Engine.Files;

/// <summary>A text that is made up once and is the same in every later run.</summary>
/// <remarks>A disk that is full doesn't matter at first: each look at the value tries to keep it until that succeeds.</remarks>
public sealed class LastingText
{
    private readonly DataFolder folder;
    private readonly string file;
    private readonly string value;
    private bool isKept;

    /// <param name="shortest">A kept text with fewer characters is damaged.</param>
    public LastingText(DataFolder folder, string file, Func<string> make, int shortest = 1)
    {
        (this.folder, this.file) = (folder, file);
        value = Read();
        isKept = value.Length >= shortest;
        if (!isKept)
            value = make();
    }

    public string Value
    {
        get
        {
            if (!isKept)
                Keep();
            return value;
        }
    }

    private string Read()
    {
        try
        {
            var text = folder.Has(file) ? folder.ReadText(file).Trim() : "";
            // It travels in the headers of requests, which take nothing else: a damaged one would never arrive.
            return text.All(letter => letter is >= ' ' and <= '~') ? text : "";
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            // The game must open all the same.
            return "";
        }
    }

    private void Keep()
    {
        try
        {
            folder.Write(file, value);
            isKept = true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            // The home tells the player that the storage is full.
        }
    }
}
