/*
 * Assembles a backpack from rounded boxes, balls and a coil on the -Z side of the body. The bag's
 * field is used twice, for the bag and for the lid laid over it, so a change to it reaches both.
 * The pocket, buttons, handle and bear have coordinates of their own and must be moved by hand
 * with the bag.
 */
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar.Wardrobe;

sealed class Backpack() : BackWear("back_backpack", 0xF2776B, 0xFFF3E4, 0xFFD04A)
{
    public override (string, int[])[] Variants => [("mint", [0x7CCBB0, 0xFFFBEF, 0xF2776B]), ("navy", [0x465580, 0xF3EBDD, 0xFFD04A]), ("lilac", [0xB79CE8, 0xFFF6FB, 0xFFE08A])];

    protected override void Make()
    {
        const float middle = -.206f;
        var body = Fields.Box(new(0, 1.300f, middle), new(.136f, .168f, .070f), .064f);
        var pack = Add(new Solid(body, Colours[0], new(-.18f, 1.10f, -.32f), new(.18f, 1.52f, -.10f)) { Cell = .0085f, Budget = [1500, 560, 200] });
        // the lid comes down in a round flap
        Layer(body, Deeper(.10f), p => p.Z > -.15f ? .1f : 1.362f + p.X * p.X * 2.8f - p.Y, new(-.19f, 1.32f, -.33f), new(.19f, 1.52f, -.09f), .010f, 420);
        // The bag's outer face is at -.206 - .070 = -.276, close to this middle, so about half of
        // the pocket's depth stands out.
        var pocket = Fields.Box(new(0, 1.222f, -.274f), new(.092f, .060f, .028f), .026f);
        Add(new Solid(pocket, Colours[1], new(-.12f, 1.14f, -.33f), new(.12f, 1.31f, -.22f)) { Cell = .008f, Budget = [420, 160, 60] });
        for (int side = -1; side <= 1; side += 2)
            Add(new Solid(Fields.Box(new(.143f * side, 1.210f, middle), new(.019f, .060f, .044f), .017f), Deeper(.10f), new(.143f * side - .03f, 1.13f, -.27f), new(.143f * side + .03f, 1.29f, -.14f)) { Cell = .008f, Budget = [160, 70, 30] });
        // Sits just below the lid's lowest point, which is 1.362 at x = 0; the edge rises by 2.8
        // times x squared to the sides.
        Add(new Ball(new(0, 1.356f, -.292f), -Vector3.UnitZ, .017f) { Colour = Colour.Of(Colours[2], .8f), Squash = .5f, Small = true });
        Add(new Ball(new(0, 1.244f, -.306f), -Vector3.UnitZ, .012f) { Colour = Colour.Of(Colours[2], .8f), Squash = .5f, Small = true });
        // The ring's centre is level with the bag's top, 1.300 + .168 = 1.468, so its upper half
        // shows as a handle.
        Add(new Coil(new(0, 1.470f, -.175f), Vector3.UnitZ, .026f, .008f) { Colour = Colour.Of(Deeper(.16f)) });
        // a little bear hangs from the zip
        var bear = new Vector3(.108f, 1.312f, -.300f);
        Add(new Ball(bear, Vector3.UnitY, .025f) { Colour = Colour.Of(Colours[1], .1f), Low = false, Small = true });
        for (int side = -1; side <= 1; side += 2)
            Add(new Ball(bear + new Vector3(.018f * side, .020f, 0), Vector3.UnitZ, .010f) { Colour = Colour.Of(Colours[1], .1f), Small = true });
        Straps(1.190f);
    }
}
