using System.Collections.Concurrent;
using System.Security.Cryptography;
using Microsoft.Extensions.FileProviders;
using Microsoft.Net.Http.Headers;

namespace Quillory.Services.Storage;

/// <summary>A file's tag is the hash of its content, so a device keeps its copy even when the file was written anew.</summary>
internal sealed class EntityTags
{
    private readonly ConcurrentDictionary<string, (DateTimeOffset Modified, long Length, EntityTagHeaderValue Tag)> known = new();

    public EntityTagHeaderValue Of(IFileInfo file)
    {
        if (known.TryGetValue(file.PhysicalPath!, out var entry) && entry.Modified == file.LastModified && entry.Length == file.Length)
            return entry.Tag;
        using var content = file.CreateReadStream();
        var tag = new EntityTagHeaderValue($"\"{Convert.ToHexStringLower(SHA256.HashData(content))[..32]}\"");
        known[file.PhysicalPath!] = (file.LastModified, file.Length, tag);
        return tag;
    }
}
