namespace Game.Packs;

/// <summary>What a pack can give.</summary>
/// <param name="PackName">Its title.</param>
/// <param name="MinMaxCardAmount">Cards of footballers, at least and at most.</param>
/// <param name="RareCardAmount">How many of the cards are certainly rare.</param>
/// <param name="EpicCardAmount">The same for epic ones.</param>
/// <param name="LegendaryCardAmount">The same for legendary ones.</param>
/// <param name="MinMaxCoins">0 to 0 when it holds none.</param>
/// <param name="MinMaxCash">0 to 0 when it holds none.</param>
/// <param name="PackAsset">The content key of the pack, both as an object and as a picture.</param>
public sealed record GachaPackContents(
    string PackName, (int Min, int Max) MinMaxCardAmount, int RareCardAmount, int EpicCardAmount, int LegendaryCardAmount,
    (int Min, int Max) MinMaxCoins, (int Min, int Max) MinMaxCash, string PackAsset);
