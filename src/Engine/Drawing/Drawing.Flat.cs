/*
 * Draws flat things into the shared command list: screen canvases over a finished picture, and
 * whole pictures through a material. Both ways start a pass with BeginPass, whose frame block has
 * a fixed matrix instead of a camera, and then add draws with DrawMesh, which belong to the pass
 * started last. Blit and Copy lead to Fill, except that Copy hands over a picture without drawing
 * where size and format allow it.
 */
using System.Collections.Generic;
using System.Numerics;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>What needs no camera: canvases over the picture, and whole pictures through a material.</summary>
public static partial class Drawing
{
    static readonly List<ICanvasSource> overlays = [];
    /// <summary>
    /// Leaves the quad's corners where they are, which with the identity matrix in Fill is right at
    /// the edges of the target.
    /// </summary>
    static readonly ObjectBlock plain = new() { Object = Matrix4x4.Identity, LayerBit = -1 };
    static Mesh quad;
    static Material copy;

    /// <summary>
    /// Asks for a draw that has both a material and a count, the same test as DrawOverlays makes,
    /// so a canvas with nothing to show doesn't count.
    /// </summary>
    static bool HasOverlays()
    {
        foreach (var canvas in canvases)
            if (canvas.Space == CanvasSpace.Screen && canvas.Geometry is { } geometry)
                foreach (var draw in geometry.Draws)
                    if (draw.Material != null && draw.Count > 0)
                        return true;
        return false;
    }

    static void DrawOverlays(RenderTexture target)
    {
        overlays.Clear();
        foreach (var canvas in canvases)
            if (canvas.Space == CanvasSpace.Screen && canvas.Geometry != null)
                overlays.Add(canvas);
        if (overlays.Count == 0)
            return;
        // An insertion sort, because it keeps canvases of equal order as they stand in the list,
        // which List.Sort doesn't promise. It is quick for few canvases that are mostly in order.
        for (int i = 1; i < overlays.Count; i++)
            for (int k = i; k > 0 && overlays[k - 1].SortingOrder > overlays[k].SortingOrder; k--)
                (overlays[k - 1], overlays[k]) = (overlays[k], overlays[k - 1]);

        var list = List;
        // Canvas units are pixels from the lower left: on a target 800 wide, x = 0 goes to -1, 400
        // to 0 and 800 to 1.
        float w = target.Width, h = target.Height;
        // Depth is squeezed to nothing: a canvas is flat, whatever its elements' z.
        var toClip = new Matrix4x4(2 / w, 0, 0, 0, 0, 2 / h, 0, 0, 0, 0, 0, 0, -1, -1, 0, 1);
        // Colour isn't cleared, since the canvases lie over the picture that is there.
        BeginPass(target, toClip, ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit, srgb: true);
        foreach (var canvas in overlays)
        {
            var mesh = CanvasMesh(canvas).Prepare(canvas.Geometry, list);
            if (mesh == null)
                continue;
            var placement = canvas.Placement;
            int block = list.Write(new ObjectBlock { Object = placement, SrgbColors = 1, LayerBit = 1 << canvas.DrawLayer });
            foreach (var draw in canvas.Geometry.Draws)
                if (draw.Material != null && draw.Count > 0)
                    DrawMesh(mesh, draw.First, draw.Count, block, draw.Material, draw.Texture);
        }
    }

    /// <summary>
    /// Without a target the size is the window's. The default part is all zeros, which stands for
    /// the whole target. No lamps are written, so the light count stays 0.
    /// </summary>
    static void BeginPass(RenderTexture target, in Matrix4x4 toClip, ClearBufferMask clear, bool srgb, Rect part = default, bool followsEdges = false)
    {
        int width = target is null ? window.Width : target.Width, height = target is null ? window.Height : target.Height;
        List.Add(new PassStart
        {
            Target = target?.Target,
            Width = width,
            Height = height,
            Frame = List.Write(new FrameBlock
            {
                ViewProjection = toClip,
                View = Matrix4x4.Identity,
                Projection = toClip,
                CameraPosition = new(0, 0, -1, 1),
                CameraForward = Vector4.UnitZ,
                Time = FrameBlock.Clock,
                Target = new(width, height, 1f / width, 1f / height),
            }),
            Clear = clear,
            Srgb = srgb,
            Part = new(part.X, part.Y, part.Right, part.Top),
            FollowsEdges = followsEdges,
        });
    }

    static void DrawMesh(GpuMesh mesh, int first, int count, int block, Material material, Texture main)
    {
        var list = List;
        var binding = MaterialBinding.Of(material, null, list);
        // Culling is off, so a canvas that is mirrored by its placement still shows, and the
        // quad's winding doesn't matter.
        var draw = binding.Draw(material.Shader.Program(binding.Kind), mesh, first, count, block) with { State = binding.State with { Cull = CullMode.Off } };
        if (main is not null)
            binding.UseMainTexture(material, main, list, ref draw);
        list.Add(draw);
    }

    /// <summary>
    /// The quad's data is made once and kept, but Prepare runs for each list. Callers draw 6
    /// indices from 0, so its two triangles must stay in one submesh.
    /// </summary>
    internal static GpuMesh FullScreen(CommandList list)
    {
        quad ??= new(new MeshData
        {
            Positions = [new(-1, -1, 0), new(-1, 1, 0), new(1, 1, 0), new(1, -1, 0)],
            Normals = [-Vector3.UnitZ, -Vector3.UnitZ, -Vector3.UnitZ, -Vector3.UnitZ],
            Uv = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)],
            Submeshes = [[0, 1, 2, 0, 2, 3]],
        });
        return quad.Prepare(list);
    }

    /// <summary>Fills a target through a material, with another picture as its "_MainTex". A null target is the window.</summary>
    /// <param name="part">Only this of it changes; all of it, where nothing is given.</param>
    internal static void Fill(RenderTexture target, Material material, Texture main, bool srgb = true, Rect part = default, bool followsEdges = false)
    {
        // The mesh is prepared before the pass begins, and nothing is cleared, so what lies
        // outside the part keeps its old content.
        var mesh = FullScreen(List);
        BeginPass(target, Matrix4x4.Identity, 0, srgb, part, followsEdges);
        DrawMesh(mesh, 0, 6, List.Write(plain), material, main);
    }

    /// <summary>One pass of a material over a whole target, with the source as its "_MainTex". The source must be another picture.</summary>
    public static void Blit(Texture source, RenderTexture target, Material material = null)
    {
        if (material == null)
            Copy(source, target);
        else
            Fill(target, material, source);
    }

    /// <summary>Copies a picture, stretched to the target's size.</summary>
    public static void Copy(Texture source, RenderTexture target)
    {
        // Only an equal size and format and a target with one sample allow a direct copy; the
        // source's own sample count isn't asked. A 512 by 512 source for a 256 by 256 target fails
        // the test and is drawn through the shader, which scales it.
        if (source is RenderTexture same && same.Width == target.Width && same.Height == target.Height && same.Format == target.Format && target.Samples == 1)
        {
            // This pass start carries the source itself and needs neither a frame block nor a
            // draw.
            List.Add(new PassStart { Target = target.Target, Copied = same.Target, Width = target.Width, Height = target.Height });
            return;
        }
        // Made at the first copy that needs drawing, then kept for later ones.
        copy ??= new(Shader.Find("Hidden/Copy"));
        Fill(target, copy, source);
    }
}
