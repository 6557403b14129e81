using Engine;

namespace Foundation.Ui;

/// <summary>Whether one type of notification reports, and what it says.</summary>
[Serialized]
public sealed class InGameNotificationInfo
{
    [Serialized] private InGameNotificationType type;
    [Serialized] private InGameNotificationType[] childrenTypes = [];
    private bool notify;

    public InGameNotificationInfo() { }

    public InGameNotificationInfo(InGameNotificationType type, params InGameNotificationType[] childrenTypes) =>
        (this.type, this.childrenTypes) = (type, childrenTypes);

    public string? Text { get; private set; }

    /// <summary>A disabled type never reports, but remembers that it wanted to.</summary>
    [Serialized] public bool IsEnabled { get; set; } = true;

    public InGameNotificationType Type => type;

    /// <summary>A type with children reports what the first reporting child does.</summary>
    public IReadOnlyList<InGameNotificationType> ChildrenTypes => childrenTypes;

    public bool Notify => IsEnabled && notify;

    public void SetNotify(bool notify, string? text)
    {
        if (Notify == notify && Text == text) return;
        this.notify = notify;
        Text = text;
    }

    /// <summary>Children first; a type without any keeps what it was told.</summary>
    public void Refresh(InGameNotificationManager manager)
    {
        if (childrenTypes.Length == 0) return;
        InGameNotificationInfo? reporting = null;
        foreach (var child in childrenTypes.Select(manager.GetNotification).OfType<InGameNotificationInfo>())
        {
            child.Refresh(manager);
            if (child.Notify) reporting ??= child;
        }
        notify = reporting is not null;
        Text = reporting is null ? "" : reporting.Text;
    }
}
