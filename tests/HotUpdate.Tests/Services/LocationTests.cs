/*
 * Checks how LocationMgr keeps the position, the place name and the weather up to date, and how
 * time zones and published posts are converted. Creating the manager starts the work: it gets the
 * position from the host and then asks the server for name and weather. Later events move the
 * position, and the count of server requests shows whether a move led to new questions.
 */
using System;
using System.Linq;

namespace HotUpdate.Tests;

public class LocationTests : ServiceTest
{
    /// <summary>
    /// Name and weather both go through this call, so one scripted answer holds the fields of both,
    /// and each round adds two requests.
    /// </summary>
    const string Request = "NAServerReq/request";

    [Fact]
    public void A_change_of_place_asks_for_its_name_and_weather_only_after_a_rest()
    {
        Host.On("LocationService/getLocationDetailInfo", new { SubLocality = "Tiong Bahru", CountryCode = "SG", latitude = 1.5, longitude = 103.5 });
        Host.On(Request, new { osm_name = "Seng Poh Road", weather = "rain", temperature = 28 });
        var places = new LocationMgr();
        // LatLon returns false until the first position has arrived.
        Assert.False(places.LatLon(out _, out _));
        Until(() => places.CurServerLocationInfo != null && places.CurWeatherInfo != null);
        Assert.Equal(("Seng Poh Road", "rain"), (places.CurServerLocationInfo.osm_name, places.CurWeatherInfo.weather));
        Assert.True(places.LatLon(out double latitude, out double longitude));
        Assert.Equal((1.5, 103.5), (latitude, longitude));
        Assert.Equal(2, Sent(Request).Length);

        // A step of 0.001 degrees is about 111 m: the position follows, but nothing is asked
        // again. The later jump to latitude 2 is some 55 km and asks for both, which makes four
        // requests.
        Host.Event("LocationDidChangeNotification", new { latitude = 1.501, longitude = 103.5 });
        Until(() => places.LocationDetail.latitude == 1.501);
        Frame(5);
        Assert.Equal(2, Sent(Request).Length);
        // Another part of town is another matter.
        Host.Event("LocationDidChangeNotification", new { latitude = 2, longitude = 103.5 });
        Until(() => Sent(Request).Length == 4);

        // After Destroy the event with latitude 3 must change nothing, so the latitude stays at 2.
        places.Destroy();
        Host.Event("LocationDidChangeNotification", new { latitude = 3 });
        Frame(5);
        Assert.Equal(2, places.LocationDetail.latitude);
    }

    [Fact]
    public void Name_and_weather_of_a_place_come_after_trouble_but_not_once_nobody_may_know_it()
    {
        Host.On("LocationService/getLocationDetailInfo", new { SubLocality = "Tiong Bahru", CountryCode = "SG", latitude = 1.5, longitude = 103.5 });
        Host.On(Request, _ => new { code = 503, msg = "busy", tips = "", result = (object)null });
        var places = new LocationMgr();
        // The position comes from the host and is known despite the 503s, while name and weather
        // stay null. They arrive later without a new event, so the manager must ask again by
        // itself.
        Frame(300);
        Assert.True(places is { LocationDetail: not null, CurServerLocationInfo: null, CurWeatherInfo: null });
        Host.On(Request, new { osm_name = "Seng Poh Road", weather = "rain", temperature = 28 });
        Until(() => places.CurServerLocationInfo != null && places.CurWeatherInfo != null, 400);

        Host.On(Request, _ => new { code = 503, msg = "busy", tips = "", result = (object)null });
        Host.Event("LocationDidChangeNotification", new { latitude = 2, longitude = 103.5 });
        Frame(30);
        // The order matters here: the move starts requests that fail, permission is withdrawn
        // while they may still be retried, and only then does the server recover. A retry that
        // outlived the withdrawal would fill in name and weather during the 400 frames.
        Host.Event("LocationAuthorizationDidChange", new { locationSwitch = "off" });
        Host.On(Request, new { osm_name = "Seng Poh Road", weather = "rain", temperature = 28 });
        Frame(400);
        Assert.True(places is { CurServerLocationInfo: null, CurWeatherInfo: null });
    }

    /// <summary>
    /// Part hours are cut towards zero, so 5.5 gives "+5" and -3.5 gives "-3". Zero takes a plus
    /// sign.
    /// </summary>
    [Theory]
    [InlineData(5.5, "+5"), InlineData(-3.5, "-3"), InlineData(0, "+0")]
    public void A_zone_is_told_in_whole_hours(double offset, string expected) =>
        Assert.Equal(expected, LocationMgr.Zone(TimeZoneInfo.CreateCustomTimeZone("t", TimeSpan.FromHours(offset), "t", "t")));

    [Fact]
    public void A_published_post_can_stand_on_the_square()
    {
        // The show_data field is JSON inside a string, so ToSquare has to parse it separately to
        // reach final_text.
        var post = Json.Read<SingleShowOffData>("""{"show_off_id":"7","nickname":"Ann","lat":1.5,"show_data":"{\"final_text\":\"hi\"}"}""").ToSquare();
        Assert.Equal(("7", "Ann", 1.5, "hi"), (post.ShowOffId, post.NickName, post.Lat, post.ShowData.final_text));
    }
}
