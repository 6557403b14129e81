/*
 * Pays for a finished match and keeps the points bank and the player's level. FinishMatch scales
 * the pay by stadium, takes points from the bank, then writes coins, trophies, points and
 * experience into the account's state. The bank refills only when RefillBank is called, by the
 * time passed since BankRefilledAt.
 */
namespace Rules.Economy;

public enum MatchResult
{
    Lost,
    Drawn,
    Won,
}

/// <summary>What a match paid, after all rules.</summary>
public readonly record struct MatchReward(int Coins, int Trophies, int Points, int Experience);

public sealed partial class Account
{
    /// <summary>When the points bank gets its next points; null while it is full.</summary>
    public DateTimeOffset? NextBankRefill =>
        state.BankPoints < data.Bank.MaxPoints ? state.BankRefilledAt.AddMinutes(data.Numbers.BankRefillMinutes) : null;

    public MatchReward FinishMatch(MatchResult result, DateTimeOffset now)
    {
        var numbers = data.Numbers.Match;
        var pay = result switch
        {
            MatchResult.Won => numbers.Win,
            MatchResult.Drawn => numbers.Draw,
            _ => numbers.Loss,
        };
        var stadium = data.StadiumAt(state.Trophies);
        // Whole percent, fraction dropped: 50 coins at 5 percent per stadium in stadium 3 give 50
        // * 115 / 100 = 57.
        var coins = pay.Coins * (100 + numbers.CoinsPerStadiumPercent * stadium) / 100;
        var trophies = pay.Trophies;
        if (result == MatchResult.Lost) trophies -= Math.Min(numbers.TrophiesLostAtMost, numbers.TrophiesLostPerStadium * stadium);
        var points = TakeFromBank(pay.Points, now);
        if (points == 0)
        {
            coins = coins * numbers.EmptyBankCoinsPercent / 100;
            trophies = trophies * numbers.EmptyBankTrophiesPercent / 100;
        }
        // Comes after the test for an empty bank, which it would otherwise hide. These least
        // points are not taken from the bank.
        points = Math.Max(points, pay.LeastPoints);
        // A loss cannot take the total below the stadium's own trophies: with 410 in a stadium of
        // 400, -20 becomes -10.
        trophies = Math.Max(trophies, data.Stadiums[stadium].Trophies - state.Trophies);

        Change(EconomyData.Coin, EconomyData.Amount, coins);
        state.PrizeRoadPoints += points;
        state.Trophies += trophies;
        state.BestTrophies = Math.Max(state.BestTrophies, state.Trophies);
        Learn(pay.Experience);
        return new MatchReward(coins, trophies, points, pay.Experience);
    }

    public void RefillBank(DateTimeOffset now)
    {
        var refill = TimeSpan.FromMinutes(data.Numbers.BankRefillMinutes);
        // A time in the future, left by a clock since set back, would hold up refills until then.
        if (state.BankRefilledAt > now) state.BankRefilledAt = now;
        var times = (int)((now - state.BankRefilledAt) / refill);
        if (times <= 0 || state.BankPoints == data.Bank.MaxPoints) return;
        // Moves by whole intervals to keep the remainder: after 150 minutes at 60 each, two
        // refills count and 30 minutes remain.
        state.BankRefilledAt += times * refill;
        // Multiplied as long, since a long absence could overflow an int before the cap applies.
        state.BankPoints = (int)Math.Min(data.Bank.MaxPoints, state.BankPoints + (long)times * data.Bank.ReplenishAmount);
    }

    /// <returns>What the bank could pay.</returns>
    private int TakeFromBank(int points, DateTimeOffset now)
    {
        RefillBank(now);
        points = Math.Min(points, state.BankPoints);
        // The clock of the refill starts with the first point that a full bank pays.
        if (state.BankPoints == data.Bank.MaxPoints && points > 0) state.BankRefilledAt = now;
        state.BankPoints -= points;
        return points;
    }

    /// <summary>Each new level pays its reward; the last one needs no experience.</summary>
    private void Learn(int experience)
    {
        state.Experience += experience;
        // One gain can pass several levels: 130 experience against 50 and then 60 pays two rewards
        // and leaves 20.
        while (data.Levels[state.Level].RequiredXp is > 0 and var required && state.Experience >= required)
        {
            state.Experience -= required;
            Perform(data.Levels[state.Level].Reward, isServerTriggered: true);
            state.Level++;
        }
    }
}
