namespace Foundation.Ui;

/// <summary>What stays in memory when a window leaves.</summary>
public enum UICachingMode
{
    /// <summary>Neither window nor template.</summary>
    NoCaching,

    /// <summary>The template, until it is released.</summary>
    CacheTemplate,

    /// <summary>The window itself, hidden, for the next time.</summary>
    CacheInstance,
}
