using System.Threading.Channels;
using LocalServer.Services;
using Rules;
using Rules.Economy;
using Rules.Matches;
using Rules.Tables;
using Zelmora.Gameplay.UserProto;
using Case = Zelmora.Gameplay.UserProto.FromClient.MsgOneofCase;

namespace LocalServer.Matches;

/// <summary>One match, from the players' entry to the final whistle. One task runs it: whatever players do waits for its turn.</summary>
internal sealed class Room
{
    private static readonly TimeSpan LeavingTime = TimeSpan.FromMinutes(1);

    /// <summary>
    /// Seconds that a client's countdown may end after the round's time: it begins when the pitch is on the screen. That takes longer where
    /// the pitch must be loaded or still shows the last round, and longest on slow machines.
    /// </summary>
    private const int Delay = 2, LongestDelay = 10;

    /// <summary>Seconds. Whoever has done something so shortly ago still has time.</summary>
    private const int Lull = 2;

    /// <summary>Seconds for which whoever has seen the round waits for the other one.</summary>
    private const int PlaybackDelay = 10;

    private readonly World world;
    private readonly Match match;
    private readonly Seat[] seats;
    private readonly Channel<(Seat Seat, FromClient? Message)> inbox = Channel.CreateUnbounded<(Seat, FromClient?)>();

    /// <summary>What everybody saw of each side in the last round.</summary>
    private IReadOnlyList<Placed>[] shown = [[], []];

    /// <summary>Who has quit or vanished.</summary>
    private Seat? deserter;

    private bool isCancelled;

    /// <summary>How often the server had slept when the match was arranged.</summary>
    private readonly int sleepsBefore;

    private CancellationToken ending;

    /// <summary>When the present wait began: seconds since the round's beginning, and the clock's time stamp.</summary>
    private (double Seconds, long Stamp) waitBegun;

    /// <summary>Seconds that it can take. Alarms may come a moment late.</summary>
    private double longestWait;

    /// <summary>When somebody has last done something, in seconds since the round began.</summary>
    private double lastAct;

    public Room(World world, TierInfoEntity tier, Contestant one, Contestant two)
    {
        this.world = world;
        sleepsBefore = world.SleepWatch.CountSleeps();
        match = new Match(world.MatchData, tier, one.Squad, two.Squad, world.NextSeed());
        seats = [.. new[] { one, two }.Select((who, i) => new Seat(who, match.Players[i]) { Bot = who.Strength is { } strength ? CreateBot(strength) : null })];
    }

    /// <summary>Since the round began. Windows' time stamps count a sleep of the machine, but alarms and players have slept, too.</summary>
    private double SecondsPassed => waitBegun.Seconds + Math.Min(world.Clock.GetElapsedTime(waitBegun.Stamp).TotalSeconds, longestWait);

    private IEnumerable<Seat> People => seats.Where(seat => seat.Bot is null);

    public Seat? SeatOf(string accountId) => People.FirstOrDefault(seat => seat.AccountId == accountId);

    /// <param name="seat">Whose client has sent it.</param>
    /// <param name="message">Null: the client has gone.</param>
    public void Post(Seat seat, FromClient? message) => inbox.Writer.TryWrite((seat, message));

    public async Task RunAsync(CancellationToken ending)
    {
        this.ending = ending;
        try
        {
            await WaitAsync(world.Settings.EntryTime, () => People.All(seat => seat.HasEntered || seat.HasLeft));
            if (People.Any(seat => seat.HasEntered) && await PlayAsync()) await FinishAsync();
            else CallOff();
            // Clients claim their reward first.
            await WaitAsync(LeavingTime, () => People.All(seat => seat.HasLeft));
        }
        finally
        {
            foreach (var seat in seats) seat.Close();
        }
    }

    /// <returns>Whether the match counts.</returns>
    private async Task<bool> PlayAsync()
    {
        foreach (var missing in People.Where(seat => !seat.HasEntered).ToArray()) missing.Bot = CreateBot(BotStrength.Regular);
        while (deserter is null && !match.IsOver)
        {
            await PrepareAsync();
            if (deserter is null) await PlayRoundAsync();
        }
        // Who vanished may have waited for a server that slept, or his opponent, who would win, is gone as well.
        return deserter is null or { HasQuit: true }
            || (world.SleepWatch.CountSleeps() == sleepsBefore && People.All(seat => seat == deserter || seat.IsAnswering));
    }

    private Bot CreateBot(BotStrength strength) => new(strength, new Dice(world.NextSeed()));

    private async Task PrepareAsync()
    {
        match.StartRound();
        (waitBegun, lastAct) = ((0, world.Clock.GetTimestamp()), 0);
        foreach (var seat in seats)
        {
            seat.HasActed = false;
            seat.Send(MatchMessages.RoundStarted(match, seat.Player));
        }
        if (seats.FirstOrDefault(seat => seat.Bot is not null) is { } machine) await PrepareAsync(machine);
        await AwaitPlayersAsync();
        foreach (var seat in seats.Where(seat => !seat.Player.Ready)) GetReady(seat);
        shown = [.. match.Players.Select(player => player.Footballers.ToArray())];
        foreach (var seat in seats) seat.Send(MatchMessages.Ready(match.OpponentOf(seat.Player)));
    }

    /// <summary>A bot takes its time, but nobody has to wait for it.</summary>
    private async Task PrepareAsync(Seat machine)
    {
        var seconds = machine.Bot!.Prepare(match, machine.Player, shown[match.OpponentOf(machine.Player).Id - 1]).Sum(step => step.Seconds);
        await PlayOnAsync(world.Settings.PauseOf(seconds), () => People.All(seat => seat.Player.Ready));
        GetReady(machine);
    }

    /// <summary>Until all are ready, or nobody has time left. Clients don't tell when theirs is over.</summary>
    private async Task AwaitPlayersAsync()
    {
        var time = match.Tier.PreparationPhaseClientDuration;
        double end = time + (People.All(seat => seat.HasWatched) ? Delay : Tuning.PitchDelay);
        while (end - SecondsPassed is > 0 and var left && !await PlayOnAsync(TimeSpan.FromSeconds(left), () => seats.All(seat => seat.Player.Ready)))
            end = Math.Clamp(lastAct + Lull, end, time + LongestDelay);
    }

    private async Task PlayRoundAsync()
    {
        // Who was late with the last round has not seen this one.
        foreach (var seat in seats) seat.HasWatched = false;
        SendToAll(MatchMessages.Result(match, match.Resolve()));
        await PlayOnAsync(TimeSpan.FromSeconds(match.Tier.MatchPhaseDuration), () => People.Any(seat => seat.HasWatched) || People.All(seat => seat.HasResult));
        await PlayOnAsync(TimeSpan.FromSeconds(PlaybackDelay), () => People.All(seat => seat.HasWatched || seat.HasResult));
        // A broken line alone may go unnoticed for a quarter of an hour.
        if (!match.IsOver) deserter ??= People.FirstOrDefault(seat => !seat.HasActed && !seat.HasWatched && !seat.IsAnswering);
    }

    private async Task FinishAsync()
    {
        // The last round's title stays for a moment.
        await PlayOnAsync(world.Settings.PauseOf(1.5), () => People.All(seat => seat.HasResult));
        foreach (var seat in People) Finish(seat);
    }

    private void Finish(Seat seat)
    {
        if (seat.HasResult) return;
        seat.HasResult = true;
        var lead = deserter is null ? match.Players[0].Goals - match.Players[1].Goals : deserter == seats[0] ? -1 : 1;
        var winner = lead == 0 ? null : seats[lead > 0 ? 0 : 1];
        var result = winner is null ? MatchResult.Drawn : winner == seat ? MatchResult.Won : MatchResult.Lost;
        var finished = new GameFinished { Scoreboard = MatchMessages.ScoreOf(match), RewardToken = seat.Pay(world, result) };
        if (winner is null) finished.Draw = new();
        else finished.Winner = new() { WinnerPlayerId = (uint)winner.Player.Id, WinnerUserId = winner.AccountId };
        seat.Send(new FromServer { GameFinished = finished });
    }

    /// <summary>The match counts for nobody.</summary>
    private void CallOff()
    {
        isCancelled = true;
        SendToAll(new FromServer { GameCancelled = new() });
    }

    private void Act(Seat seat)
    {
        seat.HasActed = true;
        if (!seat.Player.Ready) lastAct = SecondsPassed;
    }

    private void GetReady(Seat seat)
    {
        seat.Player.Ready = true;
        seat.Send(MatchMessages.Ready(seat.Player));
        var other = seats.First(other => other != seat);
        // Who can still act must not see more than the last round has shown.
        if (!other.Player.Ready) other.Send(MatchMessages.Ready(seat.Player, shown[seat.Player.Id - 1]));
    }

    private void SendToAll(FromServer message)
    {
        foreach (var seat in seats) seat.Send(message);
    }

    /// <summary>Waits no longer once somebody has deserted.</summary>
    private Task<bool> PlayOnAsync(TimeSpan limit, Func<bool> done) => WaitAsync(limit, () => deserter is not null || done());

    /// <summary>Answers the players until it is done.</summary>
    /// <returns>False when the time was over before.</returns>
    private async Task<bool> WaitAsync(TimeSpan limit, Func<bool> done)
    {
        (waitBegun, longestWait) = ((SecondsPassed, world.Clock.GetTimestamp()), limit.TotalSeconds + 1);
        using var time = new CancellationTokenSource(limit, world.Clock);
        using var either = CancellationTokenSource.CreateLinkedTokenSource(time.Token, ending);
        try
        {
            while (!done())
            {
                var (seat, message) = await inbox.Reader.ReadAsync(either.Token);
                Handle(seat, message);
            }
            return true;
        }
        catch (OperationCanceledException) when (!ending.IsCancellationRequested)
        {
            return false;
        }
    }

    private void Handle(Seat seat, FromClient? message)
    {
        // Who has signed in anew may still be heard on his old line.
        if (seat.HasLeft) return;
        switch (message?.MsgCase)
        {
            case null:
                seat.HasLeft = true;
                // Before the first round a bot takes his place, and his opponent has his match.
                if (match.Round == 0) seat.HasEntered = false;
                else Desert(seat);
                break;
            case Case.EnterRoomRequest:
                seat.HasEntered = true;
                seat.Send(new FromServer { EnterRoomResponse = new() { PlayerId = (uint)seat.Player.Id } });
                if (isCancelled) seat.Send(new FromServer { GameCancelled = new() });
                break;
            // Until the first round there is nothing to be done, nor to be ready for.
            case not null when match.Round == 0:
                break;
            case Case.QuitRoomRequest:
                seat.HasQuit = true;
                Desert(seat);
                break;
            case Case.RoundAnimationFinished:
                seat.HasWatched = true;
                break;
            case Case.ReadyRequest:
                Act(seat);
                if (!seat.Player.Ready) GetReady(seat);
                break;
            default:
                Act(seat);
                if (MatchMessages.Answer(match, seat.Player, message) is { } answer) seat.Send(answer);
                break;
        }
    }

    /// <summary>Who leaves after the last round keeps his result, and his opponent sees that round to its end.</summary>
    private void Desert(Seat seat)
    {
        if (match.IsOver) Finish(seat);
        else deserter ??= seat;
    }
}
