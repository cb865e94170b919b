using Quillory.Data;

namespace Quillory.Online;

// Without a record nothing is recorded. Where only the host records, the others' screens may call all the same.
public sealed partial class ReconnectModel
{
    /// <summary>A side gets at most so much of its time back when the host was killed.</summary>
    private const int SecondsBetweenWrites = 5;

    /// <summary>A new game begins.</summary>
    public void InitReconnectData(string hostState, string roomName, string hostPlayerId)
    {
        ReconnectData = new ReconnectData { State = hostState, SyncData = { RoomName = roomName, HostPlayerId = hostPlayerId } };
        SendReconnectDataUpdated();
    }

    /// <summary>Host.</summary>
    /// <param name="state">One of <see cref="States"/>.</param>
    public void SetReconnectState(string state)
    {
        if (!room.IsHost || ReconnectData is null)
            return;
        ReconnectData.State = state;
        SendReconnectDataUpdated();
    }

    /// <summary>Host: which device controls which side.</summary>
    public void SetReconnectPlayers(Dictionary<int, string> remotePlayers)
    {
        if (!IsHost || !IsConnected)
            return;
        Sync!.RemotePlayers = remotePlayers;
        SendReconnectDataUpdated();
    }

    public void SetReconnectTurnPlayer(int turnPlayerId)
    {
        if (Sync is not { } sync)
            return;
        sync.TurnPlayerUserId = turnPlayerId;
        SendReconnectDataUpdated();
    }

    /// <summary>Host. Saves the game, too.</summary>
    public void SetReconnectCategory(CategoryData? category)
    {
        if (!room.IsHost)
            return;
        game.SaveGame();
        Tell(sync => sync.CurrentCategory = category);
    }

    /// <summary>An ordinary question is on the screen.</summary>
    public bool IsQuestionActive
    {
        get => Sync?.IsQuestionActive ?? false;
        set
        {
            if (Sync is not { } sync)
                return;
            sync.IsQuestionActive = value;
            if (value)
                SetBonusData(null);
        }
    }

    /// <summary>Host.</summary>
    public void SetBonusData(BonusData? data) => Tell(sync => sync.BonusGameData = data);

    /// <summary>Host: the same for each tick of a bonus game. It travels with the next change.</summary>
    public void SetBonusTimeData(BonusData? data) => Note(sync => sync.BonusGameData = data);

    public BonusData? GetBonusData() => Sync?.BonusGameData;

    /// <summary>Travels with the next change.</summary>
    public void SetBonusSelectorData(BonusSelectorReconnectData? data) => Sync?.BonusSelectorData = data;

    /// <summary>Host: the ring question in play, one of the six kinds, or none once it is over.</summary>
    public void SetRingQuestionData(RingGameDataBase? data)
    {
        if (!room.IsHost || Sync is null)
            return;
        IsQuestionActive = data is not null;
        Tell(sync =>
        {
            if (data is null)
            {
                sync.TurnPlayerUserId = game.GameData?.CurrentPlayer?.UserId ?? 0;
                sync.TurnTime = game.GameData?.TurnTimer ?? 0;
            }
            sync.SetRing(data);
        });
    }

    /// <summary>Host.</summary>
    public void SetDiceData(DiceData? diceData) => Tell(sync => sync.DiceData = diceData);

    /// <summary>Host: the sides' ids, best first.</summary>
    public void SetRankedPlayers(List<int>? rankedPlayers) => Tell(sync => sync.RankedPlayers = rankedPlayers);

    public List<int>? GetRankedPlayers() => Sync?.RankedPlayers;

    /// <summary>Host.</summary>
    public void SetFinalRoundData(FinalRoundData? data) => Tell(sync => sync.FinalRoundData = data);

    /// <summary>Host.</summary>
    public void SetPlayedGoldenQuestion(bool isPlayed) => Tell(sync => sync.IsPlayedGoldenQuestion = isPlayed);

    /// <summary>Host.</summary>
    public void SetGoldenQuestion(GoldenQuestion? goldenQuestion) => Tell(sync => sync.GoldenQuestion = goldenQuestion);

    /// <summary>Host.</summary>
    public void SetGoldenSpinGameData(GoldenSpinGameData? data) => Tell(sync => sync.GoldenSpinGameData = data);

    /// <summary>Host.</summary>
    public void SetGoldenQuestionData(GoldenQuestionData? data) => Tell(sync => sync.GoldenQuestionData = data);

    // Seconds left, noted at each tick: they travel with the next change. The other devices hear the ticks anyway.

    /// <summary>Host.</summary>
    public void SetTurnTimer(int timer) => NoteTime(timer, sync => sync.TurnTime = timer);

    /// <summary>Host.</summary>
    public void SetFinalRoundTimer(int timer) => NoteTime(timer, sync => sync.FinalRoundData?.TotalTime = timer);

    /// <summary>Host.</summary>
    public void SetGoldenQuestionTimer(int timer) => NoteTime(timer, sync => sync.GoldenQuestionTime = timer);

    private void NoteTime(int seconds, Action<SyncData> change)
    {
        Note(change);
        if (IsHost && seconds % SecondsBetweenWrites == 0)
            file.Save(Serialization.SerializeReconnectData(ReconnectData!));
    }

    /// <summary>Host: no activity of the game is left.</summary>
    public void ResetGameData() => Tell(sync =>
    {
        (sync.FinalRoundData, sync.BonusGameData, sync.CurrentCategory, sync.DiceData) = (null, null, null, null);
        sync.SetRing(null);
    });

    private void Note(Action<SyncData> change)
    {
        if (room.IsHost && Sync is { } sync)
            change(sync);
    }

    private void Tell(Action<SyncData> change)
    {
        if (!room.IsHost)
            return;
        Note(change);
        SendReconnectDataUpdated();
    }

    private void TellAsHost() => Tell(_ => { });

    /// <summary>Host: the game and the record of it are kept together, and tell of one moment.</summary>
    private void GameSaved()
    {
        if (game.GameData is not { CurrentPlayer: { } player } data || !room.IsHost || Sync is null)
            return;
        Tell(sync => (sync.TurnPlayerUserId, sync.TurnTime, sync.RoundsPlayed) = (player.UserId, data.TurnTimer, data.RoundsPlayed));
        file.Flush();
    }

    private void RoundStarted(Player player, bool isFinalRound) => NextPlayerSet(player);

    private void NextPlayerSet(Player player)
    {
        IsQuestionActive = false;
        // A turn may end in its bonus game; kept, the game would stand for the next side's.
        Note(sync => sync.BonusGameData = null);
        SetReconnectTurnPlayer(player.UserId);
    }

    private void QuestionSkipped() => SetReconnectState(States.QuestionIntroView);
}
