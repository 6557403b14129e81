using Engine;

namespace Foundation.Promotions;

/// <summary>A rule: what it resolves to is written into a member of the definition that holds it.</summary>
[Serialized]
public sealed class DataAccess
{
    [Serialized] public DataNode RootNode { get; private set; } = new();

    private bool isBroken;

    /// <summary>A rule without a result, or with one that does not fit, leaves the member as it is.</summary>
    public void Process(IRuleTarget target, string property)
    {
        if (isBroken || RootNode.Resolve() is not { } value) return;
        try
        {
            if (target.SetByRule(property, value)) return;
            Log.Warning($"DataAccess: PropertyInfo not defined: \"{target.Name}\" has no \"{property}\" that a rule can set.");
        }
        catch (FormatException e)
        {
            Log.Warning($"\"{target.Name}\": the rule of \"{property}\": {e.Message}");
        }
        // Rules run each second: one message is enough.
        isBroken = true;
    }
}
