/*
 * Checks how match rewards are claimed, and that a token without an answer is kept for its player
 * and claimed later. The fake channel confirms the session, records each claim in asked and
 * replies with answer, or stays silent if that is null. Restart puts a new manager over the same
 * stored data, and EnterMenu runs its automatic claims and returns the tokens they sent.
 */
using Engine;
using Foundation.Core;
using Foundation.Net;
using Game.Progression;
using Game.Session;
using Google.Protobuf;
using Zelmora.Dravik.UserProto;
using Answer = Zelmora.Dravik.UserProto.CollectMatchRewardResponse;

namespace Game.Tests.Progression;

public sealed class MatchRewardTests : IDisposable
{
    private readonly GameLoop loop = new();
    private readonly FakeChannel channel = new();
    private readonly DravikComm comm;
    private readonly List<CollectMatchRewardRequest> asked = [];

    /// <summary>Null: the server keeps silent.</summary>
    private Answer? answer = new() { Success = new() };
    private MatchRewardManager rewards;

    public MatchRewardTests()
    {
        LocalPersistenceService.SetBasePath();
        // A new random player for each test, so tokens stored for another player are not picked
        // up.
        SignIn();
        comm = DravikComm.CreateDravikComm(channel, new DravikMessageHandler(new ZelmoraDravikDeserializer()));
        var network = new GameNetworkManager(comm, new ZelmoraBrevaneDeserializer());
        rewards = Restart();
        channel.OnSent = message =>
        {
            if (message.CreateSessionRequest is not null) channel.Answer(new() { CreateSessionResponse = new() });
            if (message.GameSpecific is null) return;
            asked.Add(FromClientExtension.Parser.ParseFrom(message.GameSpecific.GameOpaqueData).CollectMatchRewardRequest);
            if (answer is not null) channel.Answer(new() { GameSpecific = new() { GameOpaqueData = new FromServerExtension { CollectMatchRewardResponse = answer }.ToByteString() } });
        };
        // Comes last, because OnSent must already be in place to answer the request for a session.
        loop.Run(network.ConnectToDravikAndCreateSessionAsync());
    }

    public void Dispose()
    {
        // The signed-in player is static and would otherwise carry over into the next test.
        UserService.UserData = null;
        comm.Dispose();
        loop.Dispose();
    }

    private sealed class Counter : IMatchRewardProcessor
    {
        /// <summary>
        /// A value no reward would bring by itself, so finding -7 in a result proves that the
        /// processor ran on it.
        /// </summary>
        public void Process(Answer response, MatchRewardCollectedResult result) => result.Trophies = -7;
    }

    private static string SignIn(string? id = null)
    {
        UserService.UserData = new UserData { UserId = id ?? Guid.NewGuid().ToString("N") };
        return UserService.UserData.UserId!;
    }

    /// <summary>
    /// The new manager has nothing in memory, so whatever it claims must have been stored by an
    /// earlier one.
    /// </summary>
    private MatchRewardManager Restart() => rewards = new MatchRewardManager(new ZelmoraRequestService(comm), new Counter());

    private MatchRewardResult Claim(byte token = 1) => loop.Run(
        rewards.TryToClaimRewardAsync(new TokenInfo { RewardToken = Convert.ToBase64String([token]) }, CancellationToken.None), limit: 30);

    /// <returns>The tokens that the menu claims.</returns>
    private byte[] EnterMenu()
    {
        // Cleared first, so that only the menu's own claims are returned. The loop then runs up to
        // its limit, as nothing signals that the claims are done.
        asked.Clear();
        rewards.AutomaticallyClaim(CancellationToken.None);
        loop.RunUntil(() => false, limit: 20);
        return [.. asked.Select(request => request.RewardToken[0])];
    }

    [Fact]
    public void TheClaimTellsHowTheMatchWent()
    {
        MatchAnalytics.StartTracking();
        MatchAnalytics.AddMerge(2);
        MatchAnalytics.AddSell(1);
        MatchAnalytics.AddMerge(2);
        MatchAnalytics.AddReRoll(2);
        MatchAnalytics.AddRoundResult(1, OutcomeInternal.Draw);
        MatchAnalytics.AddFootballerUsed(5, "3", 1, 2);
        MatchAnalytics.AddGoalAttempt(1, true);
        MatchAnalytics.AddToken(Convert.ToBase64String([9]));
        // The silence makes the first claim fail. After the restart the claim is sent from what
        // was stored, so the comparison also covers the saving and loading of the match's data.
        answer = null;
        loop.Run(rewards.TryToClaimRewardAsync(MatchAnalytics.Token, CancellationToken.None), limit: 30);
        Restart();
        answer = new() { Success = new() };
        EnterMenu();

        // Management is summed up by round in the order of first appearance: round 2 with two
        // merges and one reroll, then round 1 with its sale.
        var expected = new CollectMatchRewardRequest
        {
            RewardToken = ByteString.CopyFrom(9),
            RoundsResult = { new RoundResult { Round = 1, Outcome = RoundResult.Types.RoundOutcome.Draw } },
            FootballersUsed = { new FootballerUsed { Round = 1, FootballerId = 5, Position = "3", Stars = 2 } },
            FootballersManagement = { new FootballerManagement { Round = 2, Merge = 2, Reroll = 1 }, new FootballerManagement { Round = 1, Sell = 1 } },
            GoalAttempt = { new GoalAttempt { Round = 1, Attempt = true } },
        };
        Assert.Equal([expected], asked);
    }

    [Fact]
    public void WhatGotNoAnswerIsClaimedAgainByThePlayerWhoEarnedIt()
    {
        Assert.Equal((true, -7), (Claim().IsSuccess, Claim().Result!.Trophies));
        answer = null;
        // A claim without an answer yields the default result, and its token is kept.
        Assert.Equal(default, Claim(2));
        Assert.Equal(default, Claim(3));

        var player = UserService.UserData!.UserId;
        answer = new() { Success = new() };
        SignIn();
        // Another player has nothing to claim. Once the one who earned them is back, tokens 2 and
        // 3 go out in order, and after an answer they are gone.
        Assert.Empty(EnterMenu());
        SignIn(player);
        Restart();
        Assert.Equal([2, 3], EnterMenu());
        Assert.Empty(EnterMenu());
    }

    [Fact]
    public void TheServerCanPutOffATokenTwiceAndRefuseItAtOnce()
    {
        answer = new() { Retry = new() };
        Assert.Equal(default, Claim());
        // One attempt and two repeats make 3 requests, after which the claim gives up.
        Assert.Equal(3, asked.Count);
        answer = new() { Failure = new() };
        Assert.Equal(default, Claim(2));
        // Neither the token put off too often nor the refused one is kept for the menu.
        Assert.Empty(EnterMenu());
    }

    [Theory]
    [InlineData("damaged")]
    [InlineData("[{\"RewardToken\":null}]")]
    [InlineData("[null]")]
    public void DamagedTokensAreNone(string stored)
    {
        // Puts text that is no JSON, an entry without a token or a null entry where the tokens are
        // stored. None of them may cause a request or prevent a later claim.
        PersistenceService.Set("MTK", stored, null, PersistenceScope.User, UserService.UserData!.UserId);
        Assert.Empty(EnterMenu());
        Assert.True(Claim().IsSuccess);
    }
}
