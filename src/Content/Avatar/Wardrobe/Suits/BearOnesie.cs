/*
 * Builds a furry one-piece from a top and trousers melted into a single solid, then adds a hood, a
 * band with ears and a tail. The shape comes first in Make, because the main solid, the knees and
 * the buttons are made from it. Later paint covers earlier, so the belly goes on after the
 * coloured limbs. The threshold facts at the end repeat measures of the garment and have to change
 * with them. Shapes moves points above 1.88 halfway to the middle of the scalp and leaves lower
 * ones alone.
 */
using System;
using System.Numerics;
using Content.Modelling;
using static Content.Modelling.Fields;

namespace Content.Avatar.Wardrobe;

sealed class BearOnesie() : Suit("suit_bear_onesie", 0xC99A6E, 0xFFF0DC, 0x6A4632, 0xC99A6E)
{
    public override (string, int[])[] Variants => [("panda", [0xF7F2EC, 0xFFFFFF, 0x3E3640, 0x3E3640]), ("pink", [0xF6B8C2, 0xFFF2F2, 0xA85F70, 0xF6B8C2])];

    /// <summary>Ears and their band go into the head when a hat is worn.</summary>
    protected override (string, Func<Vector3, Vector3>)[] Shapes(int level) =>
        [(FaceShapes.Name(FaceShapes.Hat, level), p => p.Y < 1.88f ? default : (Scalp.Middle - p) * .5f)];

    protected override float Loose => 1;

    protected override float Hips(Vector3 p) => 1;

    protected override void Make()
    {
        var top = Tailor.Top(.034f, .030f, .070f, .068f, .056f, 1.14f);
        var legs = Tailor.Trousers(.040f, .116f, .110f, .096f);
        var shape = Tailor.FreeArms(p => SoftMin(top(p), legs(p), .10f));
        var fleece = Add(new Solid(shape, Colours[0], new(-.46f, -.02f, -.24f), new(.46f, 1.68f, .24f)) { Cell = .0095f, Budget = [3200, 1300, 600] });
        fleece.Open(Below(.120f), Hem.Knit(.035f, .004f, ribs: 16));
        fleece.Open(Tailor.SleeveEnd(1.84f, .068f), Hem.Knit(.030f, .006f, ribs: 14, deep: .036f));
        fleece.Open(Tailor.NeckHole(.084f, 1.555f));
        // Only the panda has limbs of another colour; elsewhere the base colour already covers
        // them.
        if (Colours[3] != Colours[0])
        {
            fleece.Paint(Colours[3], Tailor.Sleeves(.10f));
            // legs of another colour begin where legs do
            fleece.Paint(Colours[3], p => p.Y - .985f - MathF.Abs(p.X) * .9f);
        }
        Knees(shape, Colours[3]);
        // An ellipse reaching .112 sideways and .165 up and down: the field is -.1 at its centre
        // and 0 at the rim. The fixed .1 keeps the back out.
        fleece.Paint(Colours[1], p => p.Z < 0 ? .1f : (new Vector2(p.X / .112f, (p.Y - 1.305f) / .165f).Length() - 1) * .1f, shine: .34f); // no fur grows on what shines
        for (int i = 0; i < 3; i++)
            Button(shape, 0, 1.420f - i * .095f, .0125f, Colours[2], .5f);
        // the hood lies on the back, so that every hair goes with it; the ears sit on a soft band
        var hood = Blend(.04f, Torus(new(0, 1.605f, -.030f), new(0, 1, .34f), .084f, .030f), Ellipsoid(new(0, 1.545f, -.150f), new(.115f, .095f, .055f)));
        Add(new Solid(hood, Colours[0], new(-.18f, 1.40f, -.24f), new(.18f, 1.70f, .14f)) { Cell = .0095f, Budget = [1000, 380, 150] });
        Vector4 On(float x, float up) => new(Scalp.At(x, up, .030f), .018f);
        var band = Colour.Of(Colours[0], .1f);
        Add(new Strand(Scalp.Out, On(92, -4), On(84, 25), On(62, 54), On(0, 74), On(-62, 54), On(-84, 25), On(-92, -4)) { Root = band, Tip = band, Ridge = 0, Steps = 24 });
        for (int side = -1; side <= 1; side += 2)
        {
            var ear = Scalp.At(48 * side, 59, .085f);
            Add(new Ball(ear, Vector3.UnitZ, .078f) { Colour = Colour.Of(Colours[3], .1f), Squash = .55f });
            // The panda's ears are as dark as its buttons, so their inside gets a lighter grey;
            // the others get the belly colour.
            Add(new Ball(ear + new Vector3(0, -.008f, .030f), Vector3.UnitZ, .044f) { Colour = Colour.Of(Colours[2] == Colours[3] ? 0x6B5F6E : Colours[1], .1f), Squash = .5f, Small = true });
        }
        Add(new Ball(new(0, 1.185f, -.180f), Vector3.UnitZ, .042f) { Colour = Colour.Of(Colours[1]), Low = true });
        Fact("FurLength", .015f);
        // The share of the way down the trunk: 0 at TrunkTop, 1 at LegTop.
        Fact("BodyThres", (BodyZones.TrunkTop - 1.50f) / (BodyZones.TrunkTop - BodyZones.LegTop));
        Fact("BodyThres1", 0f);
        // The sleeve end of 1.84 gives .23; a shorter sleeve gives more.
        Fact("ArmThres", 1 - (1.84f - .30f) / 2);
        Fact("LegWaistThres", .18f / BodyZones.LegTop);
    }
}
