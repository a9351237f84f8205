/*
 * Models a balloon on a thin, slightly bent string that runs up from just below the hand's origin.
 */
using System.Numerics;
using Content.Modelling;

namespace Content.Skills.Props;

sealed class Balloon() : Prop("balloon")
{
    public override float Grip => .008f;

    protected override void Make()
    {
        var middle = new Vector3(-.02f, .78f, 0);
        Add(Fields.Limb(new(0, -.09f, 0, .0035f), new(0, .05f, 0, .0035f), new(.012f, .25f, 0, .003f), new(-.03f, .45f, 0, .003f), new(-.02f, .60f, 0, .003f)), 0xFFF7F1, new(-.05f, -.1f, -.02f), new(.04f, .62f, .02f), .005f, 0, 420);
        // The neck reaches from .59 to .68 and melts into the body. The string's last point, at
        // .60, is written out separately and must follow if middle moves.
        Add(Fields.Blend(.05f, Fields.Ellipsoid(middle, new(.155f, .18f, .155f)), Fields.Capsule(middle - new Vector3(0, .19f, 0), middle - new Vector3(0, .1f, 0), .012f, .07f)),
            0xF2776B, middle - new Vector3(.2f, .24f, .2f), middle + new Vector3(.2f, .22f, .2f), .018f, .9f, 1000);
    }
}
