/*
 * Models furniture out of rounded boards and distance fields, standing on y = 0 with the front
 * towards +z. Each class hands its names, category, price and size to Furniture; the size is
 * width, height and depth in quarter metres, so a desk of 7, 4, 4 has 1.75 by 1 by 1 metres to fit
 * in. Make then adds the shapes, where Board and Add take a centre and half extents. Pieces with
 * dyes read Colours by index, so UsualColours and the dyes must keep the order that Make expects.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Content.Modelling;

namespace Content.Rooms.Pieces;

sealed class StudyDesk() : Furniture("desk_study", "Homework desk", "写字桌", "table", 80, 7, 4, 4)
{
    public override bool Carries => true;

    // top, legs and knobs, drawers
    protected override int[] UsualColours => [0xEDBE93, Tints.DarkWood, 0xFFDDA6, 0xF7B4A7];

    protected override IReadOnlyList<Dye> Dyes => [new("white", "Snowy desk", "雪白写字桌", 0xFFF8EE, 0xE3B98F, 0xC9DDF3, 0xBDE3D3)];

    protected override void Make()
    {
        Board(new(0, .94f, 0), new(.86f, .04f, .46f), Colours[0], .035f, .25f);
        // Only the left end has legs. The drawer case holds up the right one: its top at .91
        // reaches just into the desk top, whose underside is at .90.
        Add(Fields.Union(Fields.Capsule(new(-.74f, .9f, -.34f), new(-.78f, .04f, -.36f), .045f, .035f),
            Fields.Capsule(new(-.74f, .9f, .34f), new(-.78f, .04f, .36f), .045f, .035f)), Colours[1], new(-.76f, .46f, 0),
                new(.12f, .52f, .44f), 220, .25f);
        Board(new(.52f, .47f, -.01f), new(.31f, .44f, .40f), Tints.Cream, .03f, .2f);
        foreach (float y in new[] { .24f, .5f, .76f })
        {
            // The middle drawer is told by float equality, which holds since y is the same
            // literal; a computed height might miss it.
            Board(new(.52f, y, .4f), new(.27f, .11f, .025f), y == .5f ? Colours[3] : Colours[2], .025f, .2f);
            Add(Fields.Sphere(new(.52f, y, .44f), .03f), Colours[1], new(.52f, y, .44f), new(.05f), 50, .3f, .012f);
        }
    }
}

/// <summary>What one saves for.</summary>
sealed class MoonPiano() : Furniture("piano_moon", "Moonlight piano", "月光钢琴", "shelf", 1500, 7, 6, 3)
{
    const int Case = 0x5C5F98, Dark = 0x43416F, Gold = 0xFFD27A;

    public override bool Carries => true;

    protected override void Make()
    {
        Board(new(0, .7f, -.16f), new(.8f, .68f, .17f), Case, .05f, .35f);
        Board(new(0, 1.4f, -.14f), new(.85f, .035f, .22f), Dark, .03f, .4f);
        Board(new(0, .58f, .14f), new(.8f, .06f, .2f), Dark, .04f, .35f);
        Board(new(0, .655f, .17f), new(.7f, .018f, .14f), 0xFFF9EE, .012f, .4f);
        // Skipping 2 and 6 in every seven leaves the black keys in twos and threes: 0 1, 3 4 5, 7
        // 8, 10 11 12. They run from x = -.6 to .6, even about the middle, and lie on one pale
        // slab.
        for (int i = 0; i < 14; i++)
            if (i % 7 is not (2 or 6))
                Board(new(-.6f + i * .1f, .685f, .11f), new(.022f, .016f, .08f), 0x3B2A3A, .01f, .4f);
        // Legs stand only in front, under the keyboard; behind, the case itself reaches down to
        // .02.
        foreach (float x in new[] { -.72f, .72f })
            Add(Fields.Capsule(new(x, .54f, .26f), new(x, .05f, .26f), .045f, .055f), Dark, new(x, .3f, .26f), new(.08f, .32f, .08f), 160, .35f);
        // A thin moon and three stars on the front.
        Add(Fields.Sphere(new(0, 1.04f, .0f), .17f), Gold, new(0, 1.04f, .0f), new(.2f, .2f, .06f), 220, .5f, .014f)
            .Paint(Case, Fields.Sphere(new(.09f, 1.1f, .06f), .17f), .35f);
        foreach (var (x, y) in new[] { (-.42f, 1.12f), (.4f, .94f), (.5f, 1.16f) })
            Add(Fields.Sphere(new(x, y, .01f), .035f), Gold, new(x, y, .01f), new(.05f), 50, .5f, .012f);
    }
}

sealed class BookShelf() : Furniture("shelf_books", "Story shelf", "故事书架", "shelf", 110, 6, 8, 2)
{
    protected override int[] UsualColours => [Tints.Wood, 0xC98A5E];

    protected override IReadOnlyList<Dye> Dyes => [new("white", "Snowy story shelf", "雪白故事书架", 0xFFF8EE, 0xF3DFCB), new("mint", "Mint story shelf", "薄荷故事书架", 0xA5DAC7, 0x86C5AF)];

    static readonly int[] covers = [0xF2877B, 0x5FA9A0, 0xFFCF66, 0x7DA7D9, 0xBBA3E6, 0xF7B4A7, 0x86CFB7];

    public override bool Carries => true;

    protected override void Make()
    {
        foreach (float x in new[] { -.7f, .7f })
            Board(new(x, .98f, 0), new(.035f, .97f, .23f), Colours[0]);
        foreach (float y in new[] { .09f, .72f, 1.29f, 1.92f })
            Board(new(0, y, 0), new(.68f, .03f, .22f), Colours[0]);
        Board(new(0, .98f, -.2f), new(.68f, .92f, .015f), Colours[1]);
        // Upper faces of the lower three boards, each .03 above its centre, as .72 gives .75.
        // Change them together with the heights above.
        float[] floors = [.12f, .75f, 1.32f];
        for (int row = 0; row < 3; row++)
        {
            float x = -.58f;
            for (int i = 0; i < 5; i++)
            {
                // Halves, as Board wants them: books are .09 to .15 wide and .34 to .46 high, so
                // the tallest still fits the .51 between the boards of the middle row.
                float wide = .045f + .015f * ((i + row) % 3), high = .17f + .03f * ((i * 2 + row) % 3);
                // The middle row begins at -.08 instead of -.58, which leaves its left end to the
                // pale figure added below.
                if (row == 1)
                    x += i == 0 ? .5f : 0;
                // x is the book's left edge, so half its width leads to the centre. Steps of three
                // through seven covers keep the five in a row different: 0, 3, 6, 2, 5 in the
                // lowest.
                Board(new(x + wide, floors[row] + high, .02f), new(wide, high, .13f), covers[(i * 3 + row * 2) % covers.Length], .012f,
                    .2f);
                x += wide * 2 + .012f;
            }
        }
        // The lower ball rests on the middle floor, as .87 less its radius of .12 is .75; the blue
        // ball after it rests on .12 in the same way.
        Add(Fields.Blend(.02f, Fields.Sphere(new(-.38f, .87f, .03f), .12f), Fields.Sphere(new(-.38f, 1.02f, .03f), .085f)), 0xFFF7EC,
            new(-.38f, .95f, .03f), new(.16f, .22f, .16f), 260, .3f, .014f);
        Add(Fields.Sphere(new(.38f, .24f, .02f), .12f), Tints.Sky, new(.38f, .24f, .02f), new(.14f), 120, .4f, .016f)
            .Paint(Tints.Leaf, Fields.Union(Fields.Sphere(new(.33f, .29f, .11f), .05f), Fields.Sphere(new(.43f, .2f, .12f), .045f)), .3f);
        Board(new(.36f, 1.43f, .03f), new(.17f, .13f, .02f), Tints.Cream, .015f, .2f);
    }
}

sealed class Dresser() : Furniture("dresser_candy", "Candy dresser", "糖果斗柜", "shelf", 75, 5, 4, 3)
{
    public override bool Carries => true;

    protected override void Make()
    {
        Legs(.46f, .24f, .14f, .04f, Tints.DarkWood, 140);
        Board(new(0, .56f, 0), new(.6f, .43f, .34f), 0xFFF6EA, .05f, .2f);
        int[] tones = [0xF9C3BA, 0xFFE0A8, 0xBDE3D3, 0xC9DDF3, 0xD9CBF2, 0xF9C3BA];
        for (int i = 0; i < 6; i++)
        {
            // The whole-number division i / 2 must come before the float: i = 3 gives row 1, on
            // the right, hence x = .285 and y = .56.
            var at = new Vector3(i % 2 == 0 ? -.285f : .285f, .3f + i / 2 * .26f, .335f);
            Board(at, new(.26f, .11f, .022f), tones[i], .02f, .2f);
            Add(Fields.Sphere(at + new Vector3(0, 0, .035f), .026f), 0xD9A46F, at + new Vector3(0, 0, .035f), new(.04f), 40, .4f, .012f);
        }
    }
}

sealed class LowTable() : Furniture("table_low", "Tea table", "小茶几", "table", 40, 6, 2, 4)
{
    public override bool Carries => true;

    protected override void Make()
    {
        Legs(.52f, .28f, .38f, .045f, Tints.DarkWood, 260);
        // Slices from the bottom up, as height, half width and half depth: the slab swells from
        // .68 by .42 to .72 by .46 and draws in again, which rounds its edge.
        Add(Fields.Loft(.55f, new(.40f, .68f, .42f, 0), new(.43f, .72f, .46f, 0), new(.47f, .72f, .46f, 0), new(.49f, .69f, .43f, 0)),
            Tints.Cream, new(0, .44f, 0), new(.78f, .1f, .52f), 420, .25f, .02f);
    }
}

sealed class RetroScreen() : Furniture("tv_retro", "Bunny-ear telly", "兔耳电视", "toy", 90, 4, 4, 2)
{
    const int PlaysVideos = 8;

    public override bool GoesOnTop => true;
    public override (int Type, string How) Function => (PlaysVideos, "5:3");
    /// <summary>
    /// Shares its centre, -.09 and .4, with the screen painted in Make, and lies just before the
    /// front face at z = .2; move them together.
    /// </summary>
    public override Opening Opening => new(new(-.09f, .4f, .207f), .245f, .165f) { Plays = true };

    protected override void Make()
    {
        Legs(.28f, .12f, .1f, .03f, Tints.DarkWood, 100);
        // The term .12 - p.Z keeps both paints to the front. The dark box is .04 smaller each way
        // than the cream one before it, so a cream rim stays; in the other order cream would cover
        // the screen.
        Add(Fields.Box(new(0, .4f, 0), new(.46f, .31f, .2f), .1f), Tints.Mint, new(0, .4f, 0), new(.52f, .37f, .26f), 420, .25f)
            .Paint(0xFFF4E6, p => MathF.Max(Fields.Box(new(-.09f, .4f, .18f), new(.31f, .24f, .1f), .07f)(p), .12f - p.Z), .25f)
            .Paint(0x4E5B78, p => MathF.Max(Fields.Box(new(-.09f, .4f, .18f), new(.27f, .20f, .1f), .06f)(p), .12f - p.Z), .7f);
        foreach (float y in new[] { .5f, .36f })
            Add(Fields.Sphere(new(.34f, y, .2f), .045f), Tints.Coral, new(.34f, y, .2f), new(.06f), 60, .3f, .014f);
        // One aerial is modelled on the right and mirrored in x, so the box around them is centred
        // on 0 to hold both.
        Add(Fields.Mirror(Fields.Capsule(new(.03f, .7f, 0), new(.2f, .94f, 0), .014f, .03f)), 0x8D7A86, new(0, .82f, 0),
            new(.26f, .18f, .06f), 160, .4f, .014f);
    }
}
