/*
 * Bears particles and removes those whose life is over. Begin resets the clock and Advance moves
 * it; both then call Bear, which works through all births due by now in order of time. Each birth
 * draws its values from its seed and running number, so the result doesn't hang on the size of the
 * steps. Both mark the placed instances stale.
 */
using System;
using System.Numerics;

namespace Engine;

public sealed partial class ParticleSystem
{
    [Runtime] Particle[] particles = new Particle[16];
    [Runtime] int count, born, nextBurst;

    /// <summary>When this turn began, and when the next of the even stream is due.</summary>
    [Runtime] double turn, due;

    void Begin()
    {
        count = born = nextBurst = 0;
        // Whole turns, so that the first visible one is like all others.
        turn = due = Seamless ? -Math.Ceiling(Life.Y / Duration) * Duration : 0;
        time = 0;
        ended = false;
        isStale = true;
        Bear();
    }

    void Advance(double seconds)
    {
        time += seconds;
        isStale = true;
        int kept = 0;
        // Moves the living forward within the array, keeping their order.
        for (int i = 0; i < count; i++)
            if (time - particles[i].Birth < particles[i].Life)
                particles[kept++] = particles[i];
        count = kept;
        Bear();
    }

    /// <summary>All that is due by now, in the order of time whatever the steps.</summary>
    void Bear()
    {
        while (!ended)
        {
            // The least length makes each turn advance the time, so the loop ends.
            double end = turn + MathF.Max(Duration, .01f);
            double single = Rate > 0 ? due : double.PositiveInfinity;
            double together = nextBurst < Bursts.Length ? turn + Bursts[nextBurst].Time : double.PositiveInfinity;
            double next = Math.Min(Math.Min(single, together), end);
            if (next > time)
                break;
            // The end is tested first, so a burst timed at or after it isn't born in that turn.
            if (next == end)
            {
                ended = !Loop;
                turn = due = end;
                nextBurst = 0;
                // Numbering from 0 again gives each turn the same particles as the last.
                if (Seamless)
                    born = 0;
            }
            else if (next == together)
            {
                for (int i = Bursts[nextBurst++].Count; i > 0; i--)
                    Bear(next);
            }
            else
            {
                Bear(next);
                due += 1 / (double)Rate;
            }
        }
        // A rate that is switched on later owes nothing.
        if (Rate <= 0)
            due = Math.Max(due, time);
    }

    void Bear(double birth)
    {
        // Counts even those that are dead on arrival after a long step, or later ones would get
        // other random numbers. The order of draws below matters too: moving one changes the looks
        // of all particles.
        var chance = new ParticleChance(Seed, born++);
        float life = chance.Between(Life);
        if (time - birth >= life)
            return;
        var way = chance.Direction();
        // The cube root fills the ball evenly instead of crowding its middle; the tiny addition
        // keeps the ring from normalizing a zero vector.
        var place = Shape switch
        {
            ParticleShape.Ball => way * MathF.Cbrt(chance.Next()),
            ParticleShape.Ring => Vector3.Normalize(new(way.X, 0, way.Z + 1e-6f)),
            _ => chance.InBox(),
        } * Area / 2;
        // Outward means away from the middle; a particle born right there keeps its random
        // direction.
        if (place.LengthSquared() > 1e-8f)
            way = Vector3.Normalize(place);
        var velocity = Velocity + chance.InBox() * Spread + way * chance.Between(Outward);
        // Fixed in the world at birth, so later moves of the emitter leave it behind.
        if (InWorld)
        {
            var from = Source;
            velocity = Vector3.TransformNormal(velocity, from);
            place = Vector3.Transform(place, from);
        }
        if (count == particles.Length)
            Array.Resize(ref particles, count * 2);
        particles[count++] = new()
        {
            Birth = birth,
            Life = life,
            Size = chance.Between(Size),
            Angle = chance.Between(Angle) * Angles.ToRadians,
            Turn = chance.Between(Turn) * Angles.ToRadians,
            Phase = chance.Next() * MathF.Tau,
            Place = place,
            Velocity = velocity,
            Axis = chance.Direction(),
            Color = Colors.Evaluate(chance.Next()).ToLinear(),
        };
    }
}
