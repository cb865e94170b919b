/*
 * Shows a number of seconds as text and picks its size, colour and flashing from that number
 * alone. The owner calls UpdateTimer with each new value; nothing here counts down. The
 * thresholds, colours and sizes are read anew on each call, so a changed setting shows from the
 * next update on.
 */
using System.Globalization;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Questions;

/// <summary>The seconds left, in digits. Its owner feeds it.</summary>
public sealed class UIDigitalTimer : Node
{
    /// <summary>
    /// One way only: the yoyo loop fades down and back, so a whole flash takes a second.
    /// </summary>
    private const float HalfAFlash = 0.5f;
    private const float Faint = 0.6f;

    private Tween? flashing;

    public UIDigitalTimer() => Timer = Add(new Text(new TextStyle(FontFace.Heading, 700, MaxFontSize, Palette.White)) { Wraps = false });

    public Text Timer { get; }
    public SKColor DefaultColor { get; set; } = Palette.White;
    public SKColor OutOfTimeColor { get; set; } = new(0xFF, 0x8A, 0x9E);

    /// <summary>Below a minute.</summary>
    public float MaxFontSize { get; set; } = 122;

    /// <summary>From a minute on, when there are more digits.</summary>
    public float MinFontSize { get; set; } = 86;

    /// <summary>Seconds from which on the digits warn.</summary>
    public int TimeToStartRunningOut { get; set; } = 5;

    /// <summary>Seconds from which on they flash.</summary>
    public int TimeToStartFlashing { get; set; } = 10;

    public bool IsFlashing => flashing is { HasEnded: false };

    /// <summary>
    /// With the defaults, 75 shows as 1:15 in the smaller size, 59 as 59 in the larger, 7 as 07 and
    /// flashing, and 5 also takes the warning colour.
    /// </summary>
    public void UpdateTimer(int number)
    {
        if (number <= TimeToStartFlashing)
            EnableFlashAnimation();
        else
            DisableFlashAnimation();
        if (number <= TimeToStartRunningOut)
            SetOutOfTimeColor();
        else
            SetDefaultColor();
        Timer.FontSize = number >= 60 ? MinFontSize : MaxFontSize;
        Timer.Value = number >= 60
            ? string.Create(CultureInfo.InvariantCulture, $"{number / 60}:{number % 60:D2}")
            : number.ToString("D2", CultureInfo.InvariantCulture);
    }

    public void EnableFlashAnimation()
    {
        // Called on every update below the threshold, so a running flash is left alone instead of
        // starting over.
        if (!IsFlashing)
            flashing = Timer.FadeTo(Faint, HalfAFlash).Ease(Ease.InOutSine).Loop(-1, LoopType.Yoyo);
    }

    public void DisableFlashAnimation()
    {
        // Killing the loop can leave the digits half faded, hence the full alpha after it.
        flashing?.Kill();
        Timer.Alpha = 1;
    }

    public void SetOutOfTimeColor() => Timer.Colour = OutOfTimeColor;
    public void SetDefaultColor() => Timer.Colour = DefaultColor;
}
