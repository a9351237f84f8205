using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Threading;
using Silk.NET.OpenGL;

namespace Engine;

struct DrawCall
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

struct PassStart
{
    /// <summary>Null draws into the window.</summary>
    public GpuTarget Target;
    public int X, Y, Width, Height;
    public int Frame;
    public GpuTexture Shadow;
    public ClearBufferMask Clear;
    public Color ClearColor;
    public bool Srgb;
}

/// <summary>What the main thread has recorded for the drawing thread. Reused once it has been drawn.</summary>
sealed class CommandList
{
    /// <summary>Blocks of uniforms begin at multiples of this; no driver asks for more.</summary>
    const int Alignment = 256;

    /// <summary>An upload leaves the target alone and may stand between two draws of a pass; an action may not.</summary>
    public enum Kind : byte { Draw, Pass, Upload, Skin, Action }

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

    public bool IsAwaited;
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
        int at = Reserve(Marshal.SizeOf<T>(), out var block);
        MemoryMarshal.Write(block, value);
        return at;
    }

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

    public void Add(Action<GL> action)
    {
        Commands.Add((Kind.Action, Actions.Count));
        Actions.Add(action);
    }

    public void Reset()
    {
        Commands.Clear();
        Draws.Clear();
        Passes.Clear();
        Actions.Clear();
        Textures.Clear();
        Bones.Clear();
        Instances.Clear();
        Skins.Clear();
        used = 0;
        Triangles = 0;
        Failure = null;
        Done.Reset();
    }
}
