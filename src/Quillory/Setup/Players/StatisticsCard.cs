/*
 * Draws a saved player or team with picture, name, results and rank, and leaves faces, remark and
 * statistics source to derived classes. The constructor builds all nodes once; Init then only
 * changes their contents, so a card can be given another record. Show chooses between the results
 * and the notice for a side without games, and between a medal and the derived class's colour. The
 * edit key passes the current record to OnEditTapped.
 */
using System.Globalization;
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Setup;

/// <summary>A card of the players screen: a saved player or team with its results and its rank.</summary>
public abstract class StatisticsCard<T> : ListCell<T> where T : class, ISavedSide
{
    /// <summary>
    /// Must not exceed the number of Medals, which are indexed by position minus one.
    /// </summary>
    private const int LastWinner = 3;

    // Medals in the order of the ranks. The colours of categories would say something else.
    private static readonly SKColor[] Medals = [new(0xE8, 0x9A, 0x2B), Palette.Accent, new(0x3E, 0x7F, 0xD6)];
    /// <summary>
    /// Also decides the text colour: on this background Show uses dark ink instead of white.
    /// </summary>
    protected static readonly SKColor Grey = Palette.PaperShade;
    protected static readonly SKColor Plain = Palette.InkSoft;

    private readonly Text sideName;
    private readonly Node statistics;
    private readonly Label noGames;
    private readonly Text gamePlayed, gamesWon, rateLabel;
    private readonly Box rateBackground, badge;
    private readonly Text rank;
    private readonly Image rateIcon;

    protected StatisticsCard()
    {
        PreferredWidth = SideCard.Width;
        Add(new Box { Colour = Palette.Paper, Radius = 56, Shadow = new(Palette.Shadow, 36, 18), CatchesTaps = true }.With(
            new Column(14,
                Picture = new Node().High(310),
                sideName = new Text(Fonts.PaperHead) { IsPlain = true, MaxLines = 1, MinSize = 28, MaxSize = 58 }.High(74),
                Remark = new Label(Fonts.FormName) { MaxLines = 1 }.High(48),
                new Node(
                    statistics = new Row(0,
                        Number(out gamePlayed, "Players.Played").Grows(),
                        Number(out gamesWon, "Players.Won").Grows()) { Stretches = true }).Grows(),
                rateBackground = new Box { Radius = 40 }.High(108).With(
                    new Row(16,
                        rateIcon = new Image { Tint = Palette.White }.Size(56, 56),
                        rateLabel = new Text(Fonts.Label) { MaxLines = 1 }),
                    noGames = new Label(Fonts.FormName, "Players.NoGames") { MaxLines = 1, MinSize = 30, MaxSize = Fonts.FormName.Size }.Fill(16, 0, 16))) { Padding = 30 },
            badge = new Box { Radius = 46, Border = 8, BorderColour = Palette.Paper }.Size(92, 92).At(0, 1, 26, -26).With(
                rank = new Text(Fonts.Label with { Weight = 700 })),
            SideCard.Key("edit", "Edit", ButtonEditTapped, 92).At(1, 1, -26, -26)));
    }

    /// <summary>Room for the faces.</summary>
    protected Node Picture { get; }

    /// <summary>Below the name.</summary>
    protected Label Remark { get; }

    public event Action<T>? OnEditTapped;

    /// <summary>
    /// Null until Init has run.
    /// </summary>
    protected T Data { get; private set; } = null!;

    /// <summary>Behind the rate of those without a medal.</summary>
    protected abstract SKColor BackgroundWithoutMedal { get; }

    protected abstract PlayerStatsData? StatisticsOf(T side);
    protected abstract void ShowFaces(T side);

    /// <summary>
    /// Sealed so that the order holds: Data is set before ShowFaces, which derived classes
    /// implement, and before the statistics are shown.
    /// </summary>
    public sealed override void Init(T data)
    {
        Data = data;
        sideName.Value = data.DisplayName ?? "";
        ShowFaces(data);
        Show(StatisticsOf(data));
    }

    private void Show(PlayerStatsData? stats)
    {
        statistics.IsShown = rateIcon.IsShown = rateLabel.IsShown = stats is not null;
        noGames.IsShown = stats is null;
        // Without statistics the comparison is false, so the badge is hidden as well.
        badge.IsShown = stats?.Position is >= 1 and <= LastWinner;
        // Position 2 takes Medals[1]; position 5 or 0 takes the derived class's colour; no
        // statistics gives grey.
        rateBackground.Colour = stats is null ? Grey : badge.IsShown ? Medals[stats.Position - 1] : BackgroundWithoutMedal;
        // The old figures may stay in their texts, because their nodes are hidden above.
        if (stats is null)
            return;
        badge.Colour = rateBackground.Colour;
        rank.Value = Number(stats.Position);
        gamePlayed.Value = Number(stats.GamePlayed);
        gamesWon.Value = Number(stats.Wins);
        rateIcon.Picture = Scene.Get<PictureLibrary>().Icon(badge.IsShown ? "trophy" : "heart");
        // Two wins in three games give 200 / 3, shown as 66%; without a game played the rate is
        // 0%.
        rateLabel.Value = $"{Number(WinRate(stats))}% {Scene.Get<Localisation>().Text("win_rate")}";
        rateIcon.Tint = rateLabel.Colour = rateBackground.Colour == Grey ? Palette.Ink : Palette.White;
    }

    /// <summary>Whole percent, the rest cut off.</summary>
    private static int WinRate(PlayerStatsData stats) => stats.GamePlayed < 1 ? 0 : (int)(stats.Wins * 100f) / stats.GamePlayed;

    /// <summary>
    /// Invariant, so figures do not change their form with the system's culture.
    /// </summary>
    private static string Number(int value) => value.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// Hands out the figure's text node through the out parameter, so the constructor can keep it
    /// in a field while the column goes into the tree.
    /// </summary>
    private static Column Number(out Text number, string term) => new(0,
        number = new Text(Fonts.PaperHead with { Size = 72 }),
        new Label(Fonts.FormName, term) { MaxLines = 1, MinSize = 28, MaxSize = 38 });

    public void ButtonEditTapped() => OnEditTapped?.Invoke(Data);
}
