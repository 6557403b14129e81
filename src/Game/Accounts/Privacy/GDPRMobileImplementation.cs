/*
 * Passes each privacy request to the native services library by function name and turns the
 * numbers it answers with into the types the game uses. Requests go out as ints and strings.
 * Answers come back through callbacks, which cast the result number to an enum and hand it to
 * GDPR, and GDPR raises the event for its listeners.
 */
namespace Game.Accounts;

/// <summary>How the library hands over consents. The records are gone when the call returns.</summary>
public delegate void ConsentsCallback(int result, ReadOnlySpan<MarshaledConsentData> records);

/// <summary>Leaves it to the native services library, and makes typed answers of its numbers.</summary>
public sealed class GDPRMobileImplementation : GDPRInterface
{
    public const string Library = "vyservices";

    public void SetUserConsentApiVersion(UserConsentApiVersion version) => Find<Action<int>>("vy_vorrel_setUserConsentApiVersion")((int)version);

    /// <summary>
    /// Only a 1 from the library counts as success; any other number becomes false.
    /// </summary>
    public bool SetupWithCustomToken(string userId, string userToken, string endPointUrl, string country) =>
        Find<Func<string, string, string, string, int>>("vy_vorrel_setupWithCustomToken")(userId, userToken, endPointUrl, country) == 1;

    public void FetchCurrentConsents(bool forceImmediateResponse) =>
        Find<Action<ConsentsCallback, int>>("vy_vorrel_fetchCurrentConsents")(OnConsents, forceImmediateResponse ? 1 : 0);

    public bool SetUserAnswer(ConsentType type, bool answer) => Find<Func<int, int, int>>("vy_vorrel_setUserAnswer")((int)type, answer ? 1 : 0) == 1;

    public void ForgetUser() => Find<Action<Action<int>>>("vy_vorrel_forgetUser")(static result => GDPR.OnForgetUser((ForgetUserResult)result));

    /// <summary>
    /// The deadline arrives as seconds since the start of 1970 in UTC, so 86400 becomes 2 January
    /// 1970, 00:00. It is converted whatever the result is.
    /// </summary>
    public void FetchForgetStatus() => Find<Action<Action<int, long>>>("vy_vorrel_fetchForgetStatus")(static (result, deadline) =>
        GDPR.OnForgetStatus((FetchForgetStatusResult)result, DateTime.UnixEpoch.AddSeconds(deadline)));

    public void CancelForgetUser() =>
        Find<Action<Action<int>>>("vy_vorrel_cancelForgetUser")(static result => GDPR.OnCancelForgetUser((CancelForgetUserResult)result));

    private static T Find<T>(string function) where T : Delegate => NativeLibraries.Get<T>(Library, function);

    private static void OnConsents(int result, ReadOnlySpan<MarshaledConsentData> records)
    {
        // The records are copied into an array because the span must not be used after this call,
        // while listeners may keep what they get. An empty span gives an empty array.
        var data = new ConsentData[records.Length];
        for (var i = 0; i < data.Length; i++) data[i] = new ConsentData(records[i]);
        GDPR.OnConsents((FetchConsentResult)result, data);
    }
}
