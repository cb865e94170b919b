/*
 * Serves the categories and question banks of a region's edition, together with the account's
 * history from AskedQuestions. The banks are the same for every account and are serialised once,
 * while the history is queried anew for each reply.
 */
using System.Collections.Concurrent;
using System.Globalization;
using Newtonsoft.Json.Linq;
using Quillory.Data;
using Quillory.Services.Content;

namespace Quillory.Services.Backend;

/// <summary>Categories and questions, with what the account has already seen of them.</summary>
internal sealed class Catalogue(ContentLibrary library, AskedQuestions asked)
{
    /// <summary>
    /// Holds finished JSON by edition and category, with AskedQuestions.FinalRound as the category
    /// of the final round. Nothing is removed while this object lives.
    /// </summary>
    private readonly ConcurrentDictionary<(Edition, int), string> banks = new();

    public Reply All(int account, RegionRequest request)
    {
        var edition = library.For(request.Region);
        // One set for all categories saves a query for each, and a question heard in one category
        // also counts in another that holds it.
        var known = asked.Of(account);
        var catalogue = JObject.FromObject(edition.Catalog);
        foreach (var category in catalogue["Items"]!.Select(item => item["data"]!))
            category["PercentageUsed"] = PercentageOf(edition.QuestionsOf((int)category["id"]!), known);
        return new Reply { ["data"] = catalogue, ["tags"] = edition.Tags };
    }

    public Reply Questions(int account, QuestionsRequest request)
    {
        var edition = library.For(request.Region);
        if (edition.QuestionsOf(request.CategoryId) is not { Count: > 0 } questions)
            throw new Refusal("This category isn't there any more.");
        return Bank(account, edition, request.CategoryId, questions);
    }

    public Reply FinalRound(int account, RegionRequest request)
    {
        var edition = library.For(request.Region);
        return Bank(account, edition, AskedQuestions.FinalRound, edition.FinalRound);
    }

    /// <summary>
    /// Category 0 equals AskedQuestions.FinalRound, so it resets the final round.
    /// </summary>
    public Reply Reset(int account, QuestionsRequest request)
    {
        asked.Forget(account, request.CategoryId);
        return new Reply { ["data"] = "All questions are new again." };
    }

    /// <summary>Every category comes with the game: no package is sold.</summary>
    public Reply Packages(int account, NoRequest _) => new() { ["data"] = new { packages = Array.Empty<object>() } };

    /// <summary>
    /// JRaw puts the stored JSON into the reply as it is. The asked ids stay outside of it because
    /// they differ by account; the longest-ago one comes first.
    /// </summary>
    private Reply Bank(int account, Edition edition, int category, IReadOnlyList<QuestionData> questions) => new()
    {
        ["data"] = new JRaw(banks.GetOrAdd((edition, category), _ => Serialization.SerializeObject(questions))),
        ["askedQuestionslist"] = string.Join(',', asked.Of(account, category)),
    };

    /// <summary>
    /// Ring questions count on neither side. The division rounds down: 7 seen of 40 give 700 / 40,
    /// thus "17%". Without ordinary questions it is "0%".
    /// </summary>
    private static string PercentageOf(IReadOnlyList<QuestionData> questions, HashSet<int> known)
    {
        var ordinary = questions.Count(question => !question.IsRingQuestion);
        var seen = questions.Count(question => !question.IsRingQuestion && known.Contains(question.QuestionMasterID));
        return string.Create(CultureInfo.InvariantCulture, $"{(ordinary == 0 ? 0 : 100 * seen / ordinary)}%");
    }
}
