/*
 * Builds a clock tower, a row of gabled houses with a gap for it, and a fountain in front. The
 * clock's plates, marks and hands are set from face, each layer a little nearer to the front than
 * the one below. Fountain works from its own foot point. Strewn fills a separate mesh with small
 * plants that end at z = 7, short of the fountain.
 */
using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Squares.Places;

/// <summary>Clock Town: a clock tower among gabled houses, a fountain and cobbles.</summary>
sealed class OldTown() : Place("oldtown")
{
    static readonly int[] walls = [0xFBE0C4, 0xF6C4B6, 0xD3E6DA, 0xFFE9A8, 0xDCD3F0, 0xCFE2F4], roofs = [0xE07F6E, 0xC96F6A, 0x9C7BB8, 0xD98A5C];

    protected override void Make()
    {
        // House 0 would stand at x = .95, where the tower is. i & 1 is 1 for odd negative numbers
        // too, where i % 2 would give -1 and pull those houses forward.
        for (int i = -16; i <= 16; i++)
            if (i != 0)
                House(i * 1.9f + .95f - MathF.Sign(i) * .12f, 10.6f + .35f * (i & 1), .84f, 1.9f + .3f * ((i + 20) % 3), walls[(i + 18) % walls.Length], roofs[(i + 20) % roofs.Length], false);
        const float x = .95f, z = 9.6f;
        Box(new(x, 1.55f, z), new(.56f, 1.55f, .56f), 0xFBEBDD, .06f);
        Box(new(x, .12f, z), new(.66f, .12f, .66f), 0xD9B9A8, .04f);
        Box(new(x, 2.1f, z), new(.62f, .05f, .62f), 0xE0A48C, .02f);
        Box(new(x, 3.12f, z), new(.68f, .08f, .68f), 0xE0A48C, .03f);
        Spire(new(x, 3.2f, z), .70f, 1.0f, 0x7F8FC8);
        Plant.Ball(At(x, z), new(0, 4.24f, 0), new(.09f), 0xFFC94D, 8, 6);
        var face = new Vector3(x, 2.62f, z - .58f);
        Plate(face, new(.46f), 0xE0A48C, true, 24);
        Shining(() => Plate(face - Vector3.UnitZ * .015f, new(.39f), 0xFFF6DC, true, 24));
        // .5236 is a twelfth of a turn; sine for X and cosine for Y put hour 0 at the top and hour
        // 3 towards +X.
        for (int hour = 0; hour < 12; hour++)
            Box(face + new Vector3(MathF.Sin(hour * .5236f) * .32f, MathF.Cos(hour * .5236f) * .32f, -.03f), new(hour % 3 == 0 ? .028f : .015f), 0x5A4258, 0);
        // Ten past ten, the friendliest time
        foreach (var (angle, half) in new[] { (1.05f, .14f), (-1.05f, .095f) })
            Box(face + new Vector3(MathF.Sin(angle) * half, MathF.Cos(angle) * half, -.035f), new(.022f, half, .01f), 0x5A4258, 0, Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -angle));
        Box(new(x, .5f, z - .57f), new(.22f, .42f, .03f), 0x9C6B58, .05f);
        Fountain(-1.15f, 8.3f);
    }

    void Fountain(float x, float z)
    {
        Plant.Turned(At(x, z), 0xE6D9DC, 22, (.98f, 0), (1.0f, .30f), (.94f, .34f), (.86f, .30f), (.86f, .16f));
        // The water is wider than the inner wall, .88 to .86, so that no slit is left between
        // them.
        Plate(new(x, .24f, z), new(.88f), 0x9FDDEB);
        Plant.Turned(At(x, z), 0xE6D9DC, 14, (.16f, .2f), (.11f, .7f), (.2f, .78f), (.52f, .90f), (.54f, .96f), (.46f, .94f));
        Plate(new(x, .93f, z), new(.48f), 0xB9E8F1);
        Plant.Turned(At(x, z), 0xE6D9DC, 10, (.07f, .9f), (.06f, 1.2f), (.12f, 1.25f), (0, 1.3f));
        // Two rings of seven drops: the first, up to i = 6, is high and narrow; the second is
        // turned by .45, half a step, and falls outside the bowl's edge at .54.
        for (int i = 0; i < 14; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 7 + (i > 6 ? .45f : 0));
            float way = i > 6 ? .64f : .26f, up = i > 6 ? .66f : 1.22f;
            Plant.Ball(At(x, z), new(cos * way, up, sin * way), new(.045f, .075f, .045f), 0xE4F7FB, 6, 4);
        }
    }

    public override Action<MeshMaker> Strewn => mesh =>
    {
        foreach (var (at, turn, size, kind) in MeadowPlan.Scattered(13, 46))
            if (kind % 3 == 0)
                Plant.Flower(new(mesh, at, turn, size * .8f), kind);
            else
                Plant.Tuft(new(mesh, at, turn, size * .6f), kind);
    };
}
