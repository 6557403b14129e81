/*
 * Plays a whole match between the real game code and a second client, and compares after each
 * round what the opponent was told with what stands on the player's pitch. EnterMatch brings both
 * into one room and starts the opponent on a task of his own, while the test drives the game loop.
 * Each round then goes through Prepare, which places, moves, merges and sells, and on to the ready
 * signal. Requests are answered over the network, so steps that depend on an answer wait for it
 * through WaitUntil, which keeps the loop running.
 */
using Engine;
using Foundation.Config;
using Foundation.Core;
using Foundation.Net;
using Game.App;
using Game.Footballers;
using Game.Match.Board;
using Game.Match.Matchmaking;
using Game.Match.Modes;
using Game.Match.Server;
using Rules.Tables;
using Zelmora.Brevane.UserProto;
using Zelmora.Gameplay.UserProto;

/// <summary>A match on the real pitch and the real server, without the states that lead through it. The opponent notes what he is told.</summary>
public sealed class MatchServerTests : WholeGame
{
    /// <summary>
    /// Null until the test has signed in; the helpers below rely on it being set.
    /// </summary>
    private GameplayNetworkManager handlers = null!;
    /// <summary>
    /// Filled by Keep. Both the lobby client and the match client of the opponent land here.
    /// </summary>
    private readonly List<IDisposable> clients = [];

    /// <summary>
    /// Looked up anew at each use, since the managers come with the scenes and are not there before
    /// LoadPitch.
    /// </summary>
    private static PlayerRoundState Player => PlayerRoundStateManager.Instance!.PlayerRoundStateHandler.LocalPlayerRoundState;

    private static NodeController Nodes => StadiumManager.Instance.Stadium!.NodeController;

    public override void Dispose()
    {
        foreach (var client in clients) client.Dispose();
        base.Dispose();
    }

    [Fact]
    public void WhatThePlayerDoesOnThePitchStandsOnTheServerToo()
    {
        SignIn();
        handlers = GameInstaller.ResolveDependency<GameplayNetworkManager>();
        var (opponent, playing) = EnterMatch();
        for (var round = 1; !playing.IsCompleted; round++)
        {
            // A match may end instead of going on to another round, so either event ends the wait,
            // and the next line tells them apart.
            WaitUntil(() => handlers.RoundStartResponseHandler.LastReceivedRoundStartedEvent!.Round == round || handlers.GameFinishedResponseHandler.IsGameFinishEventReceived);
            if (handlers.GameFinishedResponseHandler.IsGameFinishEventReceived) break;
            Prepare(handlers.RoundStartResponseHandler.LastReceivedRoundStartedEvent!);
            // Declared inside the loop: handlers added in earlier rounds set the variable of their
            // own round and cannot mark this one as resolved. It must be subscribed before the
            // ready signal, or a quick answer would be missed.
            var isResolved = false;
            handlers.RoundResultResponseHandler.OnRoundEventsReceived += () => isResolved = true;
            FieldManager.Instance!.PlayerPressedReady();
            // The opponent's client runs on another task and may learn of the result later than
            // the game, so both are waited for.
            WaitUntil(() => isResolved && opponent.LineUps.Count == round);

            // Node 0 is the keeper's and is left out on both sides. The rest must agree in
            // position, footballer, stars and level.
            Assert.Equal(Describe(opponent.LineUps.Last().Footballers.Where(told => told.Position != 0).Select(told => (told.Position, told.FootballerId, told.Stars, told.FootballerLevel))),
                Describe(FieldManager.Instance.FieldDataHandler.LocalPlayerFieldData.Values.Where(data => data.NodeIndex != 0).Select(data => ((uint)data.NodeIndex, (uint)data.FootballerId, (uint)data.FootballerStars, (uint)data.FootballerLevel))));
            FieldManager.Instance.PlaceOpponentNodes();
            // Now the other way round: the opponent's own pitch against what the player sees of
            // it. The player sees it mirrored, so the index is turned back. Stars and level are
            // not compared here and are filled with zeros.
            Assert.Equal(Describe(opponent.Pitch.Select(pair => (pair.Value, pair.Key, 0u, 0u))),
                Describe(Nodes.GetAllNodesWithFootballers(true, [typeof(GoalKeeperNode)]).Select(node => ((uint)Nodes.MirrorNodeIndex(node.Index), (uint)node.AvatarInNode!.Footballer.Id, 0u, 0u))));
            handlers.RoundAnimationFinishedRequestHandler.SendRoundAnimationFinished();
        }
        Assert.InRange(opponent.LineUps.Count, 3, 5);
        Assert.Contains(opponent.LineUps.Last().Footballers, footballer => footballer.Stars > 0);
        Assert.Empty(Errors);
    }

    /// <summary>
    /// Sorted, so that the order of the footballers does not matter: (7, 3, 1, 2) and (2, 5, 1, 1)
    /// become "(2, 5, 1, 1) (7, 3, 1, 2)". As text, a failed comparison shows the whole line-up.
    /// </summary>
    private static string Describe(IEnumerable<(uint, uint, uint, uint)> footballers) => string.Join(' ', footballers.Order());

    /// <summary>Does everything that a player can do, several things at once and some that are refused.</summary>
    private void Prepare(RoundStarted round)
    {
        // No game state runs here to open the round, so the field data, the re-roll, the energy
        // and the hand are set by hand from the server's event before any card is played.
        FieldManager.Instance!.FieldDataHandler.Clear();
        PlayerRoundStateManager.Instance!.PlayerRoundStateHandler.ResetReRollCountTo(1);
        EnergyManager.Instance!.PlayerEnergyHandler.SetEnergy((int)round.Energy);
        Player.SetNewHand([.. round.DrawnHand.Select(id => (int)id)]);
        PlaceCards();
        GetNewCardsLate();
        PlaceCards();

        // Both arrays are taken once, before the moves. They keep naming the same nodes, though
        // who stands there may change with each answer.
        var (field, free) = (FieldPlayers(), FreeNodes());
        Move(field[0], free[0]);
        if (field.Length > 2)
        {
            // The next card hangs over him already, and foretells a star.
            field[1].AvatarInNode!.ShowAsMergeable();
            Move(field[1], field[2]);
        }
        // Nobody goes where the keeper stands.
        Move(free[0], Nodes.IndexToNode(0)!);
        // Nobody can be sold who stands elsewhere.
        handlers.SellFootballerRequestHandler.SendSellFootballerRequest(field[0].AvatarInNode!.Footballer.Id, free[^1].Index);
        WaitUntil(NobodyIsLocked);
        // Selling with success is tried in the second round alone; the other rounds end with the
        // refused sale above.
        if (round.Round != 2) return;
        // The energy is noted before the request goes out, because the sale must raise it.
        var (sold, energy) = (FieldPlayers()[0], Player.CurrentEnergy);
        handlers.SellFootballerRequestHandler.SendSellFootballerRequest(sold.AvatarInNode!.Footballer.Id, sold.Index);
        WaitUntil(() => sold.IsEmpty() && !sold.IsLocked);
        Assert.True(Player.CurrentEnergy > energy);
    }

    /// <summary>By then the window has shown the hand once: it must hear that there is another one.</summary>
    private void GetNewCardsLate()
    {
        var told = 0;
        Player.OnHandUpdate += Count;
        handlers.ReRollRequestHandler.SendRequestForReRoll();
        // The step limit is shared by the whole engine, so it is raised for one step of half a
        // second and then put back. The request is already on its way, so its answer is dealt with
        // after that long step.
        var usual = Time.MaximumStep;
        Time.MaximumStep = 1;
        Loop.Step(0.5);
        Time.MaximumStep = usual;
        WaitUntil(() => Player.RemainingReRollCount == 0);
        Assert.False(Player.IsReRollActive);
        Player.OnHandUpdate -= Count;
        // Exactly one notice: none would leave the window with the old hand, two would mean that
        // the hand was changed twice.
        Assert.Equal(1, told);

        void Count() => told++;
    }

    private void PlaceCards()
    {
        var (free, played) = (new Queue<Node>(FreeNodes()), new List<FootballerCardView>());
        foreach (var card in Player.GetCardsInHand().Values)
        {
            // A card goes to a footballer of the same kind if he is on the pitch, otherwise to the
            // next free node. When no node is free it goes to the first occupied one, which the
            // server may refuse.
            var node = FieldPlayers().FirstOrDefault(node => node.AvatarInNode!.Footballer == card.Footballer) ?? (free.TryDequeue(out var empty) ? empty : FieldPlayers()[0]);
            var view = GameplayDeckManager.Instance!.CardFactory.GetGameplayCardsOf([new(FieldManager.Instance!.Owner, card)])[0];
            handlers.PlaceFootballerRequestHandler.SendPlaceFootballerRequest(view, node.Index);
            // The node is locked as soon as the request is sent, before any answer. This keeps a
            // second action off it in the meantime.
            Assert.True(node.IsLocked);
            played.Add(view);
        }
        // The last request is cleared once it has been answered, and by then the locks must be
        // gone as well.
        WaitUntil(() => handlers.PlaceFootballerRequestHandler.LastRequestedFootballerData is null);
        Assert.True(NobodyIsLocked());
        // What was refused is still in the hand, and can be played.
        Assert.All(played, view => Assert.Equal(Player.GetCardsInHand().ContainsValue(view.FootballerData), view.DraggableCardView!.CanDrag));
    }

    /// <summary>
    /// From an empty node the id 1 is sent, so that a request goes out even when nobody stands
    /// there.
    /// </summary>
    private void Move(Node from, Node to) =>
        handlers.MoveFootballerRequestHandler.SendMoveFootballerRequest(from.AvatarInNode?.Footballer.Id ?? 1, from.Index, to.Index);

    /// <summary>
    /// Mind the flag: false stands for the player's own side here, whereas GetNodes below takes
    /// true for it.
    /// </summary>
    private static Node[] FieldPlayers() => Nodes.GetAllNodesWithFootballers(false, [typeof(GoalKeeperNode)]);

    private static Node[] FreeNodes() => [.. Nodes.GetNodes(true).Where(node => node.IsEmpty())];

    /// <summary>
    /// The keeper's node may stay locked and is left out, or the wait would not end.
    /// </summary>
    private static bool NobodyIsLocked() => Nodes.GetNodes(true).All(node => !node.IsLocked || node is GoalKeeperNode);

    private (MatchClient Opponent, Task Playing) EnterMatch()
    {
        var dravikComm = GameInstaller.ResolveDependency<DravikComm>();
        var lobby = new MatchmakingService(GameInstaller.ResolveDependency<ZelmoraRequestService>(), dravikComm);
        PlayMultiplayer? invitation = null;
        // Subscribed before the search begins, so that the invitation cannot arrive unheard.
        lobby.OnPlayMultiplayer += found => invitation = found;
        Await(lobby.EnterMatchmaking("tier_01", isBotTier: false, default));
        // The opponent searches after the player, on the same terms, so the server can pair the
        // two.
        var opponent = Keep(Await(TestClient.LogInAsync(Server.Invitation)));
        Await(opponent.SearchAsync(isBotTier: false));
        Await(opponent.NextOpponentAsync());
        WaitUntil(() => invitation is not null);
        lobby.Dispose();

        LoadPitch();
        var gameServer = GameInstaller.ResolveDependency<ZelmoraGameServer>();
        var place = Brevane.UserProto.FromServer.Parser.ParseFrom(invitation!.LobbyingFinished).LobbyingFinished.JoinGameplay;
        Assert.True(Await(gameServer.Connect(place.ServerEndpoint.HostAndPort.Host, place.ServerEndpoint.HostAndPort.Port)));
        // The handlers are loaded before the room is entered, so that they are there for what the
        // server sends on entry.
        handlers.LoadPvPHandlers();
        var ticket = dravikComm.GetSignedUserPropertiesByType("gameplay")!;
        var entry = Await(gameServer.EnterRoom(place.RoomPublicationId, ticket.GameOpaqueData, ticket.Signature))!;
        // The two players are numbered 1 and 2, so 3 minus one's own number is the other's.
        GameInstaller.ResolveDependency<Team>().SetTeams((int)entry.PlayerId, 3 - (int)entry.PlayerId);

        var match = Keep(Await(MatchClient.EnterAsync(Await(opponent.NextInvitationAsync()), opponent.MatchTicket)));
        WaitUntil(() => handlers.RoundStartResponseHandler.IsRoundStartEventReceived);
        // The opponent plays on the thread pool while the test drives the loop. The returned task
        // completes when his match is over, which ends the loop over the rounds.
        return (match, Task.Run(() => match.PlayAsync()));
    }

    /// <summary>
    /// The order matters: the stadium scene brings the node controller, the nodes must exist before
    /// the field is set up, and the deck and the active nodes come last.
    /// </summary>
    private void LoadPitch()
    {
        var tier = ConfigurationService.Get<TierInfo>().Values.First();
        Await(ZoSceneManager.Instance.LoadScene(nameof(Scenes.MatchScene)));
        Await(ZoSceneManager.Instance.LoadScene(tier.StadiumSceneName));
        Nodes.InstantiateNodes(tier.FormationId);
        FieldManager.Instance!.Init();
        Player.SetDeck(Await(GameInstaller.ResolveDependency<DeckManager>().GetDeckAsync(0)).Deck!.GetFootballersCards());
        Nodes.UpdateNodes(isLocalNodes: true, isActive: true);
    }

    private T Keep<T>(T client) where T : IDisposable
    {
        clients.Add(client);
        return client;
    }

    /// <summary>
    /// Runs the game loop until the task is done. Blocking instead would stop the loop that the
    /// task may depend on.
    /// </summary>
    private void Await(Task task) => Loop.Run(task, realTime: true);

    private T Await<T>(Task<T> task) => Loop.Run(task, realTime: true);

    /// <summary>
    /// Small steps in real time, because the answers come from a real server; after 30 seconds the
    /// test fails.
    /// </summary>
    private void WaitUntil(Func<bool> condition) => Assert.True(Loop.RunUntil(condition, limit: 30, step: 0.005, realTime: true));
}
