/*
 * Keeps a label at the text of its key by looking it up again when the key or the language
 * changes. Setting the key also sets Enabled, and the component listens for language changes only
 * between OnActivated and OnDeactivated. All translations reach the label through UpdateText,
 * which does nothing before OnStarted.
 */
using Engine;

namespace Foundation.Config;

/// <summary>Shows the text of a key that may change. Off while it has none.</summary>
public sealed class LocalizedText : Component
{
    [Serialized] private string? localizationKey;
    private Label? textComponent;
    private bool started;

    public event Action<string>? OnTextUpdated;

    public string? LocalizationKey
    {
        get => localizationKey;
        set
        {
            var hasKey = !string.IsNullOrEmpty(value);
            // The same key is skipped only while Enabled agrees with it, so setting it again
            // revives a component that was switched off.
            if (localizationKey == value && Enabled == hasKey) return;
            localizationKey = value;
            Enabled = hasKey;
            UpdateText();
        }
    }

    /// <summary>Setting it drops the key.</summary>
    public string? Text
    {
        get => textComponent?.Text;
        set
        {
            // Without this the next language change would write the key's text over the given one.
            LocalizationKey = null;
            if (textComponent is not null) textComponent.Text = value ?? "";
        }
    }

    protected override void OnCreated()
    {
        textComponent = GetComponent<Label>();
        if (string.IsNullOrEmpty(localizationKey)) Enabled = false;
    }

    protected override void OnStarted()
    {
        started = true;
        // Makes up for earlier calls, which returned early because started was still false.
        UpdateText();
    }

    protected override void OnActivated()
    {
        LocalizationService.LanguageUpdated += OnLanguageUpdated;
        UpdateText();
    }

    protected override void OnDeactivated() => LocalizationService.LanguageUpdated -= OnLanguageUpdated;

    private void OnLanguageUpdated(string code) => UpdateText();

    private void UpdateText()
    {
        if (string.IsNullOrEmpty(localizationKey) || !started || !IsActiveAndEnabled) return;
        var text = LocalizationService.GetLocalizedText(localizationKey);
        if (textComponent is not null) textComponent.Text = text;
        OnTextUpdated?.Invoke(text);
    }
}
