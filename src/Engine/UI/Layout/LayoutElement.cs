namespace Engine;

/// <summary>What an object has to say to the layout group above it.</summary>
public sealed class LayoutElement : Component
{
    /// <summary>The group passes it over.</summary>
    [Serialized] public bool Ignored { get; set; }

    /// <summary>Wanted width in place of the measured one; negative for none.</summary>
    [Serialized] public float Width { get; set; } = -1;

    /// <summary>Wanted height in place of the measured one; negative for none.</summary>
    [Serialized] public float Height { get; set; } = -1;

    /// <summary>Its share when stretched children divide what is left.</summary>
    [Serialized] public float Share { get; set; } = 1;
}
