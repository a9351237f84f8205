using System;
using System.Numerics;

namespace Content.Modelling;

/// <summary>
/// Finishes the edge of an opening: a line of points (how far out past the edge, how high above the cloth) swept around it.
/// </summary>
public sealed class Hem(params Vector2[] profile)
{
    readonly Vector2[] profile = profile;

    public int? Rgb;
    public int Ribs;
    public float RibDepth = .0035f;

    /// <summary>Waves across the edge, for frills.</summary>
    public float Wave;

    /// <summary>Cloth that ends: a thin rounded edge and some lining inside.</summary>
    public static Hem Plain(float thick = .008f, float lining = .07f, int? rgb = null) => new(
        new(-.012f, -.001f), new(-.007f, thick * .35f), new(.001f, thick * .35f), new(.004f, -thick * .1f),
        new(.001f, -thick * .6f), new(-.012f, -thick * .8f), new(-lining, -thick - lining * .21f))
    { Rgb = rgb };

    /// <summary>The edge of something sewn on.</summary>
    public static Hem Edge(float thick) => new(new(-.003f, .0002f), new(-.0005f, -.0002f), new(.0012f, -thick * .3f), new(.0014f, -thick - .003f));

    /// <summary>A knitted band that grips.</summary>
    /// <param name="deep">How far in the lining ends: at the skin, where one can look into the cloth.</param>
    public static Hem Knit(float height, float puff = .012f, int? rgb = null, int ribs = 24, float lining = .05f, float deep = .010f) => new(
        new(-.006f, -.003f), new(0, puff * .75f), new(height * .3f, puff), new(height * .75f, puff * .85f), new(height, puff * .3f),
        new(height, -.004f), new(height * .6f, -.008f), new(-lining, -deep))
    { Rgb = rgb, Ribs = ribs };

    /// <summary>Cloth turned up over itself.</summary>
    public static Hem Turned(float height, float thick = .010f, int? rgb = null, float lining = .08f, float deep = .009f) => new(
        new(-height, 0), new(-height + .002f, thick * .8f), new(-height * .7f, thick), new(-.006f, thick), new(.003f, thick * .3f),
        new(.001f, -.004f), new(-.012f, -.007f), new(-lining, -deep))
    { Rgb = rgb };

    /// <summary>A soft roll.</summary>
    public static Hem Roll(float radius, int? rgb = null, float lining = .03f) => new(
        new(-radius * .6f, -.002f), new(-radius * .5f, radius * .8f), new(radius * .2f, radius * 1.15f), new(radius * .95f, radius * .6f),
        new(radius * 1.1f, -radius * .1f), new(radius * .5f, -radius * .75f), new(-radius * .4f, -radius * .8f), new(-lining, -radius * .8f))
    { Rgb = rgb };

    internal void Build(MeshMaker mesh, Vector3[] loop, Vector3[] normals, Vector3[] out_, Vector4 cloth, int level)
    {
        // farther away the profile keeps its ends and every second or third line
        var profile = level == 0 ? this.profile : Array.FindAll(this.profile, s => (Array.IndexOf(this.profile, s) % (level + 1)) == 0 || s == this.profile[^1]);
        int rows = profile.Length;
        int count = Ribs > 0 && level == 0 ? Ribs * 2 : level switch { 0 => loop.Length, 1 => Math.Max(loop.Length / 2, 14), _ => Math.Max(loop.Length / 4, 8) };
        var points = new Vector3[count, rows];
        for (int i = 0; i < count; i++)
        {
            float at = i * (float)loop.Length / count;
            int a = (int)at % loop.Length, b = (a + 1) % loop.Length;
            float t = at - (int)at;
            var p = Vector3.Lerp(loop[a], loop[b], t);
            var n = Vector3.Normalize(Vector3.Lerp(normals[a], normals[b], t));
            var o = Vector3.Lerp(out_[a], out_[b], t);
            o = Vector3.Normalize(o - n * Vector3.Dot(o, n));
            float rib = Ribs > 0 && level == 0 ? (i % 2 == 0 ? -RibDepth : RibDepth * .4f) : 0;
            float wave = Wave * MathF.Sin(i * MathF.Tau * MathF.Round(count / 8f) / count);
            for (int k = 0; k < rows; k++)
            {
                var s = profile[k];
                float lift = s.Y + (s.Y > 0 ? rib : 0) + wave * Math.Clamp(s.X / .03f, 0, 1);
                points[i, k] = p + o * s.X + n * lift;
            }
        }
        var colour = Rgb is int rgb ? Colour.Of(rgb, cloth.W) : cloth;
        // the front of the net is where the profile starts, on the cloth's outer side
        var along = points[0, 1] - points[0, 0];
        var around = points[1, 0] - points[0, 0];
        bool turn = Vector3.Dot(Vector3.Cross(along, around), normals[0]) < 0;
        mesh.Net(points, true, (i, k) => this.profile.Length > 5 && k >= rows - (level == 0 ? 2 : 1) ? colour * new Vector4(.62f, .62f, .62f, 1) : colour, turn);
    }
}
