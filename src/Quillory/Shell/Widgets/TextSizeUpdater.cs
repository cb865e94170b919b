using Quillory.Engine.Nodes;

namespace Quillory.Shell;

/// <summary>Gives a group of fitted texts, such as four answers, one size: the smallest that fits all.</summary>
public sealed class TextSizeUpdater(float defaultFontSize, params List<Text> texts)
{
    public List<Text> texts { get; } = texts;

    /// <summary>A text that needs to be smaller still is so alone.</summary>
    public float SmallestShared { get; init; }

    /// <summary>After this frame's layout, when every text has found its own size.</summary>
    public void UpdateFontSize()
    {
        if (texts.Count > 0)
            texts[0].AtEndOfFrame(Equalise);
    }

    private void Equalise()
    {
        var size = defaultFontSize;
        foreach (var text in texts)
            if (text.IsShownInScene)
                size = MathF.Min(size, MathF.Max(SmallestShared, text.FittedSize));
        foreach (var text in texts)
            text.MaxSize = size;
    }

    public void ResetFontSize() => texts.ForEach(text => text.MaxSize = defaultFontSize);
}
