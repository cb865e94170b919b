using System.IO.Compression;
using Microsoft.Extensions.FileProviders;
using Quillory.Engine.Files;
using Quillory.Services.Hosting;
using Quillory.Services.Tokens;

namespace Quillory.Services.Backend;

/// <summary>The photos of the players: they come as JPEG, packed with gzip and written in Base64, and lie in the services' data folder.</summary>
internal sealed class PlayerPictures(ServicesFolder data)
{
    /// <summary>Where they stand at the storage host.</summary>
    public const string Path = "players/";
    public const string Type = "image/jpeg";
    public const int Largest = 8 << 20;

    private readonly string folder = data.FolderOf("pictures");
    private readonly PhysicalFileProvider files = new(data.FolderOf("pictures"));

    /// <summary>The storage path of the new picture; nobody can guess it.</summary>
    public string Keep(string packed)
    {
        var picture = Unpack(packed);
        var name = Secrets.New(16) + ".jpg";
        WholeFile.Write(System.IO.Path.Join(folder, name), picture);
        return Path + name;
    }

    public void Forget(string? path)
    {
        if (path?.StartsWith(Path, StringComparison.Ordinal) == true)
            File.Delete(System.IO.Path.Join(folder, path[Path.Length..]));
    }

    /// <summary>The file of this name, which may not exist. No name leads out of the folder.</summary>
    public IFileInfo Find(string name) => files.GetFileInfo(name);

    public static bool IsPicture(ReadOnlySpan<byte> bytes) => bytes is [0xFF, 0xD8, 0xFF, ..];

    private static byte[] Unpack(string packed)
    {
        try
        {
            using var unpacked = new MemoryStream();
            using var gzip = new GZipStream(new MemoryStream(Convert.FromBase64String(packed)), CompressionMode.Decompress);
            var buffer = new byte[81920];
            for (int count; (count = gzip.Read(buffer)) > 0;)
            {
                unpacked.Write(buffer, 0, count);
                if (unpacked.Length > Largest)
                    throw new Refusal("The picture is too large.");
            }
            var picture = unpacked.ToArray();
            return IsPicture(picture) ? picture : throw new Refusal("The picture can't be read.");
        }
        catch (Exception e) when (e is FormatException or InvalidDataException)
        {
            throw new Refusal("The picture can't be read.");
        }
    }
}
