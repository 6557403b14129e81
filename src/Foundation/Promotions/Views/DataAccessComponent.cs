using Engine;

namespace Foundation.Promotions;

/// <summary>Lets rules set something of another part, each time that it is reloaded.</summary>
public sealed class DataAccessComponent : ReloadableComponent, IRuleTarget
{
    [Serialized] public Dictionary<string, DataAccess> DataAccessDictionary { get; private set; } = [];

    [Serialized] public ReloadableComponent TargetComponent { get; private set; } = null!;

    public override Task<bool> ReloadComponentAsync()
    {
        foreach (var (property, rule) in DataAccessDictionary) rule.Process(this, property);
        return Ready();
    }

    bool IRuleTarget.SetByRule(string property, object value) => TargetComponent.Set(property, value);
}
