/*
 * Shows one roll from the asking to the closing, driven by the events of the DiceModel. Once the
 * view has appeared it asks for the number; the answer starts the tumble, and after RollTime the
 * end of the roll is called for. That event lays the die down and calls for completion, whose
 * event closes the view. Every device makes these calls, but the model lets only the host's
 * through, so the others follow its clock.
 */
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Online;
using Quillory.Shell;

namespace Quillory.VirtualBoard;

/// <summary>The roll, on every device. Only the host's clock ends it.</summary>
public sealed class RollADiceView : UIView
{
    /// <summary>Seconds, with a moment to read the number.</summary>
    private const float RollTime = 2;

    private DieCube dice = null!;
    private Animator DiceAnim = null!;
    private Sequence? sequence;

    public RollADiceView() => Close = new UISegue(this) { transitionType = UISegue.TransitionType.dismiss, animatedTransition = false };

    public UISegue Close { get; }

    private DiceModel DiceModel => Scene.Get<DiceModel>();
    private DiceController DiceController => Scene.Get<DiceController>();
    private PhotonModel PhotonModel => Scene.Get<PhotonModel>();

    protected override Node Backdrop() => new Node { CatchesTaps = true };
    protected override Node Layout() => new Node(dice = new DieCube().Size(UIDiceAnimations.LargeSize, UIDiceAnimations.LargeSize));

    protected override void Built()
    {
        DiceAnim = new Animator(dice);
        for (var face = 1; face <= 6; face++)
        {
            // A copy for each lambda: the loop variable is shared and would be 7 for all of them
            // by the time they run.
            var shown = face;
            DiceAnim.Add($"Dice{face}", () => dice.Tumble(shown));
        }
    }

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        // Subscribed before ViewAppeared asks for the number, so the answer finds its listener.
        Hear(RollADiceUpdated, heard => DiceModel.OnRollADiceUpdated += heard, heard => DiceModel.OnRollADiceUpdated -= heard);
        Hear(RollADiceEnded, heard => DiceModel.OnRollADiceEnded += heard, heard => DiceModel.OnRollADiceEnded -= heard);
        Hear(Close.Perform, heard => DiceModel.OnRollADiceCompleted += heard, heard => DiceModel.OnRollADiceCompleted -= heard);
        Hear(Leave, heard => PhotonModel.OnLeftRoomSuccessEvent += heard, heard => PhotonModel.OnLeftRoomSuccessEvent -= heard);
        Hear(OnServerDisconnected, heard => PhotonModel.OnServerDisconnected += heard, heard => PhotonModel.OnServerDisconnected -= heard);
        Hear(OnHostPlayerUpdatedEvent, heard => PhotonModel.OnHostPlayerUpdatedEvent += heard, heard => PhotonModel.OnHostPlayerUpdatedEvent -= heard);
        // Shown before the draw below, so a number not yet drawn appears as the die on its corner
        // and isn't given away.
        dice.Show(DiceController.Result);
        DiceController.UpdateDiceResult();
    }

    public override void ViewAppeared()
    {
        // If the roll is already complete, its event has passed and won't close this view, so it
        // closes itself.
        base.ViewAppeared();
        // The host may have been faster than this device.
        if (DiceController.State is Data.DiceData.DiceState.Complete)
            Close.Perform();
        else
            DiceController.UpdateRollADice();
    }

    protected override void Left()
    {
        // Without this the waiting EndRollADice could still run after the view is gone.
        sequence?.Kill();
        DiceAnim.IsEnabled = false;
    }

    private void RollADiceUpdated() => RollADice(DiceController.Result);

    public void RollADice(int number)
    {
        // A second answer starts the roll afresh, and the first one's end is dropped. The tumble
        // takes 1.5 of the 2 seconds, which leaves half a second to read the number.
        sequence?.Kill();
        sequence = Sequence()
            .Call(() =>
            {
                PlaySound(Data.Constants.SFX_DICEROLL);
                DiceAnim.IsEnabled = true;
                DiceAnim.Play($"Dice{number}");
            })
            .Wait(RollTime)
            .Call(DiceController.EndRollADice);
    }

    private void RollADiceEnded()
    {
        // The animation is stopped before Show, as a tumble still running would turn the die
        // again.
        DiceAnim.Rebind();
        DiceAnim.IsEnabled = false;
        dice.Show(DiceController.Result);
        DiceController.CompleteRollADice();
    }

    private void Leave()
    {
        sequence?.Kill();
        Close.Perform();
    }

    private void OnServerDisconnected(DisconnectCause cause) => Leave();

    /// <summary>
    /// Closes the view first, then has the host finish the roll: a missing number is drawn, one
    /// already drawn is kept, and the completion goes out. On other devices these two calls send
    /// nothing.
    /// </summary>
    private void OnHostPlayerUpdatedEvent(bool isHostLost, bool isGameStart)
    {
        Scene.Log.Information("OnHostPlayerUpdatedEvent");
        Leave();
        // The host is back in the middle of its own roll: without an end the die would lie there for ever.
        DiceController.UpdateDiceResult();
        DiceController.CompleteRollADice();
    }
}
