/*
 * Checks map arithmetic by worked numbers: positions around a local origin and back, distances
 * over the globe, and tile keys.
 */
using System.Numerics;

namespace HotUpdate.Tests;

public class GlobeTests
{
    /// <summary>
    /// X follows the longitude and Z the latitude. A scale of 2 doubles both, as 111.3195 becomes
    /// 222.639.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 111.3195f, 110.5743f)]
    [InlineData(0, 2, 222.639f, 221.1485f)]
    // Half-way to the pole the lines of longitude lie half as far apart.
    [InlineData(60, 1, 55.8f, 111.412f)]
    public void A_thousandth_of_a_degree_in_metres(double lat, double scale, float x, float z)
    {
        var globe = new GPSConvert();
        globe.SetLocalOrigin(lat, 0, scale);
        var place = globe.ConvertGPStoUCS(lat + 0.001, 0.001);
        Assert.Equal(new Vector2(x, z), new(place.X, place.Z), (one, other) => Vector2.Distance(one, other) < 0.01f);
        var (backLat, backLon) = globe.ConvertUCStoGPS(place);
        // The way back may differ by 1e-7 degrees, about a centimetre on the ground.
        Assert.Equal((lat + 0.001, 0.001), (backLat, backLon), (one, other) => System.Math.Abs(one.Item1 - other.Item1) < 1e-7 && System.Math.Abs(one.Item2 - other.Item2) < 1e-7);
    }

    [Fact]
    public void A_degree_on_the_equator_is_111_kilometres_long()
    {
        // On a sphere with a radius of 6371 km, a 360th of the circumference is 111,195 m.
        Assert.Equal(111_195, GPSConvert.CalculateDistance(0, 0, 0, 1), 10d);
        Assert.Equal(0, GPSConvert.CalculateDistance(1.3, 103.8, 1.3, 103.8));
    }

    /// <summary>
    /// The key is as long as the zoom: 1 gives "3", 3 gives "300" and 0 gives an empty key.
    /// </summary>
    [Theory]
    [InlineData(1, "3"), InlineData(3, "300"), InlineData(0, "")]
    public void A_tile_of_the_map_has_a_digit_for_each_step_closer(int zoom, string key) => Assert.Equal(key, MapHelper.TileXYToQuadKey(0, 0, zoom));
}
