using Engine;

namespace Game.Footballers;

/// <summary>The card of a keeper: all that he does is to block.</summary>
public sealed class GoalkeeperCardView : BaseFootballerCardView
{
    [Serialized] private Label blockPower = null!;

    protected override void CustomSetViewData() => blockPower.Text = Number(ViewData.FootballerCardStats.BlockPower);
}
