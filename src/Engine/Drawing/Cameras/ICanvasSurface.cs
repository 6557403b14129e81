namespace Engine;

/// <summary>A tree of flat pictures that a camera shows above its scene, in units from the stage's middle.</summary>
public interface ICanvasSurface
{
    /// <summary>Null: above all cameras.</summary>
    Camera? Camera { get; }

    /// <summary>Higher ones lie in front.</summary>
    int SortingOrder { get; }

    /// <summary>From the camera: of two with the same order, the nearer one lies in front.</summary>
    float Distance { get; }

    void Draw(Batcher batcher);
}
