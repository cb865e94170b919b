/*
 * Builds one language's edition from its question files: the catalogue of categories and bundles,
 * the groups, the final round and the questions by category id. The constructor does all the work,
 * and its order matters. Question files come first, because groups and bundles look categories up
 * by file name and read the ids, ages and counts that AddCategory has set. The check for missing
 * media comes last, when the entries and categories it walks through are complete. Mistakes in
 * these steps are added to the caller's list rather than thrown, so one pass can report many of
 * them.
 */
using System.Security.Cryptography;
using Quillory.Data;

namespace Quillory.Services.Content;

/// <summary>Everything the game asks and shows in its catalogue, in one language.</summary>
public sealed class Edition
{
    /// <summary>
    /// ContentLibrary.Load passes over this name when it gathers the question files, since its
    /// lines follow another format.
    /// </summary>
    internal const string GroupsFile = "groups.txt";
    /// <summary>Every third question or so comes with a picture, a sound or a clip, while there are any left.</summary>
    private const float MediaChance = 0.35f;

    /// <summary>
    /// Keyed by category id. The final round belongs to no category and is not in here.
    /// </summary>
    private readonly Dictionary<int, List<QuestionData>> questions = [];
    /// <summary>
    /// Questions of all the files in reading order, final round and ring questions included. Each
    /// keeps its file and line, which FindMissingMedia needs for its messages.
    /// </summary>
    private readonly List<Entry> entries = [];

    private readonly string mediaFolder;

    /// <param name="folder">The folder "content".</param>
    /// <param name="files">Its questions, in the language of this edition.</param>
    /// <param name="names">For groups and bundles.</param>
    /// <param name="mistakes">Takes what is wrong.</param>
    internal Edition(string folder, IEnumerable<QuestionFile> files, TranslatedNames names, List<string> mistakes)
    {
        // Set before the files are read, because AddCategory already stamps pictures through
        // StampOf.
        mediaFolder = Path.Combine(folder, "media");
        foreach (var file in files)
            if (file.Name == ContentLibrary.FinalRoundFile) AddFinalRound(file);
            else AddCategory(file, mistakes);
        // A category's button picture bears the name of its question file, so
        // "categories/pub-quiz.png" gives the key "pub-quiz", the name that groups and bundles
        // use.
        var byFile = Catalog.Items.ToDictionary(item => Path.GetFileNameWithoutExtension(item.Data!.ButtonImagePath!), item => item.Data!);
        AddGroups(Path.Combine(folder, GroupsFile), byFile, names, mistakes);
        AddMultiPacks(Path.Combine(folder, MultiPackFile.Name), byFile, names, mistakes);
        FindMissingMedia(mistakes);
    }

    public Catalog Catalog { get; } = new();
    public List<CategoryTag> Tags { get; } = [];
    public List<QuestionData> FinalRound { get; } = [];
    internal IReadOnlyList<Entry> Entries => entries;

    /// <summary>Of groups and bundles.</summary>
    internal IEnumerable<(string Name, string? Description)> Names =>
        [.. Tags.Select(tag => (tag.TagName, (string?)null)), .. Catalog.Packages.Select(pack => (pack.Data!.Package, pack.Data.Description))];

    /// <summary>The questions of a category, ring questions included; none for an unknown id.</summary>
    public IReadOnlyList<QuestionData> QuestionsOf(int categoryId) => questions.GetValueOrDefault(categoryId) ?? [];

    private void AddFinalRound(QuestionFile file)
    {
        // The entries and FinalRound share the same QuestionData objects, so a change to one shows
        // in both.
        entries.AddRange(file.Entries);
        FinalRound.AddRange(file.Entries.Select(entry => entry.Data));
    }

    /// <summary>
    /// The file's id, description and creation date are required, and QuestionFile reports a
    /// missing one. The lines core, sequence and hidden may be absent; core and hidden count only
    /// when they read exactly "yes".
    /// </summary>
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
        // Counts, ages and sample pictures rest on ordinary questions alone; ring questions are
        // still stored and found through QuestionsOf.
        var ordinary = file.Entries.Select(entry => entry.Data).Where(question => !question.IsRingQuestion).ToList();
        category.QuestionsCount = category.GeneralQuestion = ordinary.Count;
        // An age group from 1 to 3 is listed as soon as one ordinary question suits it.
        category.AgeList = [.. new[] { 1, 2, 3 }.Where(age => ordinary.Exists(question => question.IsAgeSuitable(age)))];
        // Null when the picture is missing, which FindMissingMedia reports later.
        category.ImageTimeStamp = StampOf(category.ButtonImagePath);
        AddPictures(category, ordinary);
        // An edition may take in the English file where a translation is unfinished. The same
        // question objects then pass through here again and get the same id and date, as both come
        // from the same header.
        foreach (var entry in file.Entries)
        {
            entry.Data.CategoryID = category.Id;
            entry.Data.CreatedDate = category.CreatedDate;
        }

        // The first file with an id keeps its questions; a second one is reported and does not
        // replace them.
        if (!questions.TryAdd(category.Id, [.. file.Entries.Select(entry => entry.Data)]))
            mistakes.Add($"{file.Name}:1: another file has the id {category.Id}, too");
        entries.AddRange(file.Entries);
        // The item's id uses the original title, so it is the same in every language while the
        // title shown is translated.
        Catalog.Items.Add(new Item { Id = $"category_{file.Key}", ItemType = "category", Data = category });
    }

    /// <summary>Each line names a group of the catalogue and, after a colon, the files of its categories in their order.</summary>
    private void AddGroups(string path, Dictionary<string, CategoryData> ids, TranslatedNames translated, List<string> mistakes)
    {
        var number = 0;
        foreach (var line in File.ReadLines(path))
        {
            // Counted before blank lines and comments are skipped, so that messages give the true
            // line in the file.
            number++;
            if (line.Length == 0 || line.StartsWith("//")) continue;
            // Without a colon this is -1: the slice below then takes the whole line as names, and
            // the test "colon < 1" refuses it, as it does a line with nothing before the colon.
            var colon = line.IndexOf(':');
            var names = line[(colon + 1)..].Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
            var unknown = names.Where(name => !ids.ContainsKey(name)).ToList();
            if (colon < 1 || unknown.Count > 0)
            {
                mistakes.Add($"{GroupsFile}:{number}: expected \"Group: pub-quiz, …\" with the names of files; unknown: {string.Join(", ", unknown)}");
                continue;
            }
            // Order counts accepted groups from 1, so a refused line leaves no gap. Two files with
            // the ids 7 and 9 give the id string "7,9", in the order written.
            var group = new CategoryTag { TagName = translated.NameOf(line[..colon].Trim()), Order = Tags.Count + 1, CategoryIdString = string.Join(",", names.Select(name => ids[name].Id)) };
            Tags.Add(group);
            // A category that stands in several groups keeps the tag of the first.
            foreach (var name in names) ids[name].Tag ??= group.TagName;
        }
    }

    private void AddMultiPacks(string path, Dictionary<string, CategoryData> categories, TranslatedNames names, List<string> mistakes)
    {
        // Bundles are optional, whereas a missing groups file makes File.ReadLines throw.
        if (!File.Exists(path)) return;
        foreach (var pack in MultiPackFile.Read(path, categories, mistakes))
        {
            // Stamps the picture and tests the result in one go: a null stamp means that the file
            // does not exist.
            if (pack.ButtonImagePath is { } picture && (pack.ImageTimeStamp = StampOf(picture)) is null)
                mistakes.Add($"{MultiPackFile.Name}: {pack.Package}: there is no file media/{picture}");
            // The id must be made before the next statement translates the name, or it would
            // differ between languages. That statement works out both right-hand values before it
            // assigns, so both look-ups still use the untranslated name.
            Catalog.Packages.Add(new MultiPackItem { Id = $"package_{pack.Package}", ItemType = "package", Data = pack });
            (pack.Package, pack.Description) = (names.NameOf(pack.Package), names.DescriptionOf(pack.Package, pack.Description));
        }
    }

    /// <summary>A taste of the category, for who wants to know more about it.</summary>
    private static void AddPictures(CategoryData category, List<QuestionData> questions)
    {
        // A picture shared by several questions takes only one of the five places; places left
        // over become null.
        var pictures = questions.Where(question => question.IsImageType()).Select(question => question.GetMediaPath()).Distinct().Take(5).ToList();
        (category.Image1, category.Image2, category.Image3, category.Image4, category.Image5) =
            (pictures.ElementAtOrDefault(0), pictures.ElementAtOrDefault(1), pictures.ElementAtOrDefault(2), pictures.ElementAtOrDefault(3), pictures.ElementAtOrDefault(4));
    }

    private void FindMissingMedia(List<string> mistakes)
    {
        // Text questions have no media to look for. The others are checked in the order read, and
        // each message points to the question's own line.
        foreach (var entry in entries.Where(entry => !entry.Data.IsTextType()))
            if (!File.Exists(Path.Combine(mediaFolder, entry.Data.GetMediaPath()!)))
                mistakes.Add($"{entry.Place}: there is no file media/{entry.Data.GetMediaPath()}");
        // Covers the button and icon of categories only; AddMultiPacks has already looked for the
        // pictures of bundles.
        foreach (var category in Catalog.Items.Select(item => item.Data!))
            foreach (var path in new[] { category.ButtonImagePath!, category.IconImagePath! }.Where(path => !File.Exists(Path.Combine(mediaFolder, path))))
                mistakes.Add($"{category.Category}: there is no file media/{path}");
    }

    /// <summary>Changes when the picture does, so that devices fetch it anew.</summary>
    private string? StampOf(string mediaPath)
    {
        // The stamp is the first 12 hex digits of the hash of the file's bytes, so a new file date
        // or a copy with the same content leaves it as it is.
        var path = Path.Combine(mediaFolder, mediaPath);
        return File.Exists(path) ? Convert.ToHexStringLower(SHA256.HashData(File.ReadAllBytes(path)))[..12] : null;
    }
}
