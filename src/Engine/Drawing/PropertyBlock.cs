/*
 * Keeps values by name in three dictionaries. Floats, ints and colours are all stored as a
 * Vector4, so under one name the last one set replaces the others; a matrix is stored as an array
 * of four vectors. A Renderer holds the block itself, not a copy, so renderers given the same
 * block share its later changes.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Values that one renderer puts over those of its materials, which stay shared and as they are.</summary>
public sealed class PropertyBlock
{
    internal readonly Dictionary<string, Vector4> Numbers = [];
    internal readonly Dictionary<string, Texture> Textures = [];
    internal readonly Dictionary<string, Vector4[]> Arrays = [];

    /// <summary>
    /// A texture set to null still counts as an entry.
    /// </summary>
    public bool IsEmpty => Numbers.Count + Textures.Count + Arrays.Count == 0;

    public void SetFloat(string name, float value) => Numbers[name] = new(value, 0, 0, 0);
    public void SetInt(string name, int value) => SetFloat(name, value);
    public void SetVector(string name, Vector4 value) => Numbers[name] = value;
    public void SetColor(string name, Color value) => Numbers[name] = new(value.R, value.G, value.B, value.A);
    public void SetTexture(string name, Texture value) => Textures[name] = value;
    /// <summary>
    /// Copies the values, so the caller may reuse its memory.
    /// </summary>
    public void SetArray(string name, ReadOnlySpan<Vector4> values) => Arrays[name] = values.ToArray();
    public void SetMatrix(string name, in Matrix4x4 value) => SetArray(name, Rows.Of(value));

    /// <summary>
    /// A missing name reads as 0, just like a stored 0.
    /// </summary>
    public float GetFloat(string name) => Numbers.GetValueOrDefault(name).X;
    public Vector4 GetVector(string name) => Numbers.GetValueOrDefault(name);
    public Texture GetTexture(string name) => Textures.GetValueOrDefault(name);

    public void Clear()
    {
        Numbers.Clear();
        Textures.Clear();
        Arrays.Clear();
    }
}
