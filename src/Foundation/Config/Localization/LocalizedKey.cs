using Engine;

namespace Foundation.Config;

/// <summary>Keeps a label at the text of a key, also when the language changes.</summary>
[Serialized]
public sealed class LocalizedKey
{
    public string key = "";

    private Label? textComponent;
    private Func<object?>? formatProvider;

    /// <param name="formatProvider">Gives the value for the text's first gap.</param>
    public void Setup(Label? widget, Func<object?>? formatProvider)
    {
        SetFormatProvider(formatProvider);
        SetTextComponent(widget);
    }

    public void SetFormatProvider(Func<object?>? provider) => formatProvider = provider;

    /// <summary>Null lets go of the label, and of the language.</summary>
    public void SetTextComponent(Label? widget)
    {
        LocalizationService.LanguageUpdated -= OnLanguageUpdated;
        textComponent = widget;
        if (widget is null) return;
        LocalizationService.LanguageUpdated += OnLanguageUpdated;
        UpdateTextComponent();
    }

    public string Localize() => formatProvider is null ? LocalizationService.GetLocalizedText(key) : FormatLocalized(formatProvider());

    public string FormatLocalized(params object?[] args) => LocalizationService.Format(key, args);

    public void UpdateTextComponent()
    {
        if (textComponent.Exists()) textComponent.Text = Localize();
    }

    private void OnLanguageUpdated(string code) => UpdateTextComponent();
}

/// <summary>Shows the text of a key on the label of its object.</summary>
[Requires(typeof(Label)), Single]
public sealed class RichTextLocalizedKey : Component
{
    [Serialized] private LocalizedKey localized = new();
    private Label? cachedTextComponent;
    private bool isCreated;

    public Label TextComponent => cachedTextComponent ??= GetComponent<Label>()!;

    public string Text => TextComponent.Text;

    public void Show(string key)
    {
        localized.key = key;
        if (isCreated) localized.Setup(TextComponent, null);
        else TextComponent.Text = localized.Localize();
    }

    protected override void OnCreated()
    {
        isCreated = true;
        if (localized.key.Length > 0) localized.Setup(TextComponent, null);
    }

    protected override void OnDestroyed() => localized.SetTextComponent(null);
}
