/*
 * Draws a scale from a list of rising marks and turns the place of a finger into the middle of a
 * step. Init comes first: it builds the marks, hides the flag and shrinks the handle, which
 * AnimateInit then brings in. Follow sets SliderValue and raises the event, while the setter by
 * itself only moves handle, bubble and fill. XOf turns values into places for all of them, so they
 * agree at any width. The reveal methods return animations for the caller's timeline.
 */
using System.Globalization;
using System.Numerics;
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;
using Quillory.Online;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Rings;

/// <summary>A scale of steps. The player's handle settles in the middle of a step, so that what it shows is what is judged.</summary>
public sealed class UISliderRange : Node, IPointerDownHandler, IDragHandler
{
    /// <summary>
    /// Side is the margin left and right of the track. Inside counts with it to keep the bubble on
    /// the screen.
    /// </summary>
    private const float Side = 120, TrackHeight = 92, HandleSize = 156, BubbleWidth = 560, BubbleHeight = 180, AnswerHeight = 136;
    private const float answerAnimationDuration = 1, LabelHalf = 90;

    /// <summary>
    /// Its width is the whole scale, and handle, bubble, flag and marks are placed in it.
    /// </summary>
    private readonly Node rangeRect;
    private readonly Box sliderFill;
    private readonly Box handleGlow;
    private readonly Box handleImage;
    private readonly Image grip;
    private readonly Row arrows;
    private readonly Box sliderValueRect;
    private readonly Box stem;
    private readonly Text sliderValue;
    private readonly Node answerSlider;
    private readonly Box answerPlate;
    private readonly Text answerValue;
    /// <summary>
    /// Two marks from the start, so that a resize before Init finds a scale to work with.
    /// </summary>
    private List<double> parts = [0, 1];
    private float correctAnswer;
    private float value;
    private Sequence? sequence;
    /// <summary>
    /// Kept apart from the entrance, so a new value can stop the glide without stopping the marks.
    /// </summary>
    private Tween? gliding;

    public UISliderRange()
    {
        PreferredHeight = 680;
        (CatchesTaps, PointerShape) = (true, Engine.Scenes.PointerShape.Hand);
        rangeRect = Add(new Node(
            new Box { Colour = Palette.Midnight, Radius = TrackHeight / 2, Border = 5, BorderColour = Palette.CardEdge }.Fill(-TrackHeight / 2, 0, -TrackHeight / 2),
            sliderFill = new Box { Radius = 22 }.Size(0, TrackHeight - 20).At(0, 0.5f)).High(TrackHeight).Across(0.5f, Side, Side, 44));
        answerSlider = rangeRect.Add(new Node(
            new Box { Colour = Palette.Right, Radius = 5 }.Size(14, 290).At(0.5f, 1),
            new Box { Colour = Palette.Right, Radius = 34, Border = 10, BorderColour = Palette.White }.Size(68, 68).CentredAt(0.5f, 0.5f),
            answerPlate = new Box { Colour = AnswerLight, ColourBelow = Palette.Right, Radius = 44, Shadow = new(Palette.Shadow, 22, 10) }.Size(290, AnswerHeight).CentredAt(0.5f, 0.5f, 0, -276))
            .Size(TrackHeight, TrackHeight).CentredAt(0, 0.5f));
        answerPlate.Add(answerValue = new Text(Fonts.Title) { Wraps = false });
        HandleRect = rangeRect.Add(new Node(
            stem = new Box { Radius = 6 }.Size(16, 120).At(0.5f, 0.5f, 0, 90),
            handleGlow = new Box { Colour = SKColors.Transparent, Radius = HandleSize / 2, Shadow = new(Palette.Wrong, 60, 0), Alpha = 0 }.Fill(-10, -10, -10, -10),
            handleImage = new Box { Radius = HandleSize / 2, Border = 16, Shadow = new(Palette.Shadow, 22, 10) },
            grip = new Image().Size(74, 74),
            arrows = new Row(6, Arrow("left"), Arrow("right"))).Size(HandleSize, HandleSize).CentredAt(0, 0.5f));
        // A child of the track and not of the handle: near the ends the handle goes on while the
        // bubble stays on the screen.
        sliderValueRect = rangeRect.Add(new Box { Radius = 50, Shadow = new(Palette.Shadow, 24, 12) }.Size(BubbleWidth, BubbleHeight).CentredAt(0, 0.5f, 0, 222));
        sliderValueRect.Add(sliderValue = new Text(Fonts.Title.OnCategory()) { Wraps = false, MinSize = 50, MaxSize = 122 }.Fill(26, 6, 26, 6));
    }

    private Image Arrow(string icon) => new Image(Scene.Get<PictureLibrary>().Icon(icon)).Size(50, 50);

    private static readonly SKColor AnswerLight = new(0x2B, 0xD4, 0x9B);

    /// <summary>The ring that is played for; before the set-up for a question.</summary>
    public SKColor Accent { get; set; } = Palette.Accent;

    /// <summary>
    /// In the order of the marks, one for each.
    /// </summary>
    public List<UIScaleMeter> ScaleMeterList { get; } = [];
    public Node HandleRect { get; }
    public string IntervalText => sliderValue.Value;
    public string AnswerText => answerValue.Value;

    /// <summary>Locked in, or skipped: the finger moves nothing any more.</summary>
    public bool IsSelected { get; set; }

    /// <summary>The player has moved it, or touched it where it stands.</summary>
    public event Action<float>? OnSliderValueChange;

    /// <summary>Set by the host's record: nobody is told.</summary>
    public float SliderValue
    {
        get => value;
        set
        {
            // A value off the scale is held at its nearest end. The marks must rise, as Math.Clamp
            // throws when the lower bound is above the upper.
            this.value = Math.Clamp(value, (float)parts[0], (float)parts[^1]);
            DisplaySliderValue();
        }
    }

    public void Init(List<double> parts, float correctAnswer)
    {
        (this.parts, this.correctAnswer, IsSelected) = (parts, correctAnswer, false);
        // Init may run again for another question, so the old marks go first.
        ScaleMeterList.ForEach(mark => mark.Destroy());
        ScaleMeterList.Clear();
        foreach (var (i, part) in parts.Index())
        {
            var mark = new UIScaleMeter();
            // Track, fill and flag are the first three children. The marks follow them in order,
            // before the handle and the bubble; a new child of the track changes this 3.
            rangeRect.Insert(3 + i, mark);
            ScaleMeterList.Add(mark);
            // Fifteen digits hide the rounding of doubles: 0.1 + 0.2 reads 0.3. The invariant
            // culture keeps the decimal point in every language.
            mark.Init(part.ToString("G15", CultureInfo.InvariantCulture) + MarkOf(part));
        }
        answerValue.Value = AnswerNumber;
        answerSlider.IsShown = false;
        // The reveal dims the fill to 0.45, so it is set back here.
        sliderFill.Alpha = 1;
        (HandleRect.Scale, sliderValueRect.Scale) = (default, default);
        ShowHandle(Accent, null);
        handleGlow.Alpha = 0;
        Arrange();
        // The first step is shown until the record's value is set.
        SliderValue = (float)parts[0];
    }

    /// <summary>
    /// Seven digits are what a float holds reliably; more would show its rounding.
    /// </summary>
    private string AnswerNumber => correctAnswer.ToString("G7", CultureInfo.InvariantCulture);

    /// <summary>
    /// Development builds mark the ends of the right step: 1450 and 1500 for 1492. An answer that
    /// is itself a mark gets only that one.
    /// </summary>
    private string MarkOf(double part) =>
        Scene.Get<IDeviceFacts>().IsDevelopmentBuild && (parts.FindLast(below => below <= correctAnswer) == part || parts.Find(above => above >= correctAnswer) == part) ? "\n(C)" : "";

    /// <summary>
    /// Without an icon the handle shows its two arrows; with one, the check or the cross takes
    /// their place.
    /// </summary>
    private void ShowHandle(SKColor colour, string? icon)
    {
        (handleImage.Colour, handleImage.BorderColour) = (Palette.White, colour);
        (sliderFill.Colour, stem.Colour) = (colour, colour.Towards(Palette.Midnight, 0.1f));
        (sliderValueRect.Colour, sliderValueRect.ColourBelow) = (colour.Towards(Palette.White, 0.12f), colour.Towards(Palette.Midnight, 0.1f));
        var ink = colour.Towards(Palette.Midnight, 0.2f);
        (grip.Picture, grip.Tint) = (icon is null ? null : Scene.Get<PictureLibrary>().Icon(icon), ink);
        arrows.IsShown = icon is null;
        foreach (var arrow in arrows.Children)
            ((Image)arrow).Tint = ink;
    }

    /// <summary>The step that ends at or above the value; the lowest value belongs to the first.</summary>
    private (double Lower, double Upper) StepAt(double at)
    {
        // Nothing lies below the lowest mark, so its value is nudged into the first step: 1300
        // becomes 1300.0001 and gives 1300 to 1350. The comparison is made in float because the
        // value was rounded to one.
        if (at == (float)parts[0])
            at = parts[0] + 0.0001;
        // A value on a mark belongs to the step below it: 1350 gives 1300 to 1350, and 1351 gives
        // 1350 to 1400.
        return (parts.FindLast(part => part < at), parts.Find(part => part >= at));
    }

    private void DisplaySliderValue()
    {
        var (lower, upper) = StepAt(value);
        sliderValue.Value = $"{lower.ToString("G15", CultureInfo.InvariantCulture)}-{upper.ToString("G15", CultureInfo.InvariantCulture)}";
        // Two glides would pull the same nodes to different places.
        gliding?.Kill();
        var (from, to) = (XOf(lower), XOf(Math.Max(lower, upper)));
        var x = XOf(value);
        // The fill keeps 8 clear of both marks: a step from 200 to 300 is filled from 208, 84
        // wide. Max stops a very narrow step from giving a negative width.
        gliding = Sequence()
            .Append(HandleRect.MoveXTo(x, 0.12f)).Join(sliderValueRect.MoveXTo(Inside(x), 0.12f))
            .Join(sliderFill.MoveXTo(from + 8, 0.12f)).Join(sliderFill.ResizeTo(new(MathF.Max(0, to - from - 16), TrackHeight - 20), 0.12f));
    }

    /// <summary>
    /// The value's share of the scale times the width: 1492 on 1300 to 1700 lies at 192 / 400, or
    /// 0.48. A scale without length gives 0 instead of a division by zero.
    /// </summary>
    private float XOf(double at) => parts[^1] > parts[0] ? (float)((at - parts[0]) / (parts[^1] - parts[0])) * rangeRect.Width : 0;

    // The bubble stays on the screen at both ends.
    private float Inside(float x) => Math.Clamp(x, BubbleWidth / 2 - Side, MathF.Max(BubbleWidth / 2 - Side, rangeRect.Width + Side - BubbleWidth / 2));

    /// <summary>
    /// Every place is worked out from the width, so all are set anew.
    /// </summary>
    protected override void OnResized() => Arrange();

    private void Arrange()
    {
        // Nine marks on a width of 800 give a step of 100. Each mark is 86 wide and starts 43
        // before its place, which centres it there. Max covers a scale of one mark.
        var step = rangeRect.Width / Math.Max(1, parts.Count - 1);
        for (var i = 0; i < ScaleMeterList.Count; i++)
            ScaleMeterList[i].Size(step - 14, 230).At(0, 1, i * step - (step - 14) / 2, 0);
        var x = XOf(value);
        (HandleRect.X, sliderValueRect.X, answerSlider.X) = (x, Inside(x), XOf(correctAnswer));
        // Also stops a glide that was aimed at a place of the old width.
        DisplaySliderValue();
    }

    // The step in which it stands may be the one that is meant: then a touch says so.
    public void OnPointerDown(PointerEvent pointer) => Follow(pointer, isTouch: true);
    public void OnBeginDrag(PointerEvent pointer) => Follow(pointer);
    public void OnDrag(PointerEvent pointer) => Follow(pointer);
    public void OnEndDrag(PointerEvent pointer) { }

    private void Follow(PointerEvent pointer, bool isTouch = false)
    {
        // With fewer than two marks there is no step to stand in.
        if (IsSelected || parts.Count < 2 || !Scene.Get<PhotonController>().IsClickAllowed)
            return;
        var steps = parts.Count - 1;
        // The finger's share of the width, times the steps, cut to a whole number: 0.4 of 8 steps
        // is 3.2, so step 3, from 1450 to 1500. Beyond the ends the first or last step counts.
        var step = Math.Clamp((int)(rangeRect.FromScreen(pointer.Position).X / rangeRect.Width * steps), 0, steps - 1);
        var middle = (float)((parts[step] + parts[step + 1]) / 2);
        // A drag within one step would otherwise send the same value again and again.
        if (middle == value && !isTouch)
            return;
        // The handle moves at once, before the listeners hear of it.
        SliderValue = middle;
        OnSliderValueChange?.Invoke(middle);
    }

    /// <summary>Seconds, once it has begun.</summary>
    public float EntranceTime => sequence?.Duration ?? 0;

    /// <summary>
    /// The marks start 0.25 seconds apart and take 0.4 each, and the handle follows the last. Nine
    /// marks end at 2.4 seconds, and the whole at 2.75.
    /// </summary>
    public void AnimateInit()
    {
        sequence?.Kill();
        sequence = Sequence();
        foreach (var (i, mark) in ScaleMeterList.Index())
            sequence.Insert(0.25f * i, mark.Animate());
        sequence
            .Append(HandleRect.ScaleTo(1, 0.35f).Ease(Ease.OutBack)).Join(sliderValueRect.ScaleTo(1, 0.35f).Ease(Ease.OutBack));
    }

    /// <summary>For the screen's timeline: a flag runs from the lowest value to the right one, or to the player's own when that wins.</summary>
    public Sequence AnimateSliderAnswer(bool isCorrect)
    {
        // Both ends are read when the sequence is built, not when it plays, so the value must be
        // final by then.
        var (from, to) = (parts[0], isCorrect ? value : correctAnswer);
        return Sequence()
            .Call(() =>
            {
                answerSlider.IsShown = true;
                answerSlider.Scale = Vector2.One;
                sliderFill.Alpha = 0.45f;
                Scene.Get<AudioController>().PlaySound(Constants.SFX_PROGRESS_BAR);
            })
            .Append(Life.Tween(() => 0, part =>
            {
                var at = from + (to - from) * part;
                answerSlider.X = XOf(at);
                // Numbers near the flag fade to make room: fully within 36 of it, as 0.4 * 90, and
                // not at all from 126, as 1.4 * 90.
                foreach (var mark in ScaleMeterList)
                    mark.StepBack(Math.Clamp(1.4f - MathF.Abs(mark.X + mark.Width / 2 - answerSlider.X) / LabelHalf, 0, 1));
                // Whole numbers run by on the way, 1396 at half of 1300 to 1492. The end shows the
                // right number itself, even when the flag stands at the player's value.
                answerValue.Value = part >= 1 ? AnswerNumber : Math.Truncate(at).ToString(CultureInfo.InvariantCulture);
            }, 1, answerAnimationDuration).Ease(Ease.InOutSine));
    }

    /// <inheritdoc cref="AnimateSliderAnswer"/>
    public Sequence AnimateCorrectAnswer() => Sequence()
        .Call(() => ShowHandle(Palette.Right, "check"))
        .Append(sliderValueRect.ScaleTo(1.1f, 0.7f)).Join(answerPlate.ScaleTo(1.15f, 0.7f))
        .Append(sliderValueRect.ScaleTo(1, 0.7f)).Join(answerPlate.ScaleTo(1, 0.7f));

    /// <inheritdoc cref="AnimateSliderAnswer"/>
    public Sequence AnimateWrongAnswer() => Sequence()
        .Call(() =>
        {
            // Painted when the sequence gets here, so the handle keeps its ring's colour until the
            // flag has arrived.
            ShowHandle(Palette.Wrong, "cross");
            Scene.Get<AudioController>().PlaySound(Constants.SFX_RING_WRONG_ANSWER);
        })
        .Append(sliderValueRect.ScaleTo(1.1f, 0.7f)).Join(handleGlow.FadeTo(1, 0.7f))
        .Wait(0.2f)
        .Append(sliderValueRect.ScaleTo(1, 0.7f)).Join(handleGlow.FadeTo(0, 0.7f));

    /// <inheritdoc cref="AnimateSliderAnswer"/>
    public Tween AnimateHandle() => HandleRect.ScaleTo(1.1f, 0.4f).Loop(2, LoopType.Yoyo);
}
