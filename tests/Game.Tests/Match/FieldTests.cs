/*
 * Tests the match field on a whole pitch: who stands on which node, which puppet belongs to him,
 * what his position costs him, and where the ball goes. Footballers are placed directly or, for
 * the opponent's half, told as data first and placed by a second call. The pitch is then run for a
 * moment so that puppets can reach their nodes, and its collected errors are compared where they
 * matter.
 */
using System.Numerics;
using Engine;
using Foundation.Config;
using Game.Footballers;
using Game.Match.Board;
using Game.Match.Pitch;
using Rigward;
using Rules.Tables;

namespace Game.Tests.Match;

public sealed class FieldTests : IDisposable
{
    private MatchPitch pitch = new();

    public void Dispose() => pitch.Dispose();

    /// <summary>
    /// Writes the opponent's half as node:footballer pairs, such as "7:3 8:12", so one comparison
    /// covers who is there, where, and that nobody else is.
    /// </summary>
    private string Opponents => string.Join(' ', pitch.Nodes.GetAllNodesWithFootballers(true, []).Select(node => $"{node.Index}:{node.AvatarInNode!.Footballer.Id}"));

    /// <summary>
    /// This only hands the data over. Nobody moves until PlaceOpponentNodes is called.
    /// </summary>
    private void Tell(params (int Node, int Footballer, int Stars)[] footballers) => pitch.Field.FieldDataHandler.SetOpponentFieldData(
        footballers.Select(told => new FieldData { NodeIndex = told.Node, FootballerId = told.Footballer, FootballerStars = told.Stars, FootballerLevel = 1 }));

    [Fact]
    public void EveryStadiumHoldsTwoFullHalves()
    {
        // The ids are copied into a list first, because the loop body tears the pitch down and
        // builds another.
        foreach (var tier in ConfigurationService.Get<TierInfo>().Values.Select(tier => tier.Id).ToList())
        {
            // The old pitch goes before the new one comes, since the managers are reached through
            // static instances.
            pitch.Dispose();
            pitch = new MatchPitch(tier);
            Assert.Equal(tier, StadiumManager.Instance.GetTierInfoEntityFromStadiumSceneName(pitch.Tier.StadiumSceneName)?.Id);
            pitch.Fill();
            pitch.Run(0.5);
            var taken = pitch.Nodes.GetAllNodesWithFootballers([]);
            Assert.Equal(2 * pitch.Nodes.GetAllLocalNodes().Length, taken.Length);
            Assert.All(taken, node =>
            {
                // The rig finds a puppet by team and by a position worked out from the node's
                // index. It must be the same scene object that the node holds.
                Assert.Same(node.AvatarInNode!.Owner, pitch.Field.GetPuppet(node.IsOpponent ? Team.Opponent : Team.Local, FieldPositionCalculator.GetPuppetPosition(node.Index))?.Owner);
                Assert.True(Vector3.Distance(node.Transform.Position, node.AvatarInNode.Transform.Position) < 0.01f);
            });
            Assert.Empty(pitch.Errors);
        }
    }

    [Fact]
    public void WhoeverComesToATakenNodeReplacesTheOther()
    {
        var told = new List<string>();
        pitch.Field.OnFootballerPlaced += avatar => told.Add($"+{avatar.Footballer.Id}");
        pitch.Field.OnFootballerRemoved += node => told.Add($"-{node.Index}");
        var (first, second) = (MatchPitch.Any<Defender>(), MatchPitch.Any<Defender>(1));
        var former = pitch.Place(1, first);
        var latter = pitch.Place(1, second);
        // The former footballer is gone at once, without a step of the loop.
        Assert.False(former.Exists());
        Assert.Same(latter, pitch.Nodes.IndexToNode(1)!.AvatarInNode);
        pitch.Run(0.1);
        Assert.Same(latter.Owner, Assert.Single(pitch.Rig.PuppetLookup.GetAllPuppets()).Owner);

        pitch.Field.RemoveFootballerFromNode(pitch.Nodes.IndexToNode(1)!);
        Assert.True(pitch.Nodes.IndexToNode(1)!.IsEmpty());
        Assert.Empty(pitch.Rig.PuppetLookup.GetAllPuppets());
        // Being replaced doesn't count as a removal: the second arrival is reported, and the only
        // removal is the explicit one.
        Assert.Equal([$"+{first.Id}", $"+{second.Id}", "-1"], told);
        Assert.Empty(pitch.Errors);
    }

    [Fact]
    public void TheOpponentsHalfFollowsWhatIsToldAndKeepsWhoeverStandsRight()
    {
        var (keeper, a, b, c) = (MatchPitch.Any<GoalKeeper>().Id, MatchPitch.Any<Defender>().Id, MatchPitch.Any<MidFielder>().Id, MatchPitch.Any<Forward>().Id);
        Tell((8, a, 0), (10, b, 0), (7, keeper, 0));
        pitch.Field.PlaceOpponentNodes();
        Assert.Equal($"7:{keeper} 8:{a} 10:{b}", Opponents);
        pitch.Run(1);
        var (own, stays) = (pitch.Nodes.IndexToNode(7)!.AvatarInNode, pitch.Nodes.IndexToNode(8)!.AvatarInNode);

        // Here a stays, b moves from 10 to 12 with a star, and c takes the node he left.
        // Footballer 9999 and node 99 don't exist, so both entries are dropped.
        Tell((8, a, 0), (12, b, 1), (10, c, 0), (11, 9999, 0), (99, c, 0), (7, keeper, 0));
        pitch.Field.PlaceOpponentNodes();
        Assert.Equal($"7:{keeper} 8:{a} 10:{c} 12:{b}", Opponents);
        // The same avatars are kept, not equal ones made anew.
        Assert.Same(own, pitch.Nodes.IndexToNode(7)!.AvatarInNode);
        Assert.Same(stays, pitch.Nodes.IndexToNode(8)!.AvatarInNode);
        Assert.Equal(1, pitch.Nodes.IndexToNode(12)!.AvatarInNode!.StatsHandler.Stars);
        // Only the unknown footballer is reported; the unknown node is passed over without an
        // error.
        Assert.Contains("9999", Assert.Single(pitch.Errors));
        pitch.Run(1);
        Assert.All(pitch.Nodes.GetAllNodesWithFootballers([]), node => Assert.True(Vector3.Distance(node.Transform.Position, node.AvatarInNode!.Transform.Position) < 0.01f));

        Tell();
        pitch.Field.PlaceOpponentNodes();
        // An empty telling clears the half except for the keeper, who stays although he isn't
        // mentioned.
        Assert.Equal($"7:{keeper}", Opponents);
    }

    [Fact]
    public void SomebodyOutOfPositionLosesPowerAndGetsItBackAtHome()
    {
        var forward = FootballerInfoFactory.CreateFootballerInfo(MatchPitch.Any<Forward>(), 1, 0);
        float Attack() => forward.StatsHandler.GetStat<Rules.Footballers.AttackPower>()!.CurrentValue;
        var full = Attack();
        // Node 1 is no place for a forward, so his attack drops as he is placed. Node 4 below
        // suits him and costs nothing.
        pitch.Field.PlaceFootballerToNode(pitch.Nodes.IndexToNode(1)!, forward);
        Assert.True(Attack() < full);
        pitch.Field.RemoveFootballerFromNode(pitch.Nodes.IndexToNode(1)!);
        var avatar = pitch.Field.PlaceFootballerToNode(pitch.Nodes.IndexToNode(4)!, forward);
        Assert.Equal(full, Attack());

        // Stat and position are spoiled by hand. The reset must return to the full value, not work
        // on from the current 1.
        forward.StatsHandler.GetStat<Rules.Footballers.AttackPower>()!.CurrentValue = 1;
        avatar.Transform.Position = new Vector3(3, 1, 3);
        pitch.Field.ResetStatsAndApplyPenalties();
        pitch.Field.ResetPuppetsPositions();
        Assert.Equal((full, pitch.Nodes.IndexToNode(4)!.Transform.Position), (Attack(), avatar.Transform.Position));
    }

    [Fact]
    public void TheBallGoesToTheMiddleUnlessAKeeperHoldsIt()
    {
        var keeper = pitch.Place(0, MatchPitch.Any<GoalKeeper>());
        var ball = BallManager.Instance!.Ball;
        ball.Transform.Position = new Vector3(2, 1, 5);
        pitch.Field.RepositionBall();
        Assert.Equal(BallMovementController.CenterField, ball.Transform.Position);

        ball.Transform.Position = new Vector3(0, 1, -6);
        // The flag on the keeper's animator decides: with it set, the ball stays exactly where it
        // is.
        keeper.GetComponent<AnimatorController>()!.HasBall = true;
        pitch.Field.RepositionBall();
        Assert.Equal(new Vector3(0, 1, -6), ball.Transform.Position);
    }

    [Fact]
    public void TheHalfThatBeginsShinesForAMoment()
    {
        var halves = pitch.Stadium.StartIndicator.Owner.GetComponentsInChildren<MeshRenderer>(includeInactive: true).ToArray();
        // A hidden half counts as dark, whatever alpha its material still has.
        float Shine(int half) => halves[half].Owner.ActiveSelf ? halves[half].Material!.GetColor(ShaderProperty.Id("_BaseColor")).A : 0;
        pitch.Stadium.StartIndicator.EnableUserStartsIndicator(isOpponent: true);
        pitch.Run(0.35);
        Assert.True(Shine(0) == 0 && Shine(1) > 0.9f);
        pitch.Run(0.2);
        // This comes 0.55 s into the other half's shine, so the switch has to put that one out as
        // well as light its own.
        pitch.Stadium.StartIndicator.EnableUserStartsIndicator(isOpponent: false);
        pitch.Run(0.35);
        Assert.True(Shine(0) > 0.9f && Shine(1) == 0);
        pitch.Run(1.2);
        Assert.Equal(0, Shine(0), 1e-3f);
    }

    [Fact]
    public void ABallThatShootsByItselfFindsAGoal()
    {
        var ball = BallManager.Instance!.Ball;
        ball.BehaviourController.GetBehaviour<BallShootBehaviour>()!.Act();
        pitch.Run(1);
        Assert.True(ball.PhysicsController.IsPhysicsEnabled);
        // The absolute value accepts the goal at either end, as Act is given no target.
        Assert.InRange(MathF.Abs(ball.Transform.Position.Z), 7, 8.05f);
    }
}
