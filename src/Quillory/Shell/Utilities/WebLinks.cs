using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;

namespace Quillory.Shell;

/// <summary>Links that come from outside: nothing but web pages goes to the system.</summary>
public static class WebLinks
{
    /// <summary>The escaped address of a web page; null for everything else.</summary>
    public static string? AddressOf(string? text) =>
        Uri.TryCreate(text?.Trim(), UriKind.Absolute, out var address) && (address.Scheme == Uri.UriSchemeHttps || address.Scheme == Uri.UriSchemeHttp) ? address.AbsoluteUri : null;

    /// <summary>Where there is no browser, the player gets the address.</summary>
    public static void Open(Scene scene, string? text)
    {
        if (AddressOf(text) is not { } page)
            scene.Log.Error($"Not a web page: {text}");
        else if (!scene.Platform.OpenBrowser(page))
        {
            var texts = scene.Get<Localisation>();
            scene.Get<IAlerts>().Tell(texts.Text(Constants.TERM_WARNING), texts.Text("NO_BROWSER").Replace("{page}", page), localise: false);
        }
    }
}
