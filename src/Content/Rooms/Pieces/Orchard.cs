/*
 * Builds the orchard set: bed, chair, table, lamp, shelf and rug, shaped or coloured like fruit.
 * Fruit holds the colours they share and two patterns: Segments, used for the chair's cut orange,
 * and Seeds, used for the bed's headboard. Each Make adds solids and may chain Paint calls, where
 * a field below zero marks the painted area and later paint lies over earlier. Painted patterns
 * therefore go from the largest area to the smallest.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Content.Modelling;

namespace Content.Rooms.Pieces;

/// <summary>Good enough to eat: what belongs to the orchard is a fruit, whole or cut.</summary>
static class Fruit
{
    public const int Strawberry = 0xEE6F7B, Seed = 0xFFE3A0, Leaf = 0x79BF89, Stalk = 0x8FA35A, Melon = 0xFF8D86, Rind = 0x6DBB8A, Pith = 0xFFF6E0, Lemon = 0xFFDA62,
        Orange = 0xFFA64D, Kiwi = 0xA6CF62, Skin = 0xA9794F, Pip = 0x5B3A44, Cream = 0xFFF9EE;

    /// <summary>The cut side of what has segments: below zero between them, in a disc around the middle.</summary>
    public static Field Segments(Func<Vector3, Vector2> flat, int count, float radius, float wall) => p =>
    {
        var q = flat(p);
        // The angle is shifted by half a part so that, after rounding, zero is the middle of a
        // segment and the walls lie at either end. With 8 segments the walls are at 0, 45, 90
        // degrees and so on.
        float part = MathF.Tau / count, angle = MathF.Atan2(q.Y, q.X) - part / 2, far = q.Length();
        angle -= part * MathF.Round(angle / part);
        // On a wall the two tangents cancel and the result is wall, above zero. In the middle of
        // one of 8 segments it is wall - .38 * far, so with a wall of .018 the flesh starts about
        // .047 from the centre. The limit of 1.2 keeps the tangent finite for very few segments.
        float between = wall - far * MathF.Cos(MathF.PI / count) * (MathF.Tan(MathF.PI / count) - MathF.Tan(MathF.Min(MathF.Abs(angle), 1.2f)));
        return MathF.Max(far - radius, between);
    };

    /// <summary>Small drops in rows, each below the gap of the row above.</summary>
    public static float Seeds(float x, float y, float apart, float size)
    {
        // Odd rows move sideways by half a gap. The test is against 0 rather than 1, because the
        // remainder of a negative odd row is -1.
        float row = MathF.Round(y / apart), across = x - (row % 2 == 0 ? 0 : apart / 2);
        // Measures from the nearest drop in the row. Shrinking y by .65 makes drops taller than
        // wide: a size of .024 reaches .037 up and down.
        var q = new Vector2(across - apart * MathF.Round(across / apart), (y - row * apart) * .65f);
        return q.Length() - size;
    }
}

sealed class StrawberryBed() : Furniture("bed_strawberry", "Strawberry patch bed", "草莓园床", "bed", 260, 8, 6, 9)
{
    public override IReadOnlyList<Seat> Seats => [new(new(0, .02f, .86f))];

    public override Perch Perch => new(101003, new(-.42f, .47f, -.12f), new(.42f, .47f, -.12f));

    protected override void Make()
    {
        Board(new(0, .16f, .06f), new(.95f, .14f, 1.02f), Fruit.Cream, .07f, .1f);
        Board(new(0, .34f, -.2f), new(.89f, .08f, .74f), 0xFFFDF8, .05f, .1f);
        Board(new(0, .385f, .46f), new(.945f, .1f, .62f), Fruit.Strawberry, .08f, .15f);
        Board(new(0, .39f, -.14f), new(.95f, .102f, .08f), 0xFFD9D6, .07f, .1f);
        // Rows of 6, 6 and 5 seeds, the middle row shifted by half a step: i = 8 lands at x = 0, z
        // = .44. They stand .0035 out of the blanket, whose top is at .485.
        for (int i = 0; i < 17; i++)
            Board(new(-.7f + i % 6 * .28f + i / 6 % 2 * .14f, .4855f, .14f + i / 6 * .3f), new(.016f, .003f, .032f), Fruit.Seed, 0, .2f);
        foreach (float x in new[] { -.42f, .42f })
            Block(new(x, .48f, -.64f), new(.34f, .095f, .2f), .09f, 0xFFF9F0, 120, turn: Quaternion.CreateFromYawPitchRoll(0, .2f, 0));
        // Half a berry is the headboard, its leaves hang over the top.
        Field berry = Fields.Both(Fields.Blend(.2f, Fields.Ellipsoid(new(0, .88f, -1), new(.86f, .44f, .13f)), Fields.Ellipsoid(new(0, .45f, -1), new(.62f, .46f, .12f))), Fields.Above(.01f));
        // The seeds are limited to z above -1, the front half of the headboard.
        Add(berry, Fruit.Strawberry, new(0, .68f, -1), new(.92f, .7f, .18f), 620, .25f, .024f)
            .Paint(Fruit.Seed, p => MathF.Max(Fruit.Seeds(p.X, p.Y - .06f, .26f, .024f), -1 - p.Z), .3f);
        var leaves = new List<Field>();
        // Each leaf hangs from its root and turns about it, so the five fan out: the middle one
        // points straight down, the outer ones about 71 degrees to the side.
        for (int i = -2; i <= 2; i++)
            leaves.Add(Fields.At(Fields.Ellipsoid(new(0, -.15f, 0), new(.085f, .19f, .045f)), new(i * .05f, 1.32f, -.93f), Quaternion.CreateFromAxisAngle(Vector3.UnitZ, i * .62f)));
        Add(Fields.Blend(.02f, [.. leaves, Fields.Capsule(new(0, 1.28f, -.97f), new(.05f, 1.43f, -1), .035f, .028f)]), Fruit.Leaf, new(0, 1.24f, -.95f), new(.42f, .26f, .14f), 220, .2f, .018f);
    }
}

sealed class OrangeChair() : Furniture("chair_orange", "Orange-slice chair", "橙子椅", "seat", 85, 4, 5, 4)
{
    public override IReadOnlyList<Seat> Seats => [new(new(0, 0, -.02f), Clip: "sit_low")];

    public override Perch Perch => new(118001, new Vector3(0, .33f, .04f));

    protected override void Make()
    {
        Legs(.25f, .23f, .16f, .04f, Tints.Wood, 200);
        Add(Fields.Loft(0, new(.14f, .36f, .34f, .02f), new(.18f, .405f, .385f, .02f), new(.27f, .405f, .385f, .02f), new(.33f, .35f, .33f, .02f)), Fruit.Orange, new(0, .235f, .02f), new(.46f, .13f, .44f), 360, .1f, .026f);
        // A whole slice to lean on.
        const float back = -.33f;
        // A negative pitch tips the top backwards, about 8 degrees.
        var lean = Quaternion.CreateFromYawPitchRoll(0, -.14f, 0);
        // A flat disc with a round edge: the distance to a small rectangle of .36 by .025 in
        // radius and depth, less .045. The slice is thus .405 in radius and .07 to either side.
        Field slice = p =>
        {
            var q = new Vector2(new Vector2(p.X, p.Y).Length() - .36f, MathF.Abs(p.Z) - .025f);
            return Vector2.Max(q, default).Length() + MathF.Min(MathF.Max(q.X, q.Y), 0) - .045f;
        };
        var middle = new Vector3(0, .72f, back);
        // Paint sees points of the whole chair, not of the tilted slice. This undoes place and
        // tilt, in that order; the conjugate is the inverse because the rotation has length one.
        Vector3 In(Vector3 p) => Vector3.Transform(p - middle, Quaternion.Conjugate(lean));
        // Both paints keep to the two faces, more than .035 from the middle plane. Pith ends at
        // .355, leaving an orange rim, and the segments at .32, leaving a ring of pith.
        Add(Fields.At(slice, middle, lean), Fruit.Orange, middle, new(.45f, .45f, .16f), 820, .1f, .02f)
            .Paint(Fruit.Pith, p => MathF.Max(new Vector2(In(p).X, In(p).Y).Length() - .355f, .035f - MathF.Abs(In(p).Z)), .1f)
            .Paint(0xFFC073, p => MathF.Max(Fruit.Segments(q => new(In(q).X, In(q).Y), 8, .32f, .018f)(p), .035f - MathF.Abs(In(p).Z)), .25f);
    }
}

sealed class KiwiTable() : Furniture("table_kiwi", "Kiwi table", "奇异果桌", "table", 70, 5, 3, 5)
{
    public override bool Carries => true;

    protected override void Make()
    {
        Legs(.28f, .28f, .62f, .045f, Tints.DarkWood, 300);
        // The paints stop at y = .735, just below the top at .75, so the sides keep the colour of
        // the skin.
        Add(Fields.Loft(0, new(.62f, .5f, .5f, 0), new(.66f, .575f, .575f, 0), new(.72f, .59f, .59f, 0), new(.75f, .56f, .56f, 0)), Fruit.Skin, new(0, .685f, 0), new(.64f, .1f, .64f), 980, .12f, .022f)
            .Paint(Fruit.Kiwi, p => MathF.Max(new Vector2(p.X, p.Z).Length() - .535f, .735f - p.Y), .3f)
            .Paint(Fruit.Pip, p =>
            {
                var q = new Vector2(p.X, p.Z);
                // Fourteen rays, with pips at .27 on even ones and .33 on odd ones. Rays -7 and 7
                // are the same line and both odd, so the pattern also meets behind.
                float part = MathF.Tau / 14, angle = MathF.Atan2(q.Y, q.X), far = q.Length();
                int i = (int)MathF.Round(angle / part);
                var pip = new Vector2(far - (i % 2 == 0 ? .27f : .33f), far * (angle - i * part));
                // Shrinking the outward distance stretches each pip along its ray, to about .031
                // against .017 across.
                return MathF.Max(new Vector2(pip.X * .55f, pip.Y).Length() - .017f, .735f - p.Y);
            }, .4f)
            .Paint(Fruit.Pith, p => MathF.Max(new Vector2(p.X, p.Z * 1.15f).Length() - .17f, .735f - p.Y), .2f);
    }
}

sealed class LemonLamp() : Furniture("lamp_lemon", "Lemon lamp", "柠檬灯", "lamp", 55, 2, 7, 2)
{
    public override Vector3? Glow => new(0, 1.16f, .46f);

    public override bool GoesOnTop => true;

    protected override void Make()
    {
        Add(Fields.Loft(0, new(0, .18f, .18f, 0), new(.04f, .175f, .175f, 0), new(.08f, .06f, .06f, 0)), Fruit.Leaf, new(0, .04f, 0), new(.22f, .07f, .22f), 160, .3f, .018f);
        Add(Fields.Limb(new(0, .05f, 0, .026f), new(.03f, .45f, 0, .022f), new(-.02f, .8f, 0, .02f), new(0, 1.05f, 0, .02f)), Fruit.Stalk, new(0, .55f, 0), new(.08f, .56f, .06f), 150, .2f, .018f);
        Add(Fields.Blend(.06f, Fields.Ellipsoid(new(0, 1.17f, 0), new(.205f, .23f, .205f)), Fields.Sphere(new(0, 1.405f, 0), .05f), Fields.Sphere(new(0, .94f, 0), .05f)), Fruit.Lemon, new(0, 1.17f, 0), new(.25f, .32f, .25f), 460, .3f, .02f);
        Add(Fields.Union(Leaf(1, .55f), Leaf(-1, .95f)), Fruit.Leaf, new(0, 1.5f, 0), new(.3f, .13f, .1f), 240, .2f, .014f);

        // The leaf's middle is .11 above its root, so it turns about the root on the lemon's tip.
        // The minus sign makes side 1 lean towards +x.
        static Field Leaf(int side, float lean) =>
            Fields.At(Fields.Ellipsoid(new(0, .11f, 0), new(.055f, .125f, .025f)), new(0, 1.42f, 0), Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -side * lean));
    }
}

sealed class FruitCrates() : Furniture("shelf_crates", "Market crates", "水果箱架", "shelf", 95, 5, 7, 2)
{
    protected override void Make()
    {
        (float Side, int Fruit, float Size)[] crates = [(0, Fruit.Orange, .1f), (.05f, 0xE98579, .095f), (-.04f, 0xB7D66E, .1f)];
        for (int i = 0; i < crates.Length; i++)
        {
            var (side, colour, size) = crates[i];
            // Crates start at 0, .53 and 1.06. Boards and fruit are all measured from foot and
            // side, so a crate shifts as a whole.
            float foot = i * .53f;
            Board(new(side, foot + .02f, 0), new(.54f, .02f, .21f), Tints.Wood, .01f);
            Board(new(side, foot + .24f, -.2f), new(.54f, .22f, .014f), 0xC98A5E, .01f);
            foreach (float x in new[] { -.53f, .53f })
                Board(new(side + x, foot + .25f, 0), new(.022f, .25f, .21f), Tints.Wood, .012f);
            Board(new(side, foot + .1f, .205f), new(.54f, .055f, .014f), 0xE9B387, .01f);
            var heap = new List<Field>();
            // Every other fruit lies .03 higher and further forward. Adding i swaps the pattern
            // from crate to crate.
            for (int k = 0; k < 5; k++)
                heap.Add(Fields.Sphere(new(side - .4f + k * .2f, foot + .15f + (k + i) % 2 * .03f, .03f + (k + i) % 2 * .03f), size));
            Add(Fields.Union([.. heap]), colour, new(side, foot + .17f, .04f), new(.54f, .16f, .16f), 250, .35f, .022f);
        }
        Board(new(-.04f, 1.585f, 0), new(.57f, .02f, .225f), Tints.Wood, .012f);
    }
}

sealed class MelonRug() : Furniture("rug_melon", "Watermelon rug", "西瓜地毯", "rug", 45, 9, 0, 9)
{
    public override string Kind => "carpet";

    protected override void Make()
    {
        Rings((.62f, Fruit.Melon), (.84f, 0xFF9F97), (.91f, Fruit.Pith), (.97f, 0xB9E0A4), (1.08f, Fruit.Rind));
        for (int i = 0; i < 16; i++)
        {
            // Pips alternate between two circles, both on the red flesh; an even count keeps them
            // alternating all the way round.
            float angle = i * MathF.Tau / 16 + .1f, far = i % 2 == 0 ? .68f : .42f;
            // Turning by -angle about y points the long side outwards, since a positive turn takes
            // +x towards -z.
            Board(new(far * MathF.Cos(angle), .028f, far * MathF.Sin(angle)), new(.042f, .006f, .022f), Fruit.Pip, 0, .3f, Quaternion.CreateFromAxisAngle(Vector3.UnitY, -angle));
        }
    }
}
