/*
 * Makes fields that are negative inside a figure and grow with the distance from its edge. Heart
 * and Star exist only in front, while Stripes and Band look at the height alone and so go all
 * around.
 */
using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar;

/// <summary>Figures to paint on the front of clothes: below zero inside, seen straight from the front.</summary>
public static class Stencils
{
    public static Field Heart(float y, float half, float x = 0) => p =>
    {
        if (p.Z < 0)
            return .1f;
        // The tip is at v = 0 and the top near 1.1, so .55 centres the heart on y; its widest
        // place is only about .6 of half from x.
        float u = MathF.Abs(p.X - x) / half, v = (p.Y - y) / half + .55f;
        // two circles over a square standing on its corner
        float d = u + v > 1
            ? MathF.Sqrt((u - .25f) * (u - .25f) + (v - .75f) * (v - .75f)) - MathF.Sqrt(2) / 4
            : MathF.Min(MathF.Sqrt(u * u + (v - 1) * (v - 1)), (new Vector2(u, v) - new Vector2(.5f * MathF.Max(u + v, 0))).Length()) * MathF.Sign(u - v);
        return d * half;
    };

    public static Field Star(float y, float half, float x = 0, int points = 5) => p =>
    {
        if (p.Z < 0)
            return .1f;
        float u = p.X - x, v = p.Y - y;
        float r = MathF.Sqrt(u * u + v * v), a = MathF.Atan2(u, v) / MathF.Tau * points;
        // 0 at a tip and 1 midway between two, where the radius falls to .52 of half. One tip
        // points straight up.
        float near = MathF.Abs(a - MathF.Round(a)) * 2;
        return r - half * (1 - .48f * MathF.Pow(near, .8f));
    };

    public static Field Stripes(float from, float to, float each, float share = .5f) => p =>
    {
        float at = (p.Y - from) / each;
        float inside = (MathF.Abs(at - MathF.Floor(at) - .5f) - share / 2) * each;
        return MathF.Max(inside, MathF.Max(from - p.Y, p.Y - to));
    };

    public static Field Band(float low, float high) => p => MathF.Max(low - p.Y, p.Y - high);
}
