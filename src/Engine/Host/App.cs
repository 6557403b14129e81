namespace Engine;

/// <summary>What the program is and where it keeps its things. The program sets it before the loop starts.</summary>
public static class App
{
    /// <summary>Decimal numbers and dots only: parts of it are compared as numbers.</summary>
    public static string Version { get; set; } = "1.2.0";

    public static string Identifier { get; set; } = "game.tenplusone";

    /// <summary>"language-REGION", never empty.</summary>
    public static string Locale { get; set; } = "en-US";

    /// <summary>The player's own folder: everything that survives the program stands below it.</summary>
    public static string DataFolder { get; set; } = Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "TenPlusOne");

    /// <summary>False: the game's clock stands still while another window has the focus. A match on a server goes on without it.</summary>
    public static bool RunsInBackground { get; set; } = true;

    /// <summary>Raised by the game to end the program; the window's loop looks at it.</summary>
    public static bool QuitRequested { get; private set; }

    public static void Quit() => QuitRequested = true;
}
