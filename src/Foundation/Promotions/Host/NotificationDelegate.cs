namespace Foundation.Promotions;

/// <summary>For hosts that notify their players; this game does not.</summary>
public class NotificationDelegate;
