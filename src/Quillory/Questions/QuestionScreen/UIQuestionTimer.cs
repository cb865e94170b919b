using System.Numerics;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Questions;

/// <summary>The question's time: a ring of light that burns down around large digits.</summary>
public sealed class UIQuestionTimer : Node
{
    private const float fillStep = 0.017f;
    private static readonly SKColor AlarmGround = new(0x5C, 0x12, 0x38);
    private static readonly SKColor GoldColour = new(0xFF, 0xE2, 0x9A);

    private readonly TimeRing clockMarkers;
    private readonly UIDigitalTimer digitalTimer;
    private readonly Swoosh swoosh;
    private Tween? show;

    public UIQuestionTimer()
    {
        clockMarkers = Add(new TimeRing());
        swoosh = Add(new Swoosh());
        digitalTimer = Add(new UIDigitalTimer());
    }

    public SKColor DefaultColour { get; set; } = new(0xD9, 0xCB, 0xFF);
    public SKColor OutOfTimeColour { get; set; } = Palette.Wrong;

    /// <summary>Where the digits stand; a 1 in front looks narrower than it is.</summary>
    public float DefaultPos { get; set; }

    public float AdjustedPos { get; set; } = -5;

    /// <summary>Seconds; set before <see cref="Init"/>.</summary>
    public int TimeToStartRunningOut { get; set; } = 5;

    public bool GoldenQuestionTimer { get; init; }

    public string Digits => digitalTimer.Timer.Value;
    public float SpentPart { get; private set; }
    public bool IsRunningOut { get; private set; }

    /// <param name="questionTime">Full time, in seconds.</param>
    /// <param name="time">Seconds left.</param>
    public void Init(int questionTime, int time)
    {
        UpdateTimer(questionTime, time);
        swoosh.Stop();
        show?.Kill();
        Scale = default;
        digitalTimer.TimeToStartRunningOut = TimeToStartRunningOut;
    }

    public void UpdateTimer(int questionTime, int time)
    {
        digitalTimer.UpdateTimer(time);
        if (!GoldenQuestionTimer)
            digitalTimer.X = Digits.StartsWith('1') ? AdjustedPos : DefaultPos;
        SpentPart = SpentPartOf(questionTime, time);
        clockMarkers.Fill = 1 - SpentPart;
        IsRunningOut = time <= TimeToStartRunningOut;
        clockMarkers.Colour = IsRunningOut ? OutOfTimeColour : DefaultColour;
        clockMarkers.Ground = time <= digitalTimer.TimeToStartFlashing ? AlarmGround : Palette.Midnight;
        swoosh.Play(IsRunningOut ? OutOfTimeColour : GoldenQuestionTimer ? GoldColour : DefaultColour);
        // The last seconds can be felt, too.
        if (time <= digitalTimer.TimeToStartFlashing && time > 0 && Scale == Vector2.One)
            show = Sequence().Append(ScaleTo(1.07f, 0.09f)).Append(ScaleTo(1, 0.3f));
    }

    public void StopTimer()
    {
        swoosh.Stop();
        digitalTimer.DisableFlashAnimation();
    }

    public void AnimateShow()
    {
        show?.Kill();
        show = ScaleTo(1, 0.3f).Ease(Ease.OutBack);
    }

    /// <summary>In steps of the ring's marks.</summary>
    public static float SpentPartOf(int questionTime, int time)
    {
        var spent = time < 1 ? 1 : 1 - time / (float)questionTime;
        var inSteps = MathF.Round(spent / fillStep, MidpointRounding.ToEven) * fillStep;
        if (inSteps is >= 0.75f and <= 0.85f)
            inSteps -= fillStep / 2;
        return Math.Clamp(inSteps, 0, 1);
    }

    /// <summary>A white spark with a coloured tail that runs once round the ring with each second.</summary>
    private sealed class Swoosh : Node
    {
        private const int Tail = 9;
        private Tween? running;
        private float way;
        private SKColor colour;

        public Swoosh() => Alpha = 0;

        public void Play(SKColor colour)
        {
            this.colour = colour;
            running?.Kill();
            Alpha = 1;
            running = Sequence().Append(Life.Tween(() => 0, Run, 1, 0.9f).Ease(Ease.InOutSine)).Call(() => Alpha = 0).Calm();
        }

        public void Stop()
        {
            running?.Kill();
            Alpha = 0;
        }

        private void Run(float part)
        {
            way = part;
            Changed();
        }

        protected override void OnDraw(SKCanvas canvas, float alpha)
        {
            var side = MathF.Min(Width, Height);
            var radius = side * 0.425f;
            for (var i = 0; i < Tail; i++)
            {
                var (sin, cos) = MathF.SinCos((way * 360 - 90 - i * 7) * MathF.PI / 180);
                var left = 1 - i / (float)Tail;
                canvas.DrawCircle(Width / 2 + cos * radius, Height / 2 + sin * radius, side * 0.03f * left, Scene.Painting.Fill(i == 0 ? Palette.White : colour, alpha * left * left * MathF.Sin(way * MathF.PI)));
            }
        }
    }
}
