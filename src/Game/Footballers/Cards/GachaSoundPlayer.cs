/*
 * Triggers the audio event that fits a moment of opening packs. For a reward, the product id picks
 * the sound: currencies have fixed ones, and a footballer's sound follows from his rarity.
 */
using Foundation.Ui.Audio;
using Rules.Footballers;

namespace Game.Footballers;

/// <summary>The sounds of packs and of the cards in them.</summary>
public static class GachaSoundPlayer
{
    public static void PlayGachaSummary() => AudioEvents.gachasummaryscreenevent.Trigger();

    public static void PlayPackAppear() => AudioEvents.gachapackappearevent.Trigger();

    public static void PlayPackRip() => AudioEvents.gachapackopenevent.Trigger();

    public static void PlayGachaCardReveal() => AudioEvents.gachacardrevealevent.Trigger();

    /// <param name="productId">A currency, or a footballer's product.</param>
    public static void PlaySoundBasedOnProductId(string productId)
    {
        switch (productId)
        {
            // Cash shares the sound of an epic card, coin and boots that of a common one.
            case "cash":
                AudioEvents.gachacardepicevent.Trigger();
                break;
            case "coin" or "boots":
                AudioEvents.gachacardcommonevent.Trigger();
                break;
            default:
                // An id that is neither a listed currency nor a known footballer stays silent, and
                // so does a footballer while there is no manager.
                if (FootballersManager.Instance?.AllFootballers.GetFootballerByProductName(productId) is { } footballer)
                    PlayGachaCardSoundFromRarity(footballer.GetRarity());
                break;
        }
    }

    public static void PlayGachaCardSoundFromRarity(CardRarity rarity)
    {
        // A rarity without a sound gives null, which plays nothing.
        var sound = rarity switch
        {
            CardRarity.Common => AudioEvents.gachacardcommonevent,
            CardRarity.Rare => AudioEvents.gachacardrareevent,
            CardRarity.Epic => AudioEvents.gachacardepicevent,
            CardRarity.Legendary => AudioEvents.gachacardlegendaryevent,
            _ => null,
        };
        sound?.Trigger();
    }
}
