/*
 * Plays through the map square as a user meets it: refreshing, moving to other places, choosing
 * one on the phone, posting, focusing on somebody, the guide for new users and a failing server.
 * The constructor opens the square and waits for its first data, so a test starts with one
 * question already asked. Tests act through the current node, the data controller, phone events or
 * broadcasts, and then wait with Answered or Until before they read the model. Server faults are
 * switched on and off within a test, and Dispose leaves the page.
 */
using System.Collections.Generic;
using System.Linq;
using HotUpdate.Application.NAModuleManage;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests.Square;

/// <summary>The map square with the phone app and the server that knows who is around.</summary>
public class SquarePlacesTests : JoinedTest, IClassFixture<HiddenWindow>
{
    /// <summary>
    /// Keeps the inner parameters of the map questions in the order they were asked. The first
    /// belongs to the opening, which is why tests skip it.
    /// </summary>
    readonly List<JToken> asked = [];
    readonly MapSquareModuleEntry page;

    SquareMdu Square => SquareClusterMgr.Instance.GetMainMapSquareMdu();
    SquareDataCtr Data => Square.ControllerGroup.SquareDataCtr;
    SquareModel Model => Square.Model;
    /// <summary>
    /// The cast fails when another kind of node is current, so reading this also checks that the
    /// square is waiting for input.
    /// </summary>
    MapSquareWaitInputNode Node => (MapSquareWaitInputNode)Square.BusinessNodeManager.GetCurrentNode();

    public SquarePlacesTests()
    {
        // Hooked up before the page opens, so that the opening question is counted as well.
        Phone.GuestCalled += (_, _, parameters) =>
        {
            if ((string)(parameters as JObject)?["path"] == "api/proxy/data/map_data_new")
                asked.Add(parameters["parameters"]);
        };
        ResourcesMgr.InstantiateSync(UITypeConst.Folder + "UIManager.prefab");
        new SceneObject("EnvSettingsLoader").Add<EnvSettingsLoader>();
        new SceneObject("features").Add<Features>();
        GameNAMgr.InitByReflection();
        SystemEventManager.Instance.Init();
        bool isKnown = false;
        // Listening starts before the task, so that an immediate answer is not lost.
        Messenger.AddListener(MsgType.RequestMyInfoFinish, () => isKnown = true);
        new GetMyInfoTask().OnStart();
        Until(() => isKnown);
        page = new("MapSquareScene", "{}", "1");
        page.OnEnter();
        page.OnResume();
        Until(() => Model.GetSquareDataDone);
    }

    sealed class Features : Behaviour
    {
        /// <summary>
        /// Lets the module entries and the map world advance with the frames, which the waiting in
        /// the tests depends on.
        /// </summary>
        void Update()
        {
            AppEntry.Update(Time.Delta);
            Game.MapSquareWorld.DoUpdate(Time.Delta);
        }
    }

    /// <summary>
    /// Takes the user id for a post and the unique id otherwise, so a person can be compared across
    /// loads whether they stand there with a post or without.
    /// </summary>
    HashSet<string> People => [.. Model.SquareItemsDataDic.Values.Select(item => item is SquareShowOffInfo post ? post.UserId : item.UniqueId)];

    /// <summary>
    /// Expects the total since the opening, not the increase. The three further frames give a
    /// surplus question time to show up before the count is checked again.
    /// </summary>
    void Answered(int questions)
    {
        Until(() => asked.Count == questions && !Data.LoadSquareDataBusying);
        Frame(3);
        Assert.Equal(questions, asked.Count);
    }

    [Fact]
    public void Refreshing_brings_others_and_edges_bring_other_places_until_the_town_ends()
    {
        Assert.True(Model.PlaceInfo.PresentPlace);
        var first = People;
        Assert.Contains(Me, first);
        // The test moves to the next page itself before it refreshes. The user is the one person
        // on both pages, and keeps slot 0.
        Model.PageNum++;
        Data.ClickBtnRefreshData(Model.PlaceInfo);
        Answered(2);
        Assert.Equal([Me], first.Intersect(People));
        Assert.Equal(0, Model.GetSquareItemByKey(Me).SlotsIndex);

        Node.DirectionalRefreshData(RefreshDirection.Up);
        Answered(3);
        Assert.Equal("hill", Model.PlaceInfo.PlaceId);
        Expect("map_square_toast_no_other_place");
        // Beyond the hill there is no place. The server is still asked, as the count of four
        // shows, but the square stays at the hill, a toast is expected and the phone's map opens.
        Node.DirectionalRefreshData(RefreshDirection.Up);
        Answered(4);
        Assert.Equal("hill", Model.PlaceInfo.PlaceId);
        Until(() => Ui.Pages.Contains("map_page"));
        // All buttons wait for this.
        Assert.True(Model.GetSquareDataDone);
    }

    [Fact]
    public void Each_place_has_a_ground_and_something_to_know_it_by_and_nobody_stands_in_that()
    {
        Look("home", false);
        Node.DirectionalRefreshData(RefreshDirection.Right);
        Answered(2);
        Look("harbour", true);
        Node.DirectionalRefreshData(RefreshDirection.Left);
        Answered(3);
        Look("home", false);

        void Look(string place, bool isBare)
        {
            var (ground, places) = (Square.Root.Transform.Find("MapSquareEnv"), Square.Root.Transform.Find("MapSquareEnv/Places"));
            // Waiting for a single child means that the thing of the last place has to be gone,
            // not just hidden.
            Until(() => places.ChildCount == 1);
            Assert.Equal([place], Enumerable.Range(0, places.ChildCount).Select(places.GetChild).Where(one => one.SceneObject.ActiveSelf).Select(one => one.SceneObject.Name));
            // A bare place puts a ground texture of its own on the floor and has its plants
            // switched off, apart from the lanterns. Elsewhere the floor has no such texture, and
            // missing properties count as none. Going back home shows that both are undone.
            Assert.All(ground.Find("Floor").SceneObject.GetAllInChildren<MeshRenderer>(true), floor => Assert.Equal(isBare, floor.GetProperties()?.GetTexture("_Ground") != null));
            Assert.All(ground.Find("Meadow").SceneObject.GetAllInChildren<MeshRenderer>(true).Where(one => one.Name != "Lanterns"), plants => Assert.Equal(!isBare, plants.Enabled));
            // Keeps the actors in front of what stands behind the last row.
            Assert.All(Square.ControllerGroup.SquarePatrolCtr.AllSquareActors.Values, one => Assert.InRange(one.GetPosition().Z, -100, SquareGroundCtrl.LastRow));
        }
    }

    [Fact]
    public void A_place_from_the_phones_map_becomes_the_square()
    {
        Pass(11);
        Assert.True((bool)Call("UnityHomePageService", "backToHome", new { place_id = "harbour", place_name = "Old Harbour", screen_type = 1, screen_value = "pets" })["result"]);
        Answered(2);
        Assert.Equal(("harbour", "pets"), (Model.PlaceInfo.PlaceId, Model.FilterInfo.screen_value));
        // With a filter set the square consists of posts, and plain users are left out.
        Assert.All(Model.SquareItemsDataDic.Values, item => Assert.IsType<SquareShowOffInfo>(item));

        // The filter is cleared in the model before the button is clicked, so that the new
        // question goes out without it. The place has to survive this: harbour is still current
        // afterwards.
        Model.ResetFilterInfo();
        Node.OnClickCancelFilterBtn();
        Answered(3);
        Assert.Equal("harbour", Model.PlaceInfo.PlaceId);
        Assert.Equal(["pets", ""], asked.Skip(1).Select(question => (string)question["screen_value"] ?? ""));
        Assert.NotEmpty(People);
    }

    [Fact]
    public void Places_can_be_chosen_one_right_after_the_other()
    {
        // Sends the message for a return from the phone's map directly, with the same filter for
        // each place.
        static void Choose(string place) => Messenger.Broadcast<JToken>(MsgType.ReturnToTheSquareFromNA, new JObject { ["place_id"] = place, ["screen_type"] = 1, ["screen_value"] = "pets" });
        Choose("harbour");
        Answered(2);
        Choose("hill");
        Answered(3);
        // Also the same one, while others there are on their way.
        Node.OnClickRefreshBtn();
        Choose("hill");
        // The refresh and the choice made right after it both reach the server, which takes the
        // count from three to five. Choosing the current place during a load is neither dropped
        // nor merged.
        Answered(5);
        Assert.Equal(["harbour", "hill", "hill", "hill"], asked.Skip(1).Select(question => (string)question["place_id"]));
        Assert.True(Model.GetSquareDataDone);
    }

    /// <summary>
    /// Either limit is enough by itself. 240 seconds and 0.001 degrees, some 150 metres, keep the
    /// square. 301 seconds without moving renew it, and so does 0.01 degrees, about one and a half
    /// kilometres, after just a minute.
    /// </summary>
    [Theory]
    [InlineData(240, 0.001, 1)]
    [InlineData(301, 0, 2)]
    [InlineData(60, 0.01, 2)]
    public void Who_comes_back_finds_a_new_square_after_five_minutes_or_a_walk(double seconds, double degrees, int questions)
    {
        Pass(seconds);
        if (degrees > 0)
            Phone.Guest.PostEvent("LocationDidChangeNotification", new JObject { ["latitude"] = 1.2853 + degrees, ["longitude"] = 103.832 + degrees, ["CountryCode"] = "SG" });
        Frame(3);
        // The new location is reported first, because the return to the app is the moment when
        // time and distance are judged. A total of 1 means that nothing was asked again.
        Phone.Guest.PostEvent("TLApplicationDidBecomeActive");
        Frame(3);
        Answered(questions);
    }

    [Fact]
    public void Evening_comes_while_one_looks_around()
    {
        var grounds = Square.Root.GetInChildren<SetOnBoardingFloor>(true).floorObjects.ToList();
        List<int> seen = [];
        for (int hour = 0; hour < 24; hour++)
        {
            Pass(3600);
            Frame();
            // Gives the index of the active floor, or -1 if none is, which the comparison with the
            // current period would then catch. One frame after the hour has passed must be enough
            // for the change.
            seen.Add(grounds.FindIndex(ground => ground.ActiveSelf));
            Assert.Equal(SquareTimePeriodHelper.GetCurrentTimePeriod(), seen[^1]);
        }
        // A whole day is run through, so all three floors turn up whatever the hour at the start.
        Assert.Equal([0, 1, 2], seen.Distinct().Order());
    }

    [Fact]
    public void When_the_server_is_down_one_can_try_again()
    {
        Expect("fault on demand");
        Phone.Server.Faults.Set(new() { ["path"] = "api/proxy/data/map_data_new", ["status"] = 500 });
        Data.FirstRecallSquareData();
        Until(() => Model.GetSquareDataFailure);
        // The fault has to be gone before the second call, which stands for the user trying again.
        Phone.Server.Faults.Set([]);
        Data.FirstRecallSquareData();
        Until(() => !Model.GetSquareDataFailure && !Data.LoadSquareDataBusying);
        Assert.NotEmpty(People);
    }

    [Fact]
    public void A_place_that_was_chosen_in_trouble_is_there_afterwards()
    {
        Expect("fault on demand");
        Phone.Server.Faults.Set(new() { ["path"] = "api/proxy/data/map_data_new", ["status"] = 500 });
        Pass(11);
        Call("UnityHomePageService", "backToHome", new { place_id = "harbour", place_name = "Old Harbour" });
        // The failure is awaited before the fault is lifted, which proves that the chosen place
        // really ran into it.
        Until(() => Model.GetSquareDataFailure, 300);
        Phone.Server.Faults.Set([]);
        // The test asks for nothing here, so the square has to try again by itself, and with the
        // chosen place instead of the earlier one.
        Until(() => Model.GetSquareDataDone, 300);
        Assert.Equal("harbour", Model.PlaceInfo.PlaceId);
    }

    [Fact]
    public void Who_walks_on_in_trouble_gets_to_the_next_place_and_no_further_than_the_town()
    {
        Expect("fault on demand", "map_square_toast_no_other_place");
        // The first round leads from home to the hill. The second starts at the hill, where the
        // town ends, and must stay there after the same failure.
        for (int way = 0; way < 2; way++)
        {
            Phone.Server.Faults.Set(new() { ["path"] = "api/proxy/data/map_data_new", ["status"] = 500 });
            Node.DirectionalRefreshData(RefreshDirection.Up);
            Until(() => Model.GetSquareDataFailure, 300);
            Phone.Server.Faults.Set([]);
            // Both flags are checked, since the failure of this round has to be cleared as well as
            // the data loaded.
            Until(() => !Model.GetSquareDataFailure && Model.GetSquareDataDone, 300);
            Assert.Equal("hill", Model.PlaceInfo.PlaceId);
            Assert.NotEmpty(People);
        }
    }

    [Fact]
    public void What_the_user_says_stands_where_they_stood()
    {
        var post = As(Me, "api/proxy/moments/showoff/publish", new { show_data = new { final_text = "so happy" } })["show_off_list"][0].ToObject<SingleShowOffData>();
        post.IsQuicklyShowOff = true;
        Messenger.Broadcast(MsgType.ShowOffPublishCompleted, post);
        Frame(2);
        // The post takes the place of the plain user instead of standing beside them.
        Assert.Null(Model.GetSquareUserInfoByUid(Me));
        Assert.Equal(post.show_off_id, Model.CheckOwnShowOff());
        Messenger.Broadcast(MsgType.ShowOffDeleteCompleted, post.show_off_id);
        Assert.Equal("", Model.CheckOwnShowOff());
        // Publishing and deleting are handled from the messages alone: the one question is still
        // that of the opening.
        Answered(1);
    }

    [Fact]
    public void A_post_from_beside_somebody_leads_back_to_everybody()
    {
        // Nobody waits for those who are still getting dressed at the end.
        MainThread.Adopt();
        int screens = 0;
        // Counts how often the square page is announced as the current module, to show that the
        // way back happens exactly once.
        Messenger.AddListener<LogicMoudleType>(MsgType.Performance_EnterBusinessModuleChange_Event, kind => screens += kind == LogicMoudleType.square_page ? 1 : 0);
        var others = Model.SquareItemsDataDic.Values.OfType<SquareShowOffInfo>().Where(one => one.UserId != Me).Select(one => one.UserId).ToList();
        Node.MapSquareFocusOnTheAvatar(others[0]);
        Assert.IsType<MapSquareFocusNode>(Square.BusinessNodeManager.GetCurrentNode());
        // The page is paused while the user writes, so the message about the post arrives in the
        // background and the square has to be back among everybody after resuming.
        page.OnPause();
        var post = As(Me, "api/proxy/moments/showoff/publish", new { show_data = new { final_text = "so happy" } })["show_off_list"][0].ToObject<SingleShowOffData>();
        Messenger.Broadcast(MsgType.ShowOffPublishCompleted, post);
        page.OnResume();
        Assert.Equal((post.show_off_id, 1), (Model.CheckOwnShowOff(), screens));
        // Nobody whom the user came for calls them away a second time.
        Messenger.Broadcast(MsgType.MapSquareFocusOnTheAvatar, others[1]);
        // The focus message names somebody who stands there, but the square must stay with its
        // waiting node. Otherwise the cast in Node would fail.
        Assert.NotNull(Node);
    }

    [Fact]
    public void From_near_a_name_is_read_as_it_is_written()
    {
        MainThread.Adopt();
        // Eleven characters, ten of them the tag. If the tag were obeyed, the layout would hold
        // just the x, so comparing lengths tells whether it was taken literally.
        const string written = "<size=500>x";
        var post = Model.SquareItemsDataDic.Values.OfType<SquareShowOffInfo>().First(one => one.UserId != Me);
        (post.NickName, post.TagNames) = (written, [written]);
        // The name and tag are changed in the model before this, because the panel and the label
        // take their text from it.
        Node.MapSquareFocusOnTheAvatar(post.UserId);
        var panel = ((KivoroFramework.SquareFocusPanel)UIManager.Instance.GetUI(UIType.SquareFocusPanel)).viewRef;
        var name = panel.TxtName;
        var tag = Square.Root.GetAllInChildren<Label>(true).First(text => text.Text == written && text != name);
        Assert.Equal((written.Length, written.Length), (name.Layout.Characters.ToArray().Length, tag.Layout.Characters.ToArray().Length));
        // It would look for the phone when that has gone.
        Until(() => panel.HeadPortrait.Sprite != null);
    }

    [Fact]
    public void The_back_key_takes_one_thing_away_at_a_time()
    {
        MainThread.Adopt();
        Node.MapSquareFocusOnTheAvatar(Model.SquareItemsDataDic.Values.OfType<SquareShowOffInfo>().First(one => one.UserId != Me).UserId);
        // Puts a question on top of the focus view, so there are two things to close. The first
        // back removes the question, the second the focus, and the third is reported as not
        // handled.
        KivoroFramework.SquareFocusHead.AskReport(() => { });
        Assert.True(Back());
        Until(() => UIManager.Instance.GetUI(UIType.CommonHandlePanel2) == null);
        Assert.IsType<MapSquareFocusNode>(Square.BusinessNodeManager.GetCurrentNode());
        Assert.True(Back());
        Assert.NotNull(Node);
        Assert.False(Back());

        bool Back() => (bool)Call("systemEventService", "keypressBack", new { })["result"]["handleBack"];
    }

    [Fact]
    public void A_square_that_came_with_its_people_has_others_too()
    {
        MainThread.Adopt();
        page.OnPause();
        // The people come with the opening data, so the square shows exactly this one and does not
        // add the user.
        MapSquareModuleEntry second = new("MapSquareScene", """{"SquareMsg": {"user_infos": [{"userid": "20000001", "index": 0}]}}""", "2");
        second.OnEnter();
        Until(() => Model.GetSquareDataDone);
        Assert.Equal(["20000001"], People);
        Node.OnClickRefreshBtn();
        // The second question is the refresh. Opening with people of its own therefore asked the
        // server nothing.
        Answered(2);
        Assert.True(Model.GetSquareDataDone && People.Count > 1);
        second.OnPause();
        second.OnExit();
    }

    [Fact]
    public void Who_is_new_can_be_shown_a_post_and_finds_the_square_as_it_was()
    {
        MainThread.Adopt();
        List<bool> ended = [];
        Messenger.AddListener<bool>(MsgType.MapSquareUserGuideFinish, ended.Add);
        var steps = new MapSquareWaitInputBusinessNodeManager(Square);
        // The test attaches its own manager for the guide steps to the node, and clears and
        // detaches it at the end.
        Node.SubBusinessNodeManager = steps;
        steps.Start();
        Model.IsNewUser = false;
        steps.Push(SquareBusinessNodeType.MapSquareWaitInputGuideFirstSubNode, null);
        // For somebody who is not new, the first guide step leads straight on to the normal one.
        Assert.IsType<MapSquareWaitInputNormalSubNode>(steps.GetCurrentNode());

        Model.IsNewUser = true;
        int cameras = Camera.All.Count;
        steps.Push(SquareBusinessNodeType.MapSquareWaitInputGuideFirstSubNode, null);
        // The bubble has to be known before the first panel is shown, as the guide is built around
        // that person's post.
        Until(() => Model.BubbleData != null);
        Guide<SquareGuideFirstPanel>(UIType.SquareGuideFirstPanel).viewRef.NextBtn.OnClick.Invoke();
        Until(() => steps.GetCurrentNode() is MapSquareWaitInputGuideSecondSubNode);
        var shown = (MapSquareWaitInputGuideSecondSubNode)steps.GetCurrentNode();
        Assert.Equal(Model.GuideItemUniqueId, shown.GetShowOffInfo().UniqueId);
        Guide<SquareGuideSecondPanel>(UIType.SquareGuideSecondPanel).viewRef.AvatarBtn.OnClick.Invoke();
        Frame(5);
        // The close view of the avatar brings a camera of its own. The count at the end shows that
        // closing the guide removes it again.
        Assert.Equal(cameras + 1, Camera.All.Count);
        var card = Guide<SquareGuideThirdPanel>(UIType.SquareGuideThirdPanel).viewRef;
        Assert.Equal(shown.GetShowOffInfo().NickName, card.TxtName.Text);
        card.NextBtn.OnClick.Invoke();
        Guide<SquareGuideFourthPanel>(UIType.SquareGuideFourthPanel).viewRef.CloseBtn.OnClick.Invoke();
        Frame(2);
        // Listening began before the first push, so the two finish messages cover the skipped
        // guide and the complete one.
        Assert.Equal((cameras, 2, false), (Camera.All.Count, ended.Count, Model.GuideProcessing));
        steps.Clear();
        Node.SubBusinessNodeManager = null;
    }

    T Guide<T>(UIType panel) where T : UIBasePanel
    {
        // Shows the panel, waits until it exists and gives it three frames to fill before its
        // texts are read or its buttons clicked. T has to fit the panel type that is passed.
        UIManager.Instance.ShowBusinessNodeBindUI(panel, Square);
        Until(() => UIManager.Instance.GetUI(panel) != null);
        Frame(3);
        return UIManager.Instance.GetUI<T>(panel);
    }

    public override void Dispose()
    {
        // The constructor has set the page, so it can be left here whatever the test did. Where a
        // test paused it before, it is paused a second time.
        page.OnPause();
        page.OnExit();
        base.Dispose();
    }
}
