/*
 * Passes the slots of the cards to the model by way of Ask, which supplies the player that the
 * model's call takes.
 */
using Quillory.Online;
using Quillory.Play;

namespace Quillory.Rings;

public sealed class RingDragAndOrderController(RingDragAndOrderModel model, GameModel game, PhotonController room)
    : RingQuestionController<RingDragAndOrderModel>(model, game, room)
{
    /// <inheritdoc cref="RingDragAndOrderModel.UpdateDropOption"/>
    public void UpdateDropOption(Dictionary<string, int> dropOptions) => Ask(player => Model.UpdateDropOption(player, dropOptions));
}
