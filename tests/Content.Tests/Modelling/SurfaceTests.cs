using System;
using System.Linq;
using System.Numerics;
using Content.Avatar;
using Content.Modelling;
using Xunit;

namespace Content.Tests.Modelling;

public class SurfaceTests
{
    [Fact]
    public void NothingIsLeftBeyondASleevesEnd()
    {
        var surface = Mesher.Mesh(Tailor.Top(.02f, .02f, .06f, .06f, .05f), new(-.46f, 1.0f, -.22f), new(.46f, 1.68f, .22f), .0085f);
        var end = Tailor.SleeveEnd(.78f, .062f);
        surface.Split(end, -1);
        surface.Keep(t => surface.Paint[t] >= 0);
        for (int t = 0; t < surface.Count; t++)
        {
            var middle = (surface.Positions[surface.Triangles[t * 3]] + surface.Positions[surface.Triangles[t * 3 + 1]] + surface.Positions[surface.Triangles[t * 3 + 2]]) / 3;
            Assert.True(end(middle) > -.002f, $"{middle} {end(middle)}");
        }
    }
}
