/*
 * Holds the notification records and announces their changes. SetNotify writes one record;
 * UpdateNotifications then refreshes from the root types down through their children and raises
 * the static event. A type with children takes its state from them, so a value set on it directly
 * is overwritten by the next refresh that reaches it.
 */
using Engine;
using Foundation.Core;

namespace Foundation.Ui;

/// <summary>Knows which menus have something new behind them. Badges follow its announcements.</summary>
public abstract class InGameNotificationManager : SingletonBehaviour<InGameNotificationManager>
{
    [Serialized] private List<InGameNotificationInfo> inGameNotifications = [];
    [Serialized] private InGameNotificationType[] rootNotificationTypes = [];

    /// <summary>After every refresh.</summary>
    public static event Action? OnNotificationsRefreshedEvent;

    protected abstract bool UpdateNotificationOnStart { get; }

    protected override void OnStarted()
    {
        if (UpdateNotificationOnStart) UpdateNotifications();
    }

    public abstract void Initialize();

    /// <summary>Works out anew which types report.</summary>
    public abstract void ValidateNotifications();

    /// <summary>
    /// Null when the type has no record; if it is listed twice, the first one counts.
    /// </summary>
    public InGameNotificationInfo? GetNotification(InGameNotificationType type) => inGameNotifications.Find(info => info.Type == type);

    public void SetNotify(InGameNotificationType notificationType, bool notify, string? text)
    {
        SetNotifyInternal(notificationType, notify, text);
        UpdateNotifications();
    }

    public void EnableNotification(InGameNotificationType notificationType) => SetEnabled(notificationType, true);

    public void DisableNotification(InGameNotificationType notificationType) => SetEnabled(notificationType, false);

    /// <summary>
    /// Raises no event here, so badges keep their look until the next UpdateNotifications.
    /// </summary>
    public virtual void ClearCachedInfo()
    {
        foreach (var info in inGameNotifications) info.SetNotify(false, null);
    }

    protected internal virtual void UpdateNotifications()
    {
        // Parents that no root leads to are not worked out anew. The event comes last, so badges
        // read finished states.
        foreach (var type in rootNotificationTypes) GetNotification(type)?.Refresh(this);
        OnNotificationsRefreshedEvent.RaiseGuarded(this);
    }

    protected internal void SetNotifyInternal(InGameNotificationType notificationType, bool notify, string? text) =>
        Require(notificationType).SetNotify(notify, text);

    private void SetEnabled(InGameNotificationType notificationType, bool enabled)
    {
        // Whether badges hear of the change depends on what the subclass does in
        // ValidateNotifications.
        Require(notificationType).IsEnabled = enabled;
        ValidateNotifications();
    }

    private InGameNotificationInfo Require(InGameNotificationType type) =>
        GetNotification(type) ?? throw new InvalidOperationException($"\"{Name}\" has no notification of type {type}.");
}
