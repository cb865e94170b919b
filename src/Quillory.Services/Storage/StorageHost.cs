using Microsoft.Extensions.FileProviders;
using Quillory.Services.Backend;
using Quillory.Services.Hosting;

namespace Quillory.Services.Storage;

/// <summary>Pictures, sounds, clips and documents, by their paths in content/media; the players' photos among them.</summary>
internal static class StorageHost
{
    /// <summary>Nothing else is served: sources and notes lie beside the media.</summary>
    private static readonly Dictionary<string, string> Types = new(StringComparer.OrdinalIgnoreCase)
    {
        [".png"] = "image/png", [".jpg"] = "image/jpeg", [".jpeg"] = "image/jpeg", [".webp"] = "image/webp",
        [".mp3"] = "audio/mpeg", [".wav"] = "audio/wav", [".ogg"] = "audio/ogg",
        [".mp4"] = "video/mp4", [".webm"] = "video/webm",
        [".pdf"] = "application/pdf",
    };

    public static IServiceCollection AddStorageHost(this IServiceCollection services) => services.AddSingleton<EntityTags>();

    public static void MapStorageHost(this WebApplication app)
    {
        // The providers let no path out of their folders.
        var media = new PhysicalFileProvider(Path.GetFullPath(app.Services.GetRequiredService<ContentFolder>().Media));
        var pictures = new PhysicalFileProvider(app.Services.GetRequiredService<ServicesFolder>().FolderOf("pictures"));
        var tags = app.Services.GetRequiredService<EntityTags>();
        app.MapMethods("/storage/{**path}", ["GET", "HEAD"], (string? path) =>
        {
            path ??= "";
            var file = path.StartsWith(PlayerPictures.Path, StringComparison.Ordinal)
                ? pictures.GetFileInfo(path[PlayerPictures.Path.Length..])
                : media.GetFileInfo(path);
            return file is { Exists: true, PhysicalPath: { } place } && Types.TryGetValue(Path.GetExtension(place), out var type)
                ? Results.File(place, type, lastModified: file.LastModified, entityTag: tags.Of(file), enableRangeProcessing: true)
                : Results.NotFound();
        });
    }
}
