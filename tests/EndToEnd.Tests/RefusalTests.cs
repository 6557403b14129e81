/*
 * Lets the server refuse a session for a given reason and checks what the popup says and which
 * states follow its button. Refuse comes first: it plays as a guest up to ConnectingState and only
 * then starts to record entered states. Press waits for the popup, makes sure that nothing was
 * entered behind it, and clicks. The retry is let in, so a test can go on to the menu or the
 * login.
 */
using Engine;
using Foundation.Core;
using Foundation.Promotions;
using Foundation.Ui;
using Game.App;
using Game.Footballers;
using Reason = Dravik.UserProto.ConnectionError.Types.Reason;

namespace EndToEnd.Tests;

/// <summary>What a player meets whom the server refuses.</summary>
public sealed class RefusalTests : WholeGame
{
    private readonly List<Type> entered = [];

    /// <summary>
    /// Null until the offer has reached the game, so the test waits for it before each use.
    /// </summary>
    private static Offer? Offer => PromoSystem.Instance.GetOffer("kickoff_bundle");

    [Theory]
    [InlineData(Reason.InternalError)]
    [InlineData(Reason.SessionCreationTimeout)]
    [InlineData(Reason.PingTimeout)]
    [InlineData((Reason)42)]
    public void TryingAgainConnectsAtOnce(Reason reason)
    {
        Refuse(reason);
        Press<CriticalGenericPopup>();
        WaitFor<MainMenuState>();
        // The first state entered after the press is already the one behind the connection. The
        // retry runs within ConnectingState, without a detour over the login.
        Assert.Equal(typeof(ConfigurationLoadState), entered[0]);
    }

    [Theory]
    [InlineData(Reason.ProtocolError)]
    [InlineData(Reason.LoggedInElsewhere)]
    [InlineData(Reason.Unauthorized)]
    public void TheWayBackLeadsOverTheLoginThatKnowsThePlayer(Reason reason)
    {
        Refuse(reason);
        Press<CriticalGenericPopup>();
        WaitFor<MainMenuState>();
        // Only the first two states matter here. The login is entered and goes on to connect by
        // itself, as the user data is still there.
        Assert.Equal([typeof(LoginState), typeof(ConnectingState)], entered[..2]);
    }

    [Theory]
    [InlineData(Reason.BadAccountCredentials, "The login did not work.")]
    [InlineData(Reason.UserInDeletion, "Your account has been deleted.")]
    public void WhoseAccountIsGoneReadsItAndSignsInAnew(Reason reason, string message)
    {
        Refuse(reason);
        Press<CriticalGenericPopup>(message);
        // The popup's button drops the user data, so the login has nobody to continue with and
        // stays open for a new sign-in.
        Assert.Null(UserService.UserData);
        WaitFor<LoginState>();
        Assert.True(GameUIManager.Instance.IsUIOpen(typeof(LoginWindow)));
        SignIn();
    }

    [Fact]
    public void TheNextAccountHasOffersAndADeckOfItsOwn()
    {
        SignIn();
        var decks = GameInstaller.ResolveDependency<DeckManager>();
        // Taken before the swap, this is the deck a new account starts with. The second guest must
        // have the same one, not the swapped one.
        var firstDeck = Cards();
        decks.SwapFootballer(0, 0, 1);
        Assert.True(Loop.RunUntil(() => Offer is not null, limit: 30, realTime: true));
        Offer!.IncreaseActionCount("buy");
        // The refusal makes the game forget the first account. It goes through the login with the
        // known player, so Refuse, which plays as a guest, does not fit here and the listener is
        // added by hand.
        Server.RefuseNextSession((int)Reason.BadAccountCredentials);
        States.TransitionTo<LoginState>();
        WaitFor<ConnectingState>();
        States.AddEnterEventListener((args, _) => entered.Add(args.State.GetType()));
        Press<CriticalGenericPopup>();
        PlayAsGuest();
        WaitFor<ConfigurationLoadState>();
        // He looks at something else while the game loads.
        Loop.RaiseFocus(false);
        Loop.RaiseFocus(true);
        WaitFor<MainMenuState>();
        Assert.True(Loop.RunUntil(() => Offer is not null, limit: 30, realTime: true));
        Assert.Equal(0, Offer!.GetActionCount("buy"));
        Assert.Equal(firstDeck, Cards());

        // The spread copies the cards into a new array, so a later swap cannot change a deck that
        // was read before.
        int[] Cards() => [.. decks.GetDeckAsync(0).Result.Deck!.GetAllCards()];
    }

    [Fact]
    public void AnOldVersionCannotGoOn()
    {
        Refuse(Reason.BadClientVersion);
        Press<GenericPopup>();
        Loop.Input.Press(Key.Escape);
        // The condition is never true, so this simply runs the game until the limit. Neither the
        // button nor Escape may have closed the popup or led to another state by then.
        Loop.RunUntil(() => false, limit: 1);
        Assert.Equal([typeof(GenericPopup)], GameUIManager.Instance.GetActiveTypesOnLayer(GameUILayers.Popup));
        Assert.Empty(GameUIManager.Instance.GetActiveTypesOnLayer(GameUILayers.Critical));
        Assert.Empty(entered);
    }

    private void Refuse(Reason reason)
    {
        Server.RefuseNextSession((int)reason);
        PlayAsGuest();
        WaitFor<ConnectingState>();
        // Added only after ConnectingState was entered, so that state is not in the list and
        // entered[0] is the first reaction to the popup.
        States.AddEnterEventListener((args, _) => entered.Add(args.State.GetType()));
    }

    /// <summary>
    /// The empty default is contained in any text, so without a message it is enough that the popup
    /// has a label.
    /// </summary>
    private void Press<T>(string message = "") where T : GenericPopup
    {
        Assert.True(Loop.RunUntil(() => GameUIManager.Instance.IsUIOpen(typeof(T)), limit: 30, realTime: true), "No popup tells the player.");
        // Nothing goes on behind the popup.
        Loop.RunUntil(() => false, limit: 1);
        Assert.Equal((typeof(ConnectingState), 0), (States.ActiveStateType, entered.Count));
        Assert.Empty(Errors);
        var popup = GameUIManager.Instance.GetInstanceFromTypeOnLayer<T>(GameUIManager.Instance.GetLayerOfUI(typeof(T)))!.Owner;
        Assert.Contains(popup.GetComponentsInChildren<Label>(), label => label.Text.Contains(message, StringComparison.Ordinal));
        popup.GetComponentInChildren<Button>()!.Click();
    }
}
