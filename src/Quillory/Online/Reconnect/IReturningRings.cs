using Quillory.Data;

namespace Quillory.Online;

public interface IReturningRings
{
    /// <param name="hostState">The ring question's screen.</param>
    void SetRingData(SyncData syncData, string hostState, Action onSuccess);
}
