using Quillory.Engine.Scenes;

namespace Quillory.Shell;

/// <summary>Links that come from outside: nothing but web pages goes to the system.</summary>
public static class WebLinks
{
    /// <summary>The escaped address of a web page; null for everything else.</summary>
    public static string? AddressOf(string? text) =>
        Uri.TryCreate(text?.Trim(), UriKind.Absolute, out var address) && (address.Scheme == Uri.UriSchemeHttps || address.Scheme == Uri.UriSchemeHttp) ? address.AbsoluteUri : null;

    public static void Open(Scene scene, string? text)
    {
        if (AddressOf(text) is { } page)
            scene.Platform.OpenBrowser(page);
        else
            scene.Log.Error($"Not a web page: {text}");
    }
}
