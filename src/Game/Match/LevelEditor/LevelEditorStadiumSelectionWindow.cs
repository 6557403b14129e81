/*
 * Wires the buttons of the level editor's first window to the callbacks in its data record. The
 * window decides nothing itself: it passes on the scene found on the clicked button, or the index
 * of the chosen deck.
 */
using Engine;
using Foundation.Config;
using Foundation.Core;
using Foundation.Ui;

namespace Game.Match.LevelEditor;

/// <summary>Where a match of the level editor begins: the stadium, and the decks of both sides.</summary>
public sealed class LevelEditorStadiumSelectionWindow : UIFoundationComponent
{
    [Serialized] private Button[] stadiumButtons = [];
    [Serialized] private Button deckButton = null!, backButton = null!;

    /// <summary>Its index is the deck's.</summary>
    [Serialized] private OptionList deckDropdown = null!;

    private LevelEditorStadiumSelectionWindowData windowData = null!;

    /// <summary>
    /// To be called once per window: each call adds handlers to the buttons and removes none.
    /// </summary>
    public Task SetupAsync(LevelEditorStadiumSelectionWindowData data)
    {
        windowData = data;
        // The order is the meaning of the index that OnOpenDeckSelected gets: 0 is the own deck, 1
        // the opponent's.
        deckDropdown.SetOptions([LocalizationService.GetLocalizedText("editor_own_deck"), LocalizationService.GetLocalizedText("editor_opponent_deck")]);
        foreach (var button in stadiumButtons) button.Clicked += () => OnStadiumButtonClick(button);
        // The index is read at the click, not at the setup, so the latest choice counts.
        deckButton.Clicked += () => windowData.OnOpenDeckSelected(deckDropdown.SelectedIndex);
        backButton.Clicked += windowData.OnBack;
        return Task.CompletedTask;
    }

    /// <summary>
    /// Each stadium button needs a StadiumSelectionInfo on the same object; without it the click
    /// fails.
    /// </summary>
    private void OnStadiumButtonClick(Button button) => windowData.OnStadiumSelectCallback(button.GetComponent<StadiumSelectionInfo>()!.TargetStadiumScene);
}

public sealed record LevelEditorStadiumSelectionWindowData(Action<Scenes> OnStadiumSelectCallback, Action<int> OnOpenDeckSelected, Action OnBack);

/// <summary>Which stadium a button stands for.</summary>
public sealed class StadiumSelectionInfo : Component
{
    [Serialized] public Scenes TargetStadiumScene { get; private set; }
}
