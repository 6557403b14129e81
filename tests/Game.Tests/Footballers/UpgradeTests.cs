/*
 * Follows an upgrade request from the button or the manager to the server's answer and on into the
 * wallet. The first tests call the upgrade manager directly, feed it answers through Channel and
 * compare its result with the level in the wallet. The last one drives the real deck states and
 * info window, and delivers an answer after the window that asked has closed.
 */
using Dravik.UserProto;
using Engine;
using Foundation.Config;
using Foundation.Economy;
using Foundation.Net;
using Game.Accounts;
using Game.Footballers;
using Game.Tests.App;
using Google.Protobuf;
using WalletMessages = Wyx.Proto;

namespace Game.Tests.Footballers;

public sealed class UpgradeTests : FootballerStage
{
    private readonly FootballerUpgradeManager upgrades;

    public UpgradeTests() => upgrades = new FootballerUpgradeManager(new ZelmoraRequestService(Comm), new WyxMessageReceiver(Comm, Backend), Backend, new ProfileManager(null!, DataAsset.Create<CountryInfoCollection>(), DataAsset.Create<CoachInfo>()));

    /// <summary>
    /// The wallet change travels as serialized bytes inside the upgrade answer. FinalValue is the
    /// level he ends up with, not a step: LudoOnLevel(3) takes him from 1 straight to 3.
    /// </summary>
    private static ByteString LudoOnLevel(ulong level) => new WalletMessages.FromServer
    {
        WalletUpdate = new() { WalletProductChanges = { new WalletMessages.WalletProductChange { ProductId = "ludo", Changes = { new WalletMessages.ProductPropertyChange { PropertyId = "level", FinalValue = level } } } } },
    }.ToByteString();

    /// <summary>
    /// This parses as a valid message, but the level is text where a number would be expected, so
    /// it fails later than the damaged bytes do.
    /// </summary>
    private static readonly UserProgressionUpdate ProfileOfAnotherKind = new()
    {
        UserProfileUpdate = new() { Fields = { new KV { Ns = "progression", Key = "level", String = "two" } } },
    };

    /// <summary>
    /// Result and wallet are separate: bad progression data doesn't spoil a success, a success
    /// without wallet data counts as false and leaves level 1, and a failure still brings its
    /// wallet change, hence false with level 3.
    /// </summary>
    public static TheoryData<UpgradeProductResponse, bool, int> Answers => new()
    {
        { new() { Success = new() { WyxOpaqueData = LudoOnLevel(2), UserProgression = ByteString.CopyFromUtf8("damaged") } }, true, 2 },
        { new() { Success = new() { WyxOpaqueData = LudoOnLevel(2), UserProgression = ProfileOfAnotherKind.ToByteString() } }, true, 2 },
        { new() { Success = new() }, false, 1 },
        { new() { Failure = new() { WyxOpaqueData = LudoOnLevel(3) } }, false, 3 },
    };

    [Theory]
    [MemberData(nameof(Answers))]
    public void WhatTheServerSaysAboutTheWalletArrivesWhateverElseFails(UpgradeProductResponse answer, bool isUpgraded, int level)
    {
        Channel.OnSent = _ => Channel.Answer(new FromServer { UpgradeProductResponse = answer });
        Assert.Equal(isUpgraded, Loop.Run(upgrades.SendUpgradeProductRequest("ludo")));
        Assert.Equal(level, Named("ludo").GetLevelFromWallet());
        // An answer of whatever kind came, so the wallet's state isn't asked for on top.
        Assert.Empty(Sent);
    }

    [Fact]
    public void WithoutAnAnswerTheServerIsAskedForTheWallet()
    {
        Assert.False(Loop.Run(upgrades.SendUpgradeProductRequest("ludo"), limit: 60));
        // Without an answer it is unknown whether the server did the upgrade, so the one message
        // sent asks for the whole wallet state.
        Assert.NotNull(Assert.Single(Sent).Message.GetStateReq);
    }

    [Fact]
    public void AnUpgradeShowsOnlyInTheWindowWhereItWasPressed()
    {
        // Both can afford an upgrade, because Open waits for the upgrade button to become
        // interactable.
        Hold(("coin", "amount", 10000), ("ludo", "level", 1), ("ludo", "cards", 500), ("kenzo", "level", 1), ("kenzo", "cards", 500));
        Loop.Assets.ContentFolder = GameContent;
        ZoAssetCatalog.Reset();
        _ = new GameWindows(Loop);
        var (states, selection) = (new StateController(), new DeckSelection(null!, null!, 0));
        states.AddState(new DeckInitialState(new EventDispatch<IDeckItemHolder>(), selection));
        states.AddState(new DeckInfoState(states, selection, upgrades));

        var pressed = Open("ludo");
        pressed.GetUpgradeButton().Click();
        // The id is taken right after the click, while the upgrade is the last message sent. The
        // late answer needs it to be matched to this request.
        var request = Channel.Sent[^1].ContextId;
        pressed.GetCloseButton().Click();
        // The old window must be gone before the next one opens, or FindFirst could return it
        // again.
        Assert.True(Loop.RunUntil(() => !pressed.Exists() && !selection.IsCardAlreadySelected, limit: 5));

        var other = Open("kenzo");
        // The condition is never met, so this simply runs the loop for a second and lets the
        // window settle before its texts are noted.
        Loop.RunUntil(() => false, limit: 1);
        var before = Texts(other);
        Channel.Receive(new FromServer { ClientContextId = request, UpgradeProductResponse = new() { Success = new() { WyxOpaqueData = LudoOnLevel(2) } } });
        // The level shows that the late answer was really handled. Without this, unchanged texts
        // could just mean that nothing had arrived.
        Assert.True(Loop.RunUntil(() => Named("ludo").GetLevelFromWallet() == 2, limit: 5));
        Loop.RunUntil(() => false, limit: 0.5);
        Assert.Equal(before, Texts(other));

        FootballerInfoWindow Open(string name)
        {
            selection.SelectDeckItem(new Slot(Card(name)));
            states.ChangeState<DeckInfoState>();
            Assert.True(Loop.RunUntil(() => Loop.Scenes.FindFirst<FootballerInfoWindow>()?.GetUpgradeButton().IsInteractable == true, limit: 5));
            return Loop.Scenes.FindFirst<FootballerInfoWindow>()!;
        }
    }

    /// <summary>
    /// Hidden labels count too, so a text changed out of sight is noticed as well.
    /// </summary>
    private static string[] Texts(FootballerInfoWindow window) => [.. window.Owner.GetComponentsInChildren<Label>(includeInactive: true).Select(label => label.Text)];

    private LockableFootballerCardView Card(string name)
    {
        // The label and the four images are put into the card's fields by name, before SetViewData
        // gives the card something to show.
        var card = new SceneObject(name).AddComponent<LockableFootballerCardView>().With("footballerName", new SceneObject("name").AddComponent<Label>());
        foreach (var image in (string[])["frame", "front", "icon", "position"]) card.With(image, new SceneObject(image).AddComponent<Image>());
        card.SetViewData(FootballerInfoFactory.CreateFootballerInfo(Named(name).Id), DataAsset.Create<FootballerCardVisual>());
        return card;
    }

    private sealed class Slot(BaseFootballerCardView card) : IDeckItemHolder
    {
        public int Index => 0;
        public BaseFootballerCardView CardView => card;
        public bool IsFromDeck => true;
        public Transform Transform => card.Transform;
        /// <summary>
        /// A swap has no place in this test, so one that happens fails loudly.
        /// </summary>
        public void Swap(BaseFootballerCardView cardView) => throw new NotSupportedException();
    }
}
