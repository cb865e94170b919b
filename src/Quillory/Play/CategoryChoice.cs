/*
 * Puts the chosen category into the running game and tells listeners. Both public ways of choosing
 * end in the private Select, which sets the flags on the category, the game and the player before
 * it raises OnCategorySelected. Choosing needs a game, since Running throws without one.
 */
using Quillory.Data;

namespace Quillory.Play;

/// <summary>The category of the turn.</summary>
internal sealed class CategoryChoice(CurrentGame game)
{
    private const string Random = "Random";

    private static readonly string[] Rings =
        [Constants.RING_YELLOW, Constants.RING_ORANGE, Constants.RING_RED, Constants.RING_PURPLE, Constants.RING_BLUE, Constants.RING_GREEN];

    public event Action<CategoryData>? OnCategorySelected;
    public event Action<CategoryData?>? OnRandomCategorySelected;
    public event Action<CategoryData, string>? OnSetAutoRingCategory;

    public void Select(CategoryData category, bool isRandom) => Select(category, isRandom, ring: null);

    /// <summary>Does nothing when there is no such ring: it would count as one more that is won.</summary>
    public void SelectRing(CategoryData category, string ringColor)
    {
        if (!Rings.Contains(ringColor))
            return;
        var ring = new Ring { Color = ringColor };
        game.Running.SelectedRing = ring;
        Select(category, isRandom: false, ring);
    }

    private void Select(CategoryData category, bool isRandom, Ring? ring)
    {
        // Both flags are written on every choice because the category object may still carry those
        // of an earlier one.
        category.IsRandom = isRandom;
        category.IsRing = ring is not null;
        game.Running.CurrentCategory = category;
        game.Running.GoToRingBonus = false;
        game.Running.Verdict?.Next = States.QuestionIntroView;
        if (game.CurrentPlayer is { } player)
        {
            (player.IsSelectedRingQuestion, player.IsMomentActiveOnBoard) = (ring is not null, false);
            // An ordinary choice leaves the player's earlier ring in place; IsSelectedRingQuestion
            // tells whether it counts for this question.
            if (ring is not null)
                (player.SelectedRing, player.SelectedRingCategoryId) = (ring, category.Id);
        }
        OnCategorySelected?.Invoke(category);
    }

    /// <summary>
    /// Listeners get null when no category is called "Random".
    /// </summary>
    public void GetRandomCategory() => OnRandomCategorySelected?.Invoke(game.Running.Categories.Find(category => category.Category == Random));
    /// <summary>
    /// Gives null without a game, unlike the methods that go through Running.
    /// </summary>
    public CategoryData? GetCategory(int categoryId) => game.Data?.Categories?.Find(category => category.Id == categoryId);
    /// <summary>
    /// Only announces the category and ring; nothing is stored until one of the Select methods is
    /// called.
    /// </summary>
    public void SetAutoRingCategory(CategoryData category, string ringColor) => OnSetAutoRingCategory?.Invoke(category, ringColor);
}
