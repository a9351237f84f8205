/*
 * Follows animation clips from their text form to the scene objects they drive, and through the
 * compact binary form and back. ClipText.Read builds a clip, Apply writes its values at a given
 * time below a given object, and ClipFile writes and reads the same data as bytes. Expected values
 * come from interpolating the keys by hand.
 */
using System.IO;
using System.Numerics;
using Xunit;
using static Engine.Tests.AnimationTestScene;

namespace Engine.Tests;

public class ClipTests
{
    readonly AnimationTestScene scene = new();

    [Fact]
    public void Text_reaches_transforms_switches_shapes_materials_and_members()
    {
        // Each key starts with its time, followed by its values and an optional mode. Rotation is
        // in degrees: 0 to 360 over 2 s gives 90 at 0.5 s, which would be lost if the keys became
        // quaternions first, as both ends are the same turn.
        var clip = ClipText.Read("""
            { "loop": false, "events": [[0.5, "Land", "soft"]], "tracks": {
                "arm": { "rotation": [[0, 0, 0, 0, "linear"], [2, 0, 0, 360]], "scale": [[0, 1, 1, 1], [2, 3, 3, 3]], "active": [[0, 1], [1, 0]] },
                "leg": { "material _Color": [[0, 0, 0, 0, 1, "linear"], [2, 1, 0, 0, 1]], "Light.Intensity": [[0, 2, "step"], [1, 4]], "Light.Color.g": [[0, 0.25]], "shape Smile": [[0, 0, "linear"], [2, 100]] } } }
            """);
        var light = scene.Leg.SceneObject.Add<Light>();
        var renderer = scene.Leg.SceneObject.Add<SkinnedRenderer>();
        renderer.Mesh = new Mesh(new MeshData { Shapes = { new() { Name = "Smile" } } });
        clip.Apply(scene.Root, 0.5f);
        Assert.Equal(90, scene.Arm.LocalEuler.Z, 1e-2f);
        Assert.True(scene.Arm.SceneObject.ActiveSelf);
        Assert.Equal((2, 0.25f), (light.Intensity, light.Color.G));
        Assert.Equal(0.25f, renderer.GetProperties().GetFloat("_Color"), 1e-4f);
        Assert.Equal(25, renderer.GetShapeWeight(0), 1e-3f);
        // At exactly 1 s the stepped intensity and the active switch already take the value of the
        // new key, and scale is midway between 1 and 3.
        clip.Apply(scene.Root, 1);
        Assert.Equal(2, scene.Arm.LocalScale.Y, 1e-3f);
        Assert.False(scene.Arm.SceneObject.ActiveSelf);
        Assert.Equal(4, light.Intensity);
    }

    [Fact]
    public void The_compact_file_holds_the_same_clip()
    {
        var clip = ClipText.Read("""{ "loop": true, "events": [[0.5, "Land"]], "tracks": { "leg": { "scale": [[0, 1, 1, 1], [2, 3, 3, 3]] } } }""");
        clip.Tracks.Add(new("arm", TrackKind.Rotation, "", 4, 2, [0, 0, 0, 1, 0, 0.6f, 0, 0.8f, 0, 1, 0, 0]));
        using var stream = new MemoryStream();
        ClipFile.Write(clip, stream);
        var read = ClipFile.Read(stream.ToArray());
        Assert.Equal((2f, true, "Land"), (read.Length, read.Loop, read.Events[0].Function));
        // Sampled between keys as well, with a tolerance, because the compact form need not return
        // identical floats.
        for (int i = 0; i < 2; i++)
            for (float t = 0; t <= 2; t += 0.3f)
                Assert.True((clip.Tracks[i].Evaluate(t) - read.Tracks[i].Evaluate(t)).Length() < 1e-3f);
        // Eight genuine bytes are followed by five that Write did not produce; the reader must
        // report bad data with exactly this exception type.
        Assert.Throws<InvalidDataException>(() => ClipFile.Read([.. stream.ToArray()[..8], 0, 255, 255, 255, 127]));
    }

    [Fact]
    public void A_shape_without_a_mesh_of_its_own_reaches_all_of_the_figure_also_later_ones()
    {
        scene.Root.Add<ShapeScope>();
        var clip = new AnimationClip(1, false, new ClipTrack("", TrackKind.Shape, "Blink|Blink_LOD1", 1, 1, [60]));
        // Applied once before the eye exists, so a lookup that remembered finding nothing would
        // fail the second Apply. The eye hangs under the leg, outside the arm the clip is applied
        // to, and is reached through the ShapeScope on the root.
        clip.Apply(scene.Arm.SceneObject, 0);
        var eye = new SceneObject("eye", scene.Leg).Add<SkinnedRenderer>();
        eye.Mesh = new Mesh(new MeshData { Shapes = { new() { Name = "Other" }, new() { Name = "Blink_LOD1" } } });
        clip.Apply(scene.Arm.SceneObject, 0);
        Assert.Equal((0, 60), (eye.GetShapeWeight(0), eye.GetShapeWeight(1)));
    }
}
