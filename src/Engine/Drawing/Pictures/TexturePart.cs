namespace Engine;

/// <summary>A part of a texture: a picture of its own, or a place in an atlas.</summary>
internal sealed class TexturePart : IDisposable
{
    private readonly Action<TexturePart>? release;

    /// <param name="pixels">In the texture, from its upper left corner.</param>
    internal TexturePart(Texture texture, Rect pixels, Action<TexturePart>? release = null)
    {
        (Texture, Pixels, this.release) = (texture, pixels, release);
        Part = new Rect(pixels.X / texture.Width, pixels.Y / texture.Height, pixels.Width / texture.Width, pixels.Height / texture.Height);
    }

    public Texture Texture { get; }
    public Rect Pixels { get; }

    /// <summary>The same place, 0 to 1.</summary>
    public Rect Part { get; }

    public void Dispose()
    {
        if (release is not null) release(this);
        else Texture.Dispose();
    }
}
