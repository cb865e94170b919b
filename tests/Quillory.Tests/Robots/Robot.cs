using Quillory.Bonuses;
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Finale;
using Quillory.Home;
using Quillory.Online;
using Quillory.Play;
using Quillory.Questions;
using Quillory.Rings;
using Quillory.Shell;
using Quillory.VirtualBoard;

namespace Quillory.Tests.Robots;

/// <summary>Plays one whole game on the real app with its real services, from the registration to the home after the golden question, and counts along.</summary>
/// <remarks>The seed decides the kind of game, the devices, and all that players do and suffer.</remarks>
internal sealed class Robot
{
    // Seconds of the game's time.
    private const double Step = 0.5, Patience = 120, TimeToFollow = 10, TimeToReturn = 15, TimeToHelp = 10, TimeToSettle = 2;

    /// <summary>Seeds above play on four devices with slow connections, for six sides; two things befall them at once, and all of them tap what any may tap away.</summary>
    private const int Wild = 1000;

    /// <summary>Seeds above play with connections that only hang now and then.</summary>
    private const int Hanging = 2000;

    private readonly bool isWild;
    private readonly Random chance;
    private readonly AppTable table;
    private readonly GameLog log;
    private readonly Account account = new();
    private readonly Hands hands;
    private readonly Trouble trouble;
    private readonly Dictionary<AppSeat, Place> places;
    private string seen = "";
    private double progress, lastAct;
    private bool isTimeUp, isFinal, isOver;

    /// <summary>Where a device is.</summary>
    private sealed class Place
    {
        public string Screen = "";
        public double BusyUntil, LastInGame;
        public bool IsLost;
        public string? WrongCopy;
    }

    private Robot(AppTable table, Random chance, int interruptions, bool isWild, bool hangs, GameLog log)
    {
        (this.table, this.chance, this.isWild, this.log) = (table, chance, isWild, log);
        hands = new Hands(chance, usesBoard: chance.Next(4) == 0, account.Answered);
        trouble = new Trouble(table, chance, interruptions, isWild, hangs, log);
        places = table.Seats.ToDictionary(seat => seat, _ => new Place());
    }

    private AppSeat Host => table.Host;

    /// <param name="log">Gets what happened and what was wrong.</param>
    public static async Task Play(int seed, int interruptions, GameLog log)
    {
        var (chance, isWild, hangs) = (new Random(seed), seed is > Wild and <= Hanging, seed > Hanging);
        await using var table = await AppTable.Start(devices: isWild ? 4 : chance.Next(hangs ? 2 : 1, 4), seed: seed, frame: 1 / 30.0);
        var robot = new Robot(table, chance, interruptions, isWild, hangs, log);
        robot.SetUp(isWild ? 6 : 3);
        foreach (var seat in isWild ? table.Seats : [])
            seat.Link.Delay = chance.NextSingle();
        try
        {
            robot.Play();
        }
        finally
        {
            // A device that hears late follows by itself: it needs no return.
            foreach (var seat in hangs ? table.Seats : [])
                foreach (var line in seat.Device.Lines.Where(line => line.Text.Contains("Force-resync triggered")))
                    log.Fault($"{table.NameOf(seat)}: {line.Text}");
            log.Devices = [.. table.Seats.Select(seat => (table.NameOf(seat), seat.Device.Lines.Select(line => line.Text)))];
        }
    }

    private void SetUp(int sides)
    {
        (Host.IsForPoints, Host.HasBonuses, Host.IsForTeams) = (chance.Next(2) == 0, chance.Next(2) == 0, chance.Next(4) == 0);
        table.GatherInLobby(sides);
        Host.Tap("Button Play");
        log.Note($"{table.Seats.Count} devices, {(Host.IsForPoints ? "points" : "standard")}{(Host.IsForTeams ? ", teams" : "")}{(Host.HasBonuses ? ", bonuses" : "")}, {Host.Game.TargetedRings} rings");
    }

    private void Play()
    {
        while (!isOver || !table.Seats.All(seat => trouble.IsOn(seat) && Hands.Top(seat) is HomeBaseView))
        {
            table.Advance(Step);
            log.Time += Step;
            foreach (var seat in table.Seats)
                seat.Device.Lines.Add((LogLevel.Information, FormattableString.Invariant($"== {log.Time:0.0}")));
            if (trouble.Strike())
            {
                account.Interrupted();
                progress = log.Time;
            }
            if (trouble.IsOn(Host))
                Watch();
            else
                // Nobody has a host to follow.
                foreach (var place in places.Values)
                    place.LastInGame = log.Time;
            foreach (var seat in table.Seats.Where(trouble.IsOn))
                Act(seat);
            if (log.Time - progress <= Patience)
                continue;
            log.Fault($"The game is stuck: {string.Join(", ", table.Seats.Select(seat => $"{table.NameOf(seat)} at {(trouble.IsOn(seat) ? Hands.Top(seat)?.GetType().Name : "rest")}"))}.");
            return;
        }
    }

    private void Act(AppSeat seat)
    {
        if (places[seat].BusyUntil > log.Time)
            return;
        var done = Hands.Agree(seat) ?? (isOver ? Hands.GoHome(seat) : MayAct(seat) ? hands.Act(seat) : null);
        if (done is null)
            return;
        lastAct = log.Time;
        log.Note($"{table.NameOf(seat)} {done}");
        // Over a slow connection people wait until they see what their last tap did.
        places[seat].BusyUntil = log.Time + (isWild ? 2.5 : 1) + chance.NextDouble() * 2;
    }

    /// <summary>The host helps out where a side can't go on by itself.</summary>
    private bool MayAct(AppSeat seat) => trouble.IsOn(Host) && (isWild && Hands.Top(seat) is AnswerPopup or TimesUpView or LeaderboardView || seat == Mover || seat == Host && log.Time - lastAct > TimeToHelp);

    /// <summary>The device of the side whose turn it is, as long as it is where the host is.</summary>
    private AppSeat Mover => Host.Get<GameModel>().GameData is { CurrentPlayer: { } side }
        && Host.Get<PhotonModel>().GetRemotePlayer(side.UserId) is { Length: > 0 } device && Hands.Top(Host) is not (WinningView or GoldenView)
        && table.Seats.FirstOrDefault(seat => trouble.IsOn(seat) && seat.Get<PhotonModel>().MyUserId == device) is { } own && Screen(own) == Screen(Host)
        // A guest's frame may show it before the host's does: nobody is as quick as that.
        && (Hands.Top(own) is not TimesUpView || Host.Get<TimesUpView>().IsVisible) ? own : Host;

    private static string Screen(AppSeat seat) => seat.Get<UIStoryboard>().Views
        .Where(view => view.IsVisible && view is IReconnectableView or BonusGameView or HomeBaseView or ReconnectView)
        .MaxBy(view => view.Depth) switch
    {
        null => "",
        IReconnectableView screen => screen.StateName,
        { } view => view.GetType().Name,
    };

    // What can be seen

    private void Watch()
    {
        var screen = Screen(Host);
        var now = $"{screen} {Host.Get<GameModel>().GameData?.CurrentQuestion?.QuestionMasterID} {Host.Get<FinalRoundModel>().FinalRoundData?.SelectQuestionData?.QuestionMasterID}";
        if (now != seen)
        {
            (seen, progress) = (now, log.Time);
            log.Note($"-- {now}");
        }
        isOver |= Host.Sees("Game.PlayAgain");
        CountAlong();
        if (isOver)
            return;
        foreach (var seat in table.Seats)
            Follow(seat, screen);
    }

    private void CountAlong()
    {
        if (Host.Get<GameModel>().GameData is null)
            return;
        if (RingState is { IsAnswersSelected: true } || Host.Get<QuestionView>() is { IsVisible: true, CurrentState: not QuestionView.State.Answering })
            account.ResultSeen();
        switch (Hands.Top(Host))
        {
            case TimesUpView when !isFinal:
                isTimeUp = true;
                if (RingState is null)
                    account.TurnLost();
                break;
            case RingQuestionBaseView when isTimeUp && RingState is { IsAnswersSelected: true } state:
                // What stood there counts.
                account.Answered(new(state.IsWinner, Host.Game.SelectedRing?.Color, IsTimeUp: true));
                isTimeUp = false;
                break;
            case BonusPointsGrabView when Host.Get<PointsGrabModel>().GameData is { } grab:
                account.Won(grab.TotalCollectedPoints);
                break;
            case BonusJackpotView when Host.Get<BonusJackpotModel>().GameData is { IsResultRevealed: true } jackpot:
                account.Won(jackpot.Result?.Reward ?? 0);
                break;
            case BonusPitfallView when Host.Get<PitfallModel>().GameData is { IsAnswerSelected: true, IsWinner: false }:
                account.TurnLost();
                break;
            case FinalRoundQuestionView when !isFinal:
                Check();
                isFinal = true;
                break;
            case SelectQuestionView or SelectRingQuestionView or SelectRemoteQuestionView or LeaderboardView or WinningView:
                if (isFinal && Screen(Host) == States.WinningView)
                    account.Won(500);
                else if (isFinal)
                    account.TurnLost();
                isFinal = false;
                Check();
                if (log.Time - progress > TimeToSettle)
                    CheckCopies();
                break;
            // Something may lie over the choice all the while that it lasts.
            case not null when Screen(Host) == States.SelectQuestionView:
                Check();
                break;
        }
    }

    private void Check()
    {
        isTimeUp = false;
        if (account.Check(Host.Game) is { } fault)
            log.Fault(fault);
    }

    private RingGameDataBase? RingState => Host.Get<RingsModel>().Models.FirstOrDefault(model => model.Type.View == Screen(Host))?.State;

    /// <summary>The host has to come back to its game, and every other device to where the host is.</summary>
    private void Follow(AppSeat seat, string hostScreen)
    {
        var place = places[seat];
        var screen = trouble.IsOn(seat) ? Screen(seat) : "";
        if (screen != place.Screen && seat != Host)
            log.Note($"   {table.NameOf(seat)} at {screen}");
        place.Screen = screen;

        var isHostAway = hostScreen is "" or nameof(HomeRegisteredView) or nameof(ReconnectView);
        // What the reels bring, or whether the answer was right, has to be known first.
        var isWaitingForResult = screen == nameof(ReconnectView)
            && (hostScreen == States.GoldenSpinView || hostScreen == States.GoldenQuestionView && Host.Get<GoldenQuestionModel>().GoldenQuestionData?.IsAnswerSelected == true);
        if (!trouble.IsConnected(seat) || !trouble.IsConnected(Host) || seat != Host && (isHostAway || isWaitingForResult) || !isHostAway && screen == hostScreen)
            (place.LastInGame, place.IsLost) = (log.Time, false);
        else if (!place.IsLost && log.Time - place.LastInGame > (seat == Host ? TimeToReturn : TimeToFollow))
        {
            place.IsLost = true;
            log.Fault(seat == Host ? $"The host stays at {screen}." : $"{table.NameOf(seat)} stays at {screen} while the host is at {hostScreen}.");
        }
    }

    /// <summary>All devices tell the same once a turn has begun.</summary>
    private void CheckCopies()
    {
        foreach (var guest in table.Seats.Skip(1).Where(guest => trouble.IsConnected(guest) && Hands.Top(guest)?.GetType() == Hands.Top(Host)?.GetType()))
            if (account.CheckCopy(guest.Game) is var fault && fault != places[guest].WrongCopy)
            {
                places[guest].WrongCopy = fault;
                if (fault is not null)
                    log.Fault($"{table.NameOf(guest)}: {fault}");
            }
    }
}
