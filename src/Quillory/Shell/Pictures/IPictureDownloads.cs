namespace Quillory.Shell;

/// <summary>Where pictures of the storage host come from.</summary>
public interface IPictureDownloads
{
    /// <summary>The file at the address. Throws when there is none or the host can't be reached.</summary>
    Task<byte[]> Get(string address, CancellationToken cancellation);
}
