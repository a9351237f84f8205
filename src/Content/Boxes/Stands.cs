/*
 * Supplies the parts of three stands: a small one, a round table and steps for ten boxes. The
 * first two are stacks of plates; a plate's centre is that of its upper side, so each next plate
 * begins where the one above ends. Steps and Ten describe the same places and must be changed
 * together, or boxes will float or sink.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Content.Modelling;

namespace Content.Boxes;

/// <summary>What boxes stand on.</summary>
static class Stands
{
    const int Cream = 0xFFF6EC, Rose = 0xF9C9BC, Sun = 0xFFDD94;

    /// <summary>
    /// The bounds are centre minus and plus half, so half has to enclose the whole shape of the
    /// field. The budget halves from one level to the next.
    /// </summary>
    static Solid Part(Field field, int colour, Vector3 centre, Vector3 half, float cell, int budget) =>
        new(field, colour, centre - half, centre + half) { Cell = cell, Budget = [budget, budget / 2, budget / 4], Shine = .3f };

    /// <summary>
    /// Thicknesses add up: .044, then .04 more, gives the third plate its height of -.084.
    /// </summary>
    public static IEnumerable<IPart> Small() =>
    [
        new Plate(default, .235f, .044f, Cream, (.193f, .206f, Rose)),
        new Plate(new(0, -.044f, 0), .285f, .04f, Rose),
        new Plate(new(0, -.084f, 0), .335f, .034f, Cream, (.305f, .312f, Sun)),
    ];

    /// <summary>Round, for a ring of boxes.</summary>
    public static IEnumerable<IPart> Table() =>
    [
        new Plate(default, 1.16f, .06f, Cream, (.62f, .65f, Sun), (1.08f, 1.105f, Rose)) { Around = 128 },
        new Plate(new(0, -.06f, 0), 1.24f, .06f, Rose) { Around = 128 },
        new Plate(new(0, -.12f, 0), 1.02f, .07f, Cream) { Around = 96 },
        new Plate(new(0, -.19f, 0), .72f, .07f, Sun) { Around = 96 },
    ];

    /// <summary>How much larger the one is whose strip opens them all.</summary>
    public const float First = 1.4f;

    /// <summary>Where each of ten boxes stands: one before three rows.</summary>
    public static readonly Vector3[] Ten =
    [
        new(0, 0, -1.25f), new(-.36f, .06f, -.10f), new(0, .06f, -.04f), new(.36f, .06f, -.10f), new(-.36f, .30f, .32f), new(0, .30f, .38f), new(.36f, .30f, .32f),
        new(-.36f, .54f, .74f), new(0, .54f, .80f), new(.36f, .54f, .74f),
    ];

    public static IEnumerable<IPart> Steps()
    {
        yield return new Plate(new(0, 0, -1.25f), .26f, .06f, Cream, (.215f, .228f, Sun));
        int[] colours = [Rose, Cream, Rose];
        for (int row = 0; row < 3; row++)
        {
            // Gives tops of .06, .30 and .54, the heights of the three rows in Ten.
            float top = .06f + row * .24f, z = -.06f + row * .42f;
            // The centre lies .14 below the top, which is half the box's height, and the bounds
            // leave .03 around it.
            yield return Part(Fields.Box(new(0, top - .14f, z + .06f), new(.62f, .14f, .25f), .03f), colours[row], new(0, top - .14f, z + .06f), new(.65f, .17f, .28f), .02f, 700);
        }
    }
}
