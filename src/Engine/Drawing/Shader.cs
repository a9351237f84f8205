using System;
using System.Collections.Generic;
using System.Linq;
using System.Text;

namespace Engine;

/// <summary>A way of drawing, by name. Its text is a *.shader file; see docs/drawing.md.</summary>
public sealed class Shader : EngineObject
{
    static readonly Dictionary<string, Shader> byName = [];

    readonly Dictionary<ProgramKind, GpuProgram> programs = [];
    ShaderSource source;
    string text;

    static Shader()
    {
        foreach (var resource in typeof(Shader).Assembly.GetManifestResourceNames().Where(n => n.EndsWith(".shader")))
            Define(ShaderSource.Resource(resource));
    }

    Shader(string name) => Name = name;

    /// <summary>Its text is known and nothing was wrong with it so far.</summary>
    public bool IsSupported { get; internal set; }

    /// <summary>The one shader of that name; unsupported until its text is known, and drawn plainly meanwhile.</summary>
    public static Shader Find(string name)
    {
        if (!byName.TryGetValue(name, out var shader))
            byName[name] = shader = new Shader(name);
        return shader;
    }

    /// <summary>Makes a shader known, or gives it another text.</summary>
    public static Shader Define(string text)
    {
        var source = ShaderSource.Parse(text);
        var shader = Find(source.Name);
        // Pages bring theirs each time they open: what is compiled stays.
        if (shader.text == text)
            return shader;
        shader.text = text;
        shader.source = source;
        shader.IsSupported = true;
        foreach (var program in shader.programs.Values)
            Drawing.Free(program.Free);
        shader.programs.Clear();
        return shader;
    }

    /// <summary>Queue of materials that set none.</summary>
    public int RenderQueue => Source.Queue;

    internal ShaderSource Source => source ?? Find("Unlit").source;

    internal GpuProgram Program(ProgramKind kind)
    {
        if (source == null && Name != "Unlit")
            return Find("Unlit").Program(kind);
        // A program takes half a megabyte where the processor draws, and most shadows are drawn alike.
        if ((kind & ProgramKind.Shadow) != 0 && source.HasPlainShadow && Name != "Unlit")
            return Find("Unlit").Program(kind);
        kind &= ~source.Needless;
        if (!programs.TryGetValue(kind, out var program))
            programs[kind] = program = source.Build(this, kind);
        return program;
    }

    internal ShaderProperty Property(string name)
    {
        if (source != null)
            foreach (var p in source.Properties)
                if (p.Name == name)
                    return p;
        return null;
    }

    internal sealed class Loader : AssetLoader
    {
        public override EngineObject Create(AssetSource source, object prepared)
        {
            string text = Encoding.UTF8.GetString((byte[])prepared);
            // A file may also just name a shader that the engine brings.
            return text.Contains("fragment:") ? Define(text) : Find(text.Trim());
        }
    }
}
