/*
 * Serves a few fixed HTML pages at the root of the site, translated where the content folder has a
 * file for the browser's first language. RequestGuard asks the same list of names which paths may
 * come over plain HTTP.
 */
namespace Quillory.Services.Hosting;

/// <summary>The few pages for a browser: help, news, prizes.</summary>
internal static class Pages
{
    private static readonly string[] Names = ["support", "whats-new", "prizes"];

    public static bool IsPage(PathString path) => Names.Contains(path.Value?.TrimStart('/'));

    public static void MapPages(this WebApplication app)
    {
        var content = app.Services.GetRequiredService<ContentFolder>();
        foreach (var name in Names)
            app.MapMethods("/" + name, ["GET", "HEAD"], (HttpRequest request) =>
            {
                // For "de" this is support.de.html. Without a language the name becomes
                // support..html, and the plain support.html stands in.
                var translation = content.PathOf("pages", $"{name}.{LanguageOf(request)}.html");
                return Results.File(Path.GetFullPath(File.Exists(translation) ? translation : content.PathOf("pages", name + ".html")), "text/html; charset=utf-8");
            });
    }

    /// <summary>The browser's first choice, such as "de".</summary>
    private static string? LanguageOf(HttpRequest request) =>
        request.GetTypedHeaders().AcceptLanguage is [var first, ..] && first.Value.Value?.Split('-')[0] is { Length: 2 } language && language.All(char.IsAsciiLetterLower)
            ? language
            : null;
}
