/*
 * Gives screens one entry to the game's record, which the model owns; nothing is stored here.
 * During play the setters change that record, and the model publishes it to the room and sends it
 * to the devices, which save it. On a return, the record comes back from the file or the room, and
 * ReconnectGame starts restoring the game. Setters meant for the host do nothing elsewhere.
 */
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.VirtualBoard;

namespace Quillory.Online;

/// <summary>The record of the game's progress as screens use it.</summary>
/// <remarks>Without further word an operation is the one of the same name in <see cref="ReconnectModel"/>.</remarks>
public sealed class ReconnectController(ReconnectModel model, PhotonModel room) : SceneObject
{
    public static ReconnectController Instance => Scene.Current.Get<ReconnectController>();

    public string HostPlayerId => model.HostPlayerId;
    public bool HasReconnectData => model.HasReconnectData;
    /// <summary>
    /// Compares the record's host with this device's id, so it is false without a record, whatever
    /// room.IsHost says.
    /// </summary>
    public bool IsHost => model.IsHost;
    public bool IsConnected => model.IsConnected;
    /// <summary>
    /// Setting true also clears the bonus game, which on the host sends the record; setting false
    /// alone sends nothing.
    /// </summary>
    public bool IsQuestionActive { get => model.IsQuestionActive; set => model.IsQuestionActive = value; }
    /// <summary>
    /// Goes by the recorded screen alone, not by whether ring data is present.
    /// </summary>
    public bool IsRingDataAvailable => model.ReconnectData?.State is { } state && States.RingStates.Contains(state);

    /// <summary>This device was in the game before, and not as its host.</summary>
    public bool IsExitingRemotePlayer =>
        model.ReconnectData?.SyncData.RemotePlayers?.ContainsValue(room.MyUserId) == true || HasReconnectData && !IsHost;

    public void InitReconnectData(string hostState, string roomName, string hostPlayerId) => model.InitReconnectData(hostState, roomName, hostPlayerId);
    public void SetReconnectState(string state) => model.SetReconnectState(state);
    public void SetReconnectPlayers(Dictionary<int, string> remotePlayers) => model.SetReconnectPlayers(remotePlayers);
    public void SetReconnectTurnPlayer(int turnPlayerId) => model.SetReconnectTurnPlayer(turnPlayerId);
    public void SetReconnectCategory(CategoryData? category) => model.SetReconnectCategory(category);
    /// <summary>
    /// Changes the host's record without sending it; the file is saved only when the seconds divide
    /// by five, so at 15 but not at 14.
    /// </summary>
    public void SetTurnTimer(int timer) => model.SetTurnTimer(timer);
    public void SetRankedPlayers(List<int>? rankedPlayers) => model.SetRankedPlayers(rankedPlayers);
    public List<int>? GetRankedPlayers() => model.GetRankedPlayers();
    /// <summary>
    /// Null ends the ring question: turn player and time are then taken from the game again.
    /// </summary>
    public void SetRingQuestionData(RingGameDataBase? data) => model.SetRingQuestionData(data);
    public void SetBonusData(BonusData? data) => model.SetBonusData(data);
    public void SetBonusTimeData(BonusData? data) => model.SetBonusTimeData(data);
    public void SetBonusSelectorData(BonusSelectorReconnectData? data) => model.SetBonusSelectorData(data);
    public BonusData? GetBonusData() => model.GetBonusData();
    public void SetFinalRoundData(FinalRoundData? data) => model.SetFinalRoundData(data);
    public void SetFinalRoundTimer(int timer) => model.SetFinalRoundTimer(timer);
    public void SetPlayedGoldenQuestion(bool isPlayed) => model.SetPlayedGoldenQuestion(isPlayed);
    public void SetGoldenQuestion(GoldenQuestion? goldenQuestion) => model.SetGoldenQuestion(goldenQuestion);
    public void SetGoldenSpinGameData(GoldenSpinGameData? data) => model.SetGoldenSpinGameData(data);
    public void SetGoldenQuestionData(GoldenQuestionData? data) => model.SetGoldenQuestionData(data);
    public void SetGoldenQuestionTimer(int timer) => model.SetGoldenQuestionTimer(timer);
    public void ResetGameData() => model.ResetGameData();

    /// <summary>
    /// The callback runs at once, even when the throttle puts off the write.
    /// </summary>
    public void SaveReconnectData(string reconnectData, Action? onSuccess = null) => model.SaveReconnectData(reconnectData, onSuccess);
    public void SaveReconnectDataFromRoom() => model.SaveReconnectDataFromRoom();
    /// <summary>
    /// Without a record, or with another room's, the callback never runs.
    /// </summary>
    public void SyncReconnectData(Action? onSuccess) => model.SyncReconnectData(onSuccess);
    /// <summary>
    /// A blank file keeps the record in memory, which still succeeds if it names a room.
    /// </summary>
    public void LoadReconnectData(Action<string, string>? onSuccess, Action<string>? onError) => model.LoadReconnectData(onSuccess, onError);
    public void ClearReconnectData() => model.ClearReconnectData();

    public void RestoreGame(Action<ReconnectData, string>? onGameRestore, Action? onGameRestoreFailed) => model.RestoreGame(onGameRestore, onGameRestoreFailed);
    public void ReconnectGame() => model.ReconnectGame(keepRuntimeGameData: room.IsHost);

    /// <summary>Gives the die back what it was doing.</summary>
    public void SetDiceData() => Scene.Get<DiceModel>().SetDiceData(room.IsHost, model.ReconnectData?.SyncData.DiceData);
}
