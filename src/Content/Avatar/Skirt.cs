using System.Numerics;
using Content.Modelling;

namespace Content.Avatar;

/// <summary>Hangs from the waist; the further from the legs, the less it follows them, so that it lies on them when sitting.</summary>
public abstract class Skirt(string name, params int[] colours) : Garment(name, "bottom", colours)
{
    protected override float Loose => 2;

    protected override float Hips(Vector3 p) => 1 - .32f * Fields.Smooth(.03f, .12f, BodyShape.Skin(p));
}
