/*
 * Passes the view's taps to the model through Ask, while UpdateBonusGame goes straight to it
 * without asking.
 */
using Quillory.Online;
using Quillory.Play;

namespace Quillory.Bonuses;

public sealed class QuizBombController(QuizBombModel model, GameModel game, PhotonController room) : BonusGameController<QuizBombModel>(model, game, room)
{
    public void BombTapped() => Ask(Model.BombTapped);
    public void SkipTapped() => Ask(Model.SkipTapped);
    public void UpdateBonusGame() => Model.UpdateBonusGame();
}
