using System.Text;
using Engine;

namespace Rigward;

/// <summary>A step of a round: what one puppet does.</summary>
[Serialized]
public sealed class SequenceNode
{
    public event Action? OnStart;
    public event Action? OnComplete;

    [Serialized] public Team Team { get; init; }
    [Serialized] public FieldPosition FieldPosition { get; init; }
    [Serialized] public SequenceAction[] Actions { get; init; } = [];

    /// <summary>The step is passed over.</summary>
    [Serialized] public bool Mute { get; init; }

    /// <summary>False: only until the actions themselves are done, not their motions.</summary>
    [Serialized] public bool WaitUntilFinished { get; init; }

    /// <summary>The step's puppet gets no ball for it.</summary>
    [Serialized] public bool IgnoreBallPossession { get; init; }

    public void TriggerStart() => OnStart.RaiseGuarded(this);

    public void TriggerComplete() => OnComplete.RaiseGuarded(this);

    public string Description()
    {
        var text = new StringBuilder($"[SequenceNode]: {Team} {FieldPosition}");
        foreach (var action in Actions) text.Append("> ").Append(action.Description()).AppendLine();
        return text.ToString();
    }
}
