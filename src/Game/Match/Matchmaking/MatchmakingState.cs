/*
 * Runs the search for an opponent from the lobby to the match. OnStateEnter unlocks footballers,
 * loads the trophy road, opens the window and then enters the lobby; from there on the lobby's
 * messages decide: a bot, a member, another tier or a match server. Steps run in the background
 * through Try, which turns failures into one popup. The token of search ties them to this state:
 * cancelling or leaving stops them, and IsInCharge keeps late ones from acting on another state.
 */
using Brevane.UserProto;
using Engine;
using Foundation.Analytics;
using Foundation.Config;
using Foundation.Core;
using Foundation.Net;
using Foundation.Ui;
using Foundation.Ui.Audio;
using Game.Accounts;
using Game.Footballers;
using Game.Match.Modes;
using Game.Match.Server;
using Game.Progression;
using Game.Session;
using Rules.Tables;
using Zelmora.Brevane.UserProto;

namespace Game.Match.Matchmaking;

/// <summary>Between PLAY and the match: searches an opponent, shows him, and goes where the lobby says.</summary>
public sealed class MatchmakingState(
    ZoStatesManager statesManager, DravikComm dravikComm, ZelmoraRequestService requestService, ZelmoraGameServer gameServer,
    GameplayNetworkManager gameplayNetworkManager, GameNetworkManager gameNetworkManager, ProfileManager profileManager,
    FootballerUnlockManager footballerUnlockManager, TrophyRoadManager trophyRoadManager, MatchTracker matchTracker, IMatchExits exits)
    : ZoState(statesManager)
{
    private const int CancelAllowedDuration = 3;

    private readonly MatchmakingService matchmakingService = new(requestService, dravikComm);
    private readonly MatchEntrance entrance = new(dravikComm, gameServer, gameplayNetworkManager);
    /// <summary>
    /// A cancelled source stays cancelled, so one state object serves a single search.
    /// </summary>
    private readonly CancellationTokenSource search = new();

    private MatchmakingWindow matchmakingWindow = null!;
    private int numberOfRounds;
    private string stadiumName = "";

    /// <summary>0 until the lobby has answered.</summary>
    private uint yourMemberId;

    /// <summary>Whom the lobby has named last; null once he has left.</summary>
    private LobbyMemberEntrance? opponent;

    public override async Task OnStateEnter()
    {
        if (!await footballerUnlockManager.TryUnlockAll())
        {
            exits.HideLoadingAsync().Forget();
            // A lost line has a popup, which leads to the login. Whoever has signed in elsewhere needs that: connecting would make him a new guest here.
            if (dravikComm.Channel.IsOpen) exits.ToConnecting();
            return;
        }
        AudioEvents.backgroundmusicEvent.StopIfPlaying();
        AudioEvents.matchmakingmusicevent.TriggerIfNotPlaying();
        // Subscribed before the lobby is entered, so that none of its messages finds the events
        // empty.
        RegisterEvents();
        profileManager.SetPvPProfileProvider();
        if (await trophyRoadManager.GetTrophyRoadStateAsync(new CancellationTokenSource()) is not { CurrentStadiumMilestone: { } stadium } trophyRoad)
        {
            exits.HideLoadingAsync().Forget();
            ShowError();
            return;
        }
        UpdateTrophyPoints(profileManager.LocalUserProfileManager, trophyRoad.Points);
        (numberOfRounds, stadiumName) = ((int)stadium.NumberOfRounds, LocalizationService.GetLocalizedText(stadium.StadiumName));
        await GameUIManager.Instance.EnterAsyncWithParameters<MatchmakingWindow>(window =>
        {
            // Stored before the setup, because the handlers of lobby messages use this field. Show
            // reads the rounds and the stadium's name, which is why they are set above.
            matchmakingWindow = window;
            return window.SetupSearchingAsync(Show(null));
        });
        exits.HideLoadingAsync().Forget();
        AudioEvents.matchmakinginevent.TriggerIfNotPlaying();
        // Only now, with the window in place, is the lobby entered. It is not awaited: the state
        // counts as entered while the search goes on.
        Try(ConnectToMatchMaking(trophyRoad.CurrentTier)).Forget();
        MatchContent.ReadAheadAsync(search.Token).Forget();
    }

    public override Task OnStateExit()
    {
        // Ends the pending request, the reading ahead and an entrance under way at its next check
        // of the token; disposing the service then stops further messages.
        search.Cancel();
        matchmakingService.Dispose();
        GameUIManager.Instance.ExitAsync<MatchmakingWindow>().Forget();
        AudioEvents.matchmakingmusicevent.StopIfPlaying();
        return Task.CompletedTask;
    }

    /// <summary>They hold until the service is disposed.</summary>
    private void RegisterEvents()
    {
        matchmakingService.OnPlayWithBot += _ => ReturnToMenu().Forget();
        // The same token goes along, so an entrance that finishes its handshake after a
        // cancellation throws and closes its connection instead of starting the match.
        matchmakingService.OnPlayMultiplayer += invitation => Try(entrance.EnterAsync(invitation, search.Token)).Forget();
        matchmakingService.OnPlayWithServerBot += redirect => Try(SearchAgain(redirect.TierId)).Forget();
        matchmakingService.OnLobbyUpdate += update => Try(ShowMember(update)).Forget();
    }

    /// <summary>Whatever keeps the player from a match leads to the same question.</summary>
    private async Task Try(Task step)
    {
        try
        {
            // The step is already running when it gets here. An async method keeps even an early
            // exception in its task, so it surfaces at this await.
            await step;
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            if (e is NoMatchException or TimeoutException) Log.Warning($"No match: {e.Message}");
            else Log.Exception(e, "matchmaking");
            // After the state has been left, a failure is only logged; a popup would disturb
            // whatever is shown by then.
            if (IsInCharge) ShowError();
        }
    }

    private async Task ConnectToMatchMaking(string tierId)
    {
        var (isBotTier, tierToEnter) = CheckMatchWithBot(tierId);
        // The bot's profile is made and shown before the lobby is asked, so the window already has
        // an opponent while the answer is awaited.
        if (isBotTier) await UpdateMatchMakingProfileWithBot();
        var answer = await matchmakingService.EnterMatchmaking(tierToEnter, isBotTier, search.Token);
        // A cancelled request is the player's own doing and passes silently; every other missing
        // result becomes a NoMatchException and so reaches the popup.
        if (answer.Result is { } lobby) yourMemberId = lobby.YourMemberId;
        else if (answer.ResultType != PendingResultType.Canceled) throw new NoMatchException($"The lobby did not answer: {answer.ResultType}.");
    }

    /// <summary>The first matches in a stadium are played against bots.</summary>
    private (bool IsBotTier, string TierId) CheckMatchWithBot(string tierId)
    {
        var tier = ConfigurationService.Get<TierInfo>()[tierId];
        if (tier.IsBotTier) return (true, tierId);
        // With MinBotMatchesPerTier at 3, a player with 2 matches in this tier is sent to its
        // FallbackTier as a bot tier; with 3 he enters the tier itself.
        return matchTracker.GetTotalMatches(tierId) < tier.MinBotMatchesPerTier ? (true, tier.FallbackTier) : (false, tierId);
    }

    private async Task UpdateMatchMakingProfileWithBot()
    {
        await profileManager.GenerateBotProfile();
        await ShowOpponent();
    }

    private async Task SearchAgain(string tierId)
    {
        await UpdateMatchMakingProfileWithBot();
        // The tier goes through CheckMatchWithBot again, so the one the lobby named can still be
        // exchanged for its fallback.
        await ConnectToMatchMaking(tierId);
    }

    private async Task ShowMember(LobbyUpdate update)
    {
        // One update can carry both a leaving and a joining. The leaving is handled first, or it
        // would wipe out the newcomer.
        if (update.MemberLeft is not null)
        {
            opponent = null;
            await matchmakingWindow.SetupSearchingAsync(Show(null));
        }
        if (update.NewMember is not { } member || member.MemberId == yourMemberId) return;
        // Noted before the profile is loaded, so that the comparison afterwards notices if a later
        // update has put somebody else or null here.
        opponent = member;
        var info = MemberInfo.Parser.ParseFrom(member.Info);
        await gameNetworkManager.UpdateOpponentProfileAsync(info.UserId);
        // His picture can take so long that somebody else stands there by now.
        if (opponent != member) return;
        UpdateTrophyPoints(profileManager.OpponentUserProfileManager, info.TrophyRoadPoints);
        await ShowOpponent();
    }

    private async Task ShowOpponent()
    {
        // Throws if the search ended while a profile was being loaded; Try lets that exception
        // through without a popup.
        search.Token.ThrowIfCancellationRequested();
        await matchmakingWindow.SetupStartingAsync(Show(profileManager.GetOpponentUserProfile()));
        // The game may have closed meanwhile.
        if (matchmakingWindow.Exists()) AudioEvents.matchmakingfoundevent.TriggerIfNotPlaying();
    }

    private async Task ReturnToMenu()
    {
        await GameUIManager.Instance.ExitAsync<MatchmakingWindow>();
        // Asked after the wait, since another state may have taken over while the window closed.
        if (IsInCharge) exits.ToMainMenu();
    }

    /// <summary>
    /// The parameter hides the field of the same name: it is the profile to show, and null means
    /// that the search is still on.
    /// </summary>
    private MatchmakingWindowData Show(UserProfileData? opponent) =>
        new(numberOfRounds, stadiumName, CancelAllowedDuration, CancelSearch, profileManager.GetLocalUserProfile(), opponent);

    private void CancelSearch()
    {
        if (!IsInCharge) return;
        // Cancelled before the lobby is left, so that the pending request ends as Canceled and
        // raises no error popup on the way to the menu.
        search.Cancel();
        gameNetworkManager.LeaveLobby();
        exits.ShowLoadingAsync().Forget();
        exits.ToMainMenu();
    }

    private void ShowError() => GenericPopupUtils.EnterGenericErrorPopup(exits.ToLogin, this).Forget();

    private static void UpdateTrophyPoints(UserProfileManager profile, uint points)
    {
        // A profile without this field is left as it is.
        if (profile.TryGetField<TrophyPointField>(out var field)) field!.Value = points;
    }
}
