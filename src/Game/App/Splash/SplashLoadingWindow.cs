using System.Collections;
using System.Numerics;
using Engine;
using Foundation.Config;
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

    /// <summary>Nothing comes after it.</summary>
    public void ShowFailure()
    {
        fillBar.KillFilling(complete: false);
        loadingText.Text = "Could not start. Please try again.";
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

    /// <summary>The login has the same view, so that only the panel changes. Before all else the splash rises like a curtain.</summary>
    private Tween Leave() => GameUIManager.Instance.GetTopMostInstance() is LoginWindow
        ? mainCanvasGroup.FadeTo(0, 0.3f)
        : RectTransform.AnchoredPositionTo(new Vector2(0, Screen.StageHeight), 0.4f).SetEase(Ease.InQuad);

    private IEnumerator Show()
    {
        fillBar.StartFilling();
        yield return focusedCanvasGroup.FadeTo(0, 0.5f).WaitForCompletion();
        yield return new WaitForSeconds(minimumActiveDurationInSeconds);
        yield return new WaitUntil(() => GameUIManager.Instance.Exists());
        yield return new WaitUntil(() => GameUIManager.Instance.GetTopMostInstance() is not (null or LoadingWindow or EnvironmentSelectorWindow));
        yield return null;
        fillBar.FillBarNormally(1, () => Leave().OnComplete(Owner.Destroy));
    }
}
