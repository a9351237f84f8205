/*
 * Writes a coordinate as whole degrees and minutes with a compass letter, taking the sign into the
 * letter; in a pair, longitude comes first.
 */
using System;

/// <summary>Places on the earth in degrees and minutes.</summary>
public static class LonggitudeLatitudeUtil
{
    /// <summary>
    /// Zero counts as north, and likewise as east for a longitude.
    /// </summary>
    public static string FormatLatitude(float latitude) => Format(latitude, latitude >= 0 ? "N" : "S");

    public static string FormatLongitude(float longitude) => Format(longitude, longitude >= 0 ? "E" : "W");

    public static string FormatLongitudeAndLatitude(float longitude, float latitude, string separator = "  ") =>
        FormatLongitude(longitude) + separator + FormatLatitude(latitude);

    public static string FormatLongitudeAndLatitude(double longitude, double latitude, string separator = "  ") =>
        FormatLongitudeAndLatitude((float)longitude, (float)latitude, separator);

    static string Format(float value, string letter)
    {
        float size = Math.Abs(value);
        int degrees = (int)size;
        // Minutes are cut, not rounded, so they stay below 60: -33.75 as a latitude gives 33, then
        // 0.75 * 60 = 45, and S.
        return $"{degrees}°{(int)((size - degrees) * 60)}’ {letter}";
    }
}
