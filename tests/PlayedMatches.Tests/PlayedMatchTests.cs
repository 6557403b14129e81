/*
 * Plays one whole match against a bot through the user interface, from login to the trophy road,
 * and checks the screens against what the server sent. The test repeats rounds until the end
 * window opens: Prepare makes the moves, Ready is clicked, and playback runs until the next hand
 * or the end. PlayCards and Prepare choose moves from the live hand and pitch, and Try carries one
 * out as a drag. The set done collects the gestures that worked; it steers Prepare towards what is
 * still missing and must hold the five expected names at the end.
 */
using System.Numerics;
using Engine;
using Foundation.Economy;
using Foundation.Ui;
using Game.App;
using Game.Footballers;
using Game.Match.Board;
using Game.Match.Matchmaking;
using Game.Match.Modes;
using Game.Match.Phases;
using Game.Match.Server;

/// <summary>A match against a bot as a player has it: with real drags, and a picture of each phase.</summary>
public sealed class PlayedMatchTests : Player
{
    private readonly HashSet<string> done = [];

    private static PlayerRoundState Hand => PlayerRoundStateManager.Instance!.PlayerRoundStateHandler.LocalPlayerRoundState;

    private static Node[] OwnNodes => StadiumManager.Instance.Stadium!.NodeController.GetNodes(true);

    private static SceneObject Window => GameUIManager.Instance.GetInstanceFromType(typeof(PreparationPhaseWindow))!.Owner;

    /// <summary>
    /// A new array on each read, so that one kept from before a reroll can be compared with the
    /// cards of now.
    /// </summary>
    private static FootballerCardView[] Cards => [.. Window.GetComponentsInChildren<FootballerCardView>()];

    /// <summary>Places of field players.</summary>
    private static Node[] Occupied => [.. OwnNodes.Where(node => !node.IsEmpty() && node is not GoalKeeperNode)];

    /// <summary>Who stands where, with how many stars.</summary>
    private static string Pitch => string.Join(' ', OwnNodes.Select(node => $"{node.AvatarInNode?.Footballer.Id}*{node.AvatarInNode?.FootballerData.StatsHandler.Stars}"));

    /// <summary>
    /// An open window is not enough: the hand must also be dealt and not yet ready, or the wait
    /// after a round would end before a card can be moved.
    /// </summary>
    private static bool IsPreparing => GameUIManager.Instance.IsUIOpen(typeof(PreparationPhaseWindow)) && !Hand.IsReady && Hand.GetCardsInHand().Count > 0;

    [Fact]
    public void AMatchIsPlayedFromPlayToPlay()
    {
        Expect<LoginWindow>("login before a match");
        Click("guest");
        Expect<MainMenuWindow>("home before a match");
        var coins = WyxHelper.GetProductAmountInWallet("coin");
        Click("play");
        Expect<MatchmakingWindow>("match 1 opponent");

        for (var round = 1; !GameUIManager.Instance.IsUIOpen(typeof(MatchEndWindow)); round++)
        {
            Expect<PreparationPhaseWindow>($"match 2 round {round}");
            var server = GameInstaller.ResolveDependency<GameplayNetworkManager>();
            // Compared before Prepare, whose moves can change the energy.
            Assert.Equal(server.RoundStartResponseHandler.LastReceivedRoundStartedEvent!.Energy, (uint)Hand.CurrentEnergy);
            Prepare();
            // Read while the preparation window is still up; the kickoff event that proves it
            // right or wrong is looked at only after Ready.
            var isToldToBegin = Window.GetComponentsInChildren<Image>().Any(ball => ball.Owner.Name == "OwnStart");
            Click("Ready");
            Assert.True(RunUntil(() => GameUIManager.Instance.IsUIOpen(typeof(ResolutionPhaseWindow)), 30), "The round did not begin.");
            Assert.Equal(server.RoundResultResponseHandler.LastReceivedRoundEvents![0].KickoffEvent.AttackerPlayerId == GameInstaller.ResolveDependency<Team>().LocalTeam, isToldToBegin);
            RunFor(3);
            Keep($"match 4 playback {round}");
            Haste = 8;
            Assert.True(RunUntil(() => IsPreparing || GameUIManager.Instance.IsUIOpen(typeof(MatchEndWindow)), 90), "The round did not end.");
            Haste = 1;
        }

        Expect<MatchEndWindow>("match 5 end");
        Click("Continue");
        Assert.True(RunUntil(() => GameUIManager.Instance.GetInstanceFromType<MainMenuHeaderWindow>()?.Owner.GetComponentsInChildren<FlyingRewardBehaviour>().Any() == true, 30), "No winnings fly to the header.");
        RunFor(0.5);
        Keep("match 6 winnings");
        Expect<MainMenuWindow>("match 7 home");
        Click("road");
        Expect<TrophyRoadWindow>("match 8 trophy road");
        Click("Close");
        Expect<MainMenuWindow>("match 9 home again");
        Assert.True(WyxHelper.GetProductAmountInWallet("coin") > coins);
        // The set has no order, so it is sorted, and the expected names stand in alphabetical
        // order.
        Assert.Equal(["merge", "place", "reroll", "sell", "swap"], done.Order());
        Assert.True(Errors.Count == 0, string.Join(Environment.NewLine, Errors));
    }

    /// <summary>Does what he has not done yet, as soon as he can.</summary>
    private void Prepare()
    {
        PlayCards();
        // A merge needs a card of somebody who already stands on the pitch, so rerolls are spent
        // until one has turned up, even if the reroll itself has long been seen.
        while (Hand.RemainingReRollCount > 0 && !(done.Contains("reroll") && done.Contains("merge")))
        {
            var hand = Cards;
            Click("Reroll");
            if (RunUntil(() => !Cards.SequenceEqual(hand), 5)) done.Add("reroll");
            RunFor(1);
            PlayCards();
        }
        if (Occupied is [var one, var other, ..]) Try("swap", PlaceOf(one), PlaceOf(other), once: true);
        // Sells only with three or more field players, so that two are left for the round.
        if (Occupied is [var sold, _, _, ..]) Try("sell", PlaceOf(sold), PlaceOf(Window.GetComponentsInChildren<RectTransform>().First(part => part.Owner.Name == "Sale")), once: true);
    }

    private void PlayCards()
    {
        // The search starts afresh after each move, because hand, energy and pitch have changed.
        // Without a move FirstOrDefault gives a tuple with a null Node, the pattern fails and the
        // loop ends.
        while (Cards.Where(card => card.CanAfford()).Select(FindMove).FirstOrDefault(move => move.Node is not null) is { Node: { } node, Card: var card })
        {
            // A refused move changes nothing and would be found again for ever, so it ends the
            // turn.
            if (!Try(node.IsEmpty() ? "place" : "merge", PlaceOf(card), PlaceOf(node), once: false)) return;
        }
    }

    /// <summary>
    /// Somebody already on the pitch can only be merged with, never placed a second time; if he
    /// cannot merge, Node is null. Others go to the first empty node.
    /// </summary>
    private static (FootballerCardView Card, Node? Node) FindMove(FootballerCardView card)
    {
        var footballer = card.FootballerData.Footballer;
        if (Array.Find(OwnNodes, node => node.AvatarInNode?.Footballer == footballer) is { } own)
            return (card, own.AvatarInNode!.FootballerData.MergeableBehaviour.CanMergeWith(footballer) ? own : null);
        return (card, Array.Find(OwnNodes, node => node.IsEmpty()));
    }

    /// <returns>Whether the server has let it happen.</returns>
    private bool Try(string gesture, Vector2 from, Vector2 to, bool once)
    {
        if (once && done.Contains(gesture)) return true;
        // Pitch holds the stars too, so a merge shows as a change although the same footballers
        // stay: 17*1 becomes 17*2.
        var before = Pitch;
        if (gesture == "merge" && !done.Contains(gesture))
        {
            // He thinks better of it, and lets the card go over the hand.
            Drag(from, from + new Vector2(40, 0));
            RunFor(0.5);
            Assert.Equal(before, Pitch);
        }
        Drag(from, to, done.Contains(gesture) ? null : $"match 3 {gesture}");
        if (!RunUntil(() => Pitch != before, 5)) return false;
        done.Add(gesture);
        RunFor(0.5);
        return true;
    }
}
