/*
 * Turns a reward's id into a small drawing. Make looks for known parts of the id and picks an
 * icon, a text or a SadFace, which draws itself from its width alone.
 */
using System.Globalization;
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Bonuses;

/// <summary>A reward at a glance: how many assists, a ring, or a long face.</summary>
internal static class RewardSign
{
    /// <summary>
    /// The first match wins, so the ring goes before the assists. A quantity of 2 gives "+2". An id
    /// that matches nothing gets an empty node, which still takes up the room.
    /// </summary>
    public static Node Make(Scene scene, string reward, SKColor ink, float size) =>
        reward.Contains(Rewards.REWARD_GO_TO_RING) ? new Image(scene.Get<PictureLibrary>().Icon("ring")) { Tint = ink }.Size(size, size)
        : reward.Contains(Rewards.REWARD_ASSISTS)
            ? new Text(Fonts.Head with { Colour = ink, Size = size * 0.85f }, "+" + Rewards.GetRewardQuantity(reward).ToString(CultureInfo.InvariantCulture)) { Wraps = false }.Size(size * 1.3f, size)
        : reward.Contains(Rewards.REWARD_LOSE) ? new SadFace(ink).Size(size * 0.8f, size * 0.8f)
        : new Node().Size(size, size);
}

/// <summary>What somebody looks like who wins nothing.</summary>
internal sealed class SadFace(SKColor ink) : Node
{
    protected override void OnDraw(SKCanvas canvas, float alpha)
    {
        var size = Width;
        canvas.DrawCircle(size * 0.28f, size * 0.36f, size * 0.09f, Scene.Painting.Fill(ink, alpha));
        canvas.DrawCircle(size * 0.72f, size * 0.36f, size * 0.09f, Scene.Painting.Fill(ink, alpha));
        var paint = Scene.Painting.Stroke(ink, size * 0.1f, alpha);
        paint.StrokeCap = SKStrokeCap.Round;
        // From 200 degrees, 140 clockwise run over the top of the oval, so the corners of the
        // mouth hang down.
        canvas.DrawArc(new SKRect(size * 0.25f, size * 0.62f, size * 0.75f, size * 1.1f), 200, 140, false, paint);
        paint.StrokeCap = SKStrokeCap.Butt;
    }
}
