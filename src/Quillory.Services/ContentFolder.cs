namespace Quillory.Services;

/// <summary>The folder that people edit: questions, media, settings and pages.</summary>
public sealed record ContentFolder(string Root)
{
    public string Media => Path.Join(Root, "media");
    public string PathOf(params ReadOnlySpan<string?> names) => Path.Join([Root, .. names]);

    /// <summary>The folder beside the program, or the repository's when the program was built in one.</summary>
    public static string Find()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
            if (File.Exists(Path.Join(folder.FullName, "content", "groups.txt")))
                return Path.Join(folder.FullName, "content");
        throw new DirectoryNotFoundException("There is no folder \"content\" beside the services: name one with --content.");
    }
}
