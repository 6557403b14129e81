namespace Foundation.Promotions;

/// <summary>A definition whose members rules may set: those that it names itself, and no others.</summary>
public interface IRuleTarget
{
    string Name { get; }

    Dictionary<string, DataAccess> DataAccessDictionary { get; }

    /// <returns>False when rules may not set such a member.</returns>
    bool SetByRule(string property, object value);
}

public static class RuleTargetExtensions
{
    /// <summary>Applies the rules of these members, in this order.</summary>
    public static void ProcessDataAccesses(this IRuleTarget target, params ReadOnlySpan<string> properties)
    {
        if (target.DataAccessDictionary.Count == 0) return;
        foreach (var property in properties)
            if (target.DataAccessDictionary.TryGetValue(property, out var rule)) rule.Process(target, property);
    }
}
