/*
 * Places footballers on a test pitch and checks the numbers, colours, stars and shot strengths
 * that go with them. xUnit builds a new instance of the class for each test, so no test sees what
 * another has left on its MatchPitch. A test puts an avatar on a node by its index, changes his
 * stats or the way they are shown, and lets pitch.Run pass time where a colour or an effect needs
 * it. Numbers and Colors turn the plate into plain values that can be compared.
 */
using Engine;
using Game.Footballers;
using Game.Match.Pitch;
using Game.Match.Show;
using Rules.Footballers;
using Rules.Matches;

namespace Game.Tests.Match;

/// <summary>The numbers that stand with a footballer.</summary>
public sealed class FootballerStatsTests : IDisposable
{
    private readonly MatchPitch pitch = new();

    public void Dispose() => pitch.Dispose();

    /// <summary>
    /// Views whose owner is inactive are left out and an empty text becomes a dash, so a footballer
    /// with 4 attack left and no defence reads "4 -".
    /// </summary>
    private static string Numbers(FootballerAvatar avatar) => string.Join(' ', avatar.StatsViewHandler.StatsViews.Where(view => view.Owner.ActiveSelf).Select(view => view.StatText.Text is "" ? "-" : view.StatText.Text));

    /// <summary>
    /// Inactive views are taken along here, so an index into the result is the same as an index
    /// into StatsViews.
    /// </summary>
    private static Color[] Colors(FootballerAvatar avatar) => [.. avatar.StatsViewHandler.StatsViews.Select(view => view.StatText.Color)];

    [Fact]
    public void ThePlateShowsWhatDuelsHaveLeft()
    {
        var keeper = pitch.Place(0, MatchPitch.Any<GoalKeeper>());
        // A keeper has one active number, his block power. A second active view would add another
        // entry to the text and break the equality.
        Assert.Equal($"{keeper.StatsHandler.GetStat<BlockPower>()!.CurrentValue}", Numbers(keeper));

        var avatar = pitch.Place(3, MatchPitch.Any<MidFielder>());
        var (attack, defend) = (avatar.StatsHandler.GetStat<AttackPower>()!, avatar.StatsHandler.GetStat<DefendPower>()!);
        Assert.Equal($"{attack.CurrentValue} {defend.CurrentValue}", Numbers(avatar));
        // The midfielder has to start with more than 3 attack: with exactly 3 the plate would show
        // a dash where the expected text has a 0.
        attack.CurrentValue -= 3;
        defend.CurrentValue = 0;
        avatar.VisualiseFootballerStats();
        Assert.Equal($"{attack.CurrentValue} -", Numbers(avatar));
        // One power left is enough to keep him on his feet; he counts as exhausted when both are
        // at zero.
        Assert.False(avatar.GetComponent<Rigward.AnimatorController>()!.IsExhausted);
        attack.CurrentValue = 0;
        avatar.VisualiseFootballerStats();
        Assert.Equal("- -", Numbers(avatar));
        Assert.True(avatar.GetComponent<Rigward.AnimatorController>()!.IsExhausted);
    }

    [Fact]
    public void AShotShowsThePowersThatDecideIt()
    {
        var tuning = new Tuning();
        var shooter = pitch.Place(4, MatchPitch.Any<Forward>());
        var shoot = shooter.StatsHandler.GetStat<ShootPower>()!.TotalValue;
        // Node 4 belongs to the forward line, where the full shoot power counts. From node 3, in
        // midfield, it is multiplied by LongShot and rounded.
        Assert.Equal(shoot, ShotPowers.StrengthOf(shooter));
        pitch.Field.RemoveFootballerFromNode(pitch.Nodes.IndexToNode(4)!);
        // The expected value comes from the first forward's power, so Any<Forward> has to give
        // equal shoot power on both calls. Math.Round takes halves to the even number: 12.5
        // becomes 12.
        Assert.Equal(Math.Round(shoot * tuning.LongShot), ShotPowers.StrengthOf(pitch.Place(3, MatchPitch.Any<Forward>())));

        var (keeper, defender) = (pitch.Place(0, MatchPitch.Any<GoalKeeper>()), pitch.Place(1, MatchPitch.Any<Defender>()));
        var block = keeper.StatsHandler.GetStat<BlockPower>()!.TotalValue;
        // A defender on node 1 lends the keeper a share of his Block figure, and the sum is
        // rounded as a whole. Once his DefendPower is used up he adds nothing, and the keeper's
        // own block is left.
        Assert.Equal(Math.Round(block + tuning.Cover * defender.Footballer.GetFootballerStat(1)!.Block), ShotPowers.ResistanceOf(keeper));
        defender.StatsHandler.GetStat<DefendPower>()!.CurrentValue = 0;
        Assert.Equal(block, ShotPowers.ResistanceOf(keeper));
    }

    [Fact]
    public void AStarWonWhileTheNextCardHangsOverHimIsKept()
    {
        var avatar = pitch.Place(3, MatchPitch.Any<MidFielder>());
        avatar.ShowAsMergeable();
        // The star is set while the preview of a merge is still showing. Ending the preview must
        // not put back the star count from before it.
        Assert.True(avatar.SetStars(1));
        avatar.ResetShowingAsMergeable();
        Assert.Equal(1, avatar.StatsHandler.Stars);
    }

    [Fact]
    public void AForeignLineColoursTheNumbersUntilHeIsHomeAgain()
    {
        // One and the same forward is used for all four placements, so his second stay on node 4
        // can differ from the first only by what came before.
        var forward = FootballerInfoFactory.CreateFootballerInfo(MatchPitch.Any<Forward>(), 1, 0);
        Color[] On(int node)
        {
            var avatar = pitch.Field.PlaceFootballerToNode(pitch.Nodes.IndexToNode(node)!, forward);
            // Half a second lets the colour change come to rest. The colours have to be read
            // before he is taken off, and the node is cleared for the next call.
            pitch.Run(0.5);
            var colors = Colors(avatar);
            pitch.Field.RemoveFootballerFromNode(pitch.Nodes.IndexToNode(node)!);
            return colors;
        }
        // Tuple elements are evaluated from left to right, so he stands in defence, then in
        // midfield, then twice at home. Another order would change what "back" and "home" see.
        var (defence, midfield, back, home) = (On(1), On(3), On(4), On(4));
        Assert.DoesNotContain(Color.White, defence);
        Assert.Equal(defence, midfield);
        // What he has won back shows once.
        Assert.DoesNotContain(back, color => color == Color.White || defence.Contains(color));
        Assert.All(home, color => Assert.Equal(Color.White, color));

        // Somebody was carried over him: he has only shown what he would be worth elsewhere.
        var (own, standing) = (pitch.Nodes.IndexToNode(4)!, pitch.Place(4, MatchPitch.Any<Forward>()));
        // He is shown with his powers on node 1 and then on his own node, without being placed
        // anew. Such a visit must not bring up the colour for powers won back, so his numbers end
        // white.
        standing.ShowPowersOn(pitch.Nodes.IndexToNode(1)!, own);
        standing.ShowPowersOn(own, own);
        pitch.Run(0.5);
        Assert.All(Colors(standing), color => Assert.Equal(Color.White, color));
    }

    [Fact]
    public void OnlyTheNumberThatCountsStaysBright()
    {
        // A forward in defence already has tinted numbers, so dimming is measured against the
        // colours he had before it and not against white.
        var avatar = pitch.Place(1, MatchPitch.Any<Forward>());
        pitch.Run(0.5);
        var (stats, usual) = (avatar.StatsViewHandler, Colors(avatar));
        stats.DimStat<DefendPower>();
        pitch.Run(0.5);
        // Attack stands at index 0 and defence at index 1: dimming DefendPower must leave the
        // first alone and change the second.
        Assert.Equal(usual[0], Colors(avatar)[0]);
        Assert.NotEqual(usual[1], Colors(avatar)[1]);
        Assert.True(avatar.Plate.IsShown);
        stats.StopDim();
        stats.DimStat<AttackPower>();
        // Dimming everything hides the whole plate, also when one number was dimmed before. A
        // single StopDim has to undo both and bring the plate back.
        stats.DimAllStats();
        Assert.False(avatar.Plate.IsShown);
        stats.StopDim();
        pitch.Run(0.5);
        Assert.Equal(usual, Colors(avatar));
        Assert.True(avatar.Plate.IsShown);
    }

    [Fact]
    public void WhicheverNumberCountsStandsInTheSamePlaceAlsoAfterTheyHaveChangedPlaces()
    {
        var stats = pitch.Place(1, MatchPitch.Any<Forward>()).StatsViewHandler;
        stats.ReverseStatOrder();
        stats.DimStat<AttackPower>();
        // With attack dimmed the number that counts is defence, at index 1; later it is attack, at
        // index 0. Both have to stand at the same X although the order was reversed first.
        var place = PlaceOf(stats.StatsViews[1]);
        stats.StopDim();
        stats.DimStat<DefendPower>();
        Assert.Equal(place, PlaceOf(stats.StatsViews[0]));

        // Either the view or its parent may have been moved, so both offsets are added: a parent
        // at 10 with a view at -10 stands at 0.
        static float PlaceOf(FootballerResourcedStatsView view) => ((RectTransform)view.Owner.Parent!.Transform).AnchoredPosition.X + view.RectTransform.AnchoredPosition.X;
    }

    [Fact]
    public void AStarShowsWhenItCouldBeWonAndWhenItIs()
    {
        var avatar = pitch.Place(3, MatchPitch.Any<MidFielder>(), stars: 1);
        int Stars() => avatar.Plate.Owner.GetComponentsInChildren<Image>().Count(image => image.Owner.Name.StartsWith("star-", StringComparison.Ordinal));
        avatar.ShowAsMergeable();
        // One star he has and one he could win make two. Ending the preview takes the second away
        // again.
        Assert.Equal(2, Stars());
        avatar.ResetShowingAsMergeable();
        Assert.Equal(1, Stars());
        // The new star count is set before the animation and the merge on the node, and the plate
        // has to show it after them.
        avatar.StatsHandler.SetStars(2);
        avatar.PlayMergeAnimation();
        pitch.Field.MergePuppetToNode(pitch.Nodes.IndexToNode(3)!);
        Assert.Equal(2, Stars());
        Assert.True(avatar.MergeVFX.Owner.Children[0].ActiveSelf);
        // The first child of the merge effect is switched on while the effect plays and must be
        // off again after a second and a half.
        pitch.Run(1.5);
        Assert.False(avatar.MergeVFX.Owner.Children[0].ActiveSelf);
        Assert.Empty(pitch.Errors);
    }

    [Fact]
    public void ATweakedColourComesBackOnlyAfterItsLastLoop()
    {
        var image = new SceneObject("badge").AddComponent<Image>();
        var tweaker = image.Owner.AddComponent<GraphicTweenColor>().With("toColor", Color.Black).With("enableDuration", 0.2f).With("disableDuration", 0.2f)
            .With("loopCount", 2).With("loopType", LoopType.Restart).With("sequenceDisable", true).With("ease", Ease.Linear);
        tweaker.Enable();
        // The way to black takes 0.2 seconds and is run twice, then the way back takes 0.2 more.
        // At 0.35 seconds red is about 0.25 in the second run, at 0.45 about 0.25 on the way back,
        // and by 0.75 it is white again. Had it come back after the first run, red would be about
        // 0.75 at 0.35 seconds and miss the range.
        pitch.Run(0.35);
        Assert.InRange(image.Color.R, 0.1f, 0.6f);
        pitch.Run(0.1);
        Assert.InRange(image.Color.R, 0.01f, 0.7f);
        pitch.Run(0.3);
        Assert.Equal(Color.White, image.Color);
    }
}
