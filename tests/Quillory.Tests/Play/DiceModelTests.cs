/*
 * Shares one die between a host and two guests and checks who may change it and what each device
 * is told. The list dice follows the order of the devices, with the host at 0, and Do relies on
 * that to run an action on the right one. Do then advances the table, so that what was sent can
 * arrive before the next step.
 */
using Quillory.Data;
using Quillory.VirtualBoard;

namespace Quillory.Tests.Play;

/// <summary>One die on three devices.</summary>
public sealed class DiceModelTests : IDisposable
{
    private readonly GameTable table = new(3);
    private readonly List<DiceModel> dice = [];

    public DiceModelTests()
    {
        // The host must come first, because its place in dice is fixed at 0 here.
        foreach (var device in new[] { table.Host }.Concat(table.Guests))
            device.Do(() =>
            {
                var die = new DiceModel(device.Seat.Model, device.Model, device.Scene.Get<Quillory.Backend.AnalyticsModel>(), device.Reconnect);
                die.InitDice(device.Seat.Model.IsHost);
                dice.Add(die);
            });
        table.Advance(0.1);
    }

    public void Dispose() => table.Dispose();

    private void Do(int device, Action<DiceModel> action)
    {
        (device == 0 ? table.Host : table.Guests.ElementAt(device - 1)).Do(() => action(dice[device]));
        table.Advance(0.1);
    }

    [Fact]
    public void A_device_that_asks_before_the_host_has_drawn_gets_the_number_alone()
    {
        var heard = new int[3];
        for (var i = 0; i < 3; i++)
        {
            // The closures need a copy of their own. They would share the loop variable, which is
            // 3 by the time they run and lies outside both lists.
            var device = i;
            dice[i].OnRollADiceUpdated += () => heard[device] = dice[device].Result;
        }
        Do(0, die => die.InitRollADice(true));
        // The host has begun the roll and not yet drawn. The guest gets a number now, while the
        // other two devices hear nothing.
        Do(1, die => die.UpdateRollADice());
        Assert.InRange(heard[1], 1, 6);
        Assert.Equal((0, 0), (heard[0], heard[2]));

        // This number must survive the host's own draw and the second wish to roll, and end up as
        // the result on all three devices.
        var number = heard[1];
        Do(0, die => die.UpdateDiceResult());
        // A second wish to roll doesn't begin another one.
        Do(0, die => die.InitRollADice(true));
        Do(0, die => die.UpdateRollADice());
        Do(0, die => die.EndRollADice());
        Do(0, die => die.CompleteRollADice());
        Assert.All(dice, die => Assert.Equal((DiceData.DiceState.Complete, number), (die.State, die.Result)));
        Do(0, die => die.ResetRollADiceResult());
        // Comparing the text pins the names and the number of the state as well as the cleared
        // result.
        Assert.All(dice, die => Assert.Equal("""{"State":5,"DiceResult":0}""", Serialization.SerializeObject(die.DiceData)));
    }

    [Fact]
    public void Only_the_host_changes_the_die()
    {
        Do(1, die => die.InitRollADice(false));
        Do(1, die => die.UpdateDiceResult());
        Do(1, die => die.CompleteRollADice());
        // None of the guest's calls may have an effect, not even on its own die.
        Assert.All(dice, die => Assert.Equal(DiceData.DiceState.Reset, die.State));
    }

    [Fact]
    public void Every_number_comes_up()
    {
        var numbers = new HashSet<int>();
        // With a fair die a given number stays away for 200 draws with a chance of (5/6)^200,
        // about 1.5e-16. The reset comes first so that each pass draws anew.
        for (var i = 0; i < 200; i++)
            table.Host.Do(() =>
            {
                dice[0].ResetRollADiceResult();
                dice[0].UpdateDiceResult();
                numbers.Add(dice[0].Result);
            });
        Assert.Equal([1, 2, 3, 4, 5, 6], numbers.Order());
    }
}
