/*
 * Builds a crown with a painted ribbon, a wide brim and a bow on the ribbon.
 */
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar.Wardrobe;

sealed class StrawHat() : Headgear("hat_straw", 0xF3D59A, 0xE8705F, 0xFFFFFF)
{
    public override (string, int[])[] Variants => [("navy", [0xF6E0B4, 0x46587F, 0xFFFFFF])];

    protected override void Make()
    {
        Crown(.030f, 2.02f, 2.05f, Hem.Roll(.006f), Fields.Ellipsoid(new(0, 2.15f, -.02f), new(.215f, .130f, .215f))).Paint(Colours[1], Stencils.Band(2.070f, 2.128f), .35f);
        // The pivot lies at the height of the crown's edge, so tilting does not shift the brim
        // away.
        Add(new Flare(Colours[0], new(2.060f, .270f, .262f, -.018f), new(2.040f, .345f, .338f, -.016f), new(2.030f, .425f, .420f, -.012f), new(2.012f, .470f, .465f, -.010f))
        {
            Pleats = 8, PleatDepth = .008f, HemRgb = Deeper(.16f), HemWidth = .008f, Lining = .95f, Turn = Rig.Euler(-6, 0, 0), Pivot = new(0, 2.03f, -.018f),
        });
        // At 2.100 it sits within the ribbon, which runs from 2.070 to 2.128.
        Bow(Colours[1], new(.205f, 2.100f, .175f), Vector3.Normalize(new(.75f, .15f, .75f)), .070f);
    }
}
