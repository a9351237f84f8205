/*
 * Builds homely pieces for the floor, for other furniture and for the wall, each shaped in its own
 * Make from boards, lofts and blended fields. Much of the detail is paint and not shape: the fish,
 * the view in the porthole and the record's label are fields that colour a surface where they
 * cross it. Paints are laid in order and a later one covers an earlier one, so their sequence
 * matters. Pieces that override Hangs are modelled around their middle, with the wall behind them
 * at about z = 0, while the others stand on y = 0.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Content.Modelling;

namespace Content.Rooms.Pieces;

sealed class SleepyCat() : Furniture("cat_sleepy", "Napping cat", "打盹的猫", "toy", 55, 3, 2, 3)
{
    public override bool GoesOnTop => true;

    protected override void Make()
    {
        // Curled up: the body is a ring that closes with the head on the tail.
        Field cat = Fields.Blend(.05f, Fields.Torus(new(0, .12f, -.03f), Vector3.UnitY, .14f, .105f), Fields.Ellipsoid(new(-.02f, .13f, -.08f), new(.2f, .13f, .17f)),
            Fields.Ellipsoid(new(.12f, .2f, .17f), new(.145f, .12f, .125f)));
        // Ears and tail stay apart from the body's field because they join it with a blend of .02
        // instead of .05, which would swallow much of their shape.
        Field ears = Fields.Union(Fields.Capsule(new(.04f, .27f, .16f), new(.015f, .36f, .15f), .05f, .016f),
            Fields.Capsule(new(.2f, .27f, .16f), new(.225f, .36f, .15f), .05f, .016f));
        Field tail = Fields.Limb(new(-.24f, .07f, .02f, .045f), new(-.2f, .06f, .2f, .045f), new(-.03f, .055f, .27f, .04f), new(.1f, .05f, .28f, .03f));
        // The stripes follow x + .7z, so they run aslant: Round finds the nearest multiple of .13
        // and what lies within .02 of it is coloured. A sum of .14 is .01 off and gets colour, .10
        // is .03 off and does not. They stop below .17 and in front of z = .02, which keeps face
        // and belly plain. The nose is painted after the muzzle that it overlaps.
        Add(Fields.Blend(.02f, cat, ears, tail), 0xF2B27A, new(-.02f, .18f, .04f), new(.34f, .24f, .36f), 1200, .06f, .014f)
            .Paint(0xD98F58, p => MathF.Max(MathF.Abs(p.Z * .7f + p.X - MathF.Round((p.Z * .7f + p.X) / .13f) * .13f) - .02f, MathF.Max(.17f - p.Y, p.Z - .02f)), .06f)
            .Paint(0xFFF4E2, Fields.Union(Fields.Ellipsoid(new(.12f, .15f, .285f), new(.07f, .045f, .06f)), Fields.Sphere(new(.1f, .05f, .29f), .045f)), .06f)
            .Paint(0x5B3A4A, Fields.Union(Fields.Ellipsoid(new(.06f, .215f, .28f), new(.026f, .01f, .05f)),
                Fields.Ellipsoid(new(.18f, .215f, .28f), new(.026f, .01f, .05f)), Fields.Sphere(new(.12f, .18f, .3f), .016f)), .3f);
    }
}

sealed class FishBowl() : Furniture("bowl_goldfish", "Goldie's bowl", "小金鱼缸", "toy", 40, 2, 2, 2)
{
    public override bool GoesOnTop => true;

    protected override void Make()
    {
        // No solid of its own: these ellipsoids straddle the front of the glass, and the bowl is
        // painted where they cross its surface. They must stay near the wall, about .2 from the
        // axis, or the fish disappears.
        Field fish = Fields.Union(Fields.Ellipsoid(new(-.02f, .2f, .18f), new(.07f, .045f, .08f)),
            Fields.Ellipsoid(new(.065f, .22f, .18f), new(.034f, .03f, .08f)), Fields.Ellipsoid(new(.065f, .18f, .18f), new(.034f, .03f, .08f)));
        // The wave lets the top of the sand vary between .038 and .062. The eye follows the fish,
        // or the fish would cover it.
        Add(Fields.Loft(0, new(0, .11f, .11f, 0), new(.05f, .17f, .17f, 0), new(.17f, .205f, .205f, 0), new(.28f, .17f, .17f, 0), new(.33f, .135f, .135f, 0),
            new(.35f, .15f, .15f, 0)), 0xC4E6F5, new(0, .18f, 0), new(.24f, .22f, .24f), 1000, .7f, .012f)
            .Paint(0xF5DDAF, p => p.Y - .05f - .012f * MathF.Sin(p.X * 30 + p.Z * 20), .3f)
            .Paint(0x7CC79B, Fields.Union(Fields.Capsule(new(.13f, .04f, .13f), new(.12f, .17f, .155f), .016f, .01f),
                Fields.Capsule(new(-.14f, .04f, .12f), new(-.15f, .13f, .14f), .014f, .01f)), .4f)
            .Paint(0xFF9A5C, fish, .6f)
            .Paint(0x4A3038, Fields.Sphere(new(-.055f, .21f, .195f), .011f), .6f);
        // The ring reaches .156 from the axis and so hides the edge of the bowl's mouth at .15.
        Add(Fields.Torus(new(0, .345f, 0), Vector3.UnitY, .14f, .016f), 0xF7FDFF, new(0, .345f, 0), new(.17f, .03f, .17f), 220, .7f, .012f);
    }
}

sealed class TableLamp() : Furniture("lamp_tulip", "Bedside lamp", "床头小灯", "lamp", 35, 2, 3, 2)
{
    /// <summary>
    /// At the height of the shade's middle but .34 to the front, which is outside the shade, as
    /// that reaches only .22.
    /// </summary>
    public override Vector3? Glow => new(0, .52f, .34f);

    public override bool GoesOnTop => true;

    protected override void Make()
    {
        Add(Fields.Loft(0, new(0, .12f, .12f, 0), new(.03f, .12f, .12f, 0), new(.09f, .085f, .085f, 0), new(.17f, .095f, .095f, 0), new(.26f, .05f, .05f, 0),
            new(.4f, .022f, .022f, 0)), Tints.Mint, new(0, .2f, 0), new(.16f, .23f, .16f), 420, .4f, .014f);
        // The shade starts at .36, below the stem's end at .4, so the lamp holds together. Its two
        // trims are a band around .4 and everything above .615.
        Add(Fields.Loft(0, new(.36f, .215f, .215f, 0), new(.38f, .22f, .22f, 0), new(.62f, .145f, .145f, 0), new(.64f, .135f, .135f, 0)), 0xFFF0CF, new(0, .5f, 0),
            new(.26f, .18f, .26f), 560, .12f, .015f)
            .Paint(0xF9C3BA, p => MathF.Abs(p.Y - .4f) - .014f, .12f)
            .Paint(0xF9C3BA, p => .615f - p.Y, .12f);
    }
}

sealed class Wardrobe() : Furniture("wardrobe_heart", "Wardrobe with a heart", "爱心衣柜", "shelf", 130, 6, 9, 3)
{
    public override bool Carries => true;

    // doors, their middle, drawers, hearts
    protected override int[] UsualColours => [0xBDE3D3, 0xD3EEE3, 0xF9C3BA, Tints.Coral];

    /// <summary>
    /// Four colours each, in the order of UsualColours: doors, their middle, drawers, hearts.
    /// </summary>
    protected override IReadOnlyList<Dye> Dyes =>
        [new("sky", "Sky-blue wardrobe", "天蓝爱心衣柜", 0xC0D9F2, 0xDAE9F8, 0xFFE0A8, 0xF7B955), new("rose", "Rose wardrobe", "玫瑰爱心衣柜", 0xF9C9C2, 0xFDE0DB, 0xD9CBF2, 0xA58AD9)];

    protected override void Make()
    {
        Legs(.56f, .22f, .14f, .05f, Tints.DarkWood, 160);
        Board(new(0, 1.14f, -.02f), new(.7f, 1.02f, .31f), 0xFFF3E4, .05f, .2f);
        Board(new(0, 2.19f, 0), new(.74f, .045f, .36f), Tints.Wood, .04f, .25f);
        // Both halves come from one set of numbers through the sign of side. The doors end .02
        // from the middle on either side, which leaves a seam of .04.
        foreach (int side in new[] { -1, 1 })
        {
            // The body's front is at z = .29 and the door starts at .275, so it is sunk in a
            // little and no gap shows. The panel on it stands out by a further .009.
            Board(new(side * .335f, 1.34f, .3f), new(.315f, .74f, .025f), Colours[0], .03f, .2f);
            Board(new(side * .335f, 1.34f, .322f), new(.24f, .66f, .012f), Colours[1], .012f, .2f);
            Add(Fields.Sphere(new(side * .075f, 1.3f, .36f), .035f), Tints.Wood, new(side * .075f, 1.3f, .36f), new(.05f), 60, .4f, .012f);
            // The drawer ends at .55 and the door starts at .60, so a strip of the body shows
            // between them.
            Board(new(side * .335f, .38f, .3f), new(.315f, .17f, .025f), Colours[2], .03f, .2f);
            Add(Fields.Sphere(new(side * .335f, .38f, .35f), .032f), Tints.Wood, new(side * .335f, .38f, .35f), new(.05f), 60, .4f, .012f);
        }
        // Half a heart: a thick end for the lobe and a thin one for the tip, which lies on x = 0.
        // Mirror completes it there, and only then does At move it to its door; the other way
        // round, the halves would be mirrored about the wardrobe's middle.
        Field half = Fields.Capsule(new(.048f, 1.72f, .335f), new(0, 1.64f, .335f), .056f, .022f);
        foreach (float x in new[] { -.335f, .335f })
            Add(Fields.At(Fields.Mirror(half), new(x, 0, 0)), Colours[3], new(x, 1.69f, .335f), new(.13f, .12f, .07f), 130, .3f, .014f);
    }
}

sealed class KitchenChair() : Furniture("chair_wood", "Kitchen chair", "小木椅", "seat", 30, 3, 5, 3)
{
    public override IReadOnlyList<Seat> Seats => [new(new(0, 0, -.02f), Clip: "sit_low")];

    public override Perch Perch => new(113001, new Vector3(0, .345f, .02f));

    protected override void Make()
    {
        Legs(.22f, .2f, .27f, .035f, Tints.Wood, 200);
        // The seat's top is at .345, the height that Perch uses as well. The mint pad is paint
        // within a radius of .215 and above .325.
        Add(Fields.Loft(.4f, new(.255f, .27f, .27f, 0), new(.28f, .3f, .29f, 0), new(.32f, .3f, .29f, 0), new(.345f, .27f, .26f, 0)), 0xE9B387, new(0, .3f, 0),
            new(.35f, .08f, .35f), 300, .25f)
            .Paint(Tints.Mint, p => MathF.Max(new Vector2(p.X, p.Z).Length() - .215f, .325f - p.Y), .05f);
        // The rods start inside the seat and fan out by a tenth, so the outer ones go from .21 to
        // .231. These also get the thicker foot, .03 instead of .02.
        foreach (float x in new[] { -.21f, -.07f, .07f, .21f })
            Add(Fields.Capsule(new(x, .3f, -.23f), new(x * 1.1f, .92f, -.3f), MathF.Abs(x) > .1f ? .03f : .02f, .022f), Tints.Wood, new(x, .62f, -.27f),
                new(.07f, .38f, .09f), 70, .25f, .016f);
        // The rail's middle is set back and raised, which bows it around the sitter. It is thick
        // enough at the ends to take in the tops of the rods at .92.
        Add(Fields.Limb(new(-.27f, .95f, -.27f, .05f), new(0, 1.0f, -.33f, .065f), new(.27f, .95f, -.27f, .05f)), Tints.Wood, new(0, .96f, -.3f),
            new(.35f, .13f, .13f), 240, .25f, .018f);
    }
}

sealed class RoundMirror() : Furniture("mirror_petals", "Petal mirror", "花瓣镜子", "picture", 50, 4, 4, 1)
{
    public override bool Hangs => true;

    protected override void Make()
    {
        var petals = new List<Field>();
        // Ten petals stand about .204 apart and are .23 wide, so they overlap into a closed
        // wreath.
        for (int i = 0; i < 10; i++)
            petals.Add(Fields.Ellipsoid(new(.33f * MathF.Cos(i * MathF.Tau / 10), .33f * MathF.Sin(i * MathF.Tau / 10), .04f), new(.115f, .115f, .045f)));
        Add(Fields.Blend(.012f, [.. petals]), 0xFFE0A8, new(0, 0, .04f), new(.47f, .47f, .08f), 900, .25f, .016f);
        // The glass bulges to z = .102, past the petals at .085, and so covers their inner halves.
        // The two gleams are stripes along x + .6y, one wide and one narrow.
        Add(Fields.Ellipsoid(new(0, 0, .05f), new(.33f, .33f, .052f)), 0xD8ECF6, new(0, 0, .05f), new(.36f, .36f, .08f), 360, .9f, .018f)
            .Paint(0xF6FCFF, p => MathF.Min(MathF.Abs(p.X + p.Y * .6f - .05f) - .035f, MathF.Abs(p.X + p.Y * .6f - .16f) - .014f), .9f);
    }
}

sealed class PortholeWindow() : Furniture("window_round", "Porthole", "圆窗", "window", 55, 5, 5, 1)
{
    public override bool Hangs => true;

    /// <summary>
    /// The size of 1 is the width of the pane in Make, whose radius is .5; the two have to change
    /// together.
    /// </summary>
    public override WindowGlass Glass => new(new(1), .05f, IsRound: true);

    public override string Kind => "windows";

    protected override void Make()
    {
        Add(Fields.Torus(new(0, 0, .05f), Vector3.UnitZ, .5f, .062f), Tints.Wood, new(0, 0, .05f), new(.6f, .6f, .1f), 620, .3f, .022f);
        // The bars reach .47 from the middle and end inside the ring, whose inner edge is at .438.
        foreach (bool isUpright in new[] { true, false })
            Board(new(0, 0, .055f), isUpright ? new(.02f, .47f, .02f) : new(.47f, .02f, .02f), Tints.Wood, .01f, .3f);
        // The view is painted from far to near: the pale hill, whose crest lies between -.27 and
        // -.13, then the darker one in front of it, between -.37 and -.27. Clouds and sun follow.
        Add(p => MathF.Max(new Vector2(p.X, p.Y).Length() - .5f, MathF.Abs(p.Z - .02f) - .016f), 0xBFE4F6, new(0, 0, .02f), new(.54f, .54f, .05f), 460, .6f, .022f)
            .Paint(0xA9D9B0, p => p.Y + .2f - .07f * MathF.Sin(p.X * 6 + .6f), .2f)
            .Paint(0x7CBF94, p => p.Y + .32f - .05f * MathF.Sin(p.X * 8 - 1), .2f)
            .Paint(0xFFFFFF, Fields.Union(Fields.Ellipsoid(new(-.2f, .2f, .02f), new(.14f, .055f, .1f)), Fields.Ellipsoid(new(-.12f, .24f, .02f), new(.08f, .07f, .1f))), .5f)
            .Paint(Tints.Sun, p => new Vector2(p.X - .2f, p.Y - .22f).Length() - .075f, .5f);
    }
}

sealed class StripedRug() : Furniture("rug_stripes", "Long striped rug", "条纹长地毯", "rug", 45, 10, 0, 6)
{
    public override string Kind => "carpet";

    protected override void Make()
    {
        int[] stripes = [Tints.Coral, Tints.Cream, 0xFFD7A8, Tints.Cream, 0xBDE3D3, Tints.Cream, 0xC9DDF3, Tints.Cream, Tints.Coral];
        // The length of 2.3 is shared out evenly, so a longer list gives narrower stripes and not
        // a longer rug. With nine, each is about .256 wide and the first is centred near -1.022.
        float wide = 2.3f / stripes.Length;
        for (int i = 0; i < stripes.Length; i++)
            Board(new(-1.15f + (i + .5f) * wide, .013f, 0), new(wide / 2, .013f, .7f), stripes[i], .011f, .03f);
        // Nine tassels at each end, from z = -.64 to .64. They start at 1.15, where the stripes
        // stop.
        for (int i = 0; i < 9; i++)
            foreach (int end in new[] { -1, 1 })
                Board(new(end * 1.195f, .008f, -.64f + i * .16f), new(.045f, .007f, .028f), Tints.Cream, .003f, .03f);
    }
}

sealed class RecordPlayer() : Furniture("player_records", "Record player", "唱片机", "toy", 85, 3, 2, 3)
{
    public override bool GoesOnTop => true;

    const int PlaysRecords = 20;

    public override (int Type, string How) Function => (PlaysRecords, "");

    /// <summary>
    /// Centred on the record, at x = -.05, and just above its top at .242, so it must move with the
    /// record.
    /// </summary>
    public override Perch Perch => new(116001, new Vector3(-.05f, .245f, 0));

    protected override void Make()
    {
        Board(new(0, .11f, 0), new(.33f, .1f, .3f), 0xF2A08F, .04f, .3f);
        Board(new(0, .2f, 0), new(.3f, .015f, .27f), Tints.Cream, .012f, .3f);
        // The label is painted first and the spindle's dot over it in the record's own colour. The
        // last paint is a thin ring at .15 that stands for the grooves.
        Add(p => MathF.Max(new Vector2(p.X + .05f, p.Z).Length() - .22f, MathF.Abs(p.Y - .23f) - .012f), 0x4A3A4E, new(-.05f, .23f, 0), new(.25f, .03f, .25f), 420, .7f, .014f)
            .Paint(Tints.Sun, p => new Vector2(p.X + .05f, p.Z).Length() - .075f, .3f)
            .Paint(0x4A3A4E, p => new Vector2(p.X + .05f, p.Z).Length() - .014f, .3f)
            .Paint(0x6B5870, p => MathF.Abs(new Vector2(p.X + .05f, p.Z).Length() - .15f) - .008f, .7f);
        // The arm's tip is about .186 from the record's middle, so it is over the disc of .22. Its
        // underside, .26 - .016 = .244, clears the record by .002.
        Add(Fields.Limb(new(.24f, .22f, -.2f, .03f), new(.24f, .29f, -.2f, .022f), new(.22f, .28f, .02f, .014f), new(.1f, .26f, .11f, .016f)), 0xFFF9F0, new(.18f, .26f, -.04f),
            new(.14f, .08f, .22f), 180, .5f, .012f);
        // The knobs are centred on the front face at z = .3, so half of each stands out.
        foreach (float x in new[] { -.2f, -.11f })
            Add(Fields.Sphere(new(x, .11f, .3f), .028f), Tints.Cream, new(x, .11f, .3f), new(.045f), 50, .4f, .012f);
    }
}

sealed class HangingPlant() : Furniture("plant_hanging", "Hanging garden", "空中花园", "picture", 35, 3, 5, 2)
{
    public override bool Hangs => true;

    protected override void Make()
    {
        Add(Fields.Capsule(new(0, .56f, .02f), new(0, .56f, .24f), .018f, .018f), Tints.DarkWood, new(0, .56f, .13f), new(.04f, .04f, .16f), 50, .25f, .012f);
        // Each cord runs from the bracket's end down to the pot's rim at .26, and x / 2 is the
        // middle of its slanting course.
        foreach (float x in new[] { -.13f, .13f })
            Add(Fields.Capsule(new(0, .56f, .23f), new(x, .26f, .23f), .008f, .008f), Tints.Cream, new(x / 2, .41f, .23f), new(.1f, .18f, .03f), 40, .1f, .01f);
        // A loft is built around the y axis, so the pot is shaped there and then moved out to z =
        // .23, below the end of the bracket.
        Add(Fields.At(Fields.Loft(0, new(.04f, .09f, .09f, 0), new(.1f, .14f, .14f, 0), new(.26f, .16f, .16f, 0)), new(0, 0, .23f)), Tints.Cream, new(0, .15f, .23f),
            new(.2f, .16f, .2f), 260, .3f, .016f)
            .Paint(Tints.Coral, p => MathF.Abs(p.Y - .2f) - .018f, .3f);
        var leaves = new List<Field>();
        for (int i = 0; i < 10; i++)
        {
            // Six leaves lean 1.75 radians, about 100 degrees, and so hang a little below level,
            // while the last four rise at about 43. The step of 2.4 keeps them from lining up.
            float turn = i * 2.4f, lean = i < 6 ? 1.75f : .75f, length = i < 6 ? .15f : .14f;
            var way = Quaternion.CreateFromAxisAngle(new(MathF.Sin(turn), 0, -MathF.Cos(turn)), lean);
            var foot = new Vector3(MathF.Cos(turn) * .11f, .28f, .23f + MathF.Sin(turn) * .09f);
            // Moved by only .8 of the half length, a leaf starts behind its foot and is rooted in
            // the pot: with .15 it moves .12, and .03 stays behind.
            leaves.Add(Fields.At(Fields.Ellipsoid(default, new(.07f, length, .045f)), foot + Vector3.Transform(new(0, length * .8f, 0), way), way));
        }
        // The lighter green begins at .3 above the pot's axis and .25 higher for each unit
        // outwards, so it marks the crown and leaves the hanging leaves dark. The distance is
        // taken from z = .23, where the pot hangs.
        Add(Fields.Union([.. leaves]), Tints.Leaf, new(0, .3f, .26f), new(.42f, .28f, .28f), 1080, .2f, .016f)
            .Paint(0x8CCFA6, p => .3f - p.Y + .25f * new Vector2(p.X, p.Z - .23f).Length(), .2f);
    }
}
