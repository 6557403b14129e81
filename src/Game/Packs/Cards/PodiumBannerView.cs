using Engine;
using Game.Footballers;

namespace Game.Packs;

/// <summary>A cloth that hangs in the stadium for a new footballer: his flag, and his strength in attack, or in goal.</summary>
public sealed class PodiumBannerView : Component
{
    [Serialized] private Image flag = null!, sign = null!;
    [Serialized] private Label shootPower = null!;
    [Serialized] private Picture attack = null!, block = null!;

    public void SetViewData(FootballerGachaCardData card)
    {
        var data = card.FootballerData.GetViewData();
        flag.Picture = data.Flag;
        var isGoalkeeper = card.FootballerData.Footballer is GoalKeeper;
        sign.Picture = isGoalkeeper ? block : attack;
        shootPower.Text = GachaFootballer3DCardView.Number(isGoalkeeper ? data.FootballerCardStats.BlockPower : data.FootballerCardStats.OffensivePower);
    }
}
