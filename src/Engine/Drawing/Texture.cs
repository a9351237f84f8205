namespace Engine;

public enum TextureFilter { Point, Bilinear, Trilinear }

public enum TextureWrap { Repeat, Clamp, Mirror }

/// <summary>Anything a material can sample.</summary>
public abstract class Texture : EngineObject
{
    public int Width { get; protected set; }
    public int Height { get; protected set; }
    public TextureFilter Filter = TextureFilter.Bilinear;
    public TextureWrap Wrap = TextureWrap.Clamp;

    /// <summary>Counts up when the pixels have changed.</summary>
    public int Revision { get; protected set; }

    internal GpuTexture Gpu;

    /// <summary>Its graphics side, with what has changed on its way there.</summary>
    internal virtual GpuTexture Prepare(CommandList list) => Gpu;

    protected override void OnDestroyed()
    {
        if (Gpu is { } gone)
            Drawing.Free(gone.Free);
        Gpu = null;
    }
}
