using Quillory.Engine.Tweens;

namespace Quillory.Shell;

/// <summary>How the interface moves.</summary>
public static class Curves
{
    /// <summary>A box that pops up: past its size and back.</summary>
    public static readonly Func<float, float> Popup = Ease.Back(1.4f);

    /// <summary>Buttons that follow it.</summary>
    public static readonly Func<float, float> Button = Ease.Back(2.2f);

    /// <summary>Away: draws breath first.</summary>
    public static readonly Func<float, float> Hide = Ease.InBack;
}
