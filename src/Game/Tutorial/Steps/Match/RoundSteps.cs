/*
 * Puts scripted values into the running match: the events of the next round, its number, the score
 * and the player's energy. Each step writes once, synchronously, into a manager that must exist by
 * then. The steps for events and round number also cast to the FTUE types, so they work only in a
 * match that runs with those.
 */
using Engine;
using Foundation.Config;
using Game.Match.Modes;
using Game.Match.Server;
using Rules.Tables;

namespace Game.Tutorial;

/// <summary>Writes the next round, which also says who has its first touch.</summary>
public sealed class SetRoundEventsStep : InstantStep
{
    [Serialized] private IFTUEScriptedRoundEvents scriptedRoundEvent = null!;

    /// <summary>-1 when nobody has it.</summary>
    public int GetKickOffPlayer() => (int?)Array.Find(scriptedRoundEvent.GetRoundEvents(), each => each.KickoffEvent is not null)?.KickoffEvent.AttackerPlayerId ?? -1;

    protected override void Execute() =>
        ((FTUERoundEvaluationResponseHandler)Resolve<GameplayNetworkManager>().RoundResultResponseHandler).LastReceivedRoundEvents = scriptedRoundEvent.GetRoundEvents();
}

public sealed class SetRoundNumberStep : InstantStep
{
    [Serialized] private int roundNumber;

    protected override void Execute() => ((FTUEGameplay)GameplayManager.Instance!.ActiveGameplay!).SetCurrentRoundNumber(roundNumber);
}

public sealed class SetRoundScoreStep : InstantStep
{
    [Serialized] private int localScore, opponentScore;

    protected override void Execute() => ScoreManager.Instance!.OverrideScore(localScore, opponentScore);
}

public sealed class OverrideEnergyStep : InstantStep
{
    [Serialized] private int energy;

    /// <summary>
    /// Replaces the present energy, where AddEnergyStep adds to it.
    /// </summary>
    protected override void Execute() => EnergyManager.Instance!.PlayerEnergyHandler.SetEnergy(energy);
}

/// <summary>What the tables give a player for a round.</summary>
public sealed class AddEnergyStep : InstantStep
{
    [Serialized] private int round;

    protected override void Execute()
    {
        // The first row of the round counts. Without one the energy stays as it is, and the step
        // ends without an error.
        if (ConfigurationService.Get<RoundSettings>().Values.FirstOrDefault(row => row.Round == round) is { } settings)
            EnergyManager.Instance!.PlayerEnergyHandler.AddEnergy(settings.DeltaEnergy);
    }
}
