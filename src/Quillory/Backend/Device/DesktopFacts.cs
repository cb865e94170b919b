/*
 * Answers the device questions for a desktop machine from the .NET runtime, the assembly and the
 * data folder. Graphics memory and volume are null here, so callers need their own fallback.
 */
using Quillory.Engine.Files;

namespace Quillory.Backend;

public sealed class DesktopFacts : IDeviceFacts
{
    // Beside the settings, not in them: those are emptied when the user logs out.
    private const string IdFile = "device-id";

    private readonly DataFolder folder;
    private readonly LastingText id;

    public DesktopFacts(DataFolder folder, bool isDevelopmentBuild = false)
    {
        this.folder = folder;
        IsDevelopmentBuild = isDevelopmentBuild;
        id = new LastingText(folder, IdFile, () => Guid.NewGuid().ToString("N"));
    }

    public string AppVersion { get; } = typeof(DesktopFacts).Assembly.GetName().Version!.ToString(3);
    public string UniqueId => id.Value;
    public DeviceKind Kind => DeviceKind.Desktop;
    public bool IsDevelopmentBuild { get; }
    public int? GraphicsMemoryMB => null;
    /// <summary>
    /// Shifting by 20 bits turns bytes into whole megabytes: 8589934592 gives 8192.
    /// </summary>
    public int SystemMemoryMB => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);
    public float? SystemVolume => null;
    public long? FreeBytes
    {
        get
        {
            // On a full disk not even the folder may be there.
            var place = new DirectoryInfo(folder.Root);
            // Climbs to the nearest folder that exists and stops at the root, which has no parent.
            while (place is { Exists: false, Parent: { } parent })
                place = parent;
            return new DriveInfo(place.FullName).AvailableFreeSpace;
        }
    }
#pragma warning disable RS0030 // This is where the others ask for the date.
    public DateTime Now => DateTime.Now;
#pragma warning restore RS0030
}
