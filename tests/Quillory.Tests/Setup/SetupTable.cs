using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Online;
using Quillory.Setup;
using Quillory.Shell.Overlays;
using Quillory.Shell.Views;

namespace Quillory.Tests.Setup;

/// <summary>A device on which a game is being set up.</summary>
internal sealed class SetupTable : IDisposable
{
    private readonly TestDevice device = new();
    private readonly IDisposable running;

    public SetupTable(bool isConnected = true)
    {
        running = device.Scene.Enter();
        SetupGames.Configure(device.Scene, 2, 3, 4);
        Model = SetupModels.AddTo(device.Scene);
        Model.Init(_ => { }, (_, _) => { });
        Model.BeginGameSetup();
        if (isConnected)
            Rooms.Connect("");
    }

    public GameSetupModel Model { get; }
    public PhotonModel Rooms => device.Scene.Get<PhotonModel>();
    public SettingsStore Store => device.Scene.Get<SettingsStore>();
    public TestDevice Device => device;

    public T Show<T>(T view, params UIView[] others) where T : UIView
    {
        var storyboard = device.Scene.Root.Add(new UIStoryboard());
        storyboard.AddView(view);
        foreach (var other in others)
            storyboard.AddView(other);
        storyboard.AddView(new PopupOverlayView());
        storyboard.AddView(new LoadingView());
        storyboard.AddView(new ModalView());
        storyboard.initialView = view;
        storyboard.Begin();
        Wait(1);
        return view;
    }

    public void Wait(double seconds) => device.Scene.AdvanceBy(seconds);

    /// <summary>Touches what has the name and can be seen, as a finger does: something above it gets the touch.</summary>
    public void Tap(string name)
    {
        device.Tap(Seen(name) ?? throw new InvalidOperationException($"There is no {name}."));
        Wait(0.5);
    }

    public bool Sees(string text) => Shown().OfType<Text>().Any(shown => shown.Value == text);
    private Node? Seen(string name) => Shown().LastOrDefault(node => node.Name == name);
    private IEnumerable<Node> Shown() => device.Scene.Root.FindBelow<Node>().Where(node => node.IsShownInScene);

    public void Dispose()
    {
        running.Dispose();
        device.Dispose();
    }
}
