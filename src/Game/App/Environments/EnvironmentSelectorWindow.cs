/*
 * Shows the choice of environment and configuration and hands the result to a callback. SetupAsync
 * must come first: it stores the model, fills the controls from it and subscribes the handlers.
 * Accepting reads the controls at that moment and passes them on as one value; the window itself
 * applies nothing.
 */
using Engine;
using Foundation.Core;
using Foundation.Ui;

namespace Game.App;

/// <summary>Lets a tester choose the backend and the tables that the game works with.</summary>
public sealed class EnvironmentSelectorWindow : UIFoundationComponent
{
    [Serialized] private OptionList environmentDropDown = null!;
    [Serialized] private OptionList configurationDropdown = null!;
    [Serialized] private Button acceptButton = null!;
    [Serialized] private InputField customDravikEndPointInputField = null!;
    [Serialized] private InputField configurationBucketValue = null!;
    [Serialized] private Label contentInstalledText = null!;

    private EnvironmentSelectorWindowModel windowModel = null!;

    /// <summary>
    /// Reads through the model, so it fails until SetupAsync has stored one.
    /// </summary>
    private BuildEnvironmentSettings Settings => windowModel.BuildEnvironmentSettings;

    public Task SetupAsync(EnvironmentSelectorWindowModel windowModel)
    {
        this.windowModel = windowModel;
        // Case is ignored and the last match wins. Without a match the result is -1, and the list
        // keeps the selection it had.
        var current = environmentDropDown.Options.FindLastIndex(name => name.Equals(Settings.DisplayName, StringComparison.OrdinalIgnoreCase));
        if (current >= 0) environmentDropDown.SelectedIndex = current;
        configurationDropdown.SelectedIndex = 0;
        customDravikEndPointInputField.Text = windowModel.CustomDravikEndpoint;
        // Subscribed after the first text is set, so that an empty endpoint from the model is
        // shown as it is and not replaced by the handler.
        customDravikEndPointInputField.Changed += OnCustomDravikEndPointChanged;
        acceptButton.Clicked += OnAcceptClick;
        contentInstalledText.Text = $"Content installed: {Settings.DisplayName}/{windowModel.CurrentContentVersion}";
        return Task.CompletedTask;
    }

    /// <summary>Nothing lies behind this window.</summary>
    public override bool TryCustomBackButtonBehaviour() => true;

    /// <summary>
    /// With a null callback a press does nothing. The environment goes out as an index into the
    /// list, so the receiver must know the same order of options.
    /// </summary>
    public void OnAcceptClick() => windowModel.OnAcceptCallback?.Invoke(new EnvironmentSelectorWindowData(
        customDravikEndPointInputField.Text, environmentDropDown.SelectedIndex, configurationBucketValue.Text, configurationDropdown.SelectedIndex));

    protected override void OnDestroyed()
    {
        acceptButton.RemoveAllListeners();
        base.OnDestroyed();
    }

    /// <summary>An emptied field offers the environment's own address again.</summary>
    private void OnCustomDravikEndPointChanged(string endpoint)
    {
        if (endpoint.Length == 0) customDravikEndPointInputField.Text = Settings.NetworkSettings.DravikEndpoint;
    }
}

public sealed record EnvironmentSelectorWindowModel(
    Action<EnvironmentSelectorWindowData>? OnAcceptCallback, BuildEnvironmentSettings BuildEnvironmentSettings, string CustomDravikEndpoint, int CurrentContentVersion);

/// <summary>What was chosen; the lists tell by index.</summary>
public readonly record struct EnvironmentSelectorWindowData(
    string CustomDravikEndPoint, int EnvironmentSelection, string ConfigurationVersionValue, int ConfigurationDropdownValue);
