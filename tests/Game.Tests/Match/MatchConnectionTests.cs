/*
 * Runs the game's connection to a match server against a real local server, a proxy that can cut
 * or freeze the line, and bare listeners that are fed by hand. Meet starts the real server and
 * pairs two test clients; a test then connects gameServer, loads the PvP handlers and waits for
 * what they record. Answers come in while the game loop runs, so Await and WaitFor drive that loop
 * in real time. The counter of lost connections tells a broken line from one that was closed on
 * purpose.
 */
using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using Engine;
using Game.Match.Modes;
using Game.Match.Server;
using Google.Protobuf;
using LocalServer;
using Zelmora.Gameplay.UserProto;

namespace Game.Tests.Match;

/// <summary>The game's side of a match server's connection, against the real server and against strange ones.</summary>
public sealed class MatchConnectionTests : IDisposable
{
    private readonly GameLoop loop = new();
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly ZelmoraGameServer gameServer = new();
    private readonly Team team = new();
    private readonly GameplayNetworkManager handlers;
    /// <summary>
    /// Disposed from the last to the first, so that clients go before the server they are logged in
    /// to.
    /// </summary>
    private readonly List<IDisposable> others = [];
    private int losses;

    public MatchConnectionTests()
    {
        handlers = new GameplayNetworkManager(gameServer, team);
        gameServer.OnConnectionLost += () => losses++;
    }

    public void Dispose()
    {
        gameServer.CloseConnection();
        foreach (var other in Enumerable.Reverse(others)) other.Dispose();
        loop.Dispose();
        // The server was started on this folder, so the folder can go only after the server has
        // ended.
        Directory.Delete(folder, true);
    }

    [Fact]
    public void TheFirstRoundIsKeptAndWhoeverQuitsHearsThatTheOtherOneHasWon()
    {
        var (player, opponent) = Meet();
        var match = Await(player.NextInvitationAsync());
        var opponentsMatch = Await(opponent.NextInvitationAsync());
        // The opponent plays on a background task, because this thread has to drive the loop for
        // the player's side. His result is collected after the player has quit.
        var playing = Task.Run(async () => await Keep(await MatchClient.EnterAsync(opponentsMatch, opponent.MatchTicket)).PlayAsync());

        Assert.True(Await(gameServer.Connect(match.ServerEndpoint.HostAndPort.Host, match.ServerEndpoint.HostAndPort.Port)));
        // The handlers are loaded before the room is entered: the first round may be announced
        // right after the entry, and nobody would record it otherwise.
        handlers.LoadPvPHandlers();
        var entry = Await(gameServer.EnterRoom(match.RoomPublicationId, player.MatchTicket.GameOpaqueData, player.MatchTicket.Signature))!;
        WaitFor(() => handlers.RoundStartResponseHandler.IsRoundStartEventReceived);
        Assert.Equal((1u, 3), (handlers.RoundStartResponseHandler.LastReceivedRoundStartedEvent!.Round, handlers.RoundStartResponseHandler.LastReceivedRoundStartedEvent.DrawnHand.Count));

        handlers.QuitRoomRequestHandler.SendRequest();
        WaitFor(() => handlers.GameFinishedResponseHandler.IsGameFinishEventReceived);
        var end = handlers.GameFinishedResponseHandler.LastReceivedGameFinishedEvent!;
        // Player ids are 1 and 2, so 3 minus one's own id is the other one: 3 - 1 = 2 and 3 - 2 =
        // 1. Whoever quits still gets a reward token that is not empty.
        Assert.Equal((3 - entry.PlayerId, false), (end.Winner.WinnerPlayerId, end.RewardToken.IsEmpty));
        Assert.Equal(end.Winner, Await(playing).Winner);

        gameServer.CloseConnection();
        handlers.Dispose();
        // Disposing the handlers clears what they have recorded, and a connection closed by the
        // game itself does not count as lost.
        Assert.Equal((false, 0), (handlers.GameFinishedResponseHandler.IsGameFinishEventReceived, losses));
    }

    [Fact]
    public void ARefusalALostLineAndNoServerAtAllAreToldApartFromAMatch()
    {
        var player = Meet().Player;
        var match = Await(player.NextInvitationAsync());
        using var line = new FaultyProxy((int)match.ServerEndpoint.HostAndPort.Port);

        Assert.True(Await(gameServer.Connect("localhost", (uint)line.Port)));
        // The line works but the room id is wrong: a refusal comes back as null and not as an
        // exception.
        Assert.Null(Await(gameServer.EnterRoom(match.RoomPublicationId + 1, player.MatchTicket.GameOpaqueData, player.MatchTicket.Signature)));

        // After the refusal a new connection is made before the right room is entered.
        Assert.True(Await(gameServer.Connect("localhost", (uint)line.Port)));
        Assert.NotNull(Await(gameServer.EnterRoom(match.RoomPublicationId, player.MatchTicket.GameOpaqueData, player.MatchTicket.Signature)));
        // Counting starts afresh here, so that only the cut below can bring a loss.
        losses = 0;
        line.Cut();
        WaitFor(() => losses > 0);

        line.Dispose();
        // With the proxy gone nobody listens on the port. Connect answers false, and a connection
        // that never came about adds no loss.
        Assert.False(Await(gameServer.Connect("localhost", (uint)line.Port)));
        Assert.Equal(1, losses);
    }

    /// <summary>The server counts for players 1 and 2, whichever of them sits here.</summary>
    [Theory]
    [InlineData(Team.PlayerOneId, 2, 1)]
    [InlineData(Team.PlayerTwoId, 1, 2)]
    public void EachPlayerSeesHisOwnGoalsFirst(int seat, int own, int others)
    {
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        Assert.True(Await(gameServer.Connect("127.0.0.1", (uint)((IPEndPoint)server.LocalEndpoint).Port)));
        handlers.LoadPvPHandlers();
        team.SetTeams(seat, Team.GetOpponentTeamIdOf(seat));
        // The result is handed straight to the dispatcher; the listener only serves to bring about
        // a GameServerComm. The score is 2 to 1 for player 1, so whoever sits as player 2 has to
        // read 1 for himself and 2 for the opponent.
        gameServer.GameServerComm!.DispatchMessage(new RoundResult { Scoreboard = new() { Player1 = 2, Player2 = 1 } }, 0);
        var score = handlers.RoundResultResponseHandler.LastReceivedScoreboard!;
        Assert.Equal((own, others), (score.LocalPlayer, score.Opponent));
    }

    [Fact]
    public void WhatTheClientDoesNotKnowIsSkippedAndAFrameTooLongEndsTheConnection()
    {
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        Assert.True(Await(gameServer.Connect("127.0.0.1", (uint)((IPEndPoint)server.LocalEndpoint).Port)));
        handlers.LoadPvPHandlers();
        using var client = Await(server.AcceptTcpClientAsync());
        var stream = client.GetStream();
        // A compressed envelope and a ping go ahead of the message that is waited for.
        // GameCancelled can arrive only if reading gets past both of them, and neither may cost
        // the connection.
        Write(stream, new Envelope { Lz4CompressedEnvelope = new() { CompressedData = ByteString.CopyFromUtf8("x"), UncompressedSize = 9 } });
        Write(stream, new Envelope { MsgFromServer = new() { Ping = new() { Id = 1 } } });
        Write(stream, new Envelope { MsgFromServer = new() { GameCancelled = new() } });
        WaitFor(() => handlers.GameCancelledResponseHandler.IsGameCancelled);
        Assert.Equal(0, losses);

        // GameCancelled travels from the server to the client, as the envelope above shows, so
        // Send refuses it with an exception.
        Assert.Throws<ArgumentException>(() => gameServer.Send(new GameCancelled()));
        // Only a length is sent, in the big-endian form that Write uses: 16 * 65536 + 1 = 1048577
        // bytes. The connection has to end on this number alone, as no body follows.
        stream.Write([0, 16, 0, 1]);
        WaitFor(() => losses == 1);
    }

    /// <summary>Somebody has pulled a plug far away: the line stays open. The player thinks, nobody has to answer him, and only the pings are missing.</summary>
    [Fact]
    public void ADeadLineIsNoticedWhileThereIsNothingToSay()
    {
        var player = Meet().Player;
        var match = Await(player.NextInvitationAsync());
        using var line = new FaultyProxy((int)match.ServerEndpoint.HostAndPort.Port);
        Assert.True(Await(gameServer.Connect("localhost", (uint)line.Port)));
        handlers.LoadPvPHandlers();
        Assert.NotNull(Await(gameServer.EnterRoom(match.RoomPublicationId, player.MatchTicket.GameOpaqueData, player.MatchTicket.Signature)));
        WaitFor(() => handlers.RoundStartResponseHandler.IsRoundStartEventReceived);
        // From here on nothing gets through, yet neither end sees the line close. The loss has to
        // be noticed within the 30 seconds that WaitFor allows.
        line.IsFrozen = true;
        WaitFor(() => losses == 1);
    }

    private static void Write(NetworkStream stream, Envelope envelope)
    {
        var frame = new byte[4 + envelope.CalculateSize()];
        // The length in front counts the body only, not its own four bytes: an envelope of 10
        // bytes makes a frame of 14 that starts with the number 10.
        BinaryPrimitives.WriteInt32BigEndian(frame, frame.Length - 4);
        envelope.ToByteArray().CopyTo(frame, 4);
        stream.Write(frame);
    }

    /// <summary>Two players who have found each other.</summary>
    private (TestClient Player, TestClient Opponent) Meet()
    {
        var server = Await(Task.Run(() => GameServer.StartAsync(new ServerSettings(folder, loop.Assets.ContentFolder) { PauseLength = 0.1 })));
        // Wait blocks this thread until the server has ended. The work therefore runs on a pool
        // thread, where no step of it has to come back to the blocked one.
        others.Add(new Ending(() => Task.Run(() => server.DisposeAsync().AsTask()).Wait()));
        var (player, opponent) = (LogIn(server), LogIn(server));
        // Both have to be searching before either of them can be told of an opponent, so the
        // answers are read only after the second search.
        Await(player.SearchAsync(isBotTier: false));
        Await(opponent.SearchAsync(isBotTier: false));
        Assert.Equal(opponent.Session.UserId, Await(player.NextOpponentAsync()));
        Await(opponent.NextOpponentAsync());
        return (player, opponent);
    }

    private TestClient LogIn(GameServer server) => Keep(Await(TestClient.LogInAsync(server.Invitation)));

    /// <summary>
    /// Registers the object for Dispose and hands the same one back, so it can wrap the expression
    /// that creates it.
    /// </summary>
    private T Keep<T>(T other) where T : IDisposable
    {
        others.Add(other);
        return other;
    }

    private void Await(Task task) => loop.Run(task, realTime: true);

    private T Await<T>(Task<T> task) => loop.Run(task, realTime: true);

    /// <summary>
    /// Fails the test when the condition is still false at the limit, so a message that never comes
    /// cannot hang the run.
    /// </summary>
    private void WaitFor(Func<bool> condition) => Assert.True(loop.RunUntil(condition, limit: 30, step: 0.001, realTime: true));

    private sealed class Ending(Action action) : IDisposable
    {
        public void Dispose() => action();
    }
}
