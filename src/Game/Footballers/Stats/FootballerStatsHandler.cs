using Rules.Footballers;

namespace Game.Footballers;

/// <summary>The stats of one footballer in a match, at one level.</summary>
public abstract class FootballerStatsHandler : IDebuffApplier
{
    private const string SetStarStatSource = "SetStars";

    private readonly Star star;
    private readonly Level level;
    private readonly Stat[] stats;

    protected FootballerStatsHandler(int maxStars, int level, params Stat[] powers)
    {
        (star, this.level) = (new Star(maxStars), new Level(level));
        stats = [star, this.level, .. powers];
    }

    public int Stars => (int)star.TotalValue;

    public int Level => (int)level.TotalValue;

    /// <summary>Null when the position has no such stat: keepers only block, and only they do.</summary>
    public T? GetStat<T>() where T : Stat
    {
        foreach (var stat in stats)
            if (stat is T found) return found;
        return null;
    }

    /// <summary>What is spent in duels.</summary>
    public ResourcedStat[] GetAllResourcedStats() => [.. stats.OfType<ResourcedStat>()];

    public bool IsAtMaxStar() => Stars == (int)star.MaxCap;

    /// <returns>False when nothing changes.</returns>
    public bool SetStars(int numberOfStars)
    {
        var missing = Math.Max(numberOfStars, 0) - Stars;
        return missing != 0 && AddStars(missing, SetStarStatSource);
    }

    /// <param name="source">Whoever may take the star back.</param>
    /// <returns>False when he has all stars.</returns>
    public bool UpgradeToNextStar(object source) => AddStars(1, source);

    /// <summary>Takes back what the source has added.</summary>
    public void DowngradeToPreviousStar(object source)
    {
        if (Stars == 0) return;
        star.RemoveModifiersBySource(source);
        ApplyStars();
    }

    /// <summary>Fills up what duels have spent.</summary>
    public abstract void CleanConflictStats();

    public abstract void ApplyDebuff(FootballerData footballerData, INode node);

    /// <summary>Brings the powers in line with the stars.</summary>
    protected abstract void ApplyStars();

    private bool AddStars(int count, object source)
    {
        if (IsAtMaxStar()) return false;
        star.AddModifier(new StatModifier(count, ModifierType.ScaledFlat, source));
        ApplyStars();
        return true;
    }
}
