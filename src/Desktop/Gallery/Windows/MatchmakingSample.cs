/*
 * Plays a whole search in one window: it opens without an opponent, shows one after 3.5 seconds
 * and closes 4 seconds after that.
 */
using Engine;
using Game.Accounts;
using Game.Match.Matchmaking;

namespace Desktop;

/// <summary>Searches, finds, and is gone.</summary>
public sealed class MatchmakingSample() : WindowSample<MatchmakingWindow>("Matchmaking")
{
    protected override async Task SetUp(MatchmakingWindow window)
    {
        await window.SetupSearchingAsync(Show(null));
        // Not awaited, so SetUp ends while the search is still showing.
        FindAsync(window).Forget();
    }

    private static async Task FindAsync(MatchmakingWindow window)
    {
        await Wait.Seconds(3.5);
        // The window has Close as a callback from the start, so it may be gone after the wait.
        if (!window.Exists()) return;
        await window.SetupStartingAsync(Show(Player("Grim", "ivarok", "SE", 1195)));
        await Wait.Seconds(4);
        Close();
    }

    /// <summary>
    /// A null opponent means that nobody has been found yet; all else stays the same in both
    /// phases.
    /// </summary>
    private static MatchmakingWindowData Show(UserProfileData? opponent) => new(6, "Harbour Park", 3, Close, Player("Nova", "zuri", "PT", 1222), opponent);

    private static UserProfileData Player(string name, string face, string country, int trophies) => new()
    {
        UserName = name, TrophyPoints = trophies,
        ProfilePicture = GameLoop.Current.Assets.Load<Picture>($"pictures/portraits/{face}").Result,
        CountryFlag = GameLoop.Current.Assets.Load<Picture>($"pictures/flags/{country}").Result,
    };
}
