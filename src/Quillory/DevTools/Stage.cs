using System.Reflection;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.DevTools;

/// <summary>Opens one screen alone, in one of its hard cases: for <c>./play --stage NAME</c>, the pictures and the tests.</summary>
/// <remarks>Stands on a static method that takes the scene; its name, behind that of its class without "Stages", names the stage.</remarks>
[AttributeUsage(AttributeTargets.Method)]
public sealed class StageAttribute : Attribute
{
    /// <summary>Seconds until the picture is worth taking.</summary>
    public float PictureAfter { get; init; } = 2;
}

public sealed record Stage(string Name, float PictureAfter, Action<Scene> Open)
{
    public static IReadOnlyList<Stage> All { get; } =
    [
        .. from type in typeof(Stage).Assembly.GetTypes()
           from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
           let mark = method.GetCustomAttribute<StageAttribute>()
           where mark is not null
           let name = $"{type.Name.Replace("Stages", "")}.{method.Name}"
           orderby name
           select new Stage(name, mark.PictureAfter, method.CreateDelegate<Action<Scene>>()),
    ];

    public static Stage? Find(string name) => All.FirstOrDefault(stage => stage.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    public override string ToString() => Name;
}

public static class StageExtensions
{
    /// <summary>Puts views into the scene and shows the first of them.</summary>
    public static T Show<T>(this Scene scene, T view, params ReadOnlySpan<UIView> others) where T : UIView
    {
        var storyboard = scene.Storyboard();
        storyboard.AddView(view);
        foreach (var other in others)
            storyboard.Add(other);
        storyboard.initialView = view;
        storyboard.Begin();
        return view;
    }

    /// <summary>With what may come over every screen.</summary>
    public static UIStoryboard Storyboard(this Scene scene)
    {
        if (scene.Find<UIStoryboard>() is { } known)
            return known;
        var storyboard = scene.Root.Add(new UIStoryboard());
        storyboard.AddView(new LoadingView());
        storyboard.AddView(new ToastNotificationView());
        storyboard.AddView(new ModalView());
        storyboard.AddView(new SoundSettingsOverlayView());
        return storyboard;
    }
}
