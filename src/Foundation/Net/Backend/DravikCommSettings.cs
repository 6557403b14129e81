namespace Foundation.Net;

public sealed class DravikCommSettings : CommonCommSettings
{
    public bool ManageAuthorizations { get; set; } = true;

    /// <summary>Set when the lobby's messages travel over this connection too.</summary>
    public bool RelayBrevaneMessages { get; set; }

    /// <summary>Follow the tickets that the server sends anew while the session lasts.</summary>
    public bool UseSignedUserProperties { get; set; } = true;

    public TimeSpan TimeoutWhenCreatingSession { get; set; } = TimeSpan.FromSeconds(10);
}
