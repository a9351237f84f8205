/*
 * Builds the plainer furnishings of a room, a chair, a table, a rug, a lamp and a plant, as solids
 * made from distance fields. A class passes its fixed facts to the Furniture constructor,
 * overrides what sets it apart and shapes itself in Make, through helpers such as Legs and Rings
 * or with fields given to Add. In the fields written out by hand a point is inside where the value
 * is below zero, so Max intersects and Min unites. Make reads Colours by index, so UsualColours
 * and the dyes of a piece must list equally many colours in the same order.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Content.Modelling;

namespace Content.Rooms.Pieces;

/// <summary>Colours that go with each other in warm light.</summary>
static class Tints
{
    public const int Wood = 0xD99B6C, DarkWood = 0xB97D55, Coral = 0xF2877B, Mint = 0x86CFB7, Sun = 0xFFCF66, Cream = 0xFFF4E6,
        Lilac = 0xBBA3E6, Sky = 0xA3CFEF, Leaf = 0x69B78F, Clay = 0xEC9C7C;
}

sealed class SoftChair() : Furniture("chair_soft", "Marshmallow chair", "棉花糖椅", "seat", 60, 4, 5, 4)
{
    public override IReadOnlyList<Seat> Seats => [new(new(0, 0, 0), Clip: "sit_armchair")];

    public override Perch Perch => new(118001, new Vector3(0, .33f, .04f));

    protected override int[] UsualColours => [Tints.Coral, 0xF59C90];

    /// <summary>
    /// In each dye the first colour is for the cushion and the second for the back and arms, as
    /// Make takes them from Colours[0] and Colours[1].
    /// </summary>
    protected override IReadOnlyList<Dye> Dyes =>
        [new("lemon", "Lemon marshmallow chair", "柠檬棉花糖椅", 0xF7CC6B, 0xFBDB90), new("mint", "Mint marshmallow chair", "薄荷棉花糖椅", 0x7CC7AE, 0x98D6C1), new("lilac", "Lilac marshmallow chair", "丁香棉花糖椅", 0xAE97DE, 0xC2AFE9)];

    protected override void Make()
    {
        Legs(.27f, .25f, .16f, .04f, Tints.Wood, 240);
        Block(new(0, .235f, .02f), new(.40f, .095f, .38f), .085f, Colours[0], 420);
        // Back and arms are one blended field, so their joints come out rounded. The pitch of -.12
        // radians, about 7 degrees, tips the top of the back away from the sitter, who faces along
        // z.
        Field back = Fields.Blend(.06f, Fields.Box(new(0, .62f, -.36f), new(.38f, .30f, .09f), .085f,
            Quaternion.CreateFromYawPitchRoll(0, -.12f, 0)),
            Fields.Capsule(new(-.42f, .40f, -.28f), new(-.42f, .38f, .18f), .085f, .075f),
                Fields.Capsule(new(.42f, .40f, -.28f), new(.42f, .38f, .18f), .085f, .075f));
        Add(back, Colours[1], new(0, .60f, -.08f), new(.56f, .42f, .46f), 780);
    }
}

sealed class RoundTable() : Furniture("table_round", "Round table", "小圆桌", "table", 50, 5, 3, 5)
{
    public override bool Carries => true;

    protected override void Make()
    {
        Legs(.30f, .30f, .62f, .045f, Tints.DarkWood, 420);
        // The paint covers what lies within .47 of the axis, so of a top that reaches .58 a rim of
        // .11 keeps the wood colour.
        Add(Fields.Loft(0, new(.66f, .54f, .54f, 0), new(.69f, .58f, .58f, 0), new(.73f, .58f, .58f, 0), new(.75f, .55f, .55f, 0)),
            Tints.Wood, new(0, .70f, 0), new(.64f, .09f, .64f), 620, .25f)
            .Paint(0xE9B387, p => new Vector2(p.X, p.Z).Length() - .47f, .25f);
    }
}

sealed class RoundRug() : Furniture("rug_round", "Rainbow rug", "彩虹地毯", "rug", 40, 10, 0, 10)
{
    public override string Kind => "carpet";

    protected override int[] UsualColours => [0xF9C3BA, 0xBDE3D3, 0xFFD7A8, Tints.Coral];

    protected override IReadOnlyList<Dye> Dyes =>
        [new("sea", "Sea spray rug", "浪花地毯", 0xC9DDF3, 0xBDE3D3, 0xA3CFEF, 0x6FA8DC), new("grape", "Grape soda rug", "葡萄汽水地毯", 0xE4D9F8, 0xF9C3BA, 0xC9B6EE, 0x9A7FD1)];

    /// <summary>
    /// The pairs run from the middle outwards with rising radii. Both cream rings are fixed, so a
    /// dye changes only the other four.
    /// </summary>
    protected override void Make() =>
        Rings((.24f, Tints.Cream), (.46f, Colours[0]), (.68f, Colours[1]), (.88f, Tints.Cream), (1.05f, Colours[2]), (1.21f, Colours[3]));
}

sealed class MushroomLamp() : Furniture("lamp_mushroom", "Mushroom lamp", "蘑菇灯", "lamp", 45, 2, 6, 2)
{
    public override Vector3? Glow => new(0, 1.05f, .42f);

    public override bool GoesOnTop => true;

    protected override int[] UsualColours => [Tints.Coral];

    protected override IReadOnlyList<Dye> Dyes => [new("blue", "Blue mushroom lamp", "蓝蘑菇灯", 0x7FA9DE), new("lilac", "Lilac mushroom lamp", "紫蘑菇灯", Tints.Lilac)];

    protected override void Make()
    {
        // The stem ends at 1.02 and the cap starts at .96, and this overlap leaves no gap between
        // the two solids.
        Add(Fields.Loft(0, new(0, .17f, .17f, 0), new(.05f, .16f, .16f, 0), new(.16f, .06f, .06f, 0), new(1.02f, .05f, .05f, 0)),
            Tints.Cream, new(0, .5f, 0), new(.22f, .58f, .22f), 420);
        Add(Fields.Loft(0, new(.96f, .21f, .21f, 0), new(1.00f, .245f, .245f, 0), new(1.14f, .22f, .22f, 0), new(1.28f, .13f, .13f, 0),
            new(1.33f, .04f, .04f, 0)), Colours[0], new(0, 1.14f, 0), new(.3f, .26f, .3f), 900, .3f, .016f)
            .Paint(0xFFF0C8, Fields.Below(1.005f), 0)
            .Paint(Tints.Cream, p =>
            {
                float least = 1;
                // Steps of 1.257 radians, a fifth of a turn, set five spots around the cap. The
                // remainder of i by 2 puts them at 1.13 and 1.18 in turn, so the last and the
                // first, which are neighbours, share the lower height.
                for (int i = 0; i < 5; i++)
                    least = MathF.Min(least, (p - new Vector3(.205f * MathF.Cos(i * 1.257f + .5f), 1.13f + .05f * (i % 2),
                        .205f * MathF.Sin(i * 1.257f + .5f))).Length() - .045f);
                return least;
            }, .3f);
    }
}

sealed class LeafPlant() : Furniture("plant_leaves", "Leafy friend", "绿叶朋友", "plant", 30, 4, 5, 4)
{
    public override bool GoesOnTop => true;

    public override Perch Perch => new(119001, new Vector3(0, .25f, .06f)) { Exit = new(0, 0, .52f) };

    protected override void Make()
    {
        // The darker paint needs both a radius under .20 and a height over .32, which leaves the
        // rim and the sides in clay.
        Add(Fields.Loft(0, new(0, .17f, .17f, 0), new(.08f, .20f, .20f, 0), new(.28f, .24f, .24f, 0), new(.34f, .25f, .25f, 0)),
            Tints.Clay, new(0, .17f, 0), new(.3f, .24f, .3f), 360)
            .Paint(0x9B6B50, p => MathF.Max(new Vector2(p.X, p.Z).Length() - .20f, .32f - p.Y), 0);
        var leaves = new List<Field>();
        for (int i = 0; i < 9; i++)
        {
            // A step of 2.4 radians is close to the golden angle, so no leaf stands right over
            // another. The first five are shorter and lean far out, the last four are longer and
            // nearly upright.
            float turn = i * 2.4f, lean = i < 5 ? .78f : .28f, length = i < 5 ? .25f : .31f;
            // The axis lies flat and at right angles to the leaf's direction, so the turn tips its
            // top outwards, away from the pot's middle.
            var way = Quaternion.CreateFromAxisAngle(new(MathF.Sin(turn), 0, -MathF.Cos(turn)), lean);
            var foot = new Vector3(MathF.Cos(turn) * .04f, .34f, MathF.Sin(turn) * .04f);
            // An ellipsoid has its origin in its middle. Moving it by its own half length along
            // the leaning direction brings its lower tip to the foot, at the height of the pot's
            // rim.
            leaves.Add(Fields.At(Fields.Ellipsoid(default, new(.095f, length, .095f)), foot + Vector3.Transform(new(0, length, 0), way),
                way));
        }
        Add(Fields.Union([.. leaves]), Tints.Leaf, new(0, .66f, 0), new(.56f, .42f, .56f), 1120, .22f)
            .Paint(0x8CCFA6, p => .70f - p.Y + .4f * new Vector2(p.X, p.Z).Length(), .22f);
    }
}
