/*
 * Listens for login and configuration events and reports them as counters and durations. OnCreated
 * checks the settings, starts the reporter and only then subscribes, so with invalid settings no
 * handler is attached. The handlers build tags and go through Count or Measure, which do nothing
 * while the reporter is null. OnDestroyed stops the reporter and removes the subscriptions.
 */
using System.Globalization;
using Engine;
using Foundation.Core;

namespace Foundation.Analytics;

/// <summary>Owns the metrics reporter and turns the program's metric events into samples.</summary>
public class DatadogManager : Component
{
    [Serialized] protected string Endpoint = "";
    [Serialized] protected string AppId = "";

    /// <summary>What the program sets in place of the scene's endpoint: the local server has another port at each start.</summary>
    public static string? EndpointOverride { get; set; }

    /// <summary>Null when the settings are not valid, and after the end.</summary>
    protected Reporter? Datadog { get; private set; }

    protected override void OnCreated()
    {
        // Read only here, so an override must be set before the component is created. Only null
        // falls back to the scene's endpoint; an empty override is taken as it is and fails the
        // check below.
        var endpoint = EndpointOverride ?? Endpoint;
        // Two characters are refused, three are enough.
        if (AppId.Length < 3)
        {
            Log.Error("[DatadogManager] 'AppId' is invalid");
            return;
        }
        if (!Uri.IsWellFormedUriString(endpoint, UriKind.Absolute))
        {
            Log.Error("[DatadogManager] 'Endpoint' is invalid");
            return;
        }
        // The environment router must already have its instance at this point.
        Datadog = new Reporter(endpoint, AppId, Engine.App.Version, BuildEnvironmentRouter.Instance!.Settings.DisplayName, OberranDefaults.Platform);
        Datadog.Start();

        GlobalEventDispatcher.AddSubscriber<LoginUpdateEvent>(OnLoginCompleted, this);
        GlobalEventDispatcher.AddSubscriber<ConfigurationUpdateEvent>(OnConfigDownloadUpdate, this);
        GlobalEventDispatcher.AddSubscriber<ConfigurationRestoreEvent>(OnConfigurationRestoreAttempt, this);
        GlobalEventDispatcher.AddSubscriber<ConfigurationDownloadFailureEvent>(OnConfigurationDownloadFailure, this);
        GlobalEventDispatcher.AddSubscriber<DownloadedConfigurationKeyMismatchEvent>(OnConfigurationKeyMismatchEvent, this);
    }

    protected override void OnDestroyed()
    {
        // The reporter is null when OnCreated gave up early, and removing the subscriber is done
        // in either case.
        Datadog?.Stop();
        Datadog = null;
        GlobalEventDispatcher.RemoveSubscriber(this);
    }

    /// <summary>
    /// Adds one to a counter. The task is not awaited, so the caller goes on at once.
    /// </summary>
    protected void Count(string name, params DataDogTag[] tags) => Datadog?.SendEvent(MetricType.Counter, name, 1, tags, 1).Forget();

    /// <summary>
    /// Rounds to whole milliseconds: a login of 1.2346 seconds arrives as 1234.6 and is sent as
    /// 1235.
    /// </summary>
    protected void Measure(string name, double milliseconds, DataDogTag[]? tags) =>
        Datadog?.SendEvent(MetricType.Histogram, name, (int)Math.Round(milliseconds), tags, 1).Forget();

    /// <summary>
    /// The invariant culture keeps tag values equal on devices with different languages; otherwise
    /// one value could be split into several tags.
    /// </summary>
    protected static DataDogTag Tag(string name, object value) => new(name, Convert.ToString(value, CultureInfo.InvariantCulture));

    private void OnConfigDownloadUpdate(ConfigurationUpdateEvent e)
    {
        // One update gives two metrics: the count of applied versions, and the time with file
        // count and size as tags.
        Count("config_download", Tag("type", "client"), Tag("previous_version", e.PreviousVersion), Tag("next_version", e.NextVersion),
            Tag("resource_type", "na"), Tag("operation", "applied"));
        // Event times are seconds, while Measure expects milliseconds.
        Measure("config_download_time", e.Time * 1000,
        [
            Tag("type", "client"), Tag("previous_version", e.PreviousVersion), Tag("next_version", e.NextVersion), Tag("resource_type", "na"),
            Tag("files_downloaded", e.FilesDownloaded), Tag("size", e.FilesSize),
        ]);
    }

    private void OnConfigurationRestoreAttempt(ConfigurationRestoreEvent e) => Count("config_restore",
        Tag("faulty_content_version", e.FaultyContentVersion), Tag("fallback_content_version", e.FallbackContentVersion), Tag("reason", e.Reason),
        Tag("success", e.Success), Tag("faulty_table_name", e.FaultyTableName));

    /// <summary>
    /// The key is cut here to 20 characters because this event, unlike the restore event, carries
    /// its text in full.
    /// </summary>
    private void OnConfigurationKeyMismatchEvent(DownloadedConfigurationKeyMismatchEvent e) => Count("config_key_mismatch",
        Tag("missing_key", Texts.Cut(e.MissingKey)), Tag("current_content_version", e.CurrentContentVersion),
        Tag("target_content_version", e.TargetContentVersion));

    private void OnConfigurationDownloadFailure(ConfigurationDownloadFailureEvent e) => Count("config_download_failure",
        Tag("current_content_version", e.CurrentContentVersion), Tag("target_content_version", e.TargetContentVersion), Tag("reason", Texts.Cut(e.Reason)));

    private void OnLoginCompleted(LoginUpdateEvent e) =>
        Measure("login", e.Time * 1000, [Tag("realm", e.Realm), Tag("result", e.Success ? "ok" : "nok")]);
}
