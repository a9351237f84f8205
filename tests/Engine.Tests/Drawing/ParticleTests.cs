/*
 * Checks particle systems by the places, counts and clock they show after known spans of time, and
 * by what they cost to draw. xUnit makes a new instance for each test, so each has its own root,
 * and Dispose destroys that root together with the systems Add hung below it. Time moves in two
 * ways: Simulate steps one system directly, while Frames runs the engine's loop, which the test of
 * playing and stopping needs.
 */
using System;
using System.Linq;
using System.Numerics;
using Xunit;

namespace Engine.Tests;

public sealed class ParticleTests : IClassFixture<HiddenWindow>, IDisposable
{
    readonly SceneObject root = new("stage");

    public void Dispose() => EngineObject.DestroyNow(root);

    ParticleSystem Add(Action<ParticleSystem> set = null)
    {
        var o = new SceneObject("particles", root.Transform);
        // The object sleeps while `set` runs, so that the system starts with its settings in place
        // and not with its defaults.
        o.SetActive(false);
        var system = o.Add<ParticleSystem>();
        set?.Invoke(system);
        o.SetActive(true);
        o.Get<ParticleRenderer>().SharedMaterial = new(Shader.Find("Effects/VFX_particles_blend"));
        return system;
    }

    static void Frames(int count)
    {
        // Each frame is a quarter of a second, so four make one second.
        for (int i = 0; i < count; i++)
            Loop.Frame(.25);
    }

    static ParticleInstance[] Look(ParticleSystem system, float time)
    {
        system.Simulate(time, true);
        return system.Instances.ToArray();
    }

    [Fact]
    public void A_moment_looks_the_same_however_it_was_reached()
    {
        var system = Add(s =>
        {
            (s.Rate, s.Drag, s.Gravity, s.Spread) = (20, .5f, new(0, -1, 0), .4f);
            s.Bursts = [new(0, 3), new(.5f, 4)];
        });
        var at = Look(system, 5.5f);
        Assert.InRange(at.Length, 20, 50);
        system.Simulate(0, true);
        // The steps add up to 5.5, and as binary fractions they do so without rounding, so the
        // results can be compared exactly.
        foreach (float step in new[] { .25f, 2, .125f, .125f, 3 })
            system.Simulate(step, false);
        Assert.Equal(at, system.Instances.ToArray());
        // Going past the moment and back shows that the picture follows from the time alone, not
        // from the steps before it.
        system.Time = 9;
        system.Time = 5.5f;
        Assert.Equal(at, system.Instances.ToArray());
    }

    [Fact]
    public void A_seamless_loop_ends_as_it_began()
    {
        var system = Add(s => (s.Seamless, s.Rate, s.Bursts) = (true, 7, [new(1.5f, 5)]));
        var start = Look(system, 0);
        Assert.NotEmpty(start);
        Assert.Equal(start.Select(p => p.Place), Look(system, system.Duration).Select(p => p.Place));
    }

    [Fact]
    public void It_plays_stops_and_begins_again()
    {
        var system = Add(s => (s.Loop, s.Duration, s.Life, s.Rate) = (false, 1, new(.5f), 10));
        Frames(2);
        int flying = system.Instances.Length;
        // Two frames are .5 s, which at a rate of 10 makes about five particles.
        Assert.True(flying > 3);

        system.Pause();
        Frames(1);
        Assert.Equal(.5f, system.Time);
        system.Play();
        system.Stop();
        Frames(1);
        // A quarter of a second after Stop, the older ones have outlived their .5 s and no new
        // ones came, so some are left but fewer than before.
        Assert.InRange(system.Instances.Length, 1, flying - 1);
        Frames(1);
        Assert.False(system.IsPlaying);

        system.SceneObject.SetActive(false);
        system.SceneObject.SetActive(true);
        Frames(1);
        Assert.Equal(.25f, system.Time);
        // With the frame before, this makes 2 s, beyond the duration of 1 and the last particle's
        // life of .5.
        Frames(7);
        Assert.False(system.IsPlaying);
        system.Play();
        Assert.True(system.IsPlaying);
    }

    [Fact]
    public void A_rate_that_is_switched_on_late_owes_nothing()
    {
        var system = Add(s => (s.Rate, s.Duration, s.Life) = (0, 100, new(50)));
        system.Simulate(30, false);
        system.Rate = 10;
        system.Simulate(1, false);
        // One second at a rate of 10 gives about 10. Charging the 30 s before it at the new rate
        // would give over 300.
        Assert.InRange(system.Instances.Length, 9, 11);
    }

    [Fact]
    public void They_fall_down_and_stay_behind_or_come_along()
    {
        void Falling(ParticleSystem s) => (s.Rate, s.Loop, s.Bursts, s.Life, s.Gravity) = (0, false, [new(0, 1)], new(9), new(0, -1, 0));
        Vector3 Place(ParticleSystem s) => Vector3.Transform(s.Instances[0].Place, s.ToWorld);

        var along = Add(Falling);
        var behind = Add(s => { Falling(s); s.InWorld = true; });
        var upright = Add(s => { Falling(s); s.Upright = true; });
        // Turned with the root, this offset would point to -X and the particle would end at X = 4.
        // Upright leaves it unturned: 0 + 1 - 2 = -1 in height, at X = 5.
        upright.Transform.LocalPosition = new(0, 1, 0);
        root.Transform.Place(new(5, 0, 0), Angles.ToRotation(0, 0, 90));
        foreach (var system in new[] { along, behind, upright })
            system.Simulate(2, false);
        // Two seconds under a gravity of 1 are a fall of ½ · 1 · 2² = 2, straight down in the
        // world although the root is turned by 90 degrees.
        Assert.True(Vector3.Distance(new(5, -2, 0), Place(along)) < 1e-4f, "along " + Place(along));
        Assert.True(Vector3.Distance(new(0, -2, 0), Place(behind)) < 1e-4f, "behind " + Place(behind));
        Assert.True(Vector3.Distance(new(5, -1, 0), Place(upright)) < 1e-4f, "upright " + Place(upright));
    }

    [Fact]
    public void Those_that_come_to_a_place_go_another_way_from_there()
    {
        var system = Add(s =>
        {
            (s.Rate, s.Loop, s.Bursts, s.Life, s.Velocity) = (0, false, [new(0, 1)], new(4), new(1, 0, 0));
            (s.Sway, s.Turn, s.SizeOverLife) = (.3f, new(90), [0, 1]);
        });
        var place = new SceneObject("place", root.Transform).Add<BoxCollider>();
        place.Transform.Position = new(3, 0, 0);
        system.Simulate(2, true);
        system.Divert(place, new(0, 0, 9), 15);
        system.Simulate(1, false);
        var before = system.Instances[0];
        system.Divert(place, new(0, 0, -.5f), 15);
        var there = system.Instances[0];
        // Nobody sees the moment itself.
        Assert.True(Vector3.Distance(before.Place, there.Place) < 1e-5f);
        Assert.Equal((before.Size, before.Angle), (there.Size, there.Angle));
        system.Simulate(4, false);
        // Four seconds at -.5 give -2, so nothing of the first call's 9 remains. The particle's
        // own life of 4 is over by now; the 15 given to Divert keeps it.
        Assert.Equal(-2, system.Instances[0].Place.Z, 4);
        // That is 16 s since it was diverted, more than the 15 it was given.
        system.Simulate(12, false);
        Assert.Equal(0, system.Instances.Length);
    }

    [Fact]
    public void Each_is_one_draw_and_makes_no_garbage()
    {
        var camera = new SceneObject("camera", root.Transform).Add<Camera>();
        camera.Transform.Position = new(0, 0, -5);
        var (draws, garbage) = Measure();
        for (int i = 0; i < 10; i++)
            Add(s => (s.Seamless, s.Rate, s.Life) = (true, 25, new(2)));
        var (drawsWith, garbageWith) = Measure();
        Assert.Equal(draws + 10, drawsWith);
        Assert.InRange(garbageWith - garbage, -1000, 100);

        static (int Draws, long Garbage) Measure()
        {
            // On a busy computer some frames pay for others' late work.
            long least = long.MaxValue;
            for (int i = 0; i < 120; i++)
            {
                long before = GC.GetAllocatedBytesForCurrentThread();
                Loop.Frame(.03);
                // A frame that isn't drawn counts nothing.
                Drawing.Finish();
                // The first 60 frames are left out, as they may still fill buffers and compile
                // code.
                if (i >= 60)
                    least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
            }
            return (Drawing.DrawCount, least);
        }
    }
}
