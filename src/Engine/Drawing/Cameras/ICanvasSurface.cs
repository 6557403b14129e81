namespace Engine;

/// <summary>A tree of flat pictures that a camera shows above its scene, in units from the stage's middle.</summary>
public interface ICanvasSurface
{
    /// <summary>Null: above all cameras.</summary>
    Camera? Camera { get; }

    /// <summary>Higher ones lie in front.</summary>
    int SortingOrder { get; }

    void Draw(Batcher batcher);
}
