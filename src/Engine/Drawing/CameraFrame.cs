/*
 * Turns one camera's view into commands in a CommandList. Record fills a frame block with camera,
 * environment and lamps, has the shadow map recorded where one is wanted, then starts the pass.
 * Collect gathers renderers and world canvases into items and sorts small keys that point at them;
 * DrawUpTo walks these in two goes with the sky between, and Draw picks the shader program for
 * each. The fields keep the state of the camera recorded last, so Resume and DrawAgain, which a
 * render pass can reach through the context, act on that camera.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>Records one camera's picture: shadow, opaque, sky, transparent, and the passes between.</summary>
sealed class CameraFrame
{
    /// <summary>Queues above this are transparent: sorted from far to near.</summary>
    public const int LastOpaque = 2500;

    /// <summary>Triangles up to this size may be lit at their corners: pixels, and metres. Plainer models bend too much from one corner to the next.</summary>
    const float FinePixels = 6, FineMetres = 0.03f;

    /// <summary>
    /// One draw to be. Renderer is null for a canvas or the sky, and Canvas is set for world
    /// canvases alone; later steps tell them apart by that. Main stays null where the material's
    /// own texture is to be used.
    /// </summary>
    struct Item
    {
        public Renderer Renderer;
        public ICanvasSource Canvas;
        public Material Material;
        public PropertyBlock Own;
        public Texture Main;
        public GpuMesh Mesh;
        public int First, Count, Object, Queue;
        public bool Skinned, Mirrored;

        /// <summary>No shadow reaches it.</summary>
        public bool IsLit;

        /// <summary>Its triangles are small.</summary>
        public bool IsFine;
    }

    readonly List<Item> items = [];
    /// <summary>
    /// Sorting moves these pairs rather than the bigger items; Index leads back to an item, which
    /// stays where it was added.
    /// </summary>
    readonly List<(ulong Key, int Index)> order = [];
    readonly PassContext context = new();
    readonly Vector4[] planes = new Vector4[6];

    CommandList list;
    Camera camera;
    PassStart pass;
    Matrix4x4 viewProjection;
    ProgramKind kind;

    /// <summary>The last camera left no pixel transparent.</summary>
    public bool IsFilled { get; private set; }

    /// <summary>The picture's edges will be rounded; text has smooth ones already and would only suffer.</summary>
    public bool SparesText;

    /// <summary>The part of the camera's picture that the target holds.</summary>
    public Rect Seen = new(0, 0, 1, 1);

    /// <summary>
    /// The order of steps matters: lamps and shadow still change the frame block, so they come
    /// before it is written to the list, and Collect reads the pass's height and shadow, so it
    /// comes after the pass is built.
    /// </summary>
    public void Record(Camera camera, RenderTexture target, CommandList list, bool finishes)
    {
        this.camera = camera;
        this.list = list;
        context.Frame = this;
        context.Camera = camera;
        context.Target = target;
        var environment = camera.Environment ?? RenderEnvironment.Current;
        Matrix4x4 view = camera.View, projection = camera.Projection;
        viewProjection = view * projection;
        FindPlanes();

        var block = new FrameBlock
        {
            ViewProjection = viewProjection,
            View = view,
            Projection = projection,
            CameraPosition = new(camera.Transform.Position, camera.Orthographic ? 1 : 0),
            CameraForward = new(camera.Transform.Forward, 0),
            Time = FrameBlock.Clock,
            Target = new(target.Width, target.Height, 1f / target.Width, 1f / target.Height),
        };
        SetEnvironment(ref block, environment);
        var sun = SetLights(ref block);

        RenderPass.Run(PassPoint.BeforeShadow, context);
        GpuTexture shadow = null;
        // One without any strength would cost as much as the rest of a picture.
        if (sun != null && (sun.CastsShadow || sun.ShadowCamera != null) && sun.ShadowStrength * environment.ShadowIntensity > 0
            && camera.Shadows && Drawing.ShadowWidth > 0 && Drawing.ShadowSoftness >= 0)
            shadow = Drawing.Shadow.Record(camera, sun, viewProjection, list, ref block);
        // SetLights leaves W at 0, so without a shadow map this stays 0.
        block.SunDirection.W *= environment.ShadowIntensity;

        // Bits that the draws of this camera start from; Draw adds or removes some for each item.
        kind = Drawing.SimpleShading ? ProgramKind.Simple : 0;
        if (environment.Fog)
            kind |= ProgramKind.Fog;
        if (shadow != null)
            kind |= Drawing.ShadowSoftness switch { 0 => ProgramKind.Shadow1, 1 => ProgramKind.Shadow4, _ => ProgramKind.Shadow16 };

        // Viewport is a part of the whole picture and Seen the part that the target holds, so the
        // pass may reach beyond the target. With Seen at x 0.5 and width 0.5, a full viewport on a
        // target 800 wide gives X = -800 and Width = 1600: the target gets the right half.
        pass = new PassStart
        {
            Target = target.Target,
            X = (int)((camera.Viewport.X - Seen.X) / Seen.Width * target.Width),
            Y = (int)((camera.Viewport.Y - Seen.Y) / Seen.Height * target.Height),
            Width = Math.Max((int)(camera.Viewport.Width / Seen.Width * target.Width + 0.5f), 1),
            Height = Math.Max((int)(camera.Viewport.Height / Seen.Height * target.Height + 0.5f), 1),
            Frame = list.Write(block),
            Shadow = shadow,
            Srgb = true,
        };
        // The clear goes on this copy, because Resume starts again from pass and must not wipe the
        // picture.
        var first = pass;
        if (camera.Clear != CameraClear.Nothing)
            first.Clear = ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit;
        if (camera.Clear is CameraClear.Color or CameraClear.Sky)
            first.Clear |= ClearBufferMask.ColorBufferBit;
        // Linear and multiplied by alpha: a linear red of 1 with alpha 0.5 clears to (0.5, 0, 0,
        // 0.5).
        var clear = camera.Background.ToLinear();
        first.ClearColor = new(clear.R * clear.A, clear.G * clear.A, clear.B * clear.A, clear.A);

        // A first answer from the clear alone. Collect may still raise it through a renderer that
        // fills the picture, and a pass smaller than the target takes it back below.
        IsFilled = clear.A == 1 && first.Clear.HasFlag(ClearBufferMask.ColorBufferBit);
        Collect();
        // Where the processor draws, it can light a portrait in full, but not a whole scene.
        if (IsFilled && Drawing.IsSoftware && !Drawing.IsInFullLight)
            kind |= ProgramKind.Simple;
        IsFilled &= pass.Width >= target.Width && pass.Height >= target.Height;
        list.Add(first);
        RenderPass.Run(PassPoint.BeforeOpaque, context);
        // The sort puts queues up to LastOpaque first, so this stops at the first transparent
        // item, and the second call goes on from there.
        int next = DrawUpTo(0, LastOpaque);
        if (camera.Clear == CameraClear.Sky && environment.SkyMaterial != null)
            DrawSky(environment.SkyMaterial);
        RenderPass.Run(PassPoint.AfterOpaque, context);
        DrawUpTo(next, int.MaxValue);
        RenderPass.Run(PassPoint.AfterTransparent, context);
        RenderPass.Run(PassPoint.BeforePost, context);
        // Where effects were applied, the camera's pass has to be started again, or the AfterPost
        // passes would not draw into it.
        if (finishes && PostEffects.Apply(camera, target, IsFilled))
            Resume();
        RenderPass.Run(PassPoint.AfterPost, context);
    }

    /// <summary>Goes on in the camera's picture after something else was drawn.</summary>
    public void Resume(bool clearDepth = false)
    {
        // Without a clear, what is drawn so far stays. With clearDepth the colours stay too, but
        // earlier things no longer hide later ones.
        var again = pass;
        if (clearDepth)
            again.Clear = ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit;
        list.Add(again);
    }

    static void SetEnvironment(ref FrameBlock block, in RenderEnvironment e)
    {
        // The probe holds three runs of nine numbers; each vector takes one from each run, so
        // entry 0 is made of numbers 0, 9 and 18.
        for (int i = 0; i < 9; i++)
            block.Probe[i] = new(e.Probe[i], e.Probe[i + 9], e.Probe[i + 18], 0);
        var rim = e.RimColor.ToLinear();
        block.Rim = new(rim.R * e.RimIntensity, rim.G * e.RimIntensity, rim.B * e.RimIntensity, 0);
        var fog = e.FogColor.ToLinear();
        block.FogColor = new(fog.R, fog.G, fog.B, 1);
        // Mode 0 tells that there is no fog; the other numbers are written all the same.
        block.Fog = new(e.Fog ? (int)e.FogMode : 0, e.FogDensity, e.FogStart, e.FogEnd);
    }

    /// <summary>Writes all lamps and returns the sun.</summary>
    Light SetLights(ref FrameBlock block)
    {
        Light sun = null;
        foreach (var light in Light.Live)
            if (light.Kind == LightKind.Directional && (light.CullingMask & camera.CullingMask) != 0)
            {
                // The chosen sun ends the search at once, even if another is brighter. Otherwise
                // the brightest directional light wins, and the earlier one where two are equal.
                if (ReferenceEquals(light, Light.Sun))
                {
                    sun = light;
                    break;
                }
                if (sun is null || light.Intensity > sun.Intensity)
                    sun = light;
            }
        if (sun is not null)
        {
            var c = sun.Color.ToLinear();
            block.SunDirection = new(-sun.Transform.Forward, 0);
            block.SunColor = new(new Vector3(c.R, c.G, c.B) * sun.Intensity, 0);
        }

        int count = 0;
        foreach (var light in Light.Live)
        {
            if (ReferenceEquals(light, sun) || (light.CullingMask & camera.CullingMask) == 0 || light.Intensity <= 0)
                continue;
            // Lamps are taken in the order of Light.Live, not by strength, so those past the limit
            // are left out however bright they are.
            if (count == Drawing.AdditionalLights)
                break;
            bool far = light.Kind == LightKind.Directional;
            var c = light.Color.ToLinear();
            var position = light.Transform.Position;
            // A lamp whose reach is out of view takes no slot. One that shines from afar has no
            // place to test.
            if (!far && !IsVisible(new(position, new(light.Range * 2))))
                continue;
            // W tells the two sorts apart: 0 means that XYZ is the direction towards the light,
            // above 0 that it is a position, with W as one over the range. The floor of 0.01
            // avoids dividing by zero.
            block.LightPosition[count] = far ? new(-light.Transform.Forward, 0) : new(position, 1 / Math.Max(light.Range, 0.01f));
            block.LightColor[count] = new(new Vector3(c.R, c.G, c.B) * light.Intensity, 0);
            bool cone = light.Kind == LightKind.Spot;
            // No cosine goes as low as -2, so this marks a lamp without a cone.
            block.LightDirection[count] = new(light.Transform.Forward, cone ? MathF.Cos(light.SpotAngle / 2 * Angles.ToRadians) : -2);
            // The inner angle is kept below the outer one, so that the two cosines differ. With
            // both at 60 degrees it becomes 59.4, which gives about 0.8686 against 0.8660.
            float inner = MathF.Cos(Math.Min(light.InnerSpotAngle, light.SpotAngle * 0.99f) / 2 * Angles.ToRadians);
            // The mask's bits are carried in a float unchanged; its value as a number means
            // nothing.
            block.LightMask[count] = new(BitConverter.Int32BitsToSingle(light.CullingMask), inner, 0, 0);
            count++;
        }
        block.LightCount = new(count, 0, 0, 0);
        return sun;
    }

    /// <summary>
    /// A row vector times the matrix gives clip coordinates, so each is a dot product with a
    /// column; transposing makes the columns readable as rows. A point is inside where -w &lt;= x
    /// &lt;= w, hence w + x &gt;= 0 and w - x &gt;= 0, and likewise for y and z. The planes aren't
    /// normalized, as only the sign is used.
    /// </summary>
    void FindPlanes()
    {
        var m = Matrix4x4.Transpose(viewProjection);
        planes[0] = m.W + m.X;
        planes[1] = m.W - m.X;
        planes[2] = m.W + m.Y;
        planes[3] = m.W - m.Y;
        planes[4] = m.W + m.Z;
        planes[5] = m.W - m.Z;
    }

    /// <summary>
    /// Tests the corner that lies furthest along each plane's normal; if even that is behind one
    /// plane, the whole box is out. A box outside near an edge of the view may still pass, which
    /// costs a draw but loses nothing.
    /// </summary>
    bool IsVisible(in Bounds b)
    {
        foreach (var p in planes)
        {
            var n = new Vector3(p.X, p.Y, p.Z);
            if (Vector3.Dot(n, b.Center) + Vector3.Dot(Vector3.Abs(n), b.Extents) + p.W < 0)
                return false;
        }
        return true;
    }

    void Collect()
    {
        items.Clear();
        order.Clear();
        var forward = camera.Transform.Forward;
        var position = camera.Transform.Position;
        // Pixels that a metre covers at distance 1, or at any distance for an orthographic camera.
        // At 60 degrees M22 is 1.732, so a pass 1080 high gives about 935 with a Fineness of 1.
        float pixels = camera.Projection.M22 * pass.Height / 2 * Drawing.Fineness;
        foreach (var renderer in Renderer.Live)
        {
            if ((camera.CullingMask >> renderer.SceneObject.Layer & 1) == 0)
                continue;
            var bounds = renderer.Bounds;
            if (!IsVisible(bounds))
                continue;
            float distance = camera.Orthographic ? Vector3.Dot(bounds.Center - position, forward) : Vector3.Distance(bounds.Center, position);
            // Measured at the near side of the bounding sphere, where the thing looks largest.
            // Camera.Near keeps the divisor from zero or less when the camera is inside it.
            float metre = camera.Orthographic ? pixels : pixels / Math.Max(distance - bounds.Extents.Length(), camera.Near);
            renderer.Fit(metre);
            var mesh = renderer.PrepareMesh(list);
            if (mesh == null)
                continue;
            IsFilled |= renderer.FillsPicture;
            // A negative determinant turns the triangles' winding round, which Mirrored passes on
            // to the draw state. The grain limit for IsFine is the smaller of two: at 100 pixels a
            // metre 6 pixels are 0.06, so 0.03 holds; at 400 they are 0.015.
            var item = new Item
            {
                Renderer = renderer,
                Mesh = mesh,
                Object = renderer.PrepareObject(list),
                Skinned = renderer.IsSkinned,
                Mirrored = !renderer.IsSkinned && renderer.Transform.LocalToWorld.GetDeterminant() < 0,
                IsFine = Drawing.IsSoftware && !Drawing.IsInFullLight && renderer is SkinnedRenderer skinned && skinned.Mesh.Grain < Math.Min(FinePixels / metre, FineMetres),
                IsLit = pass.Shadow != null && !Drawing.Shadow.Reaches(bounds),
            };
            if (renderer is GeometryRenderer geometry)
            {
                AddDraws(item, geometry.Geometry, renderer.SortingOrder, distance);
                continue;
            }
            var materials = renderer.SharedMaterials;
            int submeshes = renderer.SubmeshCount;
            if (submeshes == 0)
                continue;
            // Each material makes one draw. Those beyond the submeshes draw the last one again:
            // three materials on two submeshes take 0, 1 and 1.
            for (int i = 0; i < materials.Length; i++)
            {
                if (materials[i] == null)
                    continue;
                item.Material = materials[i];
                item.Own = renderer.PropertiesFor(i);
                (item.First, item.Count) = renderer.Submesh(Math.Min(i, submeshes - 1));
                Add(item, renderer.SortingOrder, distance);
            }
        }
        // World canvases aren't tested against the planes. One that names a camera shows in that
        // camera alone.
        foreach (var canvas in Drawing.Canvases)
        {
            if (canvas.Space != CanvasSpace.World || canvas.Geometry == null || (camera.CullingMask >> canvas.DrawLayer & 1) == 0
                || canvas.Camera != null && canvas.Camera != camera)
                continue;
            var mesh = Drawing.CanvasMesh(canvas).Prepare(canvas.Geometry, list);
            if (mesh == null)
                continue;
            var placement = canvas.Placement;
            var item = new Item
            {
                Canvas = canvas,
                Mesh = mesh,
                Object = list.Write(new ObjectBlock { Object = placement, SrgbColors = 1, LayerBit = 1 << canvas.DrawLayer, RenderingLayers = 1 }),
                Mirrored = placement.GetDeterminant() < 0,
            };
            AddDraws(item, canvas.Geometry, canvas.SortingOrder, Vector3.Dot(placement.Translation - position, forward));
        }
        order.Sort(static (a, b) => a.Key.CompareTo(b.Key));
    }

    /// <summary>
    /// The item comes by value, so overwriting its material, texture and range leaves the caller's
    /// copy as it was.
    /// </summary>
    void AddDraws(Item item, UiGeometry geometry, int sortingOrder, float distance)
    {
        foreach (var draw in geometry.Draws)
        {
            if (draw.Material == null || draw.Count == 0)
                continue;
            item.Material = draw.Material;
            item.Main = draw.Texture;
            item.First = draw.First;
            item.Count = draw.Count;
            Add(item, sortingOrder, distance);
        }
    }

    void Add(in Item item, int sortingOrder, float distance)
    {
        int queue = Math.Clamp(item.Material.ActualQueue, 0, 8191);
        // Canvases are kept even when transparent things are left out to save time.
        if (queue > LastOpaque && item.Canvas == null && Drawing.Leaves(Drawing.Savings.Transparent))
            return;
        // Bits that order as the numbers do.
        uint near = BitConverter.SingleToUInt32Bits(distance);
        // As unsigned numbers, negative floats would sort backwards and above the positive ones.
        // Inverting the former and setting the top bit of the latter mends both: -1 becomes
        // 407FFFFF and 1 becomes BF800000 in hex.
        near = distance < 0 ? ~near : near | 1u << 31;
        // Sorted upwards. Opaque, from the top: queue, distance from near to far in 12 bits,
        // shader, material, index; equal steps of distance thus group by material. Transparent:
        // the top bit, which puts them after all opaque ones, then sorting order, queue, inverted
        // distance for far to near, index. The index settles ties, because List.Sort doesn't keep
        // the order of equals.
        ulong key;
        if (queue <= LastOpaque)
        {
            key = (ulong)queue << 50 | (uint)items.Count & 0xFFFF;
            // In 4096 steps: even ones where things keep their size, else ones that grow with the distance.
            if (!Drawing.Leaves(Drawing.Savings.Sorting))
                key |= (ulong)(camera.Orthographic ? (uint)(Math.Clamp((distance - camera.Near) / (camera.Far - camera.Near), 0, 1) * 4095) : near >> 20) << 38;
            if (!Drawing.Leaves(Drawing.Savings.Batching))
                key |= (ulong)(item.Material.Shader.Id & 0xFF) << 30 | (ulong)(item.Material.Id & 0x3FFF) << 16;
        }
        else
            key = 1ul << 63 | (ulong)Math.Clamp(sortingOrder + 1024, 0, 2047) << 52 | (ulong)(queue - LastOpaque) << 40 | (ulong)(~near >> 8) << 16 | (uint)items.Count & 0xFFFF;
        // The index is taken before the item is added, so it is the place that the item gets next.
        order.Add((key, items.Count));
        items.Add(item with { Queue = queue });
    }

    int DrawUpTo(int next, int lastQueue)
    {
        // The span looks straight into the list's array, so nothing may be added to items while
        // this runs.
        var all = CollectionsMarshal.AsSpan(items);
        for (; next < order.Count; next++)
        {
            ref var item = ref all[order[next].Index];
            if (item.Queue > lastQueue)
                break;
            Draw(item, item.Material, item.Own);
        }
        return next;
    }

    void Draw(in Item item, Material material, PropertyBlock own)
    {
        var binding = MaterialBinding.Of(material, own, list);
        var light = kind;
        // Without shading, or where no shadow reaches, the lookup into the shadow map is spared.
        if (!binding.IsShaded || item.IsLit)
            light &= ~ProgramKind.Shadow16;
        else if (binding.State.Cull != CullMode.Back && pass.Shadow != null)
            light |= ProgramKind.TwoSided;
        // Lighting at the corners needs an opaque program with no shadow, fog or fading. Shadow
        // bits were removed above for items that no shadow reaches, so these can still qualify
        // under a sun that casts shadows.
        if (item.IsFine && binding.IsPlain && binding.State.Cull == CullMode.Back && ((light | binding.Kind) & (ProgramKind.Opaque | ProgramKind.Shadow16 | ProgramKind.Fog | ProgramKind.Fading)) == ProgramKind.Opaque)
            light |= ProgramKind.Corners;
        var program = material.Shader.Program(binding.Kind | light | (item.Skinned ? ProgramKind.Skinned : 0));
        var draw = binding.Draw(program, item.Mesh, item.First, item.Count, item.Object) with
        {
            State = binding.State with { Mirrored = item.Mirrored, IsSmooth = IsFilled && SparesText && (item.Canvas != null || item.Renderer is GeometryRenderer) },
            Instances = item.Renderer is null ? 0 : item.Renderer.InstanceCount,
        };
        if (item.Main is not null)
            binding.UseMainTexture(material, item.Main, list, ref draw);
        list.Add(draw);
    }

    /// <summary>
    /// Draws renderers again in the sorted order, with both queue limits included; a null material
    /// keeps each one's own. It works on what Collect gathered last, so a pass should call it from
    /// BeforeOpaque on. Canvases and the sky are left out.
    /// </summary>
    public void DrawAgain(int layers, int renderingLayers, int firstQueue, int lastQueue, Material material)
    {
        for (int i = 0; i < order.Count; i++)
        {
            var item = items[order[i].Index];
            if (item.Renderer is null || item.Queue < firstQueue || item.Queue > lastQueue
                || (layers >> item.Renderer.SceneObject.Layer & 1) == 0 || (item.Renderer.RenderingLayers & renderingLayers) == 0)
                continue;
            Draw(item, material != null ? material : item.Material, item.Own);
        }
    }

    void DrawSky(Material material)
    {
        // Slightly nearer than the far plane, so that rounding can't clip the sky away.
        float far = camera.Far * 0.999f;
        Vector3 low = camera.ViewportToWorld(new(0, 0, far)), right = camera.ViewportToWorld(new(1, 0, far)), up = camera.ViewportToWorld(new(0, 1, far));
        // Right and up are opposite corners, so their mean is the middle. The quad runs from -1 to
        // 1, hence the half edges: middle - x - y lands on low again.
        Vector3 x = (right - low) / 2, y = (up - low) / 2, middle = (right + up) / 2;
        var z = camera.Transform.Forward;
        var item = new Item
        {
            Mesh = Drawing.FullScreen(list),
            Count = 6,
            Object = list.Write(new ObjectBlock
            {
                Object = new(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, middle.X, middle.Y, middle.Z, 1),
                LayerBit = -1,
            }),
        };
        Draw(item, material, null);
    }
}
