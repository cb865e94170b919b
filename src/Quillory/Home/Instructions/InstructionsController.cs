/*
 * Hands each call straight to InstructionsModel and keeps no state; the model stores the force
 * flag or raises events, and the screens that listen do the work.
 */
using Quillory.Engine.Scenes;

namespace Quillory.Home;

/// <summary>What screens call for the instructions.</summary>
public sealed class InstructionsController(InstructionsModel model) : SceneObject
{
    public void ViewInstructions(int page) => model.ViewInstructions(page);
    public void DisableForceInstructions() => model.DisableForceInstructions();
    public void ShowHowToPlayOverlay() => model.ShowHowToPlayOverlay();
    public void CloseHowToPlayOverlay() => model.CloseHowToPlayOverlay();
    public void ShowRulesView() => model.ShowRulesView();
}
