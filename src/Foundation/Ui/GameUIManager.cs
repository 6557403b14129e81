namespace Foundation.Ui;

/// <summary>Layers of the game's windows; higher ones are drawn in front.</summary>
public enum GameUILayers { Window, WindowOverlay, Popup, Overlay, Critical }

/// <summary>The game keeps no groups of windows.</summary>
public enum GameUIGroups;

/// <summary>The manager of all windows of the game.</summary>
public sealed class GameUIManager : UIManager<GameUILayers, GameUIGroups>
{
    /// <summary>None until the game has been put together: only code that runs before that has to ask <c>Exists()</c>.</summary>
    public static new GameUIManager Instance => (GameUIManager)UIManager<GameUILayers, GameUIGroups>.Instance!;
}
