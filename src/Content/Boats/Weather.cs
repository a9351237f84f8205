/*
 * Builds meshes for the weather around the viewer. Where chance plays a part it comes from a fixed
 * seed, so the same arguments give the same mesh on every run, and one extra draw would shift all
 * that follow it. Squares and Aurora fill a new mesh and hand it back, while Deck adds to a mesh
 * that its caller owns. Nothing is kept between calls.
 */
using System;
using System.Numerics;
using Content.Modelling;
using Content.Squares;

namespace Content.Boats;

/// <summary>What the weather brings: drops, flakes and rings on the water as loose squares, clouds that cover the sky, and lights of clear nights.</summary>
static class Weather
{
    /// <summary>Squares that the shaders place and move. A colour's last number says which share of them it belongs to.</summary>
    public static MeshMaker Squares(int count)
    {
        const float reach = 10;
        var (mesh, random) = (new MeshMaker(), new Random(11));
        float Draw() => random.NextSingle();
        for (int i = 0; i < count; i++)
        {
            // The four corners share this point and differ only in their last pair, so a square
            // has no area until a shader spreads it. Each coordinate lies between -10 and 10.
            var at = (new Vector3(Draw(), Draw(), Draw()) * 2 - Vector3.One) * reach;
            // The last number is the middle of the square's own share: a count of 4 gives .125,
            // .375, .625 and .875.
            var colour = new Vector4(Draw(), Draw(), Draw(), (i + .5f) / count);
            int Corner(float x, float y) => mesh.Corner(at, Vector3.UnitY, colour, new(x, y));
            int a = Corner(0, 0), b = Corner(0, 1), c = Corner(1, 1), d = Corner(1, 0);
            mesh.Triangle(a, b, c);
            mesh.Triangle(a, c, d);
        }
        return mesh;
    }

    /// <summary>Clouds all over one side of the sky, lower ones in front.</summary>
    public static void Deck(MeshMaker mesh, int part)
    {
        var random = new Random(31 + part);
        float From(float low, float high) => low + (high - low) * random.NextSingle();
        const float wide = MathF.Tau / Distance.Parts;
        foreach (var (count, up, size) in new[] { (7, 8.5f, 9f), (6, 14f, 15f), (5, 27f, 22f), (3, 46f, 28f), (1, 72f, 34f) })
            for (int i = 0; i < count; i++)
            {
                // Height and distance come from one angle, which keeps the clouds on a sphere of
                // 130: at 72 degrees up a cloud is about 40 away and 124 high.
                var (sin, cos) = MathF.SinCos((up + From(-3, 3)) * MathF.PI / 180);
                // A cloud stays between .3 and .7 of its own slice, so neighbours in a row keep
                // apart and none leaves its part.
                float angle = wide * (part + (i + From(.3f, .7f)) / count), away = 130 * cos;
                var at = new Vector2(MathF.Sin(angle), MathF.Cos(angle)) * away;
                var spot = new Spot(mesh, at, MathF.Atan2(-at.X, at.Y), 1);
                for (int k = -1; k <= 1; k++)
                {
                    // Three balls overlap to make one cloud, the middle one larger. At size 9 they
                    // stand 5.6 apart, and even the smallest radius is about 3.8.
                    float r = size * From(.5f, .68f) * (k == 0 ? 1.15f : .85f);
                    Distance.Ball(spot, new(k * size * .62f, 130 * sin + From(-.1f, .1f) * size, From(-3, 3)), new(r, r * .55f, r * .8f), Colour.Of(0xFFFFFF, .12f), 14, 8);
                }
            }
    }

    /// <summary>Three curtains that hang around the sky.</summary>
    public static MeshMaker Aurora()
    {
        const int along = 40;
        const float away = 155;
        var mesh = new MeshMaker();
        foreach (var (middle, span, low, high) in new[] { (3.35f, 1.9f, .09f, .42f), (1.1f, 1.5f, .14f, .5f), (5.2f, 1.7f, .1f, .4f) })
        {
            int before = 0;
            for (int i = 0; i <= along; i++)
            {
                // The wave is added to the lower and upper edge alike, so a curtain sways without
                // changing its height.
                float u = i / (float)along, angle = middle + (u - .5f) * span, wave = .05f * MathF.Sin(u * 11 + middle);
                int Corner(float up, float v)
                {
                    var (sin, cos) = MathF.SinCos(up + wave);
                    return mesh.Corner(new Vector3(MathF.Sin(angle) * cos, sin, MathF.Cos(angle) * cos) * away, Vector3.UnitY, Vector4.One, new(u, v));
                }
                int a = Corner(low, 0), b = Corner(high, 1);
                if (i > 0)
                {
                    // Relies on the two corners of a column being added one after the other, so
                    // that before + 1 is the upper corner of the last column.
                    mesh.Triangle(before, before + 1, b);
                    mesh.Triangle(before, b, a);
                }
                before = a;
            }
        }
        return mesh;
    }
}
