/*
 * Offers one genius for picking and shows whether it is taken. Init has the GeniusPlace load the
 * figure, a tap passes the Id to OnTapped, and the button does not mark itself: its owner calls
 * SetSelected or SetUnselected. DestroyGenius releases the figure and makes the button free again.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Setup;

/// <summary>A genius on a small stage of its own, to be picked.</summary>
public sealed class UIGeniusButton : UIButton
{
    /// <summary>
    /// Goes to Place for the figure. PopIn scales the place itself, whose resting scale is 1.
    /// </summary>
    private const float geniusRootBaseScale = 0.9f;

    private static readonly (SKColor, SKColor) Light = (new(0x7A, 0x52, 0xEA), new(0x42, 0x22, 0x96)), Dusk = (new(0x2A, 0x1C, 0x66), new(0x1D, 0x12, 0x4C));

    private readonly Box stage;
    private readonly GeniusPlace geniusRect;
    private readonly Image taken;

    public UIGeniusButton(GeniusData genius)
    {
        Id = genius.Id;
        Name = genius.Id.ToString();
        // OnTapped is looked up at the tap, so handlers that are added after construction are
        // reached too.
        onClickEvent = () => OnTapped?.Invoke(Id);
        // The figure moves all the time: what stands still behind it is kept as a picture.
        Add(new Node { IsFlattened = true }.With(
            stage = new Box { Radius = 48, Shadow = new(Palette.Shadow, 30, 14) },
            new Label(Fonts.Label, genius.NameTerm) { MaxLines = 1, MinSize = 28, MaxSize = Fonts.Label.Size }.High(76).Across(0, 20, 20, 8),
            taken = new Image(Scene.Get<PictureLibrary>().Icon("lock")) { Tint = Palette.Soft }.Size(60, 60).At(1, 1, -22, -22)));
        Add(geniusRect = new GeniusPlace().Fill(16, 26, 16, 92));
        // Has to come last, since it writes to the stage, the lock and the place made above.
        SetSelected(false);
    }

    public CharacterData.CharacterName Id { get; }

    /// <summary>True while a side has the genius.</summary>
    public bool isSelected { get; private set; }

    public event Action<CharacterData.CharacterName>? OnTapped;

    /// <param name="onAddressableLoaded">Called once, figure or not.</param>
    public void Init(Action onAddressableLoaded) => geniusRect.Place(Id, geniusRootBaseScale, onAddressableLoaded);

    public void SetSelected() => SetSelected(true);
    public void SetUnselected() => SetSelected(false);

    /// <summary>
    /// Keeps five things in step: the flag, the lock, the taps, the stage's colours and the
    /// figure's colour. Taken means lock shown, no taps, Dusk and a dark figure. Without a figure
    /// the other four still change.
    /// </summary>
    private void SetSelected(bool isTaken)
    {
        isSelected = isTaken;
        taken.IsShown = isTaken;
        TakesTaps = !isTaken;
        (stage.Colour, stage.ColourBelow) = isTaken ? Dusk : Light;
        if (isTaken)
            geniusRect.Genius?.SetDarkColor();
        else
            geniusRect.Genius?.SetDefaultColor();
    }

    public void PopIn(float after)
    {
        // The starting pose is set at once, not after the wait, so the figure stays small and
        // shifted until its turn. With after = 0.2 it comes to rest at 0.5 seconds.
        geniusRect.Shift = new(0, -60);
        geniusRect.Scale = new(0.7f);
        Sequence().Wait(after).Append(geniusRect.ScaleTo(1, 0.3f).Ease(Curves.Popup)).Join(geniusRect.ShiftTo(default, 0.3f).Ease(Curves.Popup));
    }

    public void DestroyGenius()
    {
        geniusRect.Release();
        SetSelected(false);
    }
}
