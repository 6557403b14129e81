using Engine;
using Foundation.Ui;

namespace Desktop;

/// <summary>Shows the pages of the content's "gallery" folder: every widget and effect has one there, to be looked at and tried by hand.</summary>
public sealed class Gallery : Component
{
    [Serialized] private RectTransform stage = null!;
    [Serialized] private RectTransform menu = null!;
    [Serialized] private SceneObject backdrop = null!;
    [Serialized] private Label title = null!;
    [Serialized] private Button back = null!;
    [Serialized] private Button pageButton = null!;

    private SceneObject? page;

    /// <summary>The page to begin with; the program's option sets it.</summary>
    public static string FirstPage { get; set; } = "";

    /// <summary>The names of all pages.</summary>
    public static IEnumerable<string> Pages =>
        Directory.GetFiles(Path.Combine(GameLoop.Current.Assets.ContentFolder, "gallery"), "*.xml").Select(Path.GetFileNameWithoutExtension).OfType<string>().Order();

    public void Open(string name)
    {
        Close();
        if (GameLoop.Current.Assets.Load<Template>($"gallery/{name}").Result is not { } template) return;
        page = template.Copy(stage.Owner);
        title.Text = TitleOf(name);
        ShowWorld(page.GetComponent<WorldPage>() is { FillsTheScreen: true });
        menu.Owner.SetActive(false);
        back.Owner.SetActive(true);
    }

    public void Close()
    {
        page?.Destroy();
        page = null;
        title.Text = "Gallery";
        ShowWorld(false);
        menu.Owner.SetActive(true);
        back.Owner.SetActive(false);
    }

    protected override void OnCreated()
    {
        back.Clicked += Close;
        pageButton.Owner.SetActive(false);
        foreach (var name in Pages) AddButton(name);
        Close();
        if (FirstPage != "") Open(FirstPage);
    }

    protected override void OnFrame()
    {
        // An open window takes the key for itself.
        if (GameLoop.Current.Input.WentDown(Key.Escape) && !(GameUIManager.Instance.Exists() && GameUIManager.Instance.GetTopMostInstance().Exists())) Close();
    }

    /// <summary>The world takes the backdrop's place, and its effects spare the gallery's own canvas.</summary>
    private void ShowWorld(bool on)
    {
        backdrop.SetActive(!on);
        GetComponent<Canvas>()!.Camera = on ? null : Camera.Main;
    }

    private void AddButton(string name)
    {
        var button = pageButton.Owner.Duplicate();
        button.SetActive(true);
        button.GetComponent<ButtonFace>()!.Text = TitleOf(name);
        button.GetComponent<Button>()!.Clicked += () => Open(name);
    }

    private static string TitleOf(string name) => char.ToUpperInvariant(name[0]) + name[1..].Replace('-', ' ');
}
