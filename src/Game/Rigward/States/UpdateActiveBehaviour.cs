using Engine;

namespace Rigward;

/// <summary>The action goes on as long as one of the flags is set.</summary>
public sealed class UpdateActiveBehaviour : BaseStateMachineBehaviour
{
    public List<string> activeParameters = [];

    protected override void OnStateUpdate(Animator animator)
    {
        var isActive = false;
        foreach (var parameter in activeParameters) isActive |= animator.GetBool(Animator.Hash(parameter));
        Controller.IsActive = isActive;
        if (!isActive && Controller.IsLastAction) Controller.Stop();
    }
}
