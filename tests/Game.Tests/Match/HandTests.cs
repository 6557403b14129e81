/*
 * Checks how PlayerRoundState deals cards from a match deck into a hand. The constructor first
 * lays out a small content folder, loads the tables and the gameplay manager from it, and only
 * then builds a squad from the start deck and gives it to the state. The tests look cards up by
 * footballer id, replace the hand, or draw at random through filters.
 */
using Engine;
using Foundation.Config;
using Game.Footballers;
using Game.Match.Modes;
using Rules.Footballers;
using Rules.Tables;

namespace Game.Tests.Match;

/// <summary>The cards of one player in a match.</summary>
public class HandTests : PurchaseStage
{
    private readonly PlayerRoundState state = new();
    private readonly Footballer[] squad;

    public HandTests()
    {
        Directory.CreateDirectory(Path.Combine(Content, "data"));
        File.Copy(Path.Combine(GameContent, "data", "match-settings.json"), Path.Combine(Content, "data", "match-settings.json"));
        File.WriteAllText(Path.Combine(Content, "rules.xml"), """<Object><GameplayManager gameSettings="data/match-settings" /></Object>""");
        Loop.Run(ConfigurationService.PreloadAllAsync(), realTime: true);
        // Copying the template brings the GameplayManager to life, and Copies reads its settings.
        // Both files have to be written before this, since the template names the settings by
        // path.
        Loop.Assets.Load<Template>("rules").Result!.Copy();
        squad = [.. StartDecks.Create(ConfigurationService.Get<StartDeck>()).GetAllCards().Select(NewFootballer)];
        state.SetDeck(squad);
    }

    /// <summary>
    /// The setting counts the cards added to the first one: a setting of 2 makes 3 cards of each
    /// field player.
    /// </summary>
    private int Copies => GameplayManager.Instance!.GameSettings.DuplicateCardCountToBeAdded + 1;

    private static Footballer NewFootballer(int id)
    {
        var info = ConfigurationService.Get<FootballerInfo>()[id];
        // A type that is none of the three named ones becomes a midfielder, without an error.
        Footballer footballer = info.Type switch { "goalkeeper" => new GoalKeeper(), "defender" => new Defender(), "forward" => new Forward(), _ => new MidFielder() };
        (footballer.Id, footballer.ProductName) = (id, info.ProductId);
        return footballer;
    }

    [Fact]
    public void TheMatchDeckHoldsCopiesOfAllButTheKeeper()
    {
        foreach (var footballer in squad) Assert.Equal(footballer is GoalKeeper ? 1 : Copies, state.GetAllFootballerInfoFromDeck(footballer.Id).Count);
    }

    /// <summary>Cards are named by letters: one footballer each; a dot is an empty place.</summary>
    [Theory]
    [InlineData("ABC", "CDB", "DBC")]
    [InlineData("A.C", "E", "E..")]
    [InlineData("ABC", "ABC", "ABC")]
    [InlineData("AB.", "ABC", "ABC")]
    [InlineData("ABC", "", "...")]
    public void CardsThatStayInTheHandKeepTheirPlaces(string before, string update, string after)
    {
        // 'A' is squad[0] and 'E' is squad[4]; a dot gives null, which is how an empty slot is
        // held.
        FootballerData? Card(char name) => name == '.' ? null : state.GetFootballerInfoFromDeck(squad[name - 'A'].Id);
        for (var i = 0; i < 3; i++) state.SlotsInHand[i] = Card(before[i]);
        var told = 0;
        state.OnHandUpdate += () => told++;
        // For "ABC" and the update "CDB", B and C keep slots 1 and 2, and D takes slot 0, which A
        // has left: "DBC". The order of the ids in the update does not move cards that stay.
        state.SetNewHand((ICollection<int>)[.. update.Select(name => squad[name - 'A'].Id)]);
        Assert.Equal(after.Select(Card), Enumerable.Range(0, 3).Select(slot => state.SlotsInHand[slot]));
        // Listeners hear of the new hand once as a whole, also when it is empty or unchanged.
        Assert.Equal(1, told);
    }

    [Fact]
    public void EqualIdsGiveDifferentCopiesAndNothingWhenNoneIsLeft()
    {
        var id = squad[0].Id;
        // One id more than there are copies is asked for. With 3 copies, four ids give three
        // different cards and a null at the end.
        var cards = state.GetFootballerData(Enumerable.Repeat(id, Copies + 1));
        Assert.Equal(Copies, cards.OfType<FootballerData>().Distinct().Count());
        Assert.Null(cards[^1]);
    }

    [Fact]
    public void ADrawNeverHoldsACardTwice()
    {
        IFootballerFilter[] keeper = [new FilterFootballerByPosition<GoalKeeper>()], field = [new FilterFootballerToExclude<GoalKeeper>()];
        Assert.IsType<GoalKeeper>(Assert.Single(state.GetRandomFootballerData(1, keeper)).Footballer);
        // The draw is random, so it is repeated often enough for a double card or a stray keeper
        // to turn up.
        for (var i = 0; i < 200; i++)
        {
            var drawn = state.GetRandomFootballerData(3, field);
            Assert.Equal(drawn.Length, drawn.Distinct().Count());
            Assert.DoesNotContain(drawn, card => card.Footballer is GoalKeeper);
        }
        Assert.Empty(state.GetRandomFootballerData(0, field));
    }
}
