/*
 * Works out the place text under those on the square. UpdateLocation runs after
 * MergeEchoSquareData has filled _tempSpaceList, pairs each item with the message it came from,
 * and writes CustomizeLocation and its flags into the item. The user's relation to the post
 * decides what may be shown, and the kind of square decides the wording. A broadcast at the end
 * makes open panels read the new texts.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

// Where those on the square of a post spoke, as far as the user may know.
public partial class SquareDataCtr
{
    const double NearbyMetres = 3000;

    /// <summary>Null for whoever doesn't tell.</summary>
    static (double Latitude, double Longitude)? Place(EchoListMsg echo) =>
        !string.IsNullOrEmpty(echo.location_info) && echo.LocalInfo is { } place
        && double.TryParse(place.lat, CultureInfo.InvariantCulture, out double latitude) && double.TryParse(place.lon, CultureInfo.InvariantCulture, out double longitude)
            ? (latitude, longitude) : null;

    /// <summary>Once it is known who is there.</summary>
    public void UpdateLocation(List<EchoListMsg> echoes)
    {
        // In a showoff square places may be shown; in an echo square only the host gets to see
        // those of the others.
        bool isAlike = Shown.echo_type == EchoType.showoff, isShown = isAlike || HostPost == null || DataManager.IsMe(HostPost.userid);
        foreach (var item in _tempSpaceList)
        {
            // Two ids are tried because ItemOf fills ShowOffId from echo_show_off_id in a showoff
            // square, but from echo_id in an echo square.
            var echo = echoes.Find(one => one.user_id == item.UserId && (one.echo_id == item.echo_id || one.echo_show_off_id == item.ShowOffId));
            // Null when the user may not see it, the writer doesn't tell it, no message matches,
            // or the coordinates can't be read.
            item.CustomizeLocation = !isShown || !TellsPlace(item) || echo == null || Place(echo) is not { } at ? null
                : isAlike || echo.echo_type == FirstPost ? GetLocation(item, echo.LocalInfo, at) : GetLocationEchoOther(item, echo.LocalInfo, at);
            item.hasActivityLocation = item.ShowData?.activity_info != null;
        }
        // A visitor's text for the post uses the first message of the list for the distance; the
        // host and showoff squares get none.
        if (Model.squareShowOffInfoOwn is { } post)
            SetLocationOwn(post, isAlike || HostPost == null || DataManager.IsMe(HostPost.userid) ? null : echoes.FirstOrDefault());
        Messenger.Broadcast(MsgType.SquareShowOffShowBubbleLocation);
    }

    static bool TellsPlace(SquareShowOffInfo post) => post.ShowData is { is_show_location: true };

    void SetLocationOwn(SquareShowOffInfo post, EchoListMsg nearest)
    {
        // Clears the text and both flags together, so nothing stays from an earlier update.
        if (!TellsPlace(post))
        {
            (post.CustomizeLocation, post.hasLocation, post.hasActivityLocation) = (null, false, false);
            return;
        }
        string name = GetLocationOwn(post);
        post.hasActivityLocation = name != "" && post.ShowData?.activity_info != null;
        post.hasLocation = true;
        // With a readable place the name is joined with the distance. Otherwise the name stands
        // alone, and an empty one is replaced by a text made from the coordinates, unless both are
        // 0.
        post.CustomizeLocation = nearest != null && Place(nearest) is { } at ? Joined(name, Distance(at))
            : name != "" || post is { Lat: 0, Lon: 0 } ? name : SquareLocationStringHelper.GetLocationStr(post.ShowData, post.Lat, post.Lon);
    }

    /// <summary>What its writer calls the place; empty when they don't.</summary>
    public static string GetLocationOwn(SquareShowOffInfo post) => SquareLocationStringHelper.GetLocationStr(post.ShowData);

    /// <summary>Empty while the phone doesn't know where it is.</summary>
    static string Distance((double Latitude, double Longitude) at) => SquareLocationStringHelper.GetDistanceStr(at.Latitude, at.Longitude, out _);

    /// <summary>
    /// "Park" and "2 km" give "Park · 2 km"; when either is empty the other stands alone, without
    /// the dot.
    /// </summary>
    static string Joined(string place, string distance) => string.IsNullOrEmpty(place) ? distance : distance == "" ? place : $"{place} · {distance}";

    static bool IsSameCity(EchoLocalMsg from) => SquareLocationStringHelper.SameCity(from.geo_locality);

    static bool IsSameCountry(EchoLocalMsg from) => SquareLocationStringHelper.SameCountry(from.country_code);

    /// <summary>The nearer, the more exactly.</summary>
    static string GetLocation(SquareShowOffInfo item, EchoLocalMsg from, (double Latitude, double Longitude) at)
    {
        // Abroad the country is enough, and in another city at home the city. Only the same city,
        // or a missing name, goes on to the distance.
        bool isHome = IsSameCountry(from);
        if (isHome && !IsSameCity(from) && !string.IsNullOrEmpty(from.geo_locality))
            return from.geo_locality;
        if (!isHome && !string.IsNullOrEmpty(from.geo_country))
            return from.geo_country;
        string distance = SquareLocationStringHelper.GetDistanceStr(at.Latitude, at.Longitude, out double metres);
        // Below 3000 metres the writer's own name for the place is used. From 3000 on it is
        // place_name within the same city, and nothing elsewhere.
        string place = metres < NearbyMetres ? GetLocationOwn(item) : isHome && IsSameCity(from) ? item.ShowData?.place_name : "";
        item.hasLocation = !string.IsNullOrEmpty(place);
        return Joined(place, distance);
    }

    static string GetLocationEchoOther(SquareShowOffInfo item, EchoLocalMsg from, (double Latitude, double Longitude) at)
    {
        // Country abroad, street in the same city, city in between.
        string place = !IsSameCountry(from) ? from.geo_country : IsSameCity(from) ? from.geo_thoroughfare : from.geo_locality;
        item.hasLocation = !string.IsNullOrEmpty(place);
        // The distance is added only within the same city, or when there is no name to show.
        return IsSameCountry(from) && IsSameCity(from) || !item.hasLocation ? Joined(place, Distance(at)) : place;
    }
}
