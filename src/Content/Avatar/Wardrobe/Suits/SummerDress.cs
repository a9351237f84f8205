/*
 * Builds a puff-sleeved bodice, shorts and a pleated skirt, with a waistband and a small bow in
 * front. The default colours, the variants and the prints list three colours in the same order:
 * cloth, trimmings, then waistband and bow. Bodice points get their weights from Skirt too.
 */
using System.Numerics;
using Content.Modelling;
using Engine;
using static Content.Modelling.Fields;

namespace Content.Avatar.Wardrobe;

sealed class SummerDress() : Suit("suit_summer_dress", 0xFFD873, 0xFFFDF6, 0xF2776B)
{
    public override (string, int[])[] Variants => [("sky", [0x9CC8F2, 0xFFFFFF, 0xFFC94D]), ("coral", [0xF6958A, 0xFFF6EC, 0xFFFFFF])];

    internal override (string, Print, int[])[] Prints => [("cherries", Print.Cherries(0xDE4450, 0x4F9158), [0xFFE9EC, 0xFFFFFF, 0xDE4450]), ("lemon_cherries", Print.Cherries(0xDE4450, 0x4F9158), [0xFFF0B8, 0xFFFFFF, 0x4F9158])];

    protected override BoneWeight Weigh(Vector3 p) => Skirt.Weigh(p, true);

    protected override void Make()
    {
        var puff = Mirror(Ellipsoid(BodyShape.At(.36f, 0), new(.062f, .066f, .064f)));
        // Puffs join the top before the arms are freed, and .74 is the sleeve end here as well as
        // in Bodice.
        var shape = Tailor.FreeArms(Blend(.028f, Tailor.Top(.012f, .013f, .050f, .046f, .04f, end: .74f), puff));
        var bodice = Bodice(shape, 1.285f, Hem.Roll(.006f), .74f, .060f, Hem.Roll(.007f, Colours[1]), Tailor.Trunk(.012f, .013f));
        bodice.Open(Tailor.NeckHole(.080f, 1.535f), Hem.Roll(.007f, Colours[1]));
        Add(Skirt.Shorts(Deeper(.12f)));
        Add(new Flare(Colours[0], new(1.290f, .118f, .093f, -.018f), new(1.230f, .150f, .122f, -.022f), new(1.08f, .205f, .172f, -.020f), new(.860f, .262f, .228f, -.014f))
        {
            Pleats = 14, PleatDepth = .024f, HemRgb = Colours[1], HemWidth = .022f,
        });
        Fact("LegWaistThres", Skirt.Hides);
        // Spans 1.302 to 1.272, over the join of bodice and skirt at 1.285 to 1.290.
        Add(new Flare(Colours[2], new(1.302f, .117f, .093f, -.018f), new(1.272f, .126f, .101f, -.019f)) { Pleats = 8, PleatDepth = 0 });
        Bow(Colours[2], shape.Front(0, 1.286f) + new Vector3(0, 0, .008f), Vector3.UnitZ, .042f);
    }
}
