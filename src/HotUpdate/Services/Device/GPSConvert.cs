using System;

/// <summary>Places on the globe.</summary>
public static class GPSConvert
{
    const float EarthRadius = 6_371_000;

    /// <summary>In metres.</summary>
    public static double CalculateDistance(double lat1, double long1, double lat2, double long2)
    {
        float fromLat = Radians(lat1), toLat = Radians(lat2);
        float across = MathF.Sin((toLat - fromLat) * 0.5f), along = MathF.Sin((Radians(long2) - Radians(long1)) * 0.5f);
        float a = across * across + MathF.Cos(fromLat) * MathF.Cos(toLat) * along * along;
        return EarthRadius * 2 * MathF.Atan2(MathF.Sqrt(a), MathF.Sqrt(1 - a));
    }

    static float Radians(double degrees) => (float)degrees * MathF.PI / 180;
}
