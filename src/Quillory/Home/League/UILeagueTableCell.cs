/*
 * Draws one row of the league table: a crown for the leader, the name, some faces, games won and
 * the share of right answers. The constructor builds the nodes once, and Init fills them from the
 * data. The crown isn't part of the data, so the table sets IsLeader after Init.
 */
using System.Globalization;
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Setup;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>How one player or team has done.</summary>
public sealed class UILeagueTableCell : ListCell<PlayerStatsData>
{
    /// <summary>
    /// LeagueTableView takes its column headings' widths and padding from these, so a change here
    /// moves both.
    /// </summary>
    internal const float CellHeight = 148, Margin = 56, LeaderWidth = 92, WonWidth = 300, CorrectWidth = 260;

    /// <summary>
    /// Limits the width of the faces: with the row's overlap of 20, four of them take 4 × 108 − 3 ×
    /// 20 = 372.
    /// </summary>
    private const int MostPictures = 4;
    private const float PictureSize = 108;

    private readonly Image LeaderImage;
    private readonly Text UserName, GamesWon, CorrectAnswers;
    private readonly Row PlayersPictures;

    public UILeagueTableCell()
    {
        PreferredHeight = CellHeight;
        Add(new Box { Colour = Palette.Paper, Radius = 44, Shadow = new(Palette.Shadow, 24, 10) }.With(
            new Row(24,
                new Node(LeaderImage = new Image(Scene.Get<PictureLibrary>().Icon("crown")) { Tint = Palette.Accent }.Size(76, 76)).Wide(LeaderWidth),
                UserName = new Text(Fonts.Answer) { IsPlain = true, Align = TextAlign.Left, MaxLines = 2, Ellipsis = true, MinSize = 40, MaxSize = Fonts.Answer.Size, Grow = 1 },
                PlayersPictures = new Row(-20) { Stretches = false },
                GamesWon = new Text(Fonts.Answer) { IsPlain = true, MaxLines = 1 }.Wide(WonWidth),
                CorrectAnswers = new Text(Fonts.Answer) { IsPlain = true, MaxLines = 1 }.Wide(CorrectWidth)) { Padding = new(Margin, 0) }));
    }

    public bool IsLeader { set => LeaderImage.IsShown = value; }

    public override void Init(PlayerStatsData data)
    {
        // Clears the crown that an earlier use of the cell may have left.
        IsLeader = false;
        UserName.Value = data.UserName ?? "";
        // Won of played, such as "12 / 17", written alike in any language of the device.
        GamesWon.Value = string.Create(CultureInfo.InvariantCulture, $"{data.Wins} / {data.GamePlayed}");
        CorrectAnswers.Value = string.Create(CultureInfo.InvariantCulture, $"{data.CorrectAnswersRate}%");
        // Without this, a second Init would add its faces to those of the entry before.
        PlayersPictures.DestroyChildren();
        foreach (var path in data.GetProfilePictures().Take(MostPictures))
            PlayersPictures.Add(new PlayerFace(PictureSize) { Border = 6, BorderColour = Palette.Paper }).Load(path);
    }
}
