/*
 * Shows the price of the next level or the note that there is none; the window decides which and
 * listens to the button itself.
 */
using System.Globalization;
using Engine;
using Foundation.Config;

namespace Game.Footballers;

/// <summary>The button that buys the next level.</summary>
public sealed class FootballerInfoUpgradeButtonView : Component
{
    [Serialized] private Button button = null!;
    [Serialized] private ButtonFace face = null!;

    public Button GetButton() => button;

    public void UpdateButton(int currency, bool active)
    {
        face.Text = currency.ToString(CultureInfo.CurrentCulture);
        button.Interactable = active;
    }

    /// <summary>
    /// Title and picture are taken away and UpdateButton does not bring them back, so this state is
    /// final for the view.
    /// </summary>
    public void SetButtonToMaxLevel()
    {
        face.Title!.Owner.SetActive(false);
        face.Picture = null;
        face.Text = LocalizationService.GetLocalizedText("max_level");
        button.Interactable = false;
    }

    public void Hide() => Owner.SetActive(false);
}
