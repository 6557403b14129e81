/*
 * Shows the settings and the credits with made-up data. The settings open the credits through the
 * credits' own sample, so both ways to them show the same names.
 */
using Game.Accounts;

namespace Desktop;

public sealed class SettingsSample() : WindowSample<SettingsWindow>("Settings")
{
    /// <summary>
    /// Open is called without a queue here, and the settings are not closed first.
    /// </summary>
    protected override Task SetUp(SettingsWindow window) => window.SetupAsync(new SettingsWindowData(
        null, null, null, new CreditsSample().Open, Close, null, null, null, null, "1.0.0(#1) / Local / 1 / 12", "7f3a-02c9-55de") { SoundEffectsEnabled = true });
}

public sealed class CreditsSample() : WindowSample<CreditsWindow>("Credits")
{
    /// <summary>
    /// Groups run from one name to fourteen, "Tester 1" to "Tester 14".
    /// </summary>
    protected override Task SetUp(CreditsWindow window) => window.SetupAsync(new CreditsWindowData(Close, new Dictionary<string, List<string>>
    {
        ["direction"] = ["Ada Lund"],
        ["lead_programmer"] = ["Ben Okoro", "Clara Voss"],
        ["art"] = ["Dario Melis", "Edda Halvorsen", "Femi Adeyemi"],
        ["sound"] = ["Gwen Parry"],
        ["testing"] = [.. Enumerable.Range(1, 14).Select(i => $"Tester {i}")],
    }));
}
