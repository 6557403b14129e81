/*
 * Carries out the exit commands of the UI manager and holds the unloading and focus steps that
 * entering uses too. The variants differ only in which layers and components they pick; all run
 * through one method that takes the components off their layers, plays their exits, unloads them,
 * focuses what is now on top and resolves the command. A replace stops after the exits and does
 * the rest itself.
 */
using Engine;

namespace Foundation.Ui;

public partial class UIManager<TLayerEnum, TUIGroupEnum>
{
    private Task ProcessExitCommandAsync(Command command)
    {
        // An instance takes precedence over a type. With neither, the layer list is empty, so
        // nothing leaves and the command resolves with an empty result.
        var uiType = command.UIInstance?.GetType() ?? command.UITypes.FirstOrDefault();
        return ProcessExitCommandAsync(command, uiType is null ? [] : [GetLayerOfUI(uiType)], isFinal: true, topLayerOnly: false);
    }

    private Task<List<UIComponent>> ProcessExitTopCommandAsync(Command command, bool isFinal) =>
        ProcessExitCommandAsync(command, command.Layers, isFinal, topLayerOnly: true);

    private Task ProcessExitAllCommandAsync(Command command, IReadOnlyList<TLayerEnum> layers) =>
        ProcessExitCommandAsync(command, layers.Count == 0 ? AllLayers : layers, isFinal: true, topLayerOnly: false);

    /// <param name="isFinal">False inside a replace: the components have left, but are unloaded only after the new ones have entered.</param>
    private async Task<List<UIComponent>> ProcessExitCommandAsync(Command command, IReadOnlyList<TLayerEnum> layers, bool isFinal, bool topLayerOnly)
    {
        var components = GetExitingUIComponents(command, layers, topLayerOnly);
        // Does not return: a final exit still has to pass through to Idle below.
        if (components.Count == 0) ResolveCommandResult(command, []);

        // Comes before the exits play, so that the layers already show the new state while the
        // transitions run.
        RemoveUIComponents(components);
        UpdateState(State.ExitingUIs, components);
        await AnimateOnExitAsync(components);
        UpdateState(State.UnloadingTemplates, components);
        if (!isFinal) return components;

        UnloadComponents(components);
        UpdateFocus(layers);
        ResolveCommandResult(command, [.. components]);
        UpdateState(State.Idle);
        return components;
    }

    private List<UIComponent> GetExitingUIComponents(Command command, IReadOnlyList<TLayerEnum> layers, bool topLayerOnly)
    {
        if (command.UIInstance is { } component) return component.Exists() && IsTypeActive(component.GetType()) ? [component] : [];
        // The check for Exit matters because a replace also carries UITypes, which name what
        // enters. Without it, the entering type would be looked up here instead of the top of the
        // layer.
        if (command.Type == CommandType.Exit && command.UITypes.Count > 0) return GetInstanceFromType(command.UITypes[0]) is { } open ? [open] : [];
        return GetComponentsFromLayers(layers, topLayerOnly);
    }

    /// <summary>
    /// Whole layers leave newest first: with A, B, C opened in that order, C goes first and A ends
    /// up as the newest history entry. An empty layer only logs a warning, and the other layers go
    /// on.
    /// </summary>
    private List<UIComponent> GetComponentsFromLayers(IReadOnlyList<TLayerEnum> layers, bool topLayerOnly)
    {
        List<UIComponent> components = [];
        foreach (var layer in layers)
        {
            var instances = instancesPerLayer[layer];
            if (instances.Count == 0) LogWarning("List is already empty.");
            else if (topLayerOnly) components.Add(instances[^1]);
            else components.AddRange(Enumerable.Reverse(instances));
        }
        return components;
    }

    /// <summary>From here on the components count as closed, although their exit transitions still have to play.</summary>
    private void RemoveUIComponents(List<UIComponent> uiComponents)
    {
        foreach (var component in uiComponents)
        {
            var layer = GetLayerOfUI(component.GetType());
            instancesPerLayer[layer].Remove(component);
            // Recorded before the exit plays and the component is unloaded, since the history asks
            // it for its state.
            AddToHistoryPerLayer(layer, component);
        }
    }

    private Task AnimateOnExitAsync(List<UIComponent> uiComponents) => Task.WhenAll(uiComponents.Select(AnimateOnExitAsync).ToArray());

    /// <summary>A component that cannot play its exit leaves all the same.</summary>
    private static async Task AnimateOnExitAsync(UIComponent component)
    {
        // Nobody watches the program's end, and what the exit would need may have gone already.
        if (!GameLoop.IsRunning) return;
        try
        {
            await component.OnUIExit(fromTopOfStack: true);
        }
        catch (OperationCanceledException) when (!GameLoop.IsRunning)
        {
            // The program has ended in the middle of it.
        }
        catch (Exception failure)
        {
            Log.Exception(failure, $"exit of {component.GetType().Name}");
        }
    }

    private void UpdateFocus(IReadOnlyList<TLayerEnum> layers)
    {
        // An empty layer has nothing to focus and is passed over.
        foreach (var layer in layers) instancesPerLayer[layer].LastOrDefault()?.Focus();
    }

    private void UnloadComponents(IReadOnlyList<UIComponent> uiComponents, bool forceDestroy = false)
    {
        foreach (var component in uiComponents)
        {
            // CacheInstance only hides the component, CacheTemplate destroys it but keeps the
            // template, and NoCaching gives up both. When forced, CacheInstance is treated like
            // NoCaching.
            var mode = setup.GetUIEntry(component.GetType())!.CachingMode;
            if (mode == UICachingMode.CacheInstance && !forceDestroy)
            {
                component.Owner.SetActive(false);
                continue;
            }
            component.Owner.Destroy();
            if (mode != UICachingMode.CacheTemplate) componentFactory.ReleaseTemplate(component);
        }
    }
}
