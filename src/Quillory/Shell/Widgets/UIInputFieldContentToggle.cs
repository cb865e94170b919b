/*
 * Acts as a clear button while its text field holds text and as a paste button while it is empty.
 * The field's value decides both the icon and what a tap does, so no mode is stored here that
 * could disagree with it.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;

namespace Quillory.Shell;

/// <summary>Stands in a text field and empties it or, when it is empty, pastes the clipboard.</summary>
public sealed class UIInputFieldContentToggle : UIButton
{
    private readonly TextField field;
    private readonly Image icon;
    /// <summary>
    /// Null until Init; taps work before that, only without sound.
    /// </summary>
    private AudioController? audio;

    public UIInputFieldContentToggle(TextField field, float size = 104)
    {
        this.field = field;
        Name = "PasteOrClear";
        Add(new Box { Colour = Palette.PaperShade, Radius = size / 2 });
        icon = Add(new Image { Tint = Palette.AccentDeep }.Size(size * 0.56f, size * 0.56f));
        this.Size(size, size);
        onClickEvent = Tapped;
        Life.Hear(ShowIcon, heard => field.OnValueChanged += heard, heard => field.OnValueChanged -= heard);
        // Sets the first icon, as the handler above runs only on a change.
        ShowIcon(field.Value);
    }

    public void Init(AudioController audioController)
    {
        audio = audioController;
        ShowIcon(field.Value);
    }

    private void ShowIcon(string text) => icon.Picture = Scene.Get<PictureLibrary>().Icon(text.Length > 0 ? "clear" : "paste");

    private void Tapped()
    {
        audio?.PlaySound(Constants.SFX_BUTTONTAP);
        // An empty or missing clipboard leaves the field as it is.
        if (field.Value.Length > 0)
            field.Value = "";
        else if (Scene.Platform.Clipboard is { Length: > 0 } text)
            field.Value = text;
    }
}
