/*
 * Taps the button for a new post and counts the pages the host is asked to open, which takes both
 * the permission and a place.
 */
using System.Linq;

namespace HotUpdate.Tests;

public class ShowOffInteractTests : ServiceTest
{
    const string Page = "PageRouterService/openPage";

    void Tap() => ShowOffInteract.Instance.OnShowOffClicked(ShowOffInteract.ShowOffContext.Square4600, "MapSquareScene");

    [Fact]
    public void Two_taps_open_one_new_post()
    {
        Host.On("NaSpeechService/showOffPermission", new { hasPermission = true });
        Host.On("LocationService/getLocationDetailInfo", new { latitude = 1.5 });
        Tap();
        // Comes while the first tap is still waiting for the host; both together, and the third
        // one below, must lead to a single page.
        Tap();
        Until(() => Sent(Page).Length > 0);
        // The phone app hasn't opened it yet.
        Tap();
        Frame(10);
        Assert.Contains("ShowOffScene", Assert.Single(Sent(Page)));
    }

    [Theory]
    [InlineData(false, true), InlineData(true, false)]
    public void Without_permission_or_place_nothing_opens(bool isAllowed, bool hasPlace)
    {
        Host.On("NaSpeechService/showOffPermission", new { hasPermission = isAllowed });
        if (hasPlace)
            Host.On("LocationService/getLocationDetailInfo", new { latitude = 1.5 });
        else
        {
            Expect("Request location timeout");
            Host.On("LocationService/getLocationDetailInfo", _ => null);
        }
        Tap();
        // That nothing opens can be judged only once the location request has given up, so more
        // than 4 seconds have to pass first.
        double begun = Time.UnscaledNow;
        Until(() => Time.UnscaledNow - begun > 4, 2000);
        Assert.Empty(Sent(Page));
    }
}
