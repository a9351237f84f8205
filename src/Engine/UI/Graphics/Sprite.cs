using System.Numerics;

namespace Engine;

/// <summary>A part of a texture with its borders, pivot and size.</summary>
public sealed class Sprite : EngineObject
{
    public Sprite(Texture texture, Rect rect, Vector2 pivot, float pixelsPerUnit = 100, Vector4 border = default)
    {
        Texture = texture;
        Rect = rect;
        Pivot = pivot;
        PixelsPerUnit = pixelsPerUnit;
        Border = border;
        Name = texture.Name;
    }

    /// <summary>The whole texture, its middle as pivot.</summary>
    public Sprite(Texture texture) : this(texture, new(0, 0, texture.Width, texture.Height), new(0.5f)) { }

    public Texture Texture { get; }

    /// <summary>In the texture's pixels, from its lower left corner.</summary>
    public Rect Rect { get; }

    /// <summary>Fraction of the rectangle.</summary>
    public Vector2 Pivot { get; }

    /// <summary>Pixels a unit of the 3D world; a canvas unit is a hundredth of that.</summary>
    public float PixelsPerUnit { get; }

    /// <summary>Left, bottom, right and top part that keeps its size when the sprite is drawn sliced, in pixels.</summary>
    public Vector4 Border { get; }

    /// <summary>Transparent rim that was cut off when the sprite was packed, in pixels: left, bottom, right, top.</summary>
    public Vector4 Padding { get; init; }

    /// <summary>Width and height in canvas units, the cut-off rim included.</summary>
    public Vector2 Size => (Rect.Size + new Vector2(Padding.X + Padding.Z, Padding.Y + Padding.W)) * (100 / PixelsPerUnit);

    /// <summary>Its place in the texture as fractions.</summary>
    public Rect OuterUv => new(Rect.X / Texture.Width, Rect.Y / Texture.Height, Rect.Width / Texture.Width, Rect.Height / Texture.Height);

    /// <summary>The part inside the borders.</summary>
    public Rect InnerUv => new(
        (Rect.X + Border.X) / Texture.Width,
        (Rect.Y + Border.Y) / Texture.Height,
        (Rect.Width - Border.X - Border.Z) / Texture.Width,
        (Rect.Height - Border.Y - Border.W) / Texture.Height);
}
