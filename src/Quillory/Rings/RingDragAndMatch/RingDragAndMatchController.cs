/*
 * Passes the places of the cards to the model by way of Ask, which supplies the player that the
 * model's call takes.
 */
using Quillory.Online;
using Quillory.Play;

namespace Quillory.Rings;

public sealed class RingDragAndMatchController(RingDragAndMatchModel model, GameModel game, PhotonController room)
    : RingQuestionController<RingDragAndMatchModel>(model, game, room)
{
    /// <inheritdoc cref="RingDragAndMatchModel.UpdateMatchOption"/>
    public void UpdateMatchOption(Dictionary<string, int> matchOptions) => Ask(player => Model.UpdateMatchOption(player, matchOptions));
}
