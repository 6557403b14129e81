using Engine;

namespace Rigward;

/// <summary>Every puppet runs to the place on the pitch that is clicked.</summary>
public sealed class RunFocusTester : Component
{
    private Camera? mainCamera;
    private PuppetLookup? puppetLookup;

    protected override void OnStarted()
    {
        (mainCamera, puppetLookup) = (Camera.Main, PuppetsMaster.Instance?.PuppetLookup);
        puppetLookup?.AddTransform(Transform);
    }

    protected override void OnFrame()
    {
        var input = GameLoop.Current.Input;
        if (mainCamera is null || puppetLookup is null || !input.PointerWentDown) return;
        var ray = mainCamera.WindowToRay(input.Pointer);
        if (ray.Direction.Y >= 0) return;
        Transform.Position = ray.Origin - ray.Direction * (ray.Origin.Y / ray.Direction.Y);
        puppetLookup.AddTransform(Transform);
        foreach (var puppet in puppetLookup.GetAllPuppets()) puppet.AnimatorController.SetRunFocus(Transform);
    }
}
