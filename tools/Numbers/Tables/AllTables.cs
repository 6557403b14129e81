namespace Numbers.Tables;

public static class AllTables
{
    /// <summary>Writes all tables anew. The order decides that of rows that several parts add to.</summary>
    public static void Write(string folder)
    {
        var tables = new TableWriter();
        var wallet = new WalletWriter(tables);
        var squad = Footballer.LoadAll();
        var firstDeck = MatchTables.FirstDeckOf(squad);
        var newcomers = new Newcomers(squad, firstDeck);

        FootballerTables.Write(tables, squad);
        MatchTables.Write(tables, squad);
        BotTables.Write(tables, squad);
        GeneralTables.Write(tables, wallet);
        UpgradeTables.Write(tables, wallet, squad);
        new PackTables(tables, wallet, newcomers).Write(squad, firstDeck);
        RoadTables.WritePrizeRoad(tables, wallet);
        new TrophyRoadTables(tables, wallet, squad, newcomers).Write();
        RoadTables.WriteLevels(tables, wallet);
        ShopTables.Write(tables, wallet);
        StartTables.Write(tables, wallet, squad, firstDeck);
        tables.Save(folder);
    }
}
