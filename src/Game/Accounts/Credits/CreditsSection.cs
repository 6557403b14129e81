/*
 * Fills one block of the credits with a readable heading made from the section's key and the names
 * below it.
 */
using Engine;
using Foundation.Config;

namespace Game.Accounts;

public sealed class CreditsSection : Component
{
    [Serialized] private Label sectionText = null!;
    [Serialized] private Label namesText = null!;

    public void Initialize(string section, IReadOnlyList<string> names)
    {
        sectionText.Text = FormatSection(section);
        // One name to a line; an empty list gives an empty text.
        namesText.Text = string.Join("\n", names);
    }

    /// <summary>Without a text of its own, "lead_programmer" reads "Lead programmer".</summary>
    private static string FormatSection(string section) =>
        LocalizationService.GetLocalizedText(section).Replace('_', ' ') is [var first, .. var rest] ? char.ToUpperInvariant(first) + rest : "";
}
