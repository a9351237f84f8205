using System;
using Content.Modelling;

namespace Content.Avatar.Wardrobe;

sealed class Jeans() : Legwear("bottom_jeans", 0x7FA3D1, 0xB9D0EA, 0xE8B878)
{
    protected override void Make()
    {
        var shape = Tailor.Trousers(.014f, .097f, .080f, .076f);
        var cloth = Legs(shape, .125f, Hem.Turned(.042f, .009f, Colours[1]));
        cloth.Paint(0x7398C8, Stencils.Band(1.222f, 1.30f));
        cloth.Paint(Colours[2], p => p.Z < 0 || p.Y < 1.12f || p.Y > 1.222f ? .1f : MathF.Abs(MathF.Abs(p.X - .012f) - .008f) - .0012f);
        Button(shape, 0, 1.242f, .010f, 0xF3D08B, .9f);
        Patch(shape, 0x7699C9, new(.068f, 1.140f, -.14f), new(.034f, .038f, .06f), .005f, .010f, both: true);
    }
}
