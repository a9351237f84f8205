/*
 * Checks values that the host application supplies over the bridge: network quality, app
 * information and the image address. Each test prepares an answer with Host.On or sends
 * Host.Event, then runs a frame so that the message is handled, and reads the static property. The
 * answer has to be registered before the call that asks for it.
 */
using Engine;
using Xunit;

namespace Boot.Tests.Host;

public class HostFactsTests : HostedTest
{
    public HostFactsTests() => AddBridge();

    [Fact]
    public void Network_quality_follows_the_host()
    {
        Host.On("NetCheckerService/getNetQuality", new { quality = 2, other = 1.5 });
        Assert.False(NetworkStatus.IsWeakNetwork);
        NetworkStatus.Init();
        Frame();
        Assert.True(NetworkStatus.IsWeakNetwork);
        Host.Event("kNetQualityChangeNotification", new { quality = 1 });
        Frame();
        Assert.False(NetworkStatus.IsWeakNetwork);
        // A quality that is not a number is logged once, and the last good value, 1, stays.
        Host.Event("kNetQualityChangeNotification", new { quality = "bad" });
        Frame();
        Assert.Equal(1, NetworkStatus.Quality);
        Assert.Single(Errors);
    }

    [Fact]
    public void App_information_and_the_screens_sleep()
    {
        Host.On("BasicService/getAppInfo", new { status_bar_height = 44.5, is_24_hour_format = true, text_language = "en" });
        BaiscService.Init();
        Frame();
        // The answer has no tab bar height, so that one reads as 0.
        Assert.Equal((44.5f, 0f, true, "en"), (BaiscService.StatusBarHeight, BaiscService.TabBarHeight, BaiscService.Is24HourFormat, BaiscService.BoopLanguage));
        Host.Event("eventShowOffLanguageChange", new { text_language = "th" });
        Frame();
        Assert.Equal("th", BaiscService.BoopLanguage);

        BaiscService.SetSleepTimeout(-1);
        Assert.Equal(-1, Runtime.SleepTimeout);
        // The flag travels inside a params object within params, and the comparison is on raw
        // text, so the order of the fields matters too.
        Assert.Contains("""{"action":"setKeepScreenOn","params":{"params":{"flag":-1}},"options":""}""", (string)Host.Arrived[^1]["body"]);
    }

    [Fact]
    public void The_image_address_comes_from_the_hosts_configuration()
    {
        string builtIn = EnvironmentUrl.cGlobalWebImageUrl;
        EnvironmentUrl.LoadGlobalWebImageUrl();
        Frame();
        // No answer is registered yet, so the built-in address must survive the first load.
        Assert.Equal(builtIn, EnvironmentUrl.cGlobalWebImageUrl);
        Host.On("AppConfig/getDynamicConfig", Json.Parse("""{"global":{"web-image-url":"http://i/"}}"""));
        EnvironmentUrl.LoadGlobalWebImageUrl();
        Frame();
        Assert.Equal("http://i/", EnvironmentUrl.cGlobalWebImageUrl);
    }
}
