/*
 * Reads the system memory from the scene's device facts and compares it with a minimum.
 */
using Quillory.Engine.Scenes;

namespace Quillory.Backend;

public static class MemoryInfo
{
    public const float memoryThresholdGB = 2.4f;

    public static float GetMemorySizeGB()
    {
        var size = Scene.Current.Get<IDeviceFacts>().SystemMemoryMB / 1024f;
        Scene.Current.Log.Information(FormattableString.Invariant($"System memory is {size} GB"));
        return size;
    }

    /// <summary>
    /// 2457 MB is about 2.399 GB and counts as below; 2458 MB doesn't.
    /// </summary>
    public static bool IsBelowMinimum() => GetMemorySizeGB() <= memoryThresholdGB;
}
