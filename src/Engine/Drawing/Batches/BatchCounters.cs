namespace Engine;

/// <summary>What a frame's canvases cost, and what broke their batches.</summary>
public struct BatchCounters
{
    public int Quads;
    public int Batches;
    public int TextureChanges;
    public int MaterialChanges;
}
