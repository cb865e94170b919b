/*
 * Hands a player's pull of the lever to the model's PullLever through Ask.
 */
using Quillory.Online;
using Quillory.Play;

namespace Quillory.Bonuses;

public sealed class SpinWheelController(SpinWheelModel model, GameModel game, PhotonController room) : BonusGameController<SpinWheelModel>(model, game, room)
{
    public void PullLever() => Ask(Model.PullLever);
}
