/*
 * Compares, in each fixed step, who overlaps a watched trigger now with who did in the step
 * before. Watch adds a collider when someone subscribes to its events; the static constructor, run
 * by the first such call, puts Step into the loop. Step refills Inside, and Tell raises the
 * differences.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Finds out in every fixed step what is inside the triggers that someone listens to. A box around each shape is what counts.</summary>
static class TriggerVolumes
{
    sealed class Volume
    {
        public Collider Collider;
        public List<Collider> Inside = [], Before = [];
    }

    static readonly List<Volume> watched = [];

    static TriggerVolumes() => Loop.Add(FramePhase.FixedStep, Step);

    public static void Watch(Collider collider)
    {
        if (watched.Exists(v => ReferenceEquals(v.Collider, collider)))
            return;
        watched.Add(new() { Collider = collider });
    }

    static void Step()
    {
        // Backwards, because RemoveAt moves later items down; a volume that a listener adds
        // meanwhile goes to the end and waits for the next step.
        for (int i = watched.Count - 1; i >= 0; i--)
        {
            var volume = watched[i];
            if (volume.Collider == null || !volume.Collider.HasListeners)
            {
                watched.RemoveAt(i);
                continue;
            }
            (volume.Inside, volume.Before) = (volume.Before, volume.Inside);
            volume.Inside.Clear();
            // A trigger that is off, no longer a trigger or scaled flat keeps Inside empty, so all
            // in Before are told as left. The others' boxes are brought into the trigger's own
            // space.
            if (volume.Collider.IsLive && volume.Collider.IsTrigger && Matrix4x4.Invert(volume.Collider.Transform.LocalToWorld, out var toVolume))
                foreach (var other in Collider.Live)
                    if (other != volume.Collider && other.LocalBounds.Transformed(other.Transform.LocalToWorld * toVolume).Overlaps(volume.Collider.LocalBounds))
                        volume.Inside.Add(other);
            Tell(volume);
        }
    }

    static void Tell(Volume volume)
    {
        // A listener may change anything; the lists stay as they are until the next step.
        foreach (var other in volume.Inside)
            if (!volume.Before.Contains(other))
                Guarded(volume.Collider.TellEntered, other);
        foreach (var other in volume.Before)
            if (!volume.Inside.Contains(other))
                Guarded(volume.Collider.TellLeft, other);
    }

    /// <summary>
    /// A listener's exception ends here, so the remaining colliders and volumes still get their
    /// turn.
    /// </summary>
    static void Guarded(Action<Collider> tell, Collider other)
    {
        try
        {
            tell(other);
        }
        catch (Exception e)
        {
            Log.Exception(e, "trigger");
        }
    }
}
