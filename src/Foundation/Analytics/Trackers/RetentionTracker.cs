using Dravik.UserProto;
using Engine;
using Foundation.Core;
using Foundation.Net;

namespace Foundation.Analytics;

/// <summary>Remembers the player's first session, and so his day of play: each lasts 24 hours from that moment.</summary>
public sealed class RetentionTracker
{
    private const string SessionCountKey = "session_count", FirstSessionKey = "retention_d0_date", LastSessionKey = "retention_last_session_date";

    public void Construct(DravikComm dravikComm) => dravikComm.AddMessageListener<CreateSessionResponse>(OnCreateSessionResponse);

    // In the next frame: who a new player is becomes known from the same message.
    private void OnCreateSessionResponse(CreateSessionResponse response) => EngineThreadDispatcher.Invoke(BeginSession, false);

    public void BeginSession()
    {
        if (IsFirstSession()) StatsTrackerPersistence.Set(FirstSessionKey, Time.UtcNow);
        StatsTrackerPersistence.Set(SessionCountKey, StatsTrackerPersistence.Get(SessionCountKey, 0) + 1);
        StatsTrackerPersistence.Set(LastSessionKey, Time.UtcNow);
    }

    public bool IsFirstSession() => StatsTrackerPersistence.Get(SessionCountKey, 0) == 0;

    public int GetCurrentRetentionDay() => (int)(Time.UtcNow - StatsTrackerPersistence.Get(FirstSessionKey, Time.UtcNow)).TotalDays;
}
