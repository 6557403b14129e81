/*
 * Answers questions about device, program and language for the analytics code. Most answers are
 * plain properties; the device id and the tracking permission come through callbacks, because the
 * replaceable AdvertisingIdentifier may answer later. An answered request for the id also sends a
 * sampled metric about its outcome through OberranDatadogReporter.
 */
using System.Globalization;
using System.Runtime.InteropServices;
using Engine;

namespace Foundation.Analytics;

/// <summary>What analytics may know of device and program; read afresh each time.</summary>
public static class OberranDefaults
{
    /// <summary>
    /// The desktop identifier answers with this, and IsDeviceIdValid treats it as no id.
    /// </summary>
    internal const string NoIdentifier = "00000000-0000-0000-0000-000000000000";
    private const string ModuleVersion = "6.3.2.0";

    /// <summary>
    /// Checked after the replacements in DeviceLanguage, so "no" and "sr" must stay in the set
    /// while "nb" or "hr" need not be.
    /// </summary>
    private static readonly HashSet<string> LanguagesWithCode =
    [
        "af", "ar", "eu", "be", "bg", "ca", "zh", "cs", "da", "nl", "en", "et", "fo", "fi", "fr", "de", "el", "he", "hu", "is", "id", "it", "ja", "ko",
        "lv", "lt", "no", "pl", "pt", "ro", "ru", "sr", "sk", "sl", "es", "sv", "th", "tr", "uk", "vi",
    ];

    /// <summary>
    /// Read at each request, so a replacement only affects requests made after it.
    /// </summary>
    public static IAdvertisingIdentifier AdvertisingIdentifier { get; set; } = new DesktopAdvertisingIdentifier();

    public static string BundleId => Engine.App.Identifier;
    public static string ClientGameVersion => Engine.App.Version;
    public static string ClientModuleVersion => ModuleVersion + "-engine";
    public static string DeviceArchitecture => RuntimeInformation.ProcessArchitecture.ToString();
    public static double DeviceDisplayHeight => GameLoop.Current.Host.ScreenSize.Height;
    public static double DeviceDisplayWidth => GameLoop.Current.Host.ScreenSize.Width;
    public static string DeviceName => "Desktop";
    public static int DeviceNrCores => Environment.ProcessorCount;
    /// <summary>
    /// Whole mebibytes of the memory the garbage collector may use: 8,589,934,592 bytes give 8192.
    /// </summary>
    public static long DeviceRam => GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / (1024 * 1024);
    public static string OsVersion => RuntimeInformation.OSDescription;
    public static string VendorId => BundleId;
    public static string Platform => OperatingSystem.IsWindows() ? "windows" : OperatingSystem.IsMacOS() ? "osx" : OperatingSystem.IsLinux() ? "linux" : "?";
    public static bool DeviceCompromised => false;
    public static string DeviceType => $"Unknown (platform=\"{Platform}\")";

    /// <summary>Two letters; "??" for a language without a code here, "--" when it is not known.</summary>
    public static string DeviceLanguage
    {
        get
        {
            // Takes the part before the first hyphen or underscore: "de-AT" gives "de", "nb_NO"
            // becomes "no" and "hr-HR" becomes "sr". An empty locale gives an empty first part and
            // ends as "--".
            var language = Engine.App.Locale.Split('-', '_')[0].ToLowerInvariant() switch
            {
                "nb" or "nn" => "no",
                "hr" or "bs" => "sr",
                var other => other,
            };
            return language.Length == 0 ? "--" : LanguagesWithCode.Contains(language) ? language : "??";
        }
    }

    /// <summary>"GMT+05:45": the offset that holds now.</summary>
    public static string Timezone => FormatOffset(TimeZoneInfo.Local.GetUtcOffset(Time.UtcNow));

    /// <summary>The callback may come on any thread.</summary>
    public static void DeviceId(Action<string> callback)
    {
        var supported = AdvertisingIdentifier.Request((id, trackingEnabled, _) =>
        {
            // The caller gets the id before the metric is sent, so reporting does not delay it.
            callback(id);
            ReportDeviceId(id, trackingEnabled);
        });
        if (supported) return;
        Oberran.Instance.Logger.Warning("The platform has no advertising identifier.");
        // The callback still runs, with an empty id, so that a waiting caller such as UaTracker
        // can go on. No metric is sent in this case.
        callback("");
    }

    /// <summary>
    /// Passes on only the permission and sends no metric; a platform without such a request counts
    /// as not permitted.
    /// </summary>
    public static void AdvertisingTrackingEnabled(Action<bool> callback)
    {
        if (AdvertisingIdentifier.Request((_, trackingEnabled, _) => callback(trackingEnabled))) return;
        Oberran.Instance.Logger.Warning("The platform has no advertising identifier.");
        callback(false);
    }

    /// <summary>
    /// The sign is written apart because a negative offset has negative hours and minutes: -3:30
    /// has -3 and -30, and Math.Abs turns them into "GMT-03:30". Zero gives "GMT+00:00".
    /// </summary>
    private static string FormatOffset(TimeSpan offset) =>
        string.Create(CultureInfo.InvariantCulture, $"GMT{(offset < TimeSpan.Zero ? '-' : '+')}{Math.Abs(offset.Hours):D2}:{Math.Abs(offset.Minutes):D2}");

    private static bool IsDeviceIdValid(string id) => !string.IsNullOrWhiteSpace(id) && id != NoIdentifier;

    private static void ReportDeviceId(string id, bool trackingEnabled)
    {
        // The permission is tested first, so a desktop, which answers false, counts as "limited"
        // whatever its id; "unknown" means permitted but without a usable id.
        var result = !trackingEnabled ? "limited" : IsDeviceIdValid(id) ? "success" : "unknown";
        // About one call in ten is sent, and it then counts as 10.
        OberranDatadogReporter.Instance.SendCounterMetric("deviceid", SampleRate.TenPercent, [OberranDatadog.Tag("result", result)], 1);
    }
}
