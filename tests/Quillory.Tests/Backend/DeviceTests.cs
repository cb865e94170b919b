using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Tests.Files;

namespace Quillory.Tests.Backend;

public sealed class DeviceTests : IDisposable
{
    private readonly TestBackend backend = new();

    public void Dispose() => backend.Dispose();

    [Theory]
    [InlineData("2.9.1", "3.0.0", "Major upgrade 2.9.1 - 3.0.0", "true")]
    [InlineData("2.9.1", "4.0", "Major upgrade 2.9.1 - 4.0", "")]
    [InlineData("3.1.5", "3.2", "Minor upgrade 3.1.5 - 3.2", "")]
    [InlineData("3.1", "3.1.2", "Build upgrade 3.1 - 3.1.2", "")]
    [InlineData("3.1.2", "3.1.2.1", "Revision upgrade 3.1.2 - 3.1.2.1", "")]
    [InlineData("3.2.0", "3.1.0", "Same version 3.1.0", "")]
    [InlineData("", "3.1.0", "Fresh install 3.1.0", "")]
    public void The_version_is_compared_with_the_last_run(string before, string now, string line, string forceRegister)
    {
        backend.Settings.Set(Constants.VERSION, before);
        backend.Device.AppVersion = now;
        new VersionModel(backend.Settings, backend.Device).Init(_ => { }, (_, _) => { });
        Assert.Contains($"[VersionInfo] {line}", backend.Log);
        Assert.Equal((now, forceRegister), (backend.Settings.GetText(Constants.VERSION), backend.Settings.GetText(Constants.FORCE_REGISTER)));
    }

    [Theory]
    [InlineData(DeviceKind.Desktop, 2047, false, false)]
    [InlineData(DeviceKind.Desktop, 2048, false, true)]
    [InlineData(DeviceKind.Ios, 1536, false, true)]
    [InlineData(DeviceKind.Other, 9999, false, false)]
    [InlineData(DeviceKind.Other, 0, true, true)]
    public void Graphics_memory_makes_a_device_strong(DeviceKind kind, int memory, bool isDevelopment, bool isStrong)
    {
        var model = new DeviceCapabilitiesModel(new TestFacts { Kind = kind, GraphicsMemoryMB = memory, IsDevelopmentBuild = isDevelopment });
        model.Init(_ => { }, (_, _) => { });
        Assert.Equal(isStrong, model.IsStrongDevice);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void This_machine_is_strong_when_it_draws_with_a_graphics_card(bool hasCard)
    {
        ((QuietPlatform)backend.Scene.Platform).IsDrawnByGpu = hasCard;
        var model = new DeviceCapabilitiesModel(new DesktopFacts(new DataFolder(backend.Folder)));
        model.Init(_ => { }, (_, _) => { });
        Assert.Equal(hasCard, model.IsStrongDevice);
    }

    [Fact]
    public void Memory_and_space_have_their_limits()
    {
        backend.Device.SystemMemoryMB = 2457;
        Assert.True(MemoryInfo.IsBelowMinimum());
        backend.Device.SystemMemoryMB = 2458;
        Assert.False(MemoryInfo.IsBelowMinimum());

        var native = new NativeUtilsWrapper();
        Assert.Equal((1, -1), (native.GetVolumeLevel(), native.GetFreeSpaceMB()));
        native.Setup();
        (backend.Device.SystemVolume, backend.Device.FreeBytes) = (0.25f, 5_000_000);
        Assert.Equal((0.25f, 4), (native.GetVolumeLevel(), native.GetFreeSpaceMB()));
    }

    [Fact]
    public void Each_data_folder_is_a_device_of_its_own()
    {
        using var other = new TemporaryFolder();
        string Id(string folder) => new DesktopFacts(new DataFolder(folder)).UniqueId;
        Assert.Equal(Id(backend.Folder), Id(backend.Folder));
        Assert.NotEqual(Id(backend.Folder), Id(other.Path));
    }
}
