/*
 * Serves media files and players' photos read-only under /storage. AddStorageHost has to run
 * before the app is built, because MapStorageHost takes the shared EntityTags from its services,
 * along with the content folder, the pictures and the house rooms. A request is looked up in one
 * of two places by its prefix, and answered with the file, a photo fetched through the house, or
 * 404.
 */
using Microsoft.Extensions.FileProviders;
using Quillory.Services.Backend;
using Quillory.Services.House;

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
        // The provider lets no path out of its folder.
        var media = new PhysicalFileProvider(Path.GetFullPath(app.Services.GetRequiredService<ContentFolder>().Media));
        var pictures = app.Services.GetRequiredService<PlayerPictures>();
        var tags = app.Services.GetRequiredService<EntityTags>();
        var house = app.Services.GetRequiredService<HouseRooms>();
        app.MapMethods("/storage/{**path}", ["GET", "HEAD"], async (string? path, CancellationToken gone) =>
        {
            path ??= "";
            // A name that isn't null marks a photo and is the path without its prefix. The
            // comparison is by exact case, so another spelling is looked up among the media.
            var name = path.StartsWith(PlayerPictures.Path, StringComparison.Ordinal) ? path[PlayerPictures.Path.Length..] : null;
            var file = name is null ? media.GetFileInfo(path) : pictures.Find(name);
            // The house is asked only when the photo isn't here, which spares the wait for those
            // that are.
            if (name is not null && !file.Exists && await house.Picture(name, gone) is { } picture)
                return Results.Bytes(picture, PlayerPictures.Type);
            // The extension is checked before the tag is made, so a file of another type is never
            // hashed.
            return file is { Exists: true, PhysicalPath: { } place } && Types.TryGetValue(Path.GetExtension(place), out var type)
                ? Results.File(place, type, lastModified: file.LastModified, entityTag: tags.Of(file), enableRangeProcessing: true)
                : Results.NotFound();
        });
    }
}
