namespace Rigward;

/// <summary>Marks a state whose puppet has to do with what the parameter names.</summary>
public sealed class FocusOnInstanceBehaviour : BaseStateMachineBehaviour
{
    public string instanceIDParameterName = "";
}
