/*
 * Stacks a cone, a scoop that drips, a second scoop and a cherry, each a solid with its own box
 * and budget. The paints use Turn, twice the angle around the upright axis, for all that runs
 * round.
 */
using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Skills.Props;

/// <summary>Two scoops and a cherry in a waffle cone.</summary>
sealed class IceCream() : Prop("ice_cream")
{
    public override float Grip => .024f;

    protected override void Make()
    {
        Add(Fields.Capsule(new(0, -.07f, 0), new(0, .07f, 0), .008f, .042f), 0xE9B070, new(-.07f, -.1f, -.07f), new(.07f, .12f, .07f), .005f, .1f, 900)
            .Paint(0xD08E4C, p => MathF.Min(Groove(p.Y * 26 + Turn(p)), Groove(p.Y * 26 - Turn(p))), .05f);
        var low = new Vector3(0, .105f, 0);
        Field dripping = Fields.Blend(.02f, Fields.Sphere(low, .054f), Fields.Torus(low + new Vector3(0, -.022f, 0), Vector3.UnitY, .044f, .014f), Fields.Sphere(new(-.03f, .062f, -.035f), .012f), Fields.Sphere(new(.036f, .066f, -.026f), .011f));
        Add(dripping, 0xFFB3C1, new(-.08f, .03f, -.08f), new(.08f, .18f, .08f), .006f, .35f, 900);
        // Turn times 2.5 is five times the angle, so the brown edge makes five waves between y =
        // .178 and .194.
        Add(Fields.Sphere(new(0, .172f, 0), .044f), 0xFFF1DC, new(-.06f, .11f, -.06f), new(.06f, .23f, .06f), .006f, .35f, 600)
            .Paint(0x6B4030, p => .186f + .008f * MathF.Sin(Turn(p) * 2.5f) - p.Y, .6f);
        Add(Fields.Sphere(new(0, .222f, 0), .016f), 0xE8504F, new(-.03f, .2f, -.03f), new(.03f, .25f, .03f), .005f, .8f, 160);
    }

    static float Turn(Vector3 p) => MathF.Atan2(p.Z, p.X) * 2;

    /// <summary>
    /// Negative near each multiple of 1.5: .0022 / .02 gives .11 to either side.
    /// </summary>
    static float Groove(float turns) => MathF.Abs(turns - MathF.Round(turns / 1.5f) * 1.5f) * .02f - .0022f;
}
