namespace Foundation.Net;

/// <summary>Settings of connections that carry a session.</summary>
public class CommonCommSettings
{
    public bool HandleHeartBeat { get; set; } = true;

    public bool CloseCommOnDisconnect { get; set; } = true;
}
