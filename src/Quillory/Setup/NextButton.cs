/*
 * Adds running arrows to a push button and ties them to whether it may be tapped. Allow switches
 * both together; Rest stops only the arrows and leaves IsActive alone.
 */
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>Leads through the setup. Its arrows run while it can be tapped.</summary>
public sealed class NextButton : PushButton
{
    private readonly UIArrowsAnimation arrowsAnimation;

    public NextButton(Action onTapped) : base("Button Next", onTapped)
    {
        this.Size(520, 176);
        Radius = 60;
        Content.Gap = 24;
        arrowsAnimation = Content.Add(new UIArrowsAnimation(size: 72));
        // Starts locked; the arrows must exist by now, because Allow brings them to rest.
        Allow(false);
    }

    public void Allow(bool isAllowed)
    {
        if (isAllowed != IsActive)
            IsActive = isAllowed;
        // Arrows that are running already are left alone, so repeated calls with true don't start
        // them over.
        if (!isAllowed)
            Rest();
        else if (!arrowsAnimation.IsAnimating)
        {
            arrowsAnimation.Init();
            arrowsAnimation.Animate(-1, null);
        }
    }

    public void Rest()
    {
        arrowsAnimation.KillAnimation();
        arrowsAnimation.Show();
    }
}
