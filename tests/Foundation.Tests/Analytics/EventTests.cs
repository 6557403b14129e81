/*
 * Checks the events that the Oberran library builds, by reading its log instead of the network.
 * The constructor sets the library up and listens to its logger: lines about posted events are cut
 * down to name and JSON in posted, while warnings and errors gather in complaints. The logger
 * belongs to a single shared instance that outlives a test, so Dispose has to take the listeners
 * off again.
 */
using Engine;
using Foundation.Analytics;

namespace Foundation.Tests.Analytics;

public class EventTests : IDisposable
{
    /// <summary>
    /// Answers within the request itself, with an empty identifier and tracking not allowed.
    /// </summary>
    private sealed class Nobody : IAdvertisingIdentifier
    {
        public bool Request(Action<string, bool, string> completed)
        {
            completed("", false, "");
            return true;
        }
    }

    private readonly GameLoop loop = new();
    private readonly OberranLogger logger = Oberran.Instance.Logger;
    private readonly List<string> posted = [], complaints = [];

    public EventTests()
    {
        // Comes before the listeners are added, so nothing logged by the setup gets into the
        // lists.
        Oberran.Instance.Setup(new EnvironmentProperties("key", "secret"), Oberran.PendingUserIdTag, "s1");
        logger.OnLogInfoReceived += NotePosted;
        logger.OnLogWarningReceived += complaints.Add;
        logger.OnLogErrorReceived += complaints.Add;
    }

    public void Dispose()
    {
        logger.OnLogInfoReceived -= NotePosted;
        // Delegates of the same method on the same list are equal, so this removes the one added
        // in the constructor.
        logger.OnLogWarningReceived -= complaints.Add;
        logger.OnLogErrorReceived -= complaints.Add;
        loop.Dispose();
    }

    private void NotePosted(string line)
    {
        // Cuts 14 characters from the front and 13 from the end. The start is checked but the end
        // is not, so a line that begins this way must also close with the expected words.
        if (line.StartsWith("Posting event ", StringComparison.Ordinal)) posted.Add(line["Posting event ".Length..^" to the queue".Length]);
    }

    [Fact]
    public void AnEventComplainsAboutItsFieldsAndGoesOutAnyway()
    {
        OberranEventFactory.ReportClickEvent("family", "", "", "é\"", new string('x', 51), "tap", []);
        // Empty fields are left out, whereas the placement goes out whole though it is one
        // character too long. The keys are in alphabetical order, and the é is written as an
        // escape.
        Assert.Equal([$$"""feature_click {"feature_family":"family","interaction_type":"tap","placement":"{{new string('x', 51)}}","ref_id":"\u00e9\""}"""], posted);
        // An empty required field is named twice: when it is set, and again when the finished
        // event is checked. The empty third argument draws no complaint.
        Assert.Equal(
        [
            "Field 'FeatureSubFamily' is required, it cannot be set as empty string. Empty string values are omitted from transmission",
            "Field 'ExtraInfo' is required, it cannot be set as empty List. Empty list values are omitted from transmission",
            "Field 'ExtraInfo' is required but wasn't set",
            "Field 'FeatureSubFamily' is required but wasn't set",
            "Field 'Placement' is too big, maximum size is 50",
        ], complaints);
    }

    [Fact]
    public void TheTwoOrdersOfAClicksArgumentsMeanTheSame()
    {
        OberranEventFactory.ReportClickEvent("family", "sub", "type", "ref", "menu", "tap", ["a\"b", 1, 2.5, true]);
        // Here the interaction comes before the placement, the other way round than in the call
        // above.
        FeatureOberranEventReporter.ReportClickEvent("family", "sub", "type", "ref", "tap", "menu", ["a\"b", 1, 2.5, true]);
        Assert.Contains("""{"extra_info":["a\"b",1,2.5,true],"feature_family":"family",""", posted[0], StringComparison.Ordinal);
        Assert.Contains("""
            "interaction_type":"tap","placement":"menu"
            """, posted[0], StringComparison.Ordinal);
        Assert.Equal(posted[0], posted[1]);
    }

    [Fact]
    public void ADeviceWithoutIdentifierHoldsNoEventBack()
    {
        // The identifier's source is static, so the former one is kept and put back for other
        // tests.
        var former = OberranDefaults.AdvertisingIdentifier;
        OberranDefaults.AdvertisingIdentifier = new Nobody();
        OberranEventFactory.ReportClientInitEvent();
        // Before any step only this event is out; client_init follows during the steps below, once
        // the identifier has been asked for.
        Assert.Equal(["""client_init_extended {"user_var":false}"""], posted);
        for (var i = 0; i < 10; i++) loop.Step();
        OberranDefaults.AdvertisingIdentifier = former;
        Assert.Equal(2, posted.Count);
        Assert.StartsWith("""client_init {"advertising_tracking_enabled":false,"bundle_id":""", posted[1], StringComparison.Ordinal);
        Assert.DoesNotContain("device_id", posted[1], StringComparison.Ordinal);
    }
}
