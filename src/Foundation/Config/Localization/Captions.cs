using Engine;

namespace Foundation.Config;

/// <summary>Content writes a text as "@key" where players of each language read their own.</summary>
public static class Captions
{
    private const char KeyMark = '@';

    public static string Translate(string text) => text.StartsWith(KeyMark) ? LocalizationService.GetLocalizedText(text[1..]) : text;

    /// <summary>Keeps all labels below an object in the player's language.</summary>
    public static void Localize(SceneObject root)
    {
        foreach (var label in root.GetComponentsInChildren<Label>(includeInactive: true).ToArray())
            if (label.Text.StartsWith(KeyMark)) label.Owner.AddComponent<RichTextLocalizedKey>().Show(label.Text[1..]);
    }
}
