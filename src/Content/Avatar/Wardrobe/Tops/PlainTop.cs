/*
 * Builds a plain short-sleeved tee in one colour; the sleeve end .76 is given to Tailor.Top and
 * Cloth alike and has to agree.
 */
using Content.Modelling;

namespace Content.Avatar.Wardrobe;

/// <summary>Worn when nothing else is.</summary>
sealed class PlainTop() : Top("QV_cloth_upper_005_low_rig", 0xFFFBF4)
{
    protected override void Make()
    {
        var tee = Cloth(Tailor.Top(.024f, .012f, .052f, .050f, .04f, end: .76f), 1.185f, Hem.Plain(.006f), .76f, .056f, Hem.Plain(.006f), Tailor.Trunk(.024f, .012f));
        tee.Open(Tailor.NeckHole(.078f, 1.555f), Hem.Roll(.005f));
    }
}
