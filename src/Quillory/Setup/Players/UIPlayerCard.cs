/*
 * Fills the statistics card for a player: one large face, the age group as remark, and the
 * player's own statistics.
 */
using Quillory.Data;
using Quillory.Engine.Nodes;
using SkiaSharp;

namespace Quillory.Setup;

/// <summary>A saved player on the players screen.</summary>
public sealed class UIPlayerCard : StatisticsCard<PlayerData>
{
    private readonly PlayerFace playerImage;

    /// <summary>
    /// Picture already exists here, because the base constructor runs first.
    /// </summary>
    public UIPlayerCard() => playerImage = Picture.Add(new PlayerFace(272).At(0.5f, 0));

    protected override SKColor BackgroundWithoutMedal => Plain;
    protected override PlayerStatsData? StatisticsOf(PlayerData side) => side.PlayerStatsData;

    protected override void ShowFaces(PlayerData side)
    {
        playerImage.Load(side.ProfilePicturePath);
        Remark.Term = SideCard.TermOf(side.Age);
    }
}
