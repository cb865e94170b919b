using Quillory.Engine.Tweens;
using Quillory.Shell;

namespace Quillory.Bonuses;

/// <summary>The key that starts the reels; it flashes until somebody taps it.</summary>
public sealed class UITapToSpinButton : PushButton
{
    private Tween? flashing;

    public UITapToSpinButton(string term, Action tapped) : base(term, tapped) => (Text!.Style, Text.MaxSize) = (Fonts.Title, Fonts.Title.Size);

    /// <summary>Each time it flashes.</summary>
    public event Action? OnFlash;

    public void StartFlashing()
    {
        flashing?.Kill();
        flashing = Sequence()
            .Wait(1.8f)
            .Call(() => OnFlash?.Invoke())
            .Append(RotateTo(3, 0.07f)).Append(RotateTo(-3, 0.1f)).Append(RotateTo(0, 0.08f))
            .Loop(-1);
    }

    public void StopFlashing()
    {
        flashing?.Kill();
        Rotation = 0;
    }

    /// <summary>The reels run.</summary>
    public void Hide()
    {
        StopFlashing();
        IsShown = false;
    }
}
