using System.Threading.Tasks;

namespace Engine;

/// <summary>One camera's picture, recorded at a moment and drawn strip by strip while the screen needs nothing.</summary>
sealed class SlowPicture(CommandList list, GpuTarget target, uint[] pixels = null)
{
    /// <summary>About as much as fits between two frames of the screen.</summary>
    const int PixelsAStrip = 1 << 18;

    public readonly CommandList List = list;
    public readonly GpuTarget Target = target;
    public readonly uint[] Pixels = pixels ?? new uint[target.Width * target.Height];
    public readonly TaskCompletionSource<uint[]> Done = new(TaskCreationOptions.RunContinuationsAsynchronously);

    readonly int rows = System.Math.Max(PixelsAStrip / target.Width, 1);

    /// <summary>How many lists have to be drawn first.</summary>
    public int After;
    public int Strip;

    public int From => Strip * rows;
    public int To => From + rows;
    public bool IsLast => To >= Target.Height;
}
