/*
 * Decides once, in Init, whether the device is strong; until then IsStrongDevice is false.
 */
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Backend;

/// <summary>Whether the device can show the richer effects.</summary>
public sealed class DeviceCapabilitiesModel(IDeviceFacts device) : SceneObject, IModel
{
    // Megabytes of graphics memory.
    public int minIosVRAM = 1536;
    public int minWindowsVRAM = 2048;
    public bool forceWeakDeviceInEditor;
    private bool isStrongDevice;

    /// <summary>
    /// The force switch counts in development builds only.
    /// </summary>
    public bool IsStrongDevice => isStrongDevice && !(device.IsDevelopmentBuild && forceWeakDeviceInEditor);

    public void Init(Action<IModel> onCompleted, Action<IModel, string> onFailed)
    {
        Scene.Log.Information($"Device VRAM = {device.GraphicsMemoryMB}");
        // Development builds skip the check. A desktop with unknown memory goes by whether the GPU
        // draws; on iOS, null compares as false and means weak.
        isStrongDevice = device.IsDevelopmentBuild || device.Kind switch
        {
            DeviceKind.Desktop => device.GraphicsMemoryMB is { } memory ? memory >= minWindowsVRAM : Scene.Platform.IsDrawnByGpu,
            DeviceKind.Ios => device.GraphicsMemoryMB >= minIosVRAM,
            DeviceKind.Other => false,
        };
        onCompleted(this);
    }
}
