using Engine;
using Foundation.Core;
using Foundation.Economy;
using Foundation.Ui;
using Game.App;
using Game.Match.Matchmaking;
using Game.Match.Modes;
using Game.Match.Phases;
using Game.Match.Server;
using Game.Session;

namespace Robots;

/// <summary>Breaks every line in every phase of a match. The player must always come to the home screen or the login, and get what he has earned.</summary>
internal sealed class Cuts : IDisposable
{
    private const double LongestWayOut = 150;

    /// <summary>So many seconds a player waits for his pay at home, before he comes back another time.</summary>
    private const int LongestStay = 10;

    /// <summary>While the player searches, there is no match yet that could break.</summary>
    private const string Search = "search", OnlyMatch = "match";

    private readonly ServerProcess server;
    private readonly Lines lines;
    private readonly HeadlessGame game;
    private readonly MatchPlayer player;

    private Cuts(string folder)
    {
        server = new ServerProcess(Path.Combine(folder, "server"));
        lines = new Lines(server.Port);
        game = new HeadlessGame(Path.Combine(folder, "player"), $"localhost:{lines.Lobby.Port}#{server.Invitation.Split('#')[1]}");
        player = new MatchPlayer(game);
        lines.Follow();
    }

    private Dictionary<string, Action> Faults => new()
    {
        [OnlyMatch + " cut"] = () => lines.Match?.Cut(),
        [OnlyMatch + " frozen"] = () => lines.Match?.IsFrozen = true,
        ["all cut"] = lines.Cut,
        ["all frozen"] = lines.Freeze,
        ["server killed"] = server.Kill,
    };

    /// <summary>How each phase is reached from the menu's PLAY; false when it was not.</summary>
    private Dictionary<string, Func<bool>> Phases => new()
    {
        [Search] = () => game.StepUntil(() => HeadlessGame.IsOpen<MatchmakingWindow>(), 20),
        ["entrance"] = () => game.StepUntil(() => lines.Match is not null && HeadlessGame.Resolve<ZelmoraGameServer>().GameServerComm is { Channel.IsOpen: true }, 20),
        ["loading"] = () => game.StepUntil(() => GameplayManager.Instance!.ActiveGameplay is not null, 20),
        ["preparation"] = IsPrepared,
        ["playback"] = () =>
        {
            if (!IsPrepared()) return false;
            player.Prepare();
            return game.StepUntil(() => HeadlessGame.IsOpen<ResolutionPhaseWindow>(), 10);
        },
        ["claim"] = () => Quit(() => HeadlessGame.Resolve<GameplayNetworkManager>().GameFinishedResponseHandler.IsGameFinishEventReceived),
        ["end window"] = () => Quit(HeadlessGame.IsOpen<MatchEndWindow>),
    };

    /// <param name="folder">For everybody's data.</param>
    /// <param name="only">The one phase to try; null for all.</param>
    public static int Run(string folder, string? only)
    {
        using var cuts = new Cuts(folder);
        if (only is not null && !cuts.Phases.ContainsKey(only))
        {
            Console.Error.WriteLine($"There is no phase \"{only}\", only {string.Join(", ", cuts.Phases.Keys)}.");
            return 1;
        }
        cuts.game.SignIn();
        var failures = 0;
        Console.WriteLine($"{"phase",-12} {"fault",-14} {"way out",8}  leads to");
        foreach (var phase in cuts.Phases.Where(phase => only is null || phase.Key == only))
            foreach (var fault in cuts.Faults.Where(fault => phase.Key != Search || !fault.Key.StartsWith(OnlyMatch, StringComparison.Ordinal)))
                if (!cuts.Try(phase.Key, phase.Value, fault.Key, fault.Value)) failures++;
        Console.WriteLine($"{failures} failed");
        return failures == 0 ? 0 : 1;
    }

    public void Dispose()
    {
        game.Dispose();
        lines.Dispose();
        server.Dispose();
    }

    private bool IsPrepared() => game.StepUntil(player.IsPreparing, 30);

    private bool Quit(Func<bool> isThere)
    {
        if (!IsPrepared()) return false;
        HeadlessGame.Resolve<GameplayNetworkManager>().QuitRoomRequestHandler.SendRequest();
        return game.StepUntil(isThere, 20);
    }

    private bool Try(string phase, Func<bool> reach, string fault, Action strike)
    {
        game.Errors.Clear();
        player.PressPlay();
        var isReached = reach();
        var start = Time.RealNow;
        strike();
        var isOut = game.StepUntil(TryToGetOut, LongestWayOut);
        var (seconds, end) = (Time.RealNow - start, game.States.ActiveStateType?.Name);
        Heal();
        var isPaid = ComeBackForThePay();
        var verdict = !isReached ? "the phase was not reached" : !isOut ? $"nowhere: {end}" : isPaid ? end : $"{end}, and then {game.States.ActiveStateType?.Name} behind {GameUIManager.Instance.GetTopMostInstance()?.GetType().Name}{FindDebt()}";
        Console.WriteLine($"{phase,-12} {fault,-14} {seconds,6:0} s  {verdict}");
        game.TellErrors();
        return isReached && isOut && isPaid;
    }

    /// <summary>The lines work again, but the game may still have to find out that its old one is dead.</summary>
    private bool ComeBackForThePay()
    {
        for (var attempt = 0; attempt < 40; attempt++)
        {
            game.StepUntil(() => false, 1);
            if (!TryToGetOut()) continue;
            game.SignIn();
            if (!IsServerThere()) continue;
            if (FindDebt() == "") return true;
            // A match that ended only after he had signed in is paid when he signs in next.
            if (attempt % LongestStay == LongestStay - 1) lines.Lobby.Cut();
        }
        return false;
    }

    private bool IsServerThere()
    {
        var answer = HeadlessGame.Resolve<GameNetworkManager>().UpdateProfileAsync(UserService.UserData!.UserId);
        game.StepUntil(() => answer.IsCompleted, 40);
        return answer is { IsCompletedSuccessfully: true, Result: not null };
    }

    /// <summary>Presses what there is to press, as somebody does who wants to go on.</summary>
    private bool TryToGetOut()
    {
        if (game.IsIn<LoginState>() || (player.IsHome() && !HeadlessGame.IsOpen<CriticalGenericPopup>())) return true;
        var button = MatchPlayer.FindButton<CriticalGenericPopup>("Primary") ?? MatchPlayer.FindButton<GenericPopup>("Primary") ?? MatchPlayer.FindButton<MatchEndWindow>("Continue");
        if (button is not null) player.Click(button);
        else player.TryPutAside();
        return false;
    }

    private void Heal()
    {
        lines.Heal();
        if (!server.IsRunning) server.Restart();
    }

    /// <summary>What the server still owes the player, or what he does not know that he has.</summary>
    private string FindDebt()
    {
        using var accounts = server.OpenAccounts();
        var record = accounts.Find(UserService.UserData!.UserId!)!;
        var unpaid = record.Matches.Count(match => match.Reward is null);
        var (stored, shown) = (record.Economy.Wallet["coin"]["amount"], WyxHelper.GetProductAmountInWallet("coin"));
        return (unpaid == 0 ? "" : $" {unpaid} matches are not paid") + (stored == shown ? "" : $" {shown} coins are shown instead of {stored}");
    }
}
