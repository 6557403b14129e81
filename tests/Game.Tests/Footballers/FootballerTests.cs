/*
 * Checks what a footballer works out from the wallet: upgrade cost, spare cards, level and
 * ownership. The constructor loads the configuration, installs a wallet and its model in static
 * slots, and ties a forward to a configured product. The tests then write amounts through Hold and
 * read the footballer's properties, which look the amounts up by his product name.
 */
using Engine;
using Foundation.Config;
using Foundation.Economy;
using Game.Footballers;
using Rules.Tables;

namespace Game.Tests.Footballers;

public sealed class FootballerTests : ConfigStage
{
    private readonly ConfigurationWyxDataModelEntityProvider model = new();
    private readonly DefaultExternalWallet wallet;
    private readonly Footballer footballer = DataAsset.Create<Forward>();

    public FootballerTests()
    {
        Loop.Run(ConfigurationService.PreloadAllAsync(), realTime: true);
        wallet = new DefaultExternalWallet(model);
        Wallet.Implementation = wallet;
        WyxDataModelEntityProvider.Implementation = model;
        // The tables must be loaded by now, since the id and product name come from the first
        // forward's row. Without a real product name, Hold would find no product to write to.
        var row = ConfigurationService.Get<FootballerInfo>().Values.First(row => row.Type == "forward");
        (footballer.Id, footballer.ProductName) = (row.Id, row.ProductId);
    }

    public override void Dispose()
    {
        model.Dispose();
        base.Dispose();
    }

    private void Hold(string product, string property, long amount) =>
        wallet.Update([new DefaultProductPropertyValue(model.GetProduct(product)!, model.GetProperty(property)!, amount)], out _);

    [Theory]
    [InlineData(0, 0, true)]
    [InlineData(-1, 0, false)]
    [InlineData(0, -1, false)]
    public void AnUpgradeTakesCoinsAndCards(int coins, int cards, bool expected)
    {
        var (cost, needed) = (footballer.Cost, footballer.RequiredCardAmount);
        // More than one card must be needed, so that one card fewer still leaves some progress to
        // measure.
        Assert.True(cost > 0 && needed > 1);
        Hold("coin", "amount", cost + coins);
        // Owning him at level 1 keeps the joining card out of the sum, so exactly the needed
        // number suffices.
        Hold(footballer.ProductName, "level", 1);
        Hold(footballer.ProductName, "cards", needed + cards);
        Assert.Equal(expected, footballer.IsUpgradeAvailable());
        Assert.Equal((float)(needed + cards) / needed, footballer.GetCardProgress);
    }

    [Fact]
    public void WithHisFirstCardHeJoinsAndTheOthersCountForHisNextLevel()
    {
        Assert.Equal(0, footballer.CardsForNextLevel);
        Hold(footballer.ProductName, "cards", 3);
        // One of the three cards pays for joining, so 3 - 1 = 2 are left. Once he has a level, all
        // 3 count.
        Assert.Equal(2, footballer.CardsForNextLevel);
        Hold(footballer.ProductName, "level", 1);
        Assert.Equal(3, footballer.CardsForNextLevel);
    }

    [Fact]
    public void NobodyIsToldOfAnUpgradeForWhichTheCardIsMissingThatLetsHimJoin()
    {
        Hold("coin", "amount", footballer.Cost);
        Hold(footballer.ProductName, "cards", footballer.RequiredCardAmount);
        Assert.False(footballer.IsUpgradeAvailable());
        Hold(footballer.ProductName, "cards", footballer.RequiredCardAmount + 1);
        Assert.True(footballer.IsUpgradeAvailable());
    }

    [Fact]
    public void TheBestCannotGetBetter()
    {
        Assert.Equal((1, 2, false), (footballer.GetLevelFromWallet(), footballer.GetNextLevelFromWallet(), footballer.IsOwned()));
        // This is more than a 32-bit integer holds, so a balance cut to that size would turn
        // negative and fail the check below.
        Hold("coin", "amount", 3_000_000_000);
        Hold(footballer.ProductName, "cards", 1_000_000);
        Assert.True(footballer.IsUpgradeAvailable());

        var best = ConfigurationService.Get<FootballersMaxUpgradeLevels>()[footballer.ProductName].MaxUpgradeLevel;
        Hold(footballer.ProductName, "level", best);
        Assert.Equal((best, true, true), (footballer.GetNextLevelFromWallet(), footballer.IsOwned(), footballer.IsAtMaxLevel));
        // Coins and cards are still plentiful, so only the highest level can refuse him.
        Assert.False(footballer.IsUpgradeAvailable());
    }
}
