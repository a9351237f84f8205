/*
 * Models a bag from a ring for the strap, a rounded box below it and a small button, all placed
 * relative to the strap so that they move together.
 */
using System.Numerics;
using Content.Modelling;

namespace Content.Skills.Props;

/// <summary>Its strap lies around the forearm, its front looks where the hand points.</summary>
sealed class Bag() : Prop("bag")
{
    public override float Grip => .010f;

    protected override void Make()
    {
        Vector3 strap = new(.125f, -.020f, .030f), middle = strap - new Vector3(0, .145f, 0), button = middle + new Vector3(-.036f, .004f, 0);
        Add(Fields.Torus(strap, Vector3.UnitX, .070f, .0085f), 0xF6D98A, strap - new Vector3(.02f, .09f, .09f), strap + new Vector3(.02f, .09f, .09f), .005f, .8f, 420);
        // The second colour's edge is a parabola: .004 above the middle at the centre, and .0445
        // above it .09 to either side, like a flap.
        Add(Fields.Box(middle, new(.036f, .070f, .092f), .028f), 0xF2776B, middle - new Vector3(.06f, .1f, .12f), middle + new Vector3(.06f, .1f, .12f), .006f, .45f, 700)
            .Paint(0xFFE3DA, p => middle.Y + .004f + (p.Z - middle.Z) * (p.Z - middle.Z) * 5 - p.Y, .45f);
        Add(Fields.Sphere(button, .014f), 0xFFC94D, button - new Vector3(.03f), button + new Vector3(.03f), .004f, .9f, 90);
    }
}
