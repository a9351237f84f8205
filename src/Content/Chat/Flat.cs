/*
 * Shapes as signed distances: below zero inside, zero on the surface, above zero outside. Disc,
 * Coin and Move return a Field that measures a point later, while Ring, Dot and Puff measure the
 * given point at once.
 */
using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Chat;

/// <summary>Flat and thin shapes of a room.</summary>
static class Flat
{
    /// <summary>A lying disc, an ellipse if its sides differ.</summary>
    public static Field Disc(Vector3 centre, float radius, float half, float x, float z) => p =>
    {
        var d = p - centre;
        // Half-axes are radius * x and radius * z. Multiplying by the smaller factor keeps the
        // sideways distance from being overstated and leaves the zero surface in place.
        return MathF.Max(new Vector2(d.X / x, d.Z / z).Length() - radius, MathF.Abs(d.Y) - half) * MathF.Min(x, z);
    };

    /// <summary>A standing disc.</summary>
    public static Field Coin(Vector3 centre, float radius, float half) => p =>
    {
        var d = p - centre;
        return MathF.Max(new Vector2(d.X, d.Y).Length() - radius, MathF.Abs(d.Z) - half);
    };

    /// <summary>
    /// Height isn't looked at, so alone this is an upright tube without ends.
    /// </summary>
    public static float Ring(Vector3 p, Vector3 centre, float outer, float inner, float z)
    {
        float r = new Vector2(p.X - centre.X, (p.Z - centre.Z) / z).Length();
        return MathF.Max(r - outer, inner - r);
    }

    public static float Dot(Vector3 p, Vector3 centre, float radius) => (p - centre).Length() - radius;

    /// <summary>A small cloud.</summary>
    public static float Puff(Vector3 p, float x, float y, float size)
    {
        var at = new Vector2(p.X - x, p.Y - y) / size;
        float round = MathF.Min((at - new Vector2(-.10f, 0)).Length() - .08f, MathF.Min((at - new Vector2(.02f, .05f)).Length() - .11f, (at - new Vector2(.14f, 0)).Length() - .07f));
        // Flattens the underside: with size 2 the cloud ends .09 below y. Depth is ignored.
        return MathF.Max(round, -at.Y - .045f) * size;
    }

    public static Field Move(this Field field, Vector3 by) => p => field(p - by);
}
