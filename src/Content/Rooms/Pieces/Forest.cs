/*
 * Models woodland furniture from distance fields, functions of a point that fall below zero inside
 * a shape. A class passes its identity, price and size to the Furniture constructor, overrides the
 * properties in which it differs, and builds its body in Make through Add, Board, Block or Rings.
 * Both keeps the overlap of two fields, Union and Blend join them, and Paint recolours where its
 * own field is below zero, with later coats over earlier ones. Y points up from the floor at 0,
 * sizes given to boxes and boards are half sizes, and the colours come mostly from the shared
 * Woods palette.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Content.Modelling;

namespace Content.Rooms.Pieces;

/// <summary>Grown rather than made: bark, moss, leaves, and mushrooms with dots.</summary>
static class Woods
{
    /// <summary>
    /// Colours are 0xRRGGBB. Several pieces read the same name, so a new Moss changes the bed, the
    /// stump, the table foot, the lamp, the shelf and the rug together.
    /// </summary>
    public const int Bark = 0xA9775A, Cut = 0xF0CFA0, Moss = 0x8CC588, Leaf = 0x6DB587, Light = 0xA9D79B, Birch = 0xFBF3E8, Mark = 0x8D7468, Cap = 0xE9776B, Dot = 0xFFF4E2;
}

sealed class LeafBed() : Furniture("bed_leaf", "Bed of leaves", "树叶床", "bed", 230, 8, 5, 9)
{
    public override IReadOnlyList<Seat> Seats => [new(new(0, .02f, .86f))];

    public override Perch Perch => new(101003, new(-.42f, .47f, -.12f), new(.42f, .47f, -.12f));

    /// <summary>
    /// The overlap of two spheres gives a pointed leaf: it is .68 - .42 = .26 wide to either side
    /// and runs from about y = 0 to 1.07, so its foot is at the origin, where Make turns and scales
    /// it. The last field thins it to .035 either side of Z = 0.
    /// </summary>
    static readonly Field blade = Fields.Both(Fields.Both(Fields.Sphere(new(.42f, .54f, 0), .68f), Fields.Sphere(new(-.42f, .54f, 0), .68f), .03f), p => MathF.Abs(p.Z) - .035f, .03f);

    /// <summary>
    /// The head lies towards -Z and the feet towards +Z. Heights build on each other: the mattress
    /// ends at .38, the leaf cover at .48, and the veins and pillows are placed by that.
    /// </summary>
    protected override void Make()
    {
        // Two logs lie along it, and show their rings.
        foreach (float x in new[] { -.8f, .8f })
            Add(Fields.Both(Fields.Capsule(new(x, .17f, -1.2f), new(x, .17f, 1.3f), .165f, .165f), Fields.Box(new(x, .17f, .06f), new(.2f, .2f, 1.03f), .02f), .02f), Woods.Bark, new(x, .17f, .06f), new(.2f, .2f, 1.08f), 170, .1f, .026f)
                .Paint(Woods.Cut, p => 1.06f - p.Z, .1f);
        Board(new(0, .25f, .04f), new(.80f, .13f, .98f), Woods.Birch, .05f, .1f);
        // One large leaf to sleep under, with its veins.
        Board(new(0, .385f, .46f), new(.87f, .095f, .62f), Woods.Leaf, .08f, .15f);
        // The turned-down edge is .005 wider and .007 higher than the leaf cover, so it wraps
        // round the cover's end at Z = -.16 instead of sharing its surfaces.
        Board(new(0, .39f, -.14f), new(.875f, .097f, .08f), 0xF4F9E4, .07f, .1f);
        // Centred on the cover's top at .48, so half of its .006 thickness shows above it.
        Board(new(0, .48f, .5f), new(.018f, .003f, .5f), Woods.Light, 0, .15f);
        // i % 2 picks the side and the whole-number i / 2 picks the row: i = 3 gives the right
        // side and Z = .52. The turn changes sign with the side, which makes the veins mirror each
        // other.
        for (int i = 0; i < 6; i++)
            Board(new((i % 2 * 2 - 1) * .32f, .48f, .22f + i / 2 * .3f), new(.34f, .003f, .012f), Woods.Light, 0, .15f, Quaternion.CreateFromAxisAngle(Vector3.UnitY, (i % 2 * 2 - 1) * .5f));
        foreach (float x in new[] { -.4f, .4f })
            Block(new(x, .47f, -.62f), new(.34f, .095f, .2f), .09f, 0xFFFAEE, 120, turn: Quaternion.CreateFromYawPitchRoll(0, .2f, 0));
        // Five leaves stand behind one's head.
        (float X, float Lean, float Height, int Colour)[] leaves = [(0, 0, .66f, Woods.Light), (-.34f, .34f, .58f, Woods.Leaf), (.34f, -.34f, .58f, Woods.Leaf), (-.62f, .5f, .46f, Woods.Moss), (.62f, -.5f, .46f, Woods.Moss)];
        // Leaves to the left have a positive lean and those to the right a negative one, because a
        // positive turn about Z tips the top towards -X. Changing only one of the two signs would
        // make the fan cross over.
        foreach (var (i, (x, lean, height, colour)) in leaves.Index())
        {
            // Turn and foot are declared inside the loop, so the paint function of each leaf keeps
            // its own pair.
            var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, lean);
            // The small step back in Z keeps the overlapping leaves from sharing a face. The
            // middle is the centre of the leaf's bounds: .66 * .82 = .54, half the height of the
            // unscaled blade.
            Vector3 foot = new(x * .8f, .2f, -.99f - .012f * i), middle = foot + Vector3.Transform(new(0, height * .82f, 0), turn);
            // Brings a point back into the leaf's upright position by undoing the move and the
            // turn, but not the scale. The midrib therefore stays .032 wide on small leaves too.
            Vector3 In(Vector3 p) => Vector3.Transform(p - foot, Quaternion.Conjugate(turn));
            // Dividing by .66 makes the first leaf full size, and .58 gives a scale of about .88.
            // The first leaf is itself Light, so its rib takes the darker Leaf colour.
            Add(Fields.At(blade, foot, turn, height / .66f), colour, middle, new(.52f, .62f, .08f), 140, .15f, .024f)
                .Paint(i == 0 ? Woods.Leaf : Woods.Light, p => MathF.Abs(In(p).X) - .016f, .15f);
        }
    }
}

sealed class MossyStump() : Furniture("stool_stump", "Mossy stump", "青苔树桩", "seat", 45, 4, 2, 4)
{
    public override IReadOnlyList<Seat> Seats => [new(new(0, 0, .04f), Clip: "sit_low")];

    public override Perch Perch => new(113001, new Vector3(0, .34f, 0));

    protected override void Make()
    {
        // Loft takes cross-sections from the bottom up: a height, then the half widths in X and Z.
        var roots = new List<Field> { Fields.Loft(0, new(0, .34f, .34f, 0), new(.07f, .3f, .3f, 0), new(.25f, .285f, .285f, 0)) };
        // A step of 1.257 is a fifth of a turn, so the five roots spread evenly. They fall from
        // .14 near the trunk to .03 at their tips.
        for (int i = 0; i < 5; i++)
            roots.Add(Fields.Capsule(new(.2f * MathF.Cos(i * 1.257f + .3f), .14f, .2f * MathF.Sin(i * 1.257f + .3f)), new(.4f * MathF.Cos(i * 1.257f + .3f), .03f, .4f * MathF.Sin(i * 1.257f + .3f)), .09f, .05f));
        // The root tips reach .03 - .05 = -.02, below the floor, so Above cuts the whole trunk
        // flat at .004.
        Add(Fields.Both(Fields.Blend(.06f, [.. roots]), Fields.Above(.004f)), Woods.Bark, new(0, .14f, 0), new(.48f, .18f, .48f), 520, .08f, .022f);
        // The cushion of moss hangs down a little.
        Add(Fields.Blend(.05f, Fields.Loft(0, new(.22f, .29f, .29f, 0), new(.25f, .33f, .33f, 0), new(.31f, .32f, .32f, 0), new(.345f, .26f, .26f, 0)),
            Fields.Sphere(new(.24f, .22f, .2f), .07f), Fields.Sphere(new(-.27f, .21f, .14f), .075f), Fields.Sphere(new(.02f, .2f, .3f), .065f)), Woods.Moss, new(0, .26f, 0), new(.39f, .13f, .4f), 520, .05f, .02f)
            .Paint(Woods.Light, p => new Vector2(p.X - .06f, p.Z + .04f).Length() - .16f, .05f);
        // Something grows at its side.
        Add(Fields.Capsule(new(.37f, .02f, .2f), new(.38f, .13f, .21f), .025f, .02f), Woods.Dot, new(.375f, .08f, .205f), new(.04f, .09f, .04f), 40, .1f, .014f);
        // The ellipsoid is cut at .125, which leaves a dome up to .19. The stem ends at .15,
        // inside the dome, so no gap shows between them.
        Add(Fields.Both(Fields.Ellipsoid(new(.38f, .13f, .21f), new(.065f, .06f, .065f)), Fields.Above(.125f), .01f), Woods.Cap, new(.38f, .16f, .21f), new(.09f, .06f, .09f), 100, .3f, .012f);
    }
}

sealed class MushroomTable() : Furniture("table_mushroom", "Mushroom table", "蘑菇桌", "table", 70, 5, 3, 5)
{
    public override bool Carries => true;

    protected override void Make()
    {
        // The moss edge waves between .025 and .075 above the floor. The factor 7 has to stay a
        // whole number, or the wave would not meet itself where Atan2 jumps from π to -π.
        Add(Fields.Loft(0, new(0, .27f, .27f, 0), new(.1f, .25f, .25f, 0), new(.34f, .17f, .17f, 0), new(.56f, .2f, .2f, 0)), Woods.Dot, new(0, .29f, 0), new(.32f, .32f, .32f), 340, .1f, .026f)
            .Paint(Woods.Moss, p => p.Y - .05f - .025f * MathF.Sin(MathF.Atan2(p.Z, p.X) * 7), .05f);
        // The nearest dot decides the distance. The large one ignores Y, so it is a column through
        // the cap, while the seven others are spheres around the rim.
        Field dots = p =>
        {
            float least = new Vector2(p.X - .1f, p.Z + .06f).Length() - .12f;
            // The step of .898 is a seventh of a turn. Heights alternate between .72 and .67, and
            // radii run through .085, .073 and .061: i = 4 gives .72 and .073.
            for (int i = 0; i < 7; i++)
                least = MathF.Min(least, (p - new Vector3(.44f * MathF.Cos(i * .898f), .72f - i % 2 * .05f, .44f * MathF.Sin(i * .898f))).Length() - .085f + i % 3 * .012f);
            return least;
        };
        // The cap starts at .5 and the stem ends at .56, so they overlap. The pale coat covers
        // what lies below .535, and the dots go on last.
        Add(Fields.Loft(0, new(.5f, .5f, .5f, 0), new(.545f, .59f, .59f, 0), new(.62f, .6f, .6f, 0), new(.71f, .53f, .53f, 0), new(.75f, .44f, .44f, 0)), Woods.Cap, new(0, .625f, 0), new(.65f, .15f, .65f), 980, .3f, .022f)
            .Paint(0xFFE9CF, Fields.Below(.535f), .05f)
            .Paint(Woods.Dot, dots, .2f);
    }
}

sealed class FireflyLamp() : Furniture("lamp_firefly", "Firefly lantern", "萤火虫灯笼", "lamp", 60, 3, 7, 3)
{
    /// <summary>
    /// The lantern hangs at Z = 0 with a radius of .15, so this point is well in front of its
    /// surface rather than within it.
    /// </summary>
    public override Vector3? Glow => new(.22f, 1.12f, .48f);

    protected override void Make()
    {
        // An ellipsoid centred on the floor, of which only the upper half is kept, as a mound .11
        // high.
        Add(Fields.Both(Fields.Ellipsoid(new(0, 0, 0), new(.26f, .11f, .24f)), Fields.Above(.004f)), Woods.Moss, new(0, .05f, 0), new(.3f, .09f, .28f), 160, .05f, .02f);
        // A branch bends over, and carries the lantern.
        Add(Fields.Blend(.02f, Fields.Limb(new(-.06f, .04f, 0, .042f), new(-.12f, .6f, 0, .032f), new(-.05f, 1.25f, 0, .026f), new(.12f, 1.5f, 0, .02f), new(.25f, 1.42f, 0, .014f)),
            Fields.Capsule(new(-.1f, .86f, 0), new(-.24f, 1.06f, .02f), .018f, .01f)), Woods.Bark, new(0, .78f, 0), new(.32f, .8f, .08f), 330, .1f, .018f);
        // Two leaves grow from the twig's end, so their foot must move along with the end of that
        // capsule. Their opposite leans spread them apart.
        Add(Fields.Union(Leaf(new(-.24f, 1.06f, .02f), .5f), Leaf(new(-.24f, 1.06f, .02f), -.7f), Leaf(new(.06f, 1.47f, 0), .4f)), Woods.Leaf, new(-.08f, 1.32f, 0), new(.34f, .36f, .08f), 240, .2f, .014f);
        Add(Fields.Capsule(new(.24f, 1.3f, 0), new(.24f, 1.42f, 0), .007f, .007f), Woods.Bark, new(.24f, 1.36f, 0), new(.02f, .08f, .02f), 24, .1f, .01f);
        // The lantern is modelled round the Y axis and then moved by .24. Min joins the two bark
        // bands, below .985 and above 1.255. The fireflies are painted spots near the front
        // surface.
        Add(Fields.At(Fields.Loft(0, new(.96f, .09f, .09f, 0), new(1.0f, .13f, .13f, 0), new(1.12f, .15f, .15f, 0), new(1.24f, .12f, .12f, 0), new(1.28f, .07f, .07f, 0)), new(.24f, 0, 0)),
            0xFFF0B4, new(.24f, 1.12f, 0), new(.19f, .2f, .19f), 420, .6f, .018f)
            .Paint(Woods.Bark, p => MathF.Min(p.Y - .985f, 1.255f - p.Y), .2f)
            .Paint(0xFFD04F, Fields.Union(Fields.Sphere(new(.19f, 1.16f, .13f), .024f), Fields.Sphere(new(.3f, 1.08f, .13f), .02f), Fields.Sphere(new(.25f, 1.2f, .13f), .016f)), .3f);

        // The leaf begins .015 below its foot, so it grows out of the wood without a gap. It turns
        // about the foot, not about its own middle.
        static Field Leaf(Vector3 foot, float lean) => Fields.At(Fields.Ellipsoid(new(0, .085f, 0), new(.045f, .1f, .02f)), foot, Quaternion.CreateFromAxisAngle(Vector3.UnitZ, lean));
    }
}

sealed class BirchShelf() : Furniture("shelf_birch", "Birch shelf", "白桦书架", "shelf", 110, 6, 7, 2)
{
    /// <summary>
    /// Five colours, with the index wrapped by the length. Neighbouring books are two places apart,
    /// so they never share a colour while the entries differ.
    /// </summary>
    static readonly int[] covers = [0x6DB587, 0xE9776B, 0xF3C56B, 0xA9775A, 0x8FB7C9];

    protected override void Make()
    {
        // The capsules run past both ends and the box cuts them at 0 and 1.72, which gives flat
        // ends instead of round ones.
        foreach (float x in new[] { -.62f, .62f })
            Add(Fields.Both(Fields.Capsule(new(x, -.2f, 0), new(x * 1.01f, 2, 0), .082f, .074f), Fields.Box(new(x, .86f, 0), new(.2f, .86f, .2f), .01f), .01f), Woods.Birch, new(x, .86f, 0), new(.11f, .9f, .11f), 150, .1f, .026f)
                .Paint(Woods.Mark, p =>
                {
                    // Finds the nearest row of bark marks, .21 apart, and the angle from that
                    // row's mark. Each row is turned by a further 1.9 radians, so the marks don't
                    // line up.
                    float row = MathF.Round(p.Y / .21f), turn = MathF.Atan2(p.Z, p.X - x) - row * 1.9f;
                    // Wraps the angle to between -π and π. Row 2 at angle -2.5 gives -6.3, which
                    // becomes about -.02 and hits the mark; unwrapped, it would miss.
                    turn -= MathF.Tau * MathF.Round(turn / MathF.Tau);
                    // Max demands both conditions: within .013 of the row's height and within .6
                    // radians of the mark's middle.
                    return MathF.Max(MathF.Abs(p.Y - row * .21f) - .013f, MathF.Abs(turn) - .6f);
                }, .1f)
                .Paint(Woods.Cut, p => 1.705f - p.Y, .1f);
        // Half logs, flat side up.
        foreach (float y in new[] { .2f, .72f, 1.24f })
            Add(Fields.Both(Fields.Both(Fields.Capsule(new(-1, y, 0), new(1, y, 0), .19f, .19f), Fields.Below(y), .01f), Fields.Box(new(0, y - .04f, 0), new(.74f, .055f, .2f), .01f), .01f), Woods.Bark, new(0, y - .05f, 0), new(.78f, .09f, .22f), 130, .1f, .024f)
                .Paint(Woods.Cut, p => MathF.Min(y - .012f - p.Y, .73f - MathF.Abs(p.X)), .15f);
        // These have to match the heights of the half logs above, whose flat tops the books stand
        // on.
        float[] floors = [.2f, .72f, 1.24f];
        for (int row = 0; row < 3; row++)
        {
            // The middle row starts further right, since the acorn takes its left side at X =
            // -.34.
            float x = row == 1 ? -.08f : -.5f;
            for (int i = 0; i < 4; i++)
            {
                // Both are half sizes. In row 0 the second book has wide = .055 and high = .18, so
                // it is .11 wide and .36 tall, and fits below the next shelf.
                float wide = .042f + .013f * ((i + row) % 3), high = .13f + .025f * ((i * 2 + row) % 3);
                // X is the book's left edge here, so adding the half width finds its middle.
                // Adding the half height to the floor keeps its foot on the shelf.
                Board(new(x + wide, floors[row] + high, .01f), new(wide, high, .11f), covers[(i * 2 + row) % covers.Length], .01f, .15f);
                x += wide * 2 + .012f;
            }
        }
        // An acorn, and a pot of fern.
        Add(Fields.Ellipsoid(new(-.34f, .83f, .02f), new(.085f, .11f, .085f)), 0xE0A867, new(-.34f, .84f, .02f), new(.12f, .14f, .12f), 100, .4f, .016f)
            .Paint(Woods.Bark, p => .855f - p.Y, .05f);
        // The two lower spheres reach down to .19, just into the shelf at .2, so the clump does
        // not float.
        Add(Fields.Union(Fields.Sphere(new(.28f, .34f, 0), .12f), Fields.Sphere(new(.38f, .28f, .04f), .09f), Fields.Sphere(new(.18f, .28f, .03f), .09f)), Woods.Moss, new(.28f, .3f, .02f), new(.22f, .18f, .16f), 130, .05f, .02f);
    }
}

sealed class CloverRug() : Furniture("rug_clover", "Lucky clover rug", "四叶草地毯", "rug", 40, 9, 0, 9)
{
    public override string Kind => "carpet";

    /// <summary>
    /// Bands are listed from the middle outwards, with rising sizes.
    /// </summary>
    protected override void Make() => Rings(4, .36f, (.3f, Woods.Light), (.62f, Woods.Moss), (.68f, 0xF4F9E4), (1.04f, Woods.Leaf));
}
