namespace Engine.Container;

/// <summary>One promise of the container: who answers for a contract, how often he is made, and for whom.</summary>
internal sealed class Binding
{
    public required Func<DiContainer, object> Make;
    public bool IsSingle;
    public bool IsLazy = true;
    public Type? OnlyInto;

    /// <summary>Another binding's object under a second name: that one looks after it.</summary>
    public bool IsAlias;
    public object? Instance;

    public bool Serves(Type? consumer) => OnlyInto is null || (consumer is not null && consumer.IsAssignableTo(OnlyInto));
}

/// <summary>The words that describe a binding; each returns itself. Without a word the contract's own type is made anew each time.</summary>
public sealed class BindingWords
{
    private readonly DiContainer container;
    private readonly Type contract;
    private readonly Binding binding;

    internal BindingWords(DiContainer container, Type contract)
    {
        (this.container, this.contract) = (container, contract);
        binding = new Binding { Make = c => c.Instantiate(contract) };
        container.Add(contract, binding);
    }

    public BindingWords To<T>() => To(typeof(T));

    public BindingWords To(Type implementation)
    {
        if (!implementation.IsAssignableTo(contract)) throw new ArgumentException($"{implementation.Name} is no {contract.Name}.");
        binding.Make = c => c.Instantiate(implementation);
        return this;
    }

    /// <summary>The object is the caller's: the container neither injects nor disposes it.</summary>
    public BindingWords FromInstance(object instance)
    {
        binding.Instance = instance;
        binding.IsSingle = true;
        return this;
    }

    public BindingWords FromMethod(Func<DiContainer, object> make)
    {
        binding.Make = make;
        return this;
    }

    /// <summary>Answers with what another contract is bound to.</summary>
    public BindingWords FromResolve<T>()
    {
        binding.Make = c => c.Resolve(typeof(T));
        binding.IsAlias = true;
        return this;
    }

    /// <summary>One shared object, made when first asked for.</summary>
    public BindingWords AsSingle()
    {
        binding.IsSingle = true;
        return this;
    }

    public BindingWords AsTransient()
    {
        binding.IsSingle = false;
        return this;
    }

    /// <summary>Made as soon as everything is installed.</summary>
    public BindingWords NonLazy()
    {
        binding.IsLazy = false;
        return this;
    }

    /// <summary>Serves only this type, and those derived from it.</summary>
    public BindingWords WhenInjectedInto<T>()
    {
        binding.OnlyInto = typeof(T);
        return this;
    }

    /// <summary>Steps back when somebody else has bound the contract.</summary>
    public BindingWords IfNotBound()
    {
        container.StepBack(contract, binding);
        return this;
    }
}
