/*
 * Checks the path from a distance-like field to a triangle surface: meshing, splitting along a
 * second field, dropping triangles and simplifying. Most tests use one shape, a torus with a
 * sphere blended into it, and compare the resulting triangles with the field they came from. The
 * last one cuts a real garment at its sleeve.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Content.Avatar;
using Content.Modelling;
using Xunit;

namespace Content.Tests.Modelling;

public class SurfaceTests
{
    /// <summary>
    /// The sphere reaches to x = .28, which the meshing box of .35 each way still encloses, so the
    /// surface is not cut open at the border.
    /// </summary>
    static readonly Field ring = Fields.Blend(.05f, Fields.Torus(default, Vector3.UnitY, .2f, .05f), Fields.Sphere(new(.2f, 0, 0), .08f));

    /// <summary>
    /// Each test gets a surface of its own, since Split changes the one it is called on.
    /// </summary>
    static Surface Ring() => Mesher.Mesh(ring, new(-.35f), new(.35f), .01f);

    [Fact]
    public void SimplifiedSurfaceStaysClosedAndInPlace()
    {
        var small = Simplifier.Reduce(Ring(), 600);
        Assert.InRange(small.Count, 500, 600);
        Assert.Equal(0, OpenEdges(small));
        Assert.All(small.Positions, p => Assert.InRange(MathF.Abs(ring(p)), 0, .006f));
    }

    [Fact]
    public void TrianglesFaceOutwards()
    {
        var surface = Ring();
        for (int t = 0; t < surface.Triangles.Count; t += 3)
        {
            Vector3 a = surface.Positions[surface.Triangles[t]], b = surface.Positions[surface.Triangles[t + 1]], c = surface.Positions[surface.Triangles[t + 2]];
            // The cross product follows the winding, and the field's normal at the triangle's
            // centre points out. Zero is allowed for triangles without area.
            Assert.True(Vector3.Dot(Vector3.Cross(b - a, c - a), ring.Normal((a + b + c) / 3)) >= 0);
        }
    }

    [Fact]
    public void PaintHasAnExactEdgeThatSimplifyingKeeps()
    {
        var surface = Ring();
        surface.Split(p => p.X, 1);
        var small = Simplifier.Reduce(surface, 700);
        Assert.Equal(0, OpenEdges(small));
        for (int t = 0; t < small.Count; t++)
            for (int k = 0; k < 3; k++)
            {
                float x = small.Positions[small.Triangles[t * 3 + k]].X;
                // Split gives paint 1 to the side where the field, here X, is negative. Corners on
                // the seam may drift by .003 to either side.
                Assert.True(small.Paint[t] == 1 ? x < .003f : x > -.003f);
            }
    }

    [Fact]
    public void NothingIsLeftBeyondASleevesEnd()
    {
        var surface = Mesher.Mesh(Tailor.Top(.02f, .02f, .06f, .06f, .05f), new(-.46f, 1.0f, -.22f), new(.46f, 1.68f, .22f), .0085f);
        var end = Tailor.SleeveEnd(.78f, .062f);
        surface.Split(end, -1);
        // Split has marked what lies beyond the sleeve's end with -1, so keeping paint of 0 and up
        // removes it.
        surface.Keep(t => surface.Paint[t] >= 0);
        for (int t = 0; t < surface.Count; t++)
        {
            var middle = (surface.Positions[surface.Triangles[t * 3]] + surface.Positions[surface.Triangles[t * 3 + 1]] + surface.Positions[surface.Triangles[t * 3 + 2]]) / 3;
            Assert.True(end(middle) > -.004f, $"{middle} {end(middle)}");
        }
    }

    /// <summary>
    /// Counts directed edges without a partner running the other way. In a closed surface
    /// neighbours cross their shared edge in opposite directions, so the count is 0; a lone
    /// triangle 0, 1, 2 gives 3.
    /// </summary>
    static int OpenEdges(Surface surface)
    {
        var edges = new HashSet<(int, int)>();
        for (int t = 0; t < surface.Triangles.Count; t += 3)
            for (int k = 0; k < 3; k++)
                edges.Add((surface.Triangles[t + k], surface.Triangles[t + (k + 1) % 3]));
        int open = 0;
        foreach (var (a, b) in edges)
            if (!edges.Contains((b, a)))
                open++;
        return open;
    }
}
