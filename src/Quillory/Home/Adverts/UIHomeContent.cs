/*
 * Lays the advert cards out in one row and passes a tapped card's link on through OnSelected. Init
 * fills each card from its advert, decides whether it shows and then has the margins worked out
 * again.
 */
using Quillory.Data;
using Quillory.Engine.Nodes;

namespace Quillory.Home;

/// <summary>The home's adverts beside each other, as many as there are.</summary>
public sealed class UIHomeContent : Node
{
    private const float Gap = 28, WidestCard = 700;

    private readonly UIAdvertisement Banner = new(), ButtonLeft = new(), ButtonMiddle = new(), ButtonRight = new();
    private readonly Row row;

    public UIHomeContent()
    {
        row = Add(new Row(Gap, Banner, ButtonLeft, ButtonMiddle, ButtonRight));
        foreach (var card in Cards)
        {
            // The banner grows with twice the weight of the other cards.
            card.Grows(card == Banner ? 2 : 1);
            card.OnSelected += link => OnSelected?.Invoke(link);
        }
        PreferredHeight = UIAdvertisement.CardHeight;
    }

    /// <summary>
    /// Init pairs this order with the adverts by position, so both lists have to change together.
    /// </summary>
    private UIAdvertisement[] Cards => [Banner, ButtonLeft, ButtonMiddle, ButtonRight];

    public int Count => Cards.Count(card => card.IsShown);

    public event Action<string>? OnSelected;

    /// <param name="leadsSomewhere">Cards whose link the app can't follow are left out.</param>
    public void Init(AdvertisementsData data, Func<string, bool> leadsSomewhere)
    {
        foreach (var (card, advertisement) in Cards.Zip([data.Banner, data.ButtonLeft, data.ButtonMiddle, data.ButtonRight]))
        {
            card.Init(advertisement);
            // The link is tested first, so leadsSomewhere never gets a null or empty one.
            card.IsShown = (advertisement.HasTexture || advertisement.Text is { Length: > 0 }) && advertisement.Link is { Length: > 0 } && leadsSomewhere(advertisement.Link);
        }
        // The number of visible cards may have changed while the width has not.
        OnResized();
    }

    protected override void OnResized()
    {
        // A resize that comes before the constructor has assigned the row has nothing to lay out.
        if (row is null)
            return;
        // A lone card needn't be as wide as the screen.
        var room = MathF.Max(0, (Width - Count * WidestCard - (Count - 1) * Gap) / 2);
        // One card in a width of 2000 leaves (2000 - 700) / 2 = 650 on either side; four cards
        // want 2884, so there the margin is 0.
        row.Fill(room, 0, room);
    }
}
