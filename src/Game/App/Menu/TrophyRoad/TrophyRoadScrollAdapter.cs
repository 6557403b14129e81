/*
 * Feeds the trophy road's milestones to a virtual list, highest first. Setup stores the data,
 * resets the items and scrolls to the current milestone; the list then calls the overrides to
 * size, create, reuse and fill rows. Rows come from two templates, one for stadiums and one for
 * rewards, and a row is reused only for its own kind. Each gets its neighbours too, for its piece
 * of the progress bar.
 */
using Engine;
using Foundation.Config;
using Game.Progression;

namespace Game.App;

/// <summary>The list of milestones. Only those in view have objects.</summary>
public sealed class TrophyRoadScrollAdapter : VirtualList<TrophyRoadScrollParams, TrophyRoadMilestoneViewHolder>
{
    private const float RewardLength = 400, StadiumLength = 1709, LongStadiumLength = 1948;
    private const int FootballersInARow = 5;

    private TrophyRoadData data = null!;
    private Action<uint> collectRewardCallback = null!;
    /// <summary>
    /// Counts in the reversed list, as do all indexes here.
    /// </summary>
    private int currentMilestoneIndex;

    private List<ITrophyRoadMilestone> Milestones => data.ReversedMilestones;

    public void Setup(TrophyRoadData data, int currentMilestoneIndex, Action<uint> collectRewardCallback)
    {
        (this.data, this.currentMilestoneIndex, this.collectRewardCallback) = (data, currentMilestoneIndex, collectRewardCallback);
        // The fields above must be set first, since sizes and templates are chosen from the data.
        ResetItems(Milestones.Count);
        // Brings the middle of the milestone to the middle of the view.
        ScrollTo(currentMilestoneIndex, viewPart: 0.5f, itemPart: 0.5f);
    }

    protected override TrophyRoadMilestoneViewHolder CreateHolder(int index)
    {
        var holder = new TrophyRoadMilestoneViewHolder();
        holder.Create(IsStadium(index) ? Parameters.StadiumNode : Parameters.RewardNode, Content!, index);
        Captions.Localize(holder.Root.Owner);
        return holder;
    }

    protected override void UpdateHolder(TrophyRoadMilestoneViewHolder holder)
    {
        var index = holder.ItemIndex;
        // In the reversed list index + 1 is the lower neighbour and index - 1 the higher. The
        // lowest milestone has no previous one and the topmost no next. Only the current milestone
        // can be unlocking, and only when a new stadium has been reached.
        holder.TrophyRoadMilestoneView.Setup(new TrophyRoadMilestoneViewModel(
            Milestones[index], Milestones.ElementAtOrDefault(index + 1), index > 0 ? Milestones[index - 1] : null, data.Points, collectRewardCallback,
            index == currentMilestoneIndex && data.NewStadiumMilestone));
    }

    /// <summary>
    /// A reward's view cannot show a stadium, nor the other way round: their Setup casts would
    /// fail.
    /// </summary>
    protected override bool MayReuse(TrophyRoadMilestoneViewHolder holder, int index) => holder.TrophyRoadMilestoneView is TrophyRoadStadiumMilestoneView == IsStadium(index);

    protected override void CollectItemSizes(ListChange change, int count, int index, ItemSizes sizes)
    {
        for (var i = 0; i < count; i++) sizes[i] = LengthOf(i);
    }

    private bool IsStadium(int index) => Milestones[index] is TrophyRoadStadiumMilestone;

    /// <summary>
    /// Five footballers fit the shorter stadium; a sixth needs another row of cards and the longer
    /// one. The limit must match CardsInARow in the stadium's view.
    /// </summary>
    private float LengthOf(int index) => Milestones[index] is not TrophyRoadStadiumMilestone stadium ? RewardLength
        : stadium.FootballersIds.Count > FootballersInARow ? LongStadiumLength : StadiumLength;
}

[Serialized]
public sealed class TrophyRoadScrollParams : ListParameters
{
    [Serialized] public Template RewardNode { get; set; } = null!;
    [Serialized] public Template StadiumNode { get; set; } = null!;
}

public sealed class TrophyRoadMilestoneViewHolder : ItemHolder
{
    public ITrophyRoadMilestoneView TrophyRoadMilestoneView { get; private set; } = null!;

    /// <summary>
    /// Found once per created row; the template's root must carry the view.
    /// </summary>
    protected override void CollectViews() => TrophyRoadMilestoneView = Root.Owner.GetComponent<ITrophyRoadMilestoneView>()!;
}

/// <param name="PreviousMilestoneData">The next lower one.</param>
/// <param name="NextMilestoneData">The next higher one.</param>
/// <param name="IsUnlocking">The player has just reached it.</param>
public sealed record TrophyRoadMilestoneViewModel(
    ITrophyRoadMilestone MilestoneData, ITrophyRoadMilestone? PreviousMilestoneData, ITrophyRoadMilestone? NextMilestoneData, uint Points, Action<uint> CollectRewardCallback, bool IsUnlocking);

public interface ITrophyRoadMilestoneView
{
    void Setup(TrophyRoadMilestoneViewModel viewModel);
}
