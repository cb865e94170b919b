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
