using Engine;

namespace Game.Packs;

/// <summary>Shows one reward.</summary>
public abstract class GachaCardRewardView : Component
{
    /// <summary>Ignores what another kind of view is for.</summary>
    public abstract void SetViewData(IGachaCardData cardData);
}
