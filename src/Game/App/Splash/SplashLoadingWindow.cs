using System.Collections;
using Engine;
using Game.Ui;

namespace Game.App;

/// <summary>Covers the start of the game until the first window that a player can use is on top.</summary>
public sealed class SplashLoadingWindow : Component
{
    [Serialized] private FakeFillBar fillBar = null!;
    [Serialized] private float minimumActiveDurationInSeconds = 1;
    [Serialized] private CanvasGroup mainCanvasGroup = null!;
    [Serialized] private CanvasGroup focusedCanvasGroup = null!;

    protected override void OnStarted()
    {
        Owner.KeepAcrossScenes();
        StartRoutine(Show());
    }

    private IEnumerator Show()
    {
        fillBar.StartFilling();
        yield return focusedCanvasGroup.FadeTo(0, 0.5f).WaitForCompletion();
        yield return new WaitForSeconds(minimumActiveDurationInSeconds);
        yield return new WaitUntil(() => GameUIManager.Instance.Exists());
        yield return new WaitUntil(() => GameUIManager.Instance.GetTopMostInstance() is not (null or LoadingWindow or EnvironmentSelectorWindow));
        yield return null;
        fillBar.FillBarNormally(1, () => mainCanvasGroup.FadeTo(0, 1).OnComplete(Owner.Destroy));
    }
}
