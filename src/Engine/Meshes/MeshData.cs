using System;
using System.Collections.Generic;
using System.IO;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// The plain arrays of a mesh, as the content compiler writes them and the engine uploads them.
/// Left-handed, x right, y up, z forward; triangles are clockwise seen from outside.
/// </summary>
public sealed class MeshData
{
    const uint Magic = 0x3148_534D;

    public string Name = "";
    public Vector3[] Positions = [];
    public Vector3[] Normals = [];
    public Vector2[] Uv = [];
    public Vector2[] Uv2 = [];

    /// <summary>Linear colour times baked shade in rgb, 8 bits each; alpha is free for the material.</summary>
    public uint[] Colors = [];

    /// <summary>Four bones a vertex, weights adding up to one; empty for a rigid mesh.</summary>
    public BoneWeight[] Weights = [];

    /// <summary>Names of the bones that <see cref="Weights"/> counts in, and the inverse of each one's rest placement.</summary>
    public string[] Bones = [];
    public Matrix4x4[] BindPoses = [];

    /// <summary>Indices of each submesh; a material a submesh.</summary>
    public List<int[]> Submeshes = [];
    public List<ShapeData> Shapes = [];

    public void Write(Stream stream)
    {
        using var w = new BinaryWriter(stream, System.Text.Encoding.UTF8, leaveOpen: true);
        w.Write(Magic);
        w.Write(Name);
        WriteArray(w, Positions);
        WriteArray(w, Normals);
        WriteArray(w, Uv);
        WriteArray(w, Uv2);
        WriteArray(w, Colors);
        WriteArray(w, Weights);
        w.Write(Bones.Length);
        foreach (var bone in Bones)
            w.Write(bone);
        WriteArray(w, BindPoses);
        w.Write(Submeshes.Count);
        foreach (var indices in Submeshes)
            WriteArray(w, indices);
        w.Write(Shapes.Count);
        foreach (var shape in Shapes)
        {
            w.Write(shape.Name);
            WriteArray(w, shape.Vertices);
            WriteArray(w, shape.Positions);
            WriteArray(w, shape.Normals);
        }
    }

    public static MeshData Read(Stream stream)
    {
        using var r = new BinaryReader(stream, System.Text.Encoding.UTF8, leaveOpen: true);
        if (r.ReadUInt32() != Magic)
            throw new InvalidDataException("not a mesh");
        var mesh = new MeshData
        {
            Name = r.ReadString(),
            Positions = ReadArray<Vector3>(r),
            Normals = ReadArray<Vector3>(r),
            Uv = ReadArray<Vector2>(r),
            Uv2 = ReadArray<Vector2>(r),
            Colors = ReadArray<uint>(r),
            Weights = ReadArray<BoneWeight>(r),
            Bones = new string[ReadCount(r)],
        };
        for (int i = 0; i < mesh.Bones.Length; i++)
            mesh.Bones[i] = r.ReadString();
        mesh.BindPoses = ReadArray<Matrix4x4>(r);
        for (int i = ReadCount(r); i > 0; i--)
            mesh.Submeshes.Add(ReadArray<int>(r));
        for (int i = ReadCount(r); i > 0; i--)
            mesh.Shapes.Add(new ShapeData
            {
                Name = r.ReadString(),
                Vertices = ReadArray<int>(r),
                Positions = ReadArray<Vector3>(r),
                Normals = ReadArray<Vector3>(r),
            });
        return mesh;
    }

    static void WriteArray<T>(BinaryWriter w, T[] array) where T : unmanaged
    {
        w.Write(array.Length);
        w.Write(MemoryMarshal.AsBytes(array.AsSpan()));
    }

    static T[] ReadArray<T>(BinaryReader r) where T : unmanaged
    {
        var array = new T[ReadCount(r)];
        r.BaseStream.ReadExactly(MemoryMarshal.AsBytes(array.AsSpan()));
        return array;
    }

    static int ReadCount(BinaryReader r)
    {
        int count = r.ReadInt32();
        if (count is < 0 or > 10_000_000)
            throw new InvalidDataException("damaged mesh");
        return count;
    }
}

[StructLayout(LayoutKind.Sequential)]
public struct BoneWeight
{
    public ushort Bone0, Bone1, Bone2, Bone3;
    public float Weight0, Weight1, Weight2, Weight3;
}

/// <summary>A blend shape: only the vertices that it moves.</summary>
public sealed class ShapeData
{
    public string Name = "";
    public int[] Vertices = [];
    public Vector3[] Positions = [];
    public Vector3[] Normals = [];
}
