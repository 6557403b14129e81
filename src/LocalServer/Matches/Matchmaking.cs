using LocalServer.Connections;
using LocalServer.Services;
using Rules;
using Rules.Economy;
using Rules.Matches;

namespace LocalServer.Matches;

/// <summary>Brings players of a stadium together. Who finds nobody meets a bot.</summary>
internal sealed class Matchmaking(World world, MatchServer matches)
{
    /// <summary>Seconds after which a bot comes.</summary>
    private const double LongestSearch = 8;

    /// <summary>The same where nobody else is signed in: somebody could still come.</summary>
    private const double LonelySearch = 2;

    /// <summary>Seconds until a client is ready to hear of others.</summary>
    private const double EntryPause = 0.7;

    /// <summary>Seconds in which a client shows the opponent and counts down from 3. In the last moments it loads the pitch, and lets nobody leave.</summary>
    private const double IntroductionPause = 2.6;

    /// <summary>It may always be the same one who comes and goes: after so many times he meets a bot.</summary>
    private const int MostTimesLeft = 2;

    private readonly List<Search> waiting = [];

    /// <summary>Replaces the player's former search.</summary>
    public void Begin(Session session, bool wantsBot) => Begin(new Search(session, wantsBot));

    private void Begin(Search search)
    {
        search.Session.Search = search;
        world.Background.Run(ending => RunAsync(search, ending));
    }

    private async Task RunAsync(Search search, CancellationToken ending)
    {
        if (search.WantsBot)
        {
            // Its client shows the bot already.
            await PlayAsync(search, null, ending);
            return;
        }
        await Task.Delay(world.Settings.PauseOf(EntryPause), world.Clock, ending);
        Search? other = null;
        if (search.TimesLeft < MostTimesLeft && (other = TakeWaiting(search)) is null)
        {
            await Task.WhenAny(search.Found, Task.Delay(world.Settings.PauseOf(IsAlone() ? LonelySearch : LongestSearch), world.Clock, ending));
            ending.ThrowIfCancellationRequested();
            // Whoever has found this one goes on for both.
            if (!StopWaiting(search)) return;
        }
        await PlayAsync(search, other, ending);
    }

    private bool IsAlone()
    {
        lock (world.Gate) return world.Sessions.Count < 2;
    }

    private async Task PlayAsync(Search one, Search? two, CancellationToken ending)
    {
        string bot;
        lock (world.Gate)
        {
            bot = BotAccounts.CreateId(world, one.Session, StadiumOf(one).Id);
            if (one is { IsOn: true, WantsBot: false })
            {
                if (two is null) LobbyService.Introduce(one.Session, bot, BotAccounts.Find(world, bot)!.Value.Trophies);
                else LobbyService.Introduce(one.Session, two.Session.Record.Id, two.Session.Account.State.Trophies);
            }
            if (two is { IsOn: true }) LobbyService.Introduce(two.Session, one.Session.Record.Id, one.Session.Account.State.Trophies);
        }
        await Task.Delay(world.Settings.PauseOf(IntroductionPause), world.Clock, ending);
        lock (world.Gate)
        {
            if (!one.IsOn || two is { IsOn: false })
            {
                // Who was left alone looks for somebody else.
                foreach (var left in new[] { one, two }.Where(search => search is { IsOn: true }))
                {
                    LobbyService.TakeLeave(left!.Session);
                    Begin(new Search(left.Session, left.WantsBot, left.TimesLeft + 1));
                }
                return;
            }
            var first = Contestant.Of(world, one.Session);
            var second = two is null ? CreateBot(one, bot, first.Squad) : Contestant.Of(world, two.Session);
            var room = matches.Open(world.MatchData.Tiers[StadiumOf(one).Id], first, second);
            foreach (var player in new[] { one, two }.OfType<Search>())
            {
                player.Session.Search = null;
                LobbyService.Invite(player.Session, matches.Port, room);
            }
        }
    }

    private Stadium StadiumOf(Search search) => world.Economy.Stadiums[world.Economy.StadiumAt(search.Session.Account.State.Trophies)];

    /// <summary>In the first matches in a stadium the bots may be those of another one.</summary>
    private Contestant CreateBot(Search search, string id, Squad opponent)
    {
        var dice = new Dice(world.NextSeed());
        var (stadium, trophies) = (StadiumOf(search), search.Session.Account.State.Trophies);
        if (search.WantsBot && world.MatchData.Tiers[stadium.Id] is { IsBotTier: false } tier && tier.FallbackTier != stadium.Id)
        {
            stadium = world.Economy.Stadiums.First(other => other.Id == tier.FallbackTier);
            trophies = stadium.Trophies;
        }
        var strength = Opponents.ChooseStrength(stadium.Order, search.Session.Record.LossesInARow, dice);
        return new Contestant(id, Opponents.CreateSquad(world.MatchData, opponent, world.Economy.OpponentLevelAt(trophies), dice), Connection: null, strength);
    }

    /// <summary>Somebody of the same stadium; null when this one has to wait now, or searches no more.</summary>
    private Search? TakeWaiting(Search search)
    {
        lock (world.Gate)
        {
            waiting.RemoveAll(other => !other.IsOn);
            if (!search.IsOn) return null;
            if (waiting.Find(other => StadiumOf(other) == StadiumOf(search)) is { } found)
            {
                waiting.Remove(found);
                found.Find();
                return found;
            }
            waiting.Add(search);
            return null;
        }
    }

    private bool StopWaiting(Search search)
    {
        lock (world.Gate) return waiting.Remove(search);
    }
}
