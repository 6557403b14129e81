/*
 * Holds the countries a profile can name, each with code, name and flag, and finds a flag by code.
 * Case is ignored, so "de" finds "DE"; an empty list gives null.
 */
using Engine;

namespace Game.Accounts;

public sealed class CountryInfo : DataAsset
{
    [Serialized] public Picture? Flag;
    [Serialized] private string code = "";
    [Serialized] private string countryName = "";

    public string Code => code;
    /// <summary>
    /// The asset's name is the country's name itself, so setting one changes the other.
    /// </summary>
    public override string Name { get => countryName; set => countryName = value; }
}

public sealed class CountryInfoCollection : DataAsset
{
    [Serialized] public List<CountryInfo> Values = [];

    /// <summary>An unknown code gives the first country's flag.</summary>
    public Picture? GetFlag(string? countryCode) =>
        (Values.Find(c => string.Equals(c.Code, countryCode, StringComparison.OrdinalIgnoreCase)) ?? Values.FirstOrDefault())?.Flag;
}
