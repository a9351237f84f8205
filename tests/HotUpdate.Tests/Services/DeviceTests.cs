/*
 * Tests the look-up of a place and the asking for permissions against a fake host. Each test sets
 * the host's replies, calls the helper, runs until a callback has filled told, and then compares
 * the outcome with the requests that were sent.
 */
using System.Linq;
using Boot.Tests;

namespace HotUpdate.Tests;

public class DeviceTests : ServiceTest
{
    /// <summary>
    /// Zero coordinates without a country send an empty object. With an empty country the
    /// coordinates go out, but countyCode is left out.
    /// </summary>
    [Theory]
    [InlineData(0, 0, null, "{}")]
    [InlineData(0, 0, "", """{"latitude":0.0,"longitude":0.0}""")]
    [InlineData(1.5, 2, "TH", """{"latitude":1.5,"longitude":2.0,"countyCode":"TH"}""")]
    public void A_place_is_asked_for_by_what_is_known(double lat, double lon, string country, string sent)
    {
        Host.On("LocationService/getLocationDetailInfo", new { locality = "Bangkok" });
        string told = null;
        MapHelper.GetLocationDetailInfoFromNative(lat, lon, country, (success, info) => told = $"{success} {info?.Locality}");
        Until(() => told != null);
        Assert.Equal(("True Bangkok", sent), (told, Sent("LocationService/getLocationDetailInfo").Single()));
        Host.On("LocationService/getLocationDetailInfo", "no record");
        told = null;
        MapHelper.GetLocationDetailInfoFromNative(lat, lon, country, (success, info) => told = $"{success} {info?.Locality}");
        // A result that is text and not a record gives false and no info, hence the blank with
        // nothing after it.
        Until(() => told == "False ");
    }

    /// <summary>
    /// As the rows show, 3 counts as refused, and 1 and 2 count as given.
    /// </summary>
    [Theory]
    [InlineData(3, 1, "failed", "0")]
    [InlineData(2, 1, "granted", "1")]
    [InlineData(1, 3, "failed", "1")]
    public void The_camera_is_asked_for_only_after_the_place(int place, int camera, string outcome, string tracked)
    {
        MainThread.Adopt();
        Host.On("AuthorizationService/queryAuthorization", _ => FakeHost.Success(new { authorizationStatus = place }));
        Host.On("AuthorizationService/requestAuthorization", p => FakeHost.Success(new { authorizationStatus = (string)p["authType"] == "location" ? place : camera }));
        string told = null;
        AccountPermissionHelper.Instance.CheckLocationAndCameraAuthorization(() => told = "granted", () => told = "failed");
        Until(() => told != null);
        // A refused place ends the matter after one request. Otherwise the camera is asked for
        // too, which makes two, even when it is then refused.
        Assert.Equal((outcome, place == 3 ? 1 : 2), (told, Sent("AuthorizationService/requestAuthorization").Length));
        // The tracked value follows the place alone: it is 1 in the last row, although the camera
        // was refused and the whole failed.
        Assert.Contains($"\"action_id\":\"{tracked}\"", Sent("StaticService/track").Single());
        Assert.True(AccountPermissionHelper.Instance.IsValid(true));
    }
}
