/*
 * Models the chat corner from distance fields and point nets and yields it as two meshes: the room
 * with its rug, and the things in it. Things describes the solids, Plane and Rug lay out nets of
 * points, and Make lets the parts build into one MeshMaker. Both meshes are finished with the same
 * field of the whole corner, so each takes account of what the other contains. The viewer looks
 * along z, so fronts face -z and the wall stands at the far end.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Content.Modelling;
using Engine;
using F = Content.Modelling.Field;

namespace Content.Chat;

/// <summary>The corner of a room in which two friends chat: a round window, a lamp, a plant, a rug to stand on. It is looked at along z.</summary>
static class CosyCorner
{
    /// <summary>
    /// The z of the wall; window, shelf, panelling and floor are placed from it and move along with
    /// it.
    /// </summary>
    const float WallAt = 2.3f;
    const int Wall = 0xFBDCCB, Panel = 0xFFF0E4, Wood = 0xE2A878, Coral = 0xF2776B, Mint = 0x7CCDB2, Sun = 0xFFC94D, Cream = 0xFFF7F1, Lilac = 0xB79CE8, Sky = 0x9CCBF0;

    public static IEnumerable<(string Name, MeshData Mesh)> Build()
    {
        // Kept as an array because near goes through the things at each point it is asked for; the
        // bare iterator would build them all anew each time.
        var things = Things().ToArray();
        F near = p =>
        {
            // Distance to the floor at y = 0 or to the wall, whichever is less; the loop then
            // lowers it to the nearest thing. The rug is not part of it.
            float least = MathF.Min(p.Y, WallAt - p.Z);
            foreach (var thing in things)
                least = MathF.Min(least, thing.Field(p));
            return least;
        };
        yield return ("room", Make("room", near, new Plane(), new Rug()));
        yield return ("things", Make("things", near, things));
    }

    /// <summary>
    /// All parts go into one maker and so become one mesh; they are built at level 0 only.
    /// </summary>
    static MeshData Make(string name, F near, params IPart[] parts)
    {
        var maker = new MeshMaker();
        foreach (var part in parts)
            part.Build(maker, 0);
        return maker.Finish(name, null, null, near);
    }

    /// <summary>
    /// The budget is given for three levels, each half of the one before: 1600, 800, 400.
    /// </summary>
    static Solid Thing(F field, int colour, Vector3 low, Vector3 high, float cell = .03f, float shine = .12f, int budget = 1600) =>
        new(field, colour, low, high) { Cell = cell, Shine = shine, Budget = [budget, budget / 2, budget / 4] };

    /// <summary>
    /// Takes the box as centre and half size. The box has to hold the whole shape, so leave a
    /// margin when a shape grows; the books, for example, get about .03 to .04 on each side.
    /// </summary>
    static Solid Around(F field, int colour, Vector3 centre, Vector3 half, float cell = .025f, float shine = .12f, int budget = 1600) =>
        Thing(field, colour, centre - half, centre + half, cell, shine, budget);

    static IEnumerable<Solid> Things()
    {
        // the window: a wooden ring, and the evening behind it
        var window = new Vector3(0, 1.95f, WallAt - .05f);
        const float wide = .62f;
        yield return Around(Fields.Torus(window, Vector3.UnitZ, wide, .05f), Panel, window, new(1, 1, .15f), .025f, .2f, 2400);
        var behind = window + new Vector3(0, 0, .04f);
        // Both are negative below a wavy line, which makes them regions to paint. They overlap, as
        // do the bands of sky, so the paints run from the farthest to the nearest.
        F ground = p => p.Y - (window.Y - .28f + .07f * MathF.Sin(p.X * 3.1f + .6f)), hill = p => p.Y - (window.Y - .10f + .12f * MathF.Sin(p.X * 2.3f + 2.4f));
        yield return Around(Flat.Coin(behind, wide, .02f), Sky, behind, new(1, 1, .1f), .03f, 0, 4000)
            .Paint(0xC7E3F6, p => p.Y - (window.Y + .26f), 0).Paint(0xFFE9CF, p => p.Y - (window.Y + .08f), 0)
            .Paint(0xFFD98A, p => new Vector2(p.X - .20f, p.Y - window.Y - .10f).Length() - .13f, 0)
            .Paint(0xB5DFCB, hill, 0).Paint(0x8FCFB6, ground, 0)
            .Paint(0xFFFFFF, p => MathF.Min(Flat.Puff(p, -.28f, window.Y + .33f, .62f), Flat.Puff(p, .28f, window.Y + .40f, .42f)), 0);
        // Each by itself: a cross with few triangles has webs in its corners.
        foreach (var along in new[] { Vector3.UnitX, Vector3.UnitY })
            yield return Around(Fields.Capsule(window - along * wide, window + along * wide, .02f, .02f), Panel, window, along * .7f + new Vector3(.06f), .012f, .2f, 400);

        // a plant in a clay pot
        var pot = new Vector3(-1.62f, 0, 1.62f);
        yield return Around(Fields.Loft(0, new(0, .17f, .17f, 0), new(.10f, .20f, .20f, 0), new(.34f, .25f, .25f, 0), new(.40f, .26f, .26f, 0)).Move(pot), 0xEE9C7B, pot + new Vector3(0, .2f, 0), new(.34f, .28f, .34f), .02f, .15f, 900);
        var leaves = new List<F>();
        for (int i = 0; i < 9; i++)
        {
            // Each leaf turns 2.4 radians, about 137 degrees, from the last, so leaves do not
            // stand in line. i % 3 gives three tiers: rise .58, .82, 1.06 with reach .38, .29,
            // .20, so higher leaves stay closer to the stem.
            float turn = i * 2.4f, rise = .58f + i % 3 * .24f, out_ = .20f + (2 - i % 3) * .09f;
            var tip = pot + new Vector3(MathF.Cos(turn) * out_, rise + .2f, MathF.Sin(turn) * out_ * .7f);
            var lean = Quaternion.CreateFromYawPitchRoll(0, MathF.Sin(turn) * .55f, -MathF.Cos(turn) * .62f);
            leaves.Add(Fields.At(Fields.Ellipsoid(default, new(.125f, .25f, .035f)), tip, lean));
            // The stalk starts at .38, just below the pot's rim at .40, so its lower end is
            // hidden.
            leaves.Add(Fields.Capsule(pot + new Vector3(0, .38f, 0), tip, .014f, .012f));
        }
        yield return Around(Fields.Union([.. leaves]), 0x63B58D, pot + new Vector3(0, .95f, 0), new(.62f, .75f, .55f), .02f, .25f, 5200);

        // a lamp with a warm shade
        var lamp = new Vector3(1.66f, 0, 1.66f);
        yield return Around(Fields.Union(Flat.Disc(lamp + new Vector3(0, .03f, 0), .19f, .03f, 1, 1), Fields.Capsule(lamp, lamp + new Vector3(0, 1.62f, 0), .022f, .02f)), 0xC98F63, lamp + new Vector3(0, .8f, 0), new(.25f, .9f, .25f), .018f, .3f, 700);
        yield return Around(Fields.Loft(0, new(1.50f, .30f, .30f, 0), new(1.66f, .26f, .26f, 0), new(1.86f, .18f, .18f, 0), new(1.9f, .17f, .17f, 0)).Move(lamp), 0xFFDF9A, lamp + new Vector3(0, 1.7f, 0), new(.4f, .3f, .4f), .02f, .1f, 1000)
            .Paint(0xFFEFC4, Fields.Below(1.58f), 0);

        // a pouf, and a toy rabbit on it
        var pouf = new Vector3(1.40f, .17f, .98f);
        // The centre is at .17 but the half height is .185, so the pouf sinks slightly into the
        // floor and no gap shows beneath it.
        yield return Around(Fields.Ellipsoid(pouf, new(.36f, .185f, .33f)), Mint, pouf, new(.42f, .24f, .4f), .022f, .1f, 1100)
            .Paint(0xA6DEC9, p => MathF.Abs(p.Y - pouf.Y) - .022f, .1f);
        // The rabbit's body reaches .12 below this point, to a height of .32, while the pouf's top
        // is at .355; it therefore sits in the cushion and does not float.
        var toy = pouf + new Vector3(0, .27f, 0);
        F rabbit = Fields.Blend(.02f,
            Fields.Ellipsoid(toy, new(.105f, .12f, .10f)), Fields.Sphere(toy + new Vector3(0, .165f, -.01f), .09f),
            Fields.Capsule(toy + new Vector3(-.035f, .22f, 0), toy + new Vector3(-.055f, .36f, .01f), .026f, .022f),
            Fields.Capsule(toy + new Vector3(.035f, .22f, 0), toy + new Vector3(.085f, .33f, .0f), .026f, .022f),
            Fields.Sphere(toy + new Vector3(-.06f, -.07f, -.09f), .04f), Fields.Sphere(toy + new Vector3(.06f, -.07f, -.09f), .04f));
        yield return Around(rabbit, 0xFFFDF8, toy + new Vector3(0, .12f, 0), new(.2f, .3f, .2f), .012f, .1f, 1500)
            .Paint(0x3B2A3A, p => MathF.Min(Flat.Dot(p, toy + new Vector3(-.034f, .175f, -.09f), .012f), Flat.Dot(p, toy + new Vector3(.034f, .175f, -.09f), .012f)), .5f)
            .Paint(0xF9B9B0, p => MathF.Min(Flat.Dot(p, toy + new Vector3(-.058f, .147f, -.08f), .017f), Flat.Dot(p, toy + new Vector3(.058f, .147f, -.08f), .017f)), 0);

        // a shelf with books
        var shelf = new Vector3(-1.66f, 2.34f, WallAt - .14f);
        yield return Around(Fields.Box(shelf, new(.36f, .028f, .13f), .012f), Wood, shelf, new(.42f, .08f, .2f), .02f, .2f, 300);
        (int Colour, float Tall, float Wide)[] books = [(Coral, .24f, .045f), (Sky, .29f, .04f), (Sun, .21f, .05f), (Cream, .26f, .035f), (Lilac, .23f, .045f)];
        // Left edge of the next book. The row starts .30 left of the shelf's middle, and the five
        // books take up .43 of its .72.
        float left = shelf.X - .30f;
        foreach (var (colour, tall, half) in books)
        {
            // Stands the book on the board: .028 is half the board's thickness, and half the
            // book's height is added because boxes are placed by their centre.
            var book = new Vector3(left + half, shelf.Y + .028f + tall / 2, shelf.Z);
            yield return Around(Fields.Box(book, new(half * .92f, tall / 2, .09f), .012f), colour, book, new(half + .03f, tall / 2 + .04f, .13f), .016f, .1f, 160);
            // Moves on by the full width, while the box itself uses only .92 of it; the rest is
            // the gap between books.
            left += half * 2;
        }
    }

    /// <summary>A woven oval with coloured rings and a soft edge.</summary>
    sealed class Rug : IPart
    {
        /// <summary>
        /// Radii must grow. A band has its colour at both ends, and the step of .02 to the next
        /// band keeps the change of colour narrow.
        /// </summary>
        static readonly (float Radius, int Colour)[] rings =
        [
            (.01f, Cream), (1.10f, Cream), (1.12f, 0xFCD9CF), (1.34f, 0xFCD9CF), (1.36f, Cream), (1.50f, Cream), (1.52f, 0xF7A9A0), (1.70f, 0xF7A9A0), (1.72f, 0xFCE3DA), (1.86f, 0xFCE3DA),
        ];

        public void Build(MeshMaker mesh, int level)
        {
            const int around = 96;
            // Two rows more than there are rings form the edge: radius 1.885 at height .022, then
            // 1.89 on the floor.
            var points = new Vector3[around, rings.Length + 2];
            for (int i = 0; i < around; i++)
                for (int j = 0; j < rings.Length + 2; j++)
                {
                    // The z is squeezed to .62 and shifted by .15, so the oval ends at about 1.32,
                    // well before the wall.
                    float radius = j < rings.Length ? rings[j].Radius : j == rings.Length ? 1.885f : 1.89f, turn = i * MathF.Tau / around;
                    points[i, j] = new(MathF.Cos(turn) * radius, j < rings.Length ? .035f : j == rings.Length ? .022f : 0, .15f + MathF.Sin(turn) * radius * .62f);
                }
            // The net is closed around, so the first column is not repeated. The two rows of the
            // edge take the colour of the last ring, hence the Math.Min.
            mesh.Net(points, true, (_, j) => Colour.Of(rings[Math.Min(j, rings.Length - 1)].Colour, .04f), turn: true);
        }
    }

    /// <summary>Wall, panelling and floor in nets fine enough to carry the shade of what stands before them.</summary>
    sealed class Plane : IPart
    {
        const float High = 9, Rail = .92f;

        public void Build(MeshMaker mesh, int level)
        {
            // Squaring v puts more rows near the rail: half of them lie below a height of 2.94,
            // though the wall goes up to 9.
            Net(mesh, (u, v) => new(Across(u), Between(Rail, High, v * v), WallAt), 90, 40, p => Mixed(Wall, 0xF7CDBE, (p.Y - 1) / 4));
            // Grooves come every .625 units, where p.X * 1.6 is whole. The 192 columns over 30
            // units are .15625 apart, so exactly each fourth one hits a groove. That is why x is
            // even here and does not use Across; another count of columns could miss the grooves.
            Net(mesh, (u, v) => new(Between(-15, 15, u), Between(0, Rail, v), WallAt - .03f), 192, 8, p => Mixed(Panel, 0xFBE4D6, MathF.Abs(p.X * 1.6f - MathF.Round(p.X * 1.6f)) < .05f ? 1 : .15f));
            // A quarter round that leads from the front of the rail up and back to the face of the
            // panelling.
            Net(mesh, (u, v) => new(Across(u), Rail + .05f * MathF.Sin(v * MathF.PI / 2), WallAt - .03f - .05f * MathF.Cos(v * MathF.PI / 2)), 60, 6, _ => Colour.Of(Cream, .1f));
            // Rows crowd towards the wall at v = 1 and run out to z = -19.7 at v = 0. The colour
            // picks a shade per board, 1.5 long and shifted by .7 from row to row: at x = 0, z = 1
            // it gives 14 % 5 / 5 = .8. Negative remainders are clamped by Mixed and give plain
            // Wood.
            Net(mesh, (u, v) => new(Across(u), 0, WallAt - 10 * (1 - v) - 12 * MathF.Pow(1 - v, 4)), 112, 80, p => Mixed(Wood, 0xEDBB8E, (MathF.Floor(p.Z * 2.6f) * 7 + MathF.Floor((p.X + MathF.Floor(p.Z * 2.6f) * .7f) / 1.5f) * 3) % 5 / 5));
        }

        /// <summary>Wide enough for any window, fine only where the friends stand.</summary>
        static float Across(float u)
        {
            // Runs from -15 to 15, but the fifth power only matters far out: at u = .75 x is just
            // 2.81, so half of the columns lie within that distance of the middle.
            float t = 2 * u - 1;
            return 5 * t + 10 * t * t * t * t * t;
        }

        static float Between(float from, float to, float t) => from + (to - from) * t;

        static Vector4 Mixed(int a, int b, float t) => Colour.Of(Colour.Mix(a, b, Math.Clamp(t, 0, 1)), .08f);

        static void Net(MeshMaker mesh, Func<float, float, Vector3> place, int wide, int high, Func<Vector3, Vector4> colour)
        {
            // One more point than squares in each direction, so that both ends, 0 and 1, are
            // included.
            var points = new Vector3[wide + 1, high + 1];
            for (int i = 0; i <= wide; i++)
                for (int j = 0; j <= high; j++)
                    points[i, j] = place(i / (float)wide, j / (float)high);
            mesh.Net(points, false, (i, j) => colour(points[i, j]));
        }
    }
}
