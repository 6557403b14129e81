/*
 * Writes small content files into a temporary folder, loads them through the loop's asset system
 * and checks the resulting objects and the messages about mistakes. Write creates a file, Copy
 * loads a template and returns a component from a copy of it, and Note gathers what is logged. The
 * nested types exist to be named from XML and JSON, so their member names, nullability and access
 * are part of the tests. A test writes its files before it loads them.
 */
using System.Numerics;
using Engine;

namespace Engine.Tests.Content;

public class ContentTests : IDisposable
{
    private readonly GameLoop loop = new();
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly List<string> errors = [];

    public ContentTests()
    {
        loop.Assets.ContentFolder = folder;
        Log.Written += Note;
    }

    /// <summary>
    /// The handler comes off the static event first, then the loop goes, and the folder last, when
    /// nothing is loading from it any more.
    /// </summary>
    public void Dispose()
    {
        Log.Written -= Note;
        loop.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// Takes messages of any level, so Assert.Empty(errors) also rules out warnings.
    /// </summary>
    private void Note(LogLevel level, string text) => errors.Add(text);

    private void Write(string file, string text)
    {
        var path = Path.Combine(folder, file);
        // Keys such as "offers/summer" need their folders first; CreateDirectory does nothing if
        // they exist.
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    private T Copy<T>(string key) where T : class => loop.Assets.Load<Template>(key).Result!.Copy<T>();

    private interface IGreeter;

    private interface IPriced
    {
        Dictionary<string, int> Prices { get; }
    }

    /// <summary>
    /// Abstract, so content has to name the concrete type: "$type" in JSON, the element's name in
    /// XML.
    /// </summary>
    [Serialized]
    private abstract class Step
    {
        public string Text = "";
    }

    private sealed class SayStep : Step
    {
        public float Seconds = 1;
    }

    private sealed class Recipe : DataAsset, IPriced
    {
        /// <summary>
        /// Private and readonly, yet filled from the "steps" in JSON; the attribute is what opens
        /// it to content.
        /// </summary>
        [Serialized] private readonly List<Step> steps = [];
        [Serialized] public Recipe? Next { get; set; }
        [Serialized] public Dictionary<string, int> Prices { get; set; } = [];

        public List<Step> Steps => steps;
    }

    private sealed class Doorman : Component
    {
        /// <summary>
        /// Not nullable, so the content check demands it; Sign may be null and is not reported when
        /// it is missing.
        /// </summary>
        [Serialized] private Button bell = null!;
        [Serialized] public Label? Sign { get; set; }

        public Button Bell => bell;
    }

    private sealed class Greeter : Component, IGreeter
    {
        /// <summary>
        /// Nullable, unlike the Doorman's bell, so a Greeter without a button is no mistake.
        /// </summary>
        [Serialized] private Button? play = null;
        [Serialized] public Label? Title { get; set; }
        [Serialized] public IGreeter? Friend { get; set; }
        [Serialized] public SceneObject[] Parts { get; set; } = [];
        [Serialized] public Recipe? Recipe { get; set; }
        /// <summary>
        /// Typed as an interface, so an asset has to be found by what it implements: here a Recipe.
        /// </summary>
        [Serialized] public IPriced? Offer { get; set; }
        [Serialized] public List<Step> Steps { get; set; } = [];
        [Serialized] public ColorBlock Look { get; set; } = new();

        public Button? Play => play;
    }

    [Fact]
    public void ATemplateIsATreeOfObjectsAndComponentsThatPointAtEachOther()
    {
        // Next names the file itself. It must come back as the same object, not as a second copy
        // or an endless load.
        Write("data/hello.json", """{ "$type": "Recipe", "steps": [{ "$type": "SayStep", "Text": "hi", "Seconds": 2.5 }], "Next": "data/hello", "Prices": { "coin": 3 } }""");
        Write("windows/hello.xml", """
            <Object Layer="5">
              <Canvas SortingOrder="3" />
              <Greeter play="#play" Title="#play/Caption" Friend="#other" Parts="#play; #other" Recipe="data/hello" Offer="data/hello">
                <Look Pressed="#FF0000" />
                <Steps>
                  <SayStep Text="one" />
                  <SayStep Text="two" Seconds="4" />
                </Steps>
              </Greeter>
              <Object id="play" Box="20 30 200 80">
                <Button />
                <Object Name="Caption" Fill="5 6 7 8">
                  <Label Text="Play" Color="#2B1138" Align="Left" />
                </Object>
              </Object>
              <Object id="other" Anchor="Bottom" Offset="0 10" Size="50 60" Active="false">
                <Greeter />
              </Object>
            </Object>
            """);
        // The root has no Name in the file and gets "hello", the last part of its key; an id
        // serves as the name of its object too.
        var greeter = Copy<Greeter>("windows/hello");

        Assert.Empty(errors);
        Assert.Equal(("hello", 5, 3), (greeter.Owner.Name, greeter.Owner.Layer, greeter.GetComponent<Canvas>()!.SortingOrder));
        Assert.Same(greeter.Owner.Find("play"), greeter.Play!.Owner);
        // Fill gives the distances from the left, top, right and bottom edges: 200 - 5 - 7 = 188
        // wide and 80 - 6 - 8 = 66 high.
        Assert.Equal(("Play", TextAlign.Left, 188f, 66f), (greeter.Title!.Text, greeter.Title.Align, greeter.Title.RectTransform.Size.X, greeter.Title.RectTransform.Size.Y));
        // The canvas is 1080 by 1920 with its centre at the origin, so its top left corner is
        // (-540, 960). Box counts right and down from there, and half the size leads to the
        // centre: (-420, 890).
        Assert.Equal(new Vector3(-540 + 20 + 100, 960 - 30 - 40, 0), greeter.Play.RectTransform.WorldCenter);
        // From the bottom edge, up by the offset of 10 and half the height of 60: -920. Without a
        // RectTransform the default of zero would fail the comparison.
        Assert.Equal(new Vector3(0, -960 + 10 + 30, 0), greeter.Parts[1].Transform is RectTransform other ? other.WorldCenter : default);
        Assert.Same(greeter.Parts[1].GetComponent<Greeter>(), greeter.Friend);
        // Only Pressed is written in the file; Normal keeps the value that a new ColorBlock has.
        Assert.Equal((Color.Parse("#FF0000"), Color.White), (greeter.Look.Pressed, greeter.Look.Normal));
        Assert.Equal(["one", "two"], greeter.Steps.Select(s => s.Text));
        Assert.Equal((2.5f, 3), (((SayStep)greeter.Recipe!.Steps[0]).Seconds, greeter.Recipe.Prices["coin"]));
        Assert.Same(greeter.Recipe, greeter.Recipe.Next);
        Assert.Same(greeter.Recipe, greeter.Offer);
    }

    [Fact]
    public void TemplatesNestAndMayBeChangedWhereTheyAreUsed()
    {
        Write("button.xml", """
            <Object Size="200 80">
              <Image Color="#FFC421" />
              <Button />
              <Object Name="Caption" Fill="0 0 0 0"><Label Text="?" FontSize="40" /></Object>
            </Object>
            """);
        // Inside an object with a Template, Button changes the component that is already there,
        // and Path picks an existing child. Whatever is not mentioned stays: the caption keeps its
        // FontSize of 40, and the second use keeps all the template's own values.
        Write("window.xml", """
            <Object>
              <Canvas />
              <Greeter play="#ok" />
              <Object id="ok" Template="button" Size="300 80">
                <Button Interactable="false" />
                <Object Path="Caption"><Label Text="OK" /></Object>
              </Object>
              <Object Name="no" Template="button" />
            </Object>
            """);
        var window = Copy<Greeter>("window");
        var (ok, no) = (window.Play!, window.Owner.Find("no")!.GetComponent<Button>()!);
        Assert.Empty(errors);
        Assert.Equal((false, 300f, "OK", 40f), (ok.Interactable, ok.RectTransform.Size.X, Caption(ok).Text, Caption(ok).FontSize));
        Assert.Equal((true, 200f, "?"), (no.Interactable, no.RectTransform.Size.X, Caption(no).Text));

        static Label Caption(Button button) => button.Owner.Find("Caption")!.GetComponent<Label>()!;
    }

    [Fact]
    public void EveryMistakeIsToldWithItsLineAndTheRestStillWorks()
    {
        Write("bad.xml", """
            <Object>
              <Canvas />
              <Labl Text="a" />
              <Greeter Titel="#x" play="#nobody" Friend="#text" Recipe="data/none">
                <Look Pressed="red" />
              </Greeter>
              <Object id="text" Box="1 2 3" Colour="1">
                <Label Text="still here" FontSize="big" />
              </Object>
              <Object Template="missing" />
            </Object>
            """);
        var greeter = Copy<Greeter>("bad");
        Assert.Equal("still here", greeter.Owner.Find("text")!.GetComponent<Label>()!.Text);
        // Code that counts on the button goes on.
        greeter.Play!.Interactable = false;
        // Even a reference that found nothing gives a Button with an Owner, so neither of these
        // calls throws.
        greeter.Play.Owner.SetActive(true);
        Assert.Equal(
        [
            "bad.xml(3): <Labl>: there is no Component called \"Labl\". Did you mean \"Label\"?",
            "bad.xml(4): Greeter has no member \"Titel\". Did you mean \"Title\"?",
            "bad.xml(4): Greeter.Recipe: there is no Recipe \"data/none\".",
            "bad.xml(5): ColorBlock.Pressed: \"red\" is no colour: write #RRGGBB or #RRGGBBAA.",
            "bad.xml(7): an object has no \"Colour\".",
            "bad.xml(7): Box: \"1 2 3\" needs 4 numbers.",
            "bad.xml(8): Label.FontSize: \"big\" is no number.",
            "bad.xml(10): Template there is no Template \"missing\".",
            "bad.xml(4): Greeter.Friend: \"#text\" has no IGreeter.",
            "bad.xml(4): Greeter.play: nothing here has the id \"nobody\".",
        ], errors);
    }

    [Fact]
    public void ABrokenFileFailsWithItsLine()
    {
        Write("broken.xml", "<Object>\n  <Canvas>\n</Object>");
        Write("loop.xml", "<Object Template=\"loop\" />");
        // Malformed XML gives a null Result and a logged message, not an exception. The template
        // that contains itself does load, and only its nested use is reported.
        Assert.Null(loop.Assets.Load<Template>("broken").Result);
        Assert.Contains("broken.xml(3)", errors[0]);
        Assert.NotNull(loop.Assets.Load<Template>("loop").Result);
        Assert.Contains("contains itself", errors[1]);
    }

    [Fact]
    public void AFolderGivesAllItsAssets()
    {
        Write("offers/summer/b.txt", "second");
        Write("offers/summer/a.txt", "first");
        Write("offers/summer/sun.svg", "<svg/>");
        // The type filters by kind of file, leaving out the svg, and the order is by name: b was
        // written first. Without a type, as in the next call, a key finds its file whatever the
        // extension.
        Assert.Equal(["offers/summer/a.txt", "offers/summer/b.txt"], loop.Assets.Locate("offers/summer", typeof(string)));
        Assert.Equal(["offers/summer/sun.svg"], loop.Assets.Locate("offers/summer/sun"));

        var told = new List<string>();
        // Searches subfolders too, and the callback gets the assets in the order of the result.
        var all = loop.Assets.LoadAll<string>("offers", told.Add);
        Assert.Equal(["first", "second"], all.Result!);
        Assert.Equal(all.Result, told);
        loop.Assets.Release(all);
        // Compares references, not text: after the release the file has to be read again, which
        // makes a new string. A copy still held by the assets would be the same object.
        Assert.NotSame(all.Result![0], loop.Assets.Load<string>("offers/summer/a.txt").Result);
        Assert.Equal(AssetStatus.Failed, loop.Assets.LoadAll<string>("offers/winter").Status);
    }

    [Fact]
    public void AnInstanceGoesWhenItIsReleased()
    {
        Write("flag.xml", """<Object Name="flag" />""");
        var parent = new SceneObject();
        var flag = loop.Assets.Instantiate("flag", parent);
        Assert.Equal("flag", Assert.Single(parent.Children).Name);
        loop.Assets.Release(flag);
        // A second release of the same handle must do no harm. The child is looked for only after
        // the next step, by which time it has to be gone.
        loop.Assets.Release(flag);
        loop.Step();
        Assert.Empty(parent.Children);
        Assert.Equal(AssetStatus.Failed, loop.Assets.Instantiate("none").Status);
    }

    /// <summary>
    /// A broken picture is reported for itself and once more where a.xml uses it, as a different
    /// problem. The sound fine.svg, and the still good label beside the broken image, give none.
    /// </summary>
    [Fact]
    public void TheCheckFindsEachBrokenFileOnce()
    {
        Write("pictures/fine.svg", """<svg xmlns="http://www.w3.org/2000/svg" width="10" height="10"><rect width="10" height="10"/></svg>""");
        Write("pictures/ui/cut.svg", """<svg xmlns="http://www.w3.org/2000/svg" width="10" height="10"><rect """);
        Write("pictures/ui/lost.svg", """<svg xmlns="http://www.w3.org/2000/svg" width="10" height="10"><use href="#nobody"/></svg>""");
        Write("windows/a.xml", """<Object><Image Picture="pictures/ui/cut" /><Label Text="still here" /></Object>""");
        Write("windows/b.xml", """<Object><Image Picture="pictures/none" /></Object>""");
        Write("windows/c.xml", """<Object><Doorman /></Object>""");
        Write("data/c.json", """{ "$type": "Recipee" }""");
        Write("data/d.json", """{ "a": 1 """);
        string[] expected =
        [
            "Asset \"data/c\" (DataAsset): there is no DataAsset called \"Recipee\". Did you mean \"Recipe\"?",
            "data/d.json: Expected depth to be zero",
            "Asset \"pictures/ui/cut\" (Picture): Unexpected end of file",
            "windows/a.xml(1): Image.Picture: \"pictures/ui/cut\" did not load.",
            "windows/b.xml(1): Image.Picture: there is no Picture \"pictures/none\".",
            "windows/c.xml: Doorman on \"c\" needs its \"bell\".",
            "pictures/ui/lost.svg: no part is called \"nobody\"",
        ];
        // Expected texts are only beginnings: a problem that starts with its entry is replaced by
        // it, so the rest of a parser's message may vary. Problems that differ, are extra or are
        // missing still break the comparison, and so does another order.
        Assert.Equal(expected, ContentCheck.Run().Select((problem, i) => i < expected.Length && problem.StartsWith(expected[i]) ? expected[i] : problem));
    }

    [Fact]
    public void ScenesWakeWithAllTheirObjects()
    {
        Write("scenes/Menu.xml", """
            <Scene>
              <Object Name="a"><Greeter Friend="#b" /></Object>
              <Object id="b"><Greeter /></Object>
            </Scene>
            """);
        // LoadAsync needs the loop to move on, so Run drives it until the scene is there. The
        // first root points at the second, which works only if references are joined after all
        // roots exist.
        var scene = loop.Run(loop.Scenes.LoadAsync("Menu"));
        Assert.Equal(["a", "b"], scene.Roots.Select(root => root.Name));
        Assert.Same(scene.Roots[1].GetComponent<Greeter>(), scene.Roots[0].GetComponent<Greeter>()!.Friend);
    }
}
