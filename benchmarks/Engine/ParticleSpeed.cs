/*
 * Measures one scene with Meter.Run before and after ten emitters are added, so that the
 * difference between the two lines is what the particles cost, and destroys the scene at the end.
 */
using System.Numerics;
using Engine;

namespace Benchmarks;

/// <summary>Ten fountains of fifty hearts, and the same picture without them.</summary>
static class ParticleSpeed
{
    public static void Run()
    {
        var root = new SceneObject("particles");
        var camera = new SceneObject("camera", root.Transform).Add<Camera>();
        camera.Transform.Position = new(0, 1, -8);
        Meter.Run("an empty picture");
        var sprite = new Texture2D(64, 64);
        System.Array.Fill(sprite.Pixels, 0xC0BCBCBC);
        sprite.Apply();
        var material = new Material(Shader.Find("Effects/VFX_particles_blend"));
        material.SetTexture("_MainTex", sprite);
        for (int i = 0; i < 10; i++)
        {
            var o = new SceneObject("fountain", root.Transform);
            o.Transform.Position = new((i % 5 - 2) * .7f, i / 5 * 1.4f - 1, 0);
            // A rate of 25 and a life of 2 make the 50 particles named below. Each emitter has its
            // own seed, and the values are set before Restart.
            var system = o.Add<ParticleSystem>();
            (system.Rate, system.Life, system.Seamless, system.Velocity, system.Spread, system.Seed) = (25, new(2), true, new(0, .5f, 0), .2f, i);
            system.Restart();
            o.Get<ParticleRenderer>().SharedMaterial = material;
        }
        Meter.Run("10 emitters with 50 particles each");
        EngineObject.DestroyNow(root);
    }
}
