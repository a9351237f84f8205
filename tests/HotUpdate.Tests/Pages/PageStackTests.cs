/*
 * Opens, covers and closes pages as the host would and checks which lifecycle steps the module
 * stack runs, in which order. Small entries registered under made-up names stand for real scenes;
 * Take gives the steps since its last call as one line, to be compared whole. Pages show
 * themselves once HoldComplete has been called and the engine is ready, so most tests begin with
 * Open or Begin and then HoldComplete. Later tests look at what pages share: light, a stage, a
 * panel and the back key.
 */
using System;
using System.Linq;

namespace HotUpdate.Tests;

public class PageStackTests : PageTest
{
    class Plain(string scene, string json, string container) : QuietModuleEntry(scene, json, container);

    /// <summary>
    /// Its steps still appear in what Take returns, though these overrides throw and never call the
    /// base. So a step counts as run even when it fails.
    /// </summary>
    class Failing(string scene, string json, string container) : QuietModuleEntry(scene, json, container)
    {
        public override void OnEnter() => throw new InvalidOperationException("enter");
        public override void OnPause() => throw new InvalidOperationException("pause");
        public override void OnExit() => throw new InvalidOperationException("exit");
    }

    class Foggy(string scene, string json, string container) : QuietModuleEntry(scene, json, container)
    {
        /// <summary>
        /// Writes to whatever environment is current on entering, so the page's own one must be in
        /// place by then.
        /// </summary>
        public override void OnEnter() => RenderEnvironment.Current.Fog = true;
    }

    static NAModuleMgr Manager => NAModuleMgr.Instance;

    /// <summary>
    /// Begin comes first, as it sets up the manager that the names are registered with. Foggy and
    /// Staged are left to the tests that need them.
    /// </summary>
    void Open()
    {
        Begin();
        Manager.RegisterModule("Plain", typeof(Plain));
        Manager.RegisterModule("Failing", typeof(Failing));
    }

    /// <summary>The steps since the last time.</summary>
    string Take()
    {
        // Turns "Plain.OnEnter" into "Plain.Enter" and leaves the creation out. Clearing Arrived
        // makes the next call start afresh; Host.Told keeps its entries, so counts taken from it
        // run over the whole test.
        string steps = string.Join(" ", Steps().Where(s => !s.EndsWith("OnCreate")));
        Host.Arrived.Clear();
        return steps.Replace(".On", ".");
    }

    [Fact]
    public void The_fault_page_opens_and_its_button_leaves()
    {
        Begin();
        HoldComplete();
        Take();
        Page("onPause", NAContainerStack.AppBootContainerId);
        Assert.Equal(1, Page("onCreate", "7", "DefaultFaultScene", parameters: "{}"));
        Page("onResume", "7");
        Assert.Equal("AppBoot.Invisible AppBoot.Pause DefaultFault.Enter DefaultFault.Resume DefaultFault.Visible", Take());
        Assert.Equal(1, Host.Told.Count(t => t == "NSceneLifecycleService/onSceneActived"));

        var panel = Panels.GetUI<DefaultFaultPanel>(UIType.DefaultFaultPanel);
        Assert.True(panel.IsActive());
        var place = panel.viewRef.BtnReturn.Rect.LocalToScreen(default);
        // Press and release need a frame each, or the button would never see the mouse held down.
        Input.FeedMouse(place, true);
        Frame();
        Input.FeedMouse(place, false);
        Frame();
        Assert.Contains("PageRouterService/pop", Host.Told);

        Errors.Clear();
        Page("onCreate", "8", "Nowhere");
        Page("onCreate", "9", "Nowhere");
        // Two attempts with the same unknown scene give a single error, and the page in front
        // stays what it was.
        Assert.Equal(["Nowhere is not registered."], Errors);
        Assert.IsType<DefaultFaultModuleEntry>(Manager.CurrentModule<NABaseModuleEntry>());
    }

    [Fact]
    public void Signing_out_leaves_all_pages()
    {
        Open();
        HoldComplete();
        Page("onCreate", "6", "DefaultFaultScene");
        Page("onCreate", "7", "Plain");
        Page("onResume", "7");
        Take();
        Host.Event("LogoutSuccessNotification", null);
        Frame(4);
        // The covered page was paused long ago and merely exits. The one in front is paused first,
        // and then the empty page at the bottom takes over.
        Assert.Equal("DefaultFault.Exit Plain.Pause Plain.Exit Empty.Resume", Take());
    }

    [Fact]
    public void Pages_opened_too_early_are_caught_up_with_once()
    {
        int Seen() => Host.Told.Count(t => t == "NSceneLifecycleService/onSceneActived");
        Begin();
        // Two things must come together before anything is shown: the host's hold being over and
        // the engine being ready. The test gives the first without the second.
        GameNAMgr.UnityEngineReady = false;
        Page("onCreate", "7", "DefaultFaultScene");
        Page("onResume", "7");
        Assert.Null(Panels.curUI);
        HoldComplete();
        Assert.Null(Panels.curUI);
        Assert.Equal(0, Seen());
        Take();
        GameNAMgr.UnityEngineReady = true;
        // Catches up with the page that was put off. The steps up to here were taken away just
        // before, so the line expected at the end proves that the page isn't entered a second
        // time, not even by another HoldComplete.
        GameNAMgr.Recover();
        Assert.NotNull(Panels.curUI);
        Assert.Equal(1, Seen());
        HoldComplete();
        Assert.Equal("DefaultFault.Visible", Take());
    }

    [Fact]
    public void Closing_a_page_returns_to_the_one_before()
    {
        Expect("___ module stack on finish error: does not close current container");
        Open();
        HoldComplete();
        Page("onCreate", "1", "Plain");
        Page("onCreate", "2", "DefaultFaultScene");
        Take();
        Assert.InRange(Page("onPreResume", "2"), 9, 10);
        // Three requests that don't fit the stack: closing page 1 as if it lay on top of 2,
        // returning to a page that doesn't exist, and returning to the page being closed. None may
        // cause a step, and page 2 must still be known afterwards.
        Assert.InRange(Page("onFinish", "1", previous: "2"), 9, 10);
        Page("onFinish", "2", previous: "gone");
        Page("onFinish", "2", previous: "2");
        Assert.Equal("", Take());
        Assert.True(Manager.Stack.TryGetContainer("2", out _));
        Assert.Equal(1, Page("onFinish", "2", previous: "1"));
        Page("onResume", "1");
        Assert.Equal("DefaultFault.Pause DefaultFault.Exit Plain.Resume Plain.Visible", Take());

        Page("onFinish", "1");
        Assert.Equal("Plain.Pause Plain.Exit Empty.Resume", Take());
        // The empty page is the bottom of the stack and can't be closed, so nothing happens.
        Page("onFinish", "EmptyModuleContainer");
        Assert.Equal("", Take());
    }

    [Fact]
    public void Each_page_keeps_its_own_light()
    {
        Open();
        Manager.RegisterModule("Foggy", typeof(Foggy));
        HoldComplete();
        Page("onCreate", "1", "Foggy");
        Page("onCreate", "2", "Plain");
        // Page 2 starts without the fog of page 1. Once it closes, the fog is back without anyone
        // setting it again.
        Assert.False(RenderEnvironment.Current.Fog);
        Page("onFinish", "2", previous: "1");
        Assert.True(RenderEnvironment.Current.Fog);
    }

    [Fact]
    public void Scenes_within_a_page_come_and_go_and_leave_with_it()
    {
        Open();
        HoldComplete();
        // With no page open there is nothing to push onto, so the host is asked for a page. The
        // null member is left out of the data sent.
        Manager.PushModule("Plain", new { a = 1, b = (string)null });
        Assert.Contains("PageRouterService/openPage", Host.Told);
        Assert.Contains(Host.Arrived, a => ((string)a["body"]).Contains("""
            "sceneData":{"a":1}
            """.Trim()));
        Page("onCreate", "1", "DefaultFaultScene");
        Take();
        Manager.PushModule("PrivateChatScene", "");
        Assert.Equal("", Take());
        Manager.PushModule("Plain", new { a = 1 });
        // Inside an open page the same call stays within the game: the scene below is paused, not
        // left, and no page is asked for.
        Assert.Equal("DefaultFault.Invisible DefaultFault.Pause Plain.Enter Plain.Resume Plain.Visible", Take());
        Manager.ReplaceModule("Plain", null);
        Assert.Equal("Plain.Invisible Plain.Pause Plain.Exit Plain.Enter Plain.Resume Plain.Visible", Take());
        bool told = false;
        Manager.PopModule(() => told = true);
        // The callback has run by the time PopModule returns, with no frame in between.
        Assert.True(told);
        Assert.Equal("Plain.Invisible Plain.Pause Plain.Exit DefaultFault.Resume DefaultFault.Visible", Take());

        Manager.PushModule("Plain", "");
        Take();
        Page("onFinish", "1");
        // Closing the page takes the pushed scene with it. That one is paused and exits first; the
        // one below, already paused, exits after the empty page has resumed.
        Assert.Equal("Plain.Pause Plain.Exit Empty.Resume DefaultFault.Exit", Take());
    }

    [Fact]
    public void A_page_closed_from_behind_leaves_once_and_enters_anew()
    {
        Open();
        HoldComplete();
        Page("onCreate", "1", "Plain");
        Page("onCreate", "2", "DefaultFaultScene");
        Take();
        Page("onFinish", "1");
        // A covered page has had its pause, so closing it costs one step. Doing so again costs
        // none.
        Assert.Equal("Plain.Exit", Take());
        Page("onFinish", "1");
        Assert.Equal("", Take());
        // The host may still resume a page that was closed from behind. It is then entered like a
        // new one, not just resumed.
        Page("onResume", "1");
        Assert.Equal("DefaultFault.Pause Plain.Enter Plain.Resume Plain.Visible", Take());
        // Reuses the id of a page that is still open, but for another scene. The new scene is
        // entered before the old one under that id exits.
        Page("onCreate", "2", "Plain");
        Assert.Equal("Plain.Pause Plain.Enter Plain.Resume DefaultFault.Exit", Take());
    }

    class Stage : SceneWorld
    {
        protected override string ScenePath => "Assets/Stage.prefab";

        public SceneObject Shown => _scenePrefab;
    }

    class Staged(string scene, string json, string container) : SceneModuleEntry(scene, json, container)
    {
        /// <summary>
        /// Shared by all Staged pages, as a real world is by its pages. It must be set before the
        /// first of them opens.
        /// </summary>
        public static Stage Theatre;

        protected override SceneWorld World => Theatre;

        /// <summary>
        /// The container's id as the name lets the test read off whose scene is standing there.
        /// </summary>
        protected override void OnSceneMade(SceneObject scene) => scene.Name = GetContainerId();
    }

    [Fact]
    public void Pages_of_the_same_scene_each_have_their_own_when_they_are_in_front()
    {
        Begin(("Assets/Stage", """{ "name": "Stage" }"""));
        Manager.RegisterModule("Staged", typeof(Staged));
        HoldComplete();
        var root = new SceneObject("theatre");
        var stage = Staged.Theatre = new() { Root = root };
        // "2 of 1" means that the scene made for page 2 is active and the only child of the root;
        // "-" stands for none in sight.
        string Shown() => $"{(stage.Shown is { IsActive: true } scene ? scene.Name : "-")} of {root.Transform.ChildCount}";

        Page("onCreate", "1", "Staged");
        Page("onCreate", "2", "Staged");
        Assert.Equal("2 of 1", Shown());
        Page("onFinish", "2", previous: "1");
        // The stage holds one scene at a time, so page 1 must get one under its own name again
        // when it returns.
        Assert.Equal("1 of 1", Shown());
        Page("onCreate", "3", "DefaultFaultScene");
        // A page of another kind hides the scene without removing it: none in sight, yet still one
        // child.
        Assert.Equal("- of 1", Shown());
        Page("onFinish", "3", previous: "1");
        Assert.Equal("1 of 1", Shown());
        Page("onCreate", "4", "Staged");
        // Page 1 lies behind page 4 here. Its leaving must not take down the scene that now
        // belongs to 4.
        Page("onFinish", "1");
        Assert.Equal("4 of 1", Shown());
        Page("onFinish", "4");
        Assert.Equal("- of 0", Shown());
    }

    [Fact]
    public void A_fitting_room_closed_from_behind_leaves_the_stage_to_the_one_in_front()
    {
        Begin(("Assets/GameRes/Prefab/Scene/DressUp/sc_avatar_DressUpStart", """{ "name": "Start" }"""));
        UserAvatarSettingModuleEntry behind = new("UserAvatarSettings", "{}", "1"), front = new("UserAvatarSettings", "{}", "2");
        behind.OnEnter();
        front.OnEnter();
        // Both entries use the one DressUpWorld. The front one entered last and holds it, so it
        // stays open until that one exits too.
        behind.OnExit();
        Assert.True(Game.DressUpWorld.IsOpen);
        front.OnExit();
        Assert.False(Game.DressUpWorld.IsOpen);
    }

    [Fact]
    public void A_page_without_an_id_is_refused_and_changes_nothing()
    {
        Expect("System.ArgumentException: a page needs a ContainerId: Plain", "Service exception msg: a page needs a ContainerId: Plain");
        Open();
        HoldComplete();
        Page("onCreate", "1", "DefaultFaultScene");
        Page("onCreate", null, "Plain");
        // The refusal must come before the stack is touched. Closing page 1 afterwards shows that
        // no trace of the refused page is left to come up.
        Assert.Equal("1", Manager.Stack.CurrentContainer.ContainerId);
        Page("onFinish", "1");
        Frame(10);
        Assert.Null(Panels.curUI);
    }

    bool TakesBack()
    {
        // Call returns the key under which the reply will arrive, which may take some frames. The
        // key press counts as taken when the reply contains "true".
        string call = Host.Call("systemEventService", "keypressBack", new { });
        Until(() => Host.Replies.ContainsKey(call));
        return Host.Replies[call].ToString().Contains("true");
    }

    [Fact]
    public void The_page_of_chat_backgrounds_opens_twice_and_leaves_nothing_behind()
    {
        Expect("get AssetItem:", "[IMBackgroundMainPanel]");
        Allow("AssetItem.bytes");
        Begin(("Assets/GameRes/Prefab/Scene/PrivateChat/PrivateChatBGScene", """{ "name": "Backgrounds" }"""));
        SystemEventManager.Instance.Init();
        HoldComplete();
        const UIType Cards = UIType.IMBackgroundMainPanel;
        Page("onCreate", "1", "IMBackgroundScene", parameters: "{}");
        Assert.True(Panels.GetUI(Cards).IsActive());
        // The second page wants the same panel as the first. The first one's leaving must not
        // close it under the second, which could show frames later, hence the 20.
        Page("onCreate", "2", "IMBackgroundScene", parameters: "{}");
        Frame(20);
        Assert.True(Panels.GetUI(Cards).IsActive());
        Page("onCreate", "3", "DefaultFaultScene");
        Frame(20);
        Assert.Null(Panels.GetUI(Cards));
        Page("onFinish", "3", previous: "2");
        // Two pages close in a row without a frame between them, so the panel has to come back for
        // page 1 although page 2 asked for it just before.
        Page("onFinish", "2", previous: "1");
        Frame(20);
        Assert.True(Panels.GetUI(Cards).IsActive());
        Assert.DoesNotContain("PageRouterService/pop", Host.Told);
        // The back key must lead to exactly one pop. Once the page has gone the key is no longer
        // taken, and the count stays at one.
        Assert.True(TakesBack());
        Assert.Single(Host.Told, "PageRouterService/pop");
        Page("onFinish", "1");
        Frame(20);
        Assert.Null(Panels.curUI);
        Assert.False(TakesBack());
        Assert.Single(Host.Told, "PageRouterService/pop");
    }

    [Fact]
    public void Without_a_list_of_backgrounds_the_one_that_hangs_there_stays()
    {
        Expect("[IMBackgroundMainPanel]");
        Allow("AssetItem");
        Begin(("Assets/GameRes/Prefab/Scene/PrivateChat/PrivateChatBGScene", """{ "name": "Backgrounds" }"""));
        HoldComplete();
        Page("onCreate", "1", "IMBackgroundScene", parameters: "{}");
        Frame(20);
        Panels.GetUI<KivoroFramework.IMBackgroundMainPanel>(UIType.IMBackgroundMainPanel).viewRef.BtntSubmit.onClick();
        Frame(20);
        Assert.Single(Host.Told, "PageRouterService/pop");
        // Submitting without a choice closes the page but sends nothing, so the background stays
        // as it was.
        Assert.DoesNotContain(ImBackgroundNet.SetBackgroundUrl, Requests);
    }

    [Fact]
    public void Failing_scenes_hold_up_nobody()
    {
        Expect("___ module stack OnEnter error, to", "System.InvalidOperationException: pause");
        Expect("OnExit Exception e: System.InvalidOperationException: exit");
        Open();
        HoldComplete();
        Page("onCreate", "1", "Failing");
        // Opening page 2 pauses the failing one, which throws. The new page must come up all the
        // same.
        Assert.Equal(1, Page("onCreate", "2", "DefaultFaultScene"));
        Assert.NotNull(Panels.curUI);
        Assert.Equal(1, Page("onFinish", "2", previous: "1"));
        Take();
        Page("onFinish", "1");
        // The exit throws as well, and still the empty page gets its turn.
        Assert.Equal("Failing.Pause Failing.Exit Empty.Resume", Take());
    }
}
