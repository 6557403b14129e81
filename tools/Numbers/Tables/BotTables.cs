namespace Numbers.Tables;

/// <summary>Names, countries and pictures of the opponents whom the game invents.</summary>
public static class BotTables
{
    private static readonly (string Name, string Country)[] People =
    [
        ("Milla K", "FI"), ("goatboots", "IE"), ("Tomasek", "PL"), ("Ines_L", "CR"), ("RainyTuesday", "NL"), ("Kofi.T", "CI"),
        ("Hanneke", "NL"), ("nutmegged", "FR"), ("Big Ola", "NO"), ("Yuto88", "JP"), ("LeftFootLena", "DE"), ("Adaeze", "NG"),
        ("Captain Crumb", "BE"), ("Rasmus B", "DK"), ("zwiebel", "AT"), ("Ottavia", "IT"), ("SlowWinger", "IE"), ("Matti_V", "FI"),
        ("Bojana", "BG"), ("corner flag", "DE"), ("Emeka O", "NG"), ("Sunny Side", "PE"), ("Lilou", "FR"), ("Andris", "LV"),
        ("benchwarmer9", "SE"), ("Camila R", "CO"), ("Niran", "TH"), ("Offside Olly", "IE"), ("Ruta", "LT"), ("MudOnMyKnees", "HU"),
        ("Petru", "RO"), ("Anahit", "AM"), ("Two Left Feet", "CH"), ("Gintare", "LT"), ("Moussa D", "ML"), ("keeperkat", "EE"),
        ("Sindri", "IS"), ("tiki takeaway", "JP"), ("Eszter", "HU"), ("Paperclip Pim", "NL"), ("Ibou", "GN"), ("Wiktoria", "PL"),
        ("TheLastSub", "UA"), ("Salome M", "CH"), ("Hot Tea FC", "YE"), ("Beatrix", "AT"), ("Nilo", "PE"), ("Puddle Jumper", "BE"),
        ("Aino", "FI"), ("Danylo", "UA"), ("socks_up", "DE"), ("Chiara B", "IT"), ("Joostje", "NL"), ("Extra Time Eva", "EE"),
        ("Kagiso", "BW"), ("Dragos77", "RO"), ("Noor", "SL"), ("Half Time Orange", "CO"), ("Svenja", "DE"), ("Tapio", "FI"),
        ("wall of wool", "IS"), ("Mireille", "GA"), ("Ruben C", "CR"), ("grassstain", "SE"), ("Hoshi", "JP"), ("Klara N", "SE"),
        ("Onyeka", "NG"), ("Just One More", "DK"), ("Blagoy", "BG"), ("Tiago do Rio", "CO"), ("Maelle", "FR"), ("Quiet Whistle", "LV"),
    ];

    /// <summary>By stadium: how far a bot's trophies lie from the player's, and how many in a hundred look like guests.</summary>
    private static readonly (int TrophyChange, float Guests)[] Looks = [(15, 30), (20, 20), (25, 15), (30, 10), (35, 8), (40, 5), (50, 3)];

    public static void Write(TableWriter tables, IReadOnlyList<Footballer> squad)
    {
        // 17 shares no divisor with the size of the squad: neighbours look apart.
        foreach (var (id, (name, country)) in People.Index())
            tables.Add("BotProfiles", ("id", id), ("name", name), ("countryCode", country), ("pictureId", squad[id * 17 % squad.Count].Key));
        foreach (var (index, (trophyChange, guests)) in Looks.Index())
            tables.Add("BotTierSettings", ("tierId", MatchTables.TierOf(index + 1)), ("botTrophyChange", trophyChange), ("guestBotChance", guests));
    }
}
