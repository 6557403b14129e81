namespace Foundation.Promotions;

public enum OfferState { NotStarted, WaitStartTrigger, Active, WaitWakeUpTrigger, Killed }

/// <summary>The higher one is shown first.</summary>
public enum OfferType
{
    None = 0,
    Information = 50,
    TimeBased = 100,
    Triggered = 150,
}
