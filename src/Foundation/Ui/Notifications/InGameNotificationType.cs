/*
 * Names the notifications that the interface can tell apart.
 */
namespace Foundation.Ui;

public enum InGameNotificationType { HomeNotification, DeckNotification, FootballerUpgradeNotification }
