/*
 * Draws one podium with its character, place, name and points or rings. It is built empty; Init
 * takes a side, sets the heights by place and lets the podium rise, and ResetState empties it
 * again. SetState does the switching and reads the side and game that Init has stored, so a place
 * can't become winner or loser before Init. The name stays transparent until the leaderboard has
 * found one size for all names.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Questions;
using Quillory.Rings;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Play;

/// <summary>One place of the leaderboard: its podium, with the side that has earned it.</summary>
public sealed class UILeaderboardPlayer : Node
{
    public enum State { Winner, Loser, Inactive }

    public const float LargestName = 65;
    private const float LowestPodium = 404, StepBetween = 24, EmptyPodium = 190, RingSize = 62;
    private const int LastPlace = 6;
    private static readonly SKColor PositionWinnerColor = Palette.White, PositionLoserColor = Palette.Soft;

    private readonly PodiumBlock Podium;
    private readonly PodiumGenius geniusRect;
    private readonly Label Position;
    private readonly Box PositionBackground;
    private readonly UIPointsTab Points;
    private readonly UIRings Rings;
    private readonly Node result;
    private Player? playerData;
    private GameData? gameData;

    public UILeaderboardPlayer()
    {
        FadesAsOne = true;
        // The middle of the foot, so that the podium grows upwards when its height is scaled.
        Pivot = new(0.5f, 0);
        Podium = Add(new PodiumBlock().High(EmptyPodium).Across(0).With(
            Position = new Label(Fonts.Head) { Wraps = false }.High(90).Across(1, y: -PodiumBlock.Step - 6),
            PositionBackground = new Box { Colour = Palette.Paper, Radius = 30 }.High(156).Across(1, 22, 22, -PodiumBlock.Step - 100).With(
                PlayerName = new Text(new TextStyle(FontFace.Heading, 600, LargestName, Palette.Ink) { LineHeight = 1.02f })
                    { IsPlain = true, MinSize = 28, MaxSize = LargestName, MaxLines = 3 }.Fill(10, 6, 10, 6)),
            result = new Node(
                Rings = new UIRings(RingSize),
                Points = new UIPointsTab()).High(80).Across(1, 12, 12, -PodiumBlock.Step - 264)));
        geniusRect = Add(new PodiumGenius());
        SetState(State.Inactive);
    }

    public Text PlayerName { get; }
    public float PodiumHeight { get; private set; } = EmptyPodium;
    public State currentState { get; private set; } = State.Inactive;

    /// <param name="position">From 1.</param>
    public void Init(Player player, int position, GameData game)
    {
        (playerData, gameData) = (player, game);
        Position.Term = Ranking.TermOf(position);
        // The first place is 404 + 24 * 5 = 524 high, the sixth 404. The character's space above
        // stays equal, since the inset at the top grows by the same 24 per place: insets add up to
        // 74 + 476 = 550 for the second and 170 + 380 = 550 for the sixth. The first has 0 + 500,
        // and so 50 more room.
        PodiumHeight = LowestPodium + StepBetween * (LastPlace - position);
        Podium.High(PodiumHeight).Across(0);
        // All are of one size, but for the first, who has the most to show.
        geniusRect.Fill(12, position == 1 ? 0 : StepBetween * (position - 1) + 50, 12, PodiumHeight - 24);
        SetState(position == 1 ? State.Winner : State.Loser);
        geniusRect.Load(player.CharacterName, position == 1 ? "Winning" : "Selected1");
        // The last place comes first, and the first one last.
        Scale = new(1, 0);
        // The sixth place starts at once, the first after 0.45 seconds, and it stands at 0.8.
        // Equal places rise together.
        Sequence().Wait(0.09f * (LastPlace - position)).Append(ScaleTo(1, 0.35f).Ease(Ease.OutBack));
    }

    public void SetState(State state)
    {
        currentState = state;
        var isActive = state != State.Inactive;
        Alpha = isActive ? 1 : 0.5f;
        Podium.IsFirst = state == State.Winner;
        Position.Colour = state == State.Winner ? PositionWinnerColor : PositionLoserColor;
        PositionBackground.IsShown = Position.IsShown = result.IsShown = isActive;
        // An emptied place also drops its scale and name size, which the last ranking may have
        // changed.
        if (!isActive)
        {
            Podium.High(EmptyPodium).Across(0);
            (PlayerName.Value, PlayerName.MaxSize, Scale) = (" ", LargestName, System.Numerics.Vector2.One);
            return;
        }
        var isPoints = gameData!.GameType == Game.Type.Points;
        PlayerName.Value = playerData!.Name;
        PlayerName.Alpha = 0;
        Points.SetVisibility(isPoints);
        Points.SetPoints(playerData.CollectedPoints);
        Rings.IsShown = !isPoints;
        Rings.UpdateEarnedRings(playerData, gameData.TargetedRings);
        // Comes last, because the widths depend on the points and rings just set.
        FitResult();
    }

    /// <summary>Six rings are too many for a narrow podium.</summary>
    private void FitResult()
    {
        var (rings, points) = (Rings.Preferred(float.MaxValue).X, Points.Preferred(float.MaxValue).X);
        // Only ever shrinks: rings 400 wide in a result of 224 get (224 - 24) / 400 = 0.5, and
        // narrower ones keep 1. The lower bound of 1 avoids a division by zero when there are no
        // rings to measure.
        Rings.Size(rings, RingSize).CentredAt(0.5f, 0.5f).Scale = new(MathF.Min(1, (result.Width - 24) / MathF.Max(1, rings)));
        Points.Size(points, 80).CentredAt(0.5f, 0.5f).Scale = new(MathF.Min(1, result.Width / points));
    }

    protected override void OnResized()
    {
        // An empty place hides its result, and Init fits it anyway.
        if (currentState != State.Inactive)
            FitResult();
    }

    /// <summary>
    /// Runs before each ranking and once the view is gone. The inactive state it leaves is what the
    /// leaderboard's late check looks for.
    /// </summary>
    public void ResetState()
    {
        DestroyGenius();
        SetState(State.Inactive);
    }

    public void DestroyGenius() => geniusRect.DestroyGenius();
}
