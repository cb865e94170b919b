/*
 * Plays the tap sound and asks for confirmation through the scene's IAlerts; leave is only handed
 * on to Confirm and not called here.
 */
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>The question behind every Home button of the setup.</summary>
public static class DiscardSetup
{
    public static void Ask(Action leave, string messageTerm = Constants.TERM_ARE_YOU_SURE_YOU_WANT_TO_DISCARD_GAME_SETUP)
    {
        AudioController.Instance.PlaySound(Constants.SFX_BUTTONTAP);
        Scene.Current.Get<IAlerts>().Confirm(Constants.TERM_WARNING, messageTerm, leave);
    }
}
