/*
 * Models the passing animals out of blended fields and adds them to a mesh that the caller gives.
 * Each public method describes its shapes in the animal's own space and hands them one by one to
 * Add, which makes a Solid of each and builds it into that mesh. Colour, shine and fineness thus
 * belong to a single call of Add. The far gull comes in two pieces, and its wing has the shoulder
 * at 0, where it can be hung on and turned.
 */
using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Boats;

/// <summary>Who passes by while two talk. All look along z, their middle at 0.</summary>
static class Animals
{
    const int Ink = 0x33405E, Cream = 0xFFF8EE, Grey = 0xB9C6DA, Orange = 0xF5A04C;

    /// <summary>
    /// middle and half give the box that is handed to Solid, so a shape that moves or grows needs
    /// them changed too. The same budget stands in all three places, and without paint the solid is
    /// built as it is.
    /// </summary>
    static void Add(MeshMaker mesh, Field shape, int colour, Vector3 middle, Vector3 half, int triangles, float cell, float shine = .2f, Func<Solid, Solid> paint = null)
    {
        var solid = new Solid(shape, colour, middle - half, middle + half) { Cell = cell, Shine = shine, Budget = [triangles, triangles, triangles] };
        (paint?.Invoke(solid) ?? solid).Build(mesh, 0);
    }

    static Quaternion Angle(float x, float y, float z) => Rig.Euler(x, y, z);

    public static void Dolphin(MeshMaker mesh)
    {
        // The fourth number of a joint is its thickness. Side fins and tail are described at +x,
        // and Mirror adds the other side; Blend lets them run into the body instead of meeting it
        // at an edge.
        var body = Fields.Blend(.07f,
            Fields.Limb(new(0, 0, -.78f, .035f), new(0, .02f, -.4f, .12f), new(0, 0, .05f, .2f), new(0, -.01f, .38f, .17f), new(0, -.04f, .5f, .13f)),
            Fields.Capsule(new(0, -.06f, .55f), new(0, -.08f, .74f), .06f, .045f),
            Fields.At(Fields.Ellipsoid(default, new(.022f, .15f, .085f)), new(0, .24f, -.1f), Angle(-28, 0, 0)),
            Fields.Mirror(Fields.At(Fields.Ellipsoid(default, new(.15f, .022f, .07f)), new(.22f, -.12f, .18f), Angle(0, 28, -28))),
            Fields.Mirror(Fields.At(Fields.Ellipsoid(default, new(.16f, .022f, .07f)), new(.11f, .01f, -.86f), Angle(0, 30, 0))));
        // The belly is colour alone: an ellipsoid low in the body says where to paint and adds no
        // shape.
        Add(mesh, body, 0x7FA0CE, new(0, .06f, -.08f), new(.42f, .4f, .95f), 1500, .022f, .5f,
            solid => solid.Paint(Cream, Fields.Ellipsoid(new(0, -.19f, .2f), new(.2f, .14f, .62f)), .4f));
        // At z = .46 the body is about .14 thick, between .17 at .38 and .13 at .5, so eyes at x =
        // .145 stand half out of it. As a solid of their own they get finer cells, .009 against
        // .022.
        Add(mesh, Fields.Mirror(Fields.Ellipsoid(new(.145f, .02f, .46f), new(.028f, .036f, .036f))), Ink, new(0, .02f, .46f), new(.2f, .05f, .05f), 120, .009f, .8f);
    }

    public static void Fish(MeshMaker mesh)
    {
        // The two tail fins tilt by 40 and -40 degrees, which makes the fork.
        var body = Fields.Blend(.03f, Fields.Limb(new(0, 0, -.2f, .018f), new(0, 0, -.05f, .055f), new(0, 0, .12f, .062f), new(0, -.005f, .2f, .04f)),
            Fields.At(Fields.Ellipsoid(default, new(.012f, .075f, .035f)), new(0, .045f, -.25f), Angle(40, 0, 0)),
            Fields.At(Fields.Ellipsoid(default, new(.012f, .06f, .03f)), new(0, -.035f, -.245f), Angle(-40, 0, 0)));
        Add(mesh, body, 0x4F93D8, default, new(.1f, .14f, .32f), 420, .013f, .7f, solid => solid.Paint(Cream, Fields.Below(-.018f), .6f));
        // Wings: fins that carry it through the air.
        Add(mesh, Fields.Mirror(Fields.At(Fields.Ellipsoid(default, new(.17f, .008f, .06f)), new(.18f, .03f, .03f), Angle(0, 22, 12))), 0xBFE3F7, new(0, .04f, .02f), new(.38f, .09f, .15f), 300, .012f, .5f);
        Add(mesh, Fields.Mirror(Fields.Sphere(new(.045f, .012f, .155f), .014f)), Ink, new(0, .012f, .155f), new(.065f, .02f, .02f), 80, .005f, .8f);
    }

    /// <summary>Its body without wings, for those that are far off and fly.</summary>
    public static void FarGull(MeshMaker mesh)
    {
        Add(mesh, Fields.Blend(.05f, Fields.Limb(new(0, .02f, -.36f, .025f), new(0, 0, -.1f, .1f), new(0, 0, .1f, .11f)), Fields.Sphere(new(0, .05f, .23f), .085f)), Cream, default, new(.16f, .17f, .42f), 420, .02f);
        Add(mesh, Fields.Capsule(new(0, .04f, .3f), new(0, .025f, .37f), .026f, .012f), Orange, new(0, .03f, .33f), new(.04f, .04f, .08f), 60, .01f);
    }

    /// <summary>The right one, from its shoulder at 0 on.</summary>
    public static void FarWing(MeshMaker mesh) =>
        Add(mesh, Fields.Blend(.05f, Fields.At(Fields.Ellipsoid(default, new(.22f, .02f, .11f)), new(.18f, 0, .01f), Angle(0, -10, 0)),
                Fields.At(Fields.Ellipsoid(default, new(.26f, .014f, .075f)), new(.5f, 0, -.03f), Angle(0, 18, 0))),
            Grey, new(.38f, 0, -.02f), new(.44f, .06f, .2f), 260, .018f, .1f, solid => solid.Paint(Ink, Fields.Half(new(.6f, 0, 0), -Vector3.UnitX)));

    /// <summary>A bell with arms that hang, softer the lower they are.</summary>
    public static void Jelly(MeshMaker mesh)
    {
        // The second ellipsoid ends at y = .03 above and reaches lower than the first, -.37
        // against -.26. Cutting it out leaves a bell that is open below and .23 thick at the
        // crown.
        var bell = Fields.Cut(Fields.Ellipsoid(new(0, 0, 0), new(.3f, .26f, .3f)), Fields.Ellipsoid(new(0, -.17f, 0), new(.27f, .2f, .27f)), .02f);
        Add(mesh, bell, 0xFFFFFF, new(0, .05f, 0), new(.33f, .28f, .33f), 620, .026f);
        // Each arm is a call of its own, so its box stays narrow and its cells finer than the
        // bell's. The joints lie .13, .17, .12 and .17 from the axis, which makes the arm wave
        // while it thins from .026 to .013.
        for (int i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 6);
            Vector3 way = new(sin, 0, cos);
            Vector4 Joint(float out_, float down, float thick) => new(way * out_ + new Vector3(0, -down, 0), thick);
            Add(mesh, Fields.Limb(Joint(.13f, .02f, .026f), Joint(.17f, .25f, .024f), Joint(.12f, .5f, .02f), Joint(.17f, .78f, .013f)), 0xFFFFFF,
                way * .14f + new Vector3(0, -.38f, 0), new(.12f, .44f, .12f), 150, .016f);
        }
    }
}
