/*
 * Gives one-piece garments the hip movement of a skirt, and cuts their upper part from a given
 * shape, with openings at the hem and the sleeves and facts on how far it covers the body.
 */
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar;

/// <summary>One piece for the whole body, in place of a top and a bottom.</summary>
public abstract class Suit(string name, params int[] colours) : Garment(name, "suit", colours)
{
    protected override float Loose => 2;

    protected override float Hips(Vector3 p) => Skirt.Follow(p);

    protected Solid Bodice(Field shape, float bottom, Hem below, float sleeve, float sleeveRadius, Hem cuff, Field trunk = null)
    {
        var cloth = Add(new Solid(shape, Colours[0], new(-.46f, 1.0f, -.22f), new(.46f, 1.68f, .22f)) { Cell = .0085f, Budget = [2000, 760, 480] });
        cloth.Open(Tailor.HemAt(bottom), below);
        cloth.Open(Tailor.SleeveEnd(sleeve, sleeveRadius, trunk), cuff);
        Fact("BodyThres", (BodyZones.TrunkTop - 1.47f) / (BodyZones.TrunkTop - BodyZones.LegTop));
        Fact("BodyThres1", 0f);
        // Sleeve counts 0 at the shoulder, 1 at the elbow and 2 at the wrist: .5 gives .9, and 1.8
        // gives .25.
        Fact("ArmThres", 1 - (sleeve - .30f) / 2);
        return cloth;
    }
}
