using Quillory.Engine.Drawing;
using Quillory.Engine.Tweens;
using Quillory.Shell;

namespace Quillory.Bonuses;

/// <summary>A heading that comes letter by letter: each pops up at its own place.</summary>
public sealed class UISpinToWinHeading(TextStyle style) : UICustomTextFormat(style)
{
    /// <summary>Seconds: from one letter to the next, and what each takes.</summary>
    private const float lettersDelay = 0.025f, letterPopupTime = 0.35f;

    private float[] scales = [];
    private Tween? popup;

    public Tween Animate()
    {
        popup?.Kill();
        scales = new float[Layout.Text.Length];
        Pop(0);
        var time = (scales.Length - 1) * lettersDelay + letterPopupTime;
        return popup = Life.Tween(() => 0, Pop, time, time).Ease(Ease.Linear).OnComplete(Reset);
    }

    /// <summary>All letters stand there.</summary>
    public void Reset()
    {
        popup?.Kill();
        Layout.CharacterScales = null;
        Changed();
    }

    private void Pop(float seconds)
    {
        for (var i = 0; i < scales.Length; i++)
            scales[i] = Ease.OutBack(Math.Clamp((seconds - i * lettersDelay) / letterPopupTime, 0, 1));
        // Another layout may have taken the place of the first.
        Layout.CharacterScales = scales;
        Changed();
    }
}
