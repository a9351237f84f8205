/*
 * Draws two small animals with the brush, each in one outer In that places the whole of it, so the
 * parts are given around the animal's own middle. The butterfly goes where the caller says; the
 * ladybird's place is fixed here.
 */
using System;
using System.Numerics;

namespace Content.Garden;

/// <summary>Who comes to the two ends of a garden in bloom.</summary>
static class Visitor
{
    public static void Butterfly(Brush brush, Vector3 at) => brush.In(Matrix4x4.CreateRotationX(-.5f) * Matrix4x4.CreateRotationY(.6f)
        * Matrix4x4.CreateTranslation(at), () =>
    {
        brush.Ball(default, new(.011f, .011f, .045f), 0x4A3038, 0x6B5870, 6, 4);
        foreach (int side in new[] { -1, 1 })
        {
            // With side in each angle, one pair of wings mirrors the other. The inner turns swing
            // the two wings 60 and 120 degrees sideways, and this outer one then lifts both
            // together.
            brush.In(Matrix4x4.CreateRotationZ(side * .65f), () =>
            {
                brush.In(Matrix4x4.CreateRotationY(side * 1.05f), () => brush.Draw(new(.12f, .05f) { Cup = .1f, Thick = .005f,
                    Root = 0xFFC94D, Tip = 0x7DB4EA, Steps = 4 }));
                brush.In(Matrix4x4.CreateRotationY(side * 2.1f), () => brush.Draw(new(.085f, .038f) { Cup = .1f, Thick = .005f,
                    Root = 0xFFC94D, Tip = 0xB79CE8, Steps = 4 }));
            });
            brush.Stalk(0x4A3038, 0x4A3038, new(side * .004f, 0, .04f, .003f), new(side * .014f, .015f, .07f, .003f),
                new(side * .026f, .02f, .085f, .005f));
        }
    });

    /// <summary>On the pot's rim.</summary>
    public static void Ladybird(Brush brush) => brush.In(Matrix4x4.CreateRotationX(.35f) * Matrix4x4.CreateTranslation(0, .045f, .29f)
        * Matrix4x4.CreateRotationY(.85f), () =>
    {
        // The move out to .29 stands before the last turn, so that turn carries the ladybird
        // around the pot's axis and keeps its distance.
        brush.Ball(default, new(.042f, .034f, .048f), 0xE5484D, 0xF2605A, 10, 6, .6f);
        brush.Ball(new(0, .002f, .042f), new(.024f, .02f, .018f), 0x4A3038, 0x4A3038, 7, 4, .6f);
        foreach (var (x, z) in new[] { (-.02f, .012f), (.021f, .008f), (-.016f, -.022f), (.018f, -.024f) })
            brush.Ball(new(x, .026f, z), new(.009f, .005f, .009f), 0x4A3038, 0x4A3038, 5, 3, .4f);
    });
}
