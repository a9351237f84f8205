/*
 * Builds a dress from a bodice with puffed sleeves, two layers of petals over shorts, a waistband,
 * a bow and four wings. Make adds the parts, and Wing draws one wing at a time. Weigh then binds
 * points to bones by position alone, not by the part they came from, so moving a part can change
 * how it follows the body. WingsAt is shared by Wing and IsWing, and Waist must stay above the
 * tops of the flares.
 */
using System;
using System.Numerics;
using Content.Modelling;
using Engine;
using static Content.Modelling.Fields;

namespace Content.Avatar.Wardrobe;

/// <summary>Petals from the waist down, and two pairs of wings.</summary>
[OnlyWon]
sealed class FairyDress() : Suit("suit_fairy_dress", 0xFBC4D6, 0xFFF3F8, 0xF27FA6, 0xE6DAFA)
{
    /// <summary>Behind the back, where hair doesn't reach.</summary>
    const float WingsAt = -.175f;

    /// <summary>Petals reach as far out as the hands, but don't go up with them.</summary>
    const float Waist = 1.305f;

    static readonly int chest = AvatarRig.Rig["Chest_M"];

    /// <summary>
    /// Wing points follow the chest alone, with full weight, so the wings stay stiff. The highest
    /// flare starts at 1.303, just below Waist, so the petals pass false here and the upper bodice
    /// true.
    /// </summary>
    protected override BoneWeight Weigh(Vector3 p) => IsWing(p) ? new() { Bone0 = (ushort)chest, Weight0 = 1 } : Skirt.Weigh(p, p.Y > Waist);

    /// <summary>
    /// Wings start at WingsAt and lean farther back, so the .03 leaves room for their thickness.
    /// The lower pair's middle line ends at 1.32, well above 1.15.
    /// </summary>
    static bool IsWing(Vector3 p) => p.Z < WingsAt + .03f && p.Y > 1.15f;

    protected override void Make()
    {
        var puff = Mirror(Ellipsoid(BodyShape.At(.36f, 0), new(.062f, .066f, .064f)));
        var shape = Tailor.FreeArms(Blend(.028f, Tailor.Top(.012f, .013f, .050f, .046f, .04f, end: .74f), puff));
        var bodice = Bodice(shape, 1.285f, Hem.Roll(.006f), .74f, .060f, Hem.Roll(.007f, Colours[2]), Tailor.Trunk(.012f, .013f));
        // Paints a front panel that widens upwards: its half width is .030 at 1.29 and .062 at
        // 1.49.
        bodice.Paint(Colours[1], p => p.Z < 0 ? .1f : MathF.Abs(p.X) - .030f - (p.Y - 1.29f) * .16f);
        bodice.Open(Tailor.NeckHole(.080f, 1.535f), Hem.Roll(.007f, Colours[2]));
        Add(Skirt.Shorts(Deeper(.12f)));
        Add(new Flare(Colours[1], new(1.285f, .116f, .092f, -.018f), new(1.200f, .160f, .130f, -.022f), new(1.05f, .218f, .184f, -.020f), new(.840f, .270f, .236f, -.014f)) { Pleats = 14, PleatDepth = .022f, HemRgb = Colours[2], HemWidth = .014f });
        // Ends at .965, so .125 of the layer beneath, which reaches .840, shows under it.
        Add(new Flare(Colours[0], new(1.295f, .119f, .094f, -.018f), new(1.230f, .156f, .127f, -.022f), new(1.11f, .215f, .180f, -.020f), new(.965f, .266f, .230f, -.016f)) { Pleats = 10, PleatDepth = .046f });
        Fact("LegWaistThres", Skirt.Hides);
        Add(new Flare(Colours[2], new(1.303f, .118f, .094f, -.018f), new(1.274f, .127f, .102f, -.019f)) { Pleats = 8, PleatDepth = 0 });
        Bow(Colours[2], shape.Front(0, 1.288f) + new Vector3(0, 0, .008f), Vector3.UnitZ, .040f);
        for (int side = -1; side <= 1; side += 2)
        {
            Wing(side, .30f, .40f, .085f);
            Wing(side, .24f, -.10f, .060f);
        }
    }

    void Wing(int side, float out_, float up, float half)
    {
        // Here t runs from root to tip. With .30 and .40 the tip is at x = .318, y = 1.82; a
        // negative up, as in the lower pair, points it down.
        Vector4 At(float t, float wide) => new(new Vector3((.018f + out_ * t) * side, 1.42f + up * t, WingsAt - .035f * t), wide);
        var (root, tip) = (Colour.Of(Colours[3], .6f), Colour.Of(Lighter(.75f), .6f));
        Add(new Strand(_ => -Vector3.UnitZ, At(0, .012f), At(.25f, half * .62f), At(.6f, half), At(.88f, half * .78f), At(1, .012f)) { Root = root, Tip = tip, Flat = .09f, Ridge = .4f, Steps = 12, Around = 10 });
        Add(new Strand(_ => -Vector3.UnitZ, At(.02f, .005f), At(.5f, .008f), At(.9f, .004f)) { Root = Colour.Of(Colours[2], .6f), Tip = tip, Flat = 1.4f, Ridge = 0, Steps = 8, Around = 6 });
    }
}
