using Engine;

namespace Rigward;

/// <summary>The action goes on as long as one of the flags is set.</summary>
public sealed class UpdateActiveBehaviour : BaseStateMachineBehaviour
{
    public List<string> activeParameters = [];

    private int[]? parameters;

    protected override void OnStateUpdate(Animator animator)
    {
        // PERF: every puppet asks in every frame.
        parameters ??= [.. activeParameters.Select(Animator.Hash)];
        var isActive = false;
        foreach (var parameter in parameters) isActive |= animator.GetBool(parameter);
        Controller.IsActive = isActive;
        if (!isActive && Controller.IsLastAction) Controller.Stop();
    }
}
