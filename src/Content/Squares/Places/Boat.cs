/*
 * Describes a boat by two colours and the field of its hull, and hands it to a place at ground
 * height.
 */
using System.Numerics;
using Content.Modelling;

namespace Content.Squares.Places;

/// <summary>A round little boat with a sail, seen from its side.</summary>
readonly record struct Boat(int Hull, int Sail)
{
    public void Put(Place place, float x, float z, float size = 1) => place.Add(this, new(x, 0, z), size);

    /// <summary>
    /// The lower half of one ellipsoid, hollowed by a smaller one: at size 1 the rim is at .42, the
    /// keel at -.10 and the hollow's bottom at .14.
    /// </summary>
    public (Field Field, Vector3 Half) Shape(Vector3 at, float size) =>
        (Fields.Cut(Fields.Both(Fields.Ellipsoid(at + new Vector3(0, .42f, 0) * size, new Vector3(1.0f, .52f, .46f) * size), Fields.Below(at.Y + .42f * size)),
            Fields.Ellipsoid(at + new Vector3(0, .50f, 0) * size, new Vector3(.86f, .36f, .35f) * size), .03f), new Vector3(1.1f, .6f, .6f) * size);
}
