/*
 * Builds the scenery mesh that sets one part of town apart, and gives subclasses the shapes to
 * describe it with. All finds the subclasses by reflection and keeps one instance of each. Build
 * calls the subclass's Make, which adds to the one shared Mesh through helpers such as Soft, Box
 * and Leaf; what is made goes to submesh 0 unless Shining switches to 1. Soft also records its
 * field, so Shade is complete only once Make has run. The ground is y = 0, and fronts that face
 * the people look along -z.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Content.Modelling;
using Content.Rooms;

namespace Content.Squares.Places;

/// <summary>
/// What makes a part of town different from the others: something to recognise it by, behind the people. They stand no farther than <see cref="Back"/>.
/// The picture on arrival shows 3.6 to both sides, and at <see cref="Back"/> what is up to 4.5 high.
/// </summary>
abstract class Place(string key)
{
    public const float Back = 7;

    /// <summary>Of the quarter.</summary>
    public string Key => key;

    protected readonly MeshMaker Mesh = new();
    /// <summary>
    /// Surfaces that Shade joins. The first is the height above the ground, so the ground counts
    /// even for a place that never calls Soft.
    /// </summary>
    readonly List<Field> near = [p => p.Y];

    protected abstract void Make();

    /// <summary>
    /// Call it once per instance: Mesh is not cleared, so a second call would lay the same shapes
    /// over the first. All hands out the same instances each time.
    /// </summary>
    public MeshMaker Build()
    {
        Make();
        return Mesh;
    }

    /// <summary>Corners are darker.</summary>
    public Field Shade => Fields.Union([.. near]);

    /// <summary>Small things that lie everywhere, in place of the meadow's plants; null where those grow.</summary>
    public virtual Action<MeshMaker> Strewn => null;

    /// <summary>
    /// A new subclass is found without being listed, but it must not be abstract and needs a public
    /// constructor without parameters, or CreateInstance throws while Place is being initialised.
    /// The ordinal sort gives an order that depends neither on reflection nor on the culture.
    /// </summary>
    public static IReadOnlyList<Place> All { get; } =
        [.. typeof(Place).Assembly.GetTypes().Where(t => t.IsSubclassOf(typeof(Place))).Select(t => (Place)Activator.CreateInstance(t)).OrderBy(p => p.Key, StringComparer.Ordinal)];

    /// <summary>What is made here shines at night. Each place has some.</summary>
    protected void Shining(Action make)
    {
        // The submesh is a state of Mesh. It goes back to 0 and not to its former value, so calls
        // must not be nested.
        Mesh.Submesh = 1;
        make();
        Mesh.Submesh = 0;
    }

    /// <summary>
    /// Size comes before turn here, but after it in Spot. The Y of the Vector2 is the scene's z.
    /// </summary>
    protected Spot At(float x, float z, float size = 1, float turn = 0) => new(Mesh, new(x, z), turn, size);

    protected void Soft(Field field, int colour, Vector3 centre, Vector3 half, int triangles, params (int Colour, Field Where)[] paints)
    {
        // The field is in the place's coordinates, not relative to the centre, which only sets the
        // bounds. Cells grow with the box: a half of (2, 1, 2) has length 3 and gives .075, while
        // lengths below 1.2 stay at .03.
        var solid = new Solid(field, colour, centre - half, centre + half) { Cell = MathF.Max(.03f, half.Length() / 40), Budget = [triangles, triangles, triangles], Shine = .1f };
        foreach (var (paint, where) in paints)
            solid.Paint(paint, where);
        solid.Build(Mesh, 0);
        // Boxes and leaves leave no field, so only what is made here adds to Shade, and only if
        // Shade is read afterwards.
        near.Add(field);
    }

    /// <param name="isShaded">Darker towards the ground; for what reaches into nothing else, as it has corners only at its ends.</param>
    protected void Box(Vector3 centre, Vector3 half, int colour, float round = .04f, Quaternion? turn = null, bool isShaded = false)
    {
        Mesh.Bright = !isShaded;
        new Board(centre, half, round, Colour.Of(colour, .1f), turn ?? Quaternion.Identity).Build(Mesh, 0);
        Mesh.Bright = false;
    }

    /// <summary>A flat face, seen from both sides.</summary>
    protected void Leaf(int colour, Vector3 normal, params Vector3[] edge) => Leaf(Mesh, Colour.Of(colour, .1f), normal, edge);

    protected static void Leaf(MeshMaker mesh, Vector4 colour, Vector3 normal, params Vector3[] edge)
    {
        var corners = Array.ConvertAll(edge, p => mesh.Corner(p, normal, colour));
        // A fan from the first corner: five corners give (0,1,2), (0,2,3) and (0,3,4). The edge
        // must therefore be listed in order around the outline. Both windings use the same
        // corners, so the back is lit like the front.
        for (int i = 2; i < corners.Length; i++)
        {
            mesh.Triangle(corners[0], corners[i - 1], corners[i]);
            mesh.Triangle(corners[0], corners[i], corners[i - 1]);
        }
    }

    /// <summary>A round plate on the ground, or upright when it faces the people.</summary>
    protected void Plate(Vector3 centre, Vector2 radii, int colour, bool isUpright = false, int around = 20)
    {
        var edge = new Vector3[around];
        for (int i = 0; i < around; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / around);
            edge[i] = centre + (isUpright ? new Vector3(cos * radii.X, sin * radii.Y, 0) : new Vector3(cos * radii.X, 0, sin * radii.Y));
        }
        Leaf(colour, isUpright ? -Vector3.UnitZ : Vector3.UnitY, edge);
    }

    /// <summary>Turned on a lathe in stripes of two colours from top to bottom.</summary>
    protected void Striped(Vector3 foot, int one, int other, int around, params (float Radius, float Height)[] profile)
    {
        // Keep the number of sides even, or the first and the last stripe, which touch, get the
        // same colour.
        for (int i = 0; i < around; i++)
            for (int j = 1; j < profile.Length; j++)
            {
                Vector3 Point(int step, int ring)
                {
                    var (sin, cos) = MathF.SinCos(step * MathF.Tau / around);
                    return foot + new Vector3(cos * profile[ring].Radius, profile[ring].Height, sin * profile[ring].Radius);
                }
                var (a, b, c, d) = (Point(i, j - 1), Point(i + 1, j - 1), Point(i + 1, j), Point(i, j));
                // Sums of opposite edges still give a direction where one ring has radius 0 and
                // two corners fall together. Two such rings in a row would give none.
                var normal = Vector3.Normalize(Vector3.Cross(d + c - a - b, b + c - a - d));
                // Normals must point away from a point on the axis, 1 below ring j. Between
                // heights 2 and 1.5 the middle of the face lies 1.25 above that point, so a roof
                // is lit from outside and above.
                if (Vector3.Dot(normal, (a + c) / 2 - foot - new Vector3(0, profile[j].Height - 1, 0)) < 0)
                    normal = -normal;
                Leaf(i % 2 == 0 ? one : other, normal, a, b, c, d);
            }
    }

    /// <summary>A roof with four sides that meet in a point.</summary>
    protected void Spire(Vector3 foot, float half, float height, int colour)
    {
        Vector3[] corners = [new(-half, 0, -half), new(half, 0, -half), new(half, 0, half), new(-half, 0, half)];
        for (int i = 0; i < 4; i++)
        {
            var (a, b) = (corners[i], corners[(i + 1) % 4]);
            // The middle of a side divided by half is the unit vector outwards. A side that climbs
            // height over a run of half has the normal (height outwards, half up): with half 1 and
            // height 2, the first is (0, 1, -2) before normalising.
            Leaf(colour, Vector3.Normalize((a + b) / 2 / half * height + Vector3.UnitY * half), foot + a, foot + b, foot + Vector3.UnitY * height);
        }
    }

    /// <summary>A leaf of a fern or a palm that rises and bends down again, with teeth on both sides.</summary>
    protected void Frond(Vector3 foot, float around, float length, float rise, float width, int dark, int light)
    {
        const int steps = 9;
        var (sin, cos) = MathF.SinCos(around);
        Vector3 way = new(cos, 0, sin), side = new(-sin, 0, cos);
        // Highest a little past the middle, at about .85 of rise, and down to about .45 of it at
        // the end.
        Vector3 On(float t) => foot + way * (length * t) + Vector3.UnitY * (rise * MathF.Sin(t * 2.5f) * (1 - .25f * t));
        for (int i = 0; i < steps; i++)
        {
            float t = i / (float)steps, next = (i + 1f) / steps, half = width * MathF.Sin(MathF.PI * (.12f + .84f * t));
            // A tooth points 1.6 steps forward from its root. Without the limit the last pair
            // would reach beyond the end of the leaf.
            var tip = On(MathF.Min(t + 1.6f / steps, 1));
            int colour = Colour.Mix(dark, light, t);
            for (int s = -1; s <= 1; s += 2)
                Leaf(Colour.Mix(colour, light, s > 0 ? .25f : 0), Vector3.Normalize(Vector3.UnitY + side * (s * .35f)), On(t), On(next), tip + side * (s * half) - Vector3.UnitY * (half * .25f));
        }
    }

    /// <summary>The sea behind the people, as far as anybody can look, with a white rim.</summary>
    /// <param name="shore">Where it begins.</param>
    protected void Sea(Func<float, float> shore, int shallow, int deep)
    {
        const float far = 42, step = .6f;
        (float Way, int Colour)[] bands =
        [
            (0, 0xFFFFFF), (.34f, 0xFFFFFF), (.34f, Colour.Mix(shallow, 0xFFFFFF, .45f)), (1.0f, shallow), (1.35f, shallow),
            (1.35f, Colour.Mix(shallow, 0xFFFFFF, .55f)), (1.47f, Colour.Mix(shallow, 0xFFFFFF, .55f)), (1.47f, shallow), (5, deep), (40, deep),
        ];
        int count = (int)(far * 2 / step);
        var net = new int[count + 1, bands.Length];
        for (int i = 0; i <= count; i++)
            for (int j = 0; j < bands.Length; j++)
            {
                // Rows that share a Way change colour almost at once, as at .34; the others blend,
                // as from 1.47 to 5. Row 0 has no wobble, so the water starts exactly on the
                // shore, and neither have the two far rows.
                float x = -far + i * step, wobble = j is 0 or > 7 ? 0 : .10f * MathF.Sin(x * 1.7f + j * .8f);
                net[i, j] = Mesh.Corner(new(x, .012f, shore(x) + bands[j].Way + wobble), Vector3.UnitY, Colour.Of(bands[j].Colour, .4f));
                if (i > 0 && j > 0)
                {
                    Mesh.Triangle(net[i - 1, j - 1], net[i, j], net[i, j - 1]);
                    Mesh.Triangle(net[i - 1, j - 1], net[i - 1, j], net[i, j]);
                }
            }
        // The fixed seed puts the flecks of foam in the same places on every run, from 2.4 to 14.4
        // beyond the shore.
        var random = new Random(3);
        for (int i = 0; i < 90; i++)
        {
            float x = (random.NextSingle() * 2 - 1) * 16, z = shore(x) + 2.4f + random.NextSingle() * 12, half = .16f + .16f * random.NextSingle();
            Leaf(Colour.Mix(shallow, 0xFFFFFF, .5f), Vector3.UnitY, new(x - half, .02f, z), new(x - half * .4f, .02f, z + .07f), new(x + half * .4f, .02f, z + .07f), new(x + half, .02f, z), new(x, .02f, z + .02f));
        }
    }

    public void Add(Boat boat, Vector3 at, float size)
    {
        var (hull, half) = boat.Shape(at, size);
        // The bounds reach from half.Y / 2 below at to 1.5 times half.Y above it. The paint's
        // field changes sign .13 of the size above at, which marks off a band along the bottom.
        Soft(hull, boat.Hull, at + new Vector3(0, half.Y * .5f, 0), half, 420, (Colour.Mix(boat.Hull, 0x6B3E4A, .3f), p => p.Y - at.Y - .13f * size));
        Vector3 On(float x, float y) => at + new Vector3(x, y, 0) * size;
        Box(On(-.08f, 1.0f), new Vector3(.03f, .85f, .03f) * size, 0xB98266, 0);
        Leaf(boat.Sail, -Vector3.UnitZ, On(-.02f, .55f), On(.78f, .58f), On(.45f, 1.15f), On(-.02f, 1.82f));
        Leaf(0xFFF7F1, -Vector3.UnitZ, On(-.14f, .58f), On(-.72f, .60f), On(-.14f, 1.55f));
        Leaf(0xF2776B, -Vector3.UnitZ, On(-.08f, 1.86f), On(.22f, 1.94f), On(-.08f, 2.04f));
    }

    /// <summary>A small house whose front looks at the people. Its windows are lit at night.</summary>
    protected void House(float x, float z, float half, float height, int wall, int roof, bool isFlat)
    {
        const float deep = .7f;
        int trim = Colour.Mix(wall, 0xFFFFFF, .6f), shadow = Colour.Mix(wall, 0x6B3E4A, .25f);
        Box(new(x, height / 2, z), new(half, height / 2, deep), wall, .08f, isShaded: true);
        Box(new(x, .06f, z - .03f), new(half + .02f, .06f, deep), shadow, .03f);
        if (isFlat)
        {
            Box(new(x, height + .05f, z), new(half + .06f, .09f, deep + .06f), trim, .05f);
            Box(new(x, height + .22f, z), new(half * .45f, .14f, deep * .8f), wall, .06f);
            for (int i = 0; i < 6; i++)
            {
                // Six stripes of .3 half cover the awning from -.9 to +.9 half.
                float left = x - half * .9f + i * half * .3f, right = left + half * .3f;
                Leaf(i % 2 == 0 ? roof : 0xFFFFFF, Vector3.Normalize(new(0, 1, -.8f)), new(left, 1.02f, z - deep), new(right, 1.02f, z - deep), new(right, .80f, z - deep - .36f), new(left, .80f, z - deep - .36f));
            }
        }
        else
        {
            float top = height + half * .95f, eaves = height - .08f, out_ = half + .12f;
            for (int s = -1; s <= 1; s += 2)
                Leaf(s < 0 ? roof : Colour.Mix(roof, 0x6B3E4A, .12f), Vector3.Normalize(new(s * .8f, 1, -.3f)), new(x + s * out_, eaves, z - deep - .12f), new(x, top, z - deep - .12f), new(x, top, z + deep), new(x + s * out_, eaves, z + deep));
            Leaf(wall, -Vector3.UnitZ, new(x - half, height - .02f, z - deep), new(x + half, height - .02f, z - deep), new(x, top - .06f, z - deep));
            Box(new(x + half * .5f, top - .1f, z), new(.09f, .3f, .09f), trim, .02f);
        }
        Box(new(x - half * .45f, .32f, z - deep), new(.15f, .32f, .03f), roof, .03f);
        // The door takes the lower left, so only the upper row has a window on both sides. That
        // row needs a height of about 1.68: a house of 1.5 has its limit at 1.2 and keeps just the
        // lower window.
        foreach (var (across, up) in new[] { (.42f, .48f), (-.42f, 1.38f), (.42f, 1.38f) })
        {
            if (up > height - .3f)
                continue;
            Box(new(x + half * across, up, z - deep), new(.19f, .22f, .02f), trim, .02f);
            // The pane's front lies .035 before the wall and the frame's .02, so the frame doesn't
            // cover the light.
            Shining(() => Box(new(x + half * across, up, z - deep - .02f), new(.14f, .17f, .015f), 0xFFE3A6, .01f));
        }
    }
}
