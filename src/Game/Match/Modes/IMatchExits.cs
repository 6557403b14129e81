namespace Game.Match.Modes;

/// <summary>What a match needs of the game around it, of which it knows nothing.</summary>
public interface IMatchExits
{
    /// <summary>Whoever waits for matches hears of one more.</summary>
    void TellOfMatch();

    void ToMainMenu();
    void ToLogin();
    void ToConnecting();
    Task ShowLoadingAsync();
    Task HideLoadingAsync();
    Task ShowHeaderAsync();
    Task HideHeaderAsync();
}
