/*
 * Gives animation tests a root with two bones, and makes clips and masks whose effect can be read
 * from one number per bone. Clips move bones along X only, so Places shows the whole outcome.
 */
using System.Numerics;

namespace Engine.Tests;

/// <summary>A figure with two bones, and clips that put them somewhere.</summary>
sealed class AnimationTestScene
{
    public readonly SceneObject Root;
    public readonly Transform Arm, Leg;

    public AnimationTestScene()
    {
        MainThread.Adopt();
        // The active scene is shared, so objects left by earlier tests are destroyed first.
        // DestroyNow takes effect at once, which lets the loop end.
        while (Scene.Active.Roots.Count > 0)
            EngineObject.DestroyNow(Scene.Active.Roots[^1]);
        Root = new SceneObject("figure");
        Arm = new SceneObject("arm", Root.Transform).Transform;
        Leg = new SceneObject("leg", Root.Transform).Transform;
        // The bones start at -1, so a bone no clip has touched differs from one put at 0.
        Arm.LocalPosition = Leg.LocalPosition = new(-1, 0, 0);
    }

    public (float, float) Places => (Arm.LocalPosition.X, Leg.LocalPosition.X);

    /// <summary>Both bones stand at x, or move there from 0 over the length.</summary>
    public static AnimationClip At(float x, bool moving = false, float length = 1, bool loop = false, string only = null)
    {
        var clip = new AnimationClip(length, loop) { Name = "at " + x };
        // Each key is three floats, at 1 / length keys a second. A moving clip to 8 over 2 seconds
        // has keys at 0 and 2 seconds and stands at 4 after one.
        foreach (var bone in new[] { "arm", "leg" })
            if (only == null || only == bone)
                clip.Tracks.Add(new(bone, TrackKind.Position, "", 3, 1 / length, moving ? [0, 0, 0, x, 0, 0] : [x, 0, 0]));
        return clip;
    }

    public static BodyMask Mask(bool arm, bool leg)
    {
        var mask = new BodyMask();
        mask.Add("arm", arm);
        mask.Add("leg", leg);
        return mask;
    }
}
