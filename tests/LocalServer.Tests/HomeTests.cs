/*
 * Plays through what an account earns and spends outside matches, and checks both the answers and
 * what is stored. xUnit makes a new instance for each test and calls InitializeAsync before it and
 * DisposeAsync after it, so the tests share no server or player. The helpers at the end pack a
 * request of the wallet, the packs or one of the roads as bytes into an outer message, send it
 * through player, and unpack the answer in the same way. Tests in which the player comes back
 * dispose of him and put a new client into the same field.
 */
using Dravik.UserProto;
using Google.Protobuf;
using LocalServer.Accounts;
using Rules.Configuration;
using VyGacha.Proto;
using Zelmora.Dravik.UserProto;
using Redeemed = Wyx.Proto.InappPurchaseResponse.Types.result_enum;
using Road = VyPrizeRoad.Proto;
using Trophy = VyTrophyRoad.Proto;
using Wallet = Wyx.Proto;

namespace LocalServer.Tests;

/// <summary>What a player does between matches: gifts, packs, upgrades and roads.</summary>
public sealed class HomeTests : IAsyncLifetime
{
    private const string RoadId = "reward_progression";

    private TestServer test = null!;
    /// <summary>
    /// DisposeAsync disposes only of the client that is here at the end, so a test that replaces it
    /// must dispose of the old one first.
    /// </summary>
    private TestClient player = null!;

    public async Task InitializeAsync()
    {
        test = await TestServer.StartAsync();
        player = await TestClient.LogInAsync(test.Server.Invitation);
    }

    public async Task DisposeAsync()
    {
        // The client goes before the server that it is connected to.
        player.Dispose();
        await test.DisposeAsync();
    }

    [Fact]
    public async Task TheTutorialsPayOpensThePrizeWhosePackUpgradesTheFirstFootballer()
    {
        Assert.Equal((60u, 0L), ((await BankAsync()).CurrentPoints, (await BankAsync()).ReplenishTimestamp));
        Assert.Equal(Wallet.SoftPurchaseResponse.Types.result_enum.Ok, (await BuyAsync("ftue_match02_reward")).Result);
        // The tutorial's reward is paid once per account; the second attempt must not add points
        // to the road.
        Assert.Equal(Wallet.SoftPurchaseResponse.Types.result_enum.UnknownFailureDontRetry, (await BuyAsync("ftue_match02_reward")).Result);

        var road = (await AskRoadAsync(new() { GetPrizeRoadRequest = new() { PrizeRoadId = RoadId } })).GetPrizeRoadResponse.Success;
        // The 30 points come from the reward just bought. They are enough for the first of the 12
        // prizes but not for the second.
        Assert.Equal((30u, 12, true), (road.Points, road.Prizes.Count, road.InternalId.Length > 0));
        Assert.Equal(Road.ClaimPrizeResponse.Types.Failure.Types.Reason.NotEnoughPoints, (await ClaimPrizeAsync(2)).Failure.Reason);
        var prize = (await ClaimPrizeAsync(1)).Success;
        Assert.True(prize.UpdatedPrize.Claimed);
        // The prize's details are a wallet message with a single change: one pack more, which
        // makes one in all.
        var pack = Assert.Single(Changes(prize.Details));
        Assert.Equal((1L, 1UL), (pack.Changes[0].Delta, pack.Changes[0].FinalValue));
        Assert.Equal(Road.ClaimPrizeResponse.Types.Failure.Types.Reason.AlreadyClaimed, (await ClaimPrizeAsync(1)).Failure.Reason);

        var opened = await OpenAsync(pack.ProductId);
        // Two layers: the details of the opened pack hold a wallet message as bytes. Among its
        // changes is the pack itself, going from 1 to 0, so opening it again lacks the funds,
        // while a coin is no pack at all.
        var content = Changes(GachaOpenSuccessDetails.Parser.ParseFrom(opened.SuccessData.Details).WyxOpaqueData);
        Assert.Contains(content, product => product.ProductId == pack.ProductId && product.Changes[0] is { Delta: -1, FinalValue: 0 });
        Assert.Equal(chest_open_response.Types.result_type.InsufficientFunds, (await OpenAsync(pack.ProductId)).Result);
        Assert.Equal(chest_open_response.Types.result_type.Error, (await OpenAsync("coin")).Result);

        // The content is drawn by the server, so the test takes the footballer who now has the
        // most cards, as he is the likeliest to have enough for an upgrade.
        var strongest = content.Where(product => product.Changes[0].PropertyId == "cards").MaxBy(product => product.Changes[0].FinalValue)!.ProductId;
        var upgrade = (await UpgradeAsync(strongest)).Success;
        Assert.Contains(Changes(upgrade.WyxOpaqueData), product => product.ProductId == strongest && product.Changes.Any(change => change is { PropertyId: "level", FinalValue: 2 }));
        Assert.Contains(UserProgressionUpdate.Parser.ParseFrom(upgrade.UserProgression).UserProfileUpdate.Fields, field => field is { Key: "xp", Int: 10 });
        // The first upgrade has used up what he had, so the same request now fails for want of
        // funds, and for a coin because it has no levels.
        Assert.Equal(UpgradeProductResponse.Types.Failure.Types.Reason.InsufficientFunds, (await UpgradeAsync(strongest)).Failure.Reason);
        Assert.Equal(UpgradeProductResponse.Types.Failure.Types.Reason.NotUpgradable, (await UpgradeAsync("coin")).Failure.Reason);
    }

    /// <summary>His line may break right after any answer: the next session begins with what is stored.</summary>
    [Fact]
    public async Task WhatAPlayerHasWonBoughtAndUpgradedIsStillHisWhenHeComesBack()
    {
        // Both are taken from the first session, because a session opened with a token brings no
        // new credentials.
        var (id, token) = (player.Session.UserId, player.Session.NewAccountCredentials.UserStore.AuthToken);
        await test.StopAsync();
        // Written into the file while the server is stopped, so that the reward at 10 trophies can
        // be claimed without playing a match.
        StoredAccounts.Change(test.Folder, id, record => record.Economy.BestTrophies = 10);
        await test.RestartAsync();
        await ComeBackAsync();
        // The order matters: the tutorial pays the points for the prize, the prize is the pack,
        // and the pack holds the cards for the upgrade. The last two steps stand on their own.
        var steps = new Dictionary<string, Func<Task>>
        {
            ["tutorial"] = () => BuyAsync("ftue_match02_reward"),
            ["prize"] = () => ClaimPrizeAsync(1),
            ["pack"] = () => OpenAsync("pack_boot_tier_01"),
            ["upgrade"] = () => UpgradeAsync("pelle"),
            ["trophies"] = () => AskTrophiesAsync(new() { ClaimRewardRequest = new() { Points = 10 } }),
            ["money"] = () => RedeemAsync(player, "kickoff_bundle", test.Server.Store.Sell("kickoff_bundle", null)),
        };
        foreach (var (name, step) in steps)
        {
            // Compares the states that two logins deliver, one before and one after the step. The
            // step's own answer is not looked at: if it fails, nothing changes and the message
            // names it.
            var before = StateIn(player.Session.WyxOpaqueData);
            await step();
            await ComeBackAsync();
            Assert.False(before.Equals(StateIn(player.Session.WyxOpaqueData)), $"Nothing is left of the {name}.");
        }
        // Else the shop would sell it once more, and the server would refuse what was paid.
        Assert.Contains(StateIn(player.Session.WyxOpaqueData).LimitedTransactions.State, claimed => claimed is { TransactionId: "kickoff_bundle", ClaimedTimes: 1 });

        // Replaces the field, so the steps, which read it when they run, use the new connection.
        async Task ComeBackAsync()
        {
            player.Dispose();
            player = await TestClient.LogInAsync(test.Server.Invitation, token);
        }
    }

    [Fact]
    public async Task EachDayBringsAGift()
    {
        Assert.Equal(Wallet.SoftPurchaseResponse.Types.result_enum.Ok, (await BuyAsync("daily_gift")).Result);
        Assert.NotEqual(Wallet.SoftPurchaseResponse.Types.result_enum.Ok, (await BuyAsync("daily_gift")).Result);
        // Ahead is set, not added to: the two days further down are one day after this gift, not
        // two.
        test.Clock.Ahead = TimeSpan.FromDays(1);
        var token = player.Session.NewAccountCredentials.UserStore.AuthToken;
        player.Dispose();
        player = await TestClient.LogInAsync(test.Server.Invitation, token);
        Assert.Equal(Wallet.SoftPurchaseResponse.Types.result_enum.Ok, (await BuyAsync("daily_gift")).Result);

        // The game stays open over midnight.
        test.Clock.Ahead = TimeSpan.FromDays(2);
        // Here he does not log in again, so the new day has to be noticed within the running
        // session.
        await player.SendAsync(new FromClient { Pong = new() });
        Assert.Equal(Wallet.SoftPurchaseResponse.Types.result_enum.Ok, (await BuyAsync("daily_gift")).Result);
    }

    [Fact]
    public async Task WithoutATutorialTheFirstPackHoldsAllThatItPromises()
    {
        test.Settings = test.Settings with { TeachesNewPlayers = false };
        await test.RestartAsync();
        player.Dispose();
        // Logs in without a token and so gets a new account, made under the changed setting. The
        // one from InitializeAsync was made under the old one.
        player = await TestClient.LogInAsync(test.Server.Invitation);
        await BuyAsync("daily_gift");
        var content = Changes(GachaOpenSuccessDetails.Parser.ParseFrom((await OpenAsync("pack_fan")).SuccessData.Details).WyxOpaqueData);
        // The cards may be spread over several footballers, so their changes are added up; the
        // coins are a single change.
        Assert.Equal(Promised("footballer"), content.SelectMany(product => product.Changes).Where(change => change.PropertyId == "cards").Sum(change => change.Delta));
        Assert.Equal(Promised("coin"), content.Single(product => product.ProductId == "coin").Changes[0].Delta);

        // Reads the expected amount from the game's own tables, so the test still holds when the
        // content changes. The lower bound of the first fitting rule is taken as the exact amount.
        static int Promised(string category) =>
            TestServer.Tables.Get<Rules.Tables.GachaPackItemRules>().Values.First(rule => rule.PackId == "pack_fan" && rule.ItemCategory == category).AmountMin;
    }

    [Fact]
    public async Task TheTrophyRoadPaysNothingBeforeItsTrophiesAreWon()
    {
        // A new player has 0 points and nothing to claim, and asking for the reward at 50 all the
        // same must fail.
        var state = (await AskTrophiesAsync(new() { GetTrophyRoadRequest = new() })).GetTrophyRoadResponse.State;
        Assert.Equal((0u, 0), (state.Points, state.RewardsPointsAvailable.Count));
        Assert.NotNull((await AskTrophiesAsync(new() { ClaimRewardRequest = new() { Points = 50 } })).ClaimRewardResponse.Failure);
    }

    [Fact]
    public async Task AReceiptIsRedeemedOnceAndOnlyForWhatItSays()
    {
        var receipt = test.Server.Store.Sell("handful_of_cash", null);
        // A receipt for another product and one whose data no longer fits its signature are both
        // invalid; a product that is not sold for money is unknown. None of these attempts may use
        // up the receipt, as the next line redeems it for 150.
        Assert.Equal(Redeemed.InvalidReceipt, (await RedeemAsync(player, "vault_of_cash", receipt)).Result);
        Assert.Equal(Redeemed.InvalidReceipt, (await RedeemAsync(player, "handful_of_cash", receipt with { Data = receipt.Data.Replace('a', 'b') })).Result);
        Assert.Equal(Redeemed.UnknownId, (await RedeemAsync(player, "ftue_match02_reward", receipt)).Result);
        Assert.Equal(150, (await RedeemAsync(player, "handful_of_cash", receipt)).WalletUpdate.WalletProductChanges.Single().Changes[0].Delta);

        var again = await RedeemAsync(player, "handful_of_cash", receipt);
        // Asking again is answered with Ok but without changes, so a game that missed the first
        // answer can finish the purchase and nothing is paid twice. For another account the same
        // receipt is invalid.
        Assert.Equal((Redeemed.Ok, 0), (again.Result, again.WalletUpdate.WalletProductChanges.Count));
        using var thief = await TestClient.LogInAsync(test.Server.Invitation);
        Assert.Equal(Redeemed.InvalidReceipt, (await RedeemAsync(thief, "handful_of_cash", receipt)).Result);
    }

    [Fact]
    public void EveryBotHasAPicture()
    {
        var pictures = Path.Combine(TestServer.ContentFolder, "server", "profiles");
        var names = TestServer.Tables.Get<Rules.Tables.BotProfiles>().Values.Select(bot => bot.PictureId).Append("Photo_Profile_Default");
        // Comparing with an empty list makes a failure show the names that have no picture.
        Assert.Equal([], names.Where(name => !File.Exists(Path.Combine(pictures, name + ".png"))));
    }

    private async Task<GetPointsBankResponse.Types.Success> BankAsync() =>
        (await player.AskAsync(new FromClientExtension { GetPointsBankRequest = new() })).GetPointsBankResponse.Success;

    /// <summary>
    /// The wallet has its own protocol, carried as bytes within the outer message, so the answer is
    /// parsed twice: once by the client and once here.
    /// </summary>
    private async Task<Wallet.SoftPurchaseResponse> BuyAsync(string transaction)
    {
        var request = new Wallet.FromClient { SoftPurchaseReq = new() { SoftPurchaseId = transaction } };
        var answer = await player.AskAsync(new FromClient { Wyx = new() { WyxOpaqueData = request.ToByteString() } });
        return Wallet.FromServer.Parser.ParseFrom(answer.Wyx.WyxOpaqueData).SoftPurchaseRes;
    }

    /// <summary>
    /// Takes the player as a parameter, which hides the field, because one test lets a second
    /// account try the same receipt. Data and signature travel as a Google purchase.
    /// </summary>
    private static async Task<Wallet.InappPurchaseResponse> RedeemAsync(TestClient player, string transaction, Receipt receipt)
    {
        var proof = new Wallet.InappPurchaseRequest.Types.GooglePurchase { Data = ByteString.CopyFromUtf8(receipt.Data), DataSignature = ByteString.CopyFromUtf8(receipt.Signature) };
        var request = new Wallet.FromClient { InappPurchaseReq = new() { InappPurchaseId = transaction, Google = proof } };
        var answer = await player.AskAsync(new FromClient { Wyx = new() { WyxOpaqueData = request.ToByteString() } });
        return Wallet.FromServer.Parser.ParseFrom(answer.Wyx.WyxOpaqueData).InappPurchaseRes;
    }

    private async Task<Road.ClaimPrizeResponse> ClaimPrizeAsync(uint tier) =>
        (await AskRoadAsync(new() { ClaimPrizeRequest = new() { PrizeRoadId = RoadId, Tier = tier } })).ClaimPrizeResponse;

    private async Task<Road.FromServer> AskRoadAsync(Road.FromClient request) => Road.FromServer.Parser.ParseFrom(
        (await player.AskAsync(new FromClient { PrizeRoad = new() { PrizeRoadOpaqueData = request.ToByteString() } })).PrizeRoad.PrizeRoadOpaqueData);

    private async Task<Trophy.FromServer> AskTrophiesAsync(Trophy.FromClient request) => Trophy.FromServer.Parser.ParseFrom(
        (await player.AskAsync(new FromClient { TrophyRoad = new() { TrophyRoadOpaqueData = request.ToByteString() } })).TrophyRoad.TrophyRoadOpaqueData);

    /// <summary>
    /// The answer is wrapped twice, and only the inner response tells whether the pack was opened.
    /// </summary>
    private async Task<chest_open_response> OpenAsync(string pack)
    {
        var request = new client_request { ProductChestOpenRequestData = new() { ProductId = pack } };
        var answer = await player.AskAsync(new FromClient { Gacha = new() { GachaOpaqueData = request.ToByteString() } });
        return server_response.Parser.ParseFrom(answer.Gacha.GachaOpaqueData).ProductChestOpenResponseData.OpenResponse;
    }

    private async Task<UpgradeProductResponse> UpgradeAsync(string product) =>
        (await player.AskAsync(new FromClient { UpgradeProductRequest = new() { ProductId = product } })).UpgradeProductResponse;

    /// <summary>
    /// Reads the full state that comes with a login, whereas Changes reads only the differences
    /// that a single action made.
    /// </summary>
    private static Wallet.State StateIn(ByteString wallet) => Wallet.FromServer.Parser.ParseFrom(wallet).State;

    private static IReadOnlyList<Wallet.WalletProductChange> Changes(ByteString wallet) => Wallet.FromServer.Parser.ParseFrom(wallet).WalletUpdate.WalletProductChanges;
}
