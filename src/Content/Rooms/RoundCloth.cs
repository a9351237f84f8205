using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Rooms;

/// <summary>Rings of colour with exact edges, and a soft rim.</summary>
sealed class RoundCloth((float Radius, int Colour)[] rings) : IPart
{
    const float Thick = .03f;

    public void Build(MeshMaker mesh, int level)
    {
        int around = 48 >> level, last = rings.Length;
        var points = new Vector3[around, last * 2 + 2];
        for (int i = 0; i < around; i++)
        {
            var way = new Vector3(MathF.Cos(i * MathF.Tau / around), 0, MathF.Sin(i * MathF.Tau / around));
            for (int j = 0; j < last; j++)
            {
                points[i, j * 2] = way * (j == 0 ? .001f : rings[j - 1].Radius + .002f) + new Vector3(0, Thick, 0);
                points[i, j * 2 + 1] = way * rings[j].Radius + new Vector3(0, Thick, 0);
            }
            points[i, last * 2] = way * (rings[^1].Radius + .018f) + new Vector3(0, Thick * .6f, 0);
            points[i, last * 2 + 1] = way * (rings[^1].Radius + .02f);
        }
        mesh.Net(points, true, (_, j) => Colour.Of(rings[Math.Min(j / 2, last - 1)].Colour, .03f), turn: true);
    }
}
