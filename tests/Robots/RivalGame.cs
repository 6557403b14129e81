using Brevane.UserProto;
using Foundation.Analytics;
using Foundation.Core;
using Foundation.Net;
using Game.Progression;
using LocalServer.Accounts;
using Zelmora.Brevane.UserProto;

namespace Robots;

internal enum Plan { PlaysOn, Quits, IsKilled }

/// <summary>A game that plays one match against another one. It says what happens, and begins when it is told to.</summary>
internal static class RivalGame
{
    /// <summary>From this stadium on people meet, after three matches there.</summary>
    private const string Tier = "tier_03";

    private const int Trophies = 250, Matches = 3;

    public static int Run(string folder, string invitation, string accountsFile, Plan plan)
    {
        Advance(folder, invitation, accountsFile);
        using var game = new HeadlessGame(folder, invitation);
        var player = new MatchPlayer(game);
        game.SignIn();
        HeadlessGame.Resolve<DravikComm>().AddMessageListener<LobbyUpdate>(update =>
        {
            if (update.NewMember is { } member) Console.WriteLine($"meets {MemberInfo.Parser.ParseFrom(member.Info).UserId}");
        });
        Console.WriteLine($"home {UserService.UserData!.UserId}");
        Console.ReadLine();
        player.Play();
        player.PlayToTheEnd(round =>
        {
            Console.WriteLine($"round {round}");
            if (round == 2 && plan == Plan.Quits) player.Quit();
        });
        Console.WriteLine($"end {player.LastResult}");
        return 0;
    }

    /// <summary>An account that has come far enough.</summary>
    private static void Advance(string folder, string invitation, string accountsFile)
    {
        using (var game = new HeadlessGame(folder, invitation))
        {
            game.SignIn();
            for (var match = 0; match < Matches; match++) HeadlessGame.Resolve<MatchTracker>().MatchEnd(Tier);
            // The way to the third stadium is no news to him.
            new TrophyRoadPersistence().HighestPoints = Trophies;
        }
        using var accounts = new AccountStore(accountsFile);
        var record = accounts.Find(UserService.UserData!.UserId!)!;
        record.Economy.Trophies = record.Economy.BestTrophies = Trophies;
        accounts.Save(record);
    }
}
