/*
 * Lets content name a window and open, replace or close it through the UI manager that has the
 * same layer and group enums. An item stores the class name as text, and ToType turns it into a
 * type whenever one is needed. The static generic methods take the type from their caller instead
 * and read no field of an item. A manager must have been created before, because they all reach it
 * through one property that throws otherwise.
 */
using System.Collections;
using Engine;
using Foundation.Core;

namespace Foundation.Ui;

/// <summary>A window that a file of the content describes, instead of code.</summary>
public class WindowCollectionItem<TLayerEnum, TUIGroupEnum> : DataAsset
    where TLayerEnum : struct, Enum
    where TUIGroupEnum : struct, Enum
{
    /// <summary>The full name of the window's class.</summary>
    [Serialized] private string templateType = "";

    [Serialized] private string templateGuid = "";
    [Serialized] private TLayerEnum layer;
    [Serialized] private UICachingMode cachingMode;

    /// <summary>The key of the window's template.</summary>
    public string TemplateGuid => templateGuid;

    public TLayerEnum Layer => layer;

    public UICachingMode CachingMode => cachingMode;

    /// <summary>
    /// An unknown class gives false before any manager is asked for. Only this item's layer is
    /// searched, so an instance on another layer does not count.
    /// </summary>
    public bool IsOpen => ToType() is { } type && Manager.IsUIOpenOnLayer(layer, type);

    private static UIManager<TLayerEnum, TUIGroupEnum> Manager =>
        UIManager<TLayerEnum, TUIGroupEnum>.Instance ?? throw new InvalidOperationException("There is no UI manager for these layers yet.");

    /// <summary>Null when there is no such class.</summary>
    public static implicit operator Type?(WindowCollectionItem<TLayerEnum, TUIGroupEnum> item) => item.ToType();

    public Type? ToType() => ReflectionHelper.FindType(templateType);

    public Task EnterAsync(bool addToQueue) => Manager.EnterAsync(addToQueue, [ToType()!]);

    public Task ReplaceTopAsync() => Manager.ReplaceTopAsync([ToType()!]);

    /// <summary>
    /// Takes only the layer from the item; its class plays no part.
    /// </summary>
    public Task ExitTopAsync() => Manager.ExitTopAsync(layer);

    public static Task<bool> ExitAsync<T>() where T : UIComponent => Manager.ExitAsync<T>();

    public static T? GetOpenInstance<T>() where T : UIComponent => Manager.GetInstanceFromType<T>();

    public static Task<T?> ReplaceTopAsync<T>() where T : UIComponent => Manager.ReplaceTopAsync<T>();

    public static Task<T?> EnterAsyncWithParameters<T>(Func<T, Task> setupCallback, bool addToQueue) where T : UIComponent =>
        Manager.EnterAsync<T>(component => setupCallback((T)component), addToQueue: addToQueue);

    public static Task<T?> ReplaceTopAsyncWithParameters<T>(Func<T, Task> setupCallback) where T : UIComponent =>
        Manager.ReplaceTopAsync<T>(component => setupCallback((T)component));

    /// <summary>The same for routines.</summary>
    public static IEnumerator ReplaceTopAsyncWithParametersEnumerator<T>(Func<T, Task> setupCallback) where T : UIComponent
    {
        // An iterator's body starts when it is first advanced, so the replacement begins then and
        // not at the call. IsCompleted also turns true on failure or cancellation, which ends the
        // wait too.
        var replacing = ReplaceTopAsyncWithParameters(setupCallback);
        yield return new WaitUntil(() => replacing.IsCompleted);
    }
}
