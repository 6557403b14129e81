using System.Collections;
using System.Numerics;
using Engine;
using Foundation.Config;
using Foundation.Core;
using Foundation.StartUp;
using Foundation.Ui;

namespace Game.App;

/// <summary>Covers the start of the game until the first window that a player can use is on top.</summary>
public sealed class SplashLoadingWindow : Component
{
    [Serialized] private FakeFillBar fillBar = null!;
    [Serialized] private float minimumActiveDurationInSeconds = 1;
    [Serialized] private CanvasGroup mainCanvasGroup = null!;
    [Serialized] private CanvasGroup focusedCanvasGroup = null!;
    [Serialized] private Label loadingText = null!;
    [Serialized] private Label versionText = null!;

    /// <summary>What lies below it comes into sight.</summary>
    public bool IsLeaving { get; private set; }

    /// <summary>For what nobody would see below it.</summary>
    public static Task WaitForItsEndAsync()
    {
        var splash = GameLoop.Current.Scenes.FindFirst<SplashLoadingWindow>();
        return splash.Exists() ? Wait.Until(() => !splash.Exists()) : Task.CompletedTask;
    }

    /// <summary>Nothing comes after it.</summary>
    /// <param name="text">The key of a sentence.</param>
    public async Task ShowFailureAsync(string text = "start_failed")
    {
        fillBar.Owner.SetActive(false);
        // The player's language may not have come yet.
        if (LocalizationService.GetLocalizedText(text) == text) await LoadTextsAsync();
        loadingText.Text = LocalizationService.GetLocalizedText(text);
    }

    protected override void OnStarted()
    {
        Owner.KeepAcrossScenes();
        versionText.Text = $"Version {Engine.App.Version}";
        LocalizationService.LanguageUpdated += Translate;
        StartRoutine(Show());
    }

    protected override void OnDestroyed() => LocalizationService.LanguageUpdated -= Translate;

    /// <summary>The splash is there before the player's language.</summary>
    private void Translate(string language) => loadingText.Text = LocalizationService.GetLocalizedText("loading");

    private static async Task LoadTextsAsync()
    {
        var builder = new FoundationLanguageBuilder();
        if (!await DefaultLocalizationService.TryBuildAndSetAsImplementationAsync(builder, "en", Engine.App.Locale.Split('-')[0]))
            await DefaultLocalizationService.TryBuildAndSetAsImplementationAsync(builder, "en", null);
    }

    /// <summary>The login has the same view, so that only the panel changes. Before all else the splash rises like a curtain.</summary>
    private Tween Leave()
    {
        IsLeaving = true;
        return GameUIManager.Instance.GetTopMostInstance() is LoginWindow
            ? mainCanvasGroup.FadeTo(0, 0.3f)
            : RectTransform.AnchoredPositionTo(new Vector2(0, Screen.StageHeight), 0.4f).SetEase(Ease.InQuad);
    }

    private IEnumerator Show()
    {
        fillBar.StartFilling();
        yield return focusedCanvasGroup.FadeTo(0, 0.5f).WaitForCompletion();
        yield return new WaitForSeconds(minimumActiveDurationInSeconds);
        yield return new WaitUntil(() => GameUIManager.Instance.Exists());
        var states = GameLoop.Current.Scenes.FindFirst<ZoStatesManager>();
        yield return new WaitUntil(() => states is { HasFailed: true } || GameUIManager.Instance.GetTopMostInstance() is not (null or LoadingWindow or EnvironmentSelectorWindow));
        if (states is { HasFailed: true })
        {
            ShowFailureAsync().Forget();
            yield break;
        }
        yield return null;
        fillBar.FillBarNormally(1, () => Leave().OnComplete(Owner.Destroy));
    }
}
