namespace Foundation.Ui;

public partial class UIManager<TLayerEnum, TUIGroupEnum>
{
    // Operations with one type parameter report misuse through their task; those with lists throw it at the call.

    /// <summary>Null when the type was open already. Queued popups wait until their layer is free.</summary>
    public async Task<T?> EnterAsync<T>(bool addToQueue = false) where T : UIComponent =>
        (await EnterAsync(addToQueue, typeof(T))).FirstOrDefault() as T;

    /// <param name="clientDelegateAsync">Prepares the component before it shows. A UI command that it awaits would wait for itself.</param>
    /// <param name="timeoutInSeconds">Scaled time that the delegate may take.</param>
    /// <param name="ignoreErrors">Open the component although its delegate failed or took too long.</param>
    public async Task<T?> EnterAsync<T>(Func<UIComponent, Task>? clientDelegateAsync, int timeoutInSeconds = 5, bool ignoreErrors = false, bool addToQueue = false)
        where T : UIComponent =>
        (await EnterAsync(clientDelegateAsync, timeoutInSeconds, ignoreErrors, addToQueue, [typeof(T)])).FirstOrDefault() as T;

    public Task<UIComponent[]> EnterAsync<T0, T1>() where T0 : UIComponent where T1 : UIComponent =>
        EnterAsync(typeof(T0), typeof(T1));

    public Task<UIComponent[]> EnterAsync<T0, T1, T2>() where T0 : UIComponent where T1 : UIComponent where T2 : UIComponent =>
        EnterAsync(typeof(T0), typeof(T1), typeof(T2));

    /// <summary>Opens types of different layers together; those already open are left out of the result.</summary>
    public Task<UIComponent[]> EnterAsync(params IReadOnlyList<Type> uiTypes) => EnterAsync(addToQueue: false, uiTypes);

    public Task<UIComponent[]> EnterAsync(bool addToQueue, params IReadOnlyList<Type> uiTypes) =>
        EnterAsync(null, 0, ignoreErrors: false, addToQueue, uiTypes);

    protected Task<UIComponent[]> EnterAsync(
        Func<UIComponent, Task>? clientDelegateAsync, int timeoutInSeconds, bool ignoreErrors, bool addToQueue, IReadOnlyList<Type> uiTypes)
    {
        CheckTypes(uiTypes);
        if (addToQueue) return AddTypesToUIQueueByLayer(uiTypes, clientDelegateAsync, timeoutInSeconds, ignoreErrors);
        return GetPromiseAsync(new Command(CommandType.Enter)
        {
            UITypes = uiTypes,
            ClientDelegateAsync = clientDelegateAsync,
            ClientDelegateExecutionTimeout = timeoutInSeconds,
            ClientDelegateIgnoreError = ignoreErrors,
        });
    }

    /// <summary>Closes the top of the type's layer and opens the type in its place.</summary>
    public async Task<T?> ReplaceTopAsync<T>() where T : UIComponent => (await ReplaceTopAsync(typeof(T))).FirstOrDefault() as T;

    public async Task<T?> ReplaceTopAsync<T>(Func<UIComponent, Task>? clientDelegateAsync, int timeoutInSeconds = 5, bool ignoreErrors = false)
        where T : UIComponent =>
        (await ReplaceTopAsync(clientDelegateAsync, timeoutInSeconds, ignoreErrors, [typeof(T)])).FirstOrDefault() as T;

    public Task<UIComponent[]> ReplaceTopAsync<T0, T1>() where T0 : UIComponent where T1 : UIComponent =>
        ReplaceTopAsync(typeof(T0), typeof(T1));

    public Task<UIComponent[]> ReplaceTopAsync<T0, T1, T2>() where T0 : UIComponent where T1 : UIComponent where T2 : UIComponent =>
        ReplaceTopAsync(typeof(T0), typeof(T1), typeof(T2));

    public Task<UIComponent[]> ReplaceTopAsync(params IReadOnlyList<Type> uiTypes) => ReplaceTopAsync(null, 0, ignoreErrors: false, uiTypes);

    protected Task<UIComponent[]> ReplaceTopAsync(
        Func<UIComponent, Task>? clientDelegateAsync, int timeoutInSeconds, bool ignoreErrors, IReadOnlyList<Type> uiTypes)
    {
        CheckTypes(uiTypes);
        return GetPromiseAsync(new Command(CommandType.ReplaceTop)
        {
            UITypes = uiTypes,
            Layers = GetLayersOfUIs(uiTypes),
            ClientDelegateAsync = clientDelegateAsync,
            ClientDelegateExecutionTimeout = timeoutInSeconds,
            ClientDelegateIgnoreError = ignoreErrors,
        });
    }

    /// <summary>False when the component was not open.</summary>
    public async Task<bool> ExitAsync(UIComponent? uiComponent)
    {
        CheckInitialized();
        return (await GetPromiseAsync(new Command(CommandType.Exit) { UIInstance = uiComponent })).Length > 0;
    }

    /// <summary>False when the type was not open.</summary>
    public async Task<bool> ExitAsync<T>() where T : UIComponent
    {
        CheckInitialized();
        return (await GetPromiseAsync(new Command(CommandType.Exit) { UITypes = [typeof(T)] })).Length > 0;
    }

    /// <summary>Closes the newest component of each layer.</summary>
    public Task<UIComponent[]> ExitTopAsync(params IReadOnlyList<TLayerEnum> layers)
    {
        CheckInitialized();
        if (layers is not { Count: > 0 }) throw new ArgumentException("No layers informed.");
        return GetPromiseAsync(new Command(CommandType.ExitTop) { Layers = layers });
    }

    /// <summary>Closes everything on the given layers; without any, on all.</summary>
    public Task<UIComponent[]> ExitAllAsync(params IReadOnlyList<TLayerEnum>? layers)
    {
        CheckInitialized();
        return GetPromiseAsync(new Command(CommandType.ExitAll) { Layers = layers ?? [] });
    }

    private void CheckTypes(IReadOnlyList<Type> uiTypes)
    {
        CheckInitialized();
        CheckRegisteredTypes(uiTypes);
        CheckUIsOnIndividualLayers(uiTypes);
    }
}
