/*
 * Draws the depth of what casts a shadow, seen from the sun, and tells the frame block how to read
 * it. Record fits a square area to the camera's view, widens its depth towards the sun, adds a
 * pass with the casters to the command list and fills in the block. It also leaves the casters'
 * box and the sun's turn behind, which Reaches uses to tell whether a thing can be in shadow. One
 * target is shared by the cameras, so these fields speak of the camera recorded last.
 */
using System;
using System.Numerics;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>The sun's shadow, fitted for one camera after the other.</summary>
sealed class ShadowMap
{
    /// <summary>
    /// Reused from one Record to the next, and replaced when the wanted size changes.
    /// </summary>
    GpuTarget target;

    /// <summary>From the sun, around all that casts a shadow now and where it may fall.</summary>
    Bounds casting;
    /// <summary>
    /// Turns the world into the sun's directions, without moving it. The casting box is measured in
    /// this space, so the two belong together.
    /// </summary>
    Matrix4x4 turn;

    GpuTexture Texture(CommandList list, int size)
    {
        // The map is square, so the width stands for both sides. Freeing the old target and
        // setting up the new one are given to the list as callbacks, not done here.
        if (target == null || target.Width != size)
        {
            if (target != null)
                list.Free(target.Free);
            var texture = new GpuTexture { Kind = PixelKind.Shadow, WantedSampling = GpuTexture.Sampling(TextureFilter.Bilinear, TextureWrap.Clamp) };
            target = new(texture, size, size, 1);
            list.Upload(target.Ensure);
        }
        return target.Texture;
    }

    /// <summary>Draws what casts a shadow into this camera's view; null when nothing does.</summary>
    public GpuTexture Record(Camera camera, Light sun, in Matrix4x4 viewProjection, CommandList list, ref FrameBlock block)
    {
        int size = Drawing.ShadowWidth;
        int layers = camera.CullingMask & sun.CullingMask;

        // From the sun: x and y across its light, z along it.
        turn = Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(sun.Transform.Rotation));
        Bounds area;
        float width;
        if (sun.ShadowCamera is { } chosen && chosen != null)
        {
            // Of the chosen camera, position, size, aspect, near and far are read, but not its
            // direction. The longer side sets the square: size 10 with aspect 1.5 gives 30, with
            // aspect 0.5 it gives 20.
            width = 2 * chosen.OrthographicSize * Math.Max(chosen.Aspect, 1);
            area = new(Vector3.Transform(chosen.Transform.Position, turn) + new Vector3(0, 0, (chosen.Near + chosen.Far) / 2), new(width, width, chosen.Far - chosen.Near));
        }
        else if (FindArea(camera, layers, turn, out area))
        {
            // Two percent to spare, then up to the next quarter power of two: 10 becomes 10.2,
            // then 2 to the 3.5th, about 11.3. The lower bound of 0.1 keeps the logarithm finite
            // for a flat or tiny area.
            width = Math.Max(area.Size.X, area.Size.Y) * 1.02f;
            // Whole texels and steady sizes keep the edges from crawling when the camera moves.
            width = MathF.Pow(2, MathF.Ceiling(MathF.Log2(Math.Max(width, 0.1f)) * 4) / 4);
        }
        else
        {
            return null;
        }
        var texture = Texture(list, size);
        float texel = width / size;
        // With width 16 and size 1024 a texel is 0.015625, and a centre at 3.01 moves to 3.0.
        float x = MathF.Floor(area.Center.X / texel) * texel, y = MathF.Floor(area.Center.Y / texel) * texel;

        float near = area.Min.Z, far = area.Max.Z;
        foreach (var renderer in Renderer.Live)
            if (Casts(renderer, layers))
            {
                var b = renderer.Bounds.Transformed(turn);
                // A caster may stand outside the area, between it and the sun, so near is pulled
                // towards the sun for it. Far stays: what begins beyond it can't throw shadow back
                // into the area.
                if (MathF.Abs(b.Center.X - x) < width / 2 + b.Extents.X && MathF.Abs(b.Center.Y - y) < width / 2 + b.Extents.Y && b.Min.Z < far)
                    near = MathF.Min(near, b.Min.Z);
            }
        // Keeps the depth range above zero even when near and far are equal; a depth of 100 gets
        // 1.01 at each end.
        float margin = (far - near) * 0.01f + 0.01f;
        near -= margin;
        far += margin;

        var view = turn * Matrix4x4.CreateTranslation(-x, -y, 0);
        var light = view * Camera.ForBox(width / 2, width / 2, near, far);
        // Brings -1 to 1 into 0 to 1 on each axis: -1 * 0.5 + 0.5 is 0. Vectors are rows here, so
        // the shift stands in the last row and this matrix comes last in the product.
        var toTexture = new Matrix4x4(0.5f, 0, 0, 0, 0, 0.5f, 0, 0, 0, 0, 0.5f, 0, 0.5f, 0.5f, 0.5f, 1);

        // Opens the pass and clears its depth, so it has to come ahead of the draws below. It is
        // added before it's known whether something will be drawn.
        list.Add(new PassStart
        {
            Target = target,
            Width = size,
            Height = size,
            Frame = list.Write(new FrameBlock { ViewProjection = light, Time = FrameBlock.Clock }),
            Clear = ClearBufferMask.DepthBufferBit,
        });
        bool any = false;
        foreach (var renderer in Renderer.Live)
        {
            if (!Casts(renderer, layers))
                continue;
            var b = renderer.Bounds.Transformed(turn);
            if (MathF.Abs(b.Center.X - x) > width / 2 + b.Extents.X || MathF.Abs(b.Center.Y - y) > width / 2 + b.Extents.Y || b.Min.Z > far)
                continue;
            // Its edges are soft.
            renderer.Fit(size / width / 8);
            if (!Draw(renderer, list))
                continue;
            // The first caster replaces the box of the previous recording; the others widen it.
            if (any)
                casting.Include(b);
            else
                casting = b;
            any = true;
        }
        if (!any)
            return null;

        // Counted in texels: 0.022 units, held between 1.2 and 6. At a texel of 0.015625 this
        // gives about 1.41, and the bias below comes to about 0.03 units.
        float softness = Drawing.ShadowSoftness == 0 ? 1 : Math.Clamp(0.022f / texel, 1.2f, 6);
        block.Shadow = light * toTexture;
        block.SunDirection.W = sun.ShadowStrength;
        float bias = texel * (1.2f + softness * 0.5f);
        block.ShadowParameters = new(1f / size, softness, bias, Drawing.ShadowSoftness);
        // The soft edge and the bias carry the shadow a little past the casters, so the box grows
        // by both; otherwise Reaches would turn down things at the rim.
        casting.Extents += new Vector3(texel * (softness + 1) + bias);
        return texture;
    }

    /// <summary>The shadow that was recorded last may fall into this box.</summary>
    public bool Reaches(in Bounds box)
    {
        // Positive parts of the difference are gaps: centres 10 apart with extents 3 and 4 leave
        // 3, so no shadow gets there. Along z just the side towards the sun is tested, as shadow
        // runs on behind its caster. Holds after a Record that returned a texture.
        var b = box.Transformed(turn);
        var away = Vector3.Abs(b.Center - casting.Center) - b.Extents - casting.Extents;
        return away.X <= 0 && away.Y <= 0 && b.Max.Z >= casting.Min.Z;
    }

    /// <summary>The box, seen from the sun, around all that the camera shows.</summary>
    static bool FindArea(Camera camera, int layers, in Matrix4x4 turn, out Bounds area)
    {
        Bounds seen = default, things = default;
        // ShadowReach cuts the view short, so that a distant far plane doesn't spread the texels
        // thin.
        float far = Math.Min(camera.Far, Drawing.ShadowReach), near = camera.Orthographic ? camera.Near : Math.Max(camera.Near, 0.01f);
        for (int i = 0; i < 8; i++)
        {
            // The bits of i pick the corner: 5 is right, bottom and far.
            var corner = Vector3.Transform(camera.ViewportToWorld(new(i & 1, i >> 1 & 1, i < 4 ? near : far)), turn);
            if (i == 0)
                seen = new(corner, default);
            else
                seen.Include(corner);
        }
        bool any = false;
        foreach (var renderer in Renderer.Live)
        {
            if ((layers >> renderer.SceneObject.Layer & 1) == 0)
                continue;
            // Things count here whether they cast or not, since they may receive shadow.
            var b = renderer.Bounds.Transformed(turn);
            if (!b.Overlaps(seen))
                continue;
            if (any)
                things.Include(b);
            else
                things = b;
            any = true;
        }
        // The part common to view and things, so a small room in a wide view gets fine texels.
        area = any ? Bounds.Between(Vector3.Max(seen.Min, things.Min), Vector3.Min(seen.Max, things.Max)) : default;
        return any;
    }

    /// <summary>
    /// The mask holds layers that both camera and sun show; for layer 3, bit 3 has to be set.
    /// </summary>
    static bool Casts(Renderer renderer, int layers) => renderer.CastsShadow && (layers >> renderer.SceneObject.Layer & 1) != 0;

    /// <summary>
    /// Adds a draw for each submesh that has a fitting material, and tells whether there was one.
    /// Submeshes without a material, and materials without a submesh, are left out.
    /// </summary>
    static bool Draw(Renderer renderer, CommandList list)
    {
        var materials = renderer.SharedMaterials;
        int submeshes = renderer is GeometryRenderer ? 0 : renderer.PrepareMesh(list) == null ? 0 : renderer.SubmeshCount;
        bool any = false;
        for (int i = 0; i < Math.Min(materials.Length, submeshes); i++)
        {
            var material = materials[i];
            if (material == null || material.ActualQueue > CameraFrame.LastOpaque || !material.Shader.Source.CastsShadow || !material.IsPassOn("SHADOWCASTER"))
                continue;
            var binding = MaterialBinding.Of(material, renderer.PropertiesFor(i), list);
            var (first, count) = renderer.Submesh(i);
            var program = material.Shader.Program(ProgramKind.Shadow | (renderer.IsSkinned ? ProgramKind.Skinned : 0));
            // From the material's state just the culling is kept. Colour isn't written, and the
            // offset pushes depth away from the sun against false self-shadowing. A negative
            // determinant means a mirrored object, whose triangles turn the other way round.
            list.Add(binding.Draw(program, renderer.PrepareMesh(list), first, count, renderer.PrepareObject(list)) with
            {
                State = DrawState.Opaque with
                {
                    Cull = binding.State.Cull, ColorMask = 0, OffsetFactor = 1, OffsetUnits = 1,
                    Mirrored = !renderer.IsSkinned && renderer.Transform.LocalToWorld.GetDeterminant() < 0,
                },
            });
            any = true;
        }
        return any;
    }
}
