using System;
using System.Collections.Generic;
using System.Numerics;

/// <summary>Long round things that fall in a plane, lean on each other and come to rest. Colliders only stop rays, so they need this.</summary>
public class LullenPile
{
    const int Rounds = 10;
    const float Air = 0.96f, Grip = 0.3f, Still = 0.05f, Steepest = 60, Back = 59;

    readonly List<Body> bodies = [];

    /// <summary>How strongly they fall; how far the box reaches to either side; its floor in the middle, and how much that falls towards the sides.</summary>
    public float Force, Width, Floor, Slope;

    /// <summary>Two points that keep their distance. Both are known where they were a step ago: that is their speed.</summary>
    public class Body
    {
        internal Vector2 a, b, lastA, lastB;
        internal float half, radius;
        internal bool isTouched;

        public Vector2 Position => (a + b) / 2;

        /// <summary>In degrees, from the horizontal.</summary>
        public float Angle => MathF.Atan2(b.Y - a.Y, b.X - a.X) * 180 / MathF.PI;
        public Vector2 Velocity { get; internal set; }

        /// <summary>While it grows it doesn't fall.</summary>
        public bool IsGrowing;

        /// <param name="length">From end to end, the round parts included.</param>
        public void SetSize(float length, float radius) => (half, this.radius) = (MathF.Max(length / 2 - radius, 0.01f), radius);

        internal void Turn(float degrees)
        {
            var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
            var (middle, arm) = (Position, new Vector2(cos, sin) * half);
            (a, b) = (middle - arm, middle + arm);
        }
    }

    /// <param name="velocity">Units a second.</param>
    public void Add(Body body, Vector2 position, Vector2 velocity)
    {
        body.a = position - new Vector2(body.half, 0);
        body.b = position + new Vector2(body.half, 0);
        Push(body, velocity);
        bodies.Add(body);
    }

    public static void Push(Body body, Vector2 velocity)
    {
        body.Velocity = velocity;
        (body.lastA, body.lastB) = (body.a - velocity * Time.FixedDelta, body.b - velocity * Time.FixedDelta);
    }

    /// <summary>What lay on it falls.</summary>
    public void Remove(Body body)
    {
        bodies.Remove(body);
        foreach (var other in bodies)
            Push(other, new(0, -2 * Still));
    }

    public void Step(float seconds)
    {
        foreach (var body in bodies)
        {
            var fall = body.IsGrowing || body.Velocity.Length() < Still ? default : new Vector2(0, -Force * seconds * seconds);
            (body.a, body.lastA) = (body.a + (body.a - body.lastA) * Air + fall, body.a);
            (body.b, body.lastB) = (body.b + (body.b - body.lastB) * Air + fall, body.b);
            body.isTouched = false;
        }
        for (int round = 0; round < Rounds; round++)
        {
            for (int i = 0; i < bodies.Count; i++)
                for (int k = 0; k < i; k++)
                    Part(bodies[i], bodies[k]);
            foreach (var body in bodies)
            {
                Stretch(body);
                Keep(ref body.a, body);
                Keep(ref body.b, body);
            }
        }
        foreach (var body in bodies)
        {
            Stretch(body);
            if (MathF.Abs(body.Angle) > Steepest)
                body.Turn(body.Angle > 0 ? Back : -Back);
            // What touches something loses its speed soon.
            if (body.isTouched)
                (body.lastA, body.lastB) = (Vector2.Lerp(body.lastA, body.a, Grip), Vector2.Lerp(body.lastB, body.b, Grip));
            body.Velocity = (body.a - body.lastA + body.b - body.lastB) / 2 / seconds;
        }
    }

    static void Stretch(Body body)
    {
        var (middle, along) = (body.Position, body.b - body.a);
        var arm = along.LengthSquared() < 1e-8f ? new Vector2(body.half, 0) : Vector2.Normalize(along) * body.half;
        (body.a, body.b) = (middle - arm, middle + arm);
    }

    void Keep(ref Vector2 end, Body body)
    {
        float free = MathF.Max(Width - body.radius, 0);
        end.X = Math.Clamp(end.X, -free, free);
        float floor = Floor - Slope * MathF.Abs(end.X) + body.radius;
        if (end.Y >= floor)
            return;
        end.Y = floor;
        body.isTouched = true;
    }

    /// <summary>Two bars come closest at one of their four ends.</summary>
    static void Part(Body one, Body other)
    {
        float apart = one.radius + other.radius;
        bool isTouched = Push(ref one.a, other, apart) | Push(ref one.b, other, apart) | Push(ref other.a, one, apart) | Push(ref other.b, one, apart);
        one.isTouched |= isTouched;
        other.isTouched |= isTouched;
    }

    static bool Push(ref Vector2 end, Body bar, float apart)
    {
        var along = bar.b - bar.a;
        float at = Math.Clamp(Vector2.Dot(end - bar.a, along) / MathF.Max(along.LengthSquared(), 1e-8f), 0, 1);
        var away = end - (bar.a + along * at);
        float distance = away.Length();
        if (distance >= apart)
            return false;
        away = distance < 1e-5f ? Vector2.UnitY : away / distance;
        float share = (apart - distance) / (1 + (1 - at) * (1 - at) + at * at);
        end += away * share;
        bar.a -= away * (share * (1 - at));
        bar.b -= away * (share * at);
        return true;
    }
}
