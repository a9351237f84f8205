/*
 * Renders a small square through a camera with post-processing and reads single pixels back to
 * check glow, grading, screen copies and outlines. The constructor builds the stage anew for each
 * test: a camera with its own texture, a volume that holds the profile, and a white square, all at
 * the origin. A test changes the profile, the material or a switch and then calls At, which
 * renders again each time, so changes show in the next reading.
 */
using System;
using System.Numerics;
using Xunit;

namespace Engine.Tests;

public sealed class PostTests : IClassFixture<HiddenWindow>, IDisposable
{
    const int Layer = 29, Size = 64;

    readonly SceneObject root = new("stage");
    readonly Camera camera;
    readonly PostProfile profile = new();
    readonly MeshRenderer square;

    public PostTests()
    {
        // These switches are static and one test turns Bloom off, so each test sets them first.
        PostEffects.Enabled = PostEffects.Bloom = PostEffects.Tone = true;
        camera = Add<Camera>(default);
        camera.Enabled = false;
        camera.Orthographic = true;
        camera.OrthographicSize = 2;
        // The camera stands at the same depth as the square, which a near plane in front of it
        // would cut off.
        camera.Near = -10;
        camera.CullingMask = 1 << Layer;
        camera.Target = new(Size, Size);
        Add<PostVolume>(default).Profile = profile;
        square = Add<MeshRenderer>(default);
        square.Mesh = Primitives.Quad(1);
        square.SharedMaterial = new Material(Shader.Find("Unlit"));
    }

    public void Dispose()
    {
        EngineObject.DestroyNow(camera.Target);
        EngineObject.DestroyNow(root);
    }

    T Add<T>(Vector3 position) where T : Component
    {
        var o = new SceneObject(typeof(T).Name, root.Transform) { Layer = Layer };
        o.Transform.Position = position;
        return o.Add<T>();
    }

    /// <summary>The picture is 4 units wide and high. Colours have their alpha in them.</summary>
    Color At(float x, float y)
    {
        camera.Render();
        // 64 pixels for 4 units are 16 a unit. At(0.7f, 0) reads column 43 of row 32, just beside
        // the square, which ends at column 40.
        return Color.Unpack(camera.Target.ReadPixels()[(int)((y + 2) / 4 * Size) * Size + (int)((x + 2) / 4 * Size)]);
    }

    [Fact]
    public void Bright_things_glow_into_what_is_transparent_and_only_while_it_is_on()
    {
        Assert.Equal(default, At(0.7f, 0));
        profile.Bloom = 1;
        var beside = At(0.7f, 0);
        // The glow adds colour but leaves alpha at 0.
        Assert.True(beside.R > 0.1f && beside.A == 0, beside.ToHex());
        PostEffects.Bloom = false;
        Assert.Equal(default, At(0.7f, 0));
        PostEffects.Bloom = true;
        camera.PostProcessing = false;
        Assert.Equal(default, At(0.7f, 0));
        camera.PostProcessing = true;
        square.SharedMaterial.SetColor("_BaseColor", new(0.5f, 0.5f, 0.5f));
        Assert.True(At(0.7f, 0).R < 0.02f);
    }

    [Fact]
    public void Colours_are_graded()
    {
        square.SharedMaterial.SetColor("_BaseColor", new(0.8f, 0.3f, 0.3f));
        profile.Saturation = -100;
        var grey = At(0, 0);
        Assert.InRange(grey.R - grey.G, -0.01f, 0.01f);
        profile.Saturation = 0;
        profile.HueShift = 120;
        var turned = At(0, 0);
        // A turn by 120 degrees moves red to green, so the 0.8 is now in G.
        Assert.True(turned.G > 0.7f && turned.R < 0.4f, turned.ToHex());
        profile.HueShift = 0;
        profile.Exposure = -1;
        // One stop down halves the light, not the stored number: 0.8 is about 0.60 in linear
        // light, half of that is 0.30, and this is stored as about 0.59.
        Assert.InRange(At(0, 0).R, 0.55f, 0.62f);
        profile.Exposure = 0;
        profile.Vignette = 1;
        Assert.InRange(At(0, 0).R, 0.77f, 0.81f);
        // The corner lies outside the square, so its alpha comes from the vignette.
        Assert.True(At(1.9f, 1.9f).A > 0.9f);
    }

    [Fact]
    public void Passes_copy_the_picture_blurred_and_leave_it_as_it_is()
    {
        var before = At(0.6f, 0);
        var copy = new Copies();
        RenderPass.Add(copy);
        Assert.Equal(before, At(0.6f, 0));
        RenderPass.Remove(copy);
        var blurred = (RenderTexture)ShaderGlobals.GetTexture("_Copied");
        Assert.Equal((32, 32), (blurred.Width, blurred.Height));
        // Column 20 of 32 begins at x = 0.5, where the square ends. Without the blur its alpha
        // would be 0.
        Assert.InRange(Color.Unpack(blurred.ReadPixels()[16 * 32 + 20]).A, 0.05f, 0.95f);
    }

    sealed class Copies() : ScreenCopy("_Copied", 2, 3)
    {
        public override bool Wants(Camera camera) => true;
    }

    [Fact]
    public void An_outline_shows_around_its_renderer()
    {
        square.Mesh = Primitives.Sphere();
        var outline = new Material(Shader.Find("Outline"));
        outline.SetColor("_OutlineColor", new(0, 1, 0));
        outline.SetFloat("_Outline", 0.25f);
        square.SharedMaterials = [square.SharedMaterial, outline];
        Assert.Equal(new(1, 1, 1), At(0, 0));
        // The outline reaches past the sphere's edge as far as 0.6 but not to 0.9.
        Assert.Equal(new(0, 1, 0), At(0.6f, 0));
        Assert.Equal(default, At(0.9f, 0));
    }
}
