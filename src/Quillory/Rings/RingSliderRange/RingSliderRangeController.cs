/*
 * Passes the handle's value on to the model through Ask, which supplies the player.
 */
using Quillory.Online;
using Quillory.Play;

namespace Quillory.Rings;

public sealed class RingSliderRangeController(RingSliderRangeModel model, GameModel game, PhotonController room)
    : RingQuestionController<RingSliderRangeModel>(model, game, room)
{
    public void UpdateSliderValue(float value) => Ask(player => Model.UpdateSliderValue(player, value));
}
