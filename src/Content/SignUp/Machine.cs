/*
 * Models the machine, the halves and belt of the capsule, and the present, as solids made of
 * joined distance fields. Each Part has a field, a colour and a box that must hold the whole
 * shape, and one save call puts several parts under one name. Faces are painted on by fields that
 * measure x and y alone, cut down to the front half. The capsule's pieces share one ball, so they
 * fit together around the origin.
 */
using System;
using System.Numerics;
using Content.Modelling;
using static Content.SignUp.SignUpFiles;

namespace Content.SignUp;

/// <summary>The little machine with a face that eats the card, and the capsules that it gives.</summary>
static class Machine
{
    const int Ink = 0x3B2A3A, Cream = 0xFFF3E8, Coral = 0xF2776B, Rose = 0xF7A79C, Sun = 0xFFC94D, Mint = 0x7CCDB2, White = 0xFFFFFF;
    const float Radius = .58f;

    public static void Write(Action<string, Solid[]> save)
    {
        // The face looks along -z. Its marks reach through the whole depth, so Max with p.Z keeps
        // them off the back; that is also why the cream plate can be 9 deep. White follows ink,
        // because the glints lie inside the eyes. On the lid, ink marks the slot: .38 to either
        // side, .05 in depth and only above y 1.3. Feet and arms are given for one side and
        // mirrored, so their boxes span both; the aerial stands on one side only, and so does its
        // box.
        save("machine",
        [
            // It stands on the ground and looks at the person.
            Part(Fields.Box(new(0, .68f, 0), new(.74f, .56f, .42f), .2f), Coral, new(-.8f, .08f, -.48f), new(.8f, 1.3f, .48f), 2600)
                .Paint(Cream, p => MathF.Max(Plate(new(0, .76f, 0), .54f, .3f, .2f, 9, 0)(p), p.Z))
                .Paint(Rose, p => MathF.Max(MathF.Min(Dot(p, -.36f, .68f, .07f), Dot(p, .36f, .68f, .07f)), p.Z))
                .Paint(Ink, p => MathF.Max(MathF.Min(MathF.Min(Dot(p, -.22f, .8f, .065f), Dot(p, .22f, .8f, .065f)),
                    Smile(p, 0, .75f, .1f, .02f)), p.Z))
                .Paint(White, p => MathF.Max(MathF.Min(Dot(p, -.2f, .825f, .022f), Dot(p, .24f, .825f, .022f)), p.Z)),
            Part(Fields.Box(new(0, 1.27f, 0), new(.5f, .11f, .3f), .09f), Cream, new(-.56f, 1.1f, -.36f), new(.56f, 1.43f, .36f), 900)
                .Paint(Ink, p => MathF.Max(MathF.Max(MathF.Abs(p.X) - .38f, MathF.Abs(p.Z) - .05f), 1.3f - p.Y)),
            Part(Fields.Mirror(Fields.Ellipsoid(new(.4f, .1f, -.06f), new(.2f, .11f, .26f))), Ink, new(-.65f, -.05f, -.36f),
                new(.65f, .24f, .24f), 500),
            Part(Fields.Mirror(Fields.Blend(.04f, Fields.Capsule(new(.7f, .66f, 0), new(.92f, .56f, 0), .05f, .05f),
                Fields.Sphere(new(.95f, .54f, 0), .1f))), Mint, new(-1.1f, .4f, -.15f), new(1.1f, .8f, .15f), 700),
            Part(Fields.Blend(.03f, Fields.Capsule(new(.58f, 1.15f, 0), new(.66f, 1.5f, 0), .025f, .02f),
                Fields.Sphere(new(.67f, 1.56f, 0), .085f)), Sun, new(.5f, 1.05f, -.12f), new(.8f, 1.7f, .12f), 400),
        ]);
        // Cut at -.02 for the lower half and at .02 for the upper, which leaves a gap of .04
        // between them. The belt reaches .045 up and down and covers it.
        var ball = Fields.Sphere(default, Radius);
        // White, so that each page gives it another colour.
        save("capsule_low",
        [
            Part(Fields.Both(ball, Fields.Below(-.02f), .03f), White, new(-.65f, -.65f, -.65f), new(.65f, .05f, .65f), 1800)
                .Paint(0xFFE3DC, p => MathF.Max(MathF.Min(Dot(p, -.3f, -.27f, .05f), Dot(p, .3f, -.27f, .05f)), p.Z))
                .Paint(Ink, p => MathF.Max(MathF.Min(MathF.Min(Dot(p, -.17f, -.2f, .04f), Dot(p, .17f, -.2f, .04f)),
                    Smile(p, 0, -.23f, .075f, .014f)), p.Z)),
        ]);
        save("capsule_top", [Part(Fields.Both(ball, Fields.Above(.02f), .03f), White, new(-.65f, -.05f, -.65f), new(.65f, .65f, .65f),
            900)]);
        // The ring's middle line lies .01 inside the ball's surface, so the belt is sunk into both
        // halves and stands out by .035.
        save("capsule_belt", [Part(Fields.Torus(default, Vector3.UnitY, Radius - .01f, .045f), Cream, new(-.7f, -.08f, -.7f),
            new(.7f, .08f, .7f), 900)]);
        // A heart: two balls side by side, blended with a capsule that narrows from .13 to .03
        // towards the bottom. It ends at y .04, just above the floor of its box.
        save("present",
        [
            Part(Fields.Blend(.06f, Fields.Sphere(new(-.09f, .24f, 0), .12f), Fields.Sphere(new(.09f, .24f, 0), .12f),
                Fields.Capsule(new(0, .2f, 0), new(0, .07f, 0), .13f, .03f)), Coral, new(-.25f, 0, -.16f), new(.25f, .4f, .16f), 400),
        ]);
    }

    /// <summary>
    /// Cells are coarser than on the flat pieces. The budget falls to a third and an eighth: 900
    /// gives 900, 300 and 112. A shape that is moved or enlarged needs its low and high corners
    /// moved as well.
    /// </summary>
    static Solid Part(Field shape, int colour, Vector3 low, Vector3 high, int budget) =>
        new(shape, colour, low, high) { Cell = .02f, Budget = [budget, budget / 3, budget / 8], Shine = .3f };
}
