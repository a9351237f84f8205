/*
 * Models the karaoke's small things and its shapes of light and saves each as a mesh. Write makes
 * the solid ones in two ways: outlines turned around an axis by Draw.Turn, and distance fields,
 * negative inside, which Solid turns into triangles. Plain then lays the flat and glowing shapes
 * corner by corner, with the light's strength in the alpha. All go through KaraokeFiles.Save under
 * names that StageEffects uses as text, so a name changed here must be changed there too.
 */
using System;
using System.Linq;
using System.Numerics;
using Content.Build;
using Content.Modelling;

namespace Content.Karaoke;

/// <summary>What lies in a hand, stands on the stage or flies through the air while it loads; and the plain shapes that light is made of.</summary>
static class Things
{
    const int Cream = 0xFFF3E4, Coral = 0xF2776B, Gold = 0xFFC94D, Mint = 0x7CCDB2, Sky = 0x7DB4EA, Plum = 0x5A3A5E, Lilac = 0xB79CE8;

    /// <summary>Of a microphone in the hand; its head is up.</summary>
    const float Head = .098f;

    public static void Write(Stage stage)
    {
        Save("microphone", Microphone(1));
        Save("microphone_large", Microphone(5.5f));
        var stand = new MeshMaker();
        // Each entry is a radius, a height and a colour, from the foot upwards. The pole ends at
        // 1.3, and StageEffects sets the microphone at 1.36 to sit on it.
        Draw.Turn(stand, default, 28, (.3f, .045f, Colour.Of(Plum)), (.3f, .07f, Colour.Of(Plum, .4f)), (.26f, .095f, Colour.Of(Plum, .4f)), (.03f, .11f, Colour.Of(Plum, .4f)), (.02f, .13f, Colour.Of(Cream, .6f)), (.02f, 1.3f, Colour.Of(Cream, .6f)));
        Save("stand", stand);
        // The beam's middle, .135, lies halfway between the stems at -.07 and .34. The stems' tops
        // differ by .07 over .41, a slope of about .17, which is the beam's angle in radians.
        Save("note", Solid(Fields.Union(Fields.Ellipsoid(new(-.2f, -.27f, 0), new(.15f, .115f, .09f)), Fields.Ellipsoid(new(.21f, -.2f, 0), new(.15f, .115f, .09f)),
            Fields.Capsule(new(-.07f, -.25f, 0), new(-.07f, .28f, 0), .035f, .035f), Fields.Capsule(new(.34f, -.18f, 0), new(.34f, .35f, 0), .035f, .035f), Fields.Box(new(.135f, .3f, 0), new(.24f, .07f, .05f), .04f, Quaternion.CreateFromAxisAngle(Vector3.UnitZ, .17f))), Lilac));
        Save("star", Solid(Star(.36f, .19f), Gold));
        Save("heart", Solid(Heart(), Coral));
        // A flat cylinder whose surface the last .02 pushes outwards, to a radius of .4 and half a
        // thickness of .055. The cream spot lies within the gold label and is therefore painted
        // after it.
        Save("record", Solid(p => MathF.Max(new Vector2(p.X, p.Y).Length() - .38f, MathF.Abs(p.Z) - .035f) - .02f, Plum).Paint(Gold, p => new Vector2(p.X, p.Y).Length() - .16f, .4f).Paint(Cream, p => new Vector2(p.X, p.Y).Length() - .05f));
        // A smaller disc, moved .19 sideways and .1 up, is cut out of the larger one and leaves
        // the crescent.
        Save("moon", Solid(Fields.Cut(Flat(new Vector2(-.02f, 0), .36f), Flat(new Vector2(.17f, .1f), .29f), .03f), Sky));
        Save("flower", Solid(Fields.Blend(.03f, [.. Enumerable.Range(0, 5).Select(i => Flat(new Vector2(MathF.Sin(i * MathF.Tau / 5), MathF.Cos(i * MathF.Tau / 5)) * .2f, .13f))]), Mint).Paint(Cream, p => new Vector2(p.X, p.Y).Length() - .1f));

        Plain(stage);

        // Takes a finished MeshMaker as it is, or builds a Solid into a new one. Anything else
        // would save an empty mesh without a complaint.
        void Save(string name, object made)
        {
            var mesh = made as MeshMaker ?? new();
            (made as Solid)?.Build(mesh, 0);
            KaraokeFiles.Save(stage, name, mesh);
        }
    }

    static Solid Solid(Field shape, int colour) => new(shape, colour, new(-.48f, -.48f, -.2f), new(.48f, .48f, .2f)) { Cell = .022f, Budget = [900, 900, 900], Shine = .4f };

    /// <summary>
    /// The larger of two distances, to the rim and to the faces, makes a disc. Taking off .02 moves
    /// both outwards, so a radius of .13 ends as .15 and the half thickness as .08.
    /// </summary>
    static Field Flat(Vector2 middle, float radius) => p => MathF.Max((new Vector2(p.X, p.Y) - middle).Length() - radius, MathF.Abs(p.Z) - .06f) - .02f;

    static Field Star(float outer, float inner) => p =>
    {
        // Counts the angle from straight up in fifths of a turn; the 10 keeps it positive, as %
        // would keep a minus sign. Straight up gives part 1, a tip, and 36 degrees further gives
        // 0, a notch.
        float angle = MathF.Atan2(p.X, p.Y), part = MathF.Abs((angle / MathF.Tau * 5 + 10) % 1 - .5f) * 2;
        // The radius changes with the angle, so the value can grow faster than the true distance.
        // The factor .7 tempers that and leaves the surface, where the value is 0, in its place.
        return (MathF.Max(new Vector2(p.X, p.Y).Length() - float.Lerp(inner, outer, part * part * (3 - 2 * part)), MathF.Abs(p.Z) - .07f) - .03f) * .7f;
    };

    /// <summary>
    /// Two round lobes above, and two capsules that narrow from .12 to .07 and meet at the tip,
    /// -.27; the blend of .05 smooths the seams.
    /// </summary>
    static Field Heart() => Fields.Blend(.05f, Fields.Ellipsoid(new(-.15f, .1f, 0), new(.2f, .19f, .1f)), Fields.Ellipsoid(new(.15f, .1f, 0), new(.2f, .19f, .1f)),
        Fields.Capsule(new(-.2f, .02f, 0), new(0, -.27f, 0), .12f, .07f), Fields.Capsule(new(.2f, .02f, 0), new(0, -.27f, 0), .12f, .07f));

    /// <summary>Held where the origin is.</summary>
    static MeshMaker Microphone(float size)
    {
        var mesh = new MeshMaker();
        var points = new (float Out, float Up, int Colour, float Shine)[]
        {
            (0, -.112f, Coral, .5f), (.011f, -.11f, Coral, .5f), (.0135f, -.1f, Coral, .5f), (.0135f, -.088f, Coral, .5f), (.0138f, -.086f, Cream, .5f), (.016f, 0, Cream, .5f), (.0185f, .05f, Cream, .5f), (.0195f, .056f, Cream, .5f),
            (.024f, .058f, Gold, .9f), (.026f, .063f, Gold, .9f), (.024f, .068f, Gold, .9f),
        };
        // Only lengths are scaled, so the large microphone has the same outline and colours as the
        // one in the hand.
        var outline = points.Select(p => (p.Out * size, p.Up * size, Colour.Of(p.Colour, p.Shine))).ToList();
        for (int i = 1; i <= 8; i++)
        {
            // Follows a ball of radius .036 around Head from .37 of a half turn, just above the
            // collar, to its top at .134. The outline begins and ends at radius 0, which closes
            // the shape.
            var (sin, cos) = MathF.SinCos(MathF.PI * (.28f + .72f * i / 8));
            // The sine of the float PI comes out a hair below zero, so it is held at 0 to keep the
            // last radius from being negative. Steps 3 and 5 make the paler bands.
            outline.Add((MathF.Max(sin, 0) * .036f * size, (Head - cos * .036f) * size, Colour.Of(i is 3 or 5 ? 0x7B5A80 : Plum, .6f)));
        }
        Draw.Turn(mesh, default, 18, [.. outline]);
        return mesh;
    }

    /// <summary>Alpha tells how strongly a place shines.</summary>
    static void Plain(Stage stage)
    {
        static Vector4 Light(float alpha) => new(1, 1, 1, alpha);
        var disc = new MeshMaker();
        // Radius 1, as for ring and pool, so that the node's scale in StageEffects is the radius
        // on the stage. The plate below has its real size instead.
        Draw.Ring(disc, 56, (0, 0, Vector4.One), (1, 0, Vector4.One));
        KaraokeFiles.Save(stage, "disc", disc);

        var plate = new MeshMaker();
        Draw.Turn(plate, default, 56, (1.86f, -.02f, Vector4.One with { W = .3f }), (1.88f, .012f, Vector4.One with { W = .3f }), (1.84f, .032f, Vector4.One with { W = .3f }), (1.5f, .034f, Vector4.One with { W = .3f }), (0, .034f, Vector4.One with { W = .3f }));
        KaraokeFiles.Save(stage, "plate", plate);

        var ring = new MeshMaker();
        // Alpha is 0 at both rims and full from .95 to .97, so the ring fades out on either side
        // without a hard edge.
        Draw.Ring(ring, 40, (.86f, 0, Light(0)), (.95f, 0, Light(1)), (.97f, 0, Light(1)), (1, 0, Light(0)));
        KaraokeFiles.Save(stage, "ring", ring);

        var pool = new MeshMaker();
        Draw.Ring(pool, 32, (0, 0, Light(1)), (.45f, 0, Light(.8f)), (.8f, 0, Light(.25f)), (1, 0, Light(0)));
        KaraokeFiles.Save(stage, "pool", pool);

        // Two upright stripes of light across each other, a unit high.
        var beam = new MeshMaker();
        foreach (var side in new[] { Vector3.UnitX, Vector3.UnitZ })
        {
            int[] last = null;
            foreach (var (height, alpha) in new[] { (-.5f, 0f), (-.3f, .7f), (.1f, 1f), (.5f, 0f) })
            {
                // Three corners in a row, bright in the middle and clear at the sides. The two
                // alphas are multiplied, so at height -.3 the middle has .7 and the sides 0.
                int[] next = [.. new[] { (-1f, 0f), (0f, 1f), (1f, 0f) }.Select(c => beam.Corner(side * (c.Item1 * .055f) + Vector3.UnitY * height, Vector3.Cross(side, Vector3.UnitY), Light(alpha * c.Item2)))];
                // The first row has nothing below it to join, so triangles begin with the second.
                for (int i = 0; last != null && i < 2; i++)
                {
                    beam.Triangle(last[i], next[i], next[i + 1]);
                    beam.Triangle(last[i], next[i + 1], last[i + 1]);
                }
                last = next;
            }
        }
        KaraokeFiles.Save(stage, "beam", beam);

        // From lamps above to whoever sings.
        var cones = new MeshMaker();
        foreach (var (lamp, foot, radius) in new[] { (new Vector3(-2.6f, 5.6f, .4f), new Vector3(-.15f, 0, 0), .95f), (new Vector3(2.6f, 5.6f, .4f), new Vector3(.15f, 0, 0), .95f), (new Vector3(0, 6.2f, 1.6f), new Vector3(0, 0, .1f), 1.15f) })
        {
            const int around = 20;
            int[] last = null;
            // Part runs from the lamp at 0 to the foot at 1. The light fades to nothing at the
            // floor, so the cone has no visible rim there.
            foreach (var (part, alpha) in new[] { (0f, 1f), (.35f, .4f), (.8f, .12f), (1f, 0f) })
            {
                var next = new int[around];
                for (int i = 0; i < around; i++)
                {
                    var out_ = Draw.On(1, i * MathF.Tau / around);
                    // Goes straight from a circle of .06 at the lamp to the wide one at the foot:
                    // at part .35 the first cone is about .37 wide from its axis.
                    next[i] = cones.Corner(Vector3.Lerp(lamp + out_ * .06f, foot + out_ * radius, part), out_, Light(alpha));
                }
                for (int i = 0; last != null && i < around; i++)
                {
                    // Leads the last corner, 19, back to 0 and so closes the cone.
                    int k = (i + 1) % around;
                    cones.Triangle(last[i], next[i], next[k]);
                    cones.Triangle(last[i], next[k], last[k]);
                }
                last = next;
            }
        }
        KaraokeFiles.Save(stage, "cones", cones);

        // Darkness between the singer and what is behind them.
        var shade = new MeshMaker();
        int[] below = null;
        // An upright wall, 22 wide, at z 2.02. It is weakest at the floor, .35, and has its full
        // darkness from 2.5 upwards.
        foreach (var (height, alpha) in new[] { (0f, .35f), (.9f, .8f), (2.5f, 1f), (9.5f, 1f) })
        {
            int[] next = [shade.Corner(new(-11, height, 2.02f), -Vector3.UnitZ, Light(alpha)), shade.Corner(new(11, height, 2.02f), -Vector3.UnitZ, Light(alpha))];
            if (below != null)
            {
                shade.Triangle(below[0], next[0], next[1]);
                shade.Triangle(below[0], next[1], below[1]);
            }
            below = next;
        }
        KaraokeFiles.Save(stage, "shade", shade);

        // A band around the stage; its height is the music's.
        var wave = new MeshMaker();
        const int bars = 96;
        for (int i = 0; i < bars; i++)
        {
            // The first pair of coordinates runs around the band and up it. The second is the
            // middle of the bar for all four corners, .5 / 96 for bar 0, so a whole bar reads one
            // and the same place.
            int Corner(float at, float up) => wave.Corner(Draw.On(1, at / bars * MathF.Tau, up), Draw.On(1, at / bars * MathF.Tau), Vector4.One, new(at / bars, up), new((i + .5f) / bars, 0));
            // A bar fills .14 to .86 of its step, which leaves a gap of .28 to the next.
            int a = Corner(i + .14f, 0), b = Corner(i + .14f, 1), c = Corner(i + .86f, 1), d = Corner(i + .86f, 0);
            wave.Triangle(a, b, c);
            wave.Triangle(a, c, d);
        }
        KaraokeFiles.Save(stage, "wave", wave);
    }
}
