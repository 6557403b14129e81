using Engine;

namespace Foundation.Ui;

/// <summary>
/// Opens ("enters") and closes ("exits") windows by their type, each on its layer. Requests are queued; a frame that finds the
/// manager idle starts the next one, and one at a time is carried out. Draw order: a layer's value times 100 plus the place on it.
/// </summary>
public partial class UIManager<TLayerEnum, TUIGroupEnum> : Component
    where TLayerEnum : struct, Enum
    where TUIGroupEnum : struct, Enum
{
    private static readonly TLayerEnum[] AllLayers = [.. Enum.GetValues<TLayerEnum>().OrderBy(ValueOf)];

    private static UIManager<TLayerEnum, TUIGroupEnum>? instance;

    /// <summary>The manager that was created last.</summary>
    public static UIManager<TLayerEnum, TUIGroupEnum>? Instance => instance;

    public event EventHandler<StateUpdatedEventArgs>? StateUpdated;

    /// <summary>The back key went down in a frame that found the manager idle.</summary>
    public event EventHandler? BackButtonSelected;

    private readonly Queue<Command> commandsQueue = new();

    /// <summary>The open components of each layer in the order in which they entered; the last one is on top.</summary>
    private readonly Dictionary<TLayerEnum, List<UIComponent>> instancesPerLayer = [];

    private State internalState;

    internal State InternalState { get => internalState; set => internalState = value; }

    protected override void OnCreated() => instance = this;

    protected override void OnFrame()
    {
        if (internalState == State.Idle) ProcessFrameAsync().Forget();
    }

    private async Task ProcessFrameAsync()
    {
        await ProcessNextCommandAsync();
        if (DeviceInput.BackButtonPressed()) OnBackButtonSelected();
    }

    private async Task ProcessNextCommandAsync()
    {
        // PERF: every frame comes by here, so nothing is built while nothing waits.
        if (commandsQueue.Count == 0 && !IsAnyCommandInUIQueue()) return;

        ForgetDestroyedInstances();
        if (commandsQueue.Count == 0) CheckUIQueue(GetEmptyLayers());
        if (!commandsQueue.TryDequeue(out var command)) return;
        try
        {
            await ProcessCommandAsync(command);
        }
        catch (Exception failure) when (internalState != State.Failure)
        {
            ResolveCommandResult(command, failure);
            UpdateState(State.Idle);
        }
    }

    private Task ProcessCommandAsync(Command command)
    {
        switch (command.Type)
        {
            case CommandType.Enter: return ProcessLoadAndEnterCommandAsync(command);
            case CommandType.Exit: return ProcessExitCommandAsync(command);
            case CommandType.ExitTop: return ProcessExitTopCommandAsync(command, isFinal: true);
            case CommandType.ExitAll: return ProcessExitAllCommandAsync(command, command.Layers);
            case CommandType.ReplaceTop: return ProcessReplaceTopCommandAsync(command);
            default:
                UpdateState(State.Failure);
                throw new InvalidOperationException($"Unexpected command type: {command.Type}");
        }
    }

    private Task<UIComponent[]> GetPromiseAsync(Command command)
    {
        commandsQueue.Enqueue(command);
        return command.Promise!.Task;
    }

    internal void UpdateState(State state, List<UIComponent>? components = null)
    {
        internalState = state;
        if (StateUpdated is { } handlers) handlers.RaiseGuarded(this, new StateUpdatedEventArgs { State = state, Components = components });
    }

    internal void OnBackButtonSelected() => BackButtonSelected.RaiseGuarded(this);

    private static void ResolveCommandResult(Command command, UIComponent[] components) => TakePromise(command)?.SetResult(components);

    private static void ResolveCommandResult(Command command, Exception failure) => TakePromise(command)?.SetException(failure);

    /// <summary>A command's task completes once: whoever comes later finds no promise.</summary>
    private static TaskCompletionSource<UIComponent[]>? TakePromise(Command command)
    {
        var promise = command.Promise;
        command.Promise = null;
        return promise;
    }

    /// <summary>A window that something else destroyed must not hold its layer for ever.</summary>
    private void ForgetDestroyedInstances()
    {
        foreach (var layer in AllLayers) instancesPerLayer[layer].RemoveAll(static component => !component.Exists());
    }

    private static int ValueOf(TLayerEnum layer) => Convert.ToInt32(layer);
}
