using Engine;

namespace Foundation.Core;

/// <summary>The tags that designers may give.</summary>
public sealed class TagsCollection : DataAsset
{
    [Serialized] private TagCollectionItem[] items = [];

    public IReadOnlyList<TagCollectionItem> Items => items;
}

/// <summary>One tag. Its identifier stays when it is renamed, and alone tells it from others.</summary>
public sealed class TagCollectionItem : DataAsset
{
    [Serialized] private Guid id;

    public Guid Id { get => id; set => id = value; }

    public override bool Equals(object? other) => other is TagCollectionItem item && item.id == id;

    public override int GetHashCode() => id.GetHashCode();
}

public sealed class TagComponent : BaseTagComponent<TagCollectionItem>;
