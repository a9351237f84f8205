/*
 * Builds a fitted coat, its flared tails with a belt, and trousers under them, and says how each
 * point follows the bones. Make cuts the coat from one field and places the buttons and buckle on
 * that same field, so they sit on its surface. Weigh then ties the parts together: trousers and
 * tails share one weighting where they overlap, so the legs don't push through when they swing.
 */
using System;
using System.Numerics;
using Content.Modelling;
using Engine;
using static Content.Modelling.Fields;

namespace Content.Avatar.Wardrobe;

/// <summary>A parade coat with tails over narrow trousers.</summary>
[OnlyWon]
sealed class ToyCoat() : Suit("suit_toy_coat", 0xC63F4A, 0xFFF4DA, 0xF2C24E, 0x3A3046)
{
    /// <summary>
    /// Coat hem, belt, buckle, upper tail rings and the switch in Weigh are measured from here and
    /// move together.
    /// </summary>
    const float Waist = 1.215f;

    /// <summary>
    /// Height of the lowest tail ring; Weigh changes to leg weights .02 below it, at .935.
    /// </summary>
    const float Tails = .955f;

    /// <summary>Tails and trousers follow the legs; sleeves end beside them.</summary>
    protected override BoneWeight Weigh(Vector3 p) => p.Y < Tails - .02f ? AvatarRig.Weigh(p, 1, false) :
        p.Y > Waist || AvatarRig.NearerToArm(p with { X = MathF.Abs(p.X) }) > 0 ? AvatarRig.Weigh(p, 1, true, .45f) : Skirt.Weigh(p, false);

    protected override void Make()
    {
        // The sleeved shape is kept because buttons and buckle ask it for surface points.
        var shape = Tailor.FreeArms(Tailor.Top(.026f, .026f, .062f, .060f, .048f));
        var coat = Add(new Solid(shape, Colours[0], new(-.46f, 1.0f, -.22f), new(.46f, 1.68f, .22f)) { Cell = .0085f, Budget = [2300, 860, 480] });
        coat.Open(Tailor.HemAt(Waist - .02f), Hem.Roll(.006f));
        coat.Open(Tailor.SleeveEnd(1.85f, .060f), Hem.Turned(.034f, .008f, Colours[1]));
        // Negative values take the paint: a front strip .034 to each side, widening above 1.36 to
        // .09 at 1.56. The back returns .1 and stays plain.
        coat.Paint(Colours[1], p => p.Z < 0 ? .1f : MathF.Abs(p.X) - .034f - MathF.Max(p.Y - 1.36f, 0) * .28f);
        coat.Open(Tailor.NeckHole(.074f, 1.575f), Hem.Knit(.034f, .008f, Colours[2], 22));
        for (int i = 0; i < 4; i++)
            for (int side = -1; side <= 1; side += 2)
                Button(shape, (.046f + i * .006f) * side, 1.300f + i * .052f, .0095f, Colours[2], .9f);
        for (int side = -1; side <= 1; side += 2)
        {
            // Mirrors the body point by the sign of side, then lifts it onto the shoulder.
            var shoulder = BodyShape.At(.06f, 0) * new Vector3(side, 1, 1) + new Vector3(0, .064f, 0);
            Add(new Ball(shoulder, Vector3.Normalize(new(.45f * side, 1, 0)), .044f) { Colour = Colour.Of(Colours[2], .7f), Squash = .34f });
        }
        // Starts at 1.235, over the coat's hem at 1.195, so no gap shows.
        Add(new Flare(Colours[0], new(Waist + .02f, .146f, .113f, -.024f), new(Waist - .05f, .166f, .134f, -.024f), new(1.08f, .192f, .162f, -.022f), new(Tails, .222f, .192f, -.018f))
        {
            Pleats = 8, PleatDepth = .014f, HemRgb = Colours[2], HemWidth = .016f,
        });
        Add(new Flare(Colours[3], new(Waist + .026f, .150f, .117f, -.024f), new(Waist - .012f, .157f, .124f, -.024f)) { Pleats = 8, PleatDepth = 0, Shine = .5f });
        Add(new Ball(shape.Front(0, Waist + .006f) + new Vector3(0, 0, .012f), Vector3.UnitZ, .020f) { Colour = Colour.Of(Colours[2], .9f), Squash = .4f, Small = true });
        var legs = Add(new Solid(Tailor.Trousers(.010f, .092f, .076f, .066f), Colours[3], new(-.24f, -.02f, -.20f), new(.24f, 1.20f, .18f)) { Cell = .0092f, Budget = [1300, 560, 260] });
        Knees(legs.Field, Colours[3]);
        // Cut below the coat's hem, where the tails hide the edge.
        legs.Open(Above(1.14f));
        legs.Open(Below(.150f), Hem.Roll(.006f));
        Fact("LegWaistThres", .20f / BodyZones.LegTop);
        Fact("BodyThres", (BodyZones.TrunkTop - 1.50f) / (BodyZones.TrunkTop - BodyZones.LegTop));
        Fact("BodyThres1", 0f);
        Fact("ArmThres", 1 - (1.85f - .30f) / 2);
    }
}
