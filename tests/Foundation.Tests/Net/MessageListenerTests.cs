/*
 * Checks how DravikComm hands incoming messages to listeners and waiting requests, and how it
 * cleans up after them. Open gives each test that needs it a connected hub over a fake channel;
 * Channel.Receive delivers a message as built, while Channel.Answer ties it to a request that was
 * sent. Matching goes by message type and, where a request has one, by context id. The last tests
 * cover CommConverterDispatcher, which passes messages from one connection to another in
 * translated form, and the protocol names of messages.
 */
using Dravik.CommonProto;
using Dravik.UserProto;
using Engine;
using Foundation.Net;

namespace Foundation.Tests.Net;

public class MessageListenerTests : ConnectionStage
{
    /// <summary>
    /// Authentication is ignored so that requests can be sent without creating a session first. The
    /// stage is begun without a deserializer for the game's own messages.
    /// </summary>
    private DravikComm Open()
    {
        Begin(null);
        Comm.IgnoreAuthentication = true;
        Loop.Run(Comm.OpenChannelAsync());
        return Comm;
    }

    [Fact]
    public void ARequestTakesOnlyItsOwnAnswerAndAListenerTakesEverything()
    {
        var hub = Open();
        var heard = new List<ulong>();
        hub.CreateMessageListener<GetUserProfileResponse>((_, id) => heard.Add(id)).Register();

        var byId = hub.SendRequestWithReplyIdAsync<GetUserProfileResponse>(new GetUserProfileRequest(), out var id);
        // Ids start at 1, and the one handed to the caller is the one that travels in the message.
        Assert.Equal((1ul, 1ul), (id, Channel.Sent[0].ContextIdInteger));
        var byType = hub.SendRequestAsync<GetUserProfileResponse>(new GetUserProfileRequest());

        // A message without an id completes the request that waits by type, but not the one that
        // waits for id 1.
        Channel.Receive(new FromServer { GetUserProfileResponse = new() });
        Assert.True(byType.IsCompletedSuccessfully);
        // The type is right but the id is not, so the request for id 1 keeps waiting.
        Channel.Receive(new FromServer { ContextIdInteger = 8, GetUserProfileResponse = new() });
        Assert.False(byId.IsCompleted);
        Channel.Receive(new FromServer { ContextIdInteger = 1, GetUserProfileResponse = new() { Success = new() { Id = "u" } } });

        Assert.Equal("u", Loop.Run(byId)!.Success.Id);
        // The plain listener hears the three messages in order of arrival; 0 stands for a message
        // that carried no id.
        Assert.Equal([0, 8, 1], heard);
    }

    /// <summary>
    /// An answer gives a result, a lost or unusable connection gives null, and a cancellation gives
    /// a canceled task. After each of them the listener count is back at 0.
    /// </summary>
    [Theory]
    [InlineData("answer")]
    [InlineData("close")]
    [InlineData("cancel")]
    [InlineData("not sent")]
    public void ARequestEndsAndLeavesNothing(string end)
    {
        var hub = Open();
        // Broken before the request is made, so this case covers a failed send rather than a close
        // while waiting.
        if (end == "not sent")
            Channel.Break();
        using var cancellation = new CancellationTokenSource();
        var request = hub.SendRequestAsync<GetUserProfileResponse>(new GetUserProfileRequest(), cancellation.Token);

        if (end == "answer") Channel.Answer(new FromServer { GetUserProfileResponse = new() });
        if (end == "close") Channel.Break();
        if (end == "cancel") cancellation.Cancel();

        Assert.True(request.IsCompleted);
        Assert.Equal(end == "cancel", request.IsCanceled);
        // A canceled task has no result to read, so that case is left out here.
        if (end != "cancel")
            Assert.Equal(end == "answer", Loop.Run(request) is not null);
        Assert.Equal(0, hub.ListenerCount);
    }

    [Fact]
    public void WhicheverTypeComesFirstEndsAListenerForSeveral()
    {
        var hub = Open();
        var heard = new List<string>();
        var handle = hub.CreateSendOperation(new GetUserProfileRequest())
            .WithResponse<GetUserProfileResponse>(_ => heard.Add("profile"))
            .Or<ConnectionError>(_ => heard.Add("error"))
            .SendAndRegister()!;

        // This error has no id and does not belong to the request, so the listener stays. The next
        // one is an answer and ends it, which leaves the profile that follows unheard.
        Channel.Receive(new FromServer { ConnectionError = new() });
        Channel.Answer(new FromServer { ConnectionError = new() });
        Channel.Answer(new FromServer { GetUserProfileResponse = new() });

        Assert.Equal(["error"], heard);
        Assert.False(handle.IsRegistered);
    }

    /// <summary>
    /// A close stops the first listener from hearing messages but leaves its timeout running. The
    /// Pong therefore reaches the second listener alone, and the first one reports its timeout.
    /// </summary>
    [Fact]
    public void AListenerThatHearsNothingTimesOutEvenAfterAClose()
    {
        var hub = Open();
        var ended = new List<string>();
        foreach (var name in new[] { "silent", "heard" })
        {
            hub.CreateMessageListener<Pong>(_ => { })
                .WithTimeout(TimeSpan.FromSeconds(2), () => ended.Add(name))
                .Register();
            if (name == "silent")
                hub.Close();
            Loop.Run(hub.OpenChannelAsync());
        }
        Channel.Receive(new FromServer { Pong = new() });

        // The two waits stand on either side of the two-second timeout: nothing may have ended
        // after 1.9 seconds, and the silent listener must have ended after 2.4.
        Loop.RunUntil(() => false, limit: 1.9);
        Assert.Empty(ended);
        Loop.RunUntil(() => false, limit: 0.5);
        Assert.Equal(["silent"], ended);
    }

    /// <summary>
    /// The default lifetime applies to listeners that do not choose their own. The "session"
    /// listener overrides it, so it is missing after the close even when the default is Permanent.
    /// </summary>
    [Theory]
    [InlineData(CallbackLifetimeBehaviour.RemoveOnCommClose, "")]
    [InlineData(CallbackLifetimeBehaviour.Permanent, "plain anonymous")]
    public void TheSettingsSayWhichListenersOutliveAClose(CallbackLifetimeBehaviour lifetime, string expected)
    {
        var hub = Open();
        hub.SetupCommSettings(new CommSettings { DefaultCallbackLifetimeBehaviour = lifetime });
        var heard = new List<string>();
        hub.CreateMessageListener<Pong>(_ => heard.Add("plain")).Register();
        hub.CreateMessageListener<Pong>(_ => heard.Add("session"))
            .OverrideDefaultCallbackLifetimeBehaviour(CallbackLifetimeBehaviour.RemoveOnCommClose).Register();
        Action<Pong> anonymous = _ => heard.Add("anonymous");
        hub.AddMessageListener(anonymous);
        // The delegate is what identifies this listener for removal later, and adding the same one
        // twice throws.
        Assert.Throws<ArgumentException>(() => hub.AddMessageListener(anonymous));

        hub.Close();
        Loop.Run(hub.OpenChannelAsync());
        Channel.Receive(new FromServer { Pong = new() });
        Assert.Equal(expected, string.Join(' ', heard));

        // When the default is RemoveOnCommClose, the close has already dropped this listener, so
        // removing it once more must do no harm.
        hub.RemoveListener(anonymous);
        hub.RemoveAllListeners();
        Assert.Equal(0, hub.ListenerCount);
    }

    [Fact]
    public void AMessageThatThisClientCannotHandleCostsNothingElse()
    {
        var hub = Open();
        var pongs = 0;
        // Registered first on purpose: its exception must not keep the Pong from the counter
        // registered after it.
        hub.AddMessageListener((Pong _) => throw new InvalidOperationException("on purpose"));
        hub.AddMessageListener<Pong>(_ => pongs++);

        Channel.Receive(new FromServer());
        // This Pong has a context id that the client cannot use and is not counted; the plain one
        // at the end brings the count to 1.
        Channel.Receive(new FromServer { ClientContextId = Google.Protobuf.ByteString.CopyFromUtf8("abc"), Pong = new() });
        Channel.Receive(new FromServer { GameSpecific = new() });
        Channel.Receive(new FromServer { BrevaneMsg = Google.Protobuf.ByteString.Empty });
        Channel.Receive(new FromServer { Pong = new() });

        Assert.Equal(1, pongs);
        Assert.True(Channel.IsOpen);
    }

    [Fact]
    public void AMessageWithoutAPlaceInTheProtocolIsRefused()
    {
        var hub = Open();
        Assert.Throws<FailedToWrapException>(() => hub.SendMessage(new UserProfile()));
        // The exception must come from the call itself. One kept in the returned task would be
        // lost in Forget and Assert.Throws would not see it.
        Assert.Throws<FailedToWrapException>((Action)(() => hub.SendRequestAsync<Pong>(new UserProfile()).Forget()));
        Assert.Throws<ArgumentException>(() => hub.SendMessage("text"));
        // A refusal comes before anything is sent, and the failed request leaves no listener
        // waiting.
        Assert.Empty(Channel.Sent);
        Assert.Equal(0, hub.ListenerCount);
    }

    [Fact]
    public void AnAnswerKnowsWhatWasAttachedToItsRequest()
    {
        var hub = Open();
        var contexts = new List<object?>();
        // The context is looked up while the message is being handled. It can be attached through
        // a send operation or through SendMessage, and a message that answers no request gives
        // null.
        hub.AddMessageListener<WYX>(message => contexts.Add(hub.GetContextForMessage(message)));

        hub.CreateSendOperation(new WYX()).Send("first");
        Channel.Answer(new FromServer { Wyx = new() { WyxOpaqueData = Google.Protobuf.ByteString.CopyFromUtf8("1") } });
        hub.SendMessage(new WYX(), "second");
        Channel.Answer(new FromServer { Wyx = new() { WyxOpaqueData = Google.Protobuf.ByteString.CopyFromUtf8("2") } });
        Channel.Receive(new FromServer { Wyx = new() });

        Assert.Equal(["first", "second", null], contexts);
    }

    [Fact]
    public void ATranslationWaitsForAllItsMessages()
    {
        var hub = Open();
        // This connection is not opened: its listeners receive the translated message without any
        // network.
        using var target = DravikComm.CreateDravikComm(new FakeChannel(), new DravikMessageHandler(null));
        var translated = new List<(string, ulong)>();
        target.AddMessageListener<UserProfile>((profile, id) => translated.Add((profile.Id, id)));
        // Runs once both types have arrived, in whatever order, and gets the messages keyed by
        // type.
        CommConverterDispatcher.RegisterTranslator(
            [typeof(Pong), typeof(GetUserProfileResponse)], hub, target, messages => new UserProfile { Id = $"{((Pong)messages[typeof(Pong)]).Id}" });

        Channel.Receive(new FromServer { Pong = new() { Id = 1 } });
        // A later message of the same type replaces the one being kept, so the translation sees 2
        // and not 1.
        Channel.Receive(new FromServer { Pong = new() { Id = 2 } });
        Assert.Empty(translated);

        // Another translation does not take them along.
        CommConverterDispatcher.RegisterTranslator<UpgradeProductResponse, UserProfile>(hub, target, _ => new() { Id = "other" });
        Channel.Receive(new FromServer { ContextIdInteger = 8, UpgradeProductResponse = new() });
        // Completes the pair. The translated message takes the id of the message that completed
        // it, hence 9.
        Channel.Receive(new FromServer { ContextIdInteger = 9, GetUserProfileResponse = new() });
        Assert.Equal([("other", 8ul), ("2", 9ul)], translated);
        // The store of waiting messages is static, so what stayed in it would be there for other
        // connections as well.
        Assert.Empty(CommConverterDispatcher.IncomingMessages);
    }

    [Fact]
    public void WhatIsSentIsTranslatedUnderItsOwnId()
    {
        var hub = Open();
        var far = new FakeChannel();
        using var target = DravikComm.CreateDravikComm(far, new DravikMessageHandler(null));
        target.IgnoreAuthentication = true;
        Loop.Run(target.OpenChannelAsync());
        CommConverterDispatcher.RegisterTranslator<GetUserProfileRequest, UpgradeProductRequest>(hub, target, request => new() { ProductId = request.UserId });

        // Uses up id 1 on the hub and has no translation. The next request gets id 2, while the
        // target has sent nothing yet, so equal ids show that the id was carried over and not
        // counted anew.
        hub.SendRequestWithReplyIdAsync<Pong>(new WYX(), out _).Forget();
        // With 200 characters, the length of the id no longer fits in a single protobuf length
        // byte, which holds up to 127.
        hub.SendRequestWithReplyIdAsync<GetUserProfileResponse>(new GetUserProfileRequest { UserId = new string('u', 200) }, out var id).Forget();
        var translated = Assert.Single(far.Sent);
        Assert.Equal((id, new string('u', 200)), (translated.ContextIdInteger, translated.UpgradeProductRequest.ProductId));
    }

    [Fact]
    public void AMessagesFullNameIsThatOfItsProtocol()
    {
        // The name follows the protobuf package, with lower case and underscores, and not the C#
        // namespace Dravik.UserProto.
        Assert.Equal("dravik.user_proto.CreateSessionRequest", new CreateSessionRequest().GetFullyQualified());
        Assert.Equal("orvane.user.auth_proto.PrimaryLoginRequest", new Orvane.User.AuthProto.PrimaryLoginRequest().GetFullyQualified());
    }
}
