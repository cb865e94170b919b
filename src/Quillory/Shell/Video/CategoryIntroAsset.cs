using Quillory.Data;

namespace Quillory.Shell;

/// <summary>The intros of the categories. One entry each is tagged "RANDOM", "RING", "FINALROUND" and "OTHER".</summary>
public sealed class CategoryIntroAsset
{
    public const string Random = "RANDOM";
    public const string Ring = "RING";
    public const string FinalRound = "FINALROUND";
    /// <summary>For categories without an intro of their own.</summary>
    public const string Other = "OTHER";

    public List<CategoryIntroData> CategoryIntro = [];

    public CategoryIntroData? Find(string videoTag, int categoryId) => videoTag is Random or Ring or FinalRound
        ? CategoryIntro.Find(intro => intro.Tag == videoTag)
        : CategoryIntro.Find(intro => intro.id == categoryId) ?? CategoryIntro.Find(intro => intro.Tag == Other);
}
