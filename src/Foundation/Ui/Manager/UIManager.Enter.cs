/*
 * Carries out the enter and replace-top commands of the UI manager. Both load their components
 * first, run the command's delegate and the components' own preparation, then put them on their
 * layers and play the enter transitions; a replace lets the old top leave in between. The lists in
 * instancesPerLayer decide what counts as open, and stay untouched until loading and preparation
 * have succeeded. A failure unloads the components that were made and is thrown on, so these
 * methods reach Idle only on success.
 */
using Engine;

namespace Foundation.Ui;

public partial class UIManager<TLayerEnum, TUIGroupEnum>
{
    /// <summary>
    /// Types that are open already are dropped: for A and B with A open, only B is loaded and
    /// returned. When none is left, the command still resolves, with an empty result.
    /// </summary>
    private async Task ProcessLoadAndEnterCommandAsync(Command command)
    {
        var instances = await ProcessNextUILoadingAsync(command, skipLoadedTypes: true);
        if (instances.Length > 0) await ProcessEnterCommandAsync(command, instances, exitedComponents: []);
        else ResolveCommandResult(command, []);
        UpdateState(State.Idle);
    }

    /// <summary>Loads first, then lets the old top leave, then enters: a failed load leaves everything as it was.</summary>
    private async Task ProcessReplaceTopCommandAsync(Command command)
    {
        // Open types are loaded too, so that a type can replace itself.
        var instances = await ProcessNextUILoadingAsync(command, skipLoadedTypes: false);
        List<UIComponent> exitedComponents = [];
        // An exit that finds no components resolves the command with an empty result. Without this
        // check, a replace on empty layers would answer its caller before the new components have
        // entered.
        if (GetTotalInstancesOfLayers(command.Layers) > 0) exitedComponents = await ProcessExitTopCommandAsync(command, isFinal: false);
        await ProcessEnterCommandAsync(command, instances, exitedComponents);
        UpdateState(State.Idle);
    }

    /// <summary>Instances in the order of the command's types, prepared by the client delegate and not yet on their layers.</summary>
    private async Task<UIComponent[]> ProcessNextUILoadingAsync(Command command, bool skipLoadedTypes)
    {
        UpdateState(State.LoadingTemplates);
        var uiTypes = skipLoadedTypes ? TrimUIsAlreadyOnLayers(command.UITypes) : command.UITypes;
        if (uiTypes.Count == 0) return [];

        var instances = await LoadInstancesAsync(uiTypes);
        try
        {
            // The delegate gets only the first component and finishes before any component
            // prepares itself, so PrepareToShowAsync can build on what the delegate has set.
            await ProcessNotificationsAsync(command, instances[0]);
            await Task.WhenAll(instances.Select(component => component.PrepareToShowAsync()).ToArray());
        }
        catch
        {
            UnloadUnopened(instances);
            throw;
        }
        return instances;
    }

    private List<Type> TrimUIsAlreadyOnLayers(IReadOnlyList<Type> uiTypes)
    {
        List<Type> closed = [];
        foreach (var type in uiTypes)
        {
            var layer = GetLayerOfUI(type);
            // Compares the exact type: an open subclass does not count as the type itself.
            if (instancesPerLayer[layer].Exists(component => component.GetType() == type)) LogWarning($"UI {type.Name} is already on layer {layer}.");
            else closed.Add(type);
        }
        return closed;
    }

    /// <summary>Loads side by side. When one fails, what the others loaded is unloaded again.</summary>
    private async Task<UIComponent[]> LoadInstancesAsync(IReadOnlyList<Type> uiTypes)
    {
        List<Task<UIComponent>> loads = [];
        TaskCanceledOrFaultedException? failedAtOnce = null;
        foreach (var type in uiTypes)
        {
            var load = LoadInstanceAsync(type);
            loads.Add(load);
            // A load that has failed by the time it returns stops the loop, so the remaining types
            // are not even started. Failures that come later surface in WhenAll.
            if (!load.IsFaulted && !load.IsCanceled) continue;
            failedAtOnce = new TaskCanceledOrFaultedException($"Error loading asset of type: {type.FullName}", load.Exception?.InnerException);
            break;
        }
        try
        {
            // WhenAll waits for all started loads even when one fails, so the catch block finds
            // each of them completed and misses no late success.
            return await Task.WhenAll(loads);
        }
        catch
        {
            UnloadUnopened(loads.Where(load => load.IsCompletedSuccessfully).Select(load => load.Result));
            if (failedAtOnce is not null) throw failedAtOnce;
            throw;
        }
    }

    private async Task<UIComponent> LoadInstanceAsync(Type uiType)
    {
        var entry = setup.GetUIEntry(uiType)!;
        // With NoCaching both flags are false; the other two modes set one flag each.
        var component = await componentFactory.GetInstance(
            uiType, Owner, entry.CachingMode == UICachingMode.CacheInstance, entry.CachingMode == UICachingMode.CacheTemplate, entry.TemplateGuid);
        return component.Exists() ? component : throw new InvalidOperationException($"Instance of type {uiType.Name} must not be null at this point.");
    }

    private async Task ProcessNotificationsAsync(Command command, UIComponent first)
    {
        if (command.ClientDelegateAsync is not { } clientDelegateAsync) return;
        // Cleared before the call, so that the delegate runs at most once per command, even if it
        // fails.
        command.ClientDelegateAsync = null;
        try
        {
            await clientDelegateAsync(first).WithTimeout(command.ClientDelegateExecutionTimeout);
        }
        catch (Exception cause)
        {
            var message = $"Error calling ClientDelegateAsync for UI component of type '{first.GetType().FullName}'!";
            LogWarning(command.ClientDelegateIgnoreError ? $"{message} {cause}" : message);
            // Without ClientDelegateIgnoreError, a failure or timeout ends the command here, and
            // the caller of this method unloads the instances.
            if (!command.ClientDelegateIgnoreError) throw new InvalidOperationException(message, cause);
        }
    }

    private async Task ProcessEnterCommandAsync(Command command, UIComponent[] instances, List<UIComponent> exitedComponents)
    {
        UpdateState(State.BlurringUIs, [.. instances]);
        UpdateState(State.EnteringUIs, [.. instances]);
        try
        {
            await Task.WhenAll(instances.Select(AddInstanceAsync).ToArray());
        }
        catch
        {
            // Withdraws the whole group, including components whose own enter succeeded: the
            // command opens all of its components or none.
            await WithdrawAsync(instances);
            throw;
        }
        finally
        {
            // The replaced components have left their layers by now, so they are unloaded even
            // when the new ones failed to enter.
            UnloadReplaced(exitedComponents, instances);
        }
        ResolveCommandResult(command, instances);
    }

    /// <summary>From here on the component counts as open, although its enter transition still plays.</summary>
    private async Task AddInstanceAsync(UIComponent component)
    {
        var layer = GetLayerOfUI(component.GetType());
        var instances = instancesPerLayer[layer];
        component.Owner.SetParent(Owner);
        // Components of a layer stack in the order of opening: the fourth on a layer of value 2
        // gets 3 + 200 = 203. Up to 100 per layer stay below the next value's range.
        component.SetDrawOrder(instances.Count + 100 * ValueOf(layer));
        component.Owner.SetActive(true);
        // Must come before Add, while the last element is still the previous top.
        if (instances.Count > 0) instances[^1].LostFocus();
        instances.Add(component);
        await component.OnUIEnter();
    }

    /// <summary>Takes back components whose enter failed. Their exit runs, because their enter may have blurred the screen or started sounds.</summary>
    private async Task WithdrawAsync(UIComponent[] instances)
    {
        // Remove is true only for components that had reached their layer; the others skip the
        // exit and the focus update but are unloaded below. ToList makes the removals happen
        // before any exit plays. Nothing is written to the history.
        var entered = instances.Where(component => instancesPerLayer[GetLayerOfUI(component.GetType())].Remove(component)).ToList();
        await AnimateOnExitAsync(entered);
        UnloadComponents(instances);
        UpdateFocus(GetLayersOfUIs([.. entered.Select(component => component.GetType())]));
    }

    /// <summary>A component that has just entered again stays; when another copy of its type has, the copy still needs the template.</summary>
    private void UnloadReplaced(List<UIComponent> exitedComponents, UIComponent[] instances)
    {
        // Except leaves out a kept instance that the factory handed back for the new enter;
        // unloading it would hide or destroy what has just opened.
        foreach (var component in exitedComponents.Except(instances))
        {
            if (instances.Any(entered => entered.GetType() == component.GetType())) component.Owner.Destroy();
            else UnloadComponents([component]);
        }
    }

    /// <summary>A replace may have been handed the open instance itself: that one stays.</summary>
    private void UnloadUnopened(IEnumerable<UIComponent> instances) =>
        UnloadComponents(instances.Where(component => !GetInstancesPerLayer(GetLayerOfUI(component.GetType())).Contains(component)).ToList());
}
