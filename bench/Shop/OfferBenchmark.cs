/*
 * Measures the promotion system with a thousand offers in three situations: the clock has moved on
 * by a second, it has not moved, and an event is published. Make writes each offer as a JSON file
 * into a temporary folder and loads it as an asset, so the loop must exist and its content folder
 * must point there before the campaign is loaded. PromoManager is static, and Cleanup ends its
 * work before the folder goes.
 */
using Engine;
using Foundation.Promotions;

namespace Bench.Shop;

/// <summary>A second on the clock of a thousand offers. Each waits for a date, an event and a time, and a rule decides whether it counts.</summary>
internal sealed class OfferBenchmark : IBenchmark
{
    private const int Offers = 1000;

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Run(Measure measure)
    {
        App.DataFolder = folder;
        using var loop = new GameLoop();
        loop.Assets.ContentFolder = folder;
        var (seconds, begin) = (0, DateTime.UtcNow);
        // The lambda reads the captured counter at each call. Time therefore moves only where the
        // first measurement raises it, and stands still in the two after it.
        loop.Clock.UtcNow = () => begin.AddSeconds(seconds);
        PromoManager.Initialize(null, null, null, null, new AssetCatalogDeliveryDelegate(), new LayoutDelegate(), null, null, null, null, new NoEvents());
        PromoManager.LoadCampaign([.. Enumerable.Range(0, Offers).Select(Make)]);
        PromoManager.PublishQueuedEvents();

        measure.Alone($"{Offers} offers, a second", () =>
        {
            seconds++;
            PromoManager.UpdateCurrentTimestamp();
        }, 50);
        measure.Alone($"{Offers} offers, a frame between", PromoManager.UpdateCurrentTimestamp, 50);
        measure.Alone($"{Offers} offers, an event", () => PromoManager.Publish("ON_MATCH_PLAYED_EVENT"), 20);

        PromoManager.Cleanup();
        Directory.Delete(folder, recursive: true);
    }

    private OfferConfig Make(int number)
    {
        // In this raw string single braces are plain JSON, and only double ones insert a value.
        // The maxCount varies from 100000 to 100099: offer 250 gets 250 % 100 + 100000 = 100050.
        File.WriteAllText(Path.Combine(folder, $"offer{number}.json"), $$"""
            {
              "$type": "OfferConfig", "campaignId": "bench", "shouldSkipSaveState": true,
              "startTriggerConfig": { "$type": "TriggerOnEventConfig", "maxCount": {{number % 100 + 100000}}, "activationEventConfig": { "EventsNames": ["ON_MATCH_PLAYED_EVENT"], "ActivateOnFirstEvent": true } },
              "killTriggerConfig": { "$type": "TriggerOnDeltaTimeConfig", "DeltaTime": 1000000 },
              "DataAccessDictionary": { "IsEnabled": { "RootNode": { "MethodId": 100, "Entries": [{ "UserPropertyInfo": { "$type": "StringUserPropertyInfo", "Expected": "nowhere" }, "Value": false }], "Value": true } } }
            }
            """);
        return GameLoop.Current.Assets.Load<OfferConfig>($"offer{number}").Result!;
    }

    /// <summary>
    /// Subscribes to nothing, as Run publishes the measured event itself.
    /// </summary>
    private sealed class NoEvents : EventsDelegate
    {
        public override void Register() { }
        public override void Unregister() { }
    }
}
