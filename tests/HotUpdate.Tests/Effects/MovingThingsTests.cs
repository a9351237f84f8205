/*
 * Runs fans, glass, gusts and lamps through simulated frames and checks that what they cost or
 * change ends with them. Several tests read static counters or settings, so they compare against
 * an earlier reading or put the old value back.
 */
using System;
using System.Linq;
using System.Numerics;

namespace HotUpdate.Tests.Effects;

/// <summary>What moves by itself, and stops when it should.</summary>
public class MovingThingsTests : FeatureTest, Xunit.IClassFixture<HiddenWindow>
{
    /// <summary>
    /// Runs the frames first and reads the angle afterwards. Two calls in one assertion therefore
    /// give two moments, the second later by its own frame count.
    /// </summary>
    static float Turn(FanRot fan, int frames)
    {
        Frame(frames);
        return fan.Transform.LocalEuler.Z;
    }

    [Fact]
    public void A_fan_speeds_up_runs_down_and_stands_still()
    {
        var fan = new SceneObject("fan", new SceneObject("stand").Transform).Add<FanRot>();
        Frame(90);
        Assert.True(fan.IsTurning);
        fan.onOff = false;
        // Twenty frames after switching off the fan still runs down; after 110 it must stand, and
        // five more frames must not change its angle.
        Frame(20);
        Assert.True(fan.IsTurning);
        Frame(90);
        Assert.Equal(Turn(fan, 1), Turn(fan, 5));
        Assert.False(fan.IsTurning);
    }

    /// <summary>A room of them costs nothing when nobody has switched them on.</summary>
    [Fact]
    public void Ten_things_that_stand_are_drawn_once()
    {
        var camera = new SceneObject("camera") { Tag = "MainCamera" }.Add<Camera>();
        (camera.Orthographic, camera.OrthographicSize, camera.Near, camera.Far) = (true, 5, -20, 20);
        var fans = Enumerable.Range(0, 10).Select(i =>
        {
            var blades = new SceneObject("blades", new SceneObject("stand").Transform);
            blades.Transform.Parent.Position = new(i - 5, 0, 0);
            var drawn = blades.Add<MeshRenderer>();
            (drawn.Mesh, drawn.SharedMaterial) = (Primitives.RoundedBox(new(.8f, .2f, .1f), .02f), new(Shader.Find("Lit")));
            return blades.Add<FanRot>();
        }).ToArray();
        // Draws 20 frames and returns how many of them were counted as repeats of an earlier
        // picture. The counter is static and keeps growing, hence the difference.
        int Repeated()
        {
            int before = Drawing.RepeatedCount;
            for (int i = 0; i < 20; i++)
            {
                Frame();
                Drawing.DrawFrame();
                Drawing.Finish();
            }
            return Drawing.RepeatedCount - before;
        }

        // The fans turn without being switched on, so no frame may be a repeat here.
        Frame(30);
        Assert.Equal(0, Repeated());
        Array.ForEach(fans, f => f.onOff = false);
        Frame(120);
        // Once the fans stand, up to two of the 20 frames may still be drawn anew.
        Assert.InRange(Repeated(), 18, 20);
    }

    [Fact]
    public void There_is_a_copy_of_the_picture_only_while_glass_is_in_sight()
    {
        var camera = new SceneObject("camera").Add<Camera>();
        (camera.Orthographic, camera.OrthographicSize) = (true, 5);
        SceneObject Glass()
        {
            var glass = new SceneObject("glass");
            glass.Transform.Position = new(0, 0, 5);
            var drawn = glass.Add<MeshRenderer>();
            (drawn.Mesh, drawn.SharedMaterial) = (Primitives.Quad(), new(Shader.Find("Lit")));
            glass.Add<OpaqueTexCounter>();
            return glass;
        }

        var (one, two) = (Glass(), Glass());
        int Seen()
        {
            // Gives the counter two frames to follow a move or a switch before it is read.
            Frame(2);
            return RendererGlobalControllerFeature.requireOpaqueTextureObjCounter;
        }

        Assert.Equal(2, Seen());
        // The camera sees 5 units up and down, so x = 60 is far outside its view. The glass is
        // still active, which shows that being in sight is what counts.
        one.Transform.Position = new(60, 0, 5);
        Assert.Equal(1, Seen());
        two.SetActive(false);
        Assert.Equal(0, Seen());
        one.Transform.Position = new(0, 0, 5);
        Assert.Equal(1, Seen());
    }

    /// <summary>
    /// The cases trace one gust: it rises from 0 to 1 at .5 and is back at .5 by .75. It returns
    /// after 8, so 8.5 gives the same strength as .5.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(.25f, .5f)]
    [InlineData(.5f, 1)]
    [InlineData(.75f, .5f)]
    [InlineData(4, 0)]
    [InlineData(8.5f, 1)]
    public void A_gust_comes_once_in_its_time(float time, float strength) => Assert.Equal(strength, Swaying.Gust(time, 8, .5f, .5f), .001f);

    [Fact]
    public void Lamps_go_with_the_last_scene_that_wanted_them()
    {
        int before = Drawing.AdditionalLights;
        // Starts from a known 0, because the setting is static; the finally block gives later
        // tests the old value back.
        Drawing.AdditionalLights = 0;
        try
        {
            var (one, two) = (new SceneObject("one"), new SceneObject("two"));
            one.Add<SetAddiLights>();
            two.Add<SetAddiLights>();
            one.SetActive(false);
            // The second scene object still wants the lamps, so the 4 stays until that one is
            // switched off too.
            Assert.Equal(4, Drawing.AdditionalLights);
            two.SetActive(false);
            Assert.Equal(0, Drawing.AdditionalLights);
        }
        finally
        {
            Drawing.AdditionalLights = before;
        }
    }
}
