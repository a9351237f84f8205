/*
 * Builds the pond, its frog and the ferns about it. Make lays out the pond from one centre, x and
 * z, and Frog works from a point of its own in the same way, so either moves as a whole; the ferns
 * stand at fixed points and do not follow. The front is towards smaller z, which is why the parts
 * of the frog's face have negative offsets there.
 */
using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Squares.Places;

/// <summary>Fern Gardens: ferns higher than people around a pond, and the frog whose pond it is.</summary>
sealed class Gardens() : Place("gardens")
{
    protected override void Make()
    {
        const float x = .2f, z = 9.3f;
        // Bank, water and the darker water lie a little above each other, at .015, .025 and .03,
        // or they would flicker through one another.
        Plate(new(x, .015f, z), new(3.1f, 1.5f), 0xD9E8C8, around: 40);
        Plate(new(x, .025f, z), new(2.9f, 1.36f), 0x8FD3D6, around: 40);
        Plate(new(x - .2f, .03f, z + .1f), new(2.2f, .9f), 0x78C4D0, around: 40);
        for (int i = 0; i < 17; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 17);
            Plant.Ball(At(x + cos * 3.0f, z + sin * 1.42f, .8f + .4f * (i % 3)), new(0, .04f, 0), new(.22f, .14f, .17f), i % 2 == 0 ? 0xD6CBD6 : 0xC4B7C6, 8, 5);
        }
        foreach (var (across, deep, size) in new[] { (-1.9f, -.3f, .30f), (-1.3f, .45f, .24f), (1.9f, .2f, .32f), (1.35f, -.55f, .22f), (-.2f, .75f, .26f) })
        {
            Plate(new(x + across, .05f, z + deep), new(size, size * .8f), 0x6FBF83, around: 14);
            if (size > .25f)
                Plant.Ball(At(x + across, z + deep), new(.05f, .1f, 0), new(.09f, .08f, .09f), 0xF7B9C6, 7, 5);
        }
        Frog(x + .35f, z - .15f);
        // Fireflies
        for (int i = 0; i < 26; i++)
            Shining(() => Plant.Ball(At(x + 3.6f * MathF.Sin(i * 2.4f), z + 1.3f * MathF.Cos(i * 1.7f)), new(0, .5f + .11f * (i * 7 % 17), 0), new(.034f), 0xFFF3B0, 6, 4));
        foreach (var (across, deep, size) in new[]
            { (-3.5f, 8.9f, 1.1f), (3.75f, 8.9f, 1.15f), (-1.9f, 11.3f, 1.2f), (1.1f, 11.6f, 1.3f), (2.9f, 11.2f, 1.1f), (-6, 9.4f, 1.2f), (6.2f, 9.8f, 1.3f), (-9, 9, 1.1f), (9.2f, 9.2f, 1.2f), (-12, 9.8f, 1.2f), (12.4f, 9.4f, 1.1f) })
            Fern(across, deep, size);
    }

    void Fern(float x, float z, float size)
    {
        // At 2.4 radians a step, the eleven fronds do not come to lie over each other.
        for (int i = 0; i < 11; i++)
            Frond(new(x, .02f, z), i * 2.4f, size * (.75f + .07f * (i % 4)), size * (1.9f - .09f * i), size * .24f, 0x3F9273, 0x93D3A0);
    }

    void Frog(float x, float z)
    {
        Plate(new(x, .05f, z), new(.85f, .52f), 0x5FB27C, around: 20);
        Vector3 middle = new(x, .45f, z);
        Field Eye(int side) => Fields.Sphere(middle + new Vector3(side * .27f, .42f, -.12f), .17f);
        // The paler colour goes where its field is negative: within the ellipse on the front it is
        // down to -.2, and the 1 added behind z keeps it off the back.
        Soft(Fields.Blend(.08f, Fields.Ellipsoid(middle, new(.55f, .44f, .44f)), Eye(1), Eye(-1),
                Fields.Ellipsoid(middle + new Vector3(.42f, -.32f, -.12f), new(.24f, .12f, .26f)), Fields.Ellipsoid(middle + new Vector3(-.42f, -.32f, -.12f), new(.24f, .12f, .26f))),
            0x7FCB62, middle + new Vector3(0, .1f, 0), new(.75f, .65f, .6f), 800,
            (0xDFF0B4, p => (new Vector2((p.X - x) / .32f, (p.Y - .30f) / .26f).Length() - 1) * .2f + (p.Z > z ? 1 : 0)));
        for (int side = -1; side <= 1; side += 2)
        {
            var eye = middle + new Vector3(side * .27f, .44f, -.235f);
            Plant.Ball(At(eye.X, eye.Z), new(0, eye.Y, 0), new(.105f, .12f, .07f), 0x3B2A3A, 10, 7);
            Plant.Ball(At(eye.X, eye.Z), new(-.03f, eye.Y + .045f, -.055f), new(.035f), 0xFFFFFF, 6, 4);
            Plate(middle + new Vector3(side * .36f, .10f, -.385f), new(.085f, .05f), 0xF5A79A, true, 10);
        }
        // The square of i bends the row into a smile: its ends are .056 higher than the middle and
        // .035 further back, round the face.
        for (int i = -4; i <= 4; i++)
            Box(middle + new Vector3(i * .042f, .09f + .0035f * i * i, -.438f + .0022f * i * i), new(.026f, .014f, .012f), 0x3B2A3A, 0);
    }
}
