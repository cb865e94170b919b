/*
 * Holds the curves that a Tween applies to the elapsed share of a pass before it hands the result
 * to Apply. They keep no state, and each leads from 0 to 1, though the back and elastic ones leave
 * that range on the way, so setters may receive values beyond the target.
 */
namespace Quillory.Engine.Tweens;

/// <summary>How a movement spreads over its time: from 0..1 of the time to 0..1 of the way.</summary>
public static class Ease
{
    public static readonly Func<float, float> Linear = t => t;
    public static readonly Func<float, float> OutSine = t => MathF.Sin(t * MathF.PI / 2);
    public static readonly Func<float, float> InOutSine = t => (1 - MathF.Cos(t * MathF.PI)) / 2;
    public static readonly Func<float, float> InQuad = t => t * t;
    public static readonly Func<float, float> OutQuad = t => 1 - (1 - t) * (1 - t);
    public static readonly Func<float, float> InCubic = t => t * t * t;
    public static readonly Func<float, float> OutCubic = t => 1 - (1 - t) * (1 - t) * (1 - t);
    public static readonly Func<float, float> InOutCubic = t => t < 0.5f ? 4 * t * t * t : 1 - 4 * (1 - t) * (1 - t) * (1 - t);
    /// <summary>
    /// Without the first case the curve would stop at 1 - 1/1024 and miss the target.
    /// </summary>
    public static readonly Func<float, float> OutExpo = t => t >= 1 ? 1 : 1 - MathF.Pow(2, -10 * t);

    /// <summary>
    /// Both halves give 0.5 in the middle; the outer cases replace the 1/2048 that the powers leave
    /// over at either end.
    /// </summary>
    public static readonly Func<float, float> InOutExpo = t => t switch
    {
        <= 0 => 0,
        >= 1 => 1,
        < 0.5f => MathF.Pow(2, 20 * t - 10) / 2,
        _ => 1 - MathF.Pow(2, 10 - 20 * t) / 2,
    };

    public static readonly Func<float, float> OutBack = Back(1.70158f);
    public static readonly Func<float, float> InBack = t => 1 - OutBack(1 - t);

    /// <summary>
    /// At 1 the formula alone would give about 1.0005.
    /// </summary>
    public static readonly Func<float, float> OutElastic = t =>
        t <= 0 ? 0 : t >= 1 ? 1 : MathF.Pow(2, -10 * t) * MathF.Sin((t * 10 - 0.75f) * 2 * MathF.PI / 3) + 1;

    /// <summary>
    /// Four parabolas that meet at 1: the first climbs there by t = 1/2.75, the others dip to 0.75,
    /// 0.9375 and 0.984375.
    /// </summary>
    public static readonly Func<float, float> OutBounce = t => t switch
    {
        < 1 / 2.75f => 7.5625f * t * t,
        < 2 / 2.75f => 7.5625f * (t - 1.5f / 2.75f) * (t - 1.5f / 2.75f) + 0.75f,
        < 2.5f / 2.75f => 7.5625f * (t - 2.25f / 2.75f) * (t - 2.25f / 2.75f) + 0.9375f,
        _ => 7.5625f * (t - 2.625f / 2.75f) * (t - 2.625f / 2.75f) + 0.984375f,
    };

    public static readonly Func<float, float> InBounce = t => 1 - OutBounce(1 - t);

    /// <summary>Swings past its end by more the larger the overshoot, and settles.</summary>
    public static Func<float, float> Back(float overshoot) => t =>
    {
        var left = t - 1;
        // An overshoot of 1.70158 peaks near 1.1 at t = 0.58; 0 gives the same curve as OutCubic.
        return 1 + left * left * ((overshoot + 1) * left + overshoot);
    };
}
