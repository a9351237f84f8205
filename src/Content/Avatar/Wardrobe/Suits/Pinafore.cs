/*
 * Builds a striped jumper, a pleated skirt with shorts below, and a bib held by two buttoned
 * straps. The jumper's field, shape, carries bib, pocket, straps and buttons at chosen distances.
 * Weigh decides what a point moves with: above 1.290, or where NearerToArm is positive, it follows
 * the body rig, and otherwise the skirt. X is made positive for that test, so both arms are judged
 * alike.
 */
using System;
using System.Numerics;
using Content.Modelling;
using Engine;
using static Content.Modelling.Fields;

namespace Content.Avatar.Wardrobe;

/// <summary>A skirt with a bib, over a jumper.</summary>
sealed class Pinafore() : Suit("suit_pinafore", 0xC98A5A, 0xFFF6E6, 0xE8C9A0, 0xF6D98A)
{
    public override (string, int[])[] Variants => [("denim", [0x7395C8, 0xFFF3DA, 0xF2877B, 0xF6D98A]), ("olive", [0x8E9C63, 0xFFF8EC, 0xF0B45A, 0xFFFFFF])];

    /// <summary>Sleeves end beside the skirt, but don't go with it.</summary>
    protected override BoneWeight Weigh(Vector3 p) =>
        p.Y > 1.290f || AvatarRig.NearerToArm(p with { X = MathF.Abs(p.X) }) > 0 ? AvatarRig.Weigh(p, 1, true, .45f) : Skirt.Weigh(p, false);

    protected override void Make()
    {
        var shape = Tailor.Top(.012f, .018f, .056f, .056f, .044f);
        var jumper = Bodice(shape, 1.272f, Hem.Edge(.005f), 1.86f, .056f, Hem.Knit(.030f, .008f, Colours[2], 16, deep: .034f));
        // A field of -.1 everywhere paints the whole jumper; it has to come before the stripes,
        // which it would cover otherwise.
        jumper.Paint(Colours[1], _ => -.1f);
        jumper.Paint(Colours[2], Stencils.Stripes(1.20f, 1.50f, .046f, .34f));
        jumper.Open(Tailor.NeckHole(.076f, 1.572f), Hem.Knit(.028f, .010f, Colours[1], 24));
        Add(Skirt.Shorts(Deeper(.12f)));
        Add(new Flare(Colours[0], new(1.300f, .128f, .104f, -.018f), new(1.235f, .152f, .124f, -.022f), new(1.09f, .200f, .168f, -.020f), new(.875f, .250f, .216f, -.014f))
        {
            Pleats = 12, PleatDepth = .012f, HemRgb = Deeper(.14f), HemWidth = .010f,
        });
        Fact("LegWaistThres", Skirt.Hides);
        Layer(shape, Colours[0], Mirror(Box(new(0, 1.365f, .12f), new(.074f, .092f, .09f), .022f)), new(-.12f, 1.24f, -.02f), new(.12f, 1.48f, .18f), .011f, 420);
        // The heart goes on the pocket alone, since Paint acts on what Patch returns.
        Patch(Grow(shape, .011f), Deeper(), new(0, 1.375f, .12f), new(.034f, .030f, .06f), .005f, .010f).Paint(Colours[3], Stencils.Heart(1.372f, .016f));
        for (int side = -1; side <= 1; side += 2)
        {
            Vector4 On(float x, float y, float z)
            {
                // Rough places are pulled onto the jumper, then raised .007 along its normal.
                var p = shape.Pull(new(x * side, y, z), 6);
                return new(p + shape.Normal(p) * .007f, .0140f);
            }
            var strap = Colour.Of(Colours[0]);
            Add(new Strand(p => shape.Normal(p), On(.056f, 1.430f, .12f), On(.064f, 1.500f, .10f), On(.068f, 1.560f, .04f), On(.066f, 1.575f, -.03f), On(.060f, 1.520f, -.11f), On(.046f, 1.400f, -.13f), On(.030f, 1.290f, -.14f)) { Root = strap, Tip = strap, Flat = .30f, Ridge = 0, Steps = 16 });
            Button(Grow(shape, .014f), .056f * side, 1.434f, .0115f, Colours[3], .9f);
        }
    }
}
