using System.Globalization;
using Engine;

namespace Game.Footballers;

/// <summary>Over the collection: how much of it the player has.</summary>
public sealed class CardCollectionFilters : Component
{
    [Serialized] private Label collectionText = null!;

    public void UpdateCollectionCount(int owned, int total) => collectionText.Text = string.Create(CultureInfo.InvariantCulture, $"{owned:D2}/{total:D2}");
}
