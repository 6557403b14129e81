namespace Foundation.Promotions;

/// <summary>How time passes for an offer: from one due moment to the next, so that whoever was away finds it as if he had stayed.</summary>
public sealed partial class Offer
{
    private bool isMovingOn;

    /// <summary>It may have ended and begun again, or paused and gone on, and be in the same state.</summary>
    private (OfferState, long, long?) Progress => (OfferState, LastActivationTimestamp, ResumeTrigger?.LastActivationTimestamp);

    public void SetCurrentTimestamp(long timestamp)
    {
        (changes, latestMoment) = (0, NoTime);
        var before = Progress;
        isMovingOn = true;
        while (!IsOfferKilled() && CurrentTimestamp < timestamp) MoveOn(NextMoment(timestamp));
        isMovingOn = false;
        // PERF: once, and not at each moment. An offer that comes each hour has thousands of them in a year.
        if (Progress != before) System.SaveOfferData(this);
    }

    /// <returns>The first moment at which something of it is due, or the latest one asked for.</returns>
    private long NextMoment(long latest)
    {
        // PERF: each second for each offer.
        if (latest == CurrentTimestamp + 1) return latest;
        IEnumerable<long> due = [StartTimestamp, EndOfActivationTimestamp, EndTimestamp, ResetTrigger?.NextMoment ?? NoTime, .. TriggersOfLife().Select(static trigger => trigger.NextMoment)];
        return due.Where(moment => moment > CurrentTimestamp).Append(latest).Min();
    }

    private void MoveOn(long timestamp)
    {
        CurrentTimestamp = timestamp;
        if ((EndTimestamp >= 0 && timestamp >= EndTimestamp) || (OfferState != OfferState.Active && IsPastActivation(timestamp)))
        {
            CurrentTimestamp = EndTimestamp;
            SetOfferState(OfferState.Killed, timestamp);
            return;
        }
        UpdateIsEnabled(timestamp);
        ProcessTime(timestamp);
    }

    /// <summary>An offer may pass through several states at once.</summary>
    private void ProcessTime(long timestamp)
    {
        if (!IsEnabled && OfferState != OfferState.NotStarted)
        {
            KillTrigger?.SetCurrentTimestamp(timestamp);
            return;
        }
        (OfferState, long, long?) before;
        do
        {
            before = Progress;
            if (OfferState is not (OfferState.NotStarted or OfferState.Killed))
            {
                // PERF: each second for each offer, so without a list of them.
                KillTrigger?.SetCurrentTimestamp(timestamp);
                ResetTrigger?.SetCurrentTimestamp(timestamp);
                InterruptTrigger?.SetCurrentTimestamp(timestamp);
                ResumeTrigger?.SetCurrentTimestamp(timestamp);
            }
            switch (OfferState)
            {
                case OfferState.NotStarted when StartTimestamp <= timestamp:
                    // A reset has put it back.
                    CurrentTimestamp = timestamp;
                    SetOfferState(OfferState.WaitStartTrigger, StartTimestamp < 0 ? timestamp : StartTimestamp);
                    break;
                // An update of the content may have taken what a stored offer waits for.
                case OfferState.WaitStartTrigger when StartTrigger is null:
                    SetOfferState(OfferState.Active, timestamp);
                    break;
                case OfferState.WaitWakeUpTrigger when WakeUpTrigger is null:
                    SetOfferState(OfferState.WaitStartTrigger, timestamp);
                    break;
                case OfferState.WaitStartTrigger:
                    StartTrigger.SetCurrentTimestamp(timestamp);
                    break;
                case OfferState.Active:
                    PopupTrigger?.SetCurrentTimestamp(timestamp);
                    BadgeEndTrigger?.SetCurrentTimestamp(timestamp);
                    break;
                case OfferState.WaitWakeUpTrigger:
                    WakeUpTrigger.SetCurrentTimestamp(timestamp);
                    break;
            }
        }
        while (Progress != before);
    }
}
