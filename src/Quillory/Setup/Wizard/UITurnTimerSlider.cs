/*
 * Lets the user choose among three speeds of the turn timer, translating between stop positions
 * and TurnTime.Type through one list.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>How fast the clock of a turn runs. It is gone while there is no clock.</summary>
public sealed class UITurnTimerSlider : StopSlider
{
    /// <summary>
    /// In the same order as the stops made in the constructor; a change to one needs the same
    /// change to the other.
    /// </summary>
    private readonly List<TurnTime.Type> values = [TurnTime.Type.Slow, TurnTime.Type.Normal, TurnTime.Type.Fast];

    public UITurnTimerSlider()
    {
        MakeStops(Stop("hourglass", "Setup.Slow"), Stop("timer", "Setup.Normal"), Stop("bolt", "Setup.Fast"));
        // Nobody can have subscribed yet, so this starting position is not heard outside.
        MoveTo(values.IndexOf(TurnTime.Type.Normal));
    }

    public event Action<TurnTime.Type>? OnValueChanged;

    public void UpdateSlider(TurnTime.Type type)
    {
        // NoTimer is not in the list and would give -1. The slider stays where it was and is only
        // made invisible and deaf to taps.
        if (type != TurnTime.Type.NoTimer)
            MoveTo(values.IndexOf(type));
        Alpha = type == TurnTime.Type.NoTimer ? 0 : 1;
        TakesTaps = type != TurnTime.Type.NoTimer;
    }

    protected override void Report(int position) => OnValueChanged?.Invoke(values[position]);

    private Node Stop(string icon, string term) => new Node().Size(380, 420).With(
        new Image(Scene.Get<PictureLibrary>().Icon(icon)) { Tint = Palette.Accent }.Size(200, 200).CentredAt(0.5f, 0.5f, 0, 170),
        new Label(Fonts.PaperHead, term) { MaxLines = 1, MinSize = 40, MaxSize = 80 }.Size(380, 110).CentredAt(0.5f, 0.5f, 0, -120));
}
