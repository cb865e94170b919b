using System.Security.Cryptography;
using Quillory.Data;

namespace Quillory.Services.Content;

/// <summary>Everything the game asks and shows in its catalogue, read from the folder "content".</summary>
public sealed class ContentLibrary
{
    private const string FinalRoundFile = "final-round.txt";
    private const string GroupsFile = "groups.txt";
    /// <summary>Every third question or so comes with a picture, a sound or a clip, while there are any left.</summary>
    private const float MediaChance = 0.35f;

    private readonly Dictionary<int, List<QuestionData>> questions = [];
    private readonly List<Entry> entries = [];

    private ContentLibrary(string folder) => MediaFolder = Path.Combine(folder, "media");

    /// <summary>What the storage host serves: the questions' media paths are relative to it.</summary>
    public string MediaFolder { get; }
    public Catalog Catalog { get; } = new();
    public List<CategoryTag> Tags { get; } = [];
    public List<QuestionData> FinalRound { get; } = [];
    internal IReadOnlyList<Entry> Entries => entries;

    /// <summary>The questions of a category, ring questions included; none for an unknown id.</summary>
    public IReadOnlyList<QuestionData> QuestionsOf(int categoryId) => questions.GetValueOrDefault(categoryId) ?? [];

    /// <exception cref="ContentException">A file holds mistakes.</exception>
    public static ContentLibrary Load(string folder)
    {
        var library = new ContentLibrary(folder);
        var mistakes = new List<string>();
        foreach (var path in Directory.EnumerateFiles(folder, "*.txt").Order(StringComparer.Ordinal))
        {
            switch (Path.GetFileName(path))
            {
                case GroupsFile or MultiPackFile.Name: break;
                case FinalRoundFile: library.AddFinalRound(QuestionFile.Read(path, mistakes, answerCount: 2)); break;
                case "pitfall.txt": library.AddCategory(QuestionFile.Read(path, mistakes, answerCount: 2), mistakes); break;
                default: library.AddCategory(QuestionFile.Read(path, mistakes), mistakes); break;
            }
        }
        var byFile = library.Catalog.Items.ToDictionary(item => Path.GetFileNameWithoutExtension(item.Data!.ButtonImagePath!), item => item.Data!);
        library.AddGroups(Path.Combine(folder, GroupsFile), byFile, mistakes);
        library.AddMultiPacks(Path.Combine(folder, MultiPackFile.Name), byFile, mistakes);
        library.FindMissingMedia(mistakes);
        return mistakes.Count == 0 ? library : throw new ContentException(mistakes);
    }

    private void AddFinalRound(QuestionFile file)
    {
        entries.AddRange(file.Entries);
        FinalRound.AddRange(file.Entries.Select(entry => entry.Data));
    }

    private void AddCategory(QuestionFile file, List<string> mistakes)
    {
        var picture = Path.GetFileNameWithoutExtension(file.Name);
        var category = new CategoryData
        {
            Category = file.Title,
            Id = file.Number("id"),
            Description = file.Text("description"),
            CreatedDate = file.Date("created"),
            Type = file.OptionalText("core") == "yes" ? 1 : 0,
            Status = 1,
            IconImagePath = $"categories/{picture}-icon.png",
            ButtonImagePath = $"categories/{picture}.png",
            HighestPriorityChance = MediaChance,
            LowerPriorityDepth = 1,
            CategorySequence = file.OptionalText("sequence"),
            IsHidden = file.OptionalText("hidden") == "yes",
        };
        var ordinary = file.Entries.Select(entry => entry.Data).Where(question => !question.IsRingQuestion).ToList();
        category.QuestionsCount = category.GeneralQuestion = ordinary.Count;
        category.AgeList = [.. new[] { 1, 2, 3 }.Where(age => ordinary.Exists(question => question.IsAgeSuitable(age)))];
        category.ImageTimeStamp = StampOf(category.ButtonImagePath);
        AddPictures(category, ordinary);
        foreach (var entry in file.Entries)
        {
            entry.Data.CategoryID = category.Id;
            entry.Data.CreatedDate = category.CreatedDate;
        }

        if (!questions.TryAdd(category.Id, [.. file.Entries.Select(entry => entry.Data)]))
            mistakes.Add($"{file.Name}:1: another file has the id {category.Id}, too");
        entries.AddRange(file.Entries);
        Catalog.Items.Add(new Item { Id = $"category_{category.Category}", ItemType = "category", Data = category });
    }

    /// <summary>Each line names a group of the catalogue and, after a colon, the files of its categories in their order.</summary>
    private void AddGroups(string path, Dictionary<string, CategoryData> ids, List<string> mistakes)
    {
        var number = 0;
        foreach (var line in File.ReadLines(path))
        {
            number++;
            if (line.Length == 0 || line.StartsWith("//")) continue;
            var colon = line.IndexOf(':');
            var names = line[(colon + 1)..].Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
            var unknown = names.Where(name => !ids.ContainsKey(name)).ToList();
            if (colon < 1 || unknown.Count > 0)
            {
                mistakes.Add($"{GroupsFile}:{number}: expected \"Group: pub-quiz, …\" with the names of files; unknown: {string.Join(", ", unknown)}");
                continue;
            }
            var group = new CategoryTag { TagName = line[..colon].Trim(), Order = Tags.Count + 1, CategoryIdString = string.Join(",", names.Select(name => ids[name].Id)) };
            Tags.Add(group);
            foreach (var name in names) ids[name].Tag ??= group.TagName;
        }
    }

    private void AddMultiPacks(string path, Dictionary<string, CategoryData> categories, List<string> mistakes)
    {
        if (!File.Exists(path)) return;
        foreach (var pack in MultiPackFile.Read(path, categories, mistakes))
        {
            if (pack.ButtonImagePath is { } picture && (pack.ImageTimeStamp = StampOf(picture)) is null)
                mistakes.Add($"{MultiPackFile.Name}: {pack.Package}: there is no file media/{picture}");
            Catalog.Packages.Add(new MultiPackItem { Id = $"package_{pack.Package}", ItemType = "package", Data = pack });
        }
    }

    /// <summary>A taste of the category, for who wants to know more about it.</summary>
    private static void AddPictures(CategoryData category, List<QuestionData> questions)
    {
        var pictures = questions.Where(question => question.IsImageType()).Select(question => question.GetMediaPath()).Distinct().Take(5).ToList();
        (category.Image1, category.Image2, category.Image3, category.Image4, category.Image5) =
            (pictures.ElementAtOrDefault(0), pictures.ElementAtOrDefault(1), pictures.ElementAtOrDefault(2), pictures.ElementAtOrDefault(3), pictures.ElementAtOrDefault(4));
    }

    private void FindMissingMedia(List<string> mistakes)
    {
        foreach (var entry in entries.Where(entry => !entry.Data.IsTextType()))
            if (!File.Exists(Path.Combine(MediaFolder, entry.Data.GetMediaPath()!)))
                mistakes.Add($"{entry.Place}: there is no file media/{entry.Data.GetMediaPath()}");
        foreach (var category in Catalog.Items.Select(item => item.Data!))
            foreach (var path in new[] { category.ButtonImagePath!, category.IconImagePath! }.Where(path => !File.Exists(Path.Combine(MediaFolder, path))))
                mistakes.Add($"{category.Category}: there is no file media/{path}");
    }

    /// <summary>Changes when the picture does, so that devices fetch it anew.</summary>
    private string? StampOf(string mediaPath)
    {
        var path = Path.Combine(MediaFolder, mediaPath);
        return File.Exists(path) ? Convert.ToHexStringLower(SHA256.HashData(File.ReadAllBytes(path)))[..12] : null;
    }
}
