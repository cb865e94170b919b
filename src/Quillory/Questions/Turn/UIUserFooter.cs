/*
 * Shows the side whose turn it is in one row: its people's pictures, the head of its genius, then
 * its name above its rings. Init fills all of it from the player, and the places are worked out at
 * the end of the frame from the width of the pictures. The turn overlay hides the side with
 * ShowSide and asks PictureOf where to fly, so Init has to come before the overlay starts.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Rings;
using Quillory.Setup;
using Quillory.Shell;

namespace Quillory.Questions;

/// <summary>Whose turn it is: the pictures of the side's people, their genius's head, the name and the rings.</summary>
public sealed class UIUserFooter : Node
{
    public const float Depth = 184;
    private const float PictureSize = 136, leftMargin = 200;

    private readonly PlayerFace[] PlayersPictures;
    private readonly Row PlayersRect;
    private readonly Node token;
    private readonly Image Character;
    private readonly Node beside;

    public UIUserFooter()
    {
        PlayersPictures = [.. Enumerable.Range(0, PlayerPictures.Most).Select(_ => new PlayerFace(PictureSize))];
        PlayersRect = Add(new Row(12, PlayersPictures) { Align = Align.Start, Stretches = false, FitsWidth = true }.Size(PictureSize, PictureSize).At(0, 0.5f));
        PlayersRect.PreferredWidth = null;
        token = Add(new Box { Colour = Palette.CardEdge, ColourBelow = Palette.Card, Radius = 86, Border = 6, BorderColour = Palette.White.WithAlpha(40) }
            .Size(172, 172).At(0, 0.5f).With(Character = new Image().Size(146, 146)));
        beside = Add(new Node(
            UserName = new Text(Fonts.Head) { Align = TextAlign.Left, MinSize = 44, MaxSize = Fonts.Head.Size, Wraps = false, Ellipsis = true, IsPlain = true }.High(92).Across(1, y: -6),
            Rings = new UIRings(62).High(62).Across(0, y: 10)));
        PreferredHeight = Depth;
    }

    public Text UserName { get; }
    public UIRings Rings { get; }

    public void Init(Player player, int targetedRings)
    {
        UpdatePlayersImage(player);
        UserName.Value = player.Name;
        // A genius without a head in the catalogue clears the picture, so that none stays from the
        // side before.
        Character.Picture = Scene.Get<GeniusesCatalogue>().GetGeniusHeadSprite(player.CharacterName) is { } head ? Scene.Get<PictureLibrary>()[head] : null;
        Rings.UpdateEarnedRings(player, targetedRings);
    }

    public void UpdatePlayersImage(Player player)
    {
        // The pictures are filled from the first on, so the first one tells whether there are any
        // at all. With no people all are hidden.
        var people = player.People();
        for (var i = 0; i < PlayerPictures.Most; i++)
        {
            PlayersPictures[i].IsShown = i < people;
            if (i < people)
                PlayersPictures[i].Load(player, i);
        }
        LayoutFix();
    }

    public void RebuildLayout() => LayoutFix();

    // The name follows the pictures, however many there are, with the genius between them.
    private void LayoutFix() => AtEndOfFrame(() =>
    {
        // Two pictures take 2 * 136 + 12 = 284, so the genius stands at 298 and the name starts at
        // 484, 14 beyond the genius's 172. Without pictures the genius stands at 0 and the name
        // starts at 200.
        var width = PlayersPictures[0].IsShown ? PlayersRect.Width : 0;
        token.X = width > 0 ? width + 14 : 0;
        beside.Fill(width + leftMargin);
    });

    /// <summary>For the turn overlay, whose own name and pictures are on their way here.</summary>
    internal void ShowSide(bool isShown)
    {
        // Only the alpha changes, so everything keeps its place and the overlay can measure its
        // way there.
        UserName.Alpha = PlayersRect.Alpha = isShown ? 1 : 0;
        // The genius is hidden only when there are no pictures, for then it is itself the place
        // that the overlay's picture flies to.
        Character.Alpha = isShown || PlayersPictures[0].IsShown ? 1 : 0;
    }

    /// <summary>
    /// A person whose picture isn't shown is led to the genius's head.
    /// </summary>
    internal Node PictureOf(int person) => PlayersPictures[person].IsShown ? PlayersPictures[person] : Character;
}
