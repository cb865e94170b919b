/*
 * Shows how much of the turn is left as the fill of a ring, with an hourglass or a number in its
 * middle. The owner calls Init first, then either SetupTimer to put the ring at a time at once or
 * LoadTimer to fill it from empty, and then UpdatedTime for the ticks of the clock. Two tweens are
 * kept apart: one moves the ring, the other turns the hourglass, and each is killed before another
 * takes its place. The hourglass and the number are switched together, so one hides as the other
 * shows.
 */
using System.Globalization;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Play;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Questions;

/// <summary>The turn's time as an hourglass in a ring; the last seconds as a number.</summary>
public sealed class UIGameTimer : Node
{
    private const int SecondsInDigits = 10;
    public static readonly SKColor FillYellow = new(0xFF, 0xDA, 0x6B), FillOrange = new(0xFF, 0xA5, 0x5C), FillRed = Palette.Wrong;

    private readonly TimeRing timerProgress;
    private readonly Image hourglassRect;
    private readonly Text countdown;
    private GameController? gameController;
    private Tween? timer;
    private Tween? sequence;

    public UIGameTimer()
    {
        timerProgress = Add(new TimeRing());
        hourglassRect = Add(new Image(Scene.Get<PictureLibrary>().Icon("hourglass")) { Tint = Palette.White }.Fill(38, 38, 38, 38));
        countdown = Add(new Text(Fonts.Head) { Wraps = false }.Hidden());
    }

    public float Fill => timerProgress.Fill;
    public SKColor Colour => timerProgress.Colour;

    /// <summary>The last seconds' number; null while the hourglass shows.</summary>
    public string? Countdown => countdown.IsShown ? countdown.Value : null;

    /// <summary>
    /// At least 1, so the divisions below hold before Init and for a total of zero. As a float it
    /// also keeps them from being cut to whole numbers.
    /// </summary>
    private float TotalTime => Math.Max(1, gameController?.TotalTurnTime ?? 0);

    /// <summary>Hides the timer until <see cref="LoadTimer"/> or the owner shows it.</summary>
    public void Init(GameController controller)
    {
        gameController = controller;
        Alpha = 0;
    }

    public void UpdatedTime(int time)
    {
        timer?.Kill();
        // The ring glides for one second to its new part: with 15 of 30 seconds left it ends at
        // 0.5.
        timer = FillTo(time / TotalTime, 1);
        UpdateTimerColour();
        if (time > SecondsInDigits)
            AnimateHourglass();
        else
            ShowCountdown(time);
    }

    /// <summary>
    /// Goes by the fill now shown, not by the one a tween is heading for. The bounds themselves
    /// fall to the lower colour. Of 30 seconds, 20 left (0.67) is yellow, 15 (0.5) orange and 9
    /// (0.3) red.
    /// </summary>
    public void UpdateTimerColour() => timerProgress.Colour = timerProgress.Fill switch
    {
        > 0.66f => FillYellow,
        > 0.33f => FillOrange,
        _ => FillRed,
    };

    public void AnimateHourglass()
    {
        // It turns on through the ticks of the clock.
        if (sequence is { IsPlaying: true } && hourglassRect.IsShown)
            return;
        // Has to come before the new sequence is stored, because it kills whatever sequence is
        // stored.
        ShowHourglass();
        sequence = Sequence().Wait(0.5f).Append(hourglassRect.RotateTo(-180, 0.5f)).Loop(-1);
    }

    public void ShowCountdown(int time)
    {
        StopHourglassAnimation();
        countdown.Value = time.ToString(CultureInfo.InvariantCulture);
        (countdown.IsShown, hourglassRect.IsShown) = (true, false);
    }

    public void StopHourglassAnimation()
    {
        sequence?.Kill();
        hourglassRect.Rotation = 0;
    }

    public void PrepareForAnimation()
    {
        timer?.Kill();
        timerProgress.Fill = 0;
        ShowHourglass();
    }

    public void SetupTimer(int time)
    {
        timer?.Kill();
        // The fill is set before the colour, which is worked out from it.
        timerProgress.Fill = time / TotalTime;
        UpdateTimerColour();
        if (time > SecondsInDigits)
            ShowHourglass();
        else
            ShowCountdown(time);
    }

    /// <summary>The entrance.</summary>
    public void LoadTimer(Action? onComplete)
    {
        PrepareForAnimation();
        // Set by hand, since the ring is empty here and UpdateTimerColour would make it red.
        timerProgress.Colour = FillYellow;
        timerProgress.Alpha = 0;
        timer = Sequence().Append(timerProgress.FadeTo(1, 1)).Join(FillTo(1, 1)).OnComplete(() =>
        {
            AnimateHourglass();
            onComplete?.Invoke();
        });
    }

    private Tween FillTo(float part, float seconds) =>
        Life.Tween(() => timerProgress.Fill, value => timerProgress.Fill = value, part, seconds).Ease(Ease.Linear);

    private void ShowHourglass()
    {
        StopHourglassAnimation();
        (countdown.IsShown, hourglassRect.IsShown) = (false, true);
    }
}
