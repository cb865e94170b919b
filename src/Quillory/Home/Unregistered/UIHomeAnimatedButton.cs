/*
 * Keeps a push button dim until it is told to take on its proper look, and can flash a frame
 * around it. Init sets the fixed dark look and clears any flash, SetDefaultState puts back the
 * look that the constructor was given, and Glow fades the frame in and out once.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>A key that lies in the dark until the lights go on, and then glows for a moment.</summary>
public sealed class UIHomeAnimatedButton : PushButton
{
    private static readonly ButtonLook Dark = new(new(0x2B, 0x1D, 0x6B), new(0x22, 0x16, 0x58), new(0x17, 0x0E, 0x42), new(0x6E, 0x5C, 0xB8));

    private readonly ButtonLook lit;
    private readonly Box AnimatedFrame;
    private Sequence? glowing;

    public UIHomeAnimatedButton(string term, Action onClick, ButtonLook look, IDrawable? icon) : base(term, onClick, look, icon)
    {
        lit = look;
        Insert(0, AnimatedFrame = new Box { Colour = default, Border = 12, BorderColour = Palette.AccentLight, Radius = 60, TakesTaps = false, Alpha = 0 }.Fill(-18, -18, -18, -18));
    }

    public void Init()
    {
        DisableAnimation();
        Look = Dark;
    }

    public void SetDefaultState() => Look = lit;

    public void Glow()
    {
        // A sequence still running is killed first, so that two never pull at the frame's alpha
        // together. A full run takes 0.2 + 0.6 = 0.8 seconds.
        glowing?.Kill();
        glowing = Sequence().Append(AnimatedFrame.FadeTo(1, 0.2f)).Append(AnimatedFrame.FadeTo(0, 0.6f));
    }

    public void DisableAnimation()
    {
        // Killed before the alpha is cleared, or the running fade would raise it again.
        glowing?.Kill();
        AnimatedFrame.Alpha = 0;
    }
}
