/*
 * Holds numbers, textures, arrays and keywords by name for the whole program. Setters compare with
 * what is stored and raise Revision only on a change, so a reader that remembers the number can
 * tell whether anything was set since. Floats, ints and colours go through SetVector, and matrices
 * go through Rows and SetArray, so they share those checks.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Values for every shader that declares the name and whose material sets none of its own.</summary>
public static class ShaderGlobals
{
    static readonly Dictionary<string, Vector4> numbers = [];
    static readonly Dictionary<string, Texture> textures = [];
    static readonly Dictionary<string, Vector4[]> arrays = [];
    static readonly HashSet<string> keywords = [];

    internal static int Revision { get; private set; }

    public static float GetFloat(string name) => numbers.GetValueOrDefault(name).X;
    /// <summary>
    /// The cast drops the fraction: a stored 2.7 reads as 2.
    /// </summary>
    public static int GetInt(string name) => (int)GetFloat(name);
    public static Vector4 GetVector(string name) => numbers.GetValueOrDefault(name);
    public static Color GetColor(string name) => numbers.TryGetValue(name, out var v) ? new(v.X, v.Y, v.Z, v.W) : default;
    public static Texture GetTexture(string name) => textures.GetValueOrDefault(name);
    public static Vector4[] GetArray(string name) => arrays.GetValueOrDefault(name);
    /// <summary>
    /// A missing name gives a matrix of zeros, not the identity.
    /// </summary>
    public static Matrix4x4 GetMatrix(string name) => arrays.TryGetValue(name, out var a) ? Rows.ToMatrix(a) : default;

    public static void SetFloat(string name, float value) => SetVector(name, new(value, 0, 0, 0));
    public static void SetInt(string name, int value) => SetFloat(name, value);
    public static void SetColor(string name, Color value) => SetVector(name, new(value.R, value.G, value.B, value.A));

    public static void SetVector(string name, Vector4 value)
    {
        if (numbers.TryGetValue(name, out var old) && old == value)
            return;
        numbers[name] = value;
        Revision++;
    }

    public static void SetTexture(string name, Texture value)
    {
        // Compares the reference, so new pixels in the same texture leave Revision alone; a first
        // null still raises it, because the name was missing.
        if (textures.TryGetValue(name, out var old) && ReferenceEquals(old, value))
            return;
        textures[name] = value;
        Revision++;
    }

    public static void SetMatrix(string name, in Matrix4x4 value) => SetArray(name, Rows.Of(value));

    public static void SetArray(string name, ReadOnlySpan<Vector4> values)
    {
        if (arrays.TryGetValue(name, out var old) && old.Length == values.Length)
        {
            if (values.SequenceEqual(old))
                return;
            // The same length is overwritten in place, so an array fetched earlier with GetArray
            // shows the new values; another length gets a new array.
            values.CopyTo(old);
        }
        else
        {
            arrays[name] = values.ToArray();
        }
        Revision++;
    }

    public static bool IsKeywordOn(string keyword) => keywords.Contains(keyword);

    public static void SetKeyword(string keyword, bool on)
    {
        // Add and Remove return true only when the set really changed.
        if (on ? keywords.Add(keyword) : keywords.Remove(keyword))
            Revision++;
    }

    /// <summary>
    /// Tells a stored zero from a missing name, which GetVector cannot.
    /// </summary>
    internal static bool TryGet(string name, out Vector4 value) => numbers.TryGetValue(name, out value);
}

static class Rows
{
    /// <summary>
    /// Views the matrix's 16 floats as four vectors without copying, so the span is valid only as
    /// long as the matrix; SetArray makes the lasting copy.
    /// </summary>
    public static ReadOnlySpan<Vector4> Of(in Matrix4x4 m) => MemoryMarshal.Cast<Matrix4x4, Vector4>(new ReadOnlySpan<Matrix4x4>(in m));

    /// <summary>
    /// Fewer than four rows give zeros, and rows past the fourth are ignored.
    /// </summary>
    public static Matrix4x4 ToMatrix(ReadOnlySpan<Vector4> rows) =>
        rows.Length < 4 ? default : Matrix4x4.Create(rows[0], rows[1], rows[2], rows[3]);
}
