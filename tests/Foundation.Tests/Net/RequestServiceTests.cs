using Dravik.UserProto;
using Engine;
using Foundation.Net;
using Google.Protobuf;
using Zelmora.Dravik.UserProto;

namespace Foundation.Tests.Net;

public class RequestServiceTests : IDisposable
{
    private readonly FakeChannel channel = new();
    private readonly List<ServerRequestEvent> events = [];
    private GameLoop? loop;
    private DravikComm? comm;

    public void Dispose()
    {
        comm?.Dispose();
        loop?.Dispose();
    }

    private ZelmoraRequestService Start(bool withSession = true)
    {
        loop = new GameLoop();
        comm = DravikComm.CreateDravikComm(channel, new DravikMessageHandler(new ZelmoraDravikDeserializer()));
        if (withSession)
        {
            loop.Run(comm.OpenChannelAsync());
            comm.CreateSession(new CreateSessionRequest(), _ => { }, _ => { });
            channel.Answer(new FromServer { CreateSessionResponse = new() });
        }
        var service = new ZelmoraRequestService(comm);
        service.OnServerRequest += events.Add;
        return service;
    }

    [Fact]
    public void TheGamesOwnRequestsTravelInTheirWrapper()
    {
        var service = Start();
        var request = service.RequestAsync<GetDeckResponse>(new GetDeckRequest(), RequestTimeOutUtils.None, withReplyId: true);
        Assert.Equal("1A00", Convert.ToHexString(channel.Sent[^1].GameSpecific.GameOpaqueData.Span));

        var answer = new FromServerExtension { GetDeckResponse = new() { Success = new() { Deck = new() { Goalkeeper = 4 } } } };
        channel.Answer(new FromServer { GameSpecific = new() { GameOpaqueData = answer.ToByteString() } });

        var result = loop!.Run(request);
        Assert.Equal((PendingResultType.Success, 2ul), (result.ResultType, result.MessageReplyId));
        Assert.Equal(4, result.Result!.Success.Deck.Goalkeeper);
        Assert.Equal(("Zelmora.Dravik.UserProto.GetDeckResponse", "Success"), (events[0].Name, events[0].Result));
    }

    /// <summary>Both ways to ask, and answers in another order than the questions.</summary>
    [Fact]
    public void EachAnswerGoesToItsOwnRequest()
    {
        var service = Start();
        var asked = (First: comm!.AskAsync<GetUserProfileResponse>(new GetUserProfileRequest()), Second: comm!.AskAsync<GetUserProfileResponse>(new GetUserProfileRequest()));
        var last = service.RequestAsync<GetUserProfileResponse>(new GetUserProfileRequest(), RequestTimeOutUtils.None);
        foreach (var id in channel.Sent.TakeLast(3).Select(message => message.ContextIdInteger).Reverse())
            channel.Receive(new FromServer { ContextIdInteger = id, GetUserProfileResponse = new() { Success = new() { Id = $"{id}" } } });
        Assert.Equal(["2", "3", "4"], [loop!.Run(asked.First)!.Success.Id, loop.Run(asked.Second)!.Success.Id, loop.Run(last).Result!.Success.Id]);
    }

    [Theory]
    [InlineData("silence", PendingResultType.Timeout)]
    [InlineData("cancel", PendingResultType.Canceled)]
    [InlineData("close", PendingResultType.Disconnected)]
    [InlineData("cancel and close", PendingResultType.Disconnected)]
    public void WhatTheNetworkDoesIsAResult(string what, PendingResultType expected)
    {
        var service = Start();
        var listeners = comm!.ListenerCount;
        using var cancellation = new CancellationTokenSource();
        var request = service.RequestAsync<GetDeckResponse>(new GetDeckRequest(), RequestTimeOutUtils.Short, cancellation: cancellation.Token);
        if (what.Contains("close")) channel.Break();
        if (what.Contains("cancel")) cancellation.Cancel();

        loop!.RunUntil(() => false, limit: 1.9);
        Assert.Equal(what != "silence", request.IsCompleted);
        Assert.Equal(expected, loop.Run(request, limit: 0.2).ResultType);
        Assert.Equal(expected.ToString(), Assert.Single(events).Result);
        Assert.True(comm.ListenerCount <= listeners);
    }

    [Fact]
    public void WithoutASessionNothingIsSent()
    {
        var service = Start(withSession: false);
        var request = service.RequestAsync<GetDeckResponse>(new GetDeckRequest(), RequestTimeOutUtils.None);
        Assert.True(request.IsCompleted);
        Assert.Equal(PendingResultType.Timeout, loop!.Run(request).ResultType);
        Assert.Empty(channel.Sent);
        Assert.Equal("Timeout", Assert.Single(events).Result);
    }
}
