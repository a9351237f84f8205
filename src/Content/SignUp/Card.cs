/*
 * Shapes the flat pieces of the sign-up from distance fields and hands each to the save callback
 * under its name. A field is below zero inside its shape, so Min joins shapes and Max keeps only
 * what they share. Paint takes such a field too, to say where a colour goes. Plate, Dot, Ring,
 * Line and Smile come from SignUpFiles; Flat adds the bounds and the detail.
 */
using System;
using System.Numerics;
using Content.Modelling;
using static Content.SignUp.SignUpFiles;

namespace Content.SignUp;

/// <summary>A name tag as large as a poster, the face that waits on it, and three badges to choose from.</summary>
static class Card
{
    const int Ink = 0x3B2A3A, Paper = 0xFFFBF7, Coral = 0xF2776B, Blush = 0xFBE2D4, Sun = 0xFFC94D, Sky = 0x7DB4EA, Lilac = 0xB79CE8;
    const float HalfWide = .92f, HalfHigh = 1.22f;

    public static void Write(Action<string, Solid[]> save)
    {
        // Later paints cover earlier ones: coral fills everything above y .72, so the white slot
        // at 1.11 has to come after it. The last line, at .29, crosses the paper below.
        save("card",
        [
            Flat(Plate(default, HalfWide, HalfHigh, .17f, .035f), Paper, HalfWide, HalfHigh, 2600)
                .Paint(Coral, p => HalfHigh - .5f - p.Y)
                .Paint(0xFFFFFF, p => Line(p, new(-.16f, HalfHigh - .11f), new(.16f, HalfHigh - .11f), .035f))
                .Paint(0xEADCD3, p => Line(p, new(-.74f, .29f), new(.74f, .29f), .008f)),
        ]);
        save("ribbon", [Flat(Plate(new(0, .75f, 0), .07f, .8f, .02f, .012f), Sky, .2f, 1.6f, 200)]);
        // With the corner as large as both halves, the plate is a disc. The outer Max cuts the
        // shoulders off at a circle of .42, which leaves a rim of blush.
        save("nobody",
        [
            Flat(Plate(default, .44f, .44f, .44f, .02f), Blush, .5f, .5f, 1500)
                .Paint(0xF6C6B4, p => MathF.Max(MathF.Min(Dot(p, 0, .06f, .2f), Dot(p, 0, -.42f, .3f)), Dot(p, 0, 0, .42f)))
                .Paint(Ink, p => MathF.Min(MathF.Min(Dot(p, -.075f, .07f, .022f), Dot(p, .075f, .07f, .022f)),
                    Smile(p, 0, .035f, .06f, .011f))),
        ]);
        Badge("female", Coral, p => MathF.Min(Ring(p, 0, .05f, .08f, .018f),
            MathF.Min(Line(p, new(0, -.03f), new(0, -.15f), .018f), Line(p, new(-.05f, -.095f), new(.05f, -.095f), .018f))));
        Badge("male", Sky, p => MathF.Min(Ring(p, -.03f, -.03f, .08f, .018f), MathF.Min(Line(p, new(.03f, .03f), new(.11f, .11f), .018f),
            MathF.Min(Line(p, new(.04f, .11f), new(.11f, .11f), .018f), Line(p, new(.11f, .04f), new(.11f, .11f), .018f)))));
        Badge("prefer", Lilac, p => MathF.Min(Star(p, -.02f, -.015f, .13f), Star(p, .1f, .1f, .05f)));
        // A round tube bent into a ring: the distance from a circle of .265 and the depth together
        // give the distance from its middle line.
        save("mark", [Flat(p => new Vector2(Dot(p, 0, 0, .265f), p.Z).Length() - .022f, Coral, .3f, .3f, 900)]);
        // Star ignores depth, so the Max limits it to .01 in front and behind.
        save("spark", [Flat(p => MathF.Max(Star(p, 0, 0, .12f), MathF.Abs(p.Z) - .01f), Sun, .12f, .12f, 300)]);

        // The sign is only painted on the round plate, so it needs no shape or bounds of its own.
        void Badge(string name, int colour, Field sign) =>
            save(name, [Flat(Plate(default, .21f, .21f, .21f, .03f, .025f), colour, .24f, .24f, 1500).Paint(0xFFFFFF, sign)]);
    }

    /// <summary>
    /// The bounds leave .05 around the outline, so the surface isn't cut off. Narrow pieces get
    /// finer cells: the spark, .12 wide, takes .008, while the ribbon at .2 keeps .014. A budget of
    /// 2600 gives 2600, 866 and 325.
    /// </summary>
    static Solid Flat(Field shape, int colour, float halfWide, float halfHigh, int budget) =>
        new(shape, colour, new(-halfWide - .05f, -halfHigh - .05f, -.09f), new(halfWide + .05f, halfHigh + .05f, .11f))
        {
            Cell = halfWide < .2f ? .008f : .014f, Budget = [budget, budget / 3, budget / 8],
        };

    /// <summary>Four points.</summary>
    static float Star(Vector3 p, float x, float y, float size)
    {
        // Measured in sizes from the middle: (1, 0) is a tip, and (.25, .25) lies on the edge too,
        // as .5 + .5 - 1 is 0, so the sides curve inwards. The result has the right sign but isn't
        // a true distance.
        var at = Vector2.Abs(new Vector2(p.X - x, p.Y - y)) / size;
        return (MathF.Sqrt(at.X) + MathF.Sqrt(at.Y) - 1) * size * .4f;
    }
}
