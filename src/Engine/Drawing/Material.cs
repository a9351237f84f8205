using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>
/// A shader with a bag of named properties and keywords. Any name can be set; the shader reads those it knows.
/// States are properties too: "_Stencil", "_StencilComp" or "_StencilCompare", "_ZTest", "_ZWrite", "_Cull", "_SrcBlend", "_DstBlend".
/// </summary>
public sealed class Material : EngineObject
{
    readonly Dictionary<string, Vector4> numbers = [];
    readonly Dictionary<string, Texture> textures = [];
    readonly Dictionary<string, Vector4[]> arrays = [];
    readonly HashSet<string> keywords = [];
    readonly HashSet<string> disabledPasses = [];
    Shader shader;
    int renderQueue = -1;

    internal readonly MaterialBinding Binding = new();

    public Material(Shader shader)
    {
        this.shader = shader;
        Name = shader.Name;
    }

    public Material(Material source)
    {
        CopyFrom(source);
        Name = source.Name;
    }

    /// <summary>Counts up with every change.</summary>
    public int Revision { get; private set; }

    public Shader Shader
    {
        get => shader;
        set
        {
            shader = value;
            Revision++;
        }
    }

    /// <summary>Order of drawing over opaque (from 2000) and transparent (from 3000) alike; -1 for the shader's own.</summary>
    public int RenderQueue
    {
        get => renderQueue;
        set
        {
            renderQueue = value;
            Revision++;
        }
    }

    /// <summary>The queue it is drawn in, whoever set it.</summary>
    public int ActualQueue => renderQueue >= 0 ? renderQueue : shader.RenderQueue;

    public IReadOnlyDictionary<string, Vector4> Numbers => numbers;
    public IReadOnlyDictionary<string, Texture> Textures => textures;
    public IReadOnlyDictionary<string, Vector4[]> Arrays => arrays;
    public IReadOnlySet<string> Keywords => keywords;

    /// <summary>Set here, or declared by the shader.</summary>
    public bool Has(string property) =>
        numbers.ContainsKey(property) || textures.ContainsKey(property) || arrays.ContainsKey(property) || shader.Property(property) != null;

    public float GetFloat(string property) => GetVector(property).X;
    public int GetInt(string property) => (int)GetFloat(property);
    public Vector4 GetVector(string property) =>
        numbers.TryGetValue(property, out var value) ? value : shader.Property(property)?.Default ?? default;
    public Color GetColor(string property)
    {
        var v = GetVector(property);
        return new(v.X, v.Y, v.Z, v.W);
    }
    public Texture GetTexture(string property) => textures.GetValueOrDefault(property);
    public Vector4[] GetArray(string property) => arrays.GetValueOrDefault(property);

    public void SetFloat(string property, float value) => SetVector(property, new(value, 0, 0, 0));
    public void SetInt(string property, int value) => SetFloat(property, value);
    public void SetColor(string property, Color value) => SetVector(property, new(value.R, value.G, value.B, value.A));

    public void SetVector(string property, Vector4 value)
    {
        if (numbers.TryGetValue(property, out var old) && old == value)
            return;
        numbers[property] = value;
        Revision++;
    }

    public void SetTexture(string property, Texture value)
    {
        if (textures.TryGetValue(property, out var old) && ReferenceEquals(old, value))
            return;
        textures[property] = value;
        Revision++;
    }

    /// <summary>Scale in x and y, offset in z and w.</summary>
    public void SetTextureScaleOffset(string property, Vector4 value) => SetVector(property + "_ST", value);

    public void SetArray(string property, ReadOnlySpan<Vector4> values)
    {
        arrays[property] = values.ToArray();
        Revision++;
    }

    public void SetMatrix(string property, in Matrix4x4 value) => SetArray(property, Rows.Of(value));

    public bool IsKeywordOn(string keyword) => keywords.Contains(keyword);

    public void SetKeyword(string keyword, bool on)
    {
        if (on ? keywords.Add(keyword) : keywords.Remove(keyword))
            Revision++;
    }

    /// <summary>Switches one of the shader's passes ("SHADOWCASTER") off or on.</summary>
    public void SetPass(string pass, bool on)
    {
        if (on ? disabledPasses.Remove(pass) : disabledPasses.Add(pass))
            Revision++;
    }

    public bool IsPassOn(string pass) => !disabledPasses.Contains(pass);

    /// <summary>Takes over shader, properties, keywords, passes and queue.</summary>
    public void CopyFrom(Material source)
    {
        shader = source.shader;
        renderQueue = source.renderQueue;
        CopyPropertiesFrom(source);
        disabledPasses.Clear();
        disabledPasses.UnionWith(source.disabledPasses);
    }

    public void CopyPropertiesFrom(Material source)
    {
        numbers.Clear();
        textures.Clear();
        arrays.Clear();
        keywords.Clear();
        foreach (var (name, value) in source.numbers)
            numbers[name] = value;
        foreach (var (name, value) in source.textures)
            textures[name] = value;
        foreach (var (name, value) in source.arrays)
            arrays[name] = value;
        keywords.UnionWith(source.keywords);
        Revision++;
    }

    protected internal override EngineObject CopyAsset() => new Material(this);
}
