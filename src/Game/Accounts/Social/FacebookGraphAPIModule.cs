namespace Game.Accounts;

public static class FacebookGraphAPIModule
{
    /// <summary>The network's graph host, without a slash at the end; nothing is fetched while it is not set.</summary>
    public static string Host { get; set; } = "";

    public static string GetFullProfilePictureUrl(string facebookId, int size) =>
        $"{Host}/{Uri.EscapeDataString(facebookId)}/picture?type=square&height={size}&width={size}";
}
