using System.Numerics;
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;
using Quillory.Online;
using Quillory.Questions;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Rings;

/// <summary>A card that a finger moves. Its name is its option's text.</summary>
public sealed class UIAnswerDrag : RingPiece, IDragHandler, IPointerClickHandler
{
    public const float LargestText = 78;
    private const float Lifted = 1.15f, LiftTime = 0.2f, GlideTime = 0.18f;

    private readonly DragBoard board;
    private readonly Grip grip;
    private readonly Image mark;
    private Vector2 prevPosition;
    private Tween? lifting;
    private Tween? gliding;

    /// <param name="isTall">Higher than a line of text: the grip stands below the text instead of beside it.</param>
    public UIAnswerDrag(DragBoard board, bool isTall) : base(46)
    {
        this.board = board;
        (AnchorMin, AnchorMax) = (new(0.5f), new(0.5f));
        Face.With(
            grip = Beside(new Grip(), 36, 54),
            mark = Beside(new Image(), 76, 76),
            label = new Text(Fonts.Answer) { MinSize = 38, MaxSize = LargestText, Ellipsis = true, IsPlain = true, MaxLines = isTall ? 4 : 2 });
        _ = isTall ? label.Fill(26, 44, 26, 84) : label.Fill(112, 8, 76, 8);

        T Beside<T>(T node, float width, float height) where T : Node =>
            isTall ? node.Size(width, height).CentredAt(0.5f, 0, 0, 54) : node.Size(width, height).CentredAt(0, 0.5f, 62);
    }

    public DragAndDrop dragAndDropData { get; } = new();
    public Text label { get; }
    public bool isDrag { get; private set; }
    public bool isDragDisable { get; private set; }

    public void Init(string text, int answerId, int id, bool containsSuperscriptOrSubscript)
    {
        Name = text;
        (dragAndDropData.Id, dragAndDropData.AnswerId) = (id, answerId);
        SetFont(containsSuperscriptOrSubscript);
        label.Write(text);
        if (Scene.Get<IDeviceFacts>().IsDevelopmentBuild)
            label.Value += $" ({answerId + 1})";
        SetInitState();
        label.Alpha = 0;
        Hide();
        PutBack(0);
    }

    public void SetFont(bool containsSuperscriptOrSubscript) => label.Style = RingLooks.Font(containsSuperscriptOrSubscript);

    public void SetInitState()
    {
        (isDrag, isDragDisable, Alpha, TakesTaps, Scale) = (false, false, 1, true, Vector2.One);
        Show(RingLooks.Default(Accent), null);
        Glow(null);
    }

    public void SetCorrectState() => Show(AnswerLook.Correct, "check");
    public void SetWrongState() => Show(AnswerLook.Incorrect, "cross");
    public void SetDisableState() => isDragDisable = true;

    private void Show(AnswerLook look, string? icon)
    {
        Paint(look);
        label.Colour = look.Ink;
        grip.IsShown = icon is null;
        grip.Colour = look.Index;
        (mark.IsShown, mark.Tint) = (icon is not null, Palette.White);
        mark.Picture = icon is null ? null : Scene.Get<PictureLibrary>().Icon(icon);
    }

    public void InitAnimation() => ComeIn(label);

    public void DisableRevealAnimator()
    {
        StopEntrance();
        label.Alpha = 1;
    }

    public Sequence AnimateCorrectAnswer() => Flip(SetCorrectState);
    public Sequence AnimateWrongAnswer() => FlashWrong(Flip(SetWrongState));
    public Sequence AnimateDisplayCorrectAnswer() => Sequence().Append(FadeTo(0, 0.05f)).Call(SetCorrectState).Append(FadeTo(1, 0.05f));

    /// <summary>Says that it may be dropped here.</summary>
    internal void Invite(bool isInvited) => Glow(isInvited ? Accent : null);

    /// <summary>Stands at the place at once, and is seen gliding there.</summary>
    internal void PutAt(Vector2 place, float seconds = GlideTime, float after = 0)
    {
        if (place == AnchoredPosition)
        {
            if (Shift == default)
                MoveToBack();
            return;
        }
        var way = AnchoredPosition + Shift - place;
        gliding?.Kill();
        AnchoredPosition = place;
        Shift = way;
        gliding = Sequence().Insert(after, ShiftTo(default, seconds).Ease(seconds > GlideTime ? Ease.InOutSine : Ease.OutCubic)).Call(MoveToBack);
    }

    /// <summary>To the slot where it belongs by now, or to its own place.</summary>
    internal void PutBack(float seconds = GlideTime)
    {
        if (seconds > 0)
        {
            PutAt(board.PlaceOf(this), seconds);
            return;
        }
        gliding?.Kill();
        (AnchoredPosition, Shift) = (board.PlaceOf(this), default);
    }

    public void OnBeginDrag(PointerEvent pointer)
    {
        if (!MayAct() || isDragDisable)
            return;
        Play(Constants.SFX_GRAB_ITEM);
        isDrag = true;
        gliding?.Kill();
        prevPosition = AnchoredPosition += Shift;
        Shift = default;
        // What lies below it is what it is dropped on.
        TakesTaps = false;
        MoveToFront();
        Lift(Lifted);
        Follow(pointer);
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (isDrag)
            Follow(pointer);
    }

    private void Follow(PointerEvent pointer)
    {
        AnchoredPosition = prevPosition + (pointer.Position - pointer.PressPosition) / Scene.PixelsPerUnit;
        board.ShowTarget(this, pointer);
    }

    public void OnEndDrag(PointerEvent pointer)
    {
        if (!isDrag)
            return;
        isDrag = false;
        TakesTaps = true;
        Play(Constants.SFX_DROP_ITEM);
        Lift(1);
        if (MayAct())
            board.Drop(this, pointer);
        PutBack();
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        if (MayAct() && !isDragDisable && Vector2.DistanceSquared(AnchoredPosition, dragAndDropData.DefaultPosition) > 1e-10f)
            Play(Constants.SFX_DROP_ITEM);
    }

    private void Lift(float to)
    {
        lifting?.Kill();
        lifting = ScaleTo(to, LiftTime);
    }

    private void Play(string sound) => Scene.Get<AudioController>().PlaySound(sound);

    private bool MayAct() => Scene.Get<PhotonController>().MayAct();

    /// <summary>Six dots: this can be taken.</summary>
    private sealed class Grip : Node
    {
        public SKColor Colour { get; set { field = value; Changed(); } }

        protected override void OnDraw(SKCanvas canvas, float alpha)
        {
            for (var i = 0; i < 6; i++)
                canvas.DrawCircle(Width * (0.2f + 0.6f * (i % 2)), Height * (0.12f + 0.38f * (i / 2)), 6.5f, Scene.Painting.Fill(Colour, alpha));
        }
    }
}
