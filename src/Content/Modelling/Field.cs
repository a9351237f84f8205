/*
 * Builds solids as closures that measure signed distance. Simple shapes are made first, then
 * wrapped by functions that join, cut, move or grow them, so evaluating the outermost field calls
 * down through the whole tree for each point. Tables and inverses are worked out once, when the
 * field is built, because meshing and shading evaluate it many times. The extension methods at the
 * end read a finished field from outside, using only sampled distances to find normals and surface
 * points.
 */
using System;
using System.Numerics;

namespace Content.Modelling;

/// <summary>Signed distance to a solid: negative inside. Exact near the surface is enough.</summary>
public delegate float Field(Vector3 p);

public static class Fields
{
    public static Field Sphere(Vector3 centre, float radius) => p => (p - centre).Length() - radius;

    public static Field Ellipsoid(Vector3 centre, Vector3 radii)
    {
        var inverse = Vector3.One / radii;
        float smallest = MathF.Min(radii.X, MathF.Min(radii.Y, radii.Z));
        return p =>
        {
            var q = (p - centre) * inverse;
            float k0 = q.Length(), k1 = (q * inverse).Length();
            // Estimates distance from the scaled length and its gradient. With radii of 2 and a
            // point 3 away, k0 = 1.5 and k1 = .75, giving 1. At the centre k1 vanishes, so the
            // smallest radius answers instead.
            return k1 < 1e-4f ? -smallest : k0 * (k0 - 1) / k1;
        };
    }

    public static Field Capsule(Vector3 a, Vector3 b, float ra, float rb)
    {
        var ab = b - a;
        // The floor avoids dividing by zero when both ends coincide; t is then 0 and the shape is
        // a ball of radius ra.
        float inverse = 1 / MathF.Max(ab.LengthSquared(), 1e-9f);
        return p =>
        {
            float t = Math.Clamp(Vector3.Dot(p - a, ab) * inverse, 0, 1);
            return (p - a - ab * t).Length() - (ra + (rb - ra) * t);
        };
    }

    /// <summary>A tube along a smooth curve whose radius varies smoothly; w of each key is its radius.</summary>
    public static Field Limb(params Vector4[] keys)
    {
        const int steps = 5;
        // The curve is cut into five straight pieces between neighbouring keys, so at least two
        // keys are needed. More keys make each evaluation slower, as it visits all the pieces.
        int n = (keys.Length - 1) * steps;
        var points = new Vector4[n + 1];
        for (int i = 0; i <= n; i++)
            points[i] = Curve.Through(keys, i / (float)steps);
        return p =>
        {
            float best = float.MaxValue;
            for (int i = 0; i < n; i++)
            {
                var a = points[i].AsVector3();
                var ab = points[i + 1].AsVector3() - a;
                float t = Math.Clamp(Vector3.Dot(p - a, ab) / ab.LengthSquared(), 0, 1);
                float d = (p - a - ab * t).Length() - (points[i].W + (points[i + 1].W - points[i].W) * t);
                if (d < best)
                    best = d;
            }
            return best;
        };
    }

    /// <summary>
    /// An upright body of oval cross-sections. Keys from the lowest up: height, half width, half depth, depth of the centre.
    /// </summary>
    public static Field Loft(float squareness, params Vector4[] keys)
    {
        const int steps = 64;
        float low = keys[0].X, high = keys[^1].X;
        var table = new Vector4[steps + 1];
        for (int i = 0; i <= steps; i++)
        {
            float y = low + (high - low) * i / steps;
            int k = 0;
            while (k < keys.Length - 2 && keys[k + 1].X < y)
                k++;
            // Turns a height into a curve parameter: with key heights 0, 1 and 3, y = 2 lies
            // halfway through segment 1, so 1.5. Heights must rise strictly, or this divides by
            // zero.
            table[i] = Curve.Through(keys, k + (y - keys[k].X) / (keys[k + 1].X - keys[k].X));
        }
        float exponent = 2 + squareness;
        return p =>
        {
            float at = Math.Clamp((p.Y - low) / (high - low), 0, 1) * steps;
            int i = Math.Min((int)at, steps - 1);
            var key = Vector4.Lerp(table[i], table[i + 1], at - i);
            // The steepest change of half width or half depth per unit of height. Dividing by the
            // root of 1 + slope² below turns a horizontal distance into one roughly square to a
            // leaning wall.
            float slope = MathF.Max(MathF.Abs(table[i + 1].Y - table[i].Y), MathF.Abs(table[i + 1].Z - table[i].Z)) * steps / (high - low);
            float x = MathF.Abs(p.X) / key.Y, z = MathF.Abs(p.Z - key.W) / key.Z;
            float k = squareness == 0
                ? MathF.Sqrt(x * x + z * z)
                : MathF.Pow(MathF.Pow(x, exponent) + MathF.Pow(z, exponent), 1 / exponent);
            // Dividing k - 1 by this gives a length: for a circle of radius r it is 1 / r, so side
            // becomes (k - 1) * r. Near the axis k is too small to divide by.
            float gradient = k < 1e-4f ? 1 : MathF.Sqrt(x * x / (key.Y * key.Y) + z * z / (key.Z * key.Z)) / k;
            float side = (k - 1) / MathF.Max(gradient, 1 / MathF.Max(key.Y, key.Z)) / MathF.Sqrt(1 + slope * slope);
            float end = MathF.Max(low - p.Y, p.Y - high);
            // Beyond both the wall and an end, the rim is nearest and the two distances combine;
            // elsewhere the larger one decides.
            return side > 0 && end > 0 ? MathF.Sqrt(side * side + end * end) : MathF.Max(side, end);
        };
    }

    public static Field Box(Vector3 centre, Vector3 half, float round, Quaternion? turn = null)
    {
        // The conjugate undoes a rotation only if the quaternion has unit length.
        var back = Quaternion.Conjugate(turn ?? Quaternion.Identity);
        return p =>
        {
            // The half size shrinks by the rounding, which is given back at the end, so the outer
            // size stays at half.
            var q = Vector3.Abs(Vector3.Transform(p - centre, back)) - half + new Vector3(round);
            return Vector3.Max(q, Vector3.Zero).Length() + MathF.Min(MathF.Max(q.X, MathF.Max(q.Y, q.Z)), 0) - round;
        };
    }

    public static Field Torus(Vector3 centre, Vector3 axis, float radius, float thickness)
    {
        axis = Vector3.Normalize(axis);
        return p =>
        {
            var q = p - centre;
            float along = Vector3.Dot(q, axis);
            float out_ = (q - axis * along).Length() - radius;
            return MathF.Sqrt(out_ * out_ + along * along) - thickness;
        };
    }

    /// <summary>Everything on the side that <paramref name="normal"/> points away from.</summary>
    public static Field Half(Vector3 point, Vector3 normal)
    {
        normal = Vector3.Normalize(normal);
        return p => Vector3.Dot(p - point, normal);
    }

    public static Field Below(float y) => p => p.Y - y;

    public static Field Above(float y) => p => y - p.Y;

    public static Field Union(params Field[] fields) => p =>
    {
        float d = fields[0](p);
        for (int i = 1; i < fields.Length; i++)
            d = MathF.Min(d, fields[i](p));
        return d;
    };

    /// <summary>
    /// Folds from left to right; with three or more fields that meet in one place, their order can
    /// change the result slightly.
    /// </summary>
    public static Field Blend(float radius, params Field[] fields) => p =>
    {
        float d = fields[0](p);
        for (int i = 1; i < fields.Length; i++)
            d = SoftMin(d, fields[i](p), radius);
        return d;
    };

    /// <summary>
    /// Negating turns a minimum into a maximum: this is max(solid, -away) with a rounded edge. A
    /// round of 0 gives a sharp cut.
    /// </summary>
    public static Field Cut(Field solid, Field away, float round = .004f) => p => -SoftMin(-solid(p), away(p), round);

    public static Field Both(Field a, Field b, float round = .004f) => p => -SoftMin(-a(p), -b(p), round);

    public static Field Grow(Field field, float by) => p => field(p) - by;

    public static Field Grow(Field field, Func<Vector3, float> by) => p => field(p) - by(p);

    /// <summary>Both sides alike; the field is described for x above zero.</summary>
    public static Field Mirror(Field field) => p => field(new(MathF.Abs(p.X), p.Y, p.Z));

    public static Field At(Field field, Vector3 position, Quaternion? turn = null, float scale = 1)
    {
        var back = Quaternion.Conjugate(turn ?? Quaternion.Identity);
        // Shrinks the point, then enlarges the answer, so distances stay in outer units. A unit
        // ball at scale 2 seen from 3 away gives (1.5 - 1) * 2 = 1.
        return p => field(Vector3.Transform(p - position, back) / scale) * scale;
    }

    /// <summary>Saves work: far from the ball only the distance to it is told. What meets the field softly must do so inside the ball.</summary>
    public static Field Inside(Vector3 centre, float radius, Field field) => p =>
    {
        float far = (p - centre).Length() - radius;
        // The .05 margin means the returned distance never drops near zero at the ball itself,
        // which would look like a surface.
        return far > .05f ? far : field(p);
    };

    public static float SoftMin(float a, float b, float radius)
    {
        if (radius <= 0)
            return MathF.Min(a, b);
        float h = MathF.Max(radius - MathF.Abs(a - b), 0) / radius;
        // Equal inputs dip the most, by a sixth of the radius: two zeros with radius .06 give
        // -.01. Inputs that differ by the radius or more give the plain minimum.
        return MathF.Min(a, b) - h * h * h * radius * (1 / 6f);
    }

    public static Vector3 Normal(this Field field, Vector3 p, float step = .002f)
    {
        var g = field.Gradient(p, step);
        // Where the field is flat there is no direction to normalize, so up is used.
        return g.LengthSquared() < 1e-8f ? Vector3.UnitY : Vector3.Normalize(g);
    }

    static Vector3 Gradient(this Field field, Vector3 p, float step)
    {
        Vector3 a = new(1, -1, -1), b = new(-1, -1, 1), c = new(-1, 1, -1), d = new(1, 1, 1);
        // Four samples at the corners of a tetrahedron give the gradient, where central
        // differences would take six evaluations.
        return (a * field(p + a * step) + b * field(p + b * step) + c * field(p + c * step) + d * field(p + d * step)) / (4 * step);
    }

    /// <summary>The first place of the surface met when looking back from the front at (x, y).</summary>
    public static Vector3 Front(this Field field, float x, float y)
    {
        float z = .45f;
        for (int i = 0; i < 40; i++)
        {
            float d = field(new(x, y, z));
            // Steps by nine tenths of the distance, so a field that slightly overstates it does
            // not jump through the surface. A line that meets nothing still returns the z reached
            // after 40 steps.
            z -= d * .9f;
            if (MathF.Abs(d) < 1e-5f)
                break;
        }
        return new(x, y, z);
    }

    /// <summary>The nearest point of the surface, for points close to it.</summary>
    public static Vector3 Pull(this Field field, Vector3 p, int steps = 3)
    {
        for (int i = 0; i < steps; i++)
        {
            var g = field.Gradient(p, .0012f);
            // A Newton step along the gradient. The floor limits the step where the gradient is
            // shorter than .5 and dividing by its square would throw the point far away.
            p -= g * (field(p) / MathF.Max(g.LengthSquared(), .25f));
        }
        return p;
    }

    public static float Smooth(float from, float to, float x)
    {
        // The limits must differ but may be given in falling order: from 1 to 0, x = .25 becomes
        // .75 and gives about .84.
        x = Math.Clamp((x - from) / (to - from), 0, 1);
        return x * x * (3 - 2 * x);
    }
}
