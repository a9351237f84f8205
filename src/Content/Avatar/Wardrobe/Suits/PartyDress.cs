/*
 * Builds a puff-sleeved bodice, shorts and two pleated skirts, with a sash over the seam and a bow
 * behind. Bodice and skirt are separate pieces that overlap slightly at the waist. Weigh passes
 * each point on to Skirt, with a flag that is true above 1.325.
 */
using System.Numerics;
using Content.Modelling;
using Engine;
using static Content.Modelling.Fields;

namespace Content.Avatar.Wardrobe;

/// <summary>Two wide layers and a large bow behind.</summary>
sealed class PartyDress() : Suit("suit_party_dress", 0xE65F7C, 0xFFD9DF, 0xFFF6F0)
{
    public override (string, int[])[] Variants => [("night", [0x4A4F8F, 0xB9C0F0, 0xFFE08A]), ("mint", [0x7CC9AE, 0xDDF3E8, 0xFFFFFF])];

    /// <summary>The skirt reaches as far out as the hands, but doesn't go up with them.</summary>
    protected override BoneWeight Weigh(Vector3 p) => Skirt.Weigh(p, p.Y > 1.325f);

    protected override void Make()
    {
        var puff = Mirror(Ellipsoid(BodyShape.At(.36f, 0), new(.062f, .066f, .064f)));
        // The puffs are blended in before the arms are freed, so sleeve and puff form one field.
        var shape = Tailor.FreeArms(Blend(.028f, Tailor.Top(.012f, .013f, .050f, .046f, .04f, end: .74f), puff));
        var bodice = Bodice(shape, 1.285f, Hem.Edge(.006f), .74f, .060f, Hem.Roll(.007f, Colours[2]), Tailor.Trunk(.012f, .013f));
        bodice.Open(Tailor.NeckHole(.080f, 1.535f), Hem.Roll(.008f, Colours[2]));
        Add(Skirt.Shorts(Deeper(.12f)));
        // This layer ends at .835 and the upper one at .905, so .07 of it shows below.
        Add(new Flare(Colours[1], new(1.140f, .190f, .158f, -.022f), new(1.02f, .232f, .198f, -.020f), new(.835f, .284f, .250f, -.014f)) { Pleats = 12, PleatDepth = .026f });
        Add(new Flare(Colours[0], new(1.295f, .119f, .094f, -.018f), new(1.235f, .160f, .130f, -.022f), new(1.10f, .228f, .194f, -.020f), new(.905f, .284f, .250f, -.014f))
        {
            Pleats = 12, PleatDepth = .026f, HemRgb = Colours[2], HemWidth = .012f, Shine = .35f,
        });
        Fact("LegWaistThres", Skirt.Hides);
        // Runs from 1.320 down to 1.262 and so covers the join, where the bodice is cut at 1.285
        // and the skirt begins at 1.295.
        Add(new Flare(Colours[2], new(1.320f, .142f, .116f, -.018f), new(1.290f, .147f, .120f, -.019f), new(1.262f, .151f, .124f, -.020f)) { Pleats = 8, PleatDepth = 0, Shine = .35f });
        Bow(Colours[2], new Vector3(0, 1.290f, -.142f), -Vector3.UnitZ, .150f);
        Add(new Ball(shape.Front(0, 1.500f) + new Vector3(0, 0, .006f), Vector3.UnitZ, .013f) { Colour = Colour.Of(Colours[2], .9f), Small = true });
    }
}
