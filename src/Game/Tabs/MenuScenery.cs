using Engine;
using Foundation.Promotions;

namespace Game.Tabs;

/// <summary>
/// Sky and land behind all tabs. What stands on the land belongs to the tab: when that closes, its content stays here until the next one
/// pushes it out.
/// </summary>
public sealed class MenuScenery : Component
{
    private const float PushSeconds = 0.24f;

    [Serialized] private Image sky = null!;
    [Serialized] private Image land = null!;
    [Serialized] private SceneObject leaving = null!;

    private readonly List<AssetHandle<Picture>> shown = [];

    /// <summary>Null outside of the menu.</summary>
    public static MenuScenery? Current => GameLoop.Current.Scenes.FindFirst<MenuScenery>(includeInactive: true);

    /// <summary>Screens with a world of their own do without it, and come back to a new tab.</summary>
    public void Show(bool isShown)
    {
        if (!isShown) Clear();
        Owner.SetActive(isShown);
    }

    /// <param name="background">The name that its sky and its land share.</param>
    public Task ShowAsync(string background) => Task.WhenAll(ShowAsync(sky, background + "_sky"), ShowAsync(land, background + "_land"));

    public void Keep(SceneObject content)
    {
        Clear();
        // It may be on its way back from a swipe.
        Tween.KillAll(content.Transform);
        content.SetParent(leaving);
        // The next tab may have places for the same offers.
        foreach (var place in content.GetComponentsInChildren<IPromotionComponent>()) PromoManager.UnregisterDisplayComponent(place);
    }

    /// <param name="direction">-1: to the left.</param>
    public void PushOut(int direction)
    {
        foreach (var content in leaving.Children)
        {
            var place = (RectTransform)content.Transform;
            place.AnchoredPositionTo(place.AnchoredPosition with { X = direction * Screen.StageWidth }, PushSeconds).SetEase(Ease.OutCubic).OnComplete(content.Destroy);
        }
    }

    /// <summary>Takes away at once what a tab has left.</summary>
    public void Clear()
    {
        foreach (var content in leaving.Children) content.Destroy();
    }

    protected override void OnDestroyed() => shown.ForEach(GameLoop.Current.Assets.Release);

    private async Task ShowAsync(Image image, string key)
    {
        if (shown.Exists(picture => picture.Key == key)) return;
        var picture = GameLoop.Current.Assets.Load<Picture>(key);
        shown.Add(picture);
        if (await picture.GetAsync() is var next && !IsDestroyed) image.Exchange(next);
    }
}
