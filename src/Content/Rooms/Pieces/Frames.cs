/*
 * Builds frames that leave an opening for a photo, on the wall, in an avatar's hands or on an
 * easel. A PhotoFrame subclass states its Opening, and Make passes a bar thickness and colours to
 * Bars, which measures everything from that opening. FlowerFrame makes its own ring instead, and
 * PhotoEasel derives straight from Furniture. Opening gives half sizes, and its Place is the
 * middle of the photo, so frame and photo must be moved together.
 */
using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Rooms.Pieces;

/// <summary>A frame for somebody's own photo.</summary>
abstract class PhotoFrame(string id, string english, string chinese, int price, int x, int y, int z = 1) : Furniture(id, english, chinese, "picture", price, x, y, z)
{
    public override bool Hangs => true;
    /// <summary>
    /// The text follows Size, so a 5 by 4 frame yields "5,4" and subclasses need not repeat it.
    /// </summary>
    public override (int Type, string How) Function => (3, $"{Size.X},{Size.Y}");

    /// <summary>Four rounded bars around a mount of paper.</summary>
    protected void Bars(float thick, int colour, int paper)
    {
        // Steps back .03 from the photo to the back of the frame. With Place at Z = .03, the back
        // lies on the wall at Z = 0.
        var (wide, high, at) = (Opening.Wide, Opening.High, Opening.Place - new Vector3(0, 0, .03f));
        const float mount = .05f;
        // Half sizes of the whole frame: .48 + .05 + .07 = .60 for the wooden one.
        float outerX = wide + mount + thick, outerY = high + mount + thick;
        foreach (int side in new[] { -1, 1 })
        {
            // The bar is centred half its thickness beyond the mount, so it covers .53 to .60 on
            // the wooden frame.
            Board(at + new Vector3(side * (wide + mount + thick / 2), 0, .045f), new(thick / 2, outerY, .045f), colour, .022f, .35f);
            // Ends inside the uprights, at .60 - .042 = .558, and is slightly shallower, so that
            // no two faces coincide at the corners.
            Board(at + new Vector3(0, side * (high + mount + thick / 2), .043f), new(outerX - thick * .6f, thick / 2, .042f), colour, .022f, .35f);
            // The extra .01 lets the mount overlap the photo's edge. Its front is at .045 and the
            // photo at .03, so the edge is hidden behind the paper.
            Board(at + new Vector3(side * (wide + mount / 2), 0, .025f), new(mount / 2 + .01f, high + mount, .02f), paper, .006f, .05f);
            Board(at + new Vector3(0, side * (high + mount / 2), .0245f), new(wide, mount / 2 + .01f, .02f), paper, .006f, .05f);
        }
        var knob = at + new Vector3(0, high + mount + thick / 2, .09f);
        Add(Fields.Sphere(knob, .03f), Tints.Sun, knob, new(.05f), 80, .5f, .012f);
    }
}

sealed class WoodFrame() : PhotoFrame("frame_wood", "Photo frame", "木相框", 30, 5, 4)
{
    public override Opening Opening => new(new(0, 0, .03f), .48f, .36f);

    protected override void Make() => Bars(.07f, Tints.Wood, 0xFFFBF4);
}

sealed class TallFrame() : PhotoFrame("frame_tall", "Tall photo frame", "竖相框", 30, 4, 5)
{
    public override Opening Opening => new(new(0, 0, .03f), .36f, .48f);

    protected override void Make() => Bars(.07f, Tints.Mint, 0xFFFBF4);
}

/// <summary>An avatar holds it before its chest and shows a photo to everybody.</summary>
sealed class HandFrame() : PhotoFrame("photo_in_hands", "My photo", "我的照片", 0, 4, 6, 4)
{
    public override bool Hangs => false;
    public override string Shown => "show_photo";
    /// <summary>
    /// Bars starts from this place, so the frame itself is modelled at chest height and in front of
    /// the body, not round the origin.
    /// </summary>
    public override Opening Opening => new(new(0, 1.03f, .36f), .36f, .24f);

    protected override void Make() => Bars(.06f, Tints.Coral, 0xFFFBF4);
}

/// <summary>The same, held higher: where people show no more of themselves than their upper half.</summary>
sealed class HighFrame() : PhotoFrame("photo_held_up", "My photo", "我的照片", 0, 4, 6, 4)
{
    public override bool Hangs => false;
    public override string Shown => "show_photo_high";
    public override bool IsForPosts => false;
    /// <summary>
    /// Smaller than in HandFrame, but with the same shape: .33 to .22 and .36 to .24 are both 3 to
    /// 2.
    /// </summary>
    public override Opening Opening => new(new(0, 1.21f, .40f), .33f, .22f);

    protected override void Make() => Bars(.05f, Tints.Coral, 0xFFFBF4);
}

/// <summary>Petals around a round photo.</summary>
sealed class FlowerFrame() : PhotoFrame("frame_flower", "Flower photo frame", "花朵相框", 45, 4, 4)
{
    public override Opening Opening => new(new(0, 0, .05f), .325f, .325f, IsRound: true);

    protected override void Make()
    {
        // Neighbouring petal centres are about .238 apart and two radii make .236, so it is the
        // blend that closes the ring. Fewer petals would need larger ones.
        const int petals = 10;
        var ring = new Field[petals];
        for (int i = 0; i < petals; i++)
            ring[i] = Fields.Ellipsoid(new(MathF.Cos(i * MathF.Tau / petals) * .385f, MathF.Sin(i * MathF.Tau / petals) * .385f, .045f), new(.118f, .118f, .045f));
        Field all = Fields.Blend(.02f, ring);
        // Max with .335 minus the radius cuts a round hole through the petals, .01 wider than the
        // photo.
        Add(p => MathF.Max(all(p), .335f - new Vector2(p.X, p.Y).Length()), Tints.Coral, new(0, 0, .045f), new(.53f, .53f, .07f), 1000, .3f, .018f);
        // A ring of tube radius .022 round the hole. It reaches in to .313 and lies in front, so
        // it covers the edge of the photo at .325.
        Add(p => new Vector2(new Vector2(p.X, p.Y).Length() - .335f, p.Z - .075f).Length() - .022f, Tints.Sun, new(0, 0, .075f), new(.38f, .38f, .04f), 480, .4f, .014f);
    }
}

/// <summary>It stands in the room, for pictures that deserve more than a place on the wall.</summary>
sealed class PhotoEasel() : Furniture("board_easel", "Photo easel", "照片画架", "picture", 80, 5, 7, 3)
{
    /// <summary>
    /// Written out, not taken from Size: "3,2" agrees with the opening of .54 by .36.
    /// </summary>
    public override (int Type, string How) Function => (11, "3,2");
    /// <summary>
    /// The backing board's front is at .149, so the photo lies .006 before it. Move one and the
    /// other has to follow.
    /// </summary>
    public override Opening Opening => new(new(0, 1.02f, .155f), .54f, .36f);

    protected override void Make()
    {
        foreach (int side in new[] { -1, 1 })
            Add(Fields.Capsule(new(side * .42f, .03f, .2f), new(side * .13f, 1.62f, .02f), .032f, .026f), Tints.Wood, new(side * .28f, .82f, .1f), new(.22f, .88f, .16f), 130, .3f, .018f);
        // The third leg slopes backwards while the front pair slopes forwards, so the easel stands
        // on three spread feet.
        Add(Fields.Capsule(new(0, .03f, -.32f), new(0, 1.5f, 0), .03f, .024f), Tints.DarkWood, new(0, .76f, -.16f), new(.06f, .82f, .22f), 110, .3f, .018f);
        // The ledge spans .57 to .63 in height, and the board's lower edge at .60 rests within it.
        Board(new(0, .6f, .16f), new(.5f, .03f, .07f), Tints.DarkWood, .015f, .3f);
        Board(new(0, 1.02f, .125f), new(.6f, .42f, .024f), 0xFFFBF4, .015f, .15f);
        Add(Fields.Sphere(new(0, 1.64f, .02f), .055f), Tints.Coral, new(0, 1.64f, .02f), new(.08f), 90, .4f, .016f);
    }
}
