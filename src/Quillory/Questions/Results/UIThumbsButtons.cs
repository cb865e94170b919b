using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Questions;

/// <summary>Was it a good question? One thumb at most is chosen.</summary>
public sealed class UIThumbsButtons : Node
{
    private const float Side = 104;

    private readonly Thumb toggleLike;
    private readonly Thumb toggleDislike;

    public UIThumbsButtons()
    {
        var icons = Scene.Get<PictureLibrary>();
        Add(new Row(20,
            new Label(Fonts.PaperText with { Colour = Palette.InkSoft, Size = 50 }, "Question.Like") { Wraps = false },
            toggleLike = new Thumb(icons.Icon("thumbs-up"), "Like"),
            toggleDislike = new Thumb(icons.Icon("thumbs-down"), "Dislike"))
        { Stretches = false });
        PreferredHeight = Side;
    }

    public event Action? OnLikeTapped;
    public event Action? OnDislikeTapped;

    public void Init()
    {
        toggleLike.Tapped = () => Choose(OnLikeTapped, isLike: true);
        toggleDislike.Tapped = () => Choose(OnDislikeTapped, isLike: false);
        Show(like: false, dislike: false);
    }

    private void Choose(Action? notice, bool isLike)
    {
        Show(isLike, !isLike);
        notice?.Invoke();
    }

    private void Show(bool like, bool dislike)
    {
        toggleLike.Show(like);
        toggleDislike.Show(dislike);
    }

    private sealed class Thumb : UIToggle
    {
        private readonly Box ground;

        public Thumb(IDrawable? icon, string name) : base(icon, icon)
        {
            Name = name;
            Insert(0, ground = new Box { Radius = Side / 2 });
            toggleImage.Fill(24, 24, 24, 24);
            this.Size(Side, Side);
            OnToggleSet += (_, _) => Tapped?.Invoke();
        }

        public Action? Tapped { get; set; }

        public void Show(bool isOn)
        {
            SetState(isOn);
            (ground.Colour, toggleImage.Tint) = isOn ? (Palette.Accent, Palette.White) : (Palette.PaperShade, Palette.InkSoft);
        }
    }
}
