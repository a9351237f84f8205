/*
 * Models a flat case with a painted screen on its -z side and two small spheres on its back, all
 * placed from one middle.
 */
using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Skills.Props;

/// <summary>Its screen looks away from the palm, its upper end lies at the fingertips.</summary>
sealed class Phone() : Prop("phone")
{
    public override float Grip => .012f;

    protected override void Make()
    {
        var middle = new Vector3(-.022f, .008f, 0);
        // The blue paint lies inside the dark one and comes after it, which leaves a dark frame
        // .008 wide in x and .005 in y.
        Add(Fields.Box(middle, new(.088f, .045f, .010f), .009f), 0xB79CE8, new(-.13f, -.06f, -.03f), new(.09f, .08f, .03f), .006f, .5f, 900)
            .Paint(0x3B2A3A, p => MathF.Max(p.Z + .006f, MathF.Max(MathF.Abs(p.X - middle.X) - .082f, MathF.Abs(p.Y - middle.Y) - .039f)), .7f)
            .Paint(0xBFE3FF, p => MathF.Max(p.Z + .006f, MathF.Max(MathF.Abs(p.X - middle.X) - .074f, MathF.Abs(p.Y - middle.Y) - .034f)), .7f);
        foreach (float up in new[] { -.014f, .012f })
            Add(Fields.Sphere(new(-.088f, .03f + up, .008f), .007f), 0x3B2A3A, new(-.1f, 0, -.004f), new(-.07f, .06f, .02f), .004f, .8f, 90);
    }
}
