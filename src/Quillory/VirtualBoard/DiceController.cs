using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Online;

namespace Quillory.VirtualBoard;

/// <summary>The die as screens use it.</summary>
/// <remarks>Without further word an operation is the one of the same name in <see cref="DiceModel"/>.</remarks>
public sealed class DiceController : SceneObject
{
    private readonly DiceModel model;
    private readonly PhotonModel room;

    public DiceController(DiceModel model, PhotonModel room)
    {
        (this.model, this.room) = (model, room);
        room.StartGameEvent.Received += StartGame;
    }

    public event Action? OnInitialized { add => model.OnInitialized += value; remove => model.OnInitialized -= value; }
    public event Action? OnRollADiceCompleted { add => model.OnRollADiceCompleted += value; remove => model.OnRollADiceCompleted -= value; }

    public int Result => model.Result;
    public DiceData.DiceState State => model.State;

    public void InitRollADice() => model.InitRollADice(room.IsHost);
    public void UpdateDiceResult() => model.UpdateDiceResult();
    public void UpdateRollADice() => model.UpdateRollADice();
    public void EndRollADice() => model.EndRollADice();
    public void CompleteRollADice() => model.CompleteRollADice();

    /// <summary>The screen of a roll is left: nobody there could end it any more, or begin another one.</summary>
    public void FinishRoll()
    {
        if (!room.IsRoomCreated || !model.IsRolling)
            return;
        model.UpdateDiceResult();
        model.CompleteRollADice();
    }

    public void ResetDiceResult() => model.ResetRollADiceResult();

    private void StartGame() => model.InitDice(room.IsHost);
    protected override void OnDestroyed() => room.StartGameEvent.Received -= StartGame;
}
