using Engine;
using Foundation.Economy;
using Foundation.Net;

namespace Game.Progression;

/// <summary>One step of a prize road and its prize.</summary>
public sealed class PrizeRoadTierState
{
    /// <summary>From 1.</summary>
    public uint Tier { get; init; }

    public bool IsClaimed { get; internal set; }

    /// <summary>What it takes, counted from the beginning of the road.</summary>
    public int MaxPoints { get; init; }

    public required IPrizeRoadReward PrizeRoadReward { get; init; }
}

/// <summary>A prize road as last heard from the server. The current tier is the first one whose prize is not claimed; points alone never change it.</summary>
public sealed class PrizeRoadState
{
    private readonly ServerTimestampConverter serverTimestampConverter;
    private readonly PrizeRoadResetScheduler prizeRoadResetScheduler;
    private int currentTierIndex;

    /// <param name="serverTimestampConverter">Knows the server's clock.</param>
    /// <param name="prizeRoadTiers">In order. Null when only the points are known yet.</param>
    public PrizeRoadState(ServerTimestampConverter serverTimestampConverter, PrizeRoadTierState[]? prizeRoadTiers)
    {
        this.serverTimestampConverter = serverTimestampConverter;
        PrizeRoadTiers = prizeRoadTiers ?? [];
        prizeRoadResetScheduler = new PrizeRoadResetScheduler(PrizeRoadFinish);
        SetCurrentTier();
    }

    /// <summary>The road has to be fetched anew.</summary>
    public event Action? OnPrizeRoadFinish;

    /// <summary>All that were ever won on this road.</summary>
    public uint CurrentPoints { get; internal set; }

    public required string PrizeRoadId { get; init; }

    /// <summary>The road's name in reports.</summary>
    public string AnalyticsId { get; init; } = "";

    public bool NeedsRefresh { get; internal set; }

    /// <summary>When the road changes, in Unix seconds of the server.</summary>
    public ulong StarTimestamp { get; init; }

    /// <summary>Empty when only the points are known yet.</summary>
    public PrizeRoadTierState[] PrizeRoadTiers { get; }

    /// <summary>Points won since the last tier.</summary>
    public int CurrentTierDeltaPoints => (int)CurrentPoints - PointsBeforeTier;

    /// <summary>Points that lead from the last tier to this one.</summary>
    public int CurrentTierDeltaMaxPoints => GetTierMaxPoints() - PointsBeforeTier;

    /// <summary>Null when only the points are known yet.</summary>
    public IProductPropertyValue? NextPrize => (GetCurrentTierState()?.PrizeRoadReward as FootballerPrizeRoadReward)?.Prize;

    private int PointsBeforeTier => currentTierIndex == 0 ? 0 : PrizeRoadTiers[currentTierIndex - 1].MaxPoints;

    /// <summary>The last one when all are claimed; null without tiers.</summary>
    public PrizeRoadTierState? GetCurrentTierState() => PrizeRoadTiers.ElementAtOrDefault(currentTierIndex);

    public int GetTierMaxPoints() => GetCurrentTierState()?.MaxPoints ?? 0;

    public bool IsPrizeRoadCompleted() => GetCurrentTierState() is { IsClaimed: true };

    public bool IsReadyToCollect() => GetCurrentTierState() is { IsClaimed: false } tier && CurrentPoints >= tier.MaxPoints;

    public void SetCurrentTier()
    {
        var open = Array.FindIndex(PrizeRoadTiers, tier => !tier.IsClaimed);
        currentTierIndex = open >= 0 ? open : Math.Max(0, PrizeRoadTiers.Length - 1);
    }

    public double GetTimeLeftInSeconds() => serverTimestampConverter.ConvertServerTimestampToTimeLeft(StarTimestamp);

    /// <summary>What is known of the road no longer counts: whoever asks for it next has it fetched.</summary>
    public void PrizeRoadFinish()
    {
        NeedsRefresh = true;
        OnPrizeRoadFinish?.Invoke();
    }

    internal void StartCountdown() => prizeRoadResetScheduler.Schedule(GetTimeLeftInSeconds()).Forget();
}
