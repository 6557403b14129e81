/*
 * Tests the rules of an Account against the real tables and economy.json: pay for matches, trades,
 * packs, the two reward roads, daily gifts and storage. Most tests bring the state to an edge by
 * writing to account.State, call one or two methods with a time of their own choosing, and check
 * the result and what is left in the wallet. No test waits for a clock, as times are passed in,
 * counted from Start. Many expected numbers stand in the tables, so changed content can fail a
 * test here.
 */
using Rules;
using Rules.Configuration;
using Rules.Economy;
using Rules.Tables;

namespace Rules.Tests;

public class EconomyTests
{
    /// <summary>
    /// Shared by the tests of this class, so none may change it. Whoever needs other tables loads
    /// them anew, as ARoadThatIsNotToBeginAgainStaysFinished does.
    /// </summary>
    private static readonly EconomyData Data = new(Content.Tables, EconomyNumbers.Load(Path.Combine(Content.Folder, "server", "economy.json")));
    /// <summary>
    /// Eight in the morning UTC: the tests of the daily gift count their hours to midnight from
    /// here.
    /// </summary>
    private static readonly DateTimeOffset Start = new(2026, 5, 1, 8, 0, 0, TimeSpan.Zero);

    /// <summary>
    /// xUnit creates the class anew for each test, so each one begins with a fresh account.
    /// </summary>
    private readonly Account account = Account.Create(Data, new Dice(1), Start);

    private long Coins => account["coin", "amount"];

    [Fact]
    public void MatchesPayOutOfThePointsBank()
    {
        var full = account.FinishMatch(MatchResult.Won, Start);
        // What the match pays in points leaves the bank and arrives on the prize road, so the two
        // together stay at MaxPoints.
        Assert.Equal((Data.Bank.MaxPoints - full.Points, full.Points), (account.State.BankPoints, account.State.PrizeRoadPoints));
        var refill = Start.AddMinutes(Data.Numbers.BankRefillMinutes);
        Assert.Equal(refill, account.NextBankRefill);

        account.State.BankPoints = 0;
        // One tick before the refill the bank is still empty: coins, trophies and points shrink,
        // but experience does not depend on the bank.
        var less = account.FinishMatch(MatchResult.Won, refill.AddTicks(-1));
        Assert.True(less.Coins < full.Coins && less.Trophies < full.Trophies && less.Points < full.Points, $"{less} is not less than {full}.");
        Assert.Equal(full.Experience, less.Experience);

        // At the very moment of the refill one portion arrives. After nine days the bank stops at
        // its maximum, and no further refill is due.
        account.RefillBank(refill);
        Assert.Equal(Data.Bank.ReplenishAmount, account.State.BankPoints);
        account.RefillBank(Start.AddDays(9));
        Assert.Equal((Data.Bank.MaxPoints, null), (account.State.BankPoints, account.NextBankRefill));
    }

    [Fact]
    public void VictoriesOpenRewardsAndBringThePackOfTheNextLevel()
    {
        account.FinishMatch(MatchResult.Won, Start);
        // A single victory brings enough trophies for the milestones at 10 and 25.
        Assert.Equal([10, 25], account.OpenMilestones.Select(milestone => milestone.Points));
        while (account.State.Level == 1) account.FinishMatch(MatchResult.Won, Start);
        Assert.Equal(1, account["pack_level", "amount"]);
    }

    [Fact]
    public void WhoHasPlayedForLongGetsFootballersWhoAreNewInTheGame()
    {
        // Makes the account look as if it came from before this footballer. SignIn has to put the
        // entry back, as the test then writes a card into it.
        account.State.Wallet.Remove("marlo");
        account.SignIn(Start);
        account.State.Wallet["marlo"]["cards"] = 1;
        Assert.Equal(TradeOutcome.Done, account.Perform(EconomyData.UnlockOf("marlo")));
    }

    [Fact]
    public void NoDefeatTakesBackAStadium()
    {
        // One trophy above the threshold of the third stadium: the first defeat takes that one,
        // the second finds him on the threshold and takes nothing.
        account.State.Trophies = Data.Stadiums[2].Trophies + 1;
        Assert.Equal([-1, 0], Enumerable.Range(0, 2).Select(_ => account.FinishMatch(MatchResult.Lost, Start).Trophies));
        // Beginners lose nothing at all.
        account.State.Trophies = Data.Stadiums[1].Trophies - 1;
        Assert.Equal(0, account.FinishMatch(MatchResult.Lost, Start).Trophies);
    }

    [Fact]
    public void TransactionsTakeAndGrantOnlyWhatTheyMay()
    {
        // Clears away what creating the account has noted, so that the later checks see only the
        // changes of these trades.
        account.TakeChanges();
        var coins = Coins;
        Assert.Equal(TradeOutcome.UnknownTransaction, account.Perform("nothing"));
        Assert.Equal(TradeOutcome.InsufficientFunds, account.Perform("bag_of_coins"));
        Assert.Equal(TradeOutcome.ConditionFailed, account.Perform("ludo_upgrade_level_3"));
        Assert.Equal(TradeOutcome.InsufficientFunds, account.Perform("kickoff_bundle"));
        // Four refusals, for different reasons, have left no trace in the wallet.
        Assert.Empty(account.TakeChanges());

        // The same bundle that was refused for lack of funds goes through once it counts as paid,
        // but only one time.
        Assert.Equal(TradeOutcome.Done, account.Perform("kickoff_bundle", isPaid: true));
        Assert.Equal(TradeOutcome.LimitReached, account.Perform("kickoff_bundle", isPaid: true));
        // A change carries both the amount added and the new balance. Taking the changes empties
        // the list, so the second call finds none.
        Assert.Contains(new WalletChange("coin", "amount", 2500, coins + 2500), account.TakeChanges());
        Assert.Empty(account.TakeChanges());
    }

    /// <summary>Players may ask for every transaction of the tables, whatever the shop shows.</summary>
    [Fact]
    public void NobodyGetsAnythingWithoutEndByAsking()
    {
        foreach (var name in Content.Tables.Get<Rules.Wyx.Transactions>().Keys)
        {
            // A new account for each name, so that the gains of one transaction do not pay for the
            // next.
            var asking = Account.Create(Data, new Dice(1), Start);
            // Nineteen successes in a row are allowed; the twentieth fails the test.
            var times = 0;
            while (asking.Perform(name) == TradeOutcome.Done) Assert.True(++times < 20, $"\"{name}\" gives without end.");
        }
    }

    [Fact]
    public void PacksOfAStadiumAreSoldToWhoeverHasReachedIt()
    {
        // Plenty of coins, so that the refusal of the second pack can only come from its condition
        // and not from its price.
        account.State.Wallet["coin"]["amount"] = 10_000;
        Assert.Equal(TradeOutcome.Done, account.Perform("street_pack_1"));
        Assert.Equal(TradeOutcome.ConditionFailed, account.Perform("street_pack_2"));
        // The condition looks at the best trophies ever reached; the current ones stay as they
        // were.
        account.State.BestTrophies = Data.Stadiums[1].Trophies;
        Assert.Equal(TradeOutcome.Done, account.Perform("street_pack_2"));
    }

    [Fact]
    public void AClockThatWasOnceAheadStopsNothing()
    {
        var ahead = Start.AddYears(1);
        account.SignIn(ahead);
        account.FinishMatch(MatchResult.Won, ahead);
        Assert.Equal(TradeOutcome.Done, account.Perform("daily_gift"));
        // Back from a year ahead, the player gets his gift again at once and need not wait until
        // the year is over.
        account.SignIn(Start);
        Assert.Equal(TradeOutcome.Done, account.Perform("daily_gift"));
        // The first call meets a refill time that lies a year ahead; six hours later the bank must
        // have filled up all the same.
        account.RefillBank(Start);
        account.RefillBank(Start.AddHours(6));
        Assert.Equal(60, account.State.BankPoints);
    }

    [Fact]
    public void TheFirstPackMakesAnUpgradePossible()
    {
        // These two rewards together leave exactly one such pack in the wallet: the second attempt
        // to open one gives null.
        account.Perform("ftue_match02_reward");
        account.ClaimPrize(1);
        var content = account.OpenPack("pack_boot_tier_01");
        Assert.Null(account.OpenPack("pack_boot_tier_01"));
        Assert.Equal(Data.Packs.FirstPack, content!.Cards.Select(cards => cards.Footballer));
        var experience = account.State.Experience;
        // Contains stops at the first footballer whose upgrade succeeds, so just one upgrade is
        // made, and it is worth 10 experience.
        Assert.Contains(Data.Packs.FirstPack, footballer => account.Upgrade(footballer) == TradeOutcome.Done);
        Assert.Equal(experience + 10, account.State.Experience);
    }

    [Fact]
    public void PacksHoldWhatIsCertainAndChangeWhatNobodyNeeds()
    {
        // Counts the first pack as opened, so that its fixed cards do not come here.
        account.State.PacksOpened = 1;
        account.State.BestTrophies = 10_000;
        for (var i = 0; i < 300; i++)
        {
            // Replaces the whole entry, so that each round has exactly one pack to open.
            account.State.Wallet["star_pack_7"] = new() { ["amount"] = 1 };
            var content = account.OpenPack("star_pack_7")!;
            Assert.Contains(content.Cards, cards => Data.Packs.Footballers[cards.Footballer].Rarity == "legendary");
            // The number of cards stays at 1000 even when some footballers need no more and their
            // cards are changed into others.
            Assert.Equal(1000, content.Cards.Sum(cards => cards.Count));
            account.State.Wallet["legend_card"] = new() { ["amount"] = 1 };
            Assert.Equal(1, Assert.Single(account.OpenPack("legend_card")!.Cards).Count);
        }
        var pelle = Data.Packs.Footballers["pelle"];
        // Adds up the cards for each upgrade from level 2 to the highest: with a highest level of
        // 10, Range(2, 9) gives 2 to 10. After 300 rounds he must hold exactly that many and not
        // one more.
        var needed = Enumerable.Range(2, pelle.HighestLevel - 1)
            .Sum(level => Data.FindTrade(EconomyData.UpgradeOf("pelle", level))!.Cost.First(value => value.Property == "cards").Value);
        Assert.Equal(needed, account["pelle", "cards"]);
    }

    [Fact]
    public void RoadsPayEachRewardOnce()
    {
        account.State.BestTrophies = 30;
        Assert.Equal([10, 25], account.OpenMilestones.Select(milestone => milestone.Points));
        // With 30 trophies the milestone at 35 is out of reach. The one at 25 pays once, and its
        // 20 points go to the prize road.
        Assert.Null(account.ClaimMilestone(35));
        Assert.Equal("trophy_boots_20", account.ClaimMilestone(25));
        Assert.Null(account.ClaimMilestone(25));
        Assert.Equal(20, account.State.PrizeRoadPoints);

        account.State.PrizeRoadPoints = Data.PrizeRoad[^1].NeededPoints + 7;
        // Claiming changes which prizes are open, hence the copy by ToArray.
        foreach (var prize in account.OpenPrizes.ToArray()) Assert.NotNull(account.ClaimPrize(prize.TierId));
        Assert.Null(account.ClaimPrize(1));
        account.RestartPrizeRoad();
        // Starting again takes off what the last prize needs and keeps the rest: if that were 500,
        // 507 points would leave 7.
        Assert.Equal((7, 0), (account.State.PrizeRoadPoints, account.State.ClaimedPrizes.Count));

        // He had claimed them when they cost less.
        account.State.ClaimedPrizes.UnionWith(Data.PrizeRoad.Select(prize => prize.TierId));
        account.RestartPrizeRoad();
        // Only 7 points are there, fewer than the road needs now. The rest stops at zero and does
        // not become negative.
        Assert.Equal(0, account.State.PrizeRoadPoints);
    }

    [Fact]
    public void ARoadThatIsNotToBeginAgainStaysFinished()
    {
        // Tables of its own, because ReplaceValue changes them in place and the shared ones would
        // spoil other tests.
        var tables = new TableFolder(Path.Combine(Content.Folder, "Configurations"));
        ITable settings = tables.Get<PrizeRoadSettings>();
        settings.ReplaceValue(account.PrizeRoadId, "reset_on_claim", false);
        var other = Account.Create(new EconomyData(tables, Data.Numbers), new Dice(1), Start);
        other.State.ClaimedPrizes.UnionWith(Data.PrizeRoad.Select(prize => prize.TierId));
        // All prizes are claimed, which elsewhere lets the road begin again; here the setting
        // alone forbids it.
        Assert.False(other.RestartPrizeRoad());
    }

    [Fact]
    public void ANewDayBringsOneGift()
    {
        Assert.Equal(TradeOutcome.Done, account.Perform("daily_gift"));
        // Fifteen hours after Start it is 23:00 on the same day, so there is no new ticket. Hour
        // 16 is midnight and brings one; hour 40 is the next midnight, but an unused ticket does
        // not become two.
        account.SignIn(Start.AddHours(15));
        Assert.Equal(TradeOutcome.InsufficientFunds, account.Perform("daily_gift"));
        account.SignIn(Start.AddHours(16));
        account.SignIn(Start.AddHours(40));
        Assert.Equal(1, account["gift_ticket", "amount"]);

        // Somebody sets the clock back over midnight.
        Assert.Equal(TradeOutcome.Done, account.Perform("daily_gift"));
        // Back to 23:00 and over the same midnight again: that day has already given its ticket.
        account.SignIn(Start.AddHours(39));
        account.SignIn(Start.AddHours(40));
        Assert.Equal(TradeOutcome.InsufficientFunds, account.Perform("daily_gift"));
    }

    [Fact]
    public void AnAccountSurvivesStorage()
    {
        // A finished match first, so that the state holds more than its starting values.
        account.FinishMatch(MatchResult.Won, Start);
        var text = System.Text.Json.JsonSerializer.Serialize(account.State);
        // Comparing the two texts finds any stored value that is lost or altered on the way back.
        Assert.Equal(text, System.Text.Json.JsonSerializer.Serialize(System.Text.Json.JsonSerializer.Deserialize<AccountState>(text)));
    }
}
