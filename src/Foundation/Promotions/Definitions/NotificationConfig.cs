using Engine;

namespace Foundation.Promotions;

public enum NotificationType { BeforeBegin, AfterBegin, BeforeEnd, AfterStartDate, BeforeEndDate }

/// <summary>Carried with an offer for hosts that can notify their players.</summary>
[Serialized]
public sealed class NotificationConfig
{
    public string Identifier = "";
    public string Message = "";
    public NotificationType NotificationType;
    public int DeltaTime;
}
