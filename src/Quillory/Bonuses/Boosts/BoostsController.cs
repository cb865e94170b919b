/*
 * Passes the question intro's boost checks on to BoostsModel and keeps the bonus selector there in
 * step with the game. A started game gets a fresh selector, and a reconnection gets one filled
 * from the reconnect data. After a check, the selector's state goes to ReconnectModel, from where
 * a later reconnection can restore it.
 */
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Online;
using Quillory.Play;

namespace Quillory.Bonuses;

/// <summary>The question intro's way to what comes before a question.</summary>
public sealed class BoostsController : SceneObject
{
    private readonly GameModel gameModel;
    private readonly ReconnectModel reconnectModel;

    public BoostsController(BoostsModel model, GameModel gameModel, ReconnectModel reconnectModel)
    {
        (BoostsModel, this.gameModel, this.reconnectModel) = (model, gameModel, reconnectModel);
        gameModel.OnGameStarted += OnGameStarted;
        reconnectModel.OnReconnected += OnReconnected;
    }

    public event Action? OnNoBoostGiven { add => BoostsModel.OnNoBoostGiven += value; remove => BoostsModel.OnNoBoostGiven -= value; }
    public event Action? OnPreQuestionBoost { add => BoostsModel.OnPreQuestionBoost += value; remove => BoostsModel.OnPreQuestionBoost -= value; }

    public BoostsModel BoostsModel { get; }

    public void CheckForBoosts(GameData gameData, int questionsAnswered)
    {
        BoostsModel.CheckForBoosts(gameData);
        // Comes after the check, so that the state handed over already includes the choice just
        // made. It is null if a tester's choice was taken before any selector existed.
        reconnectModel.SetBonusSelectorData(BoostsModel.GetBonusSelectorReconnectData());
    }

    public void SetBoostData(BonusData bonusData, bool isHost) => BoostsModel.SetBoostData(bonusData, isHost);

    protected override void OnDestroyed()
    {
        gameModel.OnGameStarted -= OnGameStarted;
        reconnectModel.OnReconnected -= OnReconnected;
    }

    private void OnGameStarted() => BoostsModel.InitSelector(gameModel.GameData!, null);

    private void OnReconnected(ReconnectData data)
    {
        // Without game data no selector can be built; CheckForBoosts then creates one when it
        // first needs it.
        if (gameModel.GameData is { } game)
            BoostsModel.InitSelector(game, data);
    }
}
