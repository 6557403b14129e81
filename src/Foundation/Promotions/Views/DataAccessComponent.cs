using Engine;

namespace Foundation.Promotions;

/// <summary>Lets rules set something of another part, which shows it at once, each time that it is reloaded.</summary>
public sealed class DataAccessComponent : ReloadableComponent, IRuleTarget
{
    [Serialized] public Dictionary<string, DataAccess> DataAccessDictionary { get; private set; } = [];

    [Serialized] public ReloadableComponent TargetComponent { get; private set; } = null!;

    public override async Task<bool> ReloadComponentAsync()
    {
        foreach (var (property, rule) in DataAccessDictionary) rule.Process(this, property);
        return IsReady = await TargetComponent.ReloadComponentAsync();
    }

    bool IRuleTarget.SetByRule(string property, object value) => TargetComponent.Set(property, value);
}
