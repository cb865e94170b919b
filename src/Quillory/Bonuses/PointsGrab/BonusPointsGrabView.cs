/*
 * Runs the coin bonus on the screen. Prepare resets the nodes, lays the slots on two turning rings
 * and then reports to the controller that the coins are there. A tap merely asks for a coin; it
 * leaves its ring, comes back and raises the score when the model's events arrive, so the screen
 * follows the model. Ended clears the rings, shows the result and at last calls CompleteBonus,
 * while Left stops what is still moving.
 */
using System.Globalization;
using System.Numerics;
using Quillory.Data;
using Quillory.Data.Bonuses;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Shell;

namespace Quillory.Bonuses;

/// <summary>Coins circle on two rings; whoever's turn it is taps what they can into the jar.</summary>
public sealed partial class BonusPointsGrabView : BonusGameView
{
    /// <summary>
    /// Seconds the result stays. With 0.4 for the shrinking score and 0.75 for the growing result,
    /// CompleteBonus comes about 8.15 seconds after the end.
    /// </summary>
    private const float ResultTime = 7;

    /// <summary>
    /// These tweens loop without end, so whoever removes or relays the rings has to call
    /// StopCircling.
    /// </summary>
    private readonly List<Tween> circling = [];
    private Sequence? completeAnimation;
    private Tween? counting;
    /// <summary>
    /// The number on display, with its fraction. A count that is cut short at 60 goes on from 60
    /// instead of jumping.
    /// </summary>
    private float shownScore;

    public List<UISlot> UISlots { get; } = [];

    protected override IBonusModel Model => PointsGrab;
    private PointsGrabModel PointsGrab => Scene.Get<PointsGrabModel>();
    private PointsGrabController Controller => Scene.Get<PointsGrabController>();
    /// <summary>
    /// Looked up at each use, so a new bonus is seen at once. It needs a bonus that has been
    /// initialised; before that there is no data to read.
    /// </summary>
    private PointsGrabData Data => PointsGrab.GameData!;

    protected override void Subscribe()
    {
        Hear(CountUp, heard => PointsGrab.OnBonusGameUpdated += heard, heard => PointsGrab.OnBonusGameUpdated -= heard);
        Hear(Ended, heard => PointsGrab.OnBonusGameEnded += heard, heard => PointsGrab.OnBonusGameEnded -= heard);
        Hear((float seconds) => timer.UpdateTimer((int)seconds), heard => PointsGrab.OnSyncTimer += heard, heard => PointsGrab.OnSyncTimer -= heard);
        Hear(CoinDestroyed, heard => PointsGrab.OnCoinDestroyed += heard, heard => PointsGrab.OnCoinDestroyed -= heard);
        Hear(CoinRespawned, heard => PointsGrab.OnCoinRespawned += heard, heard => PointsGrab.OnCoinRespawned -= heard);
    }

    /// <summary>
    /// Undoes what Ended leaves behind, since the same view can appear again: the result is scaled
    /// to nothing, and the score and timer come back.
    /// </summary>
    protected override void Prepare()
    {
        Audio.PlayMusic(Constants.MUSIC_GRAB_POINTS);
        (completeOverlay.Scale, scoreOverlay.Scale, timer.IsShown) = (default, Vector2.One, true);
        jar.Empty();
        if (GameData?.CurrentPlayer is { } player)
            genius.Show(player.CharacterName);
        genius.Play("Idle", 0);
        ShowScore(Data.TotalCollectedPoints);
        timer.UpdateTimer((int)Data.GameTime);
        LayOutSlots();
        // The time begins on the host, while the screen still opens.
        Controller.PopulateCoinSlots();
    }

    /// <summary>
    /// Killing the sequence also drops its pending calls, so CompleteBonus does not come from a
    /// screen that was left.
    /// </summary>
    protected override void Left()
    {
        base.Left();
        StopCircling();
        completeAnimation?.Kill();
        counting?.Kill();
        timer.DisableFlashAnimation();
        stars.StopAndClear();
        RemoveSlots();
    }

    private void LayOutSlots()
    {
        RemoveSlots();
        var slots = Data.Slots;
        // Rounds down: of 12 slots, 5 go to the inner ring and 7 to the outer one. A single slot
        // goes to the outer ring.
        var inner = (int)(slots.Count * 0.45f);
        foreach (var (place, slot) in slots.Index())
        {
            UISlots.Add(place < inner
                ? NewSlot(slotsCircleInner, place, inner, InnerRadius)
                : NewSlot(slotsCircleOuter, place - inner, slots.Count - inner, OuterRadius));
            // Slots are added in the order of the data, so the same index fits both lists here.
            // Later look-ups go by id.
            UISlots[place].SpawnCoin(Data, slot);
        }
        // The old movements must end before the reset below, or they would go on writing scale and
        // rotation beside the new ones.
        StopCircling();
        (slotsRoot.Scale, slotsCircleOuter.Rotation, slotsCircleInner.Rotation) = (Vector2.One, 0, 0);
        // Breathes between full size and 85 percent, which is why the scale was set to one first.
        circling.Add(slotsRoot.ScaleTo(0.85f, Data.SpinSpeed).Ease(Ease.InOutSine).Loop(-1, LoopType.Yoyo).Calm(false));
        Circle(slotsCircleOuter, Data.SpinSpeed);
        // SpinSpeed is a time, so a larger value turns more slowly: with 10 the outer ring needs
        // 20 seconds for a full turn and the inner one 16.
        Circle(slotsCircleInner, Data.SpinSpeed * 0.8f);
    }

    /// <param name="halfTurn">Seconds.</param>
    private void Circle(Node circle, float halfTurn) => circling.Add(circle.RotateTo(-360, 2 * halfTurn).Ease(Ease.Linear).Loop(-1).Calm(false).OnUpdate(() =>
    {
        // The values stay upright.
        foreach (var slot in circle.Children)
            slot.Rotation = -circle.Rotation;
    }));

    private void StopCircling()
    {
        circling.ForEach(movement => movement.Kill());
        circling.Clear();
    }

    private void RemoveSlots()
    {
        UISlots.ForEach(slot => slot.Destroy());
        UISlots.Clear();
    }

    /// <summary>
    /// Nothing is taken off the ring here; that waits for CoinDestroyed, as another player's device
    /// may have been quicker.
    /// </summary>
    private void OnCoinTapped(CoinSlot slot) => Controller.CollectCoin(slot.Id);

    /// <summary>
    /// The kind of coin is read from the data, so this has to run before the slot gets its next
    /// coin.
    /// </summary>
    private void CoinDestroyed(int id)
    {
        if (Data.Slots.Find(slot => slot.Id == id)?.Coin is not { } coin || UISlots.Find(shown => shown.GetSlotId() == id) is not { } place)
        {
            // Also reached by a message that arrives after Ended, when the slots are already gone.
            Scene.Log.Warning($"Coin Slot {id} not found");
            return;
        }
        PlaySound(coin.CoinType is CoinType.Rare ? Constants.SFX_GRABBUCKS_RARE_COIN : Constants.SFX_GRABBUCKS_COIN);
        // Only the coin goes. The slot stays on its ring, so its position still serves as the
        // start of the throw.
        place.DestroyCoin();
        // Another device may be ahead of this one, on which nothing has opened yet.
        if (Matrix3x2.Invert(jar.ToRoot, out var toJar))
            jar.Throw(Vector2.Transform(Vector2.Transform(place.Size / 2, place.ToRoot), toJar), coin.CoinType);
        if (coin.CoinType is CoinType.Rare)
            genius.Play("CorrectAnswer", 0.15f);
    }

    private void CoinRespawned(int id)
    {
        if (Data.Slots.Find(slot => slot.Id == id) is { } slot && UISlots.Find(shown => shown.GetSlotId() == id) is { } place)
            place.SpawnCoin(Data, slot);
    }

    private void CountUp()
    {
        // Two counts at once would both write the score, so the earlier one ends first.
        counting?.Kill();
        counting = Life.Tween(() => shownScore, ShowScore, Data.TotalCollectedPoints, 0.35f);
        score.Scale = new(1.25f);
        score.ScaleTo(1, 0.3f).Ease(Curves.Popup);
    }

    private void ShowScore(float points)
    {
        shownScore = points;
        score.Value = ((int)MathF.Round(points)).ToString("N0", CultureInfo.InvariantCulture);
    }

    private void Ended()
    {
        Audio.StopAllMusic();
        StopCircling();
        RemoveSlots();
        timer.DisableFlashAnimation();
        // Kept in a local, so the calls further down the sequence use the points as they stood at
        // the end.
        var total = Data.TotalCollectedPoints;
        finalScore.Value = total.ToString("N0", CultureInfo.InvariantCulture);
        completeAnimation?.Kill();
        completeAnimation = Sequence()
            .Append(scoreOverlay.ScaleTo(0, 0.4f).Ease(Ease.InBack))
            .Call(() =>
            {
                timer.IsShown = false;
                if (total > 0)
                    PlaySound(Constants.SFX_GRAB_POINTS_WIN);
                genius.Play(total > 0 ? "Winning" : "WrongAnswer", 0.2f);
                jar.Erupt();
            })
            .Append(completeOverlay.ScaleTo(1, 0.75f).Ease(Ease.OutElastic))
            .Call(() => stars.Burst(total > 0 ? 140 : 12))
            .Wait(ResultTime)
            .Call(PointsGrab.CompleteBonus);
    }
}
