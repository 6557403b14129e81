using Engine;
using Foundation.Config;
using Foundation.Core;
using Rules.Tables;

namespace Game.Match.Board;

/// <summary>Leads to the stadium of the match that is played.</summary>
public sealed class StadiumManager : SingletonBehaviour<StadiumManager>
{
    private Stadium? stadium;

    /// <summary>The last one that was loaded; null once it is gone.</summary>
    public Stadium? Stadium { get => stadium.Exists() ? stadium : null; set => stadium = value; }

    public void SetActiveStadium(Stadium activeStadium) => Stadium = activeStadium;

    /// <summary>The first tier that is played there.</summary>
    public TierInfoEntity? GetTierInfoEntityFromStadiumSceneName(string sceneName) =>
        ConfigurationService.Get<TierInfo>().Values.FirstOrDefault(tier => tier.StadiumSceneName == sceneName);
}
