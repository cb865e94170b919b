/*
 * Hands the view's two calls to the model: the shown question goes straight through, an answer
 * goes by way of Ask.
 */
using Quillory.Online;
using Quillory.Play;

namespace Quillory.Bonuses;

public sealed class PitfallController(PitfallModel model, GameModel game, PhotonController room) : BonusGameController<PitfallModel>(model, game, room)
{
    /// <inheritdoc cref="PitfallModel.PopulatedQuestion"/>
    public void PopulatedQuestion() => Model.PopulatedQuestion();

    public void SubmitAnswer(string answer) => Ask(_ => Model.SubmitAnswer(answer));
}
