/*
 * Lays out one text button per option and keeps their text sizes together. Init is called for each
 * question: it provides the buttons, resets the shared size, sets the texts and then fits the size
 * again.
 */
using Quillory.Engine.Nodes;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Rings;

/// <summary>The text options of a question in two columns, all in one size.</summary>
/// <param name="picksOne">Only one can be chosen.</param>
public sealed class TextOptions(bool picksOne) : Node
{
    private TextSizeUpdater? textSizes;

    public List<UIRingAnswerButton> Buttons { get; } = [];

    /// <param name="right">Marked in development builds.</param>
    public void Init(IReadOnlyList<string> options, IReadOnlyList<string> right, SKColor ring)
    {
        Provide(options.Count);
        // One option with raised or lowered signs is enough for all the buttons to be told.
        var hasSigns = options.Any(option => option.ContainsSuperscriptOrSubscript());
        textSizes!.ResetFontSize();
        for (var i = 0; i < options.Count; i++)
        {
            Buttons[i].Accent = ring;
            Buttons[i].Init(options[i], right.Contains(options[i]), hasSigns);
        }
        textSizes.UpdateFontSize();
    }

    private void Provide(int count)
    {
        // An equal count keeps the buttons and their size updater; only the texts change.
        if (Buttons.Count == count)
            return;
        DestroyChildren();
        Buttons.Clear();
        for (var i = 0; i < count; i++)
            Buttons.Add(new UIRingAnswerButton($"{i}", picksOne));
        Add(new Grid(2, [.. Buttons]) { Gap = new(26, 22) });
        // Made anew with the buttons, because it works on their labels.
        textSizes = new TextSizeUpdater(UIRingAnswerButton.LargestText, [.. Buttons.Select(button => button.Answer)]);
    }
}
