/*
 * Models a bear from one blended body of fur, a snout and three dark spheres for nose and eyes.
 * All places derive from middle, most of them through head and snout, so moving middle moves the
 * whole bear. The face and the light belly are on the +z side.
 */
using System.Numerics;
using Content.Modelling;

namespace Content.Skills.Props;

/// <summary>Sits between the hand and the chest and looks ahead.</summary>
sealed class Teddy() : Prop("teddy")
{
    const int Fur = 0xC99A6E, Light = 0xFFE9CC, Dark = 0x4B3B36;

    public override float Grip => .030f;

    protected override void Make()
    {
        Vector3 middle = new(-.030f, .005f, -.030f), head = middle + new Vector3(0, .128f, .012f);
        // Gives a pair: the second capsule has x mirrored about middle, so only one side is
        // written out.
        Field Limb(float x, float y, float z, float toX, float toY, float toZ, float from, float to) =>
            Fields.Union(Fields.Capsule(middle + new Vector3(x, y, z), middle + new Vector3(toX, toY, toZ), from, to), Fields.Capsule(middle + new Vector3(-x, y, z), middle + new Vector3(-toX, toY, toZ), from, to));
        Field fur = Fields.Blend(.012f,
            Fields.Ellipsoid(middle, new(.066f, .080f, .052f)), Fields.Ellipsoid(head, new(.076f, .068f, .066f)),
            Fields.Sphere(head + new Vector3(.054f, .056f, -.004f), .026f), Fields.Sphere(head + new Vector3(-.054f, .056f, -.004f), .026f),
            Limb(.050f, .040f, 0, .098f, .012f, .030f, .022f, .023f), Limb(.032f, -.056f, .010f, .050f, -.090f, .052f, .026f, .028f));
        // The belly is a circle of .044 around a point .006 below middle. The test of Z keeps it
        // off the back.
        Add(fur, Fur, middle - new Vector3(.15f, .14f, .09f), middle + new Vector3(.15f, .25f, .12f), .007f, .08f, 1700)
            .Paint(Light, p => p.Z < middle.Z ? 1 : new Vector2(p.X - middle.X, p.Y - middle.Y + .006f).Length() - .044f, .08f);
        var snout = head + new Vector3(0, -.018f, .058f);
        Add(Fields.Ellipsoid(snout, new(.030f, .024f, .022f)), Light, snout - new Vector3(.04f), snout + new Vector3(.04f), .006f, .1f, 180);
        // The box around each sphere reaches .016 from its centre and so has room for the largest,
        // .0100.
        foreach (var (at, size) in new[] { (snout + new Vector3(0, .010f, .020f), .0100f), (head + new Vector3(-.030f, .008f, .058f), .0090f), (head + new Vector3(.030f, .008f, .058f), .0090f) })
            Add(Fields.Sphere(at, size), Dark, at - new Vector3(.016f), at + new Vector3(.016f), .004f, .8f, 60);
    }
}
