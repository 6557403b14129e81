/*
 * Switches a label between two authored texts, starting with the default one. Each is translated
 * when it is shown, not in advance.
 */
using Engine;
using Foundation.Config;

namespace Foundation.Ui;

/// <summary>A label with two texts.</summary>
public sealed class LabelSwitcher : Component
{
    [Serialized] private string defaultValue = "";
    [Serialized] private string alternativeValue = "";
    [Serialized] private Label label = null!;

    protected override void OnCreated() => Default();

    public void Default() => label.Text = Captions.Translate(defaultValue);

    public void Alternative() => label.Text = Captions.Translate(alternativeValue);
}
