/*
 * Works out where each particle is and how it looks from its age, without stepping it along. Place
 * fills instances and around together when isStale is set, and reading Instances or Around calls
 * it first. Whatever changes the particles or the time must set isStale, or the old moment is
 * shown again. Positions are in flight space, which ToWorld leads out of.
 */
using System;
using System.Numerics;

namespace Engine;

public sealed partial class ParticleSystem
{
    const float SwayPace = 4;

    [Runtime] ParticleInstance[] instances = [];
    [Runtime] Bounds around;
    [Runtime] bool isStale;

    /// <summary>Where they come from, in the world.</summary>
    Matrix4x4 Source
    {
        get
        {
            if (!Upright || Transform.Parent is not { } parent)
                return Transform.LocalToWorld;
            var turn = parent.Rotation;
            // Keeps the parent's turn about the vertical axis and drops its tilt. If hardly
            // anything is left, as after a half turn about a level axis, there is no heading to
            // normalize and none is used.
            turn = new(0, turn.Y, 0, turn.W);
            turn = turn.LengthSquared() < 1e-6f ? Quaternion.Identity : Quaternion.Normalize(turn);
            return Transform.LocalMatrix * Matrix4x4.CreateScale(parent.WorldScale) * Matrix4x4.CreateFromQuaternion(turn) * Matrix4x4.CreateTranslation(parent.Position);
        }
    }

    /// <summary>From the space in which they fly.</summary>
    internal Matrix4x4 ToWorld => InWorld ? Matrix4x4.Identity : Source;

    /// <summary>Around all of them, in the space in which they fly.</summary>
    internal Bounds Around
    {
        get
        {
            Place();
            return around;
        }
    }

    /// <summary>How they are now.</summary>
    internal ReadOnlySpan<ParticleInstance> Instances
    {
        get
        {
            Place();
            return instances.AsSpan(0, count);
        }
    }

    void Place()
    {
        if (!isStale)
            return;
        isStale = false;
        // Takes the length of particles, not count, so that it grows as seldom as that array does.
        if (instances.Length < count)
            instances = new ParticleInstance[particles.Length];
        // Gravity is given in world directions; a space that turns with the emitter needs it
        // turned back.
        var gravity = InWorld || Upright || Gravity == default ? Gravity : Transform.ToLocalDirection(Gravity);
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        for (int i = 0; i < count; i++)
        {
            ref readonly var p = ref particles[i];
            float age = (float)(time - p.Birth), part = p.PartAt(age);
            // Air takes speed away, so that way and fall both end in a steady pace.
            float drift = age, fall = age * age / 2, left = 1;
            // With Drag 2 at age 1, left is .14, drift .43 and fall .28, instead of 1, 1 and .5.
            // Zero is kept out because it would divide.
            if (Drag > 0)
            {
                left = MathF.Exp(-Drag * age);
                drift = (1 - left) / Drag;
                fall = (age - drift) / Drag;
            }
            var place = p.Place + p.Velocity * drift + gravity * fall;
            place.X += SwayAt(p.Phase + age * SwayPace);
            float size = p.Size * SizeAt(part);
            var color = ColorOverLife.Evaluate(part).ToLinear() * p.Color;
            // The axis for Way is the speed at this age, the derivative of the place above without
            // its sway.
            instances[i] = new()
            {
                Place = place,
                Size = size,
                Axis = Facing == ParticleFacing.Way ? p.Velocity * left + gravity * drift : p.Axis,
                Angle = p.Angle + p.Turn * age,
                Color = color,
            };
            (low, high) = (Vector3.Min(low, place - new Vector3(size)), Vector3.Max(high, place + new Vector3(size)));
        }
        // Without particles low and high are still inside out, so an empty box is given.
        around = count == 0 ? default : Bounds.Between(low, high);
    }

    float SwayAt(float phase) => MathF.Sin(phase) * Sway;

    float SizeAt(float part)
    {
        // No sizes mean unchanged, a single one holds for the whole life.
        if (SizeOverLife.Length < 2)
            return SizeOverLife.Length == 0 ? 1 : SizeOverLife[0];
        float at = part * (SizeOverLife.Length - 1);
        // With three sizes, part .6 gives at 1.2: a fifth of the way from the second to the third.
        // At part 1 the clamp keeps i + 1 inside the array and the blend reaches the last size.
        int i = Math.Clamp((int)at, 0, SizeOverLife.Length - 2);
        return float.Lerp(SizeOverLife[i], SizeOverLife[i + 1], at - i);
    }
}
