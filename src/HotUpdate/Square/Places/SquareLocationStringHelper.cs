/*
 * Words the place named in a post and the distance from the user to a point. The distance is
 * worked out on a sphere from the current GPS position, then rounded and put into a localized text
 * in metres or kilometres.
 */
using System;

/// <summary>Where people of the square are, in words.</summary>
public static partial class SquareLocationStringHelper
{
    const float EarthRadius = 6371000;

    /// <summary>Empty when the post doesn't say.</summary>
    public static string GetLocationStr(ShowData showData)
    {
        if (showData is not { is_show_location: true })
            return "";
        // The first name that isn't empty wins, in this order; the last may be null and then
        // becomes empty.
        return !string.IsNullOrEmpty(showData.custom_location_name) ? showData.custom_location_name
            : !string.IsNullOrEmpty(showData.custom_location_alias_name) ? showData.custom_location_alias_name
            : showData.custom_location_osm_name ?? "";
    }

    /// <summary>How far it is from here; empty while nobody knows where here is.</summary>
    public static string GetMapSquareDistanceStr(double latitude, double longitude)
    {
        if (UnityGpsLocationManager.Instance.GetCurrentGpsLocation() is not { } here)
            return "";
        float metres = Metres(here.latitude, here.longitude, latitude, longitude);
        // Whole metres, but at least 100: 37 gives 100, 640.4 gives 640.
        if (metres < 1000)
            return Say("global_distance_m_meter", FormatUtil.Instance.GetNumberFormat(Math.Max(MathF.Round(metres), 100)));
        // 2345 metres become 2.3 and ask for one decimal; 12345 become 12.3 and ask for none.
        double kilometres = Math.Round(metres / 1000, 1);
        return Say("global_distance_km_kilometer", FormatUtil.Instance.GetNumberFormat(kilometres, true, kilometres < 10 ? 1 : 0, 99));
    }

    static string Say(string key, string number) => TextUtility.FormatNativeString(App.Common.Localization.LanguageManager.Instance.GetStringForKey(key), number);

    static float Metres(double latitude1, double longitude1, double latitude2, double longitude2)
    {
        float a = Radians(latitude1), b = Radians(latitude2);
        // The longitudes are subtracted as doubles before the cut to float, which keeps more
        // digits for points close together.
        float up = MathF.Sin((b - a) / 2), across = MathF.Sin(Radians(longitude2 - longitude1) / 2);
        float h = up * up + MathF.Cos(a) * MathF.Cos(b) * across * across;
        // Rounding can lift the root just above 1 for points on opposite sides of the globe, where
        // Asin would give NaN.
        return 2 * EarthRadius * MathF.Asin(MathF.Min(MathF.Sqrt(h), 1));
    }

    static float Radians(double degrees) => (float)degrees * MathF.PI / 180;
}
