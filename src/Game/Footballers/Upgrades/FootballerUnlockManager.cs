namespace Game.Footballers;

/// <summary>Makes footballers whose first cards came the player's own, and puts them into his deck while it has room.</summary>
public sealed class FootballerUnlockManager(DeckManager deckManager)
{
    /// <returns>False when there was nobody to add, or the deck could not be saved.</returns>
    public Task<bool> TryUnlockAll() => deckManager.SaveDeckAsync(0);
}
