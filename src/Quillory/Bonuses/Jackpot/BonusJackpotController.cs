/*
 * Hands a tap on the spin button to the model's StartSpin, by way of Ask.
 */
using Quillory.Online;
using Quillory.Play;

namespace Quillory.Bonuses;

public sealed class BonusJackpotController(BonusJackpotModel model, GameModel game, PhotonController room) : BonusGameController<BonusJackpotModel>(model, game, room)
{
    public void StartSpin() => Ask(_ => Model.StartSpin());
}
