/*
 * Runs the login: it sends the session request, waits for a response, an error or the timeout, and
 * counts the further messages that complete the session. CreateSession builds on
 * CreateSessionWithProgress, which sends through SendCreateSession and registers listeners for the
 * awaited messages once the response is there. The field sessionAttempt ties these callbacks
 * together: each attempt remembers its number, and TerminateSession raises the field, so late
 * callbacks can tell that their attempt is over. The channel must be open before a session is
 * created.
 */
using Dravik.CommonProto;
using Dravik.UserProto;
using Google.Protobuf;

namespace Foundation.Net;

public sealed partial class DravikComm
{
    /// <summary>Counted up by every attempt and every close: an attempt with another number is over.</summary>
    private int sessionAttempt;

    /// <summary>Logs in over the open channel. Does nothing while a session stands.</summary>
    public void CreateSession(
        CreateSessionRequest sessionRequest, Action<CreateSessionResponse> onCreateSessionSuccess, Action<ConnectionError> onCreateSessionFailure) =>
        CreateSession(sessionRequest, null, onCreateSessionSuccess, onCreateSessionFailure);

    /// <param name="extraMessages">Sent right after the request. The session is complete when a message of each of their types has come.</param>
    public void CreateSession(
        CreateSessionRequest sessionRequest,
        IReadOnlyDictionary<Type, IMessage>? extraMessages,
        Action<CreateSessionResponse> onCreateSessionSuccess,
        Action<ConnectionError> onCreateSessionFailure)
    {
        EmptyPingsIdQueue();
        CreateSessionResponse? response = null;
        CreateSessionWithProgress(sessionRequest, OnUpdate, onCreateSessionFailure, extraMessages: extraMessages);

        void OnUpdate(CreateSessionProgress progress)
        {
            // Later updates carry other messages in progress.Message, so the response is kept from
            // the first update.
            response ??= progress.Message as CreateSessionResponse;
            // With two extra messages Total is 3: the updates with Count 1 and 2 return here, and
            // the one with 3 reports success.
            if (!progress.IsComplete || response is null)
                return;
            servicesProperties.SetupAuthorization(response.SignedUserPropertiesList);
            onCreateSessionSuccess(response);
        }
    }

    /// <param name="possibleMessages">The types behind the names by which a response may ask to wait for further messages.</param>
    public void CreateSessionWithProgress(
        CreateSessionRequest sessionRequest,
        Action<CreateSessionProgress> onCreateSessionUpdate,
        Action<ConnectionError> onCreateSessionFailure,
        IReadOnlyDictionary<string, Type>? possibleMessages = null,
        IReadOnlyDictionary<Type, IMessage>? extraMessages = null)
    {
        // Neither callback hears anything in this case.
        if (IsAuthenticated)
            return;
        SendCreateSession(sessionRequest, OnResponse, onCreateSessionFailure);
        foreach (var message in extraMessages?.Values ?? [])
            SendMessage(message);

        // The argument is evaluated first, so the listeners for further messages are registered
        // before the caller gets its first update.
        void OnResponse(CreateSessionResponse response) =>
            onCreateSessionUpdate(RegisterIncomingMessages(response, possibleMessages, extraMessages, onCreateSessionUpdate));
    }

    private void SendCreateSession(CreateSessionRequest request, Action<CreateSessionResponse> onSuccess, Action<ConnectionError> onFailure)
    {
        var attempt = Interlocked.Increment(ref sessionAttempt);
        // Registered before the request goes out, so that a refusal finds it. An error that
        // answers a message, with an id other than 0, while no session stands marks the close that
        // follows as expected.
        CreateMessageListener<ConnectionError>((_, answeredId) =>
            {
                if (answeredId != 0 && !IsAuthenticated)
                    ExpectClose(CommCloseReason.NoError);
            })
            .OverrideDefaultCallbackLifetimeBehaviour(CallbackLifetimeBehaviour.RemoveOnCommClose)
            .OnBackgroundThread()
            .Register();
        CreateSendOperation(request)
            .WithResponse<CreateSessionResponse>(OnResponse)
            .Or<ConnectionError>(Fail)
            .WithTimeout(CommSettings.TimeoutWhenCreatingSession, () => Fail(new ConnectionError()))
            .SendAndRegister();

        void OnResponse(CreateSessionResponse response)
        {
            // The link may have gone since this answer arrived. A session on a dead link would keep out every later one.
            if (IsCurrent())
            {
                SetupAuthentication(response);
                // Checked again because the link may close while the authentication is set up.
                // IsAuthenticated would then be true on a dead link, and the Close below resets
                // it.
                if (IsCurrent())
                {
                    onSuccess(response);
                    return;
                }
                Close();
            }
            Fail(new ConnectionError());
        }

        void Fail(ConnectionError error)
        {
            // The callback runs before the check on purpose of order: if it closes the connection
            // or starts another attempt itself, the number has moved on and that newer attempt is
            // not closed here.
            onFailure(error);
            if (IsCurrent())
                Close();
        }

        // The number may be raised on another thread, hence the volatile read.
        bool IsCurrent() => Volatile.Read(ref sessionAttempt) == attempt;
    }

    private void SetupAuthentication(CreateSessionResponse response)
    {
        SetupHeartBeat<Ping, ConnectionError>();
        if (CommSettings.UseSignedUserProperties)
        {
            servicesProperties.SetupAuthorization(response.SignedUserPropertiesList);
            CreateMessageListener<SignedUserProperties>(servicesProperties.UpdateUserProperties)
                .OverrideDefaultCallbackLifetimeBehaviour(CallbackLifetimeBehaviour.RemoveOnCommClose)
                .Register();
        }
        IsAuthenticated = true;
    }

    private CreateSessionProgress RegisterIncomingMessages(
        CreateSessionResponse response,
        IReadOnlyDictionary<string, Type>? possibleMessages,
        IReadOnlyDictionary<Type, IMessage>? extraMessages,
        Action<CreateSessionProgress> onUpdate)
    {
        // Names that possibleMessages does not know are skipped, since waiting for them would keep
        // the session from completing.
        var awaited = (response.ProcessMessagesList ?? [])
            .Where(name => possibleMessages?.ContainsKey(name) == true)
            .Select(name => possibleMessages![name])
            .Concat(extraMessages?.Keys ?? [])
            .ToList();
        // The 1 is the response itself. If the response lists two names, one of them known, and
        // there is one extra message, Total is 3 and Count starts at 1.
        var progress = new CreateSessionProgress(1 + awaited.Count) { Message = response };
        foreach (var type in awaited)
        {
            // Each listener counts one message; a repeated one would otherwise push Count past
            // Total, and IsComplete tests for equality.
            new MessagesListener(this).Or(type, Count)
                .Once()
                .OverrideDefaultCallbackLifetimeBehaviour(CallbackLifetimeBehaviour.RemoveOnCommClose)
                .Register();
        }
        return progress;

        void Count(object message, ulong id)
        {
            // The same object is changed and passed on each time, so a receiver that keeps it sees
            // the later counts too.
            progress.Count++;
            progress.Message = (IMessage)message;
            onUpdate(progress);
        }
    }
}
