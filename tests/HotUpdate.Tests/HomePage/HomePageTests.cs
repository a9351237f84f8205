using System;
using System.Collections.Generic;
using System.Linq;
using System.Runtime.CompilerServices;
using App.Data.Models;
using HotUpdate.Application.NAModuleManage;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests;

/// <summary>Home pages with the server that keeps their posts.</summary>
public class HomePageTests : JoinedTest, IClassFixture<HiddenWindow>
{
    const string Mina = "20000001", Private = "20000041", Blocker = "20000042", Gone = "20000044",
        Recent = "api/proxy/moments/showoff/recent";

    static PersonalHomePageDataModule Data => DataManager.Instance.PersonalHomePageDataModule;
    static PersonalHomePageViewMgr Views => PersonalHomePageViewMgr.Instance;
    static PersonalHomePagePreviewPanel Panel =>
        UIManager.Instance.GetUI<PersonalHomePagePreviewPanel>(UIType.PersonalHomePagePreviewPanel);
    static PersonalHomePageErrorStatePanel Trouble =>
        UIManager.Instance.GetUI<PersonalHomePageErrorStatePanel>(UIType.PersonalHomePageErrorStatePanel);
    static string Shown => Data.PersonalHomePagePlayer?.GetCurrentShowOff()?.ShowOffID;

    readonly List<(string Call, JToken Parameters)> asked = [];

    public HomePageTests()
    {
        Phone.GuestCalled += (service, action, parameters) => asked.Add(($"{service}/{action}", parameters));
        ResourcesMgr.InstantiateSync(UITypeConst.Folder + "UIManager.prefab");
        new SceneObject("EnvSettingsLoader").Add<EnvSettingsLoader>();
        new SceneObject("features").Add<Features>();
        GameNAMgr.InitByReflection();
        GameNAMgr.UnityEngineReady = true;
        Phone.Guest.PostEvent("EventUnityHoldMsgComplete");
        Frame();
        SystemEventManager.Instance.Init();
        bool isKnown = false;
        Messenger.AddListener(MsgType.RequestMyInfoFinish, () => isKnown = true);
        new GetMyInfoTask().OnStart();
        Until(() => isKnown);
    }

    sealed class Features : Behaviour
    {
        void Update()
        {
            AppEntry.Update(Time.Delta);
            Game.HomePageWorld.DoUpdate(Time.Delta);
            ShowOffAudioManager.Instance.OnUpdate(Time.Delta);
        }
    }

    string Tell(string user, string text, int privacy = 0) => (string)As(user, "api/proxy/moments/showoff/publish", new
    {
        privacy_status = privacy, show_data = new { final_text = text },
        action_data = new { new_version = true, resident_actions = new[] { new { asset_id = "post_sway", node_id = "0" } } },
    })["show_off_list"][0]["show_off_id"];

    void Open(string user, bool isFull = false) => Open("PersonalHomePageScene", new { userId = user, cameraFovType = isFull ? 1 : 0 });

    void OpenList(object message) => Open("RecommendDetailScene", message);

    void Open(string scene, object message)
    {
        Page("onCreate", new { SceneName = scene, ContainerId = "page", Params = Json.Write(message) });
        Page("onResume");
    }

    void Page(string action, object parameters = null) =>
        Call("UnitySceneStackService", action, parameters ?? new { ContainerId = "page" });

    void Close() => Page("onFinish", new { ContainerId = "page", PreviousContainerId = "" });

    static void Stand() => Until(() => Data.InitPanelDone);

    static void Swipe(bool up)
    {
        var touch = Views.Independent3DCameraComponent;
        if (up)
            touch.HandleSwipeUpGesture();
        else
            touch.HandleSwipeDownGesture();
    }

    [Fact]
    public void The_page_grows_and_shrinks_with_the_phone_and_comes_back_to_the_same_post()
    {
        var (first, second) = (Tell(Mina, "one"), Tell(Mina, "two"));
        Open(Mina);
        Assert.False((bool)Call("PersonalHomePageService", "ChangePersonalHomePageCameraFov", new { cameraFovType = "1" })["result"]);
        Stand();
        Assert.Equal(second, Shown);
        Swipe(up: true);
        Assert.Equal(second, Shown);

        Call("PersonalHomePageService", "UpdatePersonalHomePageCameraFov", new { cameraFovType = 0.5 });
        Frame(2);
        Assert.Equal((4.57f + 6.04f) / 2, Views.Box.Camera.Transform.Position.Y, 3);
        Assert.True((bool)Call("PersonalHomePageService", "ChangePersonalHomePageCameraFov", new { cameraFovType = "1" })["result"]);
        Frame(30);
        Assert.Equal(6.04f, Views.Box.Camera.Transform.Position.Y, 3);
        Swipe(up: true);
        Assert.Equal(first, Shown);
        Until(() => Views.ViewLoadFinish);

        Panel.viewRef.BackBtn.OnClick.Invoke();
        Until(() => asked.Exists(a => a.Call == "SceneUiUpdateService/Back"));
        Page("onPause");
        Page("onResume");
        Stand();
        Assert.Equal(first, Shown);
        Close();
    }

    [Theory]
    [InlineData(Private, null)]
    [InlineData(Blocker, nameof(APP.PersonalHomePageErrorStatePanelRef.BgImageBlock))]
    [InlineData(Gone, nameof(APP.PersonalHomePageErrorStatePanelRef.BgImageCancelled))]
    public void Who_has_nothing_to_show_stands_there_and_who_may_not_be_seen_has_a_reason(string user, string reason)
    {
        Open(user);
        Until(() => Data.InitPanelDone || Trouble != null);
        if (reason == null)
            Assert.True(Views.IsUnknownStatus && Panel.viewRef.Tipsroot.ActiveSelf);
        else
            Assert.True(Trouble.SceneObject.Transform.FindDeep(reason).SceneObject.ActiveSelf);
        Close();
    }

    [Fact]
    public void A_page_that_failed_can_be_tried_again()
    {
        Allow("http response");
        Tell(Mina, "hello");
        Phone.Server.Faults.Set(JObject.FromObject(new { path = Recent, status = 500 }));
        Open(Mina);
        Until(() => Trouble != null);
        Phone.Server.Faults.Set([]);
        Trouble.viewRef.LoadFailedButton.OnClick.Invoke();
        Stand();
        Frame(30);
        Assert.True(Trouble == null && Views.Views.Count == 1);
        Close();
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    WeakReference[] OpenFor(int frames)
    {
        Open(Mina, isFull: frames % 2 == 0);
        Frame(frames);
        WeakReference[] seen = [new(Panel), new(PersonalHomePageResRetainPlayerMgr.Instance.EtPlayer.etAvatar), new(Views.Box?.SceneRoot),
            new(Data.PersonalHomePagePlayer)];
        Close();
        return seen;
    }

    [Fact]
    public void Whenever_it_is_left_nothing_of_it_comes_later()
    {
        Tell(Mina, "hello");
        var seen = new[] { 0, 1, 2, 4, 7, 11, 16, 25, 40, 80 }.SelectMany(OpenFor).ToList();
        Frame(60);
        Assert.Null(Panel);
        Assert.True(Views.Box == null && Views.Views.Count == 0 && Data.PersonalHomePagePlayer == null);
        Assert.Equal(0, Game.HomePageWorld.Root.Transform.ChildCount);
        Assert.Equal(0, UIManager.Instance.showWaitingCount);
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        Assert.Empty(seen.Where(one => one.IsAlive).Select(one => one.Target.GetType().Name));
    }

    [Fact]
    public void All_of_many_posts_can_be_reached()
    {
        var all = ((JArray)As(Me, "api/proxy/content-core-server/showoff/detail_list",
            new { show_off_id = As(Me, "phone/profile", new { user_id = "20000043" })["first"]["show_off_id"],
            is_first = true })["show_off_list"]);
        OpenList(new { open_type = 2, user_id = "20000043", show_off_id = (string)all[0]["show_off_id"],
            create_time = (string)all[0]["create_time"] });
        Stand();
        var met = new HashSet<string> { Shown };
        for (int i = 0; i < 133; i++)
        {
            string before = Shown;
            Swipe(up: true);
            Until(() => Shown != before && Data.InitPanelDone);
            Assert.True(met.Add(Shown));
        }
        Swipe(up: true);
        Until(() => Ui.Toasts.Count > 0);
        Assert.True(Data.GetShowOffListCount() <= 120);
        Close();
    }

    [Fact]
    public void What_one_does_with_ones_own_posts_is_told_to_the_phone()
    {
        var (old, young) = (Tell(Me, "old"), Tell(Me, "young"));
        var told = new List<string>();
        Phone.GuestEvent += (name, body) => told.Add($"{name} {body?["opera"]} {body?["result"]} {body?["is_feature"]}".Trim());
        OpenList(new { open_type = 2, user_id = Me, show_off_id = young });
        Stand();
        Panel.viewRef.FeatureShowOffBtn.OnClick.Invoke();
        Until(() => told.Contains("FeatureShowOffOperation   True"));
        Assert.True(Panel.viewRef.CancelFeatureShowOffBtn.SceneObject.ActiveSelf);
        Until(() => !Data.IsOperationFeature || Data.GetShowOffListCount() == 2);

        Panel.viewRef.MoreBtnSelf.OnClick.Invoke();
        UIManager.Instance.GetUI<CommonHandlePanel>(UIType.CommonHandlePanel).viewRef.ReportBtn.OnClick.Invoke();
        Until(() => told.Contains("kShowOffListOpera delete 1"));
        Until(() => Shown == old && Data.InitPanelDone);
        Close();
    }

    [Fact]
    public void Leaving_while_the_avatar_answers_a_poke_leaves_nothing_behind()
    {
        Tell(Mina, "hello");
        Open(Mina, isFull: true);
        Stand();
        Views.PauseShowOff();
        Frame(30);
        Views.Independent3DCameraComponent.HandleSceneDoubleClickEvent(Views.OffsetRoot);
        Assert.False(Views.CanReadExcel);
        Close();
        Assert.True(Views.CanReadExcel);
        Open(Mina, isFull: true);
        Stand();
        Views.PauseShowOff();
        Frame(30);
        Views.Independent3DCameraComponent.HandleSceneDoubleClickEvent(Views.OffsetRoot);
        Until(() => Views.CanReadExcel);
        Close();
    }
}
