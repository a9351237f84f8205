using System.Numerics;
using Content.Modelling;

namespace Content.Skills.Props;

/// <summary>Hangs from the closed hand: down is where the fingers point.</summary>
sealed class Bag() : Prop("bag")
{
    public override float Grip => .010f;

    protected override void Make()
    {
        var middle = new Vector3(-.150f, 0, 0);
        Add(Fields.Torus(new(-.058f, 0, 0), Vector3.UnitZ, .058f, .0075f), 0xF6D98A, new(-.14f, -.08f, -.02f), new(.02f, .08f, .02f), .005f, .8f, 420);
        Add(Fields.Box(middle, new(.060f, .080f, .030f), .024f), 0xF2776B, middle - new Vector3(.08f, .1f, .05f), middle + new Vector3(.08f, .1f, .05f), .006f, .45f, 700)
            .Paint(0xFFE3DA, p => middle.X + .004f + p.Y * p.Y * 6 - p.X, .45f);
        Add(Fields.Sphere(middle + new Vector3(.004f, 0, -.031f), .012f), 0xFFC94D, middle + new Vector3(-.02f, -.02f, -.05f), middle + new Vector3(.03f, .02f, -.01f), .004f, .9f, 90);
    }
}
