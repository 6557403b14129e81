namespace Numbers.Tables;

/// <summary>What a new player owns, and what the tutorial pays.</summary>
public static class StartTables
{
    private const int Coins = 100, Cash = 20, TutorialCoins = 50;

    public static void Write(TableWriter tables, WalletWriter wallet, IReadOnlyList<Footballer> squad, IReadOnlyList<Footballer> firstDeck)
    {
        wallet.Bundle("Tier1WinBundle", $"coin.amount={TutorialCoins}");
        wallet.Transaction("ftue_match02_reward", "Tier1WinBundle", limit: 1);
        // Conditions fail on a value that the wallet lacks, so every account holds all of them, most at 0.
        wallet.Bundle("ensure_wallet", "coin.amount=0 cash.amount=0 gift_ticket.amount=0 "
            + string.Join(' ', squad.Select(footballer => $"{footballer.Key}.level=0 {footballer.Key}.cards=0")));
        wallet.Bundle("starting_wallet", $"coin.amount={Coins} cash.amount={Cash} gift_ticket.amount=1 "
            + string.Join(' ', firstDeck.Select(footballer => $"{footballer.Key}.level=1")));
        tables.Add("wyx.settings", ("ensure_wallet", "ensure_wallet"), ("name", "wallet"), ("starting_wallet", "starting_wallet"));
    }
}
