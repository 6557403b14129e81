/*
 * Checks that serializable maps, type references and plain fields survive the ways content
 * travels: loading from JSON, copying a template, and storing through PersistenceService. The last
 * test lets services named in an XML template register themselves. Assets are written into the
 * resources folder below DataFolder, which the constructor makes the content folder of the loop.
 */
using Engine;
using Foundation.Core;

namespace Foundation.Tests.Core;

public class ContentRecordTests : CoreStage
{
    public sealed class PriceList : ResourceDataAssetSingleton<PriceList>
    {
        [Serialized] public SerializableDictionary<string, int> Prices = [];
        [Serialized] public SerializableType Owner = new();
        [Serialized] public float Discount;
        [Serialized] public bool IsOpen;
        [Serialized] public List<string> Days = [];
    }

    public sealed class PriceTag : Component
    {
        [Serialized] public SerializableDictionary<string, int> Prices = [];
    }

    public ContentRecordTests()
    {
        Loop.Assets.ContentFolder = DataFolder;
        // The instance is static and would otherwise carry the asset of an earlier test into this
        // one.
        PriceList.Instance = null;
    }

    [Fact]
    public void MapsAndTypesComeOutOfTheContentWhateverTheAssetIsCalled()
    {
        // Asked before there is a file; the miss must not be remembered, since the same property
        // finds the asset below.
        Assert.Null(PriceList.Instance);
        // An asset of another type, first by name, which the search has to pass over.
        Write("aaa", """{ "$type": "SceneInfo" }""");
        Write("winter-prices", $$"""
            { "$type": "PriceList", "Prices": { "keys": ["ball", "boots"], "values": [3, 8] }, "Owner": { "dataStr": "{{typeof(UserData).AssemblyQualifiedName}}" } }
            """);
        var list = PriceList.Instance!;
        Assert.Equal([new("ball", 3), new("boots", 8)], list.Prices);
        Assert.Equal(new SerializableType { Type = typeof(UserData) }, list.Owner);
    }

    [Fact]
    public void ARepeatedKeyCostsOnlyWhatFollowsIt()
    {
        // Reading stops at the second "ball": the pair before it stays, while 5 and the pair of
        // "boots" and 8 are lost.
        Write("PriceList", """{ "$type": "PriceList", "Prices": { "keys": ["ball", "ball", "boots"], "values": [3, 5, 8] } }""");
        Assert.Equal([new("ball", 3)], PriceList.Instance!.Prices);
    }

    [Fact]
    public void ACopyHasAMapOfItsOwn()
    {
        var tag = new SceneObject("tag", inert: true).AddComponent<PriceTag>();
        tag.Prices["ball"] = 3;
        var copy = new Template(tag.Owner).Copy<PriceTag>();
        // Changed after the copying, so a map shared by both would show 4 in the copy.
        tag.Prices["ball"] = 4;
        Assert.Equal([new("ball", 3)], copy.Prices);
    }

    [Fact]
    public void AnAssetThatTheGameKeepsComesBackWhole()
    {
        var list = DataAsset.Create<PriceList>();
        list.Prices["ball"] = 3;
        list.Owner.Type = typeof(UserData);
        (list.Discount, list.IsOpen, list.Days) = (0.25f, true, ["Monday", "Friday"]);
        PersistenceService.Set("prices", list);
        // Set must have taken the content as it was: the stored list still says 3.
        list.Prices["ball"] = 4;
        var stored = PersistenceService.Get<PriceList>("prices");
        Assert.Equal([new("ball", 3)], stored.Prices);
        Assert.Equal((typeof(UserData), 0.25f, true, "Monday Friday"), (stored.Owner.Type, stored.Discount, stored.IsOpen, string.Join(' ', stored.Days)));
    }

    public sealed class Doorman : Component, IServiceImplementation
    {
        public static Doorman? Current;

        public void SetSelfAsImplementation() => Current = this;
        public void OnSetAsImplementation(object? previousImplementation) { }
        public void OnRemovedAsImplementation() { }
    }

    [Fact]
    public void ServicesThatTheContentNamesRegisterThemselves()
    {
        // Write also creates the resources folder, which the File.WriteAllText below needs.
        Write("players", """{ "$type": "DefaultUserService" }""");
        Write("scene", """{ "$type": "SceneInfo" }""");
        File.WriteAllText(Path.Combine(DataFolder, "resources", "services.xml"), """
            <Object>
              <ServicesRegistererBehaviour registerOnStart="true"><services services="resources/scene; resources/players; #doorman" /></ServicesRegistererBehaviour>
              <Object><Doorman id="doorman" /></Object>
            </Object>
            """);
        // The list names a scene description, which is no service, then an asset, then a component
        // by its id; the first must not keep the other two from registering.
        var services = Loop.Assets.Load<Template>("resources/services").Result!.Copy();
        Loop.Step();
        Assert.Same(Loop.Assets.Load<DefaultUserService>("resources/players").Result, UserService.Implementation);
        Assert.Same(services.Children[0].GetComponent<Doorman>(), Doorman.Current);
        UserService.Implementation = null!;
    }

    private void Write(string name, string text)
    {
        Directory.CreateDirectory(Path.Combine(DataFolder, "resources"));
        File.WriteAllText(Path.Combine(DataFolder, "resources", name + ".json"), text);
    }
}
