namespace Foundation.Ui;

public partial class UIManager<TLayerEnum, TUIGroupEnum>
{
    /// <summary>Enters that wait until their layer is empty; the first comes next.</summary>
    private readonly Dictionary<TLayerEnum, List<Command>> queuePerLayer = [];

    /// <summary>Lets each type wait for its own layer. Ends when all have entered.</summary>
    internal async Task<UIComponent[]> AddTypesToUIQueueByLayer(
        IReadOnlyList<Type> uiTypes, Func<UIComponent, Task>? clientDelegateAsync, int timeoutInSeconds, bool ignoreErrors)
    {
        List<Task<UIComponent[]>> entering = [];
        foreach (var type in uiTypes)
        {
            var command = new Command(CommandType.Enter)
            {
                UITypes = [type],
                ClientDelegateAsync = clientDelegateAsync,
                ClientDelegateExecutionTimeout = timeoutInSeconds,
                ClientDelegateIgnoreError = ignoreErrors,
            };
            queuePerLayer[GetLayerOfUI(type)].Add(command);
            entering.Add(command.Promise!.Task);
        }
        SortUIQueue(AllLayers);

        var results = await Task.WhenAll(entering);
        return [.. results.Select(static entered => entered[0])];
    }

    /// <summary>Higher priorities first; equal ones in the order in which they came.</summary>
    internal void SortUIQueue(IReadOnlyList<TLayerEnum> layers)
    {
        foreach (var layer in layers)
        {
            if (queuePerLayer[layer].Count > 1)
                queuePerLayer[layer] = [.. queuePerLayer[layer].OrderByDescending(command => setup.GetUIEntry(command.UITypes[0])!.Priority)];
        }
    }

    /// <summary>When nothing is open on the given layers, the first waiting enter of each goes to the end of the command queue.</summary>
    internal void CheckUIQueue(IReadOnlyList<TLayerEnum> layers)
    {
        if (GetTotalInstancesOfLayers(layers) > 0) return;
        foreach (var layer in layers)
        {
            var queue = queuePerLayer[layer];
            if (queue.Count == 0) continue;
            commandsQueue.Enqueue(queue[0]);
            queue.RemoveAt(0);
        }
    }

    internal List<TLayerEnum> GetEmptyLayers() => [.. AllLayers.Where(layer => instancesPerLayer[layer].Count == 0)];

    /// <summary>What waits will not come any more: its tasks are cancelled.</summary>
    public void ClearUIQueue()
    {
        Command[] waiting = [.. queuePerLayer.Values.SelectMany(queue => queue)];
        foreach (var queue in queuePerLayer.Values) queue.Clear();
        foreach (var command in waiting) TakePromise(command)?.SetCanceled();
    }

    private bool IsAnyCommandInUIQueue()
    {
        foreach (var layer in AllLayers)
            if (queuePerLayer[layer].Count > 0) return true;
        return false;
    }
}
