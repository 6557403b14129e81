/*
 * Tells what a product is by comparing strings exactly, including case. Gacha, gacha card,
 * footballer and token go by Type, which several products can share; cash and coins go by Name. A
 * product without a Type is none of the former.
 */
namespace Foundation.Economy;

/// <summary>What a product of the wallet is.</summary>
public static class ProductExtension
{
    public static bool IsProduct(this IProduct product, string type) => product.Type == type;

    public static bool IsGacha(this IProduct product) => product.IsProduct("gacha");

    public static bool IsGachaCard(this IProduct product) => product.IsProduct("gacha_card");

    public static bool IsFootballer(this IProduct product) => product.IsProduct("footballer");

    public static bool IsToken(this IProduct product) => product.IsProduct("token");

    public static bool IsProductName(this IProduct product, string name) => product.Name == name;

    public static bool IsCash(this IProduct product) => product.IsProductName("cash");

    public static bool IsCoins(this IProduct product) => product.IsProductName("coin");
}
