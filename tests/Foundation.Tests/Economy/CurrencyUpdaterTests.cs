/*
 * Checks how a CurrencyUpdater counts from one wallet amount to the next. Hold puts an amount into
 * the wallet, and Announce publishes the event that lets the change be shown and then runs the
 * loop for a time. Counter records the numbers shown and the start and end of each count, and the
 * tests compare those lists. The wallet and its 100 coins are in place before the counter is
 * created, so 100 is the first number it shows.
 */
using Engine;
using Foundation.Core;
using Foundation.Economy;

namespace Foundation.Tests.Economy;

public sealed class CurrencyUpdaterTests : ConfigStage
{
    private readonly ConfigurationWyxDataModelEntityProvider model = new();
    private readonly DefaultExternalWallet wallet;
    private readonly Counter counter;

    public CurrencyUpdaterTests()
    {
        wallet = new DefaultExternalWallet(model);
        Wallet.Implementation = wallet;
        WyxDataModelEntityProvider.Implementation = model;
        Hold("coin", 100);
        counter = new SceneObject("Counter").AddComponent<Counter>();
        Loop.Step();
    }

    public override void Dispose()
    {
        base.Dispose();
        model.Dispose();
    }

    private sealed class Counter : CurrencyUpdater
    {
        public List<string> Heard { get; } = [];
        public List<long> Shown { get; } = [];
        protected override string ProductId => "coin";
        public override void OnClick() { }
        protected override void UpdateText(long currencyValue) => Shown.Add(currencyValue);
        protected override void OnCurrencyUpdateStarted(bool isIncreasing) => Heard.Add(isIncreasing ? "up" : "down");
        protected override void OnCurrencyUpdateEnded() => Heard.Add("end");
    }

    private void Hold(string product, long amount) =>
        wallet.Update([new DefaultProductPropertyValue(model.GetProduct(product)!, model.GetAmountProperty()!, amount)], out _);

    private void Announce(double seconds)
    {
        EventDispatcher.GlobalInstance.Publish(CurrencyUpdater.CurrencyUpdateEventId);
        // The condition is never met, so the limit alone ends the run.
        Loop.RunUntil(() => false, limit: seconds);
    }

    [Fact]
    public void AChangeWaitsForItsMomentAndIsCountedOutInASecond()
    {
        Hold("coin", 350);
        Loop.Step();
        Assert.Equal([100], counter.Shown);

        Announce(seconds: 0.5);
        // Halfway from 100 to 350 is 225, and the range leaves room for a few frames.
        Assert.InRange(counter.Shown[^1], 200, 250);
        Hold("coin", 300);
        Announce(seconds: 1.1);
        Assert.Equal(300, counter.Shown[^1]);
        Assert.Equal(["up", "end", "up", "end"], counter.Heard);
        // The second count starts from where the first stood, about 225, not from 100 or 350;
        // otherwise the numbers would fall somewhere.
        Assert.Equal(counter.Shown.Order(), counter.Shown);
    }

    [Fact]
    public void AnotherProductsChangeDropsNothingAndACounterThatIsShownAgainReadsTheWallet()
    {
        Hold("coin", 50);
        Hold("cash", 5);
        Announce(seconds: 1.1);
        Assert.Equal(50, counter.Shown[^1]);
        Assert.Equal(["down", "end"], counter.Heard);

        Hold("coin", 70);
        counter.Owner.SetActive(false);
        counter.Owner.SetActive(true);
        // No event was published: being shown again reads 70 at once, without a count.
        Assert.Equal(70, counter.Shown[^1]);
        Assert.Equal(2, counter.Heard.Count);
    }

    [Fact]
    public void ACountThatWasHiddenEndsBeforeTheNextBegins()
    {
        Hold("coin", 200);
        Announce(seconds: 0.5);
        counter.Owner.SetActive(false);
        Loop.Step();
        counter.Owner.SetActive(true);
        Hold("coin", 150);
        Announce(seconds: 1.1);
        // Shown again, the counter stands at 200, so 150 counts down. The first count gets its end
        // although it was cut off halfway.
        Assert.Equal(["up", "end", "down", "end"], counter.Heard);
    }
}
