/*
 * Models a leaning stick with a bent handle, a canopy of eight parts and a knob. Everything
 * follows from tip and along, the stick's direction; the canopy is described upright around its
 * own centre and then turned and moved into place.
 */
using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Skills.Props;

/// <summary>Leans over the head of whoever holds it.</summary>
sealed class Umbrella() : Prop("umbrella")
{
    public override float Grip => .014f;

    protected override void Make()
    {
        // forward is -x, and the body is at -z
        Vector3 tip = new(.200f, 1.140f, -.115f), along = Vector3.Normalize(tip);
        // Takes straight up to along, here about 11 degrees.
        var turn = Quaternion.CreateFromAxisAngle(Vector3.Normalize(Vector3.Cross(Vector3.UnitY, along)), MathF.Acos(along.Y));
        Add(Fields.Capsule(along * -.06f, tip, .0085f, .0070f), 0xFFF7EC, new(-.03f, -.10f, -.15f), new(.24f, 1.18f, .03f), .008f, .3f, 420);
        Add(Fields.Limb(new(along * -.05f, .015f), new(along * -.13f, .015f), new(along * -.17f + new Vector3(-.025f, 0, 0), .015f), new(along * -.14f + new Vector3(-.052f, 0, 0), .014f)), 0x8A5A3C, new(-.12f, -.22f, -.05f), new(.05f, .01f, .05f), .006f, .5f, 320);
        // Runs from -4 to 4 around the axis, with ribs at whole numbers.
        float Around(Vector3 p) => MathF.Atan2(p.Z, p.X) / MathF.Tau * 8;
        // eight panels, each a little lower in its middle than at its ribs
        Field dome = p => MathF.Max(MathF.Abs(new Vector3(p.X, p.Y * 1.9f, p.Z).Length() - .46f) * .75f - .015f, .030f - .030f * MathF.Abs(MathF.Cos(Around(p) * MathF.PI)) - p.Y);
        // The canopy's inner top is .44 / 1.9 = .232 above its centre, which the stick's round end
        // just reaches: .225 + .007.
        var canopy = Fields.At(dome, tip - along * .225f, turn);
        // Each point is first taken back into the upright canopy. There the paint covers half a
        // step to either side of every even rib, such as 1.5 to 2.5.
        Add(canopy, 0xF2776B, tip - new Vector3(.56f, .46f, .56f), tip + new Vector3(.56f, .10f, .56f), .017f, .35f, 2600)
            .Paint(0xFFF3E0, p => (MathF.Abs(Around(Vector3.Transform(p - tip + along * .225f, Quaternion.Conjugate(turn))) / 2 - MathF.Round(Around(Vector3.Transform(p - tip + along * .225f, Quaternion.Conjugate(turn))) / 2)) - .25f) * .3f, .35f);
        Add(Fields.Sphere(tip + along * .022f, .018f), 0xFFC94D, tip - new Vector3(.03f), tip + new Vector3(.04f, .05f, .03f), .006f, .8f, 90);
    }
}
