/*
 * Checks that ReflectionHelper finds types, a private property and a method by name, and how it
 * answers when nothing fits.
 */
using Foundation.Core;

namespace Foundation.Tests.Core;

public class ReflectionTests
{
    private string Secret => "found";

    public int Twice(int number) => 2 * number;

    [Fact]
    public void TypesAndMembersAreFoundByName()
    {
        Assert.Equal(typeof(ReflectionTests), ReflectionHelper.FindType("Foundation.Tests.Core.ReflectionTests"));
        Assert.Null(ReflectionHelper.FindType(nameof(ReflectionTests)));
        Assert.Equal(typeof(ReflectionTests), ReflectionHelper.FindType(nameof(ReflectionTests), unknownNamespace: true));

        Assert.Equal("found", ReflectionHelper.GetProperty("Foundation.Tests.Core.ReflectionTests", nameof(Secret), this));
        // The object is a string and has no such property, so the answer is null and no exception.
        Assert.Null(ReflectionHelper.GetProperty("Foundation.Tests.Core.ReflectionTests", nameof(Secret), "a stranger"));
        Assert.Equal(6, ReflectionHelper.GetCompiledMethod<int, int>(this, nameof(Twice))(3));
        // The type arguments are the parameter and the result; Twice takes no string.
        Assert.Throws<MissingMethodException>(() => ReflectionHelper.GetCompiledMethod<string, int>(this, nameof(Twice)));
    }
}
