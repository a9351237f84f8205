/*
 * Turns the coordinates and place names of posts into the texts shown for them. DistanceTo
 * measures from the phone's present place, and the distance methods choose metres or kilometres
 * from that and fill the number into a localized text. With no present place the distance is
 * infinite, which these methods turn into an empty text. GetEchoSquareLocationAndDistanceStr sits
 * on top and decides, by who wrote the post and who owns the echo, how much of the place and
 * distance is told.
 */
using System;
using System.Globalization;
using App.Common.Localization;

/// <summary>Where a post is, and how far that is from here.</summary>
public static class SquareLocationStringHelper
{
    /// <summary>
    /// In metres, like the result of DistanceTo that they are compared with.
    /// </summary>
    const double Nearest = 100, Kilometre = 1000, SameStreet = 3000;
    const string Metres = "global_distance_m_meter", Kilometres = "global_distance_km_kilometer";

    /// <summary>
    /// Asked anew at each use and null while there is no fix, so callers have to check it.
    /// </summary>
    static GpsLocationInfo Here => UnityGpsLocationManager.Instance.GetCurrentGpsLocation();

    /// <summary>What its writer calls the place; empty when they keep it to themselves.</summary>
    public static string GetLocationStr(ShowData show)
    {
        // The pattern fails for null too, so a post without show data is treated like one that
        // hides its place.
        if (show is not { is_show_location: true })
            return "";
        // The writer's own name goes first, then the alias, then the map's name.
        return !string.IsNullOrEmpty(show.custom_location_name) ? show.custom_location_name
            : !string.IsNullOrEmpty(show.custom_location_alias_name) ? show.custom_location_alias_name
            : show.custom_location_osm_name ?? "";
    }

    /// <summary>A place without a name is told in degrees.</summary>
    public static string GetLocationStr(ShowData show, double latitude, double longitude) =>
        GetLocationStr(show) is { Length: > 0 } name || show is not { is_show_location: true }
            ? GetLocationStr(show)
            : LonggitudeLatitudeUtil.FormatLongitudeAndLatitude(longitude, latitude, "  ");

    /// <summary>Empty while the phone doesn't know where it is; the distance is endless then.</summary>
    public static string GetDistanceStr(double latitude, double longitude, out double distance)
    {
        distance = DistanceTo(latitude, longitude);
        if (double.IsInfinity(distance))
            return "";
        // 1260 metres become 1.3 kilometres. The out value stays unrounded in this branch.
        if (distance >= Kilometre)
            return Text(Kilometres, Number(Math.Round(distance / Kilometre, 1), 1));
        // Rounded before the comparison, so 99.6 is told as 100 and 99.4 as "<100". The caller
        // gets the rounded distance as well.
        distance = Math.Round(distance);
        return Text(Metres, distance < Nearest ? "<100" : Number(distance, 0));
    }

    /// <summary>
    /// Both texts have to be numbers with a point as decimal sign; double.Parse throws on null or
    /// on anything that isn't a number.
    /// </summary>
    public static string GetDistanceStr(string latitude, string longitude, out double distance) =>
        GetDistanceStr(double.Parse(latitude, CultureInfo.InvariantCulture), double.Parse(longitude, CultureInfo.InvariantCulture), out distance);

    /// <summary>In fewer words, and never more than 99 kilometres.</summary>
    public static string GetMapSquareDistanceStr(double latitude, double longitude)
    {
        double distance = DistanceTo(latitude, longitude);
        if (double.IsInfinity(distance))
            return "";
        // Anything nearer than 100 metres is told as 100, so 35 and 80 look the same here.
        if (distance < Kilometre)
            return Text(Metres, Number(Math.Max(Nearest, Math.Round(distance)), 0));
        // Rounded before the digits are chosen: 3.24 gives 3.2 with one decimal, while 9.96
        // becomes 10 and is told without any.
        double far = Math.Round(distance / Kilometre, 1);
        return Text(Kilometres, FormatUtil.Instance.GetNumberFormat(far, true, far < 10 ? 1 : 0, 99));
    }

    /// <summary>
    /// An empty code never matches, so two unknown countries don't count as the same one. Without a
    /// present place the answer is false.
    /// </summary>
    public static bool SameCountry(string countryCode) => !string.IsNullOrEmpty(countryCode) && countryCode == Here?.CountryCode;

    public static bool SameCity(string city) => !string.IsNullOrEmpty(city) && city == Here?.Locality;

    /// <summary>For an answer to a post: nearer ones are told more exactly.</summary>
    public static (string Location, string Distance) GetEchoSquareLocationAndDistanceStr(EchoSquareShowOffInfo post, string echoOwnerId)
    {
        var show = post.ShowData;
        if (show is not { is_show_location: true })
            return ("", "");
        bool isToMe = DataManager.IsMe(echoOwnerId), isMine = DataManager.IsMe(post.UserId);
        // The user's own echo to their own post: the place, in degrees if it has no name, and no
        // distance.
        if (isToMe && isMine)
            return (GetLocationStr(show, post.Lat, post.Lon), "");
        // Somebody else's echo. The writer of the post sees the name and the distance; anybody
        // else sees neither.
        if (!isToMe)
            return isMine ? (GetLocationStr(show), GetEchoSquareDistanceStr(post) ?? "") : ("", "");
        if (post.LocationInfo is not { } from)
            return ("", "");
        // From here on the echo is the user's own and the post is another's. In another country
        // just the country is told, and the distance stands in when that has no name. The city
        // below works alike.
        if (!SameCountry(from.CountryCode))
            return string.IsNullOrEmpty(from.GeoCountry) ? ("", GetEchoSquareDistanceStr(post)) : (from.GeoCountry, "");
        if (!SameCity(from.GeoLocality))
            return string.IsNullOrEmpty(from.GeoLocality) ? ("", GetEchoSquareDistanceStr(post)) : (from.GeoLocality, "");
        // Same country and same city, so the distance is always told. At 2400 metres the place
        // itself is named, at 5000 just the wider place_name.
        string text = GetDistanceStr(from.Lat, from.Lon, out double distance);
        return (distance < SameStreet ? GetLocationStr(show) : show.place_name ?? "", text);
    }

    /// <summary>Null for a post that doesn't tell where it comes from.</summary>
    public static string GetEchoSquareDistanceStr(EchoSquareShowOffInfo post) =>
        post?.LocationInfo is { } from ? GetDistanceStr(from.Lat, from.Lon, out _) : null;

    /// <summary>
    /// Infinity rather than 0 for an unknown place, since 0 would read as being right there.
    /// </summary>
    static double DistanceTo(double latitude, double longitude) => Here is { } here
        ? GPSConvert.CalculateDistance(here.latitude, here.longitude, latitude, longitude)
        : double.PositiveInfinity;

    static string Number(double value, int digits) => FormatUtil.Instance.GetNumberFormat(value, true, digits);

    static string Text(string key, string number) => TextUtility.FormatNativeString(LanguageManager.Instance.GetStringForKey(key), [number]);
}
