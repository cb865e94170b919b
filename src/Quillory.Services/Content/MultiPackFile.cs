/*
 * Reads bundles line by line: a line starting with "# " opens a bundle, and the "name: value"
 * lines after it fill that bundle through Set until the next one opens. Set resolves file names
 * against categories that must already have their ids, ages and question counts, so the question
 * files have to be loaded first. What is wrong goes to the caller's list, and reading goes on.
 */
using System.Globalization;
using Quillory.Data;

namespace Quillory.Services.Content;

/// <summary>The bundles of categories. content/README.md tells how they are written.</summary>
internal static class MultiPackFile
{
    public const string Name = "multipacks.txt";

    /// <param name="categories">By the names of their files.</param>
    /// <param name="mistakes">Takes what is wrong; a faulty bundle is left out.</param>
    public static List<MultiPackData> Read(string path, Dictionary<string, CategoryData> categories, List<string> mistakes)
    {
        var packs = new List<MultiPackData>();
        // The bundle being filled; null until the first heading, so a value above it is reported.
        MultiPackData? pack = null;
        foreach (var (index, raw) in File.ReadLines(path).Index())
        {
            var line = raw.Trim();
            if (line.Length == 0 || line.StartsWith("//")) continue;
            if (line.StartsWith("# ")) packs.Add(pack = new MultiPackData { Package = line[2..].Trim(), Status = 1 });
            else if (pack is null || line.Split(':', 2, StringSplitOptions.TrimEntries) is not [var key, var value] || !Set(pack, key, value, categories))
                mistakes.Add($"{Name}:{index + 1}: expected \"# NAME\", then id, description, created, picture and categories (names of files), each as \"name: value\"");
        }
        // Checked only after the last line, because the values may come in any order. Description
        // and date may be missing.
        foreach (var incomplete in packs.Where(pack => pack.Id == 0 || pack.CategoriesId is null || pack.ButtonImagePath is null))
            mistakes.Add($"{Name}: {incomplete.Package} needs an id, a picture and categories");
        return packs;
    }

    private static bool Set(MultiPackData pack, string key, string value, Dictionary<string, CategoryData> categories)
    {
        switch (key)
        {
            case "id":
                // A failed parse writes 0, so unless another id line follows, a bad number is
                // reported for its line and once more as a missing id.
                return int.TryParse(value, CultureInfo.InvariantCulture, out pack.Id);
            case "description":
                pack.Description = value;
                return true;
            case "created":
                // Reads the date as midnight UTC, whatever the time zone of the machine.
                return DateTime.TryParseExact(value, "yyyy-MM-dd", CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out pack.CreatedDate);
            case "picture":
                // "summer" becomes "packs/summer.png", a path below the media folder.
                pack.ButtonImagePath = $"packs/{value}.png";
                return true;
            case "categories":
                var names = value.Split(',', StringSplitOptions.TrimEntries);
                // One unknown name refuses the whole line before anything is assigned. An empty
                // name, as after a trailing comma, counts as unknown.
                if (!names.All(categories.ContainsKey)) return false;
                var chosen = names.Select(name => categories[name]).ToList();
                // Ids keep the order in which the line names the categories.
                pack.CategoriesId = string.Join(',', chosen.Select(category => category.Id));
                // Whoever can play one of them can play.
                pack.FinalAgeList = [.. chosen.SelectMany(category => category.GetAgeList()).Distinct().Order().Select(age => $"{age}")];
                // Adds up ordinary questions only, as QuestionsCount leaves ring questions out.
                pack.GeneralQuestionCount = chosen.Sum(category => category.QuestionsCount);
                return true;
            default:
                return false;
        }
    }
}
