/*
 * Sets the UI manager up and holds the checks that its operations run before they queue a command.
 * Initialize validates its arguments, creates the component factory and the tables per layer, and
 * only then moves the state to Idle, which is what CheckInitialized looks for.
 */
using Engine;

namespace Foundation.Ui;

public partial class UIManager<TLayerEnum, TUIGroupEnum>
{
    /// <summary>
    /// Static in a generic class, so each pair of enum types has its own list, shared by all
    /// managers of that pair.
    /// </summary>
    private static readonly List<UIManagerSetup<TLayerEnum, TUIGroupEnum>> UsedSetups = [];

    private string logPrefix = "";
    private UIManagerSetup<TLayerEnum, TUIGroupEnum> setup = null!;
    private UIComponentFactory componentFactory = null!;

    /// <summary>Once, before anything else. Types that are registered later are known at once.</summary>
    public void Initialize(IUITemplateLoader loader, IUIInstantiator instantiator, UIManagerSetup<TLayerEnum, TUIGroupEnum> setup)
    {
        if (internalState != State.NotInitialized)
        {
            LogWarning("Already initialized. Ignored.");
            return;
        }
        // The bracket opened here is closed by LogWarning, after the frame number.
        logPrefix = $"[UIManager ({Name}) ";
        if (loader is null) throw new ArgumentException("Can't initialize: loader is null.");
        if (instantiator is null) throw new ArgumentException("Can't initialize: instantiator is null.");
        if (setup is null) throw new ArgumentException("Can't initialize: setup is null.");
        if (UsedSetups.Contains(setup)) throw new ArgumentException("Can't initialize: setup was used to initialize another manager.");

        // Follows the checks, so that a rejected call does not use up the setup.
        UsedSetups.Add(setup);
        this.setup = setup;
        componentFactory = new UIComponentFactory(loader, instantiator);
        // Gives each layer its entry up front, so that later code can index these tables without
        // checking.
        foreach (var layer in AllLayers)
        {
            instancesPerLayer[layer] = [];
            historyPerLayer[layer] = new Stack<HistoryEntry>();
            queuePerLayer[layer] = [];
        }
        UpdateState(State.Idle);
    }

    private void CheckInitialized()
    {
        if (internalState == State.NotInitialized) throw new NotInitializedException($"UIManager {Name} not initialized.");
    }

    private void CheckRegisteredTypes(IReadOnlyList<Type> uiTypes)
    {
        foreach (var type in uiTypes)
            if (!setup.HasUIEntry(type)) throw new NotRegisteredException($"UI {type.Name} is not registered in UIManager {Name}.");
    }

    private void CheckUIsOnIndividualLayers(IReadOnlyList<Type> uiTypes)
    {
        // Three types of which two share a layer give 2 distinct layers, and 2 < 3 throws. The
        // same type given twice is refused likewise.
        if (GetLayersOfUIs(uiTypes).Distinct().Count() < uiTypes.Count) throw new ArgumentException("UIs must be on individual layers.");
    }

    private void LogWarning(string message) => Log.Warning($"{logPrefix}(Frame: {Time.Frame})] {message}");
}
