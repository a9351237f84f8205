/*
 * Checks the wording of distances from one's own place, which is empty as long as no location is
 * known and otherwise rounded differently for the exact text and for the map.
 */
using System;
using Xunit;

namespace HotUpdate.Tests.Square;

public class SquareTextTests : WidgetTest
{
    /// <summary>
    /// One degree of latitude on a sphere of that radius, about 111,195 metres.
    /// </summary>
    const double MetresADegree = 6_371_000 * Math.PI / 180;

    [Fact]
    public void Without_a_place_of_ones_own_nothing_is_far()
    {
        Assert.Equal("", SquareLocationStringHelper.GetDistanceStr(1, 1, out _));
        Assert.Equal("", SquareLocationStringHelper.GetMapSquareDistanceStr(1, 1));
    }

    [Theory]
    [InlineData(50, "<100", "100")]
    [InlineData(300, "300", "300")]
    [InlineData(2500, "2.5", "2.5")]
    [InlineData(12340, "12.3", "12")]
    [InlineData(150000, "150", "99+")]
    public void Distances_are_told_as_people_would(double metres, string exact, string onTheMap)
    {
        ReadTexts();
        Host.On("LocationService/getLocationDetailInfo", new { latitude = 10.0, longitude = 20.0 });
        UnityGpsLocationManager.Instance.Init();
        Until(() => UnityGpsLocationManager.Instance.GetCurrentGpsLocation() != null);
        // Due north on the same longitude, so latitude alone makes the distance: 2500 metres are
        // about 0.0225 degrees.
        double latitude = 10 + metres / MetresADegree;
        Assert.Equal(exact, Number(SquareLocationStringHelper.GetDistanceStr(latitude, 20, out _)));
        Assert.Equal(onTheMap, Number(SquareLocationStringHelper.GetMapSquareDistanceStr(latitude, 20)));
    }

    /// <summary>
    /// Cuts off the unit.
    /// </summary>
    static string Number(string text) => text.Split(' ')[0];
}
