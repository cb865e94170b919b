/*
 * Disturbs a running game at random: a device is restarted, cut off or sent to the background, or
 * a guest stops hearing the room. Strike drives it all; a call first ends what is due by the log's
 * clock and then, if nothing is pending, may begin something new. Whatever begins changes its seat
 * at once and leaves End an action that undoes it later. IsOn and IsConnected read the sets which
 * those steps fill and empty.
 */
using Quillory.Online;

namespace Quillory.Tests.Robots;

/// <summary>Everything that can befall the devices of a game, at random moments.</summary>
internal sealed class Trouble(AppTable table, Random chance, int times, bool isWild, bool hangs, GameLog log)
{
    /// <summary>
    /// Times are absolute on the log's clock; while an entry stands here, Strike begins nothing
    /// new.
    /// </summary>
    private readonly List<(double At, Action End)> ends = [];
    private readonly HashSet<AppSeat> off = [], cutOff = [];
    private double next = 5;

    public int Left { get; private set; } = times;

    public bool IsOn(AppSeat seat) => !off.Contains(seat);
    public bool IsConnected(AppSeat seat) => IsOn(seat) && !cutOff.Contains(seat);

    /// <returns>Whether something has happened.</returns>
    public bool Strike()
    {
        // The copy lets the loop remove entries from the list it was drawn from.
        foreach (var (at, end) in ends.Where(end => end.At <= log.Time).ToList())
        {
            ends.Remove((at, end));
            end();
        }
        // A pause of 0 therefore still lasts until the next call, which ends it above before it
        // gets here.
        if (Left == 0 || log.Time < next || ends.Count > 0)
            return false;
        Left--;
        if (hangs)
        {
            next = log.Time + 3 + chance.Next(10);
            table.Advance(chance.NextDouble() * 0.5);
            Hang(table.Guests[chance.Next(table.Guests.Count)]);
            return false;
        }
        next = log.Time + 5 + chance.Next(40);
        // Between two looks of the robot, too.
        table.Advance(chance.NextDouble() * 0.5);
        Befall(table.Seats[chance.Next(table.Seats.Count)]);
        // Picked after the first blow, so a device just turned off or cut off is not hit twice;
        // when nobody is connected any more, the pattern fails and the second blow is left out.
        if (isWild && table.Seats.Where(IsConnected).ToList() is { Count: > 0 } others)
            Befall(others[chance.Next(others.Count)]);
        return true;
    }

    private void Befall(AppSeat seat)
    {
        // Two times in three there is no pause; otherwise it is 1 to 19 s, as the upper bound is
        // excluded.
        var pause = chance.Next(3) == 0 ? chance.Next(1, 20) : 0;
        switch (chance.Next(6))
        {
            case 0 or 1:
                TurnOff(seat, isKilled: true, pause);
                break;
            case 2:
                TurnOff(seat, isKilled: false, pause);
                break;
            case 3:
                CutOff([seat], pause);
                break;
            case 4:
                // Nobody is left in the room: it is gone.
                CutOff([.. table.Seats.Where(IsOn)], pause);
                break;
            case 5:
                Minimise(seat, pause);
                break;
        }
    }

    private void TurnOff(AppSeat seat, bool isKilled, int pause)
    {
        log.Note($"!! {table.NameOf(seat)} is {(isKilled ? "killed" : "closed")} for {pause} s");
        // Read before the restart and put back before the seat opens, so the device returns with
        // the delay it had.
        var delay = seat.Link.Delay;
        seat.Device.Restart(isKilled);
        off.Add(seat);
        End(pause, () =>
        {
            log.Note($"!! {table.NameOf(seat)} starts again");
            off.Remove(seat);
            seat.Link.Delay = delay;
            seat.Open();
        });
    }

    private void CutOff(IReadOnlyList<AppSeat> seats, int pause)
    {
        log.Note($"!! {string.Join(", ", seats.Select(table.NameOf))} without a connection for {pause} s");
        foreach (var seat in seats)
        {
            seat.Link.Fault = DisconnectCause.Other;
            seat.LoseRoom();
            cutOff.Add(seat);
        }
        End(pause, () =>
        {
            // The same list that was cut off, so exactly those seats get their connection back.
            foreach (var seat in seats)
            {
                seat.Link.Fault = null;
                cutOff.Remove(seat);
            }
        });
    }

    private void Minimise(AppSeat seat, int pause)
    {
        log.Note($"!! {table.NameOf(seat)} is out of sight for {pause + 1} s");
        seat.Scene.SetForeground(false);
        End(pause + 1, () => seat.Scene.SetForeground(true));
    }

    /// <summary>What comes from the room comes late, and all at once.</summary>
    private void Hang(AppSeat seat)
    {
        // Between 0.5 and 2 s: a draw of 0.5 gives 1.25 s.
        var pause = 0.5 + 1.5 * chance.NextDouble();
        log.Note(FormattableString.Invariant($"!! {table.NameOf(seat)} hears nothing for {pause:0.0} s"));
        seat.Do(() => seat.Get<PhotonModel>().MessagePassing(false));
        End(pause, () => seat.Do(() => seat.Get<PhotonModel>().MessagePassing(true)));
    }

    private void End(double pause, Action end) => ends.Add((log.Time + pause, end));
}
