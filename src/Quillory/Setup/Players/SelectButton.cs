/*
 * Extends a push button with a tick and its own label, and switches look, term and tick together
 * in SetSelected. The owner keeps the state and must call it after every change, as a tap only
 * runs onTapped.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>Takes a card into the game or the team, and says with colour and tick whether it is in.</summary>
internal sealed class SelectButton : PushButton
{
    private readonly Label ButtonText;
    private readonly Image SelectCheckmark;
    private readonly string selectTerm, selectedTerm;
    private Tween? checkmarkTween;

    public SelectButton(string selectTerm, string selectedTerm, Action onTapped) : base("", onTapped, ButtonLook.Paper)
    {
        (this.selectTerm, this.selectedTerm, Name) = (selectTerm, selectedTerm, "Select");
        (Radius, Shadow) = (48, SideCard.KeyShadow);
        Content.Padding = new(24, 8);
        SelectCheckmark = Content.Add(new Image(Scene.Get<PictureLibrary>().Icon("check")) { Tint = Palette.White }.Size(56, 56));
        Text = ButtonText = Content.Add(new Label(Fonts.Button) { MaxLines = 1, MinSize = 34, MaxSize = 52 });
        this.High(120);
        // Comes last, since it uses the tick and label made above.
        SetSelected(false);
    }

    public void SetSelected(bool isSelected)
    {
        Look = isSelected ? ButtonLook.On : ButtonLook.Paper;
        ButtonText.Term = isSelected ? selectedTerm : selectTerm;
        // A running tween would go on changing the scale that is reset below.
        checkmarkTween?.Kill();
        SelectCheckmark.IsShown = isSelected;
        // The tick starts from nothing and grows to full size in 0.2 seconds.
        SelectCheckmark.Scale = default;
        if (isSelected)
            checkmarkTween = SelectCheckmark.ScaleTo(1, 0.2f).Ease(Curves.Button);
    }
}
