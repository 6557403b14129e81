/*
 * Checks two lookups that need a running loop: values kept by user and domain, and scene objects
 * found by tag. The first test sets, reads and deletes on one service and then asks which keys,
 * domains and users are left. The second retags and destroys components and counts what is still
 * found.
 */
using Engine;
using Foundation.Core;

namespace Foundation.Tests.Core;

public class VolatilePersistenceTests
{
    [Fact]
    public void ValuesStayTheSameObjectsAndNumbersAreConverted()
    {
        using var loop = new GameLoop();
        var service = DataAsset.Create<VolatilePersistenceService>();
        var list = new List<int> { 1 };
        service.Set("list", list, "a", userId: "ann");
        service.Set("count", 7L, "a", userId: "ann");
        Assert.Same(list, service.Get<List<int>>("list", "a", userId: "ann"));
        // The stored long 7 is read as an int. It cannot become a DateTime, so that type's default
        // comes back.
        Assert.Equal(7, service.Get<int>("count", "a", userId: "ann"));
        Assert.Equal(default, service.Get<DateTime>("count", "a", userId: "ann"));
        Assert.Equal(3, service.Get("count", "a", userId: "bob", defaultValue: 3));
        // Reading for bob has not made him a user.
        Assert.Equal(["ann"], service.GetPersistedUserIds());

        service.Delete("list", "a", userId: "ann");
        // Null removes the key, yet the emptied domain stays until DeleteDomain.
        service.Set<string?>("count", null, "a", userId: "ann");
        Assert.Empty(service.GetDomainKeys("a", userId: "ann"));
        Assert.Equal(["a"], service.GetDomains(userId: "ann"));
        service.DeleteDomain("a", userId: "ann");
        Assert.Empty(service.GetDomains(userId: "ann"));
        Assert.Equal(-1, service.DataVersion);
    }

    [Fact]
    public void ObjectsAreFoundByTheirTag()
    {
        using var loop = new GameLoop();
        var (gate, wall) = (new Guid("00000000-0000-0000-0000-000000000001"), new Guid("00000000-0000-0000-0000-000000000002"));
        // A new asset is made at each call, so a match rests on the Id and not on the object.
        TagCollectionItem Tag(Guid id)
        {
            var tag = DataAsset.Create<TagCollectionItem>();
            tag.Id = id;
            return tag;
        }
        var first = new SceneObject("first").AddComponent<TagComponent>();
        var second = new SceneObject("second").AddComponent<TagComponent>();
        (first.Tag, second.Tag) = (Tag(gate), Tag(gate));
        Assert.Equal([first, second], TagComponent.FindAll(Tag(gate)));

        first.Tag = Tag(wall);
        Assert.Equal([first], TagComponent.FindAll(Tag(wall)));
        second.Owner.Destroy();
        Assert.Equal(0, TagComponent.Count(Tag(gate)));
        first.Tag = null;
        Assert.Equal(0, TagComponent.Count(Tag(wall)));
    }
}
