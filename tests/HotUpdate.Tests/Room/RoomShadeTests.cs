/*
 * Builds the shade strips for a few cube layouts and compares their corner points as text, then
 * builds with no cubes to see that the old strips are cleared away.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace HotUpdate.Tests;

/// <summary>The shade of a room on the ground of some weather.</summary>
public class RoomShadeTests : FeatureTest
{
    static WeatherStickProceduralShadow.TileData Tile(float x, float y, float z) => new() { center = new(x, y, z) };

    // The ends go on a little, along their sides.
    public static TheoryData<Vector3[], string[]> Rooms => new()
    {
        { [new(0, 0, 0)], ["2,0,-2.448 2,0,2 -2.448,0,2"] },
        { [new(2, 0, 2), new(6, 0, 2)], ["8,0,-0.672 8,0,4 4,0,4 -0.672,0,4"] },
        { [new(2, 0, 2), new(6, 0.25f, 2)], ["8,0.25,-0.448 8,0.25,4 3.552,0.25,4", "-0.224,0,4 4.224,0,4"] },
    };

    /// <summary>
    /// One cube at 0,0,0 reaches from -2 to 2, so its strip follows the sides x = 2 and z = 2, and
    /// each end runs 0.448 past -2. Cubes of different height get a strip each.
    /// </summary>
    [Theory, MemberData(nameof(Rooms))]
    public void It_hangs_from_the_outer_sides_that_one_sees(Vector3[] cubes, string[] strips)
    {
        var stick = new SceneObject("stick").Add<WeatherStickProceduralShadow>();
        stick.material = new(Shader.Find("Lit"));
        stick.BuildTile([.. cubes.Select(c => Tile(c.X, c.Y, c.Z))]);
        // Three decimals and the invariant culture keep the text equal to the expected one on any
        // machine.
        static string Round(float number) => System.MathF.Round(number, 3).ToString(System.Globalization.CultureInfo.InvariantCulture);
        Assert.Equal(strips, stick.paths.Select(path => string.Join(' ', path.Select(p => $"{Round(p.X)},{Round(p.Y)},{Round(p.Z)}"))));
        stick.BuildTile([]);
        Assert.Equal(0, stick.Transform.GetChild(0).ChildCount);
    }
}
