/*
 * Converts between latitude and longitude and flat coordinates around an origin, and measures
 * distances over the globe. SetLocalOrigin fixes the origin and works out how long a degree is
 * there; both conversions then only multiply or divide by these lengths. ARGPSEncoder holds one
 * shared GPSConvert, through which LocationHelper measures in the same plane. Set the origin
 * before converting, as the lengths are 0 until then.
 */
using System;
using System.Numerics;

/// <summary>Places on the globe, and in metres around one of them: x to the east, z to the north.</summary>
public class GPSConvert
{
    const float EarthRadius = 6_371_000;
    const double ToRadians = 0.01745329238474369;

    double _lastLon, _lastLat, _worldScale = 1, metersPerLat, metersPerLon;

    public double LatOrigin => _lastLat;

    public double LonOrigin => _lastLon;

    public void SetLocalOrigin(double lat, double lon, double worldScale)
    {
        (_lastLat, _lastLon, _worldScale) = (lat, lon, worldScale);
        // The lengths depend on latitude and scale, so they must follow each change of the origin.
        FindMetersPerLat();
    }

    public void GetSetLocalOrigin(out double lat, out double lon) => (lat, lon) = (_lastLat, _lastLon);

    /// <summary>How long a degree is there.</summary>
    public void FindMetersPerLat()
    {
        double lat = _lastLat * ToRadians;
        // A cosine series for the length of a degree of latitude. At the equator with scale 1 it
        // gives about 110574.
        metersPerLat = (-559.82f * Math.Cos(2 * lat) + 111132.92f + 1.175f * Math.Cos(4 * lat) + -0.0023f * Math.Cos(6 * lat)) * _worldScale;
        // Degrees of longitude shrink towards the poles: about 111319 at the equator, about 55800
        // at 60 degrees.
        metersPerLon = (111412.84f * Math.Cos(lat) + -93.5f * Math.Cos(3 * lat) + 0.118f * Math.Cos(5 * lat)) * _worldScale;
    }

    /// <summary>
    /// At the equator with scale 1, 0.001 degrees further east gives an x of about 111.3. Height is
    /// always 0, and the plane fits only near the origin, as its lengths hold for that latitude.
    /// </summary>
    public Vector3 ConvertGPStoUCS(double lat, double lon) => new((float)(metersPerLon * (lon - _lastLon)), 0, (float)(metersPerLat * (lat - _lastLat)));

    /// <summary>
    /// The reverse of ConvertGPStoUCS with the same lengths; the position's height is ignored.
    /// </summary>
    public (double Lat, double Lon) ConvertUCStoGPS(Vector3 position) => (_lastLat + position.Z / metersPerLat, _lastLon + position.X / metersPerLon);

    /// <summary>No finer than a float.</summary>
    public void ConvertUCStoGPS(Vector3 position, out double lat, out double lon)
    {
        var place = ConvertUCStoGPS(position);
        (lat, lon) = ((float)place.Lat, (float)place.Lon);
    }

    /// <summary>In metres.</summary>
    public static double CalculateDistance(double lat1, double long1, double lat2, double long2)
    {
        float fromLat = Radians(lat1), toLat = Radians(lat2);
        float across = MathF.Sin((toLat - fromLat) * 0.5f), along = MathF.Sin((Radians(long2) - Radians(long1)) * 0.5f);
        // The haversine formula: a runs from 0 for the same place to 1 for opposite ones, and
        // Atan2 below turns it into half the angle between them. Origin and scale play no part.
        float a = across * across + MathF.Cos(fromLat) * MathF.Cos(toLat) * along * along;
        return EarthRadius * 2 * MathF.Atan2(MathF.Sqrt(a), MathF.Sqrt(1 - a));
    }

    static float Radians(double degrees) => (float)degrees * MathF.PI / 180;
}

/// <summary>The one origin that all share. Latitude comes first.</summary>
public static class ARGPSEncoder
{
    /// <summary>
    /// Replaced as a whole on a test reset, so callers should go through this class and not hold on
    /// to it.
    /// </summary>
    static GPSConvert _singleton = new();

    static ARGPSEncoder() => TestReset.Register(static () => _singleton = new());

    /// <summary>
    /// X is the latitude and Y the longitude, as in the other Vector2 places here.
    /// </summary>
    public static void SetLocalOrigin(Vector2 localOrigin, float worldScale) => _singleton.SetLocalOrigin(localOrigin.X, localOrigin.Y, worldScale);

    public static Vector2 GetLocalOrigin() => new((float)_singleton.LatOrigin, (float)_singleton.LonOrigin);

    public static Vector3 GPSToUCS(Vector2 gps) => GPSToUCS(gps.X, gps.Y);

    public static Vector3 GPSToUCS(double latitude, double longitude) => _singleton.ConvertGPStoUCS(latitude, longitude);

    public static Vector2 USCToGPS(Vector3 position)
    {
        var (lat, lon) = _singleton.ConvertUCStoGPS(position);
        return new((float)lat, (float)lon);
    }

    public static double CalculateDistance(float lat1, float long1, float lat2, float long2) => GPSConvert.CalculateDistance(lat1, long1, lat2, long2);
}

/// <summary>
/// Distances here carry the origin's world scale: with a scale of 2 they come out twice as long,
/// unlike those of GPSConvert.CalculateDistance.
/// </summary>
public static class LocationHelper
{
    /// <summary>Straight, on the plane around the shared origin.</summary>
    public static float CalculateDistanceInAR(Vector2 point1, Vector2 point2) => Vector3.Distance(ARGPSEncoder.GPSToUCS(point1), ARGPSEncoder.GPSToUCS(point2));

    public static float CalculateDistanceInAR(float lat1, float lon1, float lat2, float lon2) => CalculateDistanceInAR(new(lat1, lon1), new Vector2(lat2, lon2));

    /// <summary>Milliseconds of the local clock since 1970.</summary>
    public static long GetTimeStamp() => (long)Math.Round((Time.Clock.GetLocalNow().DateTime - DateTime.UnixEpoch).TotalMilliseconds);
}
