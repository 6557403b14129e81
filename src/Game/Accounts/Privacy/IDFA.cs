namespace Game.Accounts;

/// <summary>Some platforms want the player's permission to track him for ads. This one asks nothing.</summary>
public static class IDFA
{
    public static bool HasShownATTPopup { get; private set; }

    public static void ShowATTPopup() => HasShownATTPopup = true;

    public static bool ShouldShowATTPopup() => false;
}
