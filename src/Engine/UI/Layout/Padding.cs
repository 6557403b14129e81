namespace Engine;

/// <summary>Whole units between the edges of a rectangle and what lies in it.</summary>
public readonly record struct Padding(int Left, int Right, int Top, int Bottom)
{
    public int Horizontal => Left + Right;
    public int Vertical => Top + Bottom;
}
