using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Questions;

/// <summary>Asks for six categories by chance. A tap only reports; the owner shows what came of it.</summary>
public sealed class UIRandomSelectionToggle : UIButton
{
    private readonly Box edge, face;
    private readonly Image icon;
    private bool isOn;

    public UIRandomSelectionToggle()
    {
        Name = "RandomSelection";
        edge = Add(new Box { Radius = 48, Shadow = new(Palette.Shadow, 24, 12) });
        face = Add(new Box { Radius = 48 }.Fill(bottom: 14));
        icon = face.Add(new Image(Scene.Get<PictureLibrary>().Icon("random")).Size(92, 92));
        this.Size(144, 144);
        SetState(false);
    }

    public bool IsOn => isOn;

    /// <summary>With the state that the player wants.</summary>
    public event Action<bool>? OnTapped;

    public void SetState(bool isOn)
    {
        this.isOn = isOn;
        var look = isOn ? ButtonLook.Main : ButtonLook.Quiet;
        (edge.Colour, face.Colour, face.ColourBelow, icon.Tint) = (look.Edge, look.Face, look.FaceBelow, look.Ink);
    }

    public override void OnPointerClick(PointerEvent pointer) => OnTapped?.Invoke(!isOn);
}
