/*
 * Builds the die and the props of the board as solids made of fields, each with its bounds, cell
 * size and budgets. Dice takes its two colours from the caller, and Pips gives it one field of all
 * the dots, which goes to Paint and is not cut from the shape. Props pairs each name with a
 * function that makes the parts; one of these calls Leg twice for its two ends.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Content.Modelling;

namespace Content.Boards;

/// <summary>What is thrown, and what lies about.</summary>
static class Things
{
    /// <summary>
    /// Half an edge of the die. Dice takes its box and bounds from it and Pips the distance of the
    /// faces, so the dots stay on the surface when it changes; their own size and spread do not
    /// grow with it.
    /// </summary>
    const float Half = .33f;

    /// <summary>
    /// The bounds lie at 1.3 times Half, .429 against .33, which leaves room for the largest dot
    /// too, as that reaches out to .408.
    /// </summary>
    public static Solid Dice(int ground, int pips) => new Solid(Fields.Box(default, new(Half), .09f), ground, new(-Half * 1.3f), new(Half * 1.3f)) { Cell = .022f, Budget = [2600, 1200, 500], Shine = .5f }
        .Paint(pips, Pips(), .5f);

    /// <summary>One opposite six, two opposite five.</summary>
    static Field Pips()
    {
        const float apart = .155f, size = .052f;
        (Vector3 Face, Vector3 Right, Vector3 Up, int Number)[] faces =
        [
            (Vector3.UnitY, Vector3.UnitX, Vector3.UnitZ, 1), (-Vector3.UnitY, Vector3.UnitX, Vector3.UnitZ, 6), (Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ, 2),
            (-Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ, 5), (Vector3.UnitZ, Vector3.UnitX, Vector3.UnitY, 3), (-Vector3.UnitZ, Vector3.UnitX, Vector3.UnitY, 4),
        ];
        var pips = new List<Field>();
        foreach (var (face, right, up, number) in faces)
        {
            // The centre of each sphere lies on the face, so it meets the surface in its widest
            // circle. The single dot of the one is half as large again, .078 instead of .052.
            void At(float x, float y) => pips.Add(Fields.Sphere(face * Half + (right * x + up * y) * apart, number == 1 ? size * 1.5f : size));
            // Odd numbers have a dot in the middle, and the loop adds the rest in pairs: 5 is 1 +
            // 2 + 2, and 6 is 2 + 2 + 2. The one skips the loop.
            if (number % 2 == 1)
                At(0, 0);
            for (int side = -1; side <= 1 && number > 1; side += 2)
            {
                At(side, side);
                if (number > 3)
                    At(side, -side);
                if (number == 6)
                    At(side, 0);
            }
        }
        return Fields.Union([.. pips]);
    }

    /// <summary>
    /// The parts are made when the function is called, and each call makes new ones.
    /// </summary>
    public static readonly (string Name, Func<IPart[]> Parts)[] Props =
    [
        // Whoever slips on it slides back.
        ("ludo_prop_back", () => [new Solid(Fields.Limb(new(-.3f, .34f, 0, .03f), new(-.2f, .16f, 0, .11f), new(0, .08f, 0, .13f), new(.2f, .16f, 0, .11f), new(.3f, .36f, 0, .03f)), 0xFFD447, new(-.45f, -.1f, -.2f), new(.45f, .5f, .2f)) { Cell = .02f, Budget = [900, 500, 200], Shine = .35f }
            .Paint(0x8A5A34, p => .05f - MathF.Abs(p.X) + .2f)]),
        // It draws what others have.
        ("ludo_prop_steal", () => [new Solid(Fields.Both(Fields.Torus(new(0, .36f, 0), Vector3.UnitZ, .22f, .085f), Fields.Above(.3f)), 0xE8504F, new(-.4f, -.1f, -.2f), new(.4f, .75f, .2f)) { Cell = .02f, Budget = [900, 500, 200], Shine = .6f },
            Leg(-.22f), Leg(.22f)]),
        ("ludo_prop_bomb", () => [new Solid(Fields.Blend(.04f, Fields.Sphere(new(0, .28f, 0), .27f), Fields.Capsule(new(.12f, .46f, 0), new(.17f, .54f, 0), .09f, .08f)), 0x4B3F63, new(-.4f, -.1f, -.4f), new(.4f, .75f, .4f)) { Cell = .022f, Budget = [900, 500, 200], Shine = .8f },
            new Solid(Fields.Limb(new(.17f, .54f, 0, .02f), new(.22f, .64f, 0, .02f), new(.3f, .68f, 0, .02f)), 0xF4E3C2, new(.1f, .45f, -.1f), new(.45f, .8f, .1f)) { Cell = .014f, Budget = [200, 100, 60] },
            new Solid(Fields.Sphere(new(.31f, .69f, 0), .06f), 0xFF9A3D, new(.2f, .6f, -.1f), new(.45f, .8f, .1f)) { Cell = .014f, Budget = [200, 100, 60], Shine = .9f }]),
        // Two colours that run after each other.
        ("ludo_prop_swap", () => [new Solid(Fields.Torus(new(0, .35f, 0), Vector3.UnitZ, .24f, .09f), 0x7CCDB2, new(-.4f, -.05f, -.2f), new(.4f, .75f, .2f)) { Cell = .02f, Budget = [1000, 500, 200], Shine = .6f }
            .Paint(0xB79CE8, p => p.X + .4f * (p.Y - .35f), .6f)]),
        ("ludo_prop_box", () => [new Solid(Fields.Box(new(0, .28f, 0), new(.27f), .06f), 0xB79CE8, new(-.4f, -.1f, -.4f), new(.4f, .7f, .4f)) { Cell = .022f, Budget = [900, 500, 200], Shine = .4f }
            .Paint(0xFFD34A, p => MathF.Min(MathF.Abs(p.X), MathF.Abs(p.Z)) - .05f, .5f),
            new Solid(Fields.Union(Fields.Torus(new(-.09f, .6f, 0), Vector3.UnitZ, .07f, .03f), Fields.Torus(new(.09f, .6f, 0), Vector3.UnitZ, .07f, .03f)), 0xFFD34A, new(-.25f, .45f, -.1f), new(.25f, .75f, .1f)) { Cell = .014f, Budget = [500, 250, 100], Shine = .5f }]),
    ];

    /// <summary>
    /// The radius .085 and the places at x = -.22 and .22 match the ring of ludo_prop_steal, which
    /// is cut at y = .3. The leg goes up to .34, so the two overlap without a gap.
    /// </summary>
    static Solid Leg(float x) => new Solid(Fields.Capsule(new(x, .06f, 0), new(x, .34f, 0), .085f, .085f), 0xE8504F, new(x - .15f, -.1f, -.15f), new(x + .15f, .5f, .15f)) { Cell = .018f, Budget = [400, 200, 100], Shine = .6f }
        .Paint(0xF7F7FA, p => p.Y - .12f, .8f);
}
