/*
 * Opens the amusement park page against a simulated phone and server and checks what is shown,
 * what the phone is told and how often the server is asked. The constructor brings up the
 * interface and the game's managers and waits for the user's own data, but opens no page. A test
 * therefore calls Open first, and Dispose leaves that page again. In between, two lists filled by
 * phone callbacks record the neighbour events and the paths of the calls, while the park's own
 * state is read from the model of the shared cluster manager.
 */
using System.Collections.Generic;
using System.Linq;
using Host.Services;
using HotUpdate.Application.NAModuleManage;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests.Square;

/// <summary>A few people from nearby on a page of their own, and what the phone app hears of it.</summary>
public class ParkTests : JoinedTest, IClassFixture<HiddenWindow>
{
    readonly List<JObject> near = [];
    /// <summary>
    /// Holds null for a call whose parameters are no JObject or have no path, so counting has to
    /// compare with a full path.
    /// </summary>
    readonly List<string> asked = [];
    AmusementParkModuleEntry page;

    SquareMdu Park => SquareClusterMgr.Instance.GetAmusementParkMdu();
    SquareModel Model => Park.Model;

    public ParkTests()
    {
        Phone.GuestEvent += (name, body) =>
        {
            if (name == "XEventNearbyAvatarData")
                near.Add((JObject)body);
        };
        Phone.GuestCalled += (_, _, parameters) => asked.Add((string)(parameters as JObject)?["path"]);
        ResourcesMgr.InstantiateSync(UITypeConst.Folder + "UIManager.prefab");
        new SceneObject("EnvSettingsLoader").Add<EnvSettingsLoader>();
        new SceneObject("features").Add<Features>();
        GameNAMgr.InitByReflection();
        SystemEventManager.Instance.Init();
        bool isKnown = false;
        // The listener is in place before the task starts, so an answer that comes at once is not
        // missed.
        Messenger.AddListener(MsgType.RequestMyInfoFinish, () => isKnown = true);
        new GetMyInfoTask().OnStart();
        Until(() => isKnown);
    }

    sealed class Features : Behaviour
    {
        /// <summary>
        /// Drives the module entries and the map world once a frame. Without it the waiting in the
        /// tests would see no progress.
        /// </summary>
        void Update()
        {
            AppEntry.Update(Time.Delta);
            Game.MapSquareWorld.DoUpdate(Time.Delta);
        }
    }

    void Open()
    {
        page = new("AmusementParkScene", "{}", "1");
        page.OnEnter();
        page.OnResume();
    }

    /// <summary>
    /// Counts from the start of the test, the question asked on opening included.
    /// </summary>
    int Questions => asked.Count(path => path == "api/proxy/data/map_data_new");

    [Fact]
    public void Three_of_all_stand_there_and_the_phone_names_one()
    {
        Open();
        Until(() => Model.GetAmusementParkDataDone);
        Frame(2);
        // The square has more than three posts to offer, yet the park takes three items, in slots
        // 0, 1 and 2.
        Assert.Equal([0, 1, 2], Model.SquareItemsDataDic.Values.Select(item => item.SlotsIndex).Order());
        Assert.True(Model.AmusementParkSquareMsg.ShowOffInfos.Count > 3);
        string named = (string)near[^1]["recommend_info"]["userid"];
        Assert.NotEqual(Phone.Account.UserId, named);
        var square = Model.AmusementParkSquareMsg;
        // The phone is told of one neighbour, who may come from those with a post or from those
        // without, but is not the user.
        Assert.Contains(named, square.ShowOffInfos.Select(info => info.UserId).Concat(square.UserInfos.Select(info => info.UserId)));

        Phone.Guest.PostEvent("XEventEnterMapSquare", new JObject { ["needToFocus"] = false });
        Until(() => Ui.Pages.Contains("unityContainerPage"));
    }

    [Fact]
    public void New_clothes_and_a_new_post_are_seen_at_once()
    {
        Open();
        Until(() => Model.GetAmusementParkDataDone);
        Messenger.Broadcast(MsgType.DressUpCompleted);
        // Opening was the first question and the change of clothes makes the second. The busy flag
        // has to be clear too, or the post below would meet a load that is still under way.
        Until(() => Questions == 2 && !Park.ControllerGroup.SquareDataCtr.LoadSquareDataBusying);

        var post = As(Me, "api/proxy/moments/showoff/publish", new { show_data = new { final_text = "so happy" } })["show_off_list"][0].ToObject<SingleShowOffData>();
        Messenger.Broadcast(MsgType.ShowOffPublishCompleted, post);
        // The post is announced while the page is open, and leaving and coming back must keep it.
        // The user then stands among the posts once and no longer among the plain users, without a
        // third question to the server.
        page.OnPause();
        page.OnResume();
        Assert.Equal(post.show_off_id, Model.CheckOwnShowOff());
        Assert.Single(Model.AmusementParkSquareMsg.ShowOffInfos, one => one.UserId == Me);
        Assert.DoesNotContain(Model.AmusementParkSquareMsg.UserInfos, one => one.UserId == Me);
        Assert.Equal(2, Questions);
    }

    /// <summary>A phone that knew its place before has it after a second, another one its country after three.</summary>
    [Theory]
    [InlineData(PhoneLocation.Access.Refused, false, 3)]
    [InlineData(PhoneLocation.Access.SwitchedOff, false, 3)]
    [InlineData(PhoneLocation.Access.Refused, true, 1)]
    public void A_phone_that_keeps_its_place_to_itself_has_neighbours_too(PhoneLocation.Access access, bool wasKnown, int seconds)
    {
        if (wasKnown)
        {
            SquareDiskCacheHelper.SetLastLocationInfo(new() { latitude = 1.2853, longitude = 103.832 });
            SquareDiskCacheHelper.SetLastLocationDetailInfo(new() { CountryCode = "SG" });
        }
        Phone.Location.State = access;
        Open();
        Frame(10);
        // Stops half a second short of the expected wait and then steps past it: with 3 seconds it
        // skips 2.5, finds no question yet, and skips 0.6 more to reach 3.1. The few frames around
        // it have to fit into that half second.
        Time.Skip(seconds - 0.5);
        Frame(5);
        Assert.Equal(0, Questions);
        Time.Skip(0.6);
        Until(() => Model.GetAmusementParkDataDone);
        Assert.False(Model.IsPermissions);
        Assert.NotEmpty(Model.SquareItemsDataDic);
        // A switched off location service is told to the user by a toast, a refusal is not.
        Assert.Equal(access == PhoneLocation.Access.SwitchedOff, Ui.Toasts.Count > 0);

        // Going in asks for the place once more.
        Phone.Guest.PostEvent("XEventEnterMapSquare", new JObject { ["needToFocus"] = false });
        Until(() => Ui.Pages.Contains("unityContainerPage"));
        // The test itself leaves the phone's location state alone after opening, so the permission
        // and the place that is not from the IP address come from going in.
        Assert.True(Model.IsPermissions && Model.AmusementParkPlaceInfo is { IsIp: false });
    }

    [Fact]
    public void The_whole_park_names_one_and_then_all_and_has_its_ways_in()
    {
        Open();
        Until(() => Model.GetAmusementParkDataDone);
        Park.ControllerGroup.SquareDataCtr.GetFloatingActivityData();
        UIManager.Instance.ShowBusinessNodeBindUI(UIType.AmusementParkMainPanel, Park);
        AmusementParkMainPanel panel = null;
        Until(() => (panel = UIManager.Instance.GetUI<AmusementParkMainPanel>(UIType.AmusementParkMainPanel)) != null);
        Frame(10);
        Assert.Equal(Model.AmusementParkSquareMsg.RecommendInfo.NickName, panel.viewRef.TxtNearbyName.Text);
        Until(() => panel.viewRef.TxtFloatingDes.SceneObject.IsActive);
        Assert.True(int.Parse(Model.SquareFloatingActivityMsg.DisplayTexts.Single().Params.Single().Value) > 0);
        Frame(200);
        // The name of one neighbour gives way with time: after these frames the panel for all is
        // active and the one for the first is not.
        Assert.True(panel.viewRef.Nearby.SceneObject.IsActive && !panel.viewRef.FirstNearby.SceneObject.IsActive);

        int before = Ui.Pages.Count;
        panel.viewRef.BtnFloatingEntr.OnClick.Invoke();
        panel.viewRef.BtnSquareEntr.OnClick.Invoke();
        Frame(5);
        // Two different ways in are clicked directly after each other, and together they may add
        // just one page.
        Assert.Equal(before + 1, Ui.Pages.Count);
    }

    [Fact]
    public void A_square_that_outlives_the_park_finds_out_where_it_is()
    {
        Open();
        var square = new MapSquareModuleEntry("MapSquareScene", "{}", "2");
        square.OnEnter();
        square.OnResume();
        var around = SquareClusterMgr.Instance.GetMainMapSquareMdu();
        Until(() => around.Model.GetSquareDataDone);
        // The park goes first while the square stays open, so the refresh below has to work
        // without it. Dispose leaves the park a second time after this, which the page has to
        // bear.
        page.OnPause();
        page.OnExit();
        int before = Questions;
        around.ControllerGroup.SquareDataCtr.ClickBtnRefreshData(around.Model.PlaceInfo);
        Until(() => Questions > before);
        square.OnPause();
        square.OnExit();
    }

    public override void Dispose()
    {
        // Needs a page, so a test that does not call Open would fail here with a null reference.
        page.OnPause();
        page.OnExit();
        base.Dispose();
    }
}
