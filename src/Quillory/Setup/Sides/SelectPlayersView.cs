/*
 * Fills the side-choosing screen with cards for single players, and opens the editor whenever the
 * players model reports that one was selected.
 */
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Play;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>Chooses who plays, each for themselves.</summary>
public sealed class SelectPlayersView() : SelectSidesView<PlayerData>(new PlayerSides())
{
    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        Hear(EditSelected, heard => Players.OnPlayerSelected += heard, heard => Players.OnPlayerSelected -= heard);
    }

    private void EditSelected()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        OpenEditor();
    }

    protected override SideCardCell<PlayerData> MakeCard() => new UIPlayerCardCell();
    /// <summary>
    /// One size for all needs the ages of all cards together, so it is set here and not by each
    /// card.
    /// </summary>
    protected override void Arrange(IEnumerable<Node> cards) => PodiumNames.ShowInOneSize(42, [.. cards.Cast<UIPlayerCardCell>().Select(card => card.Age)], least: 24);
}
