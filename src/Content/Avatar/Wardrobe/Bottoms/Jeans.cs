/*
 * Cuts jeans from one trouser field and sets the button and back pockets on that same field.
 */
using System;
using Content.Modelling;

namespace Content.Avatar.Wardrobe;

sealed class Jeans() : Legwear("bottom_jeans", 0x7FA3D1, 0xB9D0EA, 0xE8B878)
{
    public override (string, int[])[] Variants => [("dark", [0x4C6390, 0x8EA6CC, 0xD9A866]), ("white", [0xF8F3EA, 0xFFFFFF, 0xD8CBB8])];

    protected override void Make()
    {
        var shape = Tailor.Trousers(.014f, .097f, .080f, .076f);
        var cloth = Legs(shape, .125f, Hem.Turned(.042f, .009f, Colours[1]));
        cloth.Paint(Deeper(), Stencils.Band(1.222f, 1.30f));
        // Negative values are painted: two seams .0024 wide at x = .004 and .020, in front only,
        // ending at 1.222 where the waistband starts.
        cloth.Paint(Colours[2], p => p.Z < 0 || p.Y < 1.12f || p.Y > 1.222f ? .1f : MathF.Abs(MathF.Abs(p.X - .012f) - .008f) - .0012f);
        Button(shape, 0, 1.242f, .010f, 0xF3D08B, .9f);
        Patch(shape, Deeper(.06f), new(.068f, 1.140f, -.14f), new(.034f, .038f, .06f), .005f, .010f, both: true);
    }
}
