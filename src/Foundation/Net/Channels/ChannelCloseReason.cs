namespace Foundation.Net;

/// <summary>Why a channel closed. Without a message the close was wanted.</summary>
public sealed class ChannelCloseReason(string? errorMessage)
{
    public static readonly ChannelCloseReason NoError = new(null);

    public string? ErrorMessage { get; } = errorMessage;

    public bool Unexpected => !string.IsNullOrEmpty(ErrorMessage);
}
