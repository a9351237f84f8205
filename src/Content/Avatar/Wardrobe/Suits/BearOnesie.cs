using System;
using System.Numerics;
using Content.Modelling;
using static Content.Modelling.Fields;

namespace Content.Avatar.Wardrobe;

sealed class BearOnesie() : Suit("suit_bear_onesie", 0xC99A6E, 0xFFF0DC, 0x6A4632)
{
    public override (string, int[])[] Variants => [("panda", [0xF7F2EC, 0xFFFFFF, 0x3E3640]), ("pink", [0xF6B8C2, 0xFFF2F2, 0xA85F70])];

    protected override float Loose => 1;

    protected override float Hips(Vector3 p) => 1;

    protected override void Make()
    {
        var top = Tailor.Top(.034f, .030f, .070f, .068f, .056f, 1.14f);
        var legs = Tailor.Trousers(.034f, .108f, .098f, .080f);
        Field shape = p => SoftMin(top(p), legs(p), .10f);
        var fleece = Add(new Solid(shape, Colours[0], new(-.46f, -.02f, -.24f), new(.46f, 1.68f, .24f)) { Cell = .0095f, Budget = [3200, 1300, 600] });
        fleece.Open(Below(.120f), Hem.Knit(.035f, .004f, ribs: 16));
        fleece.Open(Tailor.SleeveEnd(1.84f, .068f), Hem.Knit(.030f, .006f, ribs: 14, deep: .036f));
        fleece.Open(Tailor.NeckHole(.084f, 1.555f));
        fleece.Paint(Colours[1], p => p.Z < 0 ? .1f : (new Vector2(p.X / .082f, (p.Y - 1.330f) / .130f).Length() - 1) * .08f);
        for (int i = 0; i < 3; i++)
            Button(shape, 0, 1.425f - i * .085f, .0115f, Colours[2], .5f);
        // the hood lies on the back, its ears up
        var hood = Blend(.04f, Torus(new(0, 1.605f, -.030f), new(0, 1, .34f), .084f, .030f), Ellipsoid(new(0, 1.545f, -.150f), new(.115f, .095f, .055f)));
        Add(new Solid(hood, Colours[0], new(-.18f, 1.40f, -.24f), new(.18f, 1.70f, .14f)) { Cell = .0095f, Budget = [1000, 380, 150] });
        for (int side = -1; side <= 1; side += 2)
        {
            Add(new Ball(new(.088f * side, 1.575f, -.205f), Vector3.UnitZ, .038f) { Colour = Colour.Of(Colours[0]), Squash = .55f, Low = true });
            Add(new Ball(new(.088f * side, 1.575f, -.219f), Vector3.UnitZ, .024f) { Colour = Colour.Of(Colours[1]), Squash = .5f, Low = true });
        }
        Add(new Ball(new(0, 1.185f, -.180f), Vector3.UnitZ, .042f) { Colour = Colour.Of(Colours[1]), Low = true });
        Fact("BodyThres", (BodyZones.TrunkTop - 1.50f) / (BodyZones.TrunkTop - BodyZones.LegTop));
        Fact("BodyThres1", 0f);
        Fact("ArmThres", 1 - (1.84f - .30f) / 2);
        Fact("LegWaistThres", .18f / BodyZones.LegTop);
    }
}
