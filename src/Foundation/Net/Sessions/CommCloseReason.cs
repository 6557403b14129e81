/*
 * Describes the end of a connection by a cause, a text and, for an error reported by the server,
 * its reason.
 */
using Dravik.UserProto;

namespace Foundation.Net;

public enum CauseScope
{
    /// <summary>
    /// Being the zero value, it also equals an unset cause.
    /// </summary>
    LostInternet = 0,
    SocketInternalError = 1,
    ServerConnectionError = 2,
    RequestedClose = 3,
}

/// <summary>Why a session's connection closed.</summary>
public sealed class CommCloseReason
{
    public static readonly CommCloseReason NoError = new() { Cause = CauseScope.RequestedClose };

    public string ErrorMsg { get; set; } = "";

    public CauseScope Cause { get; set; } = CauseScope.LostInternet;

    public ConnectionError.Types.Reason ServerErrorReason { get; set; }

    /// <summary>
    /// Only RequestedClose counts as expected.
    /// </summary>
    public bool UnexpectedClose => Cause != CauseScope.RequestedClose;
}
