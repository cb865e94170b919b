using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Online;
using Quillory.Shell;
using Quillory.VirtualBoard;

namespace Quillory.Play;

/// <summary>The way of the screens to the game. It adds the steps that need the account, the question banks, the die or the reconnect record.</summary>
/// <remarks>What it only passes on stands in <c>.Forwards</c>. Whether a tap is allowed is asked before: neither turn nor host is checked here.</remarks>
public sealed partial class GameController : SceneObject
{
    private const string ReconnectFile = "SavedReconnectData.json";

    private readonly GameModel model;
    private readonly IDie die;
    private readonly IQuestionBanks banks;
    private readonly PersistenceForRecovery recovery;
    private readonly IAccount account;
    private readonly ReconnectModel reconnect;
    private readonly IRoundSaving region;

    public GameController(
        GameModel model, IDie die, IQuestionBanks banks, PersistenceForRecovery recovery, IAccount account, ReconnectModel reconnect, IRoundSaving region,
        ApiModel api, AnalyticsModel analytics)
    {
        (this.model, this.die, this.banks, this.recovery) = (model, die, banks, recovery);
        (this.account, this.reconnect, this.region) = (account, reconnect, region);
        Life.Own(new ServerOutage(api, this, analytics.ProductMetrics));
        Scene.OnQuit += KillTweens;
    }

    public static GameController Instance => Scene.Current.Get<GameController>();

    public bool IsSelectedRingQuestion => model.GameData?.CurrentPlayer?.IsSelectedRingQuestion ?? false;

    // The game's road.

    /// <summary>Installs the game and registers it. The room exists already.</summary>
    public void CreateNewGame(GameData gameData, string hostState, string roomName, string hostPlayerId, Action? onComplete, Action<AlertData>? onError) =>
        model.CreateNewGame(gameData, () =>
        {
            reconnect.InitReconnectData(hostState, roomName, hostPlayerId);
            model.AddNewGame(account.User, onComplete, onError);
        });

    /// <param name="remotePlayers">Which device controls which side.</param>
    public void StartNewGame(Dictionary<int, string> remotePlayers)
    {
        reconnect.SetReconnectPlayers(remotePlayers);
        model.StartNewGame();
    }

    public void LoadQuestions(Action? onSuccess, Action<string>? onFailed)
    {
        var game = model.GameData!;
        banks.LoadQuestions(game, account.User ?? new UserData(), Life.While(() =>
        {
            banks.SortSequentialQuestions(game);
            onSuccess?.Invoke();
        }), Life.While<string>(error => Fail(error, onFailed)));
    }

    public void LoadFinalRoundQuestions(Action? onSuccess, Action<string>? onFailed)
    {
        var game = model.GameData!;
        banks.LoadFinalRoundQuestions(game, account.User ?? new UserData(), Life.While(() =>
        {
            // From now on the game can start: its questions must be on the disk before anything can interrupt it.
            recovery.SaveQuestionsIds(game);
            onSuccess?.Invoke();
        }), Life.While<string>(error => Fail(error, onFailed)));
    }

    private void Fail(string error, Action<string>? onFailed)
    {
        Scene.Log.Error(error);
        onFailed?.Invoke(error);
    }

    // Rounds and turns.

    public void SetStartNewRoundEvent(Player player, bool isFinalRound)
    {
        model.SetStartNewRoundEvent(player, isFinalRound);
        die.ResetRollADiceResult();
    }

    /// <summary>The host's rules begin the turn; the other devices learn whose it is.</summary>
    public void PassTurn(Player next, bool isHost)
    {
        if (isHost)
            StartNewTurn();
        else
            SetCurrentPlayer(next);
    }

    /// <summary>The round is over: the host's rules begin the next one.</summary>
    public void PassRound(bool isHost)
    {
        if (isHost)
            StartNewRound();
    }

    /// <summary>The host has begun a round: the other devices take it over.</summary>
    public void FollowRound(Player first, bool isFinalRound, bool isHost)
    {
        if (!isHost)
            SetStartNewRoundEvent(first, isFinalRound);
    }

    public void ContinueTurn()
    {
        model.ContinueTurn();
        Scene.Log.Information("Continue Turn");
        die.ResetRollADiceResult();
    }

    public void TurnEnd()
    {
        model.TurnEnd();
        die.ResetRollADiceResult();
    }

    public void TurnEnd(int finalRoundId)
    {
        model.TurnEnd(finalRoundId);
        die.ResetRollADiceResult();
    }

    /// <summary>Nobody has answered in time, and everybody has read the answer.</summary>
    public void GameTimeOut()
    {
        model.MoveCurrentQuestionToAnswered();
        TurnEnd();
        model.GameTimeOut();
    }

    // Saving.

    /// <summary>Forgets the saved game and the way back into it.</summary>
    public void DeleteGameSave()
    {
        model.DeleteGameSave();
        reconnect.ClearReconnectData();
    }

    /// <summary>Reports a game that is left. Only when that has worked is it forgotten here.</summary>
    public void SaveGameToServer(Action? onComplete, Action<AlertData>? onError) => SaveGameDetailsToServer(() =>
    {
        DeleteGameSave();
        onComplete?.Invoke();
    }, onError);

    /// <summary>Reports an ended game and keeps it here.</summary>
    public void SaveGameDetailsToServer(Action? onComplete, Action<AlertData>? onError)
    {
        if (account.User is { } user)
        {
            model.SaveGame(user, HostPlayerId(), onComplete, onError);
            return;
        }
        DeleteGameSave();
        onComplete?.Invoke();
    }

    /// <summary>Reports the game after a round, where the region wants that.</summary>
    public void SaveGamePerRound(Action? onComplete, Action<string>? onError)
    {
        var missing = account.User is null ? "user is null"
            : account.User.UserId == 0 ? "userId is 0"
            : model.GameData is null ? "GameData is null"
            : model.GameData.GameId == 0 ? "gameId is 0"
            : null;
        if (missing is not null)
            onError?.Invoke($"SaveGamePerRound {missing}");
        else if (!region.IsEnableSaveRoundGameDetails())
            onComplete?.Invoke();
        else
            model.SaveGamePerRound(account.User!, onComplete, onError);
    }

    /// <summary>The host of the game that is saved here. After a restart only the file knows it.</summary>
    private string HostPlayerId()
    {
        if (reconnect.HostPlayerId is { Length: > 0 } host)
            return host;
        var files = Scene.Get<Persistence>();
        if (!files.Exists(ReconnectFile) || files.LoadFile(ReconnectFile) is not { } text)
            return "";
        try
        {
            return Serialization.DeserializeReconnectData(text).SyncData?.HostPlayerId ?? "";
        }
        catch (Exception fault)
        {
            Scene.Log.Error($"The reconnect record can't be read: {fault.Message}");
            return "";
        }
    }

    private void KillTweens() => Scene.Log.Information($"[GameController] Killed {Scene.Tweens.KillAll()} tweens on application quit");

    protected override void OnDestroyed() => Scene.OnQuit -= KillTweens;
}
