using Quillory.Engine.Tweens;
using Quillory.Shell;

namespace Quillory.VirtualBoard;

/// <summary>The die on a board's screen: a tap rolls it, and then it shows the number.</summary>
public sealed class UIDice : UIButton
{
    private Tween? wobble;

    public UIDice(Action onClick) : base(onClick)
    {
        (Name, FadesAsOne) = ("Die", true);
        Cube = Add(new DieCube());
    }

    /// <summary>What leaves its place for a roll.</summary>
    internal DieCube Cube { get; }

    /// <summary>0 before the roll.</summary>
    public int Result { get; private set; }

    public void UpdateState(int result, bool canRoll)
    {
        Result = result;
        Cube.Show(result);
        IsActive = canRoll;
    }

    public void Reset() => UpdateState(0, true);
    public void SetDisableState() => IsActive = false;

    // The number must be read, whether or not the die may be rolled again.
    public override void SetState(State state)
    {
        base.SetState(state);
        if (state == State.Disable && Result != 0)
            Alpha = 1;
    }

    /// <summary>Asks to be rolled, again and again.</summary>
    public void Wobble()
    {
        Rest();
        wobble = Sequence()
            .Append(Cube.RotateTo(8, 0.05f)).Append(Cube.RotateTo(-8, 0.1f)).Append(Cube.RotateTo(8, 0.1f)).Append(Cube.RotateTo(0, 0.05f))
            .Wait(1.6f).Loop(-1);
    }

    public void Rest()
    {
        wobble?.Kill();
        Cube.Rotation = 0;
    }

    protected override void OnDisabled() => Rest();
}
