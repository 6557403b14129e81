/*
 * Writes the contents of a pack into the labels of its description. Setup does it in one pass:
 * Range turns a minimum and maximum into one text, and Show fills a row for one rarity and hides
 * it at zero. Nothing of the pack is kept, so a further Setup simply overwrites texts and
 * visibility.
 */
using System.Globalization;
using Engine;
using Foundation.Config;
using Game.Packs;

namespace Game.Shop;

/// <summary>What a pack can hold.</summary>
public sealed class PackInfo : Component
{
    private const int MaxDigitsAbbreviation = 3;

    [Serialized] private Label titleHolder = null!, coinsAmount = null!, cashAmount = null!;
    [Serialized] private Label cardsAmount = null!, rareCardsAmount = null!, epicCardsAmount = null!, legendaryCardsAmount = null!;
    [Serialized] private SceneObject cashHolder = null!, containsCardsHolder = null!, rareCardsHolder = null!, epicCardsHolder = null!, legendaryCardsHolder = null!;

    public void Setup(GachaPackContents contents)
    {
        titleHolder.Text = Captions.Translate(contents.PackName);
        coinsAmount.Text = Range(contents.MinMaxCoins, Short);
        // The maximum alone decides: cash from 0 to 5 still shows, as "0-5".
        cashHolder.SetActive(contents.MinMaxCash.Max > 0);
        cashAmount.Text = Range(contents.MinMaxCash, static amount => amount.ToString(CultureInfo.InvariantCulture));
        cardsAmount.Text = $"x{Range(contents.MinMaxCardAmount, Short)}";
        Show(rareCardsHolder, rareCardsAmount, contents.RareCardAmount);
        Show(epicCardsHolder, epicCardsAmount, contents.EpicCardAmount);
        Show(legendaryCardsHolder, legendaryCardsAmount, contents.LegendaryCardAmount);
        containsCardsHolder.SetActive(contents.RareCardAmount + contents.EpicCardAmount + contents.LegendaryCardAmount > 0);
    }

    private static void Show(SceneObject holder, Label text, int amount)
    {
        holder.SetActive(amount > 0);
        text.Text = string.Create(CultureInfo.InvariantCulture, $"x{amount}");
    }

    private static string Short(int amount) => LocalizationService.ShortenAmount(amount, MaxDigitsAbbreviation);

    private static string Range((int Min, int Max) amounts, Func<int, string> write)
    {
        // Compares the written texts, not the numbers, so different amounts that are shortened to
        // the same text appear once. For cash, 5 and 5 give "5", while 5 and 10 give "5-10".
        var (least, most) = (write(amounts.Min), write(amounts.Max));
        return least == most ? least : $"{least}-{most}";
    }
}
