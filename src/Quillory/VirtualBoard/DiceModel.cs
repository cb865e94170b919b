/*
 * Holds the record of the die and leads a roll through its steps: InitRollADice, UpdateDiceResult,
 * UpdateRollADice, EndRollADice, CompleteRollADice. The host changes the record and sends it as
 * JSON; Hear takes it in, passes it to the ReconnectModel and raises the event of the step. A
 * device that isn't the host asks for the number through updatedRollADice, and AnswerDevice
 * replies with the record. Screens therefore react to the events, not to their own calls.
 */
using Newtonsoft.Json;
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Online;
using Quillory.Shell;

namespace Quillory.VirtualBoard;

/// <summary>The die of the game. The host draws the number; every device hears of each step, and gets the whole record with it.</summary>
public sealed class DiceModel : SceneObject, IModel, IDie
{
    private const int Faces = 6;

    private readonly IRunningGame gameModel;
    private readonly AnalyticsModel analytics;
    private readonly ReconnectModel reconnect;
    private readonly RoomView view;
    /// <summary>
    /// These five carry the record from the host and end in Hear; the one below carries nothing and
    /// runs the other way, as a question to the host.
    /// </summary>
    private readonly RemoteCall<string> rollADiceInitComplete, rollADiceUpdated, rollADiceEnded, rollADiceCompleted, rollADiceResultReset;
    private readonly RemoteCall updatedRollADice;

    public DiceModel(PhotonModel room, IRunningGame gameModel, AnalyticsModel analytics, ReconnectModel reconnect)
    {
        (this.gameModel, this.analytics, this.reconnect) = (gameModel, analytics, reconnect);
        view = room.View("Dice");
        // The lambdas look at the event when the call arrives, so listeners that subscribe after
        // construction are reached too.
        rollADiceInitComplete = Heard("RollADiceInitComplete", () => OnInitialized?.Invoke());
        rollADiceUpdated = Heard("RollADiceUpdated", () => OnRollADiceUpdated?.Invoke());
        rollADiceEnded = Heard("RollADiceEnded", () => OnRollADiceEnded?.Invoke());
        rollADiceCompleted = Heard("RollADiceCompleted", () => OnRollADiceCompleted?.Invoke());
        rollADiceResultReset = Heard("RollADiceResultReset", () =>
        {
            Scene.Log.Information($"RollADiceResultReset {Result}");
            OnRollADiceResultReset?.Invoke();
        });
        updatedRollADice = view.Call("UpdatedRollADice", Way.AnyToHost, AnswerDevice);
    }

    /// <summary>A roll begins.</summary>
    public event Action? OnInitialized;

    /// <summary>The number is known on this device.</summary>
    public event Action? OnRollADiceUpdated;
    public event Action? OnRollADiceEnded;
    public event Action? OnRollADiceCompleted;
    public event Action? OnRollADiceResultReset;

    public DiceData DiceData { get; private set; } = new();

    /// <summary>Only then do the operations that change something act.</summary>
    public bool IsHost { get; private set; }

    /// <summary>Host: a roll has begun and isn't complete.</summary>
    public bool IsRolling { get; private set; }

    /// <summary>0 before the roll.</summary>
    public int Result => DiceData.DiceResult;
    public DiceData.DiceState State => DiceData.State;

    public void Init(Action<IModel> onCompleted, Action<IModel, string> onFailed) => onCompleted(this);

    /// <summary>A game begins.</summary>
    public void InitDice(bool isHost)
    {
        (IsHost, DiceData) = (isHost, new DiceData());
        // IsHost has to be set before this, since the reset does nothing elsewhere. On the host it
        // also ends a roll left open and tells the devices.
        ResetRollADiceResult();
    }

    /// <summary>This device is back in a running game.</summary>
    public void SetDiceData(bool isHost, DiceData? diceData) => (IsHost, DiceData, IsRolling) = (isHost, diceData ?? new DiceData(), false);

    public void ResetRollADiceResult()
    {
        if (!IsHost)
            return;
        Clear();
        Tell(rollADiceResultReset);
    }

    public void InitRollADice(bool isHost)
    {
        // Taken over even if no roll begins, so that the later steps follow the present host.
        IsHost = isHost;
        // Two devices may ask at once: there is one roll.
        if (!isHost || IsRolling)
            return;
        // Clear sets IsRolling to false, so it has to come before the next line.
        Clear();
        IsRolling = true;
        Tell(rollADiceInitComplete);
    }

    /// <summary>Host: draws the number, once for each roll.</summary>
    public void UpdateDiceResult()
    {
        // Zero means not drawn yet. The view, AnswerDevice and DiceController.FinishRoll may all
        // get here in one roll; the first draws the number and the others leave it alone.
        if (!IsHost || Result != 0)
            return;
        // Next(6) gives 0 to 5, so the number is 1 to 6 and never the 0 that stands for no roll.
        DiceData.DiceResult = Scene.Random.Next(Faces) + 1;
        if (gameModel.GameData is { CurrentPlayer: not null } game)
            analytics.GameSessionMetrics.LogDiceRolled(Result, game);
    }

    /// <summary>Asks for the number.</summary>
    public void UpdateRollADice()
    {
        if (!IsHost)
        {
            updatedRollADice.Send();
            return;
        }
        DiceData.State = DiceData.DiceState.Update;
        // The host sends nothing here. It reads its own JSON through Hear, so its record, the
        // ReconnectModel and the event are served just as on a device that got an answer.
        Hear(Json, () => OnRollADiceUpdated?.Invoke());
    }

    /// <summary>
    /// A late question doesn't take the state back from End or Complete, but it is still answered
    /// with the number.
    /// </summary>
    private void AnswerDevice()
    {
        // The question may come before the host has opened its own view of the roll.
        UpdateDiceResult();
        if (State is not DiceData.DiceState.End and not DiceData.DiceState.Complete)
            DiceData.State = DiceData.DiceState.Update;
        rollADiceUpdated.Answer(Json);
    }

    public void EndRollADice() => Step(DiceData.DiceState.End, rollADiceEnded);

    public void CompleteRollADice()
    {
        // Cleared on any device, before Step turns away those that aren't host.
        IsRolling = false;
        Step(DiceData.DiceState.Complete, rollADiceCompleted);
    }

    private void Step(DiceData.DiceState state, RemoteCall<string> call)
    {
        if (!IsHost)
            return;
        // Set before Tell, which serializes the record at that moment.
        DiceData.State = state;
        Tell(call);
    }

    private void Clear() => (DiceData, IsRolling) = (new DiceData { State = DiceData.DiceState.Reset }, false);
    private string Json => Serialization.SerializeObject(DiceData);
    private void Tell(RemoteCall<string> call) => call.Send(Json);
    private RemoteCall<string> Heard(string name, Action raise) => view.Call<string>(name, Way.HostToAll, json => Hear(json, raise));

    /// <summary>
    /// Null, unreadable JSON and numbers outside 0 to 6 are logged and dropped: the old record
    /// stays and no event is raised. Zero is allowed because reset and init come without a number.
    /// The record is replaced before the event, so listeners already read the new Result.
    /// </summary>
    private void Hear(string json, Action raise)
    {
        try
        {
            var data = Serialization.DeserializeObject<DiceData>(json);
            if (data is null || data.DiceResult is < 0 or > Faces)
                throw new JsonException($"A die doesn't show {data?.DiceResult}.");
            DiceData = data;
        }
        catch (JsonException fault)
        {
            Scene.Log.Error($"[DiceModel] The record can't be read: {fault.Message}");
            return;
        }
        reconnect.SetDiceData(DiceData);
        raise();
    }
}
