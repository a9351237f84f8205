using System.Collections.Generic;

namespace Engine;

/// <summary>A way of drawing, by name. Its source, passes and default properties come from the drawing side.</summary>
public sealed class Shader : EngineObject
{
    static readonly Dictionary<string, Shader> byName = [];

    Shader(string name) => Name = name;

    public bool IsSupported { get; internal set; } = true;

    /// <summary>The one shader of that name; made known by the drawing side, else unsupported until it is.</summary>
    public static Shader Find(string name)
    {
        if (!byName.TryGetValue(name, out var shader))
            byName[name] = shader = new Shader(name);
        return shader;
    }
}
