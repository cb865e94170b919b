namespace Quillory.Online;

/// <summary>The screen through which a device returns to its game.</summary>
public interface IReconnectScreen
{
    /// <summary>Shows itself over whatever is there, and starts the return anew.</summary>
    void ForceResync();
}
