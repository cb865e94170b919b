using Quillory.Engine.Scenes;
using Quillory.Setup;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>Before the first game on a device somebody offers to explain it, once.</summary>
internal static class FirstGame
{
    /// <param name="remember">Notes where the player was heading, who goes on from the offer.</param>
    /// <returns>What is to be shown instead of that; null when it isn't the first game.</returns>
    public static UIView? Announce(Scene scene, Action remember)
    {
        if (!scene.Get<GameSetupModel>().IsFirstGame || scene.Find<FirstGameInfoPopupView>() is not { } popup)
            return null;
        remember();
        GameSetupController.Instance.StoreFirstGameAnnouncement();
        return popup;
    }
}
