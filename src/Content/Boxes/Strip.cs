using System;
using System.Numerics;
using Content.Modelling;
using Engine;

namespace Content.Boxes;

/// <summary>
/// The strip around a box's front. It lies along x, begins at its larger end, and three shapes roll it up one after the other: its first, its
/// middle and its last part.
/// </summary>
static class Strip
{
    public const float Half = .121f;
    const float High = .0135f, Thick = .0022f, Radius = .011f, Wider = .0011f;
    const int Along = 48;

    public static readonly string[] Shapes = ["tear_first", "tear_middle", "tear_last"];

    static readonly float[] fronts = [0, .34f, .68f, 1.06f];

    public static MeshData Make(int colour)
    {
        var maker = new MeshMaker();
        Side(maker, colour, Thick, false);
        Side(maker, Colour.Mix(colour, 0xFFFFFF, .55f), -Thick, true);
        return maker.Finish("teartape", null, null, null);
    }

    static void Side(MeshMaker maker, int colour, float out_, bool turn)
    {
        var points = new Vector3[4, Along + 1];
        for (int i = 0; i < 4; i++)
            for (int j = 0; j <= Along; j++)
                points[i, j] = Place(i, j, 0, out_);
        // A lighter line runs along its middle.
        var corners = maker.Net(points, false, (i, j) => Colour.Of(i is 1 or 2 ? Colour.Mix(colour, 0xFFFFFF, j % 4 < 2 ? .30f : .08f) : colour, .5f), turn);
        for (int shape = 0; shape < Shapes.Length; shape++)
            for (int i = 0; i < 4; i++)
                for (int j = 0; j <= Along; j++)
                    maker.Move(Shapes[shape], corners[i, j], Place(i, j, fronts[shape + 1], out_) - Place(i, j, fronts[shape], out_));
    }

    /// <param name="front">How far it is torn.</param>
    static Vector3 Place(int i, int j, float front, float out_)
    {
        float at = (float)j / Along, y = (i - 1.5f) / 1.5f * High, torn = (front - at) * Half * 2;
        if (torn <= 0)
            return new(Half - at * Half * 2, y, out_);
        // wound up before the part that still holds
        float radius = Radius + Wider * torn / (MathF.Tau * Radius), angle = torn / radius, x = Half - front * Half * 2;
        float lift = front > 1 ? .05f : 0;
        return new(x + MathF.Sin(angle) * (radius - out_), y - lift, radius - MathF.Cos(angle) * (radius - out_) + lift);
    }
}
