/*
 * Runs the intimate home page against a scripted server, driving its entry through the same enter,
 * resume, visible and invisible calls that a host page makes. The constructor prepares services,
 * content and UI before it creates the entry, and Open then starts the page. Tests change the
 * server's answer or tap, and read the outcome from the square's current node and from the post
 * that its agent shows.
 */
namespace HotUpdate.Tests.Square;

/// <summary>The avatar behind the phone's home page.</summary>
public class HomeAvatarTests : ServiceTest
{
    const string Info = "api/proxy/content-core-server/state/info";

    readonly IntimateHomePageModuleEntry entry;

    public HomeAvatarTests()
    {
        Allow("dressData is null");
        OnServer("matching/api/v1/floating/status", new { });
        MainThread.Adopt();
        TypeNames.Add(typeof(SquareMdu).Assembly);
        Screen.Resize(540, 1170);
        SharePreference.SaveInt("key_performance_device_level", (int)DeviceLevel.High);
        BuiltContent.Open();
        new SceneObject("sky").Add<EnvSettingsLoader>();
        ResourcesMgr.InstantiateSync(UITypeConst.Folder + "UIManager.prefab");
        DataManager.SetMe("me");
        MapSquareService.Instance.Init();
        entry = new("HomePageScene", """{"EnterModel":0,"Space":{"top":0.2,"ground":0.5,"middle":0.5}}""", "home");
    }

    static SquareMdu Home => SquareClusterMgr.Instance.GetSquareMduById(SquareConstant.IntimateSquareModuleFlag + "_0");
    static SquareBusinessNodeType Shown => Home.BusinessNodeManager.GetCurrentNode().NodeType;
    /// <summary>
    /// Null until an agent for the post exists, so it tells whether the state has arrived at all.
    /// </summary>
    static SquareStatePostInfo Acted => Home.ControllerGroup.SquareAgentCtr.GetSquareAgentFirst<SquareStatePostAgent>()?.SquareItemBase as SquareStatePostInfo;

    void Open()
    {
        entry.OnEnter();
        entry.OnResume();
        entry.OnVisible();
    }

    void Tap(int model) => Answer("IntimateHomePageService", "Half2FullScreenAction", new { EnterModel = model });

    /// <summary>
    /// Three ways to a second request: a tap, hiding and showing the page, or, with null, the
    /// page's own retry after trouble with the first.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    [InlineData(null)]
    public void What_failed_at_first_is_asked_for_again(bool? byTap)
    {
        if (byTap == null)
            InTrouble(Info);
        Open();
        Until(() => Requests.Contains(Info));
        // Longer than a blink, after which nobody but the page itself asks again.
        Frame(byTap == null ? 200 : 5);
        Assert.Null(Acted);
        // Only now is there a usable answer, so an avatar from here on proves that the page asked
        // again.
        OnServer(Info, new { userid = "me" });
        if (byTap == true)
            Tap(0);
        else if (byTap == false)
        {
            entry.OnInvisible();
            entry.OnVisible();
        }
        Until(() => Acted != null);
        Assert.Equal(SquareBusinessNodeType.IntimateSquareHomePageNode, Shown);
    }

    [Fact]
    public void Coming_back_from_a_page_of_the_phone_shows_the_home_page_and_what_has_changed()
    {
        OnServer(Info, new { userid = "me", have_state = true, show_off_id = "7", final_text = "Hi" });
        Open();
        Until(() => Acted is { HasState: true });
        Tap(1);
        Assert.Equal(SquareBusinessNodeType.IntimateSquareFocusNode, Shown);
        Frame(60);
        float size = Home.Camera.OrthographicSize;
        // On a narrower screen the camera has to show more for the avatar to fit, so its
        // orthographic size must grow.
        Screen.Resize(300, 1170);
        Host.Event("XEventHomePageSpace", new { top = 0.2, ground = 0.5, middle = 0.5 });
        Until(() => Home.Camera.OrthographicSize > size);
        entry.OnInvisible();
        // The state changes while the page is hidden; coming back has to fetch it anew.
        OnServer(Info, new { userid = "me" });
        entry.OnVisible();
        // The node must change within OnVisible, before the new answer is there.
        Assert.Equal(SquareBusinessNodeType.IntimateSquareHomePageNode, Shown);
        Until(() => Acted is { HasState: false });
        // Focusing has to work even when there is no state left to show.
        Tap(1);
        Assert.Equal(SquareBusinessNodeType.IntimateSquareFocusNode, Shown);
    }
}
