namespace Foundation.Ui;

/// <summary>Blurs what lies behind windows: they ask for it when they enter and give it back when they exit.</summary>
public sealed class BlurManager : BlurRequests<BlurManager>
{
    private BlurFeature? blurFeature;

    public BlurManager() => TransitionDuration = 0.18f;

    public override bool IsActive => Feature is { IsActive: true };

    /// <summary>Looked up on first use: a window may ask for the blur in the frame in which the manager is made.</summary>
    private BlurFeature? Feature => blurFeature ??= UniversalRendererManager.Instance.GetRendererFeature<BlurFeature>();

    public void Activate(bool blurAll) => Begin(blurAll, isInstant: false);

    public void Deactivate() => End(isInstant: false);

    /// <summary>Does not register: the instance is found when it is first asked for.</summary>
    protected override void OnCreated() { }

    protected override void Switch(bool on) => Feature?.IsActive = on;

    protected override void SetIntensity(float value) => Feature?.BlurSettings.SetIntensity(value);
}
