/*
 * Fills the table of display types from a content asset instead of code. LoadDisplayTypes asks the
 * delivery delegate for the list, and its callback hands it to Register, which copies the entries
 * and gives the asset back.
 */
using Engine;

namespace Foundation.Promotions;

/// <summary>Takes the names of its display types from content.</summary>
public class UpdatableLayoutDelegate : LayoutDelegate
{
    public virtual string DisplayTypesAssetCatalogId => nameof(UpdatableLayoutDelegateDisplayTypes);

    /// <summary>Also when there was no list to be had.</summary>
    public bool AreDisplayTypesLoaded { get; private set; }

    public void LoadDisplayTypes() => PromoManager.DeliveryDelegate.LoadGameAsset<UpdatableLayoutDelegateDisplayTypes>("", DisplayTypesAssetCatalogId, list =>
    {
        // For a missing list AssetCatalogDeliveryDelegate has already dropped its reference, so
        // nothing needs unloading here. The flag is set regardless, so that waiting for it ends.
        if (list is not null) Register(list);
        AreDisplayTypesLoaded = true;
    });

    public void Register(UpdatableLayoutDelegateDisplayTypes list)
    {
        foreach (var type in list.DisplayTypes) RegisterDisplayType(type.Value, type.Name);
        // Balances the load in LoadDisplayTypes; names and numbers are registered by now.
        PromoManager.DeliveryDelegate.UnloadGameAsset("", DisplayTypesAssetCatalogId);
    }

    public override void ClearDisplayTypes()
    {
        base.ClearDisplayTypes();
        AreDisplayTypesLoaded = false;
    }
}

/// <summary>Names and numbers of the display types.</summary>
public sealed class UpdatableLayoutDelegateDisplayTypes : DataAsset
{
    [Serialized] private List<LayoutDelegateDisplayType> displayTypes = [];

    public IReadOnlyList<LayoutDelegateDisplayType> DisplayTypes => displayTypes;
}

[Serialized]
public sealed class LayoutDelegateDisplayType
{
    [Serialized] private string name = "";
    [Serialized] private int value;

    public string Name => name;

    public int Value => value;
}
