using System.Numerics;
using Content.Modelling;

namespace Content.Skills.Props;

/// <summary>Dangles from the hand by one paw and looks ahead.</summary>
sealed class Teddy() : Prop("teddy")
{
    const int Fur = 0xC99A6E, Light = 0xFFE9CC, Dark = 0x4B3B36;

    public override float Grip => .014f;

    protected override void Make()
    {
        var head = new Vector3(-.118f, .004f, -.052f);
        Field fur = Fields.Blend(.012f,
            Fields.Ellipsoid(new(-.218f, 0, -.038f), new(.068f, .046f, .056f)), Fields.Sphere(head, .058f),
            Fields.Sphere(head + new Vector3(.050f, -.004f, -.040f), .021f), Fields.Sphere(head + new Vector3(.050f, -.004f, .040f), .021f),
            Fields.Capsule(new(-.178f, 0, -.004f), new(.014f, 0, 0), .018f, .016f), Fields.Capsule(new(-.185f, 0, -.080f), new(-.240f, .018f, -.108f), .018f, .019f),
            Fields.Capsule(new(-.262f, .008f, -.064f), new(-.312f, .026f, -.074f), .022f, .023f), Fields.Capsule(new(-.262f, .008f, -.012f), new(-.312f, .026f, -.004f), .022f, .023f));
        Add(fur, Fur, new(-.36f, -.08f, -.16f), new(.05f, .10f, .05f), .007f, .08f, 1500)
            .Paint(Light, p => p.Y < 0 ? 1 : new Vector2((p.X + .222f) / .046f, (p.Z + .038f) / .036f).Length() - 1, .08f);
        var snout = head + new Vector3(-.014f, .050f, 0);
        Add(Fields.Sphere(snout, .024f), Light, snout - new Vector3(.035f), snout + new Vector3(.035f), .006f, .1f, 160);
        foreach (var (at, size) in new[] { (snout + new Vector3(.008f, .022f, 0), .0085f), (head + new Vector3(.014f, .052f, -.024f), .0075f), (head + new Vector3(.014f, .052f, .024f), .0075f) })
            Add(Fields.Sphere(at, size), Dark, at - new Vector3(.014f), at + new Vector3(.014f), .004f, .8f, 60);
    }
}
