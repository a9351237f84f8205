/*
 * Fills meshes with what floats beside the boats: flowers, paper lights, the glow around these,
 * and the drops of a splash. Places yields scattered spots from a fixed seed, so the same count
 * and seed give the same spots in the same order. Lanterns and Halos rely on this to meet at the
 * same lights. The solid shapes are balls from Distance, set down through a Spot.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Content.Modelling;
using Content.Squares;

namespace Content.Boats;

/// <summary>What lies on the water, all around a lane for the boats.</summary>
static class Afloat
{
    const float Lane = 1.7f, Wide = 7.5f, Long = 18f;

    /// <summary>
    /// Even numbers go to +x, odd ones to -x, from 1.7 to 9.2 away. The power draws them towards
    /// the lane: a random .5 becomes about .31, so 4 instead of 5.45. Along the lane each has a
    /// strip of its own, 36 / count long, which prevents large gaps. The order of the random calls
    /// is part of the result.
    /// </summary>
    static IEnumerable<(Vector2 At, float Turn, float Size)> Places(int count, int seed)
    {
        var random = new Random(seed);
        for (int i = 0; i < count; i++)
        {
            float out_ = Lane + Wide * MathF.Pow(random.NextSingle(), 1.7f), along = ((i + random.NextSingle()) / count * 2 - 1) * Long;
            yield return (new(i % 2 == 0 ? out_ : -out_, along), random.NextSingle() * MathF.Tau, .75f + .5f * random.NextSingle());
        }
    }

    /// <summary>White blossoms with a yellow heart between round leaves.</summary>
    public static void Flowers(MeshMaker mesh)
    {
        int[] leaves = [0x7CC596, 0x6DB98F, 0x8CCF9C];
        int number = 0;
        foreach (var (at, turn, size) in Places(190, 7))
        {
            var spot = new Spot(mesh, at, turn, size);
            for (int i = 0; i < 2 + number % 2; i++)
            {
                var (sin, cos) = MathF.SinCos(i * 2.3f);
                Distance.Ball(spot, new(sin * .3f, .012f, cos * .3f), new(.19f, .014f, .17f), Colour.Of(leaves[(number + i) % 3], .1f), 8, 4);
            }
            int petals = number % 5 == 0 ? 0xFBC7D8 : 0xFFFFFF;
            for (int i = 0; i < 5; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5);
                Distance.Ball(spot, new(sin * .095f, .085f, cos * .095f), new(.07f, .035f, .07f), Colour.Of(petals, .1f), 6, 4);
            }
            Distance.Ball(spot, new(0, .105f, 0), new(.05f, .035f, .05f), Colour.Of(0xFFC94D, .1f), 6, 4);
            number++;
        }
    }

    /// <summary>
    /// Lanterns and Halos both pass this with seed 9; a change in one of them alone would part the
    /// glows from their lights.
    /// </summary>
    const int Lights = 110;
    const float LightHigh = .2f;

    /// <summary>Paper lights on small wooden floats.</summary>
    public static void Lanterns(MeshMaker mesh)
    {
        int number = 0;
        foreach (var (at, turn, size) in Places(Lights, 9))
        {
            var spot = new Spot(mesh, at, turn, size);
            Distance.Ball(spot, new(0, .03f, 0), new(.17f, .035f, .17f), Colour.Of(0x8A5A3C), 8, 4);
            Distance.Ball(spot, new(0, LightHigh, 0), new(.125f, .15f, .125f), Colour.Of(number++ % 4 == 0 ? 0xFFB9A0 : 0xFFD890), 10, 7);
            Distance.Ball(spot, new(0, LightHigh - .04f, 0), new(.13f, .05f, .13f), Colour.Of(0xFFF3CC), 10, 4);
        }
    }

    public static void Halos(MeshMaker mesh)
    {
        foreach (var (at, _, size) in Places(Lights, 9))
        {
            // The turn is left out, since the light stands on the axis of its spot. The height
            // grows with the size, as that of the light does.
            var middle = new Vector3(at.X, LightHigh * size, at.Y);
            // All four corners lie at one point and differ in their last pair alone, so the square
            // has no area until whatever draws it spreads them.
            int Corner(float x, float y) => mesh.Corner(middle, Vector3.UnitY, Vector4.One, new(x, y));
            int a = Corner(0, 0), b = Corner(0, 1), c = Corner(1, 1), d = Corner(1, 0);
            mesh.Triangle(a, b, c);
            mesh.Triangle(a, c, d);
        }
    }

    /// <summary>A crown of drops.</summary>
    public static void Splash(MeshMaker mesh)
    {
        // Remainders take the place of random numbers: drop 1 has 7 % 11 = 7 and stands .16 + .182
        // = .342 out. A step of 2.4 radians, about 137.5 degrees, keeps the drops from lining up.
        for (int i = 0; i < 26; i++)
        {
            float out_ = .16f + .26f * (i * 7 % 11) / 10, size = .016f + .016f * (i * 3 % 4) / 3;
            Distance.Ball(new(mesh, default, i * 2.4f, 1), new(0, .5f - out_ * .7f + .25f * (i * 5 % 7) / 6, out_), new(size, size * 1.7f, size), Colour.Of(0xF4FBFF, .6f), 6, 4);
        }
    }
}
