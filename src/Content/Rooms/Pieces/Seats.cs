/*
 * Builds things to sit or lie on: a sofa, a stool, a bed, a cushion and a bean bag. Make gives the
 * shape, while Seats and Perch hold places fitted to it by hand, so a change in height or width
 * must be carried over to them. Where a piece comes in several dyes, Make takes its colours by
 * position from Colours. UsualColours and each entry in Dyes therefore list the same number of
 * colours in the same order.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Content.Modelling;

namespace Content.Rooms.Pieces;

sealed class CloudSofa() : Furniture("sofa_cloud", "Cloud sofa", "云朵沙发", "seat", 150, 9, 5, 4)
{
    /// <summary>
    /// The two places share x = .46 and -.46 with the seat cushions in Make and with Perch.
    /// </summary>
    public override IReadOnlyList<Seat> Seats => [new(new(-.46f, 0, .08f), Clip: "sit_sunk"), new(new(.46f, 0, .08f), Clip: "sit_sunk")];

    public override Perch Perch => new(120001, new(-.46f, .39f, .08f), new(.46f, .39f, .08f));

    /// <summary>
    /// First the body with back and arms, then the two seat cushions.
    /// </summary>
    protected override int[] UsualColours => [Tints.Sky, 0xBFDFF5];

    protected override IReadOnlyList<Dye> Dyes =>
    [
        new("dawn", "Dawn cloud sofa", "朝霞云朵沙发", 0xF5A99B, 0xFBCBBE), new("mint", "Mint cloud sofa", "薄荷云朵沙发", Tints.Mint, 0xBDE3D3),
        new("thunder", "Thundercloud sofa", "雷雨云沙发", 0x8D83B8, 0xB4ABD6),
    ];

    protected override void Make()
    {
        Legs(.88f, .26f, .14f, .045f, Tints.DarkWood, 160);
        Block(new(0, .20f, .0f), new(1.04f, .09f, .42f), .08f, Colours[0], 240);
        foreach (float x in new[] { -.46f, .46f })
            Block(new(x, .31f, .04f), new(.445f, .085f, .37f), .08f, Colours[1], 240);
        Field back = Fields.Blend(.09f, Fields.Sphere(new(-.62f, .66f, -.32f), .27f), Fields.Sphere(new(0, .74f, -.32f), .32f),
            Fields.Sphere(new(.62f, .66f, -.32f), .27f),
            Fields.Box(new(0, .48f, -.34f), new(.9f, .2f, .08f), .08f));
        // The balls of the back are up to .32 in radius and would bulge far over the seat. Keeping
        // only what lies within .13 of z = -.34 leaves their cloudy outline but makes the back
        // flat.
        Field thin = Fields.Both(back, Fields.Box(new(0, .6f, -.34f), new(1.1f, .6f, .13f), .1f), .04f);
        // Only the arm at +x is written out; Mirror supplies the other.
        Field arms = Fields.Mirror(Fields.Capsule(new(.98f, .42f, -.28f), new(.98f, .42f, .26f), .115f, .105f));
        Add(Fields.Blend(.04f, thin, arms), Colours[0], new(0, .6f, -.04f), new(1.14f, .54f, .5f), 620, cell: .03f);
    }
}

sealed class CookieStool() : Furniture("stool_cookie", "Cookie stool", "饼干凳", "seat", 25, 3, 2, 3)
{
    public override IReadOnlyList<Seat> Seats => [new(new(0, 0, .04f), Clip: "sit_low")];

    public override Perch Perch => new(113001, new Vector3(0, .34f, 0));

    protected override void Make()
    {
        Legs(.19f, .19f, .2f, .04f, Tints.Wood, 260);
        var chips = new List<Field>();
        // Steps of 2.5 radians and three distances, about .08, .15 and .23, scatter the chips the
        // same way each time. They are used only as paint: their centres lie just above the
        // cookie's top, so each leaves a round spot and no bump.
        for (int i = 0; i < 7; i++)
            chips.Add(Fields.Sphere(new(.2f * MathF.Cos(i * 2.5f) * (i % 3 + 1) / 2.6f, .35f,
                .2f * MathF.Sin(i * 2.5f) * (i % 3 + 1) / 2.6f), .04f));
        Add(Fields.Loft(0, new(.22f, .31f, .31f, 0), new(.25f, .345f, .345f, 0), new(.31f, .345f, .345f, 0), new(.345f, .30f, .30f, 0)),
            0xE8B273, new(0, .28f, 0), new(.4f, .12f, .4f), 700)
            .Paint(0x8A5A44, Fields.Union([.. chips]), .25f);
    }
}

sealed class CloudBed() : Furniture("bed_cloud", "Dreamy bed", "美梦床", "bed", 180, 8, 5, 9)
{
    public override IReadOnlyList<Seat> Seats => [new(new(0, .02f, .86f))];

    public override Perch Perch => new(101003, new(-.42f, .47f, -.12f), new(.42f, .47f, -.12f));

    // blanket, its turned edge, the wood and its light parts
    protected override int[] UsualColours => [0x9CC8EC, 0xF6F1FF, Tints.Wood, 0xEBB98F];

    /// <summary>
    /// Four colours each, in the order given above UsualColours.
    /// </summary>
    protected override IReadOnlyList<Dye> Dyes =>
    [
        new("berry", "Rosy dreamy bed", "玫瑰美梦床", 0xF08A93, 0xFFEDEA, 0xFFF1E0, 0xF9C3BA), new("meadow", "Meadow bed", "青草床", 0x8FCBA6, 0xFFF6DC, 0xC58C62, 0xDFAE82),
        new("night", "Moonlit bed", "月光床", 0x7C86C9, 0xFFE9A8, 0xA48CC8, 0xC7B4E2),
    ];

    protected override void Make()
    {
        Board(new(0, .16f, .06f), new(.96f, .12f, 1.02f), Colours[2], .05f, .25f);
        Block(new(0, .33f, .06f), new(.9f, .1f, .98f), .08f, Tints.Cream, 220);
        // The paint covers z below -.16. The blanket begins at -.32, so the turned edge is a strip
        // .16 long.
        Add(Fields.Box(new(0, .385f, .38f), new(.945f, .095f, .70f), .085f), Colours[0], new(0, .385f, .38f), new(1, .14f, .76f), 380,
            cell: .03f)
            .Paint(Colours[1], p => p.Z + .16f);
        // One pillow for each sleeper, at the same x as the two places in Perch.
        foreach (float x in new[] { -.42f, .42f })
            Block(new(x, .48f, -.66f), new(.35f, .095f, .21f), .09f, 0xFFF9F0, 200, turn: Quaternion.CreateFromYawPitchRoll(0, .2f, 0));
        // a bear looks over the headboard
        Field Ear(float size) => Fields.Mirror(Fields.Ellipsoid(new(.24f, 1.17f, -1.0f), new(size, size, .07f)));
        // Ear is used twice: at .105 it shapes the bear's ears, at .06 it paints their insides.
        // Returning 1 behind z = -1 keeps that paint off the back of the headboard. Muzzle comes
        // before eyes and nose, because the nose lies within it and later paint wins.
        Add(Fields.Blend(.03f, Fields.Box(new(0, .55f, -1.0f), new(.96f, .40f, .05f), .05f), Fields.Ellipsoid(new(0, .97f, -1.0f), new(.33f, .27f, .09f)), Ear(.105f)),
            Colours[2], new(0, .66f, -1.0f), new(1.02f, .66f, .14f), 440, .25f)
            .Paint(Colours[3], Fields.Union(Fields.Box(new(0, .50f, -.95f), new(.8f, .26f, .03f), .03f), p => p.Z < -1 ? 1 : Ear(.06f)(p)), .25f)
            .Paint(0xFBE3C8, Fields.Ellipsoid(new(0, .925f, -.91f), new(.12f, .085f, .06f)), .25f)
            .Paint(0x5A3A34, Fields.Union(Fields.Mirror(Fields.Sphere(new(.125f, 1.01f, -.92f), .030f)), Fields.Ellipsoid(new(0, .955f, -.90f), new(.040f, .026f, .05f))), .6f);
    }
}

sealed class FloorCushion() : Furniture("cushion_daisy", "Daisy cushion", "雏菊坐垫", "seat", 20, 4, 1, 4)
{
    public override IReadOnlyList<Seat> Seats => [new(new(0, .07f, .02f), Clip: "sit_floor")];

    public override Perch Perch => new(101003, new Vector3(0, .13f, 0));

    protected override void Make()
    {
        // Eight petals stand .3 from the middle, 45 degrees apart. Their centres are about .23
        // from each other and each is .15 in radius, so neighbours run together. They leave a hole
        // .15 in radius, which the larger ellipsoid in the middle fills.
        var petals = new List<Field>();
        for (int i = 0; i < 8; i++)
            petals.Add(Fields.Ellipsoid(new(.3f * MathF.Cos(i * MathF.PI / 4), .085f, .3f * MathF.Sin(i * MathF.PI / 4)),
                new(.15f, .085f, .15f)));
        Add(Fields.Blend(.03f, [.. petals, Fields.Ellipsoid(new(0, .09f, 0), new(.24f, .085f, .24f))]), 0xFFFDF6, new(0, .08f, 0),
            new(.5f, .13f, .5f), 1100, cell: .018f)
            .Paint(Tints.Sun, p => new Vector2(p.X, p.Z).Length() - .17f);
    }
}

sealed class BeanBag() : Furniture("beanbag_peach", "Peach bean bag", "蜜桃懒人沙发", "seat", 70, 5, 4, 5)
{
    public override IReadOnlyList<Seat> Seats => [new(new(0, 0, .14f), Clip: "sit_sunk")];

    public override Perch Perch => new(111001, new Vector3(0, .37f, .12f));

    protected override int[] UsualColours => [0xF7A98F, 0xFBC3AE];

    /// <summary>
    /// The first colour is for the bag, the second for the stripe down its middle.
    /// </summary>
    protected override IReadOnlyList<Dye> Dyes =>
    [
        new("pear", "Pear bean bag", "雪梨懒人沙发", 0xC5D87C, 0xDDE9A5), new("plum", "Plum bean bag", "李子懒人沙发", 0xA68AD0, 0xC4ADE4),
        new("blueberry", "Blueberry bean bag", "蓝莓懒人沙发", 0x7FA3DB, 0xA9C4EC),
    ];

    /// <summary>
    /// A low, wide ellipsoid for the seat melts into an upright one for the back; the wide blend of
    /// .16 hides the seam. The second colour is a stripe .18 wide around x = 0. The leaves are only
    /// paint on the top of the back, so they add nothing to the shape.
    /// </summary>
    protected override void Make() =>
        Add(Fields.Blend(.16f, Fields.Ellipsoid(new(0, .2f, .06f), new(.54f, .2f, .5f)),
            Fields.Ellipsoid(new(0, .46f, -.26f), new(.42f, .34f, .24f))), Colours[0], new(0, .4f, -.02f), new(.62f, .48f, .62f), 900,
                cell: .028f)
            .Paint(Colours[1], p => MathF.Abs(p.X) - .09f)
            .Paint(Tints.Leaf, Fields.Union(Fields.Ellipsoid(new(-.1f, .84f, -.28f), new(.13f, .09f, .09f)),
                Fields.Ellipsoid(new(.1f, .84f, -.28f), new(.13f, .09f, .09f))));
}
