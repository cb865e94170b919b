/*
 * Hands the view's wishes to the model; a tapped coin goes through Ask, which supplies the player
 * it is collected for.
 */
using Quillory.Online;
using Quillory.Play;

namespace Quillory.Bonuses;

public sealed class PointsGrabController(PointsGrabModel model, GameModel game, PhotonController room) : BonusGameController<PointsGrabModel>(model, game, room)
{
    /// <inheritdoc cref="PointsGrabModel.PopulateCoinSlots"/>
    public void PopulateCoinSlots() => Model.PopulateCoinSlots();

    public void CollectCoin(int slotId) => Ask(player => Model.CollectCoin(player, slotId));
}
