using Rules.Footballers;

namespace Game.Footballers;

/// <param name="SaveOnServer">The deck was just made here; the server does not know it yet.</param>
public readonly record struct DeckGetInfoResult(bool IsSuccess, bool SaveOnServer, Deck? Deck)
{
    public static DeckGetInfoResult CreateFailedDeckResult => new(false, false, null);

    public static DeckGetInfoResult CreateDontSaveOnServer((bool Found, Deck? Deck) known) => new(known.Found, false, known.Deck);

    public static DeckGetInfoResult CreateSaveOnServer(Deck deck) => new(true, true, deck);
}
