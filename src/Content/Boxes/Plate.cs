/*
 * Makes the mesh of a round board by turning a profile about the vertical axis. Build lists the
 * profile's points from the middle of the upper side over the rounded edge to the middle of the
 * underside, then repeats them around the circle and passes the grid to the MeshMaker. Colour
 * belongs to the points, so painted rings are extra points in the profile.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Content.Modelling;

namespace Content.Boxes;

/// <summary>A round board with soft edges; rings are painted on it, each from one radius to another.</summary>
/// <param name="centre">Of its upper side.</param>
sealed class Plate(Vector3 centre, float radius, float thick, int colour, params (float From, float To, int Colour)[] rings) : IPart
{
    const float Crisp = .0015f;
    const int Bend = 4;

    /// <summary>Corners at the edge, for who stands near.</summary>
    public int Around = 72;

    public void Build(MeshMaker mesh, int level)
    {
        var profile = new List<(float Radius, float Y, int Colour)> { (0, 0, colour) };
        // Rings must be given from the inside outwards, without overlap and within the flat part,
        // since the profile runs outwards. A ring from .193 to .206 adds radii .1915, .193, .206
        // and .2075, so its colour changes within .0015.
        foreach (var (from, to, painted) in rings)
            profile.AddRange([(from - Crisp, 0, colour), (from, 0, painted), (to, 0, painted), (to + Crisp, 0, colour)]);
        // Less than half the thickness, so that the upper and lower curves do not meet.
        float round = MathF.Min(thick * .48f, radius * .2f);
        for (int side = 0; side < 2; side++)
            for (int i = 0; i <= Bend; i++)
            {
                // Side 0 runs from 0 to 90 degrees, from the flat top to the rim; side 1 goes on
                // to 180, down to the underside.
                float angle = (side + (float)i / Bend) * MathF.PI / 2;
                profile.Add((radius - round + MathF.Sin(angle) * round, (side == 0 ? -round : round - thick) + MathF.Cos(angle) * round, colour));
            }
        profile.Add((0, -thick, colour));

        // Levels 0 to 3 give 72, 54, 36 and 18 corners by default.
        int around = Around * (4 - level) / 4;
        var points = new Vector3[around, profile.Count];
        for (int i = 0; i < around; i++)
            for (int j = 0; j < profile.Count; j++)
            {
                float angle = i * MathF.Tau / around;
                points[i, j] = centre + new Vector3(MathF.Cos(angle) * profile[j].Radius, profile[j].Y, MathF.Sin(angle) * profile[j].Radius);
            }
        mesh.Net(points, true, (_, j) => Colour.Of(profile[j].Colour, .3f), true);
    }
}
