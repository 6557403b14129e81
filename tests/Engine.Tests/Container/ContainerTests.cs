/*
 * Checks the dependency container: how bindings are chosen, how long instances live, and how
 * constructors, members and Construct methods are filled. The small nested types are the services
 * and consumers, and a test makes its own containers, so no binding is shared between tests.
 * Bindings are only recorded at first; objects are made on Resolve, Instantiate or CreateNonLazy,
 * which is why a binding may name a type that is bound after it.
 */
using Engine.Container;

namespace Engine.Tests.Container;

public class ContainerTests
{
    private interface IGreeting { string Text { get; } }
    private sealed class Hello : IGreeting { public string Text => "hello"; }
    private sealed class Goodbye : IGreeting { public string Text => "goodbye"; }
    /// <summary>
    /// No test binds a string, so name falls back to its default and Says ends in "nobody".
    /// </summary>
    private sealed class Speaker(IGreeting greeting, string name = "nobody") { public string Says => $"{greeting.Text} {name}"; }
    private sealed class Listener { [Inject] public readonly IGreeting Greeting = null!; [InjectOptional] public readonly Speaker? Absent; }
    private class First { public List<string> Log = []; public void Construct(IGreeting greeting) => Log.Add("base " + greeting.Text); }
    /// <summary>
    /// Overloads the base's Construct rather than overriding it, so the container has two methods
    /// to call on one object.
    /// </summary>
    private sealed class Second : First { public void Construct(Speaker speaker) => Log.Add("own " + speaker.Says); }
    private sealed class Thing : IDisposable { public bool Disposed; public void Dispose() => Disposed = true; }
    private sealed class Left(Right right) { public Right Right => right; }
    /// <summary>
    /// Left and Right need each other in their constructors, so neither can be made first.
    /// </summary>
    private sealed class Right(Left left) { public Left Left => left; }

    [Fact]
    public void SinglesAreSharedAliasesToo()
    {
        var container = new DiContainer();
        // The alias makes no instance of its own but hands the request on to Hello, bound only on
        // the next line. Speaker, bound without AsSingle, is new each time.
        container.Bind<IGreeting>().FromResolve<Hello>();
        container.Bind<Hello>().AsSingle();
        container.Bind<Speaker>();
        Assert.Same(container.Resolve<Hello>(), container.Resolve<IGreeting>());
        Assert.NotSame(container.Resolve<Speaker>(), container.Resolve<Speaker>());
        Assert.Equal("hello nobody", container.Resolve<Speaker>().Says);
    }

    [Fact]
    public void OneConsumerCanHaveAServiceOfHisOwn()
    {
        var container = new DiContainer();
        container.Bind<IGreeting>().To<Hello>();
        // The condition looks at who is asking: it wins over the general binding for Speaker,
        // while a direct Resolve has no consumer and still gets Hello.
        container.Bind<IGreeting>().To<Goodbye>().WhenInjectedInto<Speaker>();
        Assert.Equal("goodbye nobody", container.Instantiate<Speaker>().Says);
        Assert.Equal("hello", container.Resolve<IGreeting>().Text);
    }

    [Fact]
    public void MembersAndConstructMethodsAreFilledBaseClassFirst()
    {
        var container = new DiContainer();
        container.Bind<IGreeting>().To<Hello>();
        var listener = container.Instantiate<Listener>();
        Assert.Equal("hello", listener.Greeting.Text);
        // Speaker is not bound yet; an optional member is then left null, where a required one
        // would throw.
        Assert.Null(listener.Absent);

        container.Bind<Speaker>().AsSingle();
        Assert.Equal(["base hello", "own hello nobody"], container.Instantiate<Second>().Log);
    }

    [Fact]
    public void AScenesContainerAsksItsParentAndDisposesOnlyItsOwn()
    {
        var game = new DiContainer();
        game.Bind<Thing>().AsSingle();
        var scene = new DiContainer(game);
        scene.Bind<Listener>().AsSingle();
        scene.Bind<IGreeting>().To<Hello>().IfNotBound();
        // The scene holds a single that is really the game's Thing. Disposing the scene must leave
        // it alone, since the scene did not create it.
        scene.Bind<IDisposable>().FromResolve<Thing>().AsSingle();
        Assert.Same(game.Resolve<Thing>(), scene.Resolve<IDisposable>());
        Assert.Equal("hello", scene.Resolve<Listener>().Greeting.Text);
        scene.Dispose();
        Assert.False(game.Resolve<Thing>().Disposed);
        game.Dispose();
        // Resolving after Dispose returns the same instance; a new one would say false here.
        Assert.True(game.Resolve<Thing>().Disposed);
    }

    [Fact]
    public void ABindingStepsBackBehindAnEarlierOne()
    {
        var container = new DiContainer();
        container.Bind<IGreeting>().To<Goodbye>();
        // IfNotBound gives way to the binding made before it, instead of replacing it or making
        // the request ambiguous.
        container.Bind<IGreeting>().To<Hello>().AsSingle().IfNotBound();
        Assert.Equal("goodbye", container.Resolve<IGreeting>().Text);
    }

    [Fact]
    public void WhatIsMissingNamesWhoAskedForIt()
    {
        var container = new DiContainer();
        Assert.Contains("IGreeting, which Speaker asks for", Assert.Throws<InvalidOperationException>(() => container.Instantiate<Speaker>()).Message);
        container.Bind<Left>();
        container.Bind<Right>();
        // The cycle is reported as the chain of requests, from the first type back to itself,
        // rather than running until the stack overflows.
        Assert.Contains("Left → Right → Left", Assert.Throws<InvalidOperationException>(() => container.Resolve<Left>()).Message);
    }

    [Fact]
    public void WhatMustNotWaitIsMadeAtTheEndOfTheInstallation()
    {
        var container = new DiContainer();
        var made = 0;
        // Counting in the factory shows when and how often it runs: not while binding, and once
        // over CreateNonLazy and the Resolve after it.
        container.Bind<Thing>().FromMethod(_ => { made++; return new Thing(); }).AsSingle().NonLazy();
        Assert.Equal(0, made);
        container.CreateNonLazy();
        container.Resolve<Thing>();
        Assert.Equal(1, made);
    }
}
