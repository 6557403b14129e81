using Engine;

namespace Rigward;

/// <summary>Every puppet runs to the place on the pitch that is clicked.</summary>
public sealed class RunFocusTester : Component
{
    private const float Reach = 200;

    /// <summary>Only what lies on one of its layers can be clicked.</summary>
    [Serialized] private int layerMask;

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
        if (Physics.Raycast(ray.Origin, ray.Direction, Reach, layerMask) is not { } place) return;
        Transform.Position = place;
        puppetLookup.AddTransform(Transform);
        foreach (var puppet in puppetLookup.GetAllPuppets()) puppet.AnimatorController.SetRunFocus(Transform);
    }
}
