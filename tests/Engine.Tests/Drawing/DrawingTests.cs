/*
 * Draws small scenes in a hidden window of 64 x 64 and compares single points or whole pictures
 * with what is expected. HiddenWindow serves all tests of the class, while the constructor of
 * DrawingTests gives each test its own stage and a camera that looks along +z. A typical test adds
 * squares, takes a picture with Capture and looks up points with At; others draw frames and read
 * the screen or the window. Drawing's settings are static and outlive a test, so a test that
 * changes one puts it back in a finally block.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Silk.NET.OpenGL;
using Xunit;

namespace Engine.Tests;

/// <summary>Draws without a display while a class's tests run. There is one window for all classes, as in the program.</summary>
public sealed class HiddenWindow : IDisposable
{
    /// <summary>
    /// Static, so that it outlives each fixture; Dispose leaves it open for the next class.
    /// </summary>
    static Window window;

    /// <summary>
    /// Roots are destroyed from the end until none is left, which relies on DestroyNow taking each
    /// one out of the list at once.
    /// </summary>
    public HiddenWindow()
    {
        MainThread.Adopt();
        // Lights and cameras of other tests would be in the picture.
        while (Scene.Active.Roots.Count > 0)
            EngineObject.DestroyNow(Scene.Active.Roots[^1]);
        // Only the first fixture begins drawing. Later ones find the window there and just put
        // back the draw step that Dispose took out of the loop.
        if (window == null)
            Drawing.Begin(window = new Window("test", 64, 64, hidden: true));
        else
            Loop.Add(FramePhase.Draw, Drawing.DrawFrame);
        Screen.Resize(64, 64);
    }

    public void Dispose() => Loop.Remove(FramePhase.Draw, Drawing.DrawFrame);
}

/// <summary>
/// xUnit makes one HiddenWindow for the class but a new DrawingTests for each test, so the stage
/// and the camera are never shared between tests.
/// </summary>
public sealed class DrawingTests : IClassFixture<HiddenWindow>, IDisposable
{
    /// <summary>
    /// Add puts its objects on this layer and the camera's mask has only this bit, so a light or a
    /// renderer belongs to the picture by the same number.
    /// </summary>
    const int Layer = 30;

    readonly SceneObject root = new("stage");
    readonly Camera camera;

    /// <summary>
    /// The camera starts disabled, so it draws when a test calls Capture and not with each frame;
    /// tests about the screen enable it. A size of 2 is half the height, which makes the picture 4
    /// units high. Near is negative so that things behind the camera's own position, down to z =
    /// -10, are seen too.
    /// </summary>
    public DrawingTests()
    {
        camera = Add<Camera>(default);
        camera.Enabled = false;
        camera.Orthographic = true;
        camera.OrthographicSize = 2;
        camera.Near = -10;
        camera.Far = 10;
        camera.CullingMask = 1 << Layer;
    }

    /// <summary>
    /// All that Add makes hangs below the root, so this one call clears the stage.
    /// </summary>
    public void Dispose() => EngineObject.DestroyNow(root);

    T Add<T>(Vector3 position) where T : Component
    {
        var o = new SceneObject(typeof(T).Name, root.Transform) { Layer = Layer };
        o.Transform.Position = position;
        return o.Add<T>();
    }

    /// <summary>
    /// Each square gets a material of its own, so a change to one doesn't colour another. The
    /// square is centred on its position: size 1 at x = 1 covers 0.5 to 1.5.
    /// </summary>
    MeshRenderer AddSquare(Vector3 position, Color color, string shader = "Unlit", float size = 1)
    {
        var renderer = Add<MeshRenderer>(position);
        renderer.Mesh = Primitives.Quad(size);
        renderer.SharedMaterial = new Material(Shader.Find(shader));
        renderer.SharedMaterial.SetColor("_BaseColor", color);
        return renderer;
    }

    /// <summary>The picture is 4 units wide and high, 32 pixels each way.</summary>
    string At(Texture2D picture, float x, float y) =>
        Color.Unpack(picture.Pixels[(int)((y + 2) * 8) * 32 + (int)((x + 2) * 8)]).ToHex();

    /// <summary>
    /// At counts on exactly this size: it takes 8 pixels for a unit and 32 for a row. The point (1,
    /// 0) is column 24 of row 16, index 16 * 32 + 24 = 536. A coordinate of 2 is already outside.
    /// </summary>
    Texture2D Capture() => camera.Capture(32, 32);

    static readonly Color Red = new(1, 0, 0), Green = new(0, 1, 0), Blue = new(0, 0, 1);
    /// <summary>
    /// Written as red, green, blue, alpha, while packed pixels such as 0xFF0000FF have red in the
    /// lowest byte. Nothing is what the camera leaves where no object was drawn.
    /// </summary>
    const string RedHex = "#FF0000FF", GreenHex = "#00FF00FF", BlueHex = "#0000FFFF", Nothing = "#00000000";

    [Fact]
    public void A_frame_is_drawn_again_only_when_something_in_it_has_changed()
    {
        var square = AddSquare(default, Red, size: 2);
        camera.Enabled = true;

        // The first two frames use up whatever changed before, so that only the given change can
        // make the third one differ. RepeatedCount goes up when a frame is shown again without
        // drawing, so an unchanged count means that it was drawn.
        bool Draws(Action change)
        {
            Drawing.DrawFrame();
            Drawing.DrawFrame();
            int before = Drawing.RepeatedCount;
            change();
            Drawing.DrawFrame();
            return Drawing.RepeatedCount == before;
        }

        Assert.False(Draws(() => { }));
        Assert.True(Draws(() => square.Transform.Position = new(0.1f, 0, 0)));
        Assert.True(Draws(() => square.SharedMaterial.SetColor("_BaseColor", Green)));
        // A capture by the same camera at another size must not leave the screen believing that
        // its own picture is still there.
        Assert.True(Draws(() => camera.Capture(16, 16)));
        var picture = new Texture2D(2, 2);
        // Set outside Draws, so its settling frames take in the new texture and only the change of
        // pixels is measured.
        square.SharedMaterial.SetTexture("_BaseMap", picture);
        Assert.True(Draws(() =>
        {
            picture.SetPixels([uint.MaxValue, uint.MaxValue, uint.MaxValue, uint.MaxValue]);
            picture.Apply();
        }));
        // White texels times the green base colour stay green. The index is the middle of the 64 x
        // 64 screen.
        Assert.Equal(GreenHex, Color.Unpack(Drawing.ScreenPicture.Read().Pixels[32 * 64 + 32]).ToHex());
        // The first to see a change isn't the screen.
        Assert.True(Draws(() =>
        {
            // The slow capture takes up the new pixels before the next frame does. If that alone
            // marked the change as seen, the screen would go on repeating its old picture.
            picture.SetPixels([0, 0, 0, 0]);
            picture.Apply();
            _ = camera.CaptureInTime(24, 24);
        }));
    }

    /// <summary>
    /// The values include colours with an alpha of 0 or 1 of 255, which would be lost if the pixels
    /// were multiplied by alpha on the way. The width of 3 is no power of two.
    /// </summary>
    [Theory, InlineData(false), InlineData(true)]
    public void Pixels_that_only_the_graphics_side_keeps_are_read_as_they_were(bool linear)
    {
        uint[] pixels = [0x40102030, 0xFF405060, 0x00708090, 0x01A0B0C0, 0x80FFFFFF, 0xFF000000];
        // The spread hands over a copy, so the picture can't alter the array that the result is
        // compared with.
        var picture = TextureFile.Make([.. pixels], 3, 2, mipmaps: true, linear);
        picture.Apply(dropCopy: true);
        var square = AddSquare(new(0, 0, 0), Red);
        square.SharedMaterial.SetTexture("_BaseMap", picture);
        // Drawing the square makes the picture reach the graphics side; after that its own copy is
        // gone and ReadPixels has to fetch the pixels from there.
        Capture();
        Assert.Null(picture.Pixels);
        Assert.Equal(pixels, picture.ReadPixels());
    }

    /// <summary>
    /// Green at z = -5 lies behind the camera but within Near = -10, so it is seen. Blue at z = 20
    /// is beyond Far = 10, so its place stays empty.
    /// </summary>
    [Fact]
    public void Right_and_up_are_where_they_belong_and_the_rest_is_transparent()
    {
        AddSquare(new(1, 0, 0), Red);
        AddSquare(new(0, 1, -5), Green);
        AddSquare(new(-1, 0, 20), Blue);
        var picture = Capture();
        Assert.Equal(RedHex, At(picture, 1, 0));
        Assert.Equal(GreenHex, At(picture, 0, 1));
        Assert.Equal(Nothing, At(picture, -1, 0));
        Assert.Equal(Nothing, At(picture, 0, -1));
    }

    /// <summary>Changes nothing when the copy is whole.</summary>
    sealed class CopyAndBack : RenderPass
    {
        public override PassPoint Point => PassPoint.AfterTransparent;

        /// <summary>
        /// Copies the target out and paints it back over itself, which leaves every pixel as it was
        /// only if the copy had all of them. The borrowed texture is returned after the last
        /// command that reads it.
        /// </summary>
        public override void Record(PassContext context)
        {
            var copy = RenderTexture.Borrow(context.Target.Width, context.Target.Height);
            context.CopyTo(copy);
            var back = new Material(Shader.Find("Hidden/Copy"));
            back.SetTexture("_MainTex", copy);
            context.Fill(back);
            copy.Return();
        }
    }

    /// <summary>
    /// The expected picture is taken at once, before the pass is added and before anything moves.
    /// The slow one must equal it in each pixel, although the pass is removed right after the
    /// request and the green square moves on in every round.
    /// </summary>
    [Fact]
    public void A_picture_that_takes_its_time_shows_the_moment_it_was_asked_for()
    {
        const int Size = 700;
        var light = Add<Light>(default);
        light.Transform.Rotation = Angles.ToRotation(40, 30, 0);
        light.CullingMask = camera.CullingMask;
        AddSquare(new(0.3f, 0, 1), Red, "Lit", 3);
        var above = AddSquare(new(0.5f, 0.5f, -1), Green, "Lit");
        var expected = camera.Capture(Size, Size);
        var pass = new CopyAndBack();
        RenderPass.Add(pass);
        var picture = camera.CaptureInTime(Size, Size);
        RenderPass.Remove(pass);
        for (int i = 0; !picture.IsCompleted && i < 500; i++)
        {
            above.Transform.Position += new Vector3(0.1f, 0, 0);
            Loop.Frame(0.02);
            // A quick capture in each round makes the same camera draw the moved scene at another
            // size in between, which must not leak into the slow picture.
            camera.Capture(32, 32);
        }
        // GetResult throws a failed task's own exception instead of wrapping it in an
        // AggregateException.
        Assert.Equal(expected.Pixels, picture.GetAwaiter().GetResult().Pixels);
    }

    /// <summary>A square that hangs on a bone and can be wider.</summary>
    SkinnedRenderer AddFigure(Texture2D picture)
    {
        var figure = Add<SkinnedRenderer>(default);
        var data = Primitives.Quad(2).Data;
        // All four corners hang fully on bone 0, and the identity as bind pose means that the mesh
        // is already in the bone's space.
        data.Weights = [new() { Weight0 = 1 }, new() { Weight0 = 1 }, new() { Weight0 = 1 }, new() { Weight0 = 1 }];
        data.BindPoses = [Matrix4x4.Identity];
        // Shape positions are offsets that are scaled by the weight in percent. Each equals the
        // corner's own x, so at 50 a corner at x = 1 goes to 1 + 0.5 = 1.5 and at 100 to 2.
        data.Shapes.Add(new ShapeData { Name = "wide", Vertices = [0, 1, 2, 3], Positions = [.. Array.ConvertAll(data.Positions, p => new Vector3(p.X, 0, 0))] });
        figure.Mesh = new Mesh(data);
        // The figure is its own bone, so moving its object moves the drawn mesh.
        figure.Bones = [figure.Transform];
        figure.SharedMaterial = new Material(Shader.Find("Unlit"));
        figure.SharedMaterial.SetTexture("_BaseMap", picture);
        figure.SetShapeWeight(0, 50);
        return figure;
    }

    /// <summary>
    /// All four texels are alike, so filtering gives the same colour wherever the texture is
    /// sampled.
    /// </summary>
    static Texture2D Plain(uint color)
    {
        var picture = new Texture2D(2, 2);
        picture.SetPixels([color, color, color, color]);
        picture.Apply();
        return picture;
    }

    /// <summary>
    /// After one round the slow picture's mesh, texture and shape weight are destroyed or
    /// overwritten. It must still equal the picture taken before, which requires that it holds on
    /// to what it had at the start. The test says something only while the picture is unfinished
    /// after that round, hence the large size.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_picture_that_takes_its_time_keeps_what_is_changed_or_destroyed_meanwhile(bool isDestroyed)
    {
        const int Size = 1000;
        var color = Plain(0xFF2040FF);
        var figure = AddFigure(color);
        var mesh = figure.Mesh;
        var expected = camera.Capture(Size, Size);
        var picture = camera.CaptureInTime(Size, Size);
        for (int i = 0; !picture.IsCompleted && i < 500; i++)
        {
            Loop.Frame(0.02);
            camera.Capture(32, 32);
            // The change is made once, in the first round; the later rounds only carry the picture
            // to its end.
            if (i > 0)
                continue;
            if (isDestroyed)
            {
                foreach (var gone in new EngineObject[] { figure.SceneObject, mesh, color })
                    EngineObject.DestroyNow(gone);
                continue;
            }
            color.SetPixels([0, 0, 0, 0]);
            color.Apply();
            figure.SetShapeWeight(0, 0);
            // This capture makes the cleared texture and the new weight reach the graphics side
            // while the slow picture still needs the old ones.
            camera.Capture(32, 32);
            // A second figure with the same texture but another weight joins in, so new shape
            // results are needed while the old ones are in use. Then the mesh that the first
            // figure draws is emptied.
            AddFigure(color).SetShapeWeight(0, 100);
            mesh.SetData(new MeshData());
        }
        Assert.Equal(expected.Pixels, picture.GetAwaiter().GetResult().Pixels);
    }

    /// <summary>
    /// The slow pictures are the first to use the new meshes and textures. A quick capture right
    /// afterwards must find them ready too, both with the first figure and with a second one added
    /// while earlier pictures are under way.
    /// </summary>
    [Fact]
    public void What_a_slow_picture_shows_first_is_there_for_the_screen_too()
    {
        AddFigure(Plain(0xFF0000FF));
        var pictures = new List<System.Threading.Tasks.Task<Texture2D>>();
        for (int i = 0; i < 3; i++)
            pictures.Add(camera.CaptureInTime(1000, 1000));
        Assert.Equal(RedHex, At(Capture(), 0, 0));
        // At z = -1 the green figure is nearer than the red one and covers it.
        AddFigure(Plain(0xFF00FF00)).Transform.Position = new(0, 0, -1);
        pictures.Add(camera.CaptureInTime(1000, 1000));
        Assert.Equal(GreenHex, At(Capture(), 0, 0));
        // Gives the slow pictures up to 500 rounds to end before Dispose destroys the stage they
        // show.
        for (int i = 0; !pictures.TrueForAll(p => p.IsCompleted) && i < 500; i++)
        {
            Loop.Frame(0.02);
            Drawing.Finish();
        }
    }

    /// <summary>
    /// Half white over black is 0.5 in linear light, which is about 0.735 in sRGB; blending the
    /// sRGB values directly would give 0.5. Half red over nothing keeps its full red and an alpha
    /// of 0.5.
    /// </summary>
    [Fact]
    public void Blending_is_linear_and_keeps_alpha()
    {
        AddSquare(new(1, 0, 1), new(0, 0, 0));
        AddSquare(new(1, 0, 0), new(1, 1, 1, 0.5f), "UnlitTransparent");
        AddSquare(new(-1, 0, 0), new(1, 0, 0, 0.5f), "UnlitTransparent");
        var picture = Capture();
        Assert.InRange(Color.Parse(At(picture, 1, 0)).R, 0.72f, 0.75f);
        var half = Color.Parse(At(picture, -1, 0));
        Assert.InRange(half.R, 0.98f, 1);
        Assert.InRange(half.A, 0.49f, 0.51f);
    }

    /// <summary>
    /// Red is farther away but has a later queue and ignores depth, so it ends on top of green. Of
    /// the transparent pair, blue is nearer and was added first; it ends on top only if sorting
    /// goes by distance and not by order of adding.
    /// </summary>
    [Fact]
    public void Queues_order_what_has_no_depth_and_the_farther_transparent_thing_goes_first()
    {
        var late = AddSquare(new(1, 0, 1), Red);
        var early = AddSquare(new(1, 0, 0), Green);
        late.Material.SetInt("_ZTest", (int)CompareFunction.Always);
        late.Material.RenderQueue = 2100;
        AddSquare(new(-1, 0, 0), Blue, "UnlitTransparent");
        AddSquare(new(-1, 0, 1), Green, "UnlitTransparent");
        var picture = Capture();
        Assert.Equal(RedHex, At(picture, 1, 0));
        Assert.Equal(BlueHex, At(picture, -1, 0));
    }

    /// <summary>
    /// The cloud writes neither colour nor depth, so the camera sees the wall through it, yet it
    /// still throws its shadow there. The keyword and the property must each give the same lit
    /// colour, and taking the keyword back must bring the shadow back.
    /// </summary>
    [Fact]
    public void A_surface_can_be_told_to_receive_no_shadow()
    {
        AddSquare(new(0, 0, 3), Color.White, "Lit", size: 4);
        var wall = AddSquare(new(1, 0, 2), Color.White, "Lit");
        // seen by the sun only
        var cloud = AddSquare(new(1, 0, 0), Color.White, size: 2).Material;
        cloud.SetInt("_ColorMask", 0);
        cloud.SetInt("_ZWrite", 0);
        var sun = Add<Light>(default);
        sun.CullingMask = 1 << Layer;
        string shaded = At(Capture(), 1, 0);
        wall.Material.SetKeyword("_RECEIVE_SHADOWS_OFF", true);
        string lit = At(Capture(), 1, 0);
        wall.Material.SetKeyword("_RECEIVE_SHADOWS_OFF", false);
        Assert.Equal(shaded, At(Capture(), 1, 0));
        wall.Material.SetFloat("_ReceiveShadows", 0);
        Assert.Equal(lit, At(Capture(), 1, 0));
        // Without this the comparisons above would also hold if no shadow were ever drawn.
        Assert.True(Color.Parse(lit).R > Color.Parse(shaded).R + .1f, $"{lit} {shaded}");
    }

    /// <summary>
    /// The sun is turned by 45 degrees, so its direction is about (0.71, 0, 0.71). Going back 2.8
    /// along it from (1, 0, 2) puts the cause near (-0.98, 0, 0.02). It is 1.5 wide and ends left
    /// of the wall, so it darkens the wall without covering it in the picture.
    /// </summary>
    [Fact]
    public void A_slanting_shadow_falls_on_what_stands_beside_its_cause()
    {
        var wall = AddSquare(new(1, 0, 2), Color.White, "Lit");
        var sun = Add<Light>(default);
        sun.CullingMask = 1 << Layer;
        sun.Transform.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI / 4);
        string lit = At(Capture(), 1, 0);
        AddSquare(wall.Transform.Position - sun.Transform.Forward * 2.8f, Color.White, size: 1.5f);
        string shaded = At(Capture(), 1, 0);
        Assert.True(Color.Parse(lit).R > Color.Parse(shaded).R + .1f, $"{lit} {shaded}");

        // One without strength is no work.
        camera.Enabled = true;
        Drawing.DrawFrame();
        int drawn = Drawing.DrawCount;
        sun.ShadowStrength = 0;
        Drawing.DrawFrame();
        // The two squares no longer need to be drawn into the shadow map, which saves two draws.
        // The tuple is evaluated from left to right, so DrawCount is read before Capture can draw
        // anything itself.
        Assert.Equal((drawn - 2, lit), (Drawing.DrawCount, At(Capture(), 1, 0)));
    }

    /// <summary>
    /// The shader is defined first because AddSquare looks it up by name. Its colours are fixed in
    /// the code and ignore _BaseColor, so the picture shows which variant ran, including the return
    /// to the first one.
    /// </summary>
    [Fact]
    public void A_shaders_variant_follows_its_keyword()
    {
        Shader.Define("""
            shader Test/Varied
            tone off
            variant GROWN

            fragment:
            vec4 shade() { return GROWN ? vec4(0, 1, 0, 1) : vec4(1, 0, 0, 1); }
            """);
        var square = AddSquare(default, Red, "Test/Varied");
        Assert.Equal(RedHex, At(Capture(), 0, 0));
        square.SharedMaterial.SetKeyword("GROWN", true);
        Assert.Equal(GreenHex, At(Capture(), 0, 0));
        square.SharedMaterial.SetKeyword("GROWN", false);
        Assert.Equal(RedHex, At(Capture(), 0, 0));
    }

    /// <summary>
    /// The square is 0.1 of 4 units high, a fortieth of the picture, so the plainer mesh takes
    /// over. That one is 2 wide and reaches the point (0.8, 0.8), which the square itself doesn't.
    /// </summary>
    [Fact]
    public void What_is_small_on_the_picture_shows_its_plainer_mesh()
    {
        var thing = AddSquare(default, Red, size: .1f);
        // Larger, to tell them apart.
        thing.Plainer = [Primitives.Quad(2)];
        Assert.Equal(RedHex, At(Capture(), .8f, .8f));
        camera.OrthographicSize = .2f;
        var closer = Capture();
        // The picture is now 0.4 units high, so one unit of At stands for 0.1 in the scene. The
        // point 1.5 is 0.15 from the middle, outside the square's 0.05 but inside the plainer
        // mesh, were it still drawn.
        Assert.Equal((RedHex, Nothing), (At(closer, 0, 0), At(closer, 1.5f, 1.5f)));
    }

    /// <summary>
    /// The mask leaves 5 in the stencil from x = 0.5 to 1.5. Both wide squares cover the whole
    /// picture, but red passes only where the 5 is and blue only where it isn't. Each uses another
    /// name for the comparison, so a name that was ignored would show in the colours.
    /// </summary>
    [Fact]
    public void The_stencil_cuts_by_material_properties_in_both_spellings()
    {
        var mask = AddSquare(new(1, 0, 0), Green);
        mask.Material.SetInt("_Stencil", 5);
        mask.Material.SetInt("_StencilOp", (int)StencilOperation.Replace);
        mask.Material.SetInt("_ZWrite", 0);
        foreach (var (name, compare, color) in new[] { ("_StencilComp", CompareFunction.Equal, Red), ("_StencilCompare", CompareFunction.NotEqual, Blue) })
        {
            var wide = AddSquare(new(0, 0, 1), color, size: 4);
            wide.Material.SetInt("_Stencil", 5);
            wide.Material.SetInt(name, (int)compare);
            wide.Material.SetInt("_ZTest", (int)CompareFunction.Always);
            // The wide squares must be drawn after the mask, since the stencil holds its 5 only
            // from then on.
            wide.Material.RenderQueue = 2670;
        }
        var picture = Capture();
        Assert.Equal(RedHex, At(picture, 1, 0));
        Assert.Equal(BlueHex, At(picture, -1, 0));
    }

    /// <summary>
    /// The renderer stays at the origin while its bone moves, so the square must appear where the
    /// bone is. The shape lifts all corners by 1, which moves it from (1, 0) to (1, 1).
    /// </summary>
    [Fact]
    public void Bones_and_shapes_move_the_picture_and_the_baked_mesh_alike()
    {
        var bone = new SceneObject("bone", root.Transform).Transform;
        var renderer = Add<SkinnedRenderer>(default);
        var data = Primitives.Quad().Data;
        data.Weights = [new() { Weight0 = 1 }, new() { Weight0 = 1 }, new() { Weight0 = 1 }, new() { Weight0 = 1 }];
        data.BindPoses = [Matrix4x4.Identity];
        data.Shapes.Add(new ShapeData { Name = "up", Vertices = [0, 1, 2, 3], Positions = [Vector3.UnitY, Vector3.UnitY, Vector3.UnitY, Vector3.UnitY] });
        renderer.Mesh = new Mesh(data);
        renderer.Bones = [bone];
        renderer.SharedMaterial = new Material(Shader.Find("Unlit"));

        bone.Position = new(1, 0, 0);
        Assert.Equal("#FFFFFFFF", At(Capture(), 1, 0));
        renderer.SetShapeWeight("up", 100);
        var picture = Capture();
        Assert.Equal("#FFFFFFFF", At(picture, 1, 1));
        Assert.Equal(Nothing, At(picture, 1, 0));

        // Baking is asked of a disabled renderer and has to work without the picture.
        renderer.Enabled = false;
        renderer.Transform.LocalScale = new(2);
        bone.Position = new(-1, 0, 0);
        var baked = new Mesh();
        renderer.Bake(baked);
        // The baked mesh is in the renderer's own space. The bone and the shape put the centre at
        // (-1, 1, 0) with a width of 1, and the renderer's scale of 2 halves that to (-0.5, 0.5,
        // 0) and 0.5.
        Assert.Equal(new Vector3(-0.5f, 0.5f, 0), baked.Bounds.Center);
        Assert.Equal(new Vector3(0.5f, 0.5f, 0), baked.Bounds.Size);
    }

    /// <summary>
    /// Takes the capture as the measure and compares the screen's picture with it at five points,
    /// which needs both to be 64 x 64. The three channel differences together must stay below 0.03.
    /// </summary>
    [Theory, InlineData("Avatar/Cloth"), InlineData("Avatar/Skin"), InlineData("Avatar/Hair")]
    public void Small_triangles_that_are_lit_at_their_corners_look_as_in_full_light(string shader)
    {
        var figure = Add<SkinnedRenderer>(default);
        figure.Mesh = Primitives.Sphere(96);
        figure.Transform.LocalScale = new(3);
        figure.SharedMaterial = new Material(Shader.Find(shader));
        var sun = Add<Light>(default);
        sun.CastsShadow = false;
        sun.Transform.Rotation = Quaternion.CreateFromYawPitchRoll(0.7f, 0.6f, 0);
        bool wasSimple = Drawing.SimpleShading;
        try
        {
            Drawing.SimpleShading = false;
            var expected = camera.Capture(64, 64);
            camera.Enabled = true;
            Drawing.DrawFrame();
            var found = Drawing.ScreenPicture.Read();
            // Two pictures made with a shader that doesn't work could agree with each other, so
            // this is checked too.
            Assert.True(figure.SharedMaterial.Shader.IsSupported);
            foreach (int at in new[] { 32 * 64 + 32, 20 * 64 + 25, 40 * 64 + 40, 45 * 64 + 25, 25 * 64 + 45 })
            {
                Color a = Color.Unpack(expected.Pixels[at]), b = Color.Unpack(found.Pixels[at]);
                Assert.Equal((a.R, a.G, a.B), (b.R, b.G, b.B), (x, y) => MathF.Abs(x.R - y.R) + MathF.Abs(x.G - y.G) + MathF.Abs(x.B - y.B) < 0.03f);
            }
        }
        finally
        {
            Drawing.SimpleShading = wasSimple;
        }
    }

    /// <summary>Widths beside multiples of eight have a rest.</summary>
    [Theory, InlineData(24), InlineData(29), InlineData(13)]
    public void Edges_that_the_processor_rounds_become_soft_and_keep_their_colour(int width)
    {
        // The filled part is a staircase that rises one row every six columns: with a width of 24
        // it is 4 rows high at the left and 7 at the right. Rows 0 and 1 and rows 10 and 11 are
        // away from the edge and must stay as they are.
        const int Height = 12;
        const uint Rose = 0xFF8060E0;
        var picture = new uint[width * Height];
        for (int i = 0; i < picture.Length; i++)
            if (i / width < 4 + i % width / 6)
                picture[i] = Rose;
        new EdgeJob().Round(picture, width, Height, isFilled: false);
        Assert.All(picture[..(width * 2)], static pixel => Assert.Equal(Rose, pixel));
        Assert.All(picture[(width * 10)..], static pixel => Assert.Equal(0u, pixel));
        // Counts the pixels that became partly transparent, leaving out those that are almost
        // empty or almost full. For a width of 24 there must be 8 to 48 of them.
        var soft = Array.FindAll(picture, static pixel => pixel >> 24 is > 20 and < 235);
        Assert.InRange(soft.Length, width / 3, width * 2);
        Assert.All(soft, static pixel =>
        {
            // Soft pixels hold their colour multiplied by alpha in linear light. Dividing by alpha
            // there and going back to sRGB must give Rose again, with its red of 0xE0 and green of
            // 0x60; otherwise the edge would have a dark or bright fringe.
            var c = Color.Unpack(pixel).ToLinear();
            var plain = new Color(c.R / c.A, c.G / c.A, c.B / c.A).ToSrgb();
            Assert.Equal(0xE0 / 255f, plain.R, 0.06f);
            Assert.Equal(0x60 / 255f, plain.G, 0.06f);
        });
    }

    /// <summary>
    /// The edge between dark and light climbs one row every five columns, from row 10 to row 17.
    /// Rows below 7 and from 21 on must be untouched, and the mixed pixels are found by their red
    /// byte, which is 0x10 in Dark and 0xD0 in Light.
    /// </summary>
    [Fact]
    public void Rounding_the_edges_of_a_scene_spares_text_and_leaves_it_opaque()
    {
        const int Width = 40, Height = 30, Text = 14 * Width + 20;
        const uint Dark = 0xFF302010, Light = 0xFFF0E0D0;
        var picture = new uint[Width * Height];
        for (int i = 0; i < picture.Length; i++)
            picture[i] = i / Width < 10 + i % Width / 5 ? Dark : Light;
        // An alpha of 0 marks a pixel as text. This one is in row 14, column 20, directly on the
        // edge since 10 + 20 / 5 = 14, so it would be mixed if it weren't spared. Round makes it
        // opaque again.
        picture[Text] &= 0xFFFFFF;
        new EdgeJob().Round(picture, Width, Height, isFilled: true);
        Assert.All(picture, static pixel => Assert.Equal(255u, pixel >> 24));
        Assert.Equal(Light, picture[Text]);
        Assert.InRange(Array.FindAll(picture, static pixel => (pixel & 255) is > 0x20 and < 0xC0).Length, Width / 2, Width * 3);
        Assert.All(picture[..(Width * 7)], static pixel => Assert.Equal(Dark, pixel));
        Assert.All(picture[(Width * 21)..], static pixel => Assert.Equal(Light, pixel));
    }

    /// <summary>
    /// Reading Material makes the renderer's own copy the first time and returns that same copy
    /// afterwards, so the shared material keeps its white.
    /// </summary>
    [Fact]
    public void Writing_through_a_renderer_copies_its_material_once()
    {
        var shared = new Material(Shader.Find("Lit")) { Name = "cloth" };
        var renderer = Add<MeshRenderer>(default);
        renderer.SharedMaterials = [shared];
        var own = renderer.Material;
        own.SetColor("_BaseColor", Red);
        Assert.Equal("cloth (Instance)", own.Name);
        Assert.Same(own, renderer.Material);
        Assert.Equal(Color.White, shared.GetColor("_BaseColor"));
    }

    [Fact]
    public void A_property_goes_by_renderer_then_material_then_globals()
    {
        var renderer = AddSquare(default, Red);
        // AddSquare has set _BaseColor on its material, which would hide the global value, so a
        // material without it takes its place.
        renderer.SharedMaterial = new Material(Shader.Find("Unlit"));
        ShaderGlobals.SetColor("_BaseColor", Blue);
        try
        {
            Assert.Equal(BlueHex, At(Capture(), 0, 0));
            renderer.SharedMaterial.SetColor("_BaseColor", Green);
            Assert.Equal(GreenHex, At(Capture(), 0, 0));
            var block = new PropertyBlock();
            block.SetColor("_BaseColor", Red);
            renderer.SetProperties(block);
            Assert.Equal(RedHex, At(Capture(), 0, 0));
        }
        finally
        {
            // Globals reach the materials of later tests too, so white is put back even when an
            // assertion fails.
            ShaderGlobals.SetColor("_BaseColor", Color.White);
        }
    }

    /// <summary>
    /// Geometry is one object for the canvas's whole life; a test fills its lists and raises
    /// Revision to announce the change.
    /// </summary>
    sealed class TestCanvas : ICanvasSource
    {
        public UiGeometry Geometry { get; } = new();
        public CanvasSpace Space => CanvasSpace.Screen;
        public Matrix4x4 Placement => Matrix4x4.Identity;
        public Camera Camera => null;
        public int DrawLayer => 1;
        public int SortingOrder { get; init; }
    }

    /// <summary>
    /// In each step the window is brought up to date from what changed and then compared with
    /// TakePicture, which composes the same state. A trace of the figure's old place or a missed
    /// row shows as a difference. Steps that repeat a position change only the overlay's row, or
    /// nothing at all.
    /// </summary>
    [Fact]
    public void At_rest_the_window_shows_all_that_moves_and_nothing_of_where_it_was()
    {
        var figure = AddSquare(new(-1, -1, 0), Red, size: .7f);
        // Keeps the picture's size, and can't be seen.
        var air = AddSquare(default, Color.White, size: 3).Material;
        air.SetInt("_ColorMask", 0);
        air.SetInt("_ZWrite", 0);
        camera.Enabled = true;
        Texture2D under = new(64, 64, linear: true), over = new(64, 64, linear: true);
        under.SetPixels([.. Enumerable.Repeat(0xFF808080, 64 * 64)]);
        under.Apply();
        Drawing.FramesAtRest = 2;
        try
        {
            foreach (var (x, y, painted) in new[] { (-1, -1, 0), (-1, -.9f, 0), (-1, .5f, 0), (1.2f, .5f, 0), (1.2f, .6f, 9), (0, 0, 0), (0, 0, 21), (-1.7f, 0, 0), (.1f, 0, 0) })
            {
                figure.Transform.Position = new(x, y, 0);
                Drawing.DrawFrame();
                // The phone app changes a row of its own.
                for (int i = 0; i < 64 && painted > 0; i++)
                    over.Pixels[painted * 64 + i] = 0xFF00FF00;
                if (painted > 0)
                    over.ApplyRows(painted, 1);
                // The rectangle tells which part of the overlay changed. Rows of the texture count
                // from the top but the rectangle from the bottom, as shares of the height: row 9
                // starts at 1 - 10 / 64 = 0.84375. An empty rectangle means no change.
                Drawing.Present(under, over, painted > 0 ? new(0, 1 - (painted + 1) / 64f, 1, 1 / 64f) : default(Rect));
                var shown = ReadWindow();
                Assert.Contains(0xFF0000FFu, shown);
                // Alpha is set to 255 on both sides, so only the colours are compared.
                Assert.Equal(Drawing.TakePicture(under, over).Pixels.Select(static c => c | 255u << 24), shown.Select(static c => c | 255u << 24));
            }
        }
        finally
        {
            Drawing.FramesAtRest = 1;
        }
    }

    /// <summary>
    /// Moves the figure at random while the drawn area, the number of frames at rest and the render
    /// scale change at different rhythms, so that they meet in many combinations. The fixed seed
    /// makes a failure repeat.
    /// </summary>
    [Fact]
    public void Nothing_is_left_in_the_window_where_rest_and_quality_change()
    {
        var random = new Random(5);
        var figure = AddSquare(default, Red, size: .7f);
        var air = AddSquare(default, Color.White, size: 5);
        air.Material.SetInt("_ColorMask", 0);
        air.Material.SetInt("_ZWrite", 0);
        camera.Enabled = true;
        Texture2D under = new(64, 64, linear: true), over = new(64, 64, linear: true);
        under.SetPixels([.. Enumerable.Repeat(0xFF808080, 64 * 64)]);
        under.Apply();
        try
        {
            for (int i = 0; i < 400; i++)
            {
                figure.Transform.Position = new(random.NextSingle() * 2 - 1, random.NextSingle() * 2 - 1, 0);
                // While the invisible square is on, it covers the whole picture; without it only
                // the small figure is left, so the drawn area shrinks and grows.
                air.Enabled = i % 100 < 60;
                Drawing.FramesAtRest = random.Next(5) == 0 ? 1 : 2;
                Drawing.Savings.RenderScale = i / 10 % 2 == 0 ? 1 : .7f;
                Drawing.DrawFrame();
                Drawing.Present(under, over, default(Rect));
                var shown = ReadWindow();
                // Presenting again without a rectangle gives the measure: the window must already
                // have looked the same after the sparing call.
                Drawing.Present(under, over);
                Assert.Equal(ReadWindow(), shown);
            }
        }
        finally
        {
            Drawing.FramesAtRest = 1;
            Drawing.Savings.RenderScale = 1;
        }
    }

    /// <summary>
    /// The read is queued in Drawing's list, and Finish has to come before the return because the
    /// array is filled only when the list runs. Framebuffer 0 is the window itself. Rows come from
    /// the bottom up with red in the lowest byte, as in the textures' pixels.
    /// </summary>
    static unsafe uint[] ReadWindow()
    {
        var shown = new uint[64 * 64];
        Drawing.List.Add(gl =>
        {
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
            fixed (uint* p = shown)
                gl.ReadPixels(0, 0, 64, 64, PixelFormat.Rgba, PixelType.UnsignedByte, p);
        });
        Drawing.Finish();
        return shown;
    }

    /// <summary>
    /// The canvas puts red on the lower left quarter and green on the lower right. The single grey
    /// texel below fills the rest, and the blue texel above must hide the green, so three points
    /// prove the order of all layers.
    /// </summary>
    [Fact]
    public void The_window_shows_the_phone_app_under_and_over_the_canvases()
    {
        var canvas = new TestCanvas();
        for (int i = 0; i < 2; i++)
        {
            float x = i * 32;
            foreach (var p in new Vector3[] { new(x, 0, 0), new(x, 32, 0), new(x + 32, 32, 0), new(x + 32, 0, 0) })
                canvas.Geometry.Vertices.Add(new() { Position = p, Color = i == 0 ? 0xFF0000FF : 0xFF00FF00 });
            // Two triangles for each square; the second square's corners start at index 4, which
            // gives 12 indices for the draw.
            foreach (int n in new[] { 0, 1, 2, 0, 2, 3 })
                canvas.Geometry.Indices.Add(i * 4 + n);
        }
        canvas.Geometry.Draws.Add(new() { Material = new Material(Shader.Find("UI/Default")), Texture = Texture2D.White, Count = 12 });
        canvas.Geometry.Revision++;

        // Point filtering keeps the blue texel from fading into its transparent neighbours.
        Texture2D under = new(1, 1, linear: true), over = new(2, 2, linear: true) { Filter = TextureFilter.Point };
        under.SetPixels([0xFF808080]);
        under.Apply();
        // The top row comes first: this covers the lower right.
        over.SetPixels([0, 0, 0, 0xFFFF0000]);
        over.Apply();
        Drawing.Canvases.Add(canvas);
        try
        {
            Drawing.DrawFrame();
            var picture = Drawing.TakePicture(under, over);
            string Pixel(int x, int y) => Color.Unpack(picture.Pixels[y * picture.Width + x]).ToHex();
            Assert.Equal(RedHex, Pixel(16, 16));
            Assert.Equal(BlueHex, Pixel(48, 16));
            Assert.Equal("#808080FF", Pixel(16, 48));
        }
        finally
        {
            // The list of canvases is static, so this one would be drawn in later tests if it
            // stayed.
            Drawing.Canvases.Remove(canvas);
        }
    }
}
