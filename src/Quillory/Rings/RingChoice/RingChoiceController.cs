/*
 * Passes a chosen option or a fifty-fifty request from the screen to the model. Both go through
 * the inherited Ask, which drops them unless the room allows it, a host is active and there is a
 * current player. The sealed classes only bind a model to its record.
 */
using Quillory.Data;
using Quillory.Online;
using Quillory.Play;

namespace Quillory.Rings;

public abstract class RingChoiceController<TModel, TRecord>(TModel model, GameModel game, PhotonController room) : RingQuestionController<TModel>(model, game, room)
    where TModel : RingChoiceModel<TRecord> where TRecord : RingGameDataBase, new()
{
    /// <summary>
    /// Ask supplies just the player's id, so the lambda carries the answer along.
    /// </summary>
    public void SelectAnswer(string answer) => Ask(player => Model.SelectAnswer(player, answer));
    public void SelectFiftyFiftyAssist() => Ask(Model.SelectFiftyFiftyAssist);
}

public sealed class RingSingleChoiceTextController(RingSingleChoiceTextModel model, GameModel game, PhotonController room)
    : RingChoiceController<RingSingleChoiceTextModel, RingSingleChoiceTextData>(model, game, room);

public sealed class RingMultipleChoiceTextController(RingMultipleChoiceTextModel model, GameModel game, PhotonController room)
    : RingChoiceController<RingMultipleChoiceTextModel, RingMultipleChoiceTextData>(model, game, room);

public sealed class RingMultipleChoiceImagesController(RingMultipleChoiceImagesModel model, GameModel game, PhotonController room)
    : RingChoiceController<RingMultipleChoiceImagesModel, RingMultipleChoiceImagesData>(model, game, room);
