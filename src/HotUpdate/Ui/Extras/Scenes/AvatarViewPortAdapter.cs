/*
 * Measures the boxes of a target and of a viewport, then scales the target and moves it to the
 * viewport's middle. Refresh does this two frames later in a routine, and a new call replaces one
 * that still waits; UpdateBounds does it at once. The callback runs only after a completed fit,
 * not when an object is missing or the target's box is flat.
 */
using System;
using System.Collections;
using System.Numerics;

/// <summary>Scales and moves an object so that it stands in the middle of a frame and fits it.</summary>
public class AvatarViewPortAdapter : Behaviour
{
    const int FramesUntilDressed = 2;

    public SceneObject target, viewport;

    /// <summary>How many times the frame's size it may have.</summary>
    public float minScale = 0.7f, maxScale = 1;

    /// <summary>Never further than that from the frame's middle.</summary>
    public float lockCenterDistance = 10;

    Routine co;

    /// <summary>Once the object has its clothes on.</summary>
    public void Refresh(Action completeHandle = null, bool isContainParticleRenderer = false)
    {
        StopRoutine(co);
        co = StartRoutine(Fit(completeHandle, isContainParticleRenderer));
    }

    IEnumerator Fit(Action completeHandle, bool withParticles)
    {
        for (int i = 0; i < FramesUntilDressed; i++)
            yield return null;
        UpdateBounds(withParticles, completeHandle);
    }

    public void UpdateBounds(bool isContainParticleRenderer = false, Action completeHandle = null)
    {
        if (target == null || viewport == null)
            return;
        // Measuring starts from scale one, otherwise the last fit's scale would go into the new
        // ratio.
        target.Transform.LocalScale = Vector3.One;
        var size = GetBounds(target, isContainParticleRenderer).Size;
        if (size.X == 0 || size.Y == 0)
            return;
        var frame = BoundsUtility.GetBounds(viewport, includeChildren: false);
        // The tighter side decides. With limits of 0.7 and 1, a target twice the frame's size is
        // scaled by 0.5, one of 0.35 by 2, and one of 0.8 stays as it is.
        float ratio = MathF.Max(size.X / frame.Size.X, size.Y / frame.Size.Y);
        target.Transform.LocalScale = new(ratio > maxScale ? maxScale / ratio : ratio < minScale ? minScale / ratio : 1);
        // The box is measured again because scaling about the object's own origin can shift its
        // middle.
        target.Transform.Position += frame.Center - GetBounds(target, isContainParticleRenderer).Center;
        // This is the distance of the object's origin, not of its box, which may lie elsewhere.
        var away = target.Transform.Position - frame.Center;
        if (away.Length() > lockCenterDistance)
            target.Transform.Position = frame.Center + Vector3.Normalize(away) * lockCenterDistance;
        completeHandle?.Invoke();
    }

    static Bounds GetBounds(SceneObject o, bool withParticles)
    {
        var box = BoundsUtility.GetBounds(o);
        if (withParticles)
            foreach (var renderer in o.GetAllInChildren<Renderer>())
                if (renderer is not (MeshRenderer or SkinnedRenderer) && renderer.Enabled)
                    box.Include(renderer.Bounds);
        return box;
    }
}
