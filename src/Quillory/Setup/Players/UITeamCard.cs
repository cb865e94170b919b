/*
 * Draws a saved team as a two-column grid of four faces above its statistics, by overriding what
 * the shared statistics card leaves open: the background, the figures and the faces.
 */
using Quillory.Data;
using Quillory.Engine.Nodes;
using SkiaSharp;

namespace Quillory.Setup;

/// <summary>A saved team on the players screen.</summary>
public sealed class UITeamCard : StatisticsCard<TeamInfoData>
{
    private const int Places = 4;
    private readonly PlayerFace[] playerImages = [.. Enumerable.Range(0, Places).Select(_ => new PlayerFace(122))];

    public UITeamCard() => Picture.Add(new Grid(2, playerImages) { Cell = new(122, 122), Gap = new(10, 10) }.Size(254, 254).At(0.5f, 0, 0, 8));

    protected override SKColor BackgroundWithoutMedal => Grey;

    /// <summary>A record of no game at all says nothing.</summary>
    protected override PlayerStatsData? StatisticsOf(TeamInfoData side) => side.TeamStatsData is { } stats && (stats.GamePlayed > 0 || stats.Wins > 0) ? stats : null;

    protected override void ShowFaces(TeamInfoData side)
    {
        // A team without a member list counts as empty, so its four places load null and fade to
        // 0.4. With two members, places 0 and 1 are opaque and 2 and 3 faded; a fifth member gets
        // no face.
        var members = side.TeamPlayers ?? [];
        for (var i = 0; i < Places; i++)
        {
            playerImages[i].Alpha = i < members.Count ? 1 : 0.4f;
            playerImages[i].Load(i < members.Count ? members[i].PlayerData?.ProfilePicturePath : null);
        }
        Remark.IsShown = false;
    }
}
