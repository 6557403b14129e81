using Engine;

namespace Foundation.Ui;

public partial class UIManager<TLayerEnum, TUIGroupEnum>
{
    private readonly Dictionary<TLayerEnum, Stack<HistoryEntry>> historyPerLayer = [];

    /// <summary>The next component to leave is not recorded: it leaves because of a step back.</summary>
    private bool movingInHistory;

    /// <summary>A component that left its layer. The default value stands for none and has index 0.</summary>
    internal readonly struct HistoryEntry(Type type, object? state)
    {
        private static uint indexCounter;

        public Type Type { get; } = type;

        /// <summary>What the component said of itself when it left.</summary>
        public object? State { get; } = state;

        /// <summary>Grows with each entry of any layer.</summary>
        public uint Index { get; } = ++indexCounter;
    }

    /// <summary>Puts the type that left the layer last in place of its top. Null when the layer has no history: its top then just leaves.</summary>
    public async Task<UIComponent?> ReplaceWithPrevious(TLayerEnum layer)
    {
        movingInHistory = true;
        if (historyPerLayer[layer].Count > 0) return (await ReplaceTopAsync(GetHistoryComponentForLayer(layer).Type)).FirstOrDefault();
        await ExitTopAsync(layer);
        return null;
    }

    public void ResetHistory()
    {
        foreach (var history in historyPerLayer.Values) history.Clear();
    }

    public object? GetTopHistoryEntryStateByLayer(TLayerEnum layer) => historyPerLayer[layer].TryPeek(out var entry) ? entry.State : null;

    /// <summary>The state of the newest entry of all layers, and its layer.</summary>
    public object? GetTopHistoryEntryState(out TLayerEnum layer)
    {
        var newest = AllLayers.Select(l => historyPerLayer[l].TryPeek(out var entry) ? entry : default).MaxBy(entry => entry.Index);
        layer = newest.Index == 0 ? default : GetLayerOfUI(newest.Type);
        return newest.State;
    }

    /// <summary>How many entries of the layer are newer than the newest one of the type; -1 for a layer without history.</summary>
    public int HistoryIndexOf<T>(TLayerEnum layer) where T : UIComponent
    {
        if (!historyPerLayer.TryGetValue(layer, out var history) || history.Count == 0) return -1;
        return history.Index().First(entry => entry.Item.Type == typeof(T)).Index;
    }

    internal Stack<HistoryEntry> GetHistoryPerLayer(TLayerEnum layer) => historyPerLayer[layer];

    internal HistoryEntry GetHistoryComponentForLayer(TLayerEnum layer) => historyPerLayer[layer].Pop();

    internal void AddToHistoryPerLayer(TLayerEnum layer, UIComponent uiComponent)
    {
        if (movingInHistory)
        {
            movingInHistory = false;
            return;
        }
        historyPerLayer[layer].Push(new HistoryEntry(uiComponent.GetType(), GetStateGuarded(uiComponent)));
    }

    private static object? GetStateGuarded(UIComponent uiComponent)
    {
        try
        {
            return uiComponent.GetState();
        }
        catch (Exception failure)
        {
            Log.Exception(failure, $"state of {uiComponent.GetType().Name}");
            return null;
        }
    }
}
