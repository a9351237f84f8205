using System;
using System.Buffers;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Threading;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>One draw. Its uniforms and textures stand in arrays of the <see cref="CommandList"/>.</summary>
record struct DrawCall
{
    public GpuProgram Program;
    public GpuMesh Mesh;
    public DrawState State;
    public int First, Count;

    /// <summary>How often it is drawn at once; 0 is once, too.</summary>
    public int Instances;

    /// <summary>Places in <see cref="CommandList.Uniforms"/>.</summary>
    public int Object, Material, MaterialSize;
    public int Textures, TextureCount;
}

/// <summary>Where the draws that follow go, and how that place is emptied first.</summary>
record struct PassStart
{
    /// <summary>Null draws into the window.</summary>
    public GpuTarget Target;
    public int X, Y, Width, Height;
    public int Frame;
    public GpuTexture Shadow;

    /// <summary>Its picture comes in first, as it is; of the same size and kind.</summary>
    public GpuTarget Copied;

    /// <summary>The copy's edges are rounded.</summary>
    public bool Rounds;

    /// <summary>Nothing in the copy but the places of text is transparent.</summary>
    public bool IsFilled;

    public ClearBufferMask Clear;
    public Color ClearColor;
    public bool Srgb;

    /// <summary>What of the target may change, as parts of its size: left, low, right, top. Nothing for all of it.</summary>
    public Vector4 Part;

    /// <summary>Of the part, only where the picture whose edges were rounded last has something, or had when the window showed it.</summary>
    public bool FollowsEdges;
}

/// <summary>What the main thread has recorded for the drawing thread. Reused once it has been drawn.</summary>
sealed class CommandList
{
    /// <summary>Blocks of uniforms begin at multiples of this; no driver asks for more.</summary>
    const int Alignment = 256;

    /// <summary>An upload leaves the target alone and may stand between two draws of a pass; an action may not.</summary>
    public enum Kind : byte { Draw, Pass, Upload, Skin, Action, Free }

    public readonly List<(Kind Kind, int Index)> Commands = [];
    public readonly List<DrawCall> Draws = [];
    public readonly List<PassStart> Passes = [];
    public readonly List<Action<GL>> Actions = [];
    public readonly List<GpuTexture> Textures = [];
    public readonly List<Vector4> Bones = [];
    public readonly List<Vector4> Instances = [];
    public readonly List<SkinJob> Skins = [];
    public readonly ManualResetEventSlim Done = new();

    byte[] uniforms = new byte[1 << 16];
    int used;

    /// <summary>Where in the uniforms a pass's time stands.</summary>
    readonly List<int> times = [];
    readonly List<MeshPoint[]> rented = [];

    /// <summary>Who still reads it: the drawing thread, who waits for it, who keeps it for comparison.</summary>
    public int Holders;
    public Exception Failure;
    public int Triangles;

    public ReadOnlySpan<byte> Uniforms => uniforms.AsSpan(0, used);

    public bool IsEmpty => Commands.Count == 0;

    /// <summary>Room for one uniform block.</summary>
    public int Reserve(int bytes, out Span<byte> block)
    {
        int at = (used + Alignment - 1) / Alignment * Alignment;
        used = at + Math.Max(bytes, 16);
        if (used > uniforms.Length)
            Array.Resize(ref uniforms, Math.Max(used, uniforms.Length * 2));
        block = uniforms.AsSpan(at, used - at);
        return at;
    }

    public int Write<T>(in T value) where T : unmanaged
    {
        int at = Reserve(Unsafe.SizeOf<T>(), out var block);
        MemoryMarshal.Write(block, value);
        return at;
    }

    public int Write(in FrameBlock frame)
    {
        int at = Write<FrameBlock>(frame);
        times.Add(at + (int)Marshal.OffsetOf<FrameBlock>(nameof(FrameBlock.Time)));
        return at;
    }

    /// <summary>Whether it would only draw once more what the other has drawn.</summary>
    public bool Repeats(CommandList last)
    {
        if (Actions.Count > 0 || Skins.Count > 0 || !IsSame(Commands, last.Commands) || !IsSame(Draws, last.Draws) || !IsSame(Passes, last.Passes)
            || !IsSame(Textures, last.Textures) || !IsSame(Bones, last.Bones) || !IsSame(Instances, last.Instances) || !IsSame(times, last.times))
            return false;
        foreach (ref readonly var draw in CollectionsMarshal.AsSpan(Draws))
            if (draw.Program.UsesTime)
                return false;
        // Nothing reads the time, so it may as well stand still.
        foreach (int at in times)
            last.uniforms.AsSpan(at, 16).CopyTo(uniforms.AsSpan(at));
        return Uniforms.SequenceEqual(last.Uniforms);
    }

    static bool IsSame<T>(List<T> a, List<T> b) => CollectionsMarshal.AsSpan(a).SequenceEqual(CollectionsMarshal.AsSpan(b));

    public void Add(in DrawCall draw)
    {
        Commands.Add((Kind.Draw, Draws.Count));
        Draws.Add(draw);
        Triangles += draw.Count / 3 * Math.Max(draw.Instances, 1);
    }

    public void Add(in PassStart pass)
    {
        Commands.Add((Kind.Pass, Passes.Count));
        Passes.Add(pass);
    }

    public void Add(in SkinJob skin)
    {
        Commands.Add((Kind.Skin, Skins.Count));
        Skins.Add(skin);
    }

    public void Upload(Action<GL> action)
    {
        Commands.Add((Kind.Upload, Actions.Count));
        Actions.Add(action);
    }

    public void Free(Action<GL> action)
    {
        Commands.Add((Kind.Free, Actions.Count));
        Actions.Add(action);
    }

    /// <summary>Hands over what only brings meshes and textures to where they can be drawn.</summary>
    public void MoveUploads(CommandList other)
    {
        foreach (var (kind, index) in Commands)
            if (kind == Kind.Upload)
                other.Upload(Actions[index]);
        Commands.RemoveAll(static c => c.Kind == Kind.Upload);
    }

    public void Add(Action<GL> action)
    {
        Commands.Add((Kind.Action, Actions.Count));
        Actions.Add(action);
    }

    /// <summary>All that it shows stays as it is until this slow picture is drawn.</summary>
    public void Hold(int slowPicture)
    {
        foreach (ref readonly var draw in CollectionsMarshal.AsSpan(Draws))
            draw.Mesh.Hold(slowPicture);
        foreach (var texture in Textures)
            texture.HeldBy = slowPicture;
    }

    /// <summary>Gives a rented array back once everything up to here is drawn.</summary>
    public void ReturnLater(MeshPoint[] points) => rented.Add(points);

    /// <summary>A whole frame of the scene, whose time is measured.</summary>
    public bool IsPicture;

    /// <summary>What each step of it takes is wanted.</summary>
    public StepClock Steps;

    public void Reset()
    {
        IsPicture = false;
        Steps = null;
        foreach (var points in rented)
            ArrayPool<MeshPoint>.Shared.Return(points);
        rented.Clear();
        Commands.Clear();
        Draws.Clear();
        Passes.Clear();
        Actions.Clear();
        Textures.Clear();
        Bones.Clear();
        Instances.Clear();
        Skins.Clear();
        times.Clear();
        // Gaps between blocks are compared too.
        Array.Clear(uniforms, 0, used);
        used = 0;
        Triangles = 0;
        Failure = null;
        Done.Reset();
    }
}
