/*
 * Builds a set of cloud furniture, from bed to rug, out of blended spheres and boxes with rounded
 * edges. Cloud holds the shared palette, Puffs, which melts spheres into one field, and Asleep,
 * which paints a face on a finished solid and returns it for further chaining. Each Make works in
 * the coordinates of the whole piece, with the floor at y = 0 and the front towards positive z, so
 * parts meet only because their numbers agree. StarryCloudLamp.Star is shared with the shelf.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Content.Modelling;

namespace Content.Rooms.Pieces;

/// <summary>Round, white, and asleep: what belongs to the clouds has their colours and puffs.</summary>
static class Cloud
{
    public const int White = 0xFFFDFA, Shade = 0xD3E4F7, Sky = 0xA9CDF0, Gold = 0xFFD57E, Blush = 0xFFC2BC, Ink = 0x6F7FA8;

    /// <summary>
    /// Each tuple becomes one sphere, and a larger blend fills the creases between neighbours more.
    /// </summary>
    public static Field Puffs(float blend, params (float X, float Y, float Z, float Radius)[] puffs) =>
        Fields.Blend(blend, [.. puffs.Select(p => Fields.Sphere(new(p.X, p.Y, p.Z), p.Radius))]);

    /// <summary>Two eyes that are shut, a small smile and cheeks, on what looks along z.</summary>
    public static Solid Asleep(this Solid solid, Vector3 middle, float size)
    {
        // Taking the absolute x mirrors the arc, so one call at x = .15 gives both eyes, while x =
        // 0 gives a single mouth.
        Field Arc(float x, float y, float radius, bool isSmile) => p =>
        {
            var q = new Vector2(MathF.Abs(p.X - middle.X) - x * size, p.Y - middle.Y - y * size);
            // The distance to the circle's line, less half the stroke. The fixed .004 keeps the
            // lines of a small face from getting too thin: at size .8 the half stroke is .0128.
            float ring = MathF.Abs(q.Length() - radius * size) - .011f * size - .004f;
            // Only the part of the ring below its centre stays, so the lids and the mouth all
            // curve downwards. The smile is cut lower, at .3 of its radius instead of .1, and is
            // thus the shorter arc. The last term drops what lies behind the middle, or the face
            // would show on the back as well.
            return MathF.Max(MathF.Max(ring, q.Y + (isSmile ? .3f * radius * size : .1f * radius * size)), middle.Z - p.Z);
        };
        // Scaling x by .8 stretches each cheek to .0625 of the size sideways against .05 upwards.
        return solid
            .Paint(Blush, p => MathF.Max(new Vector2((MathF.Abs(p.X - middle.X) - .235f * size) * .8f, p.Y - middle.Y + .07f * size).Length() - .05f * size, middle.Z - p.Z), .05f)
            .Paint(Ink, Fields.Union(Arc(.15f, .03f, .055f, false), Arc(0, -.04f, .045f, true)), .2f);
    }
}

sealed class CloudNineBed() : Furniture("bed_ninth", "Cloud nine bed", "九霄云床", "bed", 240, 8, 5, 9)
{
    public override IReadOnlyList<Seat> Seats => [new(new(0, .02f, .86f))];

    public override Perch Perch => new(101003, new(-.42f, .47f, -.12f), new(.42f, .47f, -.12f));

    protected override void Make()
    {
        // Puffs all around carry the mattress.
        Field Side(float x, float z, float radius) => Fields.Mirror(Fields.Sphere(new(x, .17f, z), radius));
        // Side mirrors each puff to the other side of the bed. Some spheres dip under the floor,
        // as .17 - .2 = -.03 shows, so the shape is cut at .005 to stand flat. The sines let the
        // edge of the shade wander between .07 and .11.
        Add(Fields.Both(Fields.Blend(.07f, Fields.Box(new(0, .17f, .05f), new(.84f, .13f, .92f), .12f), Side(.80f, -.62f, .2f), Side(.83f, -.2f, .18f), Side(.81f, .22f, .2f),
            Side(.78f, .66f, .19f), Side(.42f, .93f, .19f), Fields.Sphere(new(0, .17f, .95f), .18f)), Fields.Above(.005f)), Cloud.White, new(0, .19f, .06f), new(1.06f, .26f, 1.16f), 430, .08f, .032f)
            .Paint(Cloud.Shade, p => p.Y - .09f - .02f * MathF.Sin(p.X * 9) * MathF.Cos(p.Z * 8), .08f);
        Board(new(0, .385f, .38f), new(.82f, .09f, .6f), Cloud.Sky, .07f, .1f);
        // The turned-down fold is a little wider and higher than the blanket, .482 against .475 at
        // the top, so that it shows instead of sharing a surface with it.
        Board(new(0, .39f, -.2f), new(.825f, .092f, .08f), Cloud.White, .06f, .1f);
        // Rows of five, with each odd row shifted by half a step, and three left for the last row.
        // For i = 7 the column is 2 and the row 1, so x = -.6 + .6 + .15 = .15 and z = .38. The
        // boards are half sunk into the blanket's top at .475, and the eighth of a turn makes
        // squares into diamonds.
        for (int i = 0; i < 13; i++)
            Board(new(-.6f + i % 5 * .3f + i / 5 % 2 * .15f, .4755f, .08f + i / 5 * .3f), new(.034f, .003f, .034f), Cloud.Gold, 0, .2f, Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI / 4));
        Board(new(0, .35f, -.6f), new(.8f, .07f, .34f), 0xF4F8FF, .05f, .1f);
        // The pitch of .2 raises the edge of each pillow that is nearer to the headboard.
        foreach (float x in new[] { -.4f, .4f })
            Block(new(x, .48f, -.62f), new(.33f, .095f, .2f), .09f, Cloud.White, 130, turn: Quaternion.CreateFromYawPitchRoll(0, .2f, 0));
        // The spheres reach up to .45 forwards and back, so the box trims them to a panel about .2
        // thick that keeps the outline of a cloud.
        Field head = Fields.Both(Cloud.Puffs(.07f, (-.66f, .58f, -1, .33f), (-.28f, .86f, -1, .34f), (.22f, .89f, -1, .35f), (.66f, .6f, -1, .33f), (0, .5f, -1, .45f)),
            Fields.Box(new(0, .65f, -1), new(1.1f, .7f, .1f), .09f), .05f);
        Add(Fields.Both(head, Fields.Above(.02f)), Cloud.White, new(0, .65f, -1), new(1.04f, .68f, .15f), 480, .08f, .02f)
            .Paint(Cloud.Shade, p => p.Y - .3f - .03f * MathF.Sin(p.X * 7), .08f)
            .Asleep(new(0, .84f, -.98f), 1.15f);
    }
}

sealed class CloudPuffChair() : Furniture("chair_puff", "Little cloud chair", "小云朵椅", "seat", 90, 4, 4, 4)
{
    public override IReadOnlyList<Seat> Seats => [new(new(0, 0, .08f), Clip: "sit_sunk")];

    public override Perch Perch => new(120001, new Vector3(0, .39f, .08f));

    protected override void Make()
    {
        // Two puffs for each arm and four for the back, blended with the seat's box below so that
        // no seams show.
        Field shell = Cloud.Puffs(.07f, (-.34f, .24f, -.2f, .16f), (-.37f, .25f, .1f, .155f), (.34f, .24f, -.2f, .16f), (.37f, .25f, .1f, .155f), (-.24f, .56f, -.32f, .2f),
            (.24f, .56f, -.32f, .2f), (0, .72f, -.32f, .2f), (0, .4f, -.32f, .2f));
        Add(Fields.Both(Fields.Blend(.05f, shell, Fields.Box(new(0, .16f, 0), new(.38f, .13f, .36f), .11f)), Fields.Above(.005f)), Cloud.White, new(0, .47f, -.06f), new(.56f, .5f, .5f), 860, .08f, .024f)
            .Paint(Cloud.Shade, p => p.Y - .1f - .02f * MathF.Sin(p.X * 11 + p.Z * 7), .08f);
        // The cushion is a solid of its own, which keeps its edge crisp against the cloud. Its top
        // is at .395, and the height of Perch, .39, has to follow it.
        Block(new(0, .32f, .06f), new(.29f, .075f, .33f), .07f, Cloud.Sky, 220);
    }
}

sealed class RainyTable() : Furniture("table_drizzle", "Drizzle table", "小雨云桌", "table", 75, 5, 3, 5)
{
    public override bool Carries => true;

    /// <summary>
    /// The drops double as legs: their spheres end .002 above the floor, and their tips at .66
    /// reach into the table top, whose underside is at .64.
    /// </summary>
    protected override void Make()
    {
        // Drops that fall, with their tips in the cloud.
        foreach (var (x, z) in new[] { (-.3f, -.28f), (.3f, -.28f), (-.3f, .3f), (.3f, .3f) })
            Add(Fields.Blend(.05f, Fields.Sphere(new(x, .1f, z), .098f), Fields.Capsule(new(x, .12f, z), new(x, .66f, z), .08f, .022f)), Cloud.Sky, new(x, .35f, z), new(.13f, .37f, .13f), 110, .5f, .02f);
        // The outline seen from above: a disc of .42 and seven of .2 set .38 from the middle, so
        // the lobes reach .58. SoftMin rounds the notches between them.
        Field edge = p =>
        {
            float least = new Vector2(p.X, p.Z).Length() - .42f;
            for (int i = 0; i < 7; i++)
                least = Fields.SoftMin(least, new Vector2(p.X - .38f * MathF.Cos(i * MathF.Tau / 7), p.Z - .38f * MathF.Sin(i * MathF.Tau / 7)).Length() - .2f, .05f);
            return least;
        };
        Add(p =>
        {
            // Gives the flat outline a thickness with round edges. Both distances are first drawn
            // in by .05, and the .05 taken off at the end puts that back as a radius. Half the
            // height is then .005 + .05, so the top spans .64 to .75.
            var q = new Vector2(edge(p) + .05f, MathF.Abs(p.Y - .695f) - .005f);
            return Vector2.Max(q, default).Length() + MathF.Min(MathF.Max(q.X, q.Y), 0) - .05f;
        }, Cloud.White, new(0, .695f, 0), new(.64f, .08f, .64f), 760, .15f, .022f)
            .Paint(Cloud.Shade, p => p.Y - .672f, .1f);
    }
}

sealed class StarryCloudLamp() : Furniture("lamp_nightcloud", "Good-night cloud", "晚安云灯", "lamp", 65, 3, 7, 3)
{
    public override Vector3? Glow => new(0, 1.36f, .5f);

    protected override void Make()
    {
        Add(Fields.Both(Cloud.Puffs(.04f, (-.12f, .04f, 0, .12f), (.12f, .04f, 0, .12f), (0, .05f, .1f, .12f), (0, .05f, -.1f, .12f)), Fields.Above(.004f)), Cloud.White, new(0, .08f, 0), new(.28f, .12f, .27f), 200, .1f, .02f);
        Add(Fields.Capsule(new(0, .1f, 0), new(0, 1.25f, 0), .024f, .022f), Cloud.Sky, new(0, .68f, 0), new(.05f, .64f, .05f), 60, .3f, .018f);
        // The cut at 1.22 gives the cloud a flat underside for the threads, and the pole, which
        // ends at 1.25, reaches just inside it.
        Add(Fields.Both(Cloud.Puffs(.05f, (-.22f, 1.34f, 0, .15f), (.22f, 1.34f, 0, .15f), (-.08f, 1.47f, 0, .17f), (.12f, 1.44f, 0, .155f), (0, 1.33f, 0, .18f)), Fields.Above(1.22f), .05f),
            0xFFF6DC, new(0, 1.42f, 0), new(.42f, .28f, .24f), 560, .1f, .018f)
            .Asleep(new(0, 1.38f, .06f), .8f);
        // Stars hang from it, each a little lower.
        foreach (var (x, y) in new[] { (-.2f, 1.03f), (.2f, .95f) })
        {
            // The thread runs from inside the star to .02 within the cloud, so neither end hangs
            // loose. Its box takes half the length and .02 to spare: for y = .95 the middle is
            // 1.095 and the half height .165.
            Add(Fields.Capsule(new(x, y, 0), new(x, 1.24f, 0), .006f, .006f), 0xFFF0D0, new(x, (y + 1.24f) / 2, 0), new(.02f, (1.24f - y) / 2 + .02f, .02f), 24, .1f, .01f);
            Add(Star(new(x, y - .05f, 0), .075f), Cloud.Gold, new(x, y - .05f, 0), new(.1f, .1f, .05f), 130, .5f, .012f);
        }
    }

    /// <summary>With five soft points.</summary>
    public static Field Star(Vector3 middle, float size) => p =>
    {
        var q = p - middle;
        // With x before y, Atan2 measures from straight up, so one point of the star looks
        // upwards.
        float part = MathF.Tau / 5, angle = MathF.Atan2(q.X, q.Y);
        // Folds the five points onto half of one, so a single edge is enough: 80 degrees, less one
        // part of 72, becomes 8.
        angle = MathF.Abs(angle - part * MathF.Round(angle / part));
        float far = new Vector2(q.X, q.Y).Length();
        // A straight edge from the tip, at the full size, to the notch at 36 degrees, at about .59
        // of it. The sum has a slope of about 1.8, and the factor .55 brings that just under 1, as
        // a distance field needs.
        float edge = (far * MathF.Cos(angle) + far * MathF.Sin(angle) * 1.5f - size) * .55f;
        return MathF.Max(edge, MathF.Abs(q.Z) - size * .3f) - size * .06f;
    };
}

sealed class CloudShelf() : Furniture("shelf_sky", "Castle in the air", "空中楼阁架", "shelf", 120, 6, 7, 2)
{
    static readonly int[] covers = [0xA9CDF0, 0xFFD57E, 0xFFC2BC, 0xC9B8EE, 0xBDE3D3];

    protected override void Make()
    {
        foreach (float x in new[] { -.64f, .64f })
            Board(new(x, .72f, 0), new(.04f, .7f, .21f), 0xF4F8FF, .035f, .15f);
        foreach (float y in new[] { .08f, .55f, 1.02f })
            Board(new(0, y, 0), new(.62f, .028f, .2f), Cloud.White, .02f, .15f);
        Board(new(0, .74f, -.19f), new(.62f, .68f, .012f), Cloud.Shade, .01f, .1f);
        Add(Fields.Both(Cloud.Puffs(.05f, (-.52f, 1.42f, 0, .2f), (-.2f, 1.52f, 0, .23f), (.18f, 1.5f, 0, .22f), (.52f, 1.42f, 0, .2f), (0, 1.42f, 0, .24f)),
            Fields.Box(new(0, 1.55f, 0), new(.78f, .2f, .2f), .08f), .05f), Cloud.White, new(0, 1.54f, 0), new(.8f, .26f, .26f), 420, .08f, .024f)
            .Asleep(new(0, 1.55f, .05f), .8f);
        // The tops of the two lower boards, .08 + .028 and .55 + .028. They must change with the
        // heights and thickness of the boards above, or the books float or sink.
        float[] floors = [.108f, .578f];
        for (int row = 0; row < 2; row++)
        {
            // The lower books start at the left and leave the right for the star, the upper ones
            // start near the middle and leave the left for the moon.
            float x = row == 0 ? -.55f : -.02f;
            for (int i = 0; i < 4; i++)
            {
                // Half sizes that vary in a cycle of three. The tallest book is 2 * .18 = .36,
                // which fits the .414 between two boards.
                float wide = .045f + .012f * ((i + row) % 3), high = .13f + .025f * ((i * 2 + row) % 3);
                Board(new(x + wide, floors[row] + high, .02f), new(wide, high, .12f), covers[(i * 2 + row) % covers.Length], .012f, .2f);
                // Moves on by the book's whole width and a gap of .012, so the books cannot
                // overlap whatever their widths.
                x += wide * 2 + .012f;
            }
        }
        Add(StarryCloudLamp.Star(new(.34f, .24f, .03f), .12f), Cloud.Gold, new(.34f, .24f, .03f), new(.16f, .16f, .07f), 130, .4f, .016f);
        // The moon has come down to read.
        Add(Fields.Cut(Fields.Sphere(new(-.34f, .74f, .02f), .14f), Fields.Sphere(new(-.27f, .79f, .08f), .125f), .01f), 0xFFE7A8, new(-.34f, .74f, .02f), new(.17f, .17f, .16f), 200, .3f, .016f);
    }
}

sealed class CloudRug() : Furniture("rug_cumulus", "Cumulus rug", "积云地毯", "rug", 45, 9, 0, 9)
{
    public override string Kind => "carpet";

    protected override void Make() => Rings(8, .09f, (.5f, Cloud.White), (.74f, 0xE6F0FC), (.94f, Cloud.Sky), (1.03f, Cloud.White));
}
