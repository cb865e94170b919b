/*
 * Holds what the sliders with fixed stops share: a whole-number slider with one picture node per
 * stop, of which the chosen one stands out. A subclass calls MakeStops first and MoveTo
 * afterwards; each change of value, by finger or by code, redraws the stops and then reaches the
 * subclass through Report.
 */
using System.Numerics;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>A slider with a few stops, each with its picture above and its words below. The whole height takes the finger.</summary>
public abstract class StopSlider : Node
{
    private const float Resting = 0.78f;
    private const float KnobReach = 40;

    private Slider? slider;
    private Node[] stops = [];

    protected int Position => (int)(slider?.Value ?? 0);

    protected void MakeStops(params Node[] marks)
    {
        // Removes the former slider and its marks, so the stops can be made anew when the options
        // change.
        DestroyChildren();
        stops = marks;
        slider = Add(new Slider(0, Math.Max(0, marks.Length - 1), isWhole: true).Fill(110, 0, 110));
        var scale = slider.Add(new Node { TakesTaps = false }.Fill(KnobReach, 0, KnobReach));
        // Spreads the marks evenly: three stand at 0, 0.5 and 1. A single one stands at 0, which
        // also avoids dividing by zero.
        for (var i = 0; i < marks.Length; i++)
            scale.Add(marks[i].CentredAt(marks.Length > 1 ? i / (marks.Length - 1f) : 0, 0.5f));
        slider.OnValueChanged += _ =>
        {
            ShowPosition(0.2f);
            Report(Position);
        };
        ShowPosition(0);
    }

    /// <summary>Reports like a finger's move when it moves.</summary>
    protected void MoveTo(int position) => slider?.Value = position;

    protected abstract void Report(int position);

    private void ShowPosition(float seconds)
    {
        for (var i = 0; i < stops.Length; i++)
        {
            var isChosen = i == Position;
            // Zero seconds sets the look directly, for stops that were just made.
            if (seconds == 0)
                (stops[i].Scale, stops[i].Alpha) = (new Vector2(isChosen ? 1 : Resting), isChosen ? 1 : 0.5f);
            else
            {
                stops[i].ScaleTo(isChosen ? 1 : Resting, seconds).Ease(Shell.Curves.Button);
                stops[i].FadeTo(isChosen ? 1 : 0.5f, seconds);
            }
        }
    }
}
