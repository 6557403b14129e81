using Engine;

namespace Foundation.Core;

/// <summary>An implementation that wants to hear when it comes into force and when it goes.</summary>
public interface IServiceImplementation
{
    void SetSelfAsImplementation();
    void OnSetAsImplementation(object? previousImplementation);
    void OnRemovedAsImplementation();
}

/// <summary>The current implementation of one service.</summary>
internal static class ServiceImplementationHolder<TService> where TService : class
{
    private static TService? implementation;

    public static TService? Implementation
    {
        get => implementation;
        set
        {
            if (value is null || value == implementation) return;
            var previous = implementation;
            implementation = value;
            (previous as IServiceImplementation)?.OnRemovedAsImplementation();
            (value as IServiceImplementation)?.OnSetAsImplementation(previous);
        }
    }
}

/// <summary>A service's slot with a default that is made on first use.</summary>
public static class ServiceProvider<TService, TDefault> where TService : class where TDefault : class, TService, new()
{
    static ServiceProvider()
    {
        if (ServiceImplementationHolder<TService>.Implementation is not null)
        {
            Debug.LogWarning($"ServiceProvider - Duplicate initialization of the service {typeof(TService).FullName}!");
            return;
        }
        DefaultImplementation = typeof(TDefault).IsSubclassOf(typeof(DataAsset)) ? (TService)(object)DataAsset.Create(typeof(TDefault)) : new TDefault();
        ServiceImplementationHolder<TService>.Implementation = DefaultImplementation;
    }

    public static TService? DefaultImplementation { get; }

    /// <summary>Setting null restores the default.</summary>
    public static TService Implementation
    {
        get => ServiceImplementationHolder<TService>.Implementation!;
        set => ServiceImplementationHolder<TService>.Implementation = value ?? DefaultImplementation;
    }
}
