namespace Game.Match.Modes;

public interface IMatchExits
{
    void ToMainMenu();
    void ToLogin();
    void ToConnecting();
    Task ShowLoadingAsync();
    Task HideLoadingAsync();
    Task ShowHeaderAsync();
    Task HideHeaderAsync();
}
