/*
 * Reads a shader's text with Parse, then writes GLSL from it with Build, for one ProgramKind at a
 * time. Parse takes the head line by line into state, properties and defines and keeps the code
 * parts as text; Arrange and FindNeedless work on what it gathered, so they run last. Build leaves
 * the gathered facts as they are: it sets the kind's #define lines above the common text, adds the
 * Material block with ways to read its properties, and hands both stages to GpuProgram. Arrange's
 * offsets and Build's block text have to agree, or the shader reads the wrong values.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Text;

namespace Engine;

/// <summary>
/// Number, Integer and Keyword take a whole vector each, of which the shader reads x through a
/// macro from Build. A new kind needs a place in AddProperty, a length for Arrange and a line in
/// Build's block.
/// </summary>
enum PropertyKind : byte { Number, Integer, Vector, Color, Texture, Matrix, Array, Keyword }

/// <summary>A named value that a shader reads.</summary>
sealed class ShaderProperty
{
    public string Name;
    public PropertyKind Kind;
    /// <summary>
    /// Numbers left out of the declaration are 0, save a colour's fourth, which is 1. For textures,
    /// matrices and arrays it stays zero.
    /// </summary>
    public Vector4 Default;
    public string DefaultTexture;

    /// <summary>Of a texture: the name of its scale and offset.</summary>
    public string PlaceName;

    /// <summary>
    /// Vectors taken in the block: 4 for a matrix, the declared size for an array. A texture keeps
    /// 1 here although it takes 2, which Arrange sees to.
    /// </summary>
    public int Length = 1;

    /// <summary>Place in the material's block, in vectors of four.</summary>
    public int Offset;
}

/// <summary>A shader's text: a head of one-line facts, then code. See docs/drawing.md.</summary>
sealed class ShaderSource
{
    public string Name = "";
    public int Queue = 2000;
    public DrawState State = DrawState.Opaque;
    /// <summary>
    /// Its order is a rule: Arrange gives out offsets in it, and Build writes the block in it.
    /// </summary>
    public readonly List<ShaderProperty> Properties = [];
    /// <summary>
    /// Build takes the first of these as the one that Untextured turns into plain white.
    /// </summary>
    public readonly List<ShaderProperty> Textures = [];
    /// <summary>
    /// The sum that Arrange makes, in vectors of four; at 0, Build leaves the block out.
    /// </summary>
    public int BlockLength;
    public bool CastsShadow = true;

    /// <summary>The keyword that has programs of its own.</summary>
    public string Variant;

    /// <summary>Kinds that make no difference to it. Each program takes long to compile where the processor draws.</summary>
    public ProgramKind Needless;

    /// <summary>Reads pictures as they are stored, and its results are stored as they are.</summary>
    public bool IsEncoded;

    /// <summary>Its things keep their shape, and each of their pixels throws shadow.</summary>
    public bool HasPlainShadow => vertex == "" && !defines.Contains("CUTS");

    /// <summary>Where its triangles are hardly larger than pixels, nobody sees that only their corners are lit.</summary>
    public bool LightsCorners;

    /// <summary>
    /// A set, so a fact that is given twice still makes one #define.
    /// </summary>
    readonly HashSet<string> defines = [];
    /// <summary>
    /// Code from the "uses" lines, in their order. Build puts it ahead of the fragment part, which
    /// can therefore call it.
    /// </summary>
    readonly List<string> includes = [];
    string vertex = "", fragment = "";
    bool keepsAlpha, fog = true;

    public static ShaderSource Parse(string text)
    {
        var source = new ShaderSource();
        using var lines = new StringReader(text);
        int number = 0;
        // Turned into a define after the loop, so the last "tone" line counts, and a head without
        // one has it on.
        bool tone = true;
        StringBuilder code = null;
        while (lines.ReadLine() is { } line)
        {
            number++;
            string trimmed = line.Trim();
            if (trimmed is "vertex:" or "fragment:")
            {
                source.Keep(code);
                code = new StringBuilder(trimmed == "vertex:" ? "v" : "f").Append("#line ").Append(number + 1).Append('\n');
                continue;
            }
            // Inside a part, blank lines and comments are copied too; dropping them would shift
            // the numbers that #line set up. Head facts aren't read any more from here on.
            if (code != null)
            {
                code.Append(line).Append('\n');
                continue;
            }
            if (trimmed == "" || trimmed.StartsWith("//"))
                continue;
            var words = trimmed.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            try
            {
                switch (words[0])
                {
                    case "shader":
                        // Takes the rest of the line instead of words[1], so a name may hold
                        // spaces.
                        source.Name = trimmed[7..].Trim();
                        break;
                    case "queue":
                        source.Queue = int.Parse(words[1]);
                        break;
                    case "cull":
                        source.State.Cull = Enum.Parse<CullMode>(words[1], true);
                        break;
                    case "ztest":
                        source.State.DepthTest = Enum.Parse<CompareFunction>(words[1], true);
                        break;
                    case "zwrite":
                        source.State.DepthWrite = words[1] == "on";
                        break;
                    case "blend":
                        (source.State.Source, source.State.Destination) = words[1] switch
                        {
                            "off" => (BlendFactor.One, BlendFactor.Zero),
                            "alpha" => (BlendFactor.SourceAlpha, BlendFactor.OneMinusSourceAlpha),
                            "premultiplied" => (BlendFactor.One, BlendFactor.OneMinusSourceAlpha),
                            "add" => (BlendFactor.SourceAlpha, BlendFactor.One),
                            "multiply" => (BlendFactor.DestinationColor, BlendFactor.Zero),
                            _ => throw new FormatException(),
                        };
                        break;
                    case "colormask":
                        source.State.ColorMask = byte.Parse(words[1]);
                        break;
                    case "offset":
                        source.State.OffsetFactor = Number(words[1]);
                        source.State.OffsetUnits = Number(words[2]);
                        break;
                    case "stencil":
                        source.State.StencilReference = byte.Parse(words[1]);
                        source.State.StencilTest = Enum.Parse<CompareFunction>(words[2], true);
                        // Without a fourth word, the operation stays what State had before.
                        if (words.Length > 3)
                            source.State.StencilPass = Enum.Parse<StencilOperation>(words[3], true);
                        break;
                    case "tone":
                        tone = words[1] == "on";
                        break;
                    case "fog":
                        source.fog = words[1] == "on";
                        break;
                    case "light":
                        source.IsEncoded = words[1] == "encoded";
                        break;
                    case "corners":
                        source.LightsCorners = words[1] == "lit";
                        break;
                    case "variant":
                        source.Variant = words[1];
                        break;
                    case "alpha":
                        source.keepsAlpha = words[1] == "kept";
                        break;
                    case "uses":
                        // Such a resource has property lines, then "fragment:", then code. Its
                        // properties join the list at the place of the "uses" line, which decides
                        // their offsets. Without the divider, shared[1] fails and the line is
                        // reported as not understood.
                        var shared = Resource(words[1] + ".glsl").Split("fragment:\n");
                        foreach (var property in shared[0].Split('\n', StringSplitOptions.RemoveEmptyEntries))
                            source.AddProperty(property.Split(' ', StringSplitOptions.RemoveEmptyEntries));
                        source.includes.Add(shared[1]);
                        break;
                    case "vertex":
                        source.vertex = Resource(words[1] + ".glsl");
                        break;
                    case "shadow":
                        source.CastsShadow = words[1] != "off";
                        if (words[1] == "cut")
                            source.defines.Add("CUTS");
                        break;
                    default:
                        // A word that is no fact is taken for a property's kind; AddProperty
                        // throws when it isn't one either.
                        source.AddProperty(words);
                        break;
                }
            }
            catch (Exception e) when (e is FormatException or IndexOutOfRangeException or ArgumentException or OverflowException)
            {
                // Missing words, bad numbers and unknown enum names all end here, with the line to
                // look at. The name is still blank if the "shader" line comes later. A resource
                // that isn't found throws FileNotFoundException, which passes through unchanged.
                throw new FormatException($"shader {source.Name}, line {number}: \"{trimmed}\" isn't understood");
            }
        }
        // The loop stores a part when the next one begins, so the last one is still waiting here.
        source.Keep(code);
        if (source.Name == "" || source.fragment == "")
            throw new FormatException("a shader needs a name and a fragment part");
        if (tone)
            source.defines.Add("TONE");
        // Needs the full list of properties, as FindNeedless needs the finished code parts and
        // LightsCorners. Running either inside the loop would miss later lines.
        source.Arrange();
        source.Needless = source.FindNeedless();
        return source;
    }

    /// <summary>
    /// Null means that no part was open yet. A later part of the same sort replaces the earlier
    /// one, and a "vertex:" part also replaces what a "vertex" fact loaded.
    /// </summary>
    void Keep(StringBuilder code)
    {
        if (code == null)
            return;
        if (code[0] == 'v')
            vertex = code.ToString(1, code.Length - 1);
        else
            fragment = code.ToString(1, code.Length - 1);
    }

    /// <summary>
    /// The invariant culture reads "0.5" alike on machines that write a decimal comma.
    /// </summary>
    static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>
    /// Expects the kind, the name, then what the kind asks for: a default picture, an array's size,
    /// or numbers. Too few words throw IndexOutOfRangeException, which Parse turns into its own
    /// message.
    /// </summary>
    void AddProperty(string[] words)
    {
        var property = new ShaderProperty
        {
            Name = words[1],
            Kind = words[0] switch
            {
                "float" => PropertyKind.Number,
                "int" => PropertyKind.Integer,
                "vector" => PropertyKind.Vector,
                "color" => PropertyKind.Color,
                "texture" => PropertyKind.Texture,
                "matrix" => PropertyKind.Matrix,
                "array" => PropertyKind.Array,
                "keyword" => PropertyKind.Keyword,
                _ => throw new FormatException(),
            },
        };
        switch (property.Kind)
        {
            case PropertyKind.Texture:
                property.PlaceName = property.Name + "_ST";
                property.DefaultTexture = words.Length > 2 ? words[2] : "white";
                break;
            case PropertyKind.Array:
                property.Length = int.Parse(words[2]);
                break;
            case PropertyKind.Matrix:
                property.Length = 4;
                break;
            case PropertyKind.Color when words.Length > 2 && words[2][0] == '#':
                var c = Color.Parse(words[2]);
                property.Default = new(c.R, c.G, c.B, c.A);
                break;
            default:
                // Missing numbers are filled up: "color _A 1 0.5" becomes (1, 0.5, 0, 1), while
                // "vector _A 1 0.5" becomes (1, 0.5, 0, 0). A colour that starts with # was dealt
                // with above.
                var n = words.Skip(2).Select(Number).ToArray();
                property.Default = new(n.ElementAtOrDefault(0), n.ElementAtOrDefault(1), n.ElementAtOrDefault(2), n.Length > 3 ? n[3] : property.Kind == PropertyKind.Color ? 1 : 0);
                break;
        }
        Properties.Add(property);
    }

    /// <summary>
    /// Lays the properties end to end. A float, a texture and a matrix in this order get the
    /// offsets 0, 1 and 3, and BlockLength becomes 7. It adds to BlockLength and Textures, so it
    /// may run just once for a source.
    /// </summary>
    void Arrange()
    {
        foreach (var p in Properties)
        {
            p.Offset = BlockLength;
            // A texture brings its scale and offset, and its size.
            BlockLength += p.Kind == PropertyKind.Texture ? 2 : p.Length;
            if (p.Kind == PropertyKind.Texture)
                Textures.Add(p);
        }
        // With ShadowUnit at 8, eight textures pass and a ninth throws.
        if (Textures.Count > GpuProgram.ShadowUnit)
            throw new FormatException($"shader {Name}: more than {GpuProgram.ShadowUnit} textures");
    }

    /// <summary>
    /// Looks for plain text in the code, so a mention in a comment counts as use; that costs a
    /// program too many, but doesn't take away one that is needed. Code without these words comes
    /// out the same for the shadow, two-sided and simple kinds.
    /// </summary>
    ProgramKind FindNeedless()
    {
        string code = vertex + fragment + string.Concat(includes);
        var needless = LightsCorners ? 0 : ProgramKind.Corners;
        return code.Contains("light(") || code.Contains("SIMPLE") || code.Contains("vAmbient") || code.Contains("vSheen")
            ? needless
            : needless | ProgramKind.Shadow16 | ProgramKind.TwoSided | ProgramKind.Simple;
    }

    /// <summary>
    /// The defines made here are what tells one kind's program from another's; the shader's own
    /// text is the same for them, apart from the parts left out at the end.
    /// </summary>
    public GpuProgram Build(Shader shader, ProgramKind kind)
    {
        var head = new StringBuilder();
        bool shadow = (kind & ProgramKind.Shadow) != 0, corners = (kind & ProgramKind.Corners) != 0;
        if ((kind & ProgramKind.Skinned) != 0)
            head.Append("#define SKINNED\n");
        if (shadow)
            head.Append("#define SHADOW_PASS\n");
        if (vertex != "")
            head.Append("#define DISPLACE\n");
        // A shader with "alpha kept" goes without this even when an opaque kind is asked for.
        if ((kind & ProgramKind.Opaque) != 0 && !keepsAlpha)
            head.Append("#define OPAQUE\n");
        if ((kind & ProgramKind.Fading) != 0)
            head.Append("#define FADING\n");
        if (fog && (kind & ProgramKind.Fog) != 0)
            head.Append("#define FOG\n");
        if ((kind & ProgramKind.Simple) != 0)
            head.Append("#define SIMPLE\n");
        // Where the shadow falls on both sides, each pixel has to find its own place in it.
        if ((kind & (ProgramKind.Simple | ProgramKind.TwoSided)) == ProgramKind.Simple && (kind & ProgramKind.Shadow16) != 0)
            head.Append("#define SHADED\n");
        if (corners)
            head.Append("#define CORNERS\n");
        // Searched in the fragment part alone and letter by letter: other spacing, or a definition
        // in a shared part, isn't noticed.
        if (fragment.Contains("bool isHidden()"))
            head.Append("#define HIDES\n");
        if (fragment.Contains("vec3 glint()"))
            head.Append("#define GLINTS\n");
        // Defined as true or false either way, so that the shader can use the keyword as a value
        // in its conditions.
        if (Variant != null)
            head.Append($"#define {Variant} {((kind & ProgramKind.Varied) != 0 ? "true" : "false")}\n");
        if (IsEncoded && !GpuTexture.HasViews)
            head.Append("#define DECODES\n");
        // Shadow16 serves as the mask here, so the bits of Shadow4 and Shadow1 have to lie within
        // it for their arms to match.
        head.Append("#define SHADOW_SAMPLES ").Append((kind & ProgramKind.Shadow16) switch
        {
            ProgramKind.Shadow16 => 16,
            ProgramKind.Shadow4 => 4,
            ProgramKind.Shadow1 => 1,
            _ => 0,
        }).Append('\n');
        foreach (var define in defines)
            head.Append("#define ").Append(define).Append('\n');
        // A #define works on the text below it, so the lines above have to come before the shared
        // code.
        head.Append(Resource("common.glsl"));
        if (BlockLength > 0)
        {
            // Under std140 a vec4, an element of a vec4 array and a column of a mat4 each take 16
            // bytes, which is one step of Arrange's offsets. A bare float here would pack closer
            // and break that, hence the vec4 with a trailing underscore.
            head.Append("layout(std140) uniform Material {\n");
            foreach (var p in Properties)
                head.Append(p.Kind switch
                {
                    PropertyKind.Texture => $"vec4 {p.Name}_ST; vec4 {p.Name}_Size;\n",
                    PropertyKind.Matrix => $"mat4 {p.Name};\n",
                    PropertyKind.Array => $"vec4 {p.Name}[{p.Length}];\n",
                    PropertyKind.Vector or PropertyKind.Color => $"vec4 {p.Name};\n",
                    _ => $"vec4 {p.Name}_;\n",
                });
            head.Append("};\n");
        }
        // shaders that name it take coarser pictures where the device asks for it
        string blur = Properties.Exists(static p => p.Name == "_LODBias") ? ", _LODBias" : "";
        // Gives the shader the plain names: a number reads x of its vector, a keyword is true
        // above 0.5. For a texture, a function ending in _at applies scale and offset, so 0.5 with
        // scale 2 and offset 0.1 reads at 1.1. The lines follow the order of Properties, and a
        // macro works below its #define, so a numeric _LODBias has to be declared ahead of the
        // textures.
        foreach (var p in Properties)
            if (p.Kind == PropertyKind.Number)
                head.Append($"#define {p.Name} {p.Name}_.x\n");
            else if (p.Kind == PropertyKind.Integer)
                head.Append($"#define {p.Name} int({p.Name}_.x)\n");
            else if (p.Kind == PropertyKind.Keyword)
                head.Append($"#define {p.Name} ({p.Name}_.x > 0.5)\n");
            else if (p.Kind == PropertyKind.Texture)
                head.Append($"uniform sampler2D {p.Name};\nvec4 {p.Name}_at(vec2 uv) {{ return ").Append(p == Textures[0] && (kind & ProgramKind.Untextured) != 0
                    ? "vec4(1); }\n"
                    : $"texel({p.Name}, {p.Name}_Size, uv * {p.Name}_ST.xy + {p.Name}_ST.zw{blur}); }}\n");
        string common = head.ToString();
        // Goes into the fragment stage, and into the vertex stage as well when the corners are
        // lit.
        string shading = Resource("light.glsl") + string.Concat(includes) + fragment;
        // #version has to be the first line of each stage, so it is added here and not in the
        // head. A shadow pass without cuts needs depth alone, so its fragment stage goes without
        // the shading code.
        return new GpuProgram(
            shader,
            "#version 330 core\n#define VERTEX\n" + common + Resource("vertex.glsl") + vertex + (corners ? shading : ""),
            "#version 330 core\n" + common + Resource("fragment.glsl") + (shadow && !defines.Contains("CUTS") ? "" : shading),
            [.. Textures.Select(t => t.Name)])
        {
            // Looks at this shader's own and shared parts; uTime in the common resources doesn't
            // count.
            UsesTime = includes.Append(vertex).Append(fragment).Any(code => code.Contains("uTime")),
        };
    }

    /// <summary>
    /// Reads text embedded in this assembly, anew at each call. An unknown name throws
    /// FileNotFoundException.
    /// </summary>
    internal static string Resource(string name)
    {
        using var stream = typeof(ShaderSource).Assembly.GetManifestResourceStream(name) ?? throw new FileNotFoundException(name);
        return new StreamReader(stream).ReadToEnd();
    }
}
