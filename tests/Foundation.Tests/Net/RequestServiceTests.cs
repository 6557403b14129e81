/*
 * Checks that ZelmoraRequestService turns the outcome of a request into a result with a type, and
 * reports it through OnServerRequest. Start prepares the connection, normally with a session, and
 * collects the reported events in a list. The tests then answer, cancel or break the fake channel
 * and compare the result with the event. The game's own messages travel as opaque bytes inside a
 * general message, and the deserializer given to Begin unpacks them.
 */
using Dravik.UserProto;
using Foundation.Net;
using Google.Protobuf;
using Zelmora.Dravik.UserProto;

namespace Foundation.Tests.Net;

public class RequestServiceTests : ConnectionStage
{
    private readonly List<ServerRequestEvent> events = [];

    private ZelmoraRequestService Start(bool withSession = true)
    {
        Begin(new ZelmoraDravikDeserializer());
        if (withSession)
        {
            Loop.Run(Comm.OpenChannelAsync());
            Comm.CreateSession(new CreateSessionRequest(), _ => { }, _ => { });
            // The login uses up id 1, so the first request of a test that starts with a session
            // has id 2.
            Channel.Answer(new FromServer { CreateSessionResponse = new() });
        }
        var service = new ZelmoraRequestService(Comm);
        service.OnServerRequest += events.Add;
        return service;
    }

    [Fact]
    public void TheGamesOwnRequestsTravelInTheirWrapper()
    {
        var service = Start();
        var request = service.RequestAsync<GetDeckResponse>(new GetDeckRequest(), RequestTimeOutUtils.None, withReplyId: true);
        // The request itself is empty, but the wrapper still has to say which message it holds, so
        // two bytes are sent.
        Assert.Equal("1A00", Convert.ToHexString(Channel.Sent[^1].GameSpecific.GameOpaqueData.Span));

        var answer = new FromServerExtension { GetDeckResponse = new() { Success = new() { Deck = new() { Goalkeeper = 4 } } } };
        Channel.Answer(new FromServer { GameSpecific = new() { GameOpaqueData = answer.ToByteString() } });

        var result = Loop.Run(request);
        Assert.Equal((PendingResultType.Success, 2ul), (result.ResultType, result.MessageReplyId));
        Assert.Equal(4, result.Result!.Success.Deck.Goalkeeper);
        // The event names the C# type of the answer, not its protobuf name.
        Assert.Equal(("Zelmora.Dravik.UserProto.GetDeckResponse", "Success"), (events[0].Name, events[0].Result));
    }

    /// <summary>Both ways to ask, and answers in another order than the questions.</summary>
    [Fact]
    public void EachAnswerGoesToItsOwnRequest()
    {
        var service = Start();
        var asked = (First: Comm.AskAsync<GetUserProfileResponse>(new GetUserProfileRequest()), Second: Comm.AskAsync<GetUserProfileResponse>(new GetUserProfileRequest()));
        var last = service.RequestAsync<GetUserProfileResponse>(new GetUserProfileRequest(), RequestTimeOutUtils.None);
        // Answers ids 4, 3 and 2 in that order and puts the id into the profile, so a mix-up
        // between the requests would show in the texts.
        foreach (var id in Channel.Sent.TakeLast(3).Select(message => message.ContextIdInteger).Reverse())
            Channel.Receive(new FromServer { ContextIdInteger = id, GetUserProfileResponse = new() { Success = new() { Id = $"{id}" } } });
        Assert.Equal(["2", "3", "4"], [Loop.Run(asked.First)!.Success.Id, Loop.Run(asked.Second)!.Success.Id, Loop.Run(last).Result!.Success.Id]);
    }

    /// <summary>
    /// Timeouts, cancellations and lost connections come back as results, not exceptions. In the
    /// last case the close happens before the cancellation, and what happened first decides.
    /// </summary>
    [Theory]
    [InlineData("silence", PendingResultType.Timeout)]
    [InlineData("cancel", PendingResultType.Canceled)]
    [InlineData("close", PendingResultType.Disconnected)]
    [InlineData("cancel and close", PendingResultType.Disconnected)]
    public void WhatTheNetworkDoesIsAResult(string what, PendingResultType expected)
    {
        var service = Start();
        var listeners = Comm.ListenerCount;
        using var cancellation = new CancellationTokenSource();
        var request = service.RequestAsync<GetDeckResponse>(new GetDeckRequest(), RequestTimeOutUtils.Short, cancellation: cancellation.Token);
        if (what.Contains("close")) Channel.Break();
        if (what.Contains("cancel")) cancellation.Cancel();

        // The short timeout has to fall between 1.9 and 2.1 seconds. Before that, silence is the
        // one case that is still waiting.
        Loop.RunUntil(() => false, limit: 1.9);
        Assert.Equal(what != "silence", request.IsCompleted);
        Assert.Equal(expected, Loop.Run(request, limit: 0.2).ResultType);
        Assert.Equal(expected.ToString(), Assert.Single(events).Result);
        // Fewer listeners than before are allowed, since a close may also remove some that were
        // there already.
        Assert.True(Comm.ListenerCount <= listeners);
    }

    [Fact]
    public void WithoutASessionNothingIsSent()
    {
        // The channel is not even opened. The request ends at once as a Timeout, although no time
        // limit was set, and the event is still raised.
        var service = Start(withSession: false);
        var request = service.RequestAsync<GetDeckResponse>(new GetDeckRequest(), RequestTimeOutUtils.None);
        Assert.True(request.IsCompleted);
        Assert.Equal(PendingResultType.Timeout, Loop.Run(request).ResultType);
        Assert.Empty(Channel.Sent);
        Assert.Equal("Timeout", Assert.Single(events).Result);
    }
}
