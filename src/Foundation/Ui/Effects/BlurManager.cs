using Engine;

namespace Foundation.Ui;

/// <summary>Blurs what lies behind windows: they ask for it when they enter and give it back when they exit.</summary>
public sealed class BlurManager : BlurRequests<BlurManager>
{
    /// <summary>Those that blur everything, in the order in which they came.</summary>
    private readonly List<Canvas> popups = [];

    private BlurFeature? blurFeature;

    public BlurManager() => TransitionDuration = 0.18f;

    public override bool IsActive => Feature is { IsActive: true };

    /// <summary>Looked up on first use: a window may ask for the blur in the frame in which the manager is made.</summary>
    private BlurFeature? Feature => blurFeature ??= UniversalRendererManager.Instance.GetRendererFeature<BlurFeature>();

    public void Activate(bool blurAll) => Begin(blurAll, isInstant: false);

    public void Deactivate() => End(isInstant: false);

    public void Add(Canvas popup)
    {
        popups.Add(popup);
        BlurAllButTheForemost();
    }

    /// <summary>One that was blurred leaves blurred.</summary>
    public void Remove(Canvas popup)
    {
        popups.Remove(popup);
        BlurAllButTheForemost();
    }

    /// <summary>Does not register: the instance is found when it is first asked for.</summary>
    protected override void OnCreated() { }

    protected override void Switch(bool on) => Feature?.IsActive = on;

    protected override void SetIntensity(float value) => Feature?.BlurSettings.SetIntensity(value);

    /// <summary>Two sharp titles would stand in each other's way. The one that came last may lie below the other: an error that leads to the login covers all else.</summary>
    private void BlurAllButTheForemost()
    {
        var foremost = popups.OrderBy(static popup => popup.SortingOrder).LastOrDefault();
        foreach (var popup in popups) popup.Camera = popup == foremost ? null : Camera.Main;
    }
}
