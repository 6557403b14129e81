using Foundation.Ui;

namespace Game.Footballers;

/// <summary>Opens the deck screen.</summary>
public class DeckSubStateEnterUIDelegate
{
    public virtual async Task<DeckWindow> EnterUIAsync(DeckWindowData deckWindowData)
    {
        var window = await GameUIManager.Instance.EnterAsyncWithParameters<DeckWindow>(window =>
        {
            window.Setup(deckWindowData);
            return Task.CompletedTask;
        });
        return window ?? throw new InvalidOperationException("The deck screen is open already.");
    }
}

/// <summary>For a deck of the level editor, which is its own way back.</summary>
/// <param name="titleKey">Whose deck it is.</param>
public sealed class LevelEditorDeckSubStateEnterUIDelegate(Action onBackCallback, string titleKey) : DeckSubStateEnterUIDelegate
{
    public override async Task<DeckWindow> EnterUIAsync(DeckWindowData deckWindowData)
    {
        (deckWindowData.BackButtonCallback, deckWindowData.TitleKey) = (onBackCallback, titleKey);
        var window = await base.EnterUIAsync(deckWindowData);
        window.ActiveBackButton(true);
        return window;
    }
}
