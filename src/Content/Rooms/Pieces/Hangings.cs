/*
 * Models things for the wall, with the wall at Z = 0 and the room towards +Z. Make builds each
 * still body out of fields and boards; the clock also declares a moving pane for its hands, and
 * the window a sheet of glass and dyes for its curtains. Depths are chosen in thin layers, so a
 * change to one Z often touches its neighbours.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Content.Modelling;

namespace Content.Rooms.Pieces;

sealed class HillPicture() : Furniture("picture_hills", "Green hills", "绿色山丘", "picture", 30, 5, 4, 1)
{
    public override bool Hangs => true;

    protected override void Make()
    {
        // The uprights reach .43 up and down, which is where the rails' outer edges end too.
        foreach (float x in new[] { -.54f, .54f })
            Board(new(x, 0, .045f), new(.045f, .43f, .045f), Tints.Cream);
        // The rails run .025 into the uprights and are a little shallower, so their fronts don't
        // coincide at the corners.
        foreach (float y in new[] { -.385f, .385f })
            Board(new(0, y, .045f), new(.52f, .045f, .042f), Tints.Cream);
        // Each hill fills what lies below a sine curve. The near hill is painted after the far one
        // and covers it. The sun's lower edge is at .11 and the far hill is only about .06 high
        // there, so they stay apart.
        Add(Fields.Box(new(0, 0, .06f), new(.50f, .35f, .022f), .01f), 0xBFE3F2, new(0, 0, .06f), new(.54f, .39f, .05f), 420, .1f, .02f)
            .Paint(0xA9D9B0, p => p.Y + .02f - .1f * MathF.Sin(p.X * 5 + 1), .1f)
            .Paint(0x7CBF94, p => p.Y + .16f - .07f * MathF.Sin(p.X * 7 - 1), .1f)
            .Paint(Tints.Sun, p => new Vector2(p.X - .24f, p.Y - .19f).Length() - .08f, .1f);
    }
}

sealed class CatClock() : Furniture("clock_cat", "Cat o'clock", "猫咪挂钟", "picture", 40, 3, 3, 1)
{
    public override bool Hangs => true;

    /// <summary>
    /// The hands are drawn by the shader on a pane, not modelled. The head's front is at .11, so
    /// the pane at .118 clears it, and it shares the middle of the painted face, Y = -.04.
    /// </summary>
    public override IReadOnlyList<MovingPart> Moving =>
        [new("hands", default, new Pane(new(0, -.04f, .118f), .19f, .19f, Tints.Cream)) { Shader = "Assets/GameRes/Room/Moving/Hands.shader" }];

    protected override void Make()
    {
        // Only the right ear is written down; Mirror adds the left one.
        Field head = Fields.Blend(.02f, Fields.Ellipsoid(new(0, -.04f, .05f), new(.3f, .28f, .06f)),
            Fields.Mirror(Fields.Ellipsoid(new(.19f, .2f, .045f), new(.085f, .13f, .04f))));
        // The four hour marks are folded with Abs: one dot at X = .18 serves three and nine
        // o'clock, one at Y = .18 serves twelve and six. They lie inside the face's radius of .21.
        Add(head, 0xF6B26B, new(0, .02f, .05f), new(.36f, .38f, .1f), 620, .2f, .018f)
            .Paint(0xFFF9F0, p => new Vector2(p.X, p.Y + .04f).Length() - .21f, .2f)
            .Paint(0xE9C9A2, p => MathF.Min((new Vector2(MathF.Abs(p.X), p.Y + .04f) - new Vector2(.18f, 0)).Length(), (new Vector2(p.X, MathF.Abs(p.Y + .04f)) - new Vector2(0, .18f)).Length()) - .014f, .2f);
    }
}

sealed class WallShelf() : Furniture("shelf_wall", "Little ledge", "小搁板", "picture", 45, 6, 3, 2)
{
    public override bool Hangs => true;

    protected override void Make()
    {
        // The top of the ledge is at -.24 + .03 = -.21, and the things on it are placed by that
        // height.
        Board(new(0, -.24f, .2f), new(.7f, .03f, .2f), Tints.Wood, .025f, .25f);
        foreach (float x in new[] { -.5f, .5f })
            Add(Fields.Capsule(new(x, -.27f, .3f), new(x, -.36f, .03f), .02f, .02f), Tints.DarkWood, new(x, -.32f, .17f),
                new(.05f, .1f, .2f), 60, .25f, .016f);
        int[] covers = [Tints.Coral, 0x5FA9A0, Tints.Sun, 0x7DA7D9];
        // Odd books are lower by .025 in both middle and half height, so the foot stays put: -.05
        // - .16 and -.075 - .135 are both -.21.
        for (int i = 0; i < 4; i++)
            Board(new(-.52f + i * .095f, -.05f - i % 2 * .025f, .18f), new(.04f, .16f - i % 2 * .025f, .11f), covers[i], .01f, .2f);
        // Loft heights are already final, so At moves the pot only sideways and forwards.
        Add(Fields.At(Fields.Loft(0, new(-.21f, .07f, .07f, 0), new(-.07f, .09f, .09f, 0)), new(.14f, 0, .2f)),
            Tints.Clay, new(.14f, -.14f, .2f), new(.13f, .11f, .13f), 130);
        Add(Fields.Union(Fields.Sphere(new(.14f, .02f, .2f), .1f), Fields.Sphere(new(.07f, -.04f, .22f), .07f),
            Fields.Sphere(new(.21f, -.04f, .19f), .07f)), Tints.Leaf, new(.14f, 0, .2f), new(.2f, .16f, .16f), 300, .2f, .018f);
        // The ball's middle is one radius above the ledge: -.21 + .11 = -.1.
        Add(Fields.Sphere(new(.48f, -.1f, .2f), .11f), Tints.Lilac, new(.48f, -.1f, .2f), new(.14f), 160, .5f, .018f);
    }
}

sealed class Bunting() : Furniture("garland_flags", "Party flags", "派对彩旗", "picture", 20, 8, 2, 1)
{
    public override bool Hangs => true;

    protected override void Make()
    {
        // Height of the cord at x: -.06 in the middle, rising to about .13 at the ends. Cord and
        // flags both use it, so they sag together.
        static float Sag(float x) => .14f - .2f * (1 - x * x / .92f);
        // A tube of radius .012 follows the curve, and the second part of Max cuts it off at .94
        // on either side.
        Add(p => MathF.Max(new Vector2(p.Y - Sag(p.X), p.Z - .03f).Length() - .012f, MathF.Abs(p.X) - .94f),
            0xB98A6A, new(0, .04f, .03f), new(.98f, .16f, .04f), 160, .1f, .016f);
        // One tone for each of the seven flags; a longer loop would run past the end.
        int[] tones = [Tints.Coral, Tints.Sun, Tints.Mint, Tints.Sky, Tints.Lilac, Tints.Coral, Tints.Sun];
        for (int i = 0; i < 7; i++)
        {
            // Flags stand .26 apart, from -.78 to .78. Their top is .01 below the cord's middle,
            // still inside the cord, so they hang without a gap.
            float x = -.78f + i * .26f, top = Sag(x) - .01f;
            // A triangle pointing down: its half width is .1 at the top, .05 halfway and 0 at .22
            // below. The other limits give it thickness and cut off its top and bottom.
            Field flag = p => MathF.Max(MathF.Max(MathF.Abs(p.X - x) - .1f * (p.Y - top + .22f) / .22f, MathF.Abs(p.Z - .03f) - .012f),
                MathF.Max(p.Y - top, top - .22f - p.Y));
            Add(flag, tones[i], new(x, top - .11f, .03f), new(.13f, .14f, .04f), 110, .1f, .014f);
        }
    }
}

sealed class SkyWindow() : Furniture("window_sunny", "Sunny window", "阳光窗", "window", 60, 6, 6, 1)
{
    public override bool Hangs => true;

    /// <summary>
    /// The glass lies between the painted pane, whose front is at .032, and the backs of the bars
    /// at .055.
    /// </summary>
    public override WindowGlass Glass => new(new(1.1f, 1.18f), .054f);

    public override string Kind => "windows";

    protected override int[] UsualColours => [Tints.Mint];

    /// <summary>
    /// A dye gives one colour, like UsualColours, and only the curtains read it through Colours[0].
    /// Frame, pane and sill keep their own.
    /// </summary>
    protected override IReadOnlyList<Dye> Dyes => [new("rose", "Rosy window", "玫瑰窗帘窗", 0xF3A7A5), new("lilac", "Lilac window", "丁香窗帘窗", 0xBBA3E6)];

    protected override void Make()
    {
        // The frame ends beside the curtains: a corner within them would darken it all.
        foreach (float x in new[] { -.42f, 0, .42f })
            Board(new(x, 0, .085f), new(x == 0 ? .025f : .05f, .66f, .03f), 0xFFFBF4, .012f);
        // These bars are .003 shallower than the uprights they cross, so the fronts don't
        // coincide. The middle one is half as thick as the outer two.
        foreach (float y in new[] { -.61f, 0, .61f })
            Board(new(0, y, .085f), new(.42f, y == 0 ? .025f : .05f, .027f), 0xFFFBF4, .012f);
        Add(Fields.Box(new(0, 0, .018f), new(.56f, .6f, .014f), .008f), 0xCBEAF8, new(0, 0, .018f), new(.6f, .64f, .03f), 340, .6f, .022f)
            .Paint(0xFFFFFF, Fields.Union(Fields.Ellipsoid(new(-.25f, .22f, .02f), new(.16f, .07f, .1f)),
                Fields.Ellipsoid(new(-.15f, .27f, .02f), new(.1f, .08f, .1f)),
                    Fields.Ellipsoid(new(.3f, -.02f, .02f), new(.14f, .06f, .1f))), .5f);
        Board(new(0, -.68f, .1f), new(.7f, .035f, .1f), 0xFFF4E6, .03f, .25f);
        // The sine pushes the cloth in and out by .014 to make folds, about .1 apart. Even so the
        // curtain stays beyond X = .48, clear of the frame, which ends at .47. Mirror makes the
        // second curtain.
        Add(Fields.Mirror(p => MathF.Max(Fields.Box(new(.62f, -.02f, .1f), new(.125f, .7f, .05f), .03f)(p) - .014f * MathF.Sin(p.X * 62),
            0 - p.Z)), Colours[0], new(0, -.02f, .1f), new(.84f, .76f, .08f), 760, .1f, .016f);
    }
}
