/*
 * Makes undecorated shorts in a single colour from one Legs call, with no variants.
 */
using Content.Modelling;

namespace Content.Avatar.Wardrobe;

/// <summary>Worn when nothing else is.</summary>
sealed class PlainShorts() : Legwear("QV_cloth_pants_045_low_rig", 0xFFFBF4)
{
    protected override void Make() => Legs(Tailor.Trousers(.008f, .092f, .090f, .08f), .960f, Hem.Plain(.006f));
}
