namespace Engine.Container;

/// <summary>
/// Makes objects and gives them the services that they name in constructor, marked members and Construct methods. A scene has a
/// container of its own that asks its parent for what it lacks, and goes with the scene.
/// </summary>
public sealed class DiContainer(DiContainer? parent = null) : IDisposable
{
    private readonly Dictionary<Type, List<Binding>> bindings = [];
    private readonly List<Binding> inOrder = [];
    private readonly List<object> queuedForInjection = [];
    private readonly List<IDisposable> made = [];
    private readonly List<Type> making = [];

    public BindingWords Bind<T>() => Bind(typeof(T));

    public BindingWords Bind(Type contract) => new(this, contract);

    public bool HasBinding<T>() => HasBinding(typeof(T));

    public bool HasBinding(Type contract) => Find(contract, null) is not null || parent?.HasBinding(contract) == true;

    public T Resolve<T>() where T : class => (T)Resolve(typeof(T));

    public object Resolve(Type contract) => Resolve(contract, null) ?? throw Missing(contract, null);

    /// <summary>Everything bound to the contract, in binding order, the parent's first.</summary>
    public IReadOnlyList<T> ResolveAll<T>() where T : class => [.. ResolveAll(typeof(T)).Cast<T>()];

    /// <summary>Makes an object that needs no binding; constructor arguments that are not given come from the container.</summary>
    public T Instantiate<T>(params object[] given) where T : class => (T)Instantiate(typeof(T), given);

    public object Instantiate(Type type, params object[] given)
    {
        if (making.Contains(type)) throw new InvalidOperationException($"These need each other: {string.Join(" → ", making.Append(type).Select(t => t.Name))}.");
        making.Add(type);
        try
        {
            var constructor = type.GetConstructors().MaxBy(c => c.GetParameters().Length)
                ?? throw new InvalidOperationException($"{type.Name} has no public constructor: bind an instance or a type that has one.");
            var left = given.ToList();
            var instance = constructor.Invoke([.. constructor.GetParameters().Select(p => Argument(p, type, left))]);
            Inject(instance);
            return instance;
        }
        catch (System.Reflection.TargetInvocationException e) when (e.InnerException is not null)
        {
            throw new InvalidOperationException($"{type.Name} could not be made: {e.InnerException.Message}", e.InnerException);
        }
        finally
        {
            making.Remove(type);
        }
    }

    /// <summary>Fills the marked members, then calls every Construct method, those of base classes first.</summary>
    public void Inject(object target) => MemberInjection.Of(target.GetType()).Apply(target, this);

    /// <summary>Injects when everything is installed.</summary>
    public void QueueForInject(object target) => queuedForInjection.Add(target);

    /// <summary>Ends the installation: queued objects are injected, and everything that must not wait is made, in binding order.</summary>
    public void CreateNonLazy()
    {
        foreach (var target in queuedForInjection.ToArray()) Inject(target);
        queuedForInjection.Clear();
        foreach (var binding in inOrder.Where(b => !b.IsLazy).ToArray()) Get(binding);
    }

    /// <summary>Disposes what it made, the latest first. One that fails keeps no other.</summary>
    public void Dispose()
    {
        for (var i = made.Count - 1; i >= 0; i--)
        {
            try
            {
                made[i].Dispose();
            }
            catch (Exception e)
            {
                Log.Exception(e, $"disposing {made[i].GetType().Name}");
            }
        }
        made.Clear();
    }

    internal object? Resolve(Type contract, Type? consumer)
    {
        if (contract == typeof(DiContainer)) return this;
        if (Find(contract, consumer) is { } binding) return Get(binding);
        if (IsList(contract)) return ListOf(contract.GetGenericArguments()[0]);
        return parent?.Resolve(contract, consumer);
    }

    internal InvalidOperationException Missing(Type contract, Type? consumer) =>
        new($"Nothing is bound to {contract.Name}{(consumer is null ? "" : $", which {consumer.Name} asks for")}. Bind it in an installer.");

    internal void Add(Type contract, Binding binding)
    {
        if (!bindings.TryGetValue(contract, out var list)) bindings[contract] = list = [];
        list.Add(binding);
        inOrder.Add(binding);
    }

    internal void StepBack(Type contract, Binding binding)
    {
        var list = bindings[contract];
        if (list.Count == 1 && parent?.HasBinding(contract) != true) return;
        list.Remove(binding);
        inOrder.Remove(binding);
    }

    private object Get(Binding binding)
    {
        if (binding.Instance is not null) return binding.Instance;
        var instance = binding.Make(this);
        if (!binding.IsSingle) return instance;
        // Making it may have asked for it: the first one made stays the only one.
        if (binding.Instance is not null) return binding.Instance;
        binding.Instance = instance;
        if (!binding.IsAlias && instance is IDisposable disposable) made.Add(disposable);
        return instance;
    }

    // The last binding wins; one made for this consumer beats those for everybody.
    private Binding? Find(Type contract, Type? consumer)
    {
        if (!bindings.TryGetValue(contract, out var list)) return null;
        return list.FindLast(b => b.OnlyInto is not null && b.Serves(consumer)) ?? list.FindLast(b => b.OnlyInto is null);
    }

    // Each given object serves one parameter.
    private object? Argument(System.Reflection.ParameterInfo parameter, Type consumer, List<object> given)
    {
        if (given.Find(parameter.ParameterType.IsInstanceOfType) is { } own)
        {
            given.Remove(own);
            return own;
        }
        return Resolve(parameter.ParameterType, consumer)
            ?? (parameter.HasDefaultValue ? parameter.DefaultValue : throw Missing(parameter.ParameterType, consumer));
    }

    private static bool IsList(Type contract) => contract.IsGenericType
        && (contract.GetGenericTypeDefinition() == typeof(List<>) || contract.GetGenericTypeDefinition() == typeof(IReadOnlyList<>));

    private System.Collections.IList ListOf(Type item)
    {
        var list = (System.Collections.IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(item))!;
        foreach (var service in ResolveAll(item)) list.Add(service);
        return list;
    }

    private List<object> ResolveAll(Type contract)
    {
        var all = parent?.ResolveAll(contract) ?? [];
        if (bindings.TryGetValue(contract, out var list)) all.AddRange(list.Where(b => b.OnlyInto is null).Select(Get));
        return all;
    }
}
