namespace Game.Ui;

public enum InGameNotificationType { HomeNotification, DeckNotification, FootballerUpgradeNotification }
