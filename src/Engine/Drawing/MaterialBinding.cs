/*
 * Turns a material, with the shader's defaults, global values and perhaps one renderer's own
 * values, into what a draw call needs. Of picks the binding and lets Update refresh it: states and
 * numbers only after a change, textures and the place in the command list also with each new
 * moment. Draw then copies these places into a call, and UseMainTexture may afterwards redirect
 * that call to another picture. Places point into the list given to Of, so they serve only calls
 * recorded there.
 */
using System;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A material as the drawing thread needs it: one block of numbers, textures, states. Made anew only when something has changed.</summary>
sealed class MaterialBinding
{
    /// <summary>
    /// Kept between updates: when only the moment is new, just the texture entries are rewritten
    /// and the other numbers go out again as they are.
    /// </summary>
    Vector4[] block = [];
    int revision = -1, globals = -1, moment;
    ShaderSource source;

    public DrawState State;
    public ProgramKind Kind;
    /// <summary>
    /// Offset and Size are bytes in the list's reserved memory; Textures is the index in the list's
    /// textures where a run of TextureCount begins.
    /// </summary>
    public int Offset, Size, Textures, TextureCount;

    /// <summary>Its first texture has so few pixels that it may be read at the corners alone.</summary>
    public bool IsPlain;

    /// <summary>Shadows fall on it.</summary>
    public bool IsShaded;

    /// <summary>
    /// With values of a renderer's own the result is the shared scratch, which the next such call
    /// overwrites: draw from it before asking again, and from one thread only.
    /// </summary>
    public static MaterialBinding Of(Material material, PropertyBlock own, CommandList list)
    {
        if (own == null || own.IsEmpty)
        {
            material.Binding.Update(material, null, list);
            return material.Binding;
        }
        // Values of one renderer's own: never cached, and used up before the next is asked for.
        scratch.revision = -1;
        scratch.moment = 0;
        scratch.Update(material, own, list);
        return scratch;
    }

    static readonly MaterialBinding scratch = new();

    void Update(Material material, PropertyBlock own, CommandList list)
    {
        var wanted = material.Shader.Source;
        bool same = revision == material.Revision && globals == ShaderGlobals.Revision && ReferenceEquals(source, wanted);
        // The places reserved at this moment still hold, so the block is not written twice for
        // many renderers with one material.
        if (same && moment == Drawing.Moment)
            return;
        if (!same)
        {
            source = wanted;
            revision = material.Revision;
            globals = ShaderGlobals.Revision;
            State = ReadState(material, own, source.State);
            // Assigned, not added, so flags from the last state are gone before the next lines add
            // theirs.
            Kind = State.Blends ? 0 : ProgramKind.Opaque;
            if (TryNumber(material, own, "_DitherAlpha", out var alpha) && alpha.X < 1)
                Kind |= ProgramKind.Fading;
            if (source.Variant is { } variant && IsOn(material, variant))
                Kind |= ProgramKind.Varied;
            // Shaded unless told otherwise: a missing number counts as yes, and so does anything
            // from 0.5.
            IsShaded = !TryNumber(material, own, "_ReceiveShadows", out var shaded) || shaded.X >= 0.5f;
        }

        TextureCount = source.Textures.Count;
        var span = list.Textures;
        // Uploading a texture records commands, never textures; the run stays in one piece.
        Textures = span.Count;
        // Textures are looked up again even if the material is the same, so this flag has to be
        // found anew each time.
        Kind &= ~ProgramKind.Untextured;
        if (block.Length != source.BlockLength)
            block = new Vector4[source.BlockLength];
        foreach (var p in source.Properties)
        {
            if (p.Kind == PropertyKind.Texture)
            {
                var texture = TextureOf(material, own, p);
                if (p == source.Textures[0])
                {
                    IsPlain = texture.Width <= 4;
                    if (ReferenceEquals(texture, Texture2D.White))
                        Kind |= ProgramKind.Untextured;
                }
                // A texture without a picture is replaced by white, never skipped: a gap would
                // shift all later units of the run.
                span.Add(PictureOf(texture, list) ?? Texture2D.White.Prepare(list));
                // Each texture fills two vectors of the block: scale and offset, by default
                // unscaled and unmoved, then its size.
                block[p.Offset] = TryNumber(material, own, p.PlaceName, out var st) ? st : new(1, 1, 0, 0);
                block[p.Offset + 1] = SizeOf(texture);
            }
            else if (!same)
            {
                Write(material, own, p);
            }
        }

        moment = Drawing.Moment;
        // At least one vector, even for a shader without properties; a block of three vectors
        // takes 48 bytes.
        Size = Math.Max(block.Length * 16, 16);
        Offset = list.Reserve(Size, out var bytes);
        MemoryMarshal.AsBytes(block.AsSpan()).CopyTo(bytes);
    }

    /// <summary>Draws a run of a mesh's indices with this material.</summary>
    public DrawCall Draw(GpuProgram program, GpuMesh mesh, int first, int count, int objectBlock) => new()
    {
        Program = program,
        Mesh = mesh,
        State = State,
        First = first,
        Count = count,
        Object = objectBlock,
        Material = Offset,
        MaterialSize = Size,
        Textures = Textures,
        TextureCount = TextureCount,
    };

    /// <summary>The same material with another "_MainTex".</summary>
    public void UseMainTexture(Material material, Texture texture, CommandList list, ref DrawCall draw)
    {
        // The index among the shader's textures is also the place in the run, because Update adds
        // one picture for each texture property.
        int unit = source.Textures.FindIndex(static t => t.Name == "_MainTex");
        if (unit < 0 || texture == null)
            return;
        var gpu = PictureOf(texture, list);
        if (gpu == null || list.Textures[Textures + unit] == gpu)
            return;
        // The flag was found for the material's own first texture and says nothing about this one,
        // so the program is chosen without it.
        if (unit == 0)
            draw.Program = material.Shader.Program(Kind & ~ProgramKind.Untextured);
        // Other calls may still use the old run, so a whole new one is added at the end. With a
        // run of 3 at 10 and 20 textures in the list, unit 1 is replaced at 21 and the call begins
        // at 20.
        int at = list.Textures.Count;
        for (int i = 0; i < TextureCount; i++)
            list.Textures.Add(i == unit ? gpu : list.Textures[Textures + i]);
        draw.Textures = at;

        // The size stands one vector after scale and offset. The numbers are copied to a new place
        // and changed only there, so calls already made and the kept block stay as they were.
        int size = source.Textures[unit].Offset + 1;
        draw.Material = list.Reserve(Size, out var bytes);
        MemoryMarshal.AsBytes(block.AsSpan()).CopyTo(bytes);
        MemoryMarshal.Cast<byte, Vector4>(bytes)[size] = SizeOf(texture);
    }

    /// <summary>
    /// May return null, which both callers handle: Update takes white, UseMainTexture leaves the
    /// call alone.
    /// </summary>
    GpuTexture PictureOf(Texture texture, CommandList list) =>
        texture.Prepare(list) is { } gpu && source.IsEncoded && texture is RenderTexture ? gpu.Stored : texture.Prepare(list);

    /// <summary>A negative width tells that colours are multiplied by alpha.</summary>
    static Vector4 SizeOf(Texture t) =>
        new(t is RenderTexture ? -t.Width : t.Width, t.Height, 1f / Math.Max(t.Width, 1), 1f / Math.Max(t.Height, 1));

    /// <summary>
    /// The first that is not null wins: the renderer's own, the material's, the global one, then
    /// the default that the shader names. A null set on a renderer or material therefore hides
    /// nothing.
    /// </summary>
    static Texture TextureOf(Material material, PropertyBlock own, ShaderProperty p)
    {
        if (own == null || !own.Textures.TryGetValue(p.Name, out var texture) || texture == null)
            texture = material.GetTexture(p.Name);
        if (texture == null)
            texture = ShaderGlobals.GetTexture(p.Name);
        if (texture != null)
            return texture;
        return p.DefaultTexture switch
        {
            "black" => Texture2D.Black,
            "clear" => Texture2D.Clear,
            "bump" => Texture2D.Flat,
            _ => Texture2D.White,
        };
    }

    void Write(Material material, PropertyBlock own, ShaderProperty p)
    {
        switch (p.Kind)
        {
            case PropertyKind.Keyword:
                block[p.Offset] = new(IsOn(material, p.Name) ? 1 : 0, 0, 0, 0);
                break;
            case PropertyKind.Array or PropertyKind.Matrix:
                Vector4[] values = null;
                own?.Arrays.TryGetValue(p.Name, out values);
                values ??= material.GetArray(p.Name) ?? ShaderGlobals.GetArray(p.Name);
                var room = block.AsSpan(p.Offset, p.Length);
                // The block is reused, so old values must go before fewer new ones come. With room
                // for 4 vectors, 3 values leave the last zero, and of 6 the last two are dropped.
                room.Clear();
                values?.AsSpan(0, Math.Min(values.Length, p.Length)).CopyTo(room);
                break;
            default:
                if (!TryNumber(material, own, p.Name, out var value))
                    value = p.Default;
                // Converted here wherever the colour came from, the shader's default included;
                // materials keep it as it was set.
                if (p.Kind == PropertyKind.Color)
                {
                    var c = new Color(value.X, value.Y, value.Z, value.W).ToLinear();
                    value = new(c.R, c.G, c.B, c.A);
                }
                block[p.Offset] = value;
                break;
        }
    }

    static bool IsOn(Material material, string keyword) => material.IsKeywordOn(keyword) || ShaderGlobals.IsKeywordOn(keyword);

    /// <summary>
    /// The renderer's own value goes before the material's, and that before the global one; false
    /// leaves the default to the caller.
    /// </summary>
    static bool TryNumber(Material material, PropertyBlock own, string name, out Vector4 value) =>
        own != null && own.Numbers.TryGetValue(name, out value)
        || material.Numbers.TryGetValue(name, out value)
        || ShaderGlobals.TryGet(name, out value);

    /// <summary>
    /// Starts from the shader's states and replaces those that are set. Global values are not
    /// asked, unlike for other numbers.
    /// </summary>
    static DrawState ReadState(Material m, PropertyBlock own, DrawState s)
    {
        bool Read(string name, out int value)
        {
            // A number that is not found comes out as zero, so callers must go by the result and
            // not by the value.
            bool found = own != null && own.Numbers.TryGetValue(name, out var v) || m.Numbers.TryGetValue(name, out v);
            value = (int)v.X;
            return found;
        }

        // Where a state has two names, the second is asked only if the first is not set. Numbers
        // are cast unchecked, so they must be values of the enum.
        if (Read("_Cull", out int n) || Read("_CullMode", out n))
            s.Cull = (CullMode)n;
        if (Read("_ZTest", out n))
            s.DepthTest = (CompareFunction)n;
        if (Read("_ZWrite", out n))
            s.DepthWrite = n != 0;
        if (Read("_SrcBlend", out n))
            s.Source = (BlendFactor)n;
        if (Read("_DstBlend", out n))
            s.Destination = (BlendFactor)n;
        if (Read("_ColorMask", out n))
            s.ColorMask = (byte)n;
        if (Read("_Stencil", out n))
            s.StencilReference = (byte)n;
        if (Read("_StencilComp", out n) || Read("_StencilCompare", out n))
            s.StencilTest = (CompareFunction)n;
        if (Read("_StencilOp", out n) || Read("_StencilPass", out n))
            s.StencilPass = (StencilOperation)n;
        if (Read("_StencilReadMask", out n))
            s.StencilReadMask = (byte)n;
        if (Read("_StencilWriteMask", out n))
            s.StencilWriteMask = (byte)n;
        return s;
    }
}
