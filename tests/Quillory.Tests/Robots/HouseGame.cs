using Quillory.Home;
using Quillory.Online;
using Quillory.Play;

namespace Quillory.Tests.Robots;

/// <summary>One computer's part in a whole game between two, each with its own services. All that they share is a folder, in place of the people who call the code across the room.</summary>
internal sealed class HouseGame(string folder, string name) : IDisposable
{
    private const double Step = 0.5, TimeToHelp = 15, LongestGame = 2400;

    /// <summary>Real seconds, for the other computer to get ready.</summary>
    private const double Patience = 90;

    private readonly StreamWriter log = new(Path.Join(folder, name + ".log")) { AutoFlush = true };
    private AppTable table = null!;
    private double time, lastChange;
    private string seen = "";
    private int answers;

    private AppSeat Seat => table.Host;

    public async Task Host()
    {
        // Another run in the same house must not have the same join code.
        await using (table = await AppTable.Start(seed: Random.Shared.Next(), isInHouse: true))
        {
            Seat.Register();
            // Ben, on the other computer, begins: he has his turn whatever happens.
            Seat.SetUpGame(("Ben", "Junior", "Fennick"), ("Ada", "Adult", "Pasko"));
            table.Until(() => Seat.Get<PhotonModel>().IsRoomCreated && Seat.Get<GameModel>().GameData is not null, Patience, "The room");
            Tell("code", Seat.Get<PhotonModel>().Room);
            var ben = Seat.Game.Players.Single(player => player.Name == "Ben").UserId;
            table.Until(() => Seat.Get<PhotonModel>().GetRemotePlayer(ben) is { Length: > 0 }, Patience, "Ben");
            table.Advance(3);
            Seat.Tap("Button Play");
            Play(() => Seat.Sees("Game.PlayAgain"));
            Tell("over", "");
        }
    }

    public async Task Guest()
    {
        await using (table = await AppTable.Start(seed: 2, isInHouse: true))
        {
            Seat.Register();
            table.Until(() => Hears("code"), Patience, "The code");
            Seat.Join(File.ReadAllText(Path.Join(folder, "code")), "Ben");
            Play(() => Hears("over"));
            Assert.True(answers > 0, "Ben never answered.");
        }
    }

    public void Dispose() => log.Dispose();

    private void Play(Func<bool> isOver)
    {
        var hands = new Hands(new Random(1), usesBoard: false, _ => answers++);
        for (var busyUntil = 0.0; !isOver(); time += Step)
        {
            Assert.True(time < LongestGame, "The game doesn't end.");
            table.Advance(Step);
            var screen = Hands.Top(Seat);
            if (screen?.GetType().Name is { } now && now != seen)
                (seen, lastChange) = (Note(now), time);
            if (time < busyUntil || screen is HomeBaseView)
                continue;
            var room = Seat.Get<PhotonController>();
            var done = Hands.Agree(Seat) ?? (room.IsMyTurn || room.IsHost && (room.IsHostTurn || time - lastChange > TimeToHelp) ? hands.Act(Seat) : null);
            if (done is not null)
                (busyUntil, _) = (time + 1.5, Note(done));
        }
    }

    private string Note(string line)
    {
        log.WriteLine(FormattableString.Invariant($"{time,7:0.0} {line}"));
        return line;
    }

    private bool Hears(string word) => File.Exists(Path.Join(folder, word));

    /// <summary>Whole, when the other side sees it.</summary>
    private void Tell(string word, string text)
    {
        File.WriteAllText(Path.Join(folder, word + ".new"), text);
        File.Move(Path.Join(folder, word + ".new"), Path.Join(folder, word));
    }
}
