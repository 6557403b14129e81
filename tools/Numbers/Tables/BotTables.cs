/*
 * Holds the invented opponents and the settings for how they appear in each stadium, and turns
 * both lists into table rows. Ids and tiers are not written in the lists: Write takes them from
 * the position of each entry, so the order of the entries is part of the data.
 */
namespace Numbers.Tables;

/// <summary>Names, countries and pictures of the opponents whom the game invents.</summary>
public static class BotTables
{
    /// <summary>
    /// New people belong at the end, since an entry put in between shifts the ids of all that
    /// follow. The pictures run through 48 ids and then start again, so Aino shares ludo with Milla
    /// K. Ids such as ludo and pelle are also footballers' keys, which name their portraits, so a
    /// renamed key has to be changed here as well.
    /// </summary>
    private static readonly (string Name, string Country, string Picture)[] People =
    [
        ("Milla K", "FI", "ludo"), ("goatboots", "IE", "ivarok"), ("Tomasek", "PL", "pelle"), ("Ines_L", "CR", "ilvara"),
        ("RainyTuesday", "NL", "nimba"), ("Kofi.T", "CI", "jory"), ("Hanneke", "NL", "wendal"), ("nutmegged", "FR", "bendrik"),
        ("Big Ola", "NO", "kenzo"), ("Yuto88", "JP", "oskar"), ("LeftFootLena", "DE", "suvi"), ("Adaeze", "NG", "vesk"),
        ("Captain Crumb", "BE", "mateus"), ("Rasmus B", "DK", "anoush"), ("zwiebel", "AT", "aurelka"), ("Ottavia", "IT", "thorva"),
        ("SlowWinger", "IE", "velloro"), ("Matti_V", "FI", "bram"), ("Bojana", "BG", "ragna"), ("corner flag", "DE", "kofo"),
        ("Emeka O", "NG", "jabari"), ("Sunny Side", "PE", "sorcha"), ("Lilou", "FR", "mirka"), ("Andris", "LV", "petrik"),
        ("benchwarmer9", "SE", "gaspar"), ("Camila R", "CO", "ximela"), ("Niran", "TH", "duko"), ("Offside Olly", "IE", "amaro"),
        ("Ruta", "LT", "rustan"), ("MudOnMyKnees", "HU", "borz"), ("Petru", "RO", "corvane"), ("Anahit", "AM", "marlo"),
        ("Two Left Feet", "CH", "kaimana"), ("Gintare", "LT", "zuri"), ("Moussa D", "ML", "brakka"), ("keeperkat", "EE", "grumund"),
        ("Sindri", "IS", "olavo"), ("tiki takeaway", "JP", "toivo"), ("Eszter", "HU", "finnic"), ("Paperclip Pim", "NL", "etienko"),
        ("Ibou", "GN", "hadrik"), ("Wiktoria", "PL", "yumi"), ("TheLastSub", "UA", "samir"), ("Salome M", "CH", "ngozi"),
        ("Hot Tea FC", "YE", "quillan"), ("Beatrix", "AT", "tunde"), ("Nilo", "PE", "kwesa"), ("Puddle Jumper", "BE", "lindra"),
        ("Aino", "FI", "ludo"), ("Danylo", "UA", "ivarok"), ("socks_up", "DE", "pelle"), ("Chiara B", "IT", "ilvara"),
        ("Joostje", "NL", "nimba"), ("Extra Time Eva", "EE", "jory"), ("Kagiso", "BW", "wendal"), ("Dragos77", "RO", "bendrik"),
        ("Noor", "SL", "kenzo"), ("Half Time Orange", "CO", "oskar"), ("Svenja", "DE", "suvi"), ("Tapio", "FI", "vesk"),
        ("wall of wool", "IS", "mateus"), ("Mireille", "GA", "anoush"), ("Ruben C", "CR", "aurelka"), ("grassstain", "SE", "thorva"),
        ("Hoshi", "JP", "velloro"), ("Klara N", "SE", "bram"), ("Onyeka", "NG", "ragna"), ("Just One More", "DK", "kofo"),
        ("Blagoy", "BG", "jabari"), ("Tiago do Rio", "CO", "sorcha"), ("Maelle", "FR", "mirka"), ("Quiet Whistle", "LV", "petrik"),
    ];

    /// <summary>By stadium: how far a bot's trophies lie from the player's, and how many in a hundred look like guests.</summary>
    private static readonly (int TrophyChange, float Guests)[] Looks = [(15, 30), (20, 20), (25, 15), (30, 10), (35, 8), (40, 5), (50, 3)];

    public static void Write(TableWriter tables)
    {
        // Ids count from 0: Milla K gets 0 and goatboots 1.
        foreach (var (id, (name, country, picture)) in People.Index())
            tables.Add("BotProfiles", ("id", id), ("name", name), ("countryCode", country), ("pictureId", picture));
        // Stadiums count from 1, hence the shift: the entry (15, 30) goes to tier_01 and (50, 3)
        // to tier_07. The list needs one entry for each of MatchTables.Stadiums.
        foreach (var (index, (trophyChange, guests)) in Looks.Index())
            tables.Add("BotTierSettings", ("tierId", MatchTables.TierOf(index + 1)), ("botTrophyChange", trophyChange), ("guestBotChance", guests));
    }
}
