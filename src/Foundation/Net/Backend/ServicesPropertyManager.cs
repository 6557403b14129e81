/*
 * Holds one ticket per known service, sorted by the service name that the ticket itself carries.
 * SetupAuthorization takes a batch and UpdateUserProperties a single ticket; both overwrite what
 * was there. Readers get null until a ticket has come, and again after ClearSignedProperties.
 */
using Dravik.UserProto;
using Engine;

namespace Foundation.Net;

/// <summary>Keeps the latest ticket for each server that the client talks to beside the backend.</summary>
public sealed class ServicesPropertyManager
{
    public const string BrevaneTypeId = "brevane";
    public const string GameplayTypeId = "gameplay";

    public SignedUserProperties? BrevaneSignedUserProperties { get; private set; }

    public SignedUserProperties? GameplaySignedUserProperties { get; private set; }

    /// <summary>
    /// Looks at the lobby's ticket alone: a gameplay ticket by itself leaves this false.
    /// </summary>
    public bool ReceivedSignedUserProperties => BrevaneSignedUserProperties is not null;

    /// <summary>
    /// Of two tickets for the same service the later one stays, and a service missing from the
    /// batch keeps its old ticket.
    /// </summary>
    public void SetupAuthorization(IEnumerable<SignedUserProperties> tickets)
    {
        foreach (var ticket in tickets)
            UpdateUserProperties(ticket);
    }

    public void UpdateUserProperties(SignedUserProperties ticket)
    {
        switch (ticket.Service)
        {
            case BrevaneTypeId:
                BrevaneSignedUserProperties = ticket;
                break;
            case GameplayTypeId:
                GameplaySignedUserProperties = ticket;
                break;
            default:
                // A newer server may know more services. That must not cost the session.
                Log.Warning($"The server sent a ticket for the service \"{ticket.Service}\", which this client does not know.");
                break;
        }
    }

    /// <summary>
    /// Null means a known service without a ticket yet. An unknown name throws here, while an
    /// unknown ticket in UpdateUserProperties is merely logged.
    /// </summary>
    public SignedUserProperties? GetSignedUserPropertiesByType(string serviceType) => serviceType switch
    {
        BrevaneTypeId => BrevaneSignedUserProperties,
        GameplayTypeId => GameplaySignedUserProperties,
        _ => throw new ArgumentOutOfRangeException(nameof(serviceType), serviceType, "Tickets exist for \"brevane\" and \"gameplay\"."),
    };

    public void ClearSignedProperties() => (BrevaneSignedUserProperties, GameplaySignedUserProperties) = (null, null);
}
