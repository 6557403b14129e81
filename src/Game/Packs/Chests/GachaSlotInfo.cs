using Foundation.Net;

namespace Game.Packs;

public enum GachaSlotState { Free, Locked, Unlocking, Open }

/// <summary>A place for a chest that takes its time to unlock.</summary>
public sealed class GachaSlotInfo(ServerTimestampConverter serverTimestampConverter)
{
    /// <summary>Empty while the slot is free, null before the service has told of it.</summary>
    public string? GachaId { get; internal set; }

    public uint SlotIndex { get; internal set; }

    public GachaSlotState GachaSlotState { get; internal set; }

    public bool HasSeenFirstTime { get; internal set; }

    /// <summary>Unlocking: when it ends, in seconds of this device's clock. Locked: how long it will take.</summary>
    public double UnlockingTimestamp { get; internal set; }

    /// <summary>Negative when the time has passed.</summary>
    public double GetTimeLeftInSeconds() => serverTimestampConverter.ConvertLocalTimestampToTimeLeft(UnlockingTimestamp);
}
