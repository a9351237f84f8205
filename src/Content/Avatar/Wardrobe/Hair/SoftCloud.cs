using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar.Wardrobe;

/// <summary>One round, full shape around the face, of many small tufts.</summary>
sealed class SoftCloud() : HairStyle("hair_soft_cloud")
{
    protected override void Make()
    {
        Cap(2.07f);
        var middle = new Vector3(0, 2.040f, -.075f);
        var ball = Fields.Ellipsoid(middle, new(.365f, .325f, .320f));
        var face = Fields.Ellipsoid(new(0, 1.800f, .250f), new(.290f, .290f, .300f));
        Field Tufted(Field round) => p =>
        {
            var d = Vector3.Normalize(p - middle);
            return round(p) - .010f * MathF.Sin(d.X * 19 + 2 * MathF.Sin(d.Y * 7)) * MathF.Sin(d.Y * 19 + 2 * MathF.Sin(d.Z * 7)) - .006f * MathF.Sin(d.Z * 23 + d.X * 9);
        };
        // the hair ends round, not with an edge, where the face begins
        var rest = Fields.Blend(.05f, p => -ball(p), face);
        Add(new Solid(Tufted(p => -rest(p)), 0xF4F4F4, new(-.42f, 1.62f, -.46f), new(.42f, 2.44f, .32f)) { Cell = .012f, Budget = [3200, 1000, 300], Shine = .3f });
    }
}
