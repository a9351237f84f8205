/*
 * Builds a closed tube around a curve through the keys. Build sets a ring of corners at each step,
 * placed by a local frame of forward, up and side, and hands the grid to the mesh's Net. Field
 * samples the same curve more coarsely and returns a distance-like function, without needing
 * Build.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Content.Modelling;

/// <summary>
/// A tapering lock along a smooth line: wide across, flatter in depth, ending in a tip. w of each key is half the width.
/// </summary>
public sealed class Strand(Func<Vector3, Vector3> outward, params Vector4[] keys) : IPart
{
    public Vector4 Root = Vector4.One, Tip = Vector4.One;
    public float Flat = .42f;
    public float Ridge = .25f;
    public int Steps = 11, Around = 8;
    public int Submesh;

    public void Build(MeshMaker mesh, int level)
    {
        // With 11 steps the levels get 11, 6 and 4. At least 3 are kept; the winding test below
        // reads rings 1 and 2.
        int along = Math.Max(level switch { 0 => Steps, 1 => Steps * 5 / 8, _ => Steps * 2 / 5 }, 3);
        int around = level switch { 0 => Around, 1 => 5, _ => 4 };
        // Four corners stand beside the ridge, and a little further out.
        var (first, wider) = level == 2 ? (.5f, 1.2f) : (0, 1);
        var points = new Vector3[around, along + 1];
        for (int j = 0; j <= along; j++)
        {
            float t = j / (float)along * (keys.Length - 1);
            var at = Curve.Through(keys, t);
            var p = at.AsVector3();
            var forward = Curve.Through(keys, t + .05f).AsVector3() - Curve.Through(keys, t - .05f).AsVector3();
            forward = Vector3.Normalize(forward);
            var up = outward(p);
            // Taking out the part along the line leaves up at right angles to it. The outward
            // direction must not be parallel to the line, or nothing is left to normalise.
            up = Vector3.Normalize(up - forward * Vector3.Dot(up, forward));
            var side = Vector3.Cross(up, forward);
            float half = MathF.Max(at.W, 0) * wider;
            for (int i = 0; i < around; i++)
            {
                float angle = (i + first) * MathF.Tau / around;
                float c = MathF.Cos(angle), s = MathF.Sin(angle);
                // rounder on top with a soft ridge, nearly flat beneath
                float high = s > 0 ? s * Flat * (1 + Ridge * (1 - MathF.Abs(c))) : s * Flat * .6f;
                // With the default Flat and Ridge the top rises to .42 * 1.25 = .525 of the half
                // width and the underside sinks to .42 * .6 = .252.
                points[i, j] = p + side * (c * half) + up * (high * half);
            }
        }
        mesh.Submesh = Submesh;
        var centre = (points[0, 1] + points[around / 2, 1]) / 2;
        // Compares the normal of one face at ring 1 with the direction away from the centre; below
        // zero means it points inwards.
        bool turn = Vector3.Dot(Vector3.Cross(points[0, 2] - points[0, 1], points[1, 1] - points[0, 1]), points[0, 1] - centre) < 0;
        mesh.Net(points, true, (_, j) => Vector4.Lerp(Root, Tip, j / (float)along), turn);
    }

    /// <summary>Roughly where the lock is, for shade.</summary>
    public Field Field
    {
        get
        {
            const int n = 6;
            var list = new Vector4[n + 1];
            for (int i = 0; i <= n; i++)
                list[i] = Curve.Through(keys, i * (keys.Length - 1) / (float)n);
            // The curve was sampled once above, but Flat is read at each call. The result is the
            // least distance to six segments, less a radius blended between their ends, so it is
            // below zero inside.
            return p =>
            {
                float best = float.MaxValue;
                for (int i = 0; i < n; i++)
                {
                    var a = list[i].AsVector3();
                    var ab = list[i + 1].AsVector3() - a;
                    float t = Math.Clamp(Vector3.Dot(p - a, ab) / MathF.Max(ab.LengthSquared(), 1e-8f), 0, 1);
                    best = MathF.Min(best, (p - a - ab * t).Length() - (list[i].W + (list[i + 1].W - list[i].W) * t) * Flat);
                }
                return best;
            };
        }
    }
}
