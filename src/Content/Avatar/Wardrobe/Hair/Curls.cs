/*
 * Covers the head with balls set on a spiral, leaving out those that would lie over the face or
 * hang in front of the neck.
 */
using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar.Wardrobe;

sealed class Curls() : HairStyle("hair_curls")
{
    protected override void Make()
    {
        Cap(2.07f);
        // balls of curls spread evenly over the head, but for the face
        const int count = 92;
        for (int i = 0; i < count; i++)
        {
            // Equal steps in the sine give equal areas; 1.66 instead of 2 ends the spiral at about
            // -41 degrees, not at the lower pole.
            float up = MathF.Asin(1 - 1.66f * (i + .5f) / count) * 180 / MathF.PI;
            // Turning by the golden angle keeps neighbours from lining up.
            float around = i * 137.508f % 360 - 180;
            float size = .054f + .008f * (i % 3);
            var at = Scalp.At(around, up, .030f + .006f * (i % 2));
            if (((at - new Vector3(0, 1.825f, .24f)) / new Vector3(.215f, .235f, .24f)).Length() < 1.02f || at.Z > -.03f && at.Y < 1.90f || at.Z > -.11f && at.Y < 1.80f)
                continue;
            float tone = .86f + .05f * (i % 4);
            Add(new Ball(at, Vector3.Normalize(Scalp.Direction(around + 20, up)), size) { Colour = new(tone, tone, tone, .3f), Small = true });
        }
        Shade(Fields.Grow(HeadShape.Smooth, .03f));
    }
}
