using System.Collections.Generic;

/// <summary>A camera of the device. Whoever can reach one adds it to <see cref="All"/>.</summary>
public abstract class DeviceCamera
{
    public static readonly List<DeviceCamera> All = [];

    static DeviceCamera() => TestReset.Register(All.Clear);

    public abstract string Kind { get; }
    public abstract bool IsFrontFacing { get; }

    /// <summary>Widths and heights, the usual one first.</summary>
    public abstract IReadOnlyList<(int Width, int Height)> Resolutions { get; }

    /// <summary>Degrees by which its picture lies on its side.</summary>
    public virtual float RotationAngle => 0;
    public virtual bool IsMirrored => false;

    /// <summary>The picture goes on in this texture until <see cref="Stop"/>.</summary>
    public abstract Texture Start(int width, int height, int frameRate);
    public abstract void Stop();
}
