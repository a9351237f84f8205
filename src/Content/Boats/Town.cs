/*
 * Models the town as two rocks with houses, one on each side of the way. Build calls Rise for
 * each; Rise shapes the rock as a distance field, lets thirteen houses down onto it and sets a
 * tower on top. House and Rise both hand their shapes to Add, which makes solids of them in the
 * shared mesh. A seed for each rock keeps the result the same at every build.
 */
using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Boats;

/// <summary>A small town on a rock: white houses with coloured roofs, stairs of them up to a tower.</summary>
static class Town
{
    const int Rock = 0xD9B79C, Grass = 0x9CCB93;

    static readonly int[] walls = [0xFFF8EE, 0xFFE7CF, 0xFBD8D0, 0xE6F0F7, 0xFFF1C9], roofs = [0xF2876B, 0x6FA8D8, 0xE96F6A, 0x7CC5B2, 0xF5B04C];

    /// <summary>On both sides of the way, each a little different.</summary>
    public static void Build(MeshMaker mesh)
    {
        Rise(mesh, new(-10, 0, 0), 1, 4);
        Rise(mesh, new(11.5f, 0, -9), -1, 9);
    }

    static void Rise(MeshMaker mesh, Vector3 foot, int side, int seed)
    {
        var random = new Random(seed);
        // From the rock's own measure to the town's. Only x is mirrored by side, so both rocks
        // show the same face to the way.
        Vector3 At(float x, float y, float z) => foot + new Vector3(x * side, y, z);
        var cliff = Fields.Blend(.5f, Fields.Ellipsoid(At(0, -.4f, 0), new(4.2f, 2f, 5.2f)), Fields.Ellipsoid(At(-1, 0, -.6f), new(3f, 3.3f, 3.6f)), Fields.Ellipsoid(At(-1.8f, .6f, -.9f), new(1.9f, 4.3f, 2.3f)));
        var shape = Fields.Both(cliff, Fields.Above(-.7f));
        // Grass grows where the point .5 below lies deep enough in the rock. On level ground that
        // is about -.5 + .33, below 0; on a steep wall the field hardly changes and stays above.
        // The sine makes the edge uneven.
        Add(mesh, shape, Rock, foot + new Vector3(0, 2.2f, 0), new(5, 3.2f, 6), 1500, .2f, solid => solid.Paint(Grass, p => cliff(p - Vector3.UnitY * .5f) + .33f + .07f * MathF.Sin(p.X * 3 + p.Z * 2)));
        for (int i = 0; i < 13; i++)
        {
            // In rows around the rock, and those above look over the roofs below.
            int row = i < 6 ? 0 : i < 10 ? 1 : 2;
            // Rows of 6, 4 and 3, each centred on angle 0: the first runs from -1.25 to 1.25.
            // Higher rows stand .95 further in.
            float angle = (i - (row == 0 ? 2.5f : row == 1 ? 7.5f : 11)) * (row == 0 ? .5f : .62f), away = 3.55f - row * .95f;
            var place = At(MathF.Cos(angle) * away - .5f * row, 5, MathF.Sin(angle) * away * 1.15f - .3f * row);
            // Let down from 5 in steps of .05 until it meets the rock, where the field is no
            // longer above 0, or the water.
            while (place.Y > 0 && cliff(place) > 0)
                place.Y -= .05f;
            // The turn brings the front of the house, its local +Z, to face away from the rock.
            House(mesh, place, MathF.Atan2(side * MathF.Cos(angle), MathF.Sin(angle)), .8f + .35f * random.NextSingle(), walls[random.Next(5)], roofs[(i + seed) % 5]);
        }
        var top = At(-1.9f, 4.7f, -.9f);
        Add(mesh, Fields.Capsule(top, top + new Vector3(0, 1.5f, 0), .48f, .4f), 0xFFF8EE, top + new Vector3(0, .8f, 0), new(.6f, 1.4f, .6f), 200, .08f,
            solid => solid.Paint(0x5B6C96, Fields.Ellipsoid(top + new Vector3(side * .4f, 1.2f, .1f), new(.16f, .22f, .3f))));
        Add(mesh, Fields.Limb(new(top + new Vector3(0, 1.75f, 0), .5f), new(top + new Vector3(0, 2.1f, 0), .3f), new(top + new Vector3(0, 2.7f, 0), .04f)), 0xE96F6A, top + new Vector3(0, 2.1f, 0), new(.6f, .8f, .6f), 160, .08f);
    }

    static void House(MeshMaker mesh, Vector3 at, float turn, float size, int wall, int roof)
    {
        var facing = Quaternion.CreateFromAxisAngle(Vector3.UnitY, turn);
        // From the house's measure to the town's: scaled, turned, then moved. Shapes placed with
        // it also need facing and size for their own extent.
        Vector3 Of(float x, float y, float z) => at + Vector3.Transform(new Vector3(x, y, z) * size, facing);
        var half = new Vector3(.46f, .5f, .42f) * size;
        // The walls reach from -.15 to .85, so the foot is sunk into uneven rock.
        Add(mesh, Fields.Box(Of(0, .35f, 0), half, .06f, facing), wall, Of(0, .35f, 0), new(.75f * size), 160, .07f,
            solid => solid.Paint(0x5B6C96, Fields.Union(Fields.Box(Of(-.2f, .45f, .42f), new Vector3(.08f, .11f, .1f) * size, .02f, facing), Fields.Box(Of(.2f, .45f, .42f), new Vector3(.08f, .11f, .1f) * size, .02f, facing)))
                .Paint(0xC97B5A, Fields.Box(Of(0, .02f, .42f), new Vector3(.09f, .2f, .1f) * size, .02f, facing)));
        // Two slopes, round at the ridge.
        Add(mesh, Fields.Both(Fields.Box(Of(0, .95f, 0), new Vector3(.54f, .3f, .5f) * size, .05f, facing), p =>
            {
                // Back into the house's measure, with the ridge at 0. The slopes fall .85 for each
                // 1 outwards. Multiplying by size restores the town's measure, and .7 keeps the
                // field's steepness near .92, so it doesn't overstate distances.
                var local = Vector3.Transform(p - Of(0, 1.3f, 0), Quaternion.Inverse(facing)) / size;
                return (MathF.Abs(local.X) * .85f + local.Y) * .7f * size;
            }), roof, Of(0, 1, 0), new(.8f * size), 130, .07f);
    }

    static void Add(MeshMaker mesh, Field shape, int colour, Vector3 middle, Vector3 half, int triangles, float cell, Func<Solid, Solid> paint = null)
    {
        var solid = new Solid(shape, colour, middle - half, middle + half) { Cell = cell, Budget = [triangles, triangles, triangles] };
        (paint?.Invoke(solid) ?? solid).Build(mesh, 0);
    }
}
