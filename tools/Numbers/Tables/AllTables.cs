/*
 * Passes one TableWriter, and a WalletWriter on top of it, through the writers of each group of
 * tables in a fixed order, and saves the result to the folder at the end.
 */
namespace Numbers.Tables;

public static class AllTables
{
    /// <summary>Writes all tables anew. The order decides that of rows that several parts add to.</summary>
    public static void Write(string folder)
    {
        var tables = new TableWriter();
        var wallet = new WalletWriter(tables);
        var squad = Footballer.LoadAll();
        // Looked up before any table is filled, so a deck key that nobody has stops the run here.
        var firstDeck = MatchTables.FirstDeckOf(squad);

        FootballerTables.Write(tables, squad);
        MatchTables.Write(tables, squad);
        BotTables.Write(tables);
        GeneralTables.Write(tables, wallet);
        UpgradeTables.Write(tables, wallet, squad);
        new PackTables(tables, wallet, squad).Write();
        RoadTables.WritePrizeRoad(tables, wallet);
        new TrophyRoadTables(tables, wallet, squad).Write();
        RoadTables.WriteLevels(tables, wallet);
        ShopTables.Write(tables, wallet);
        StartTables.Write(tables, wallet, squad, firstDeck);
        tables.Save(folder);
    }
}
