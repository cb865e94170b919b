/*
 * Shows a side's rings in a row of UIRing nodes that is built once; later updates only hide, show
 * and colour them. UpdateEarnedRings resets all of them, shows as many as are targeted and colours
 * the first ones from the player's collected rings. AnimateRings picks the shown and active rings
 * at the moment it is called, so it belongs after an update, which also ends a running loop.
 */
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Rings;

/// <summary>The rings of a side, with a place for each that it still needs.</summary>
public sealed class UIRings : Node
{
    private const int MostRings = 6;
    private static readonly SKColor Unknown = new(102, 102, 102);

    private readonly Row row;
    private Tween? sequence;

    /// <param name="size">Of one ring.</param>
    public UIRings(float size)
    {
        Rings = [.. Enumerable.Range(0, MostRings).Select(_ => new UIRing().Size(size, size))];
        row = Add(new Row(size * 0.2f, [.. Rings]) { Align = Align.Start });
        PreferredHeight = size;
    }

    public IReadOnlyList<UIRing> Rings { get; }

    protected override System.Numerics.Vector2 MeasureContent(float maxWidth) => row.Preferred(maxWidth);

    public void ResetRings()
    {
        foreach (var ring in Rings)
        {
            ring.SetInactive();
            ring.IsShown = false;
        }
        // The loop holds the tweens of the rings that were earned when it was made, so it must not
        // outlive a reset.
        KillAnimation();
    }

    public void UpdateEarnedRings(Player player, int targetedRings)
    {
        ResetRings();
        // With 4 targeted and 2 collected, places 0 and 1 get a colour and 2 and 3 stay empty.
        // Targets above six are cut to six, and collected rings beyond the target aren't shown.
        for (var i = 0; i < Math.Min(targetedRings, Rings.Count); i++)
        {
            Rings[i].IsShown = true;
            if (i < player.CollectedRings.Count)
                Rings[i].SetActive(GetColorFromString(player.CollectedRings[i].Color));
        }
        SizeChanged();
    }

    /// <summary>
    /// Upper and lower case don't matter. A name that isn't listed gives grey, but null throws.
    /// </summary>
    public static SKColor GetColorFromString(string colour) => colour.ToUpperInvariant() switch
    {
        "YELLOW" => Constants.COLOR_YELLOW.ToColour(),
        "ORANGE" => Constants.COLOR_ORANGE.ToColour(),
        "RED" => Constants.COLOR_RED.ToColour(),
        "PURPLE" => Constants.COLOR_PURPLE.ToColour(),
        "BLUE" => Constants.COLOR_BLUE.ToColour(),
        "GREEN" => Constants.COLOR_GREEN.ToColour(),
        _ => Unknown,
    };

    /// <summary>A light runs over the earned rings, again and again.</summary>
    public void AnimateRings()
    {
        KillAnimation();
        var earned = Rings.Where(ring => ring is { IsShown: true, IsActive: true }).ToList();
        // Nothing to see: no frame is worth it.
        if (earned.Count == 0)
            return;
        var loop = Sequence().Wait(1);
        foreach (var ring in earned)
            loop.Append(ring.Animate()).Wait(0.1f);
        // One round with three rings at the default duration takes 1 + 3 * (0.45 + 0.1) + 1 = 3.65
        // seconds, so two seconds of rest lie between the rounds.
        sequence = loop.Wait(1).Loop(-1);
    }

    public void KillAnimation() => sequence?.Kill();
}
