/*
 * Shows or hides its object at each reload: "ShouldDeactivate" set to true hides it, and false
 * brings it back for a later offer.
 */
using Engine;

namespace Foundation.Promotions;

/// <summary>Hides its object.</summary>
public sealed class SetInactiveComponent : ReloadableComponent
{
    [Serialized] private bool isInactive;

    public override Task<bool> ReloadComponentAsync()
    {
        Owner.SetActive(!isInactive);
        return Task.FromResult(true);
    }

    public override bool Set(string member, object value)
    {
        if (member != "ShouldDeactivate") return base.Set(member, value);
        isInactive = RuleValues.To<bool>(value);
        return true;
    }
}
