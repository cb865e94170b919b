/*
 * Shows one side on its podium: a block with place, name and earnings, and the genius standing on
 * it. The constructor ends in ResetPodium, so a podium is hidden and empty until Init gives it a
 * player. Rise then brings it up from below, and Applaud changes the figure's animation.
 * ResetPodium takes it back to the start, and WinningView calls it before each new filling as well
 * as after it has disappeared.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Play;
using Quillory.Questions;
using Quillory.Rings;
using Quillory.Shell;

namespace Quillory.Finale;

/// <summary>One of the three places at the end of the game: the side with its genius and what it has earned.</summary>
public sealed class UIWinningPodium : Node
{
    public const float LargestName = 60;
    private const float RingSize = 58;
    /// <summary>
    /// By position, from the first. Later positions use the last height: position 4 gives index
    /// min(4, 3) - 1 = 2, so 346. A position below 1 would fall outside the array.
    /// </summary>
    private static readonly float[] Heights = [418, 376, 346];

    private readonly float figure;
    private readonly PodiumBlock block;
    private readonly Label place;
    private readonly PodiumGenius geniusRect;
    private readonly UIPointsTab Points;
    private readonly UIRings Rings;
    private readonly Node result;
    private Tween? rising;

    /// <param name="genius">Height of the figure.</param>
    public UIWinningPodium(bool isFirst, float genius)
    {
        (IsFirst, figure) = (isFirst, genius);
        (Pivot, FadesAsOne) = (new(0.5f, 0), true);
        Add((block = new PodiumBlock { IsFirst = IsFirst }).With(
            place = new Label(IsFirst ? Fonts.Title : Fonts.Head) { Wraps = false }.Fill(0, PodiumBlock.Step, 0, 212),
            new Box { Colour = Palette.Paper, Radius = 30 }.High(122).Across(0, 22, 22, 90).With(
                PlayerName = new Text(new TextStyle(FontFace.Heading, 600, LargestName, Palette.Ink) { LineHeight = 1.02f })
                    { IsPlain = true, MinSize = 28, MaxSize = LargestName, MaxLines = 2, Alpha = 0 }.Fill(14, 6, 14, 6)),
            result = new Node(Rings = new UIRings(RingSize), Points = new UIPointsTab()).High(72).Across(0, 16, 16, 9)));
        geniusRect = Add(new PodiumGenius());
        ResetPodium();
    }

    public Text PlayerName { get; }
    public bool IsFirst { get; }
    public bool IsPlayerInitialized { get; private set; }

    /// <param name="position">From 1. Sides that share a place stand at one height.</param>
    public void Init(Player player, GameData game, int position)
    {
        place.Term = Ranking.TermOf(position);
        var height = Heights[Math.Min(position, Heights.Length) - 1];
        block.High(height).Across(0);
        // The figure starts 24 below the top of the block, so it stands in the block rather than
        // on its edge.
        geniusRect.High(figure).Across(0, 0, 0, height - 24);
        var isPoints = game.GameType is Game.Type.Points;
        IsPlayerInitialized = IsShown = true;
        PlayerName.Value = player.Name;
        Rings.IsShown = !isPoints;
        Points.SetVisibility(isPoints);
        Points.SetPoints(player.CollectedPoints);
        Rings.UpdateEarnedRings(player, game.TargetedRings);
        // Comes after the rings and points have their values, since their preferred widths depend
        // on them.
        Fit();
        geniusRect.Load(player.CharacterName, position == 1 ? "Winning" : "Losing1");
    }

    /// <summary>Comes up out of the ground.</summary>
    public void Rise(float after)
    {
        rising?.Kill();
        // Moved down by its whole height and 300 more, so for the winner 418 + 610 + 300 = 1328.
        // It waits there until its turn comes.
        Shift = new(0, -block.Height - geniusRect.Height - 300);
        rising = Sequence().Wait(after).Append(ShiftTo(default, 0.5f).Ease(Ease.Back(0.9f))).Unscaled();
    }

    /// <summary>A good loser claps in the end.</summary>
    public void Applaud() => geniusRect.Play("Happy1");

    public void ResetPodium()
    {
        // The tween must end before Shift is cleared below, or it would go on moving the empty
        // podium.
        rising?.Kill();
        geniusRect.DestroyGenius();
        IsPlayerInitialized = IsShown = false;
        (PlayerName.Alpha, PlayerName.MaxSize, Shift) = (0, LargestName, default);
    }

    private void Fit()
    {
        // Asks for the widths without a limit, then shrinks what is too wide but never enlarges.
        // In a result 300 wide, rings of 400 get a scale of (300 - 16) / 400 = 0.71. The lower
        // bound of 1 keeps an empty row from dividing by zero.
        var (rings, points) = (Rings.Preferred(float.MaxValue).X, Points.Preferred(float.MaxValue).X);
        Rings.Size(rings, RingSize).CentredAt(0.5f, 0.5f).Scale = new(MathF.Min(1, (result.Width - 16) / MathF.Max(1, rings)));
        Points.Size(points, 72).CentredAt(0.5f, 0.5f).Scale = new(MathF.Min(1, result.Width / MathF.Max(1, points)));
    }

    protected override void OnResized()
    {
        // Before Init there is nothing to measure, and a resize during construction could come
        // before the fields are set.
        if (IsPlayerInitialized)
            Fit();
    }
}
