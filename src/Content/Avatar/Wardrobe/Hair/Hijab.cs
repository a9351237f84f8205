/*
 * Models a scarf as one solid around head and neck, a thin band under it that shows around the
 * face, and a loose end pinned over the chest. Make first builds the plain form, then adds folds,
 * then cuts the openings; scarf and band are both cut by Oval, at two sizes. Weigh lets the upper
 * part follow the head and the lower part the chest.
 */
using System;
using System.Numerics;
using Content.Modelling;
using Engine;

namespace Content.Avatar.Wardrobe;

/// <summary>A scarf around head and neck, in place of hair to be seen; one end lies over the chest.</summary>
sealed class Hijab() : HeadWear("hair_hijab", "hair", 0xF0A7AE, 0xFFF3EC, 0xF6D98A)
{
    static readonly int skull = AvatarRig.Rig["Head_M"], trunk = AvatarRig.Rig["Chest_M"];

    public override (string, int[])[] Variants => [("sky", [0x8FB8E6, 0xF4F9FF, 0xF6D98A]), ("sage", [0x93B48B, 0xF6F6E6, 0xF6D98A]), ("ink", [0x46587F, 0xDCE6F5, 0xFFFFFF]), ("sand", [0xE6CBA8, 0xFFF8EA, 0xE8705F])];

    protected override BoneWeight Weigh(Vector3 p)
    {
        // 0 above 1.74, 1 below 1.57 and a half at 1.655, so the neck blends from head to chest
        // and the two weights sum to one.
        float rest = Fields.Smooth(1.74f, 1.57f, p.Y);
        return Rig.Strongest([(skull, 1 - rest), (trunk, rest)]);
    }

    /// <summary>
    /// The scarf fills the hair's place, so the shapes hair takes under hats are added to its own.
    /// </summary>
    protected override (string, Func<Vector3, Vector3>)[] Shapes(int level) => [.. base.Shapes(level), .. HairStyle.HatShapes(level)];

    protected override float Darkest => .6f;

    protected override void Make()
    {
        var ears = Fields.Mirror(Fields.Ellipsoid(new(.236f, 1.868f, -.020f), new(.046f, .090f, .080f)));
        // The band's oval is smaller than the scarf's, which leaves a rim of it in sight.
        Field face = p => Oval(p, .190f, .186f), band = p => Oval(p, .174f, .168f);
        // The cloth is .013 thick at the face's edge and grows to .028 from .06 outward.
        Field head = Fields.Grow(HeadShape.Smooth, p => .013f + .015f * Fields.Smooth(0, .06f, face(p)));
        // from the cheeks down it widens to the shoulders
        var neck = Fields.Loft(.15f,
            new(1.430f, .226f, .158f, -.020f), new(1.490f, .212f, .156f, -.022f), new(1.540f, .188f, .148f, -.020f), new(1.595f, .160f, .138f, -.010f),
            new(1.650f, .148f, .136f, .000f), new(1.710f, .152f, .134f, .000f), new(1.770f, .160f, .120f, -.006f));
        var plain = Fields.Blend(.06f, Fields.Blend(.04f, head, ears), neck);
        // wound around the neck, it falls in soft folds from one side to the other
        Field cloth = Fields.Grow(plain, p =>
        {
            // Folds are full between 1.52 and 1.66 and fade out by 1.45 and 1.76.
            float fold = Fields.Smooth(1.76f, 1.66f, p.Y) * Fields.Smooth(1.45f, 1.52f, p.Y);
            // The slope changes sign between front and back, so the folds wind around the neck.
            return fold <= 0 ? 0 : .0065f * fold * MathF.Sin((p.Y + p.X * .42f * MathF.Sign(p.Z + .02f) - MathF.Abs(p.Z) * .10f) * 92);
        });
        var scarf = Add(new Solid(cloth, Colours[0], new(-.36f, 1.43f, -.33f), new(.36f, 2.28f, .33f)) { Cell = .010f, Budget = [2600, 950, 320] });
        scarf.Open(face, Hem.Roll(.007f));
        // The cut dips in front: at z .15 it lies at 1.47, not 1.50.
        scarf.Open(p => p.Y - 1.500f + (p.Z > 0 ? p.Z * .20f : 0), Hem.Roll(.007f));
        var under = Add(new Solid(Fields.Grow(HeadShape.Smooth, .008f), Colours[1], new(-.28f, 1.66f, 0), new(.28f, 2.16f, .30f)) { Cell = .010f, Budget = [520, 220, 90] });
        under.Open(band, Hem.Edge(.007f));
        // Removes what lies more than .030 outside the face opening, hidden by the scarf.
        under.Open(p => .030f - face(p));
        Fact("BodyThres2", .08f);

        var chest = Tailor.Trunk(.038f, .036f);
        Vector4 On(float x, float y, float half, float off = .008f) => new(chest.Front(x, y) + new Vector3(0, 0, off), half);
        var (low, high) = (Colour.Of(Deeper(.06f)), Colour.Of(Lighter(.10f)));
        Add(new Strand(_ => Vector3.UnitZ, new(.128f, 1.655f, .100f, .024f), new(.098f, 1.585f, .140f, .040f), On(.064f, 1.500f, .052f, .018f), On(.046f, 1.430f, .058f), On(.036f, 1.375f, .060f), On(.034f, 1.362f, .052f))
        { Root = low, Tip = high, Flat = .20f, Ridge = .4f, Steps = 14, Around = 10 });
        Add(new Ball(new(.126f, 1.652f, .122f), Vector3.Normalize(new(.5f, .1f, 1)), .013f) { Colour = Colour.Of(Colours[2], .9f), Small = true });
    }

    /// <summary>Around the face, a little narrower at the chin.</summary>
    static float Oval(Vector3 p, float wide, float high)
    {
        // A positive value keeps the back of the head closed.
        if (p.Z < 0)
            return .1f;
        // Widest at the top: the width is scaled by 1.1 there and by .9 at the chin.
        float v = (p.Y - 1.884f) / high, u = p.X / (wide * (1 + .10f * v));
        // Negative inside, zero on the edge; at the centre it is -wide.
        return (MathF.Sqrt(u * u + v * v) - 1) * wide;
    }
}
