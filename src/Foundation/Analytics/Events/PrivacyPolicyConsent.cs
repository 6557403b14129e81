/*
 * Describes the consent event and the asset type that builds it from its own three texts. Context
 * and Step are required, so an empty one is logged as an error; an empty ClickResult is dropped
 * without a word and its key is left out.
 */
namespace Foundation.Analytics;

/// <summary>The player opened a legal document.</summary>
public sealed class PrivacyPolicyConsent() : OberranEvent("privacy_policy_consent", Fields)
{
    /// <summary>
    /// Row numbers are the indexes used by the properties below.
    /// </summary>
    private static readonly EventField[] Fields =
    [
        new("ClickResult", "click_result", FieldKind.Optional, 50),
        new("Context", "context", FieldKind.Required, 256),
        new("Step", "step", FieldKind.Required, 50),
    ];

    public string ClickResult { get => Text(0); set => Set(0, value); }
    public string Context { get => Text(1); set => Set(1, value); }
    public string Step { get => Text(2); set => Set(2, value); }
}

public abstract class PrivacyPolicyConsentDataAsset : EventDataAsset<PrivacyPolicyConsent>
{
    public abstract string ClickResult { get; }
    public abstract string Context { get; }
    public abstract string Step { get; }

    protected override PrivacyPolicyConsent Build() => new()
    {
        ClickResult = ClickResult,
        Context = Context,
        Step = Step,
    };
}
