/*
 * Shows a side that came after the podiums on a small card: head, place, name, and rings or points
 * according to the type of game. The constructor builds the card empty and Init fills it.
 * WinningView keeps the cards and shows or hides them, so Init sets all that depends on the
 * player, and a card can be used again for another side.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Play;
using Quillory.Rings;
using Quillory.Shell;

namespace Quillory.Finale;

/// <summary>A side that has no podium: its place, name and score all the same.</summary>
internal sealed class RunnerUp : Node
{
    private const float HeadSize = 112, RingSize = 34;

    private readonly Image head;
    private readonly Label place;
    private readonly Text name;
    private readonly UIRings rings;
    private readonly Text points;

    public RunnerUp()
    {
        // The cards share the foot row with a key that grows by 1.5. With three cards, each gets 1
        // / 4.5 of the free width.
        Grow = 1;
        // The head ends at 12 + 112 = 124 and the texts begin at 112 + 26 = 138. Rings and points
        // lie in the same place at the bottom, of which Init shows one.
        Add(new Box { Colour = Palette.CardEdge, ColourBelow = Palette.Card, Radius = 44, Shadow = new(Palette.Shadow, 26, 12) }.With(
            head = new Image().Size(HeadSize, HeadSize).At(0, 0.5f, 12),
            new Node(
                place = new Label(Fonts.Small) { Align = TextAlign.Left, Wraps = false }.High(40).Across(1),
                name = new Text(Fonts.Label) { Align = TextAlign.Left, Wraps = false, Ellipsis = true, IsPlain = true, MinSize = 32, MaxSize = Fonts.Label.Size }.High(54).Across(0.5f, y: 2),
                rings = new UIRings(RingSize).High(RingSize).Across(0, y: 2),
                points = new Text(Fonts.Small) { Align = TextAlign.Left, Wraps = false }.High(40).Across(0)).Fill(HeadSize + 26, 14, 16, 14)));
    }

    /// <param name="position">From 1.</param>
    public void Init(Player player, GameData game, int position)
    {
        place.Term = Ranking.TermOf(position);
        name.Value = player.Name;
        // A character without a head sprite gives no picture, which also clears the one of an
        // earlier side.
        head.Picture = Scene.Get<GeniusesCatalogue>().GetGeniusHeadSprite(player.CharacterName) is { } picture ? Scene.Get<PictureLibrary>()[picture] : null;
        var isPoints = game.GameType is Game.Type.Points;
        (rings.IsShown, points.IsShown) = (!isPoints, isPoints);
        rings.UpdateEarnedRings(player, game.TargetedRings);
        points.Value = $"{player.CollectedPoints} {Scene.Get<Engine.Files.Localisation>().Text("Points")}";
    }
}
