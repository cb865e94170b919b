using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Online;
using Quillory.Play;

namespace Quillory.Rings;

/// <summary>What the screens of all kinds use.</summary>
public interface IRingQuestionController
{
    IRingQuestionModel Question { get; }

    void PopulatedQuestion();
    void SelectExtraTimeAssist();
    void SelectSkipAssist();
    void SubmitAnswer();
    void Reset();
}

/// <summary>The screens' way to a ring question: only whoever holds the turn, or the host, gets through.</summary>
public abstract class RingQuestionController<TModel>(TModel model, GameModel game, PhotonController room) : SceneObject, IRingQuestionController
    where TModel : IRingQuestionModel
{
    public TModel Model => model;
    public IRingQuestionModel Question => model;

    public void PopulatedQuestion() => model.PopulatedQuestion();
    public void Reset() => model.Reset();
    public void SelectExtraTimeAssist() => Ask(model.SelectExtraTimeAssist);
    public void SelectSkipAssist() => Ask(model.SelectSkipAssist);
    public void SubmitAnswer() => Ask(model.SubmitAnswer);

    /// <param name="input">Gets the side whose turn it is.</param>
    protected void Ask(Action<int> input)
    {
        if (room.MayAct() && room.IsHostActive && game.GameData?.CurrentPlayer is { } player)
            input(player.UserId);
    }
}

public sealed class RingDragAndMatchController(RingDragAndMatchModel model, GameModel game, PhotonController room)
    : RingQuestionController<RingDragAndMatchModel>(model, game, room)
{
    /// <inheritdoc cref="RingDragAndMatchModel.UpdateMatchOption"/>
    public void UpdateMatchOption(Dictionary<string, int> matchOptions) => Ask(player => Model.UpdateMatchOption(player, matchOptions));
}

public sealed class RingDragAndOrderController(RingDragAndOrderModel model, GameModel game, PhotonController room)
    : RingQuestionController<RingDragAndOrderModel>(model, game, room)
{
    /// <inheritdoc cref="RingDragAndOrderModel.UpdateDropOption"/>
    public void UpdateDropOption(Dictionary<string, int> dropOptions) => Ask(player => Model.UpdateDropOption(player, dropOptions));
}

public sealed class RingSliderRangeController(RingSliderRangeModel model, GameModel game, PhotonController room)
    : RingQuestionController<RingSliderRangeModel>(model, game, room)
{
    public void UpdateSliderValue(float value) => Ask(player => Model.UpdateSliderValue(player, value));
}

public abstract class RingChoiceController<TModel, TRecord>(TModel model, GameModel game, PhotonController room) : RingQuestionController<TModel>(model, game, room)
    where TModel : RingChoiceModel<TRecord> where TRecord : RingGameDataBase, new()
{
    public void SelectAnswer(string answer) => Ask(player => Model.SelectAnswer(player, answer));
    public void SelectFiftyFiftyAssist() => Ask(Model.SelectFiftyFiftyAssist);
}

public sealed class RingSingleChoiceTextController(RingSingleChoiceTextModel model, GameModel game, PhotonController room)
    : RingChoiceController<RingSingleChoiceTextModel, RingSingleChoiceTextData>(model, game, room);

public sealed class RingMultipleChoiceTextController(RingMultipleChoiceTextModel model, GameModel game, PhotonController room)
    : RingChoiceController<RingMultipleChoiceTextModel, RingMultipleChoiceTextData>(model, game, room);

public sealed class RingMultipleChoiceImagesController(RingMultipleChoiceImagesModel model, GameModel game, PhotonController room)
    : RingChoiceController<RingMultipleChoiceImagesModel, RingMultipleChoiceImagesData>(model, game, room);
