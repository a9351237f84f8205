/*
 * Builds the karaoke hall as meshes and saves each under its own name. Write is the way in: it
 * fills one mesh with the stage, one with everything behind and around it, one with the bulbs, and
 * for each of two rows of people one for bodies and one for their light sticks. The other methods
 * only add shapes to the mesh they are given, mostly through Draw. The stage's top lies near y = 0
 * and Floor below it; the singer looks along -z, with the sun behind and the people in front.
 */
using System;
using System.Numerics;
using Content.Build;
using Content.Modelling;

namespace Content.Karaoke;

/// <summary>A small hall: a round stage before a sun of wood, curtains all around, bulbs on strings, and people who only come when it gets hot.</summary>
static class Hall
{
    public const float Floor = -.55f;
    const int Honey = 0xCB8A60, Board = 0xB9764E, Cream = 0xF6DDC0, Coral = 0xE8694F, Peach = 0xF7AE80, Sand = 0xFBD7A6, Plum = 0x4A2C50, Velvet = 0xA8435A, VelvetFold = 0x6B2A48, Carpet = 0x5C3050, Bulb = 0xFFE7B0;
    const float SunHeight = .3f, SunDepth = 2.25f, SunRadius = 2.2f;

    static Vector4 Of(int rgb, float shine = .1f) => Colour.Of(rgb, shine);

    public static void Write(Stage stage)
    {
        // From near to far: what is hidden then costs next to nothing. Nobody's shadow reaches the hall behind the stage.
        var (scene, hall) = (new MeshMaker(), new MeshMaker());
        Platform(scene);
        KaraokeFiles.Save(stage, "stage", scene);
        Sun(hall);
        foreach (float side in new[] { -1f, 1f })
        {
            Speaker(hall, new(side * 2.75f, 0, 1.35f));
            Lantern(hall, new(side * 3.7f, 3.5f, 1.6f), .42f, Coral);
            Lantern(hall, new(side * 4.9f, 4.1f, 2.6f), .55f, Sand);
            Lantern(hall, new(side * 6.1f, 3.2f, 3.4f), .4f, Peach);
        }
        Draw.Ring(hall, 48, (0, Floor, Of(Carpet)), (4, Floor, Of(Carpet)), (12, Floor, Of(0x3E2340)));
        Curtain(hall);
        KaraokeFiles.Save(stage, "hall", hall);

        var lights = new MeshMaker();
        // Nineteen bulbs, both ends included, follow the coral arch in Sun: they share its radius
        // of SunRadius + .27, and sit .12 forward so that they stand out of its tube. Change both
        // together.
        for (int i = 0; i <= 18; i++)
        {
            var (up, side) = MathF.SinCos(MathF.PI * i / 18);
            Bulbs(lights, new Vector3(side * (SunRadius + .27f), SunHeight + up * (SunRadius + .27f), SunDepth - .12f), .062f, 10);
        }
        // At 3.42 from the middle, a bulb of radius .045 just touches the platform's side.
        for (int i = 0; i < 40; i++)
            Bulbs(lights, Draw.On(3.42f, i * MathF.Tau / 40, -.16f), .045f);
        // Each string hangs in a parabola with small bows between every fourth bulb. As 14 * 14 is
        // 196, the ends lie 1.6 times sag above the middle: the first string has its lowest bulb
        // at 4.2 and its ends near 6.1.
        foreach (var (height, depth, sag) in new[] { (5.3f, 3.4f, 1.1f), (6.1f, 5, .8f) })
            for (int i = -14; i <= 14; i++)
                Bulbs(lights, new(i * .62f, height - sag + sag * i * i / 196f * 1.6f + .12f * MathF.Abs(MathF.Sin(i * MathF.PI / 4)), depth), .07f);
        KaraokeFiles.Save(stage, "lights", lights);

        for (int group = 0; group < 2; group++)
        {
            var (people, sticks) = (new MeshMaker(), new MeshMaker());
            // A fixed seed gives the same crowd at each build. The numbers are drawn in order, for
            // distance, height and then within Person, so one more draw anywhere changes everybody
            // after it.
            var random = new Random(group + 3);
            for (int i = 0; i < 13; i++)
            {
                // The rows are shifted a quarter of a place either way, so those behind look
                // through the gaps in front. Number 6 stands about straight ahead of the singer.
                float angle = MathF.PI + (i - 6 + (group - .5f) * .5f) * .115f;
                Person(people, sticks, Draw.On(4.05f + .42f * group + .08f * random.NextSingle(), angle, Floor - .1f * group + .05f * random.NextSingle()), angle, random);
            }
            KaraokeFiles.Save(stage, "people" + group, people);
            KaraokeFiles.Save(stage, "sticks" + group, sticks);
        }
    }

    /// <param name="around">Those that a camera comes near to are rounder.</param>
    static void Bulbs(MeshMaker mesh, Vector3 at, float radius, int around = 6) => Draw.Ball(mesh, at, new(radius), Of(Bulb), around, 5);

    /// <summary>In folds, from one side of the hall to the other.</summary>
    static void Curtain(MeshMaker mesh)
    {
        // The 204 steps need 205 columns, as this net isn't closed. It reaches 2.05 radians, some
        // 117 degrees, to each side of +z and leaves the side behind the people open.
        const int folds = 34, perFold = 6;
        const float widest = 2.05f, height = 9.5f;
        float[] heights = [Floor, Floor + .5f, 2, 5, height];
        var points = new Vector3[folds * perFold + 1, heights.Length];
        float Fold(int i) => MathF.Sin(i * MathF.Tau / perFold) + .3f * MathF.Sin(i * 1.7f);
        // Where Fold is high the cloth comes nearer and, below, gets lighter, so form and colour
        // agree. Fold stays within 1.3 either way, which keeps the colour's weight between .006
        // and .994. Folds get flatter towards the top: their factor falls from about 1.18 to .68.
        for (int i = 0; i <= folds * perFold; i++)
            for (int j = 0; j < heights.Length; j++)
                points[i, j] = Draw.On(8.6f - .2f * Fold(i) * (1.15f - .05f * heights[j]), -widest + 2 * widest * i / (folds * perFold), heights[j]);
        mesh.Net(points, false, (i, j) => Of(Colour.Mix(Colour.Mix(VelvetFold, Velvet, .5f + .38f * Fold(i)), Plum, j == heights.Length - 1 ? .75f : j == 3 ? .3f : 0), .05f));
    }

    static void Platform(MeshMaker mesh)
    {
        Draw.Turn(mesh, default, 64, (3.36f, -.32f, Of(Cream)), (3.38f, -.1f, Of(Cream)), (3.4f, -.08f, Of(Coral, .3f)), (3.4f, -.03f, Of(Coral, .3f)), (3.34f, 0, Of(Coral, .3f)), (3.22f, .002f, Of(Coral, .3f)), (3.2f, .002f, Of(Honey, .25f)), (3.05f, 0, Of(Honey, .25f)));
        // Boards, as they lie in a floor.
        const float wide = .42f, radius = 3.06f;
        for (int i = 0; i < 15; i++)
        {
            // Each board leaves .024 of its width as a joint, through which the darker disc below
            // shows. The fifteenth would reach 3.216 and is cut off at the radius.
            float left = -radius + i * wide, right = MathF.Min(left + wide - .024f, radius);
            var colour = Of(i * 7 % 3 == 0 ? Honey : i * 5 % 4 == 1 ? Board : 0xC38257, .25f);
            int[] last = null;
            for (int j = 0; j <= 8; j++)
            {
                float part = j / 4f - 1;
                // Half the circle's depth at this x, so the boards' ends follow the round edge:
                // 3.06 in the middle, 1.19 at x = 2.82. Max guards the outermost edge, where
                // rounding could put a negative number under the root and give NaN.
                int Corner(float x) => mesh.Corner(new(x, .001f, MathF.Sqrt(MathF.Max(radius * radius - x * x, 0)) * part), Vector3.UnitY, colour);
                int[] next = [Corner(left), Corner(right)];
                if (last != null)
                {
                    Draw.Triangle(mesh, last[0], next[0], next[1]);
                    Draw.Triangle(mesh, last[0], next[1], last[1]);
                }
                last = next;
            }
        }
        Draw.Ring(mesh, 48, (0, -.02f, Of(0x8A5638)), (3.1f, -.02f, Of(0x8A5638)));
        // The lower step runs in to 3.3, under the platform's foot at 3.36, so no gap opens
        // between them.
        Draw.Turn(mesh, default, 64, (4.2f, Floor, Of(Plum)), (4.2f, -.36f, Of(Plum)), (4.14f, -.31f, Of(0x6A3C66)), (3.3f, -.3f, Of(0x6A3C66)));
    }

    /// <summary>Rays behind whoever sings.</summary>
    static void Sun(MeshMaker mesh)
    {
        var foot = new Vector3(0, SunHeight, SunDepth);
        const int rays = 15, rings = 5;
        int Corner(float angle, float part, bool isLight)
        {
            var at = foot + new Vector3(MathF.Cos(angle), MathF.Sin(angle), 0) * (part * SunRadius);
            // It glows where somebody's head is.
            float away = MathF.Min((at - new Vector3(0, 1.35f, SunDepth)).Length() / 2.1f, 1);
            return mesh.Corner(at, -Vector3.UnitZ, Of(Colour.Mix(isLight ? 0xFFE9BE : 0xFFCF98, isLight ? 0xE8895E : 0xC8533F, away)));
        }
        for (int i = 0; i < rays * 2; i++)
            for (int ring = 0; ring < rings; ring++)
            {
                float from = MathF.PI * i / (rays * 2), to = MathF.PI * (i + 1) / (rays * 2), near = ring / (float)rings, far = (ring + 1f) / rings;
                // Two slices of 6 degrees make one ray, and rays take turns, beginning and ending
                // with a light one. Corners aren't shared between slices, so the edge between two
                // rays stays sharp.
                bool isLight = i / 2 % 2 == 0;
                int a = Corner(from, near, isLight), b = Corner(to, far, isLight);
                Draw.Triangle(mesh, a, Corner(from, far, isLight), b);
                Draw.Triangle(mesh, a, b, Corner(to, near, isLight));
            }
        var low = new Vector3(SunRadius + .5f, SunHeight / 2, .16f);
        new Solid(Fields.Box(new(0, SunHeight / 2, SunDepth), low, .04f), Cream, new(-low.X - .1f, -.1f, SunDepth - .3f), new(low.X + .1f, SunHeight + .1f, SunDepth + .3f)) { Cell = .06f, Budget = [260, 260, 260] }.Build(mesh, 0);
        // Each arch overlaps the next by .02: they cover 2.14 to 2.34, 2.32 to 2.62 and 2.6 to
        // 2.8. The first also hides the rays' ends at 2.2.
        Draw.Arch(mesh, foot, SunRadius + .04f, .1f, Of(Cream, .3f));
        Draw.Arch(mesh, foot, SunRadius + .27f, .15f, Of(Coral, .3f));
        Draw.Arch(mesh, foot, SunRadius + .5f, .1f, Of(Cream, .3f));
    }

    static void Speaker(MeshMaker mesh, Vector3 foot)
    {
        var (middle, half) = (foot + new Vector3(0, .62f, 0), new Vector3(.34f, .62f, .3f));
        float face = middle.Z - half.Z;
        // Negative within the disc. Points more than .05 behind the front count as outside, so the
        // paint doesn't go through to the back. Heights are counted from y = 0, where Write puts
        // the foot.
        Field Disc(float y, float radius) => p => p.Z > face + .05f ? 1 : new Vector2(p.X - middle.X, p.Y - y).Length() - radius;
        // Discs are painted from the largest to the smallest, as a later one has to lie on top of
        // those before it.
        new Solid(Fields.Box(middle, half, .09f), Plum, middle - half - new Vector3(.05f), middle + half + new Vector3(.05f)) { Cell = .035f, Budget = [900, 900, 900], Shine = .3f }
            .Paint(Cream, Disc(.42f, .23f)).Paint(Coral, Disc(.42f, .17f)).Paint(Plum, Disc(.42f, .06f))
            .Paint(Cream, Disc(.94f, .15f)).Paint(Peach, Disc(.94f, .1f)).Paint(Plum, Disc(.94f, .035f)).Build(mesh, 0);
    }

    static void Lantern(MeshMaker mesh, Vector3 at, float size, int colour)
    {
        const int rings = 12;
        var outline = new (float, float, Vector4)[rings + 1];
        for (int j = 0; j <= rings; j++)
        {
            // Leaves out a tenth of the half circle at either end, so the lantern stays open above
            // and below. Odd rings are drawn in a little and darkened, which makes the ribs.
            var (sin, cos) = MathF.SinCos(MathF.PI * (.1f + .8f * j / rings));
            outline[j] = (size * (sin - (j % 2 == 1 ? .03f : 0)), -cos * size * .82f, Of(j % 2 == 1 ? Colour.Mix(colour, 0xC06A50, .25f) : colour));
        }
        Draw.Turn(mesh, at, 20, outline);
        // The cord starts at .7 of size, inside the lantern, whose upper edge is at about .78.
        Draw.Turn(mesh, at, 6, (.012f, size * .7f, Of(Plum)), (.012f, 6, Of(Plum)));
    }

    /// <summary>Seen from behind, small, with a light in one hand.</summary>
    static void Person(MeshMaker people, MeshMaker sticks, Vector3 foot, float angle, Random random)
    {
        var colour = Of(new[] { 0x3E2646, 0x4A2E50, 0x382240 }[random.Next(3)]);
        // Points along the row, at right angles to the line from the stage; the random sign picks
        // the hand that holds the light.
        var side = new Vector3(MathF.Cos(angle), 0, -MathF.Sin(angle)) * (random.Next(2) * 2 - 1);
        Draw.Ball(people, foot + new Vector3(0, .36f, 0), new(.115f, .12f, .115f), colour, 14, 9);
        Draw.Ball(people, foot + new Vector3(0, .1f, 0), new(.13f, .19f, .13f), colour, 12, 7);
        var (shoulder, hand) = (foot + side * .1f + new Vector3(0, .2f, 0), foot + side * (.17f + .05f * random.NextSingle()) + new Vector3(0, .55f, 0));
        Draw.Rod(people, shoulder, hand, .034f, .027f, colour);
        Draw.Ball(people, hand, new(.036f), colour, 8, 5);
        // Carries on the line of the arm for half its length. It goes into a mesh of its own, so
        // that sticks and bodies can be handled apart.
        Draw.Rod(sticks, hand, hand + (hand - shoulder) * .5f, .013f, .013f, Vector4.One);
    }
}
