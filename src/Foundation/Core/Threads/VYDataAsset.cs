using Engine;

namespace Foundation.Core;

/// <summary>A data asset that is told when the running game takes it into use.</summary>
public abstract class VYDataAsset : DataAsset
{
    protected override void OnCreated() => OnRuntimeEnable();

    protected override void OnReleased() => OnRuntimeDisable();

    protected virtual void OnRuntimeEnable() { }

    protected virtual void OnRuntimeDisable() { }
}
