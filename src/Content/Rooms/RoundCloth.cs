/*
 * Builds a flat cloth, round or petalled, as one closed net: points go round by angle and outward
 * through the rings, of which there must be at least one, in order of growing radius.
 */
using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Rooms;

/// <summary>Rings of colour with exact edges, and a soft rim.</summary>
sealed class RoundCloth((float Radius, int Colour)[] rings) : IPart
{
    const float Thick = .03f;

    public int Lobes { get; init; }
    /// <summary>
    /// The share of the radius lost between petals: with Lobes 6 and Deep .2, Reach is 1 at angle 0
    /// and .8 at 30 degrees.
    /// </summary>
    public float Deep { get; init; }

    /// <summary>Petals are round, and meet in narrow corners.</summary>
    float Reach(float angle) => Lobes == 0 ? 1 : 1 - Deep * (1 - MathF.Sqrt(MathF.Abs(MathF.Cos(angle * Lobes / 2))));

    public void Build(MeshMaker mesh, int level)
    {
        int around = Math.Max(48, Lobes * 8) >> level, last = rings.Length;
        var points = new Vector3[around, last * 2 + 2];
        for (int i = 0; i < around; i++)
        {
            float angle = i * MathF.Tau / around;
            var way = new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle)) * Reach(angle);
            for (int j = 0; j < last; j++)
            {
                // Starting .002 beyond the ring before gives each ring two columns of its own
                // colour, so neighbours blend only across that hair.
                points[i, j * 2] = way * (j == 0 ? .001f : rings[j - 1].Radius + .002f) + new Vector3(0, Thick, 0);
                points[i, j * 2 + 1] = way * rings[j].Radius + new Vector3(0, Thick, 0);
            }
            points[i, last * 2] = way * (rings[^1].Radius + .018f) + new Vector3(0, Thick * .6f, 0);
            points[i, last * 2 + 1] = way * (rings[^1].Radius + .02f);
        }
        mesh.Net(points, true, (_, j) => Colour.Of(rings[Math.Min(j / 2, last - 1)].Colour, .03f), turn: true);
    }
}
