/*
 * Adds the BigHat shape after the inherited head shapes, and gives subclasses Crown, which grows
 * the head's field into a solid part and records the IsHat fact.
 */
using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar;

/// <summary>Hats; hair goes flat under them.</summary>
public abstract class Headgear(string name, params int[] colours) : HeadWear(name, "hat", colours)
{
    protected override (string, Func<Vector3, Vector3>)[] Shapes(int level) =>
        [.. base.Shapes(level), (FaceShapes.Name(FaceShapes.BigHat, level), FaceShapes.Whole[FaceShapes.Big])];

    /// <summary>What hugs the head, cut at a height that rises towards the face.</summary>
    protected Solid Crown(float room, float back, float front, Hem edge, Field more = null)
    {
        Field shape = Fields.Grow(HeadShape.Smooth, room);
        if (more != null)
            shape = Fields.Blend(.05f, shape, more);
        Fact("IsHat", "true");
        var crown = new Solid(shape, Colours[0], new(-.36f, 1.80f, -.38f), new(.36f, 2.48f, .36f)) { Cell = .0095f, Budget = [1700, 600, 240] };
        Parts.Add(crown);
        // The cut meets front at z .25 and back at z -.25: with back 1.9 and front 2.1 it passes
        // through 2.0 at z 0.
        var slope = Vector3.Normalize(new Vector3(0, 1, -(front - back) / .5f));
        crown.Open(Fields.Half(new(0, (front + back) / 2, 0), slope), edge);
        return crown;
    }
}
