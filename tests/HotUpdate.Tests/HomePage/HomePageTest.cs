/*
 * Prepares the app for tests of personal home pages and gives them the steps of a visit. The
 * constructor starts the parts a page needs and waits for the player's own info. A test then
 * usually publishes posts with Tell, opens a page, waits with Stand until it can be used, acts on
 * it and ends with Close. Pages are opened and closed by the scene stack calls that the phone
 * makes, while asked and told record what goes the other way.
 */
using System.Collections.Generic;
using App.Data.Models;
using HotUpdate.Application.NAModuleManage;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests;

/// <summary>Home pages with the server that keeps their posts.</summary>
public abstract class HomePageTest : JoinedTest
{
    protected const string Mina = "20000001", Diarist = "20000043", Container = "page";

    protected static PersonalHomePageDataModule Data => DataManager.Instance.PersonalHomePageDataModule;
    protected static PersonalHomePageViewMgr Views => PersonalHomePageViewMgr.Instance;
    protected static PersonalHomePagePreviewPanel Panel =>
        UIManager.Instance.GetUI<PersonalHomePagePreviewPanel>(UIType.PersonalHomePagePreviewPanel);
    protected static PersonalHomePageErrorStatePanel Trouble =>
        UIManager.Instance.GetUI<PersonalHomePageErrorStatePanel>(UIType.PersonalHomePageErrorStatePanel);
    /// <summary>
    /// Null while there is no page player or no current post.
    /// </summary>
    protected static string Shown => Data.PersonalHomePagePlayer?.GetCurrentShowOff()?.ShowOffID;

    /// <summary>What the phone was asked for and told.</summary>
    protected readonly List<(string Call, JToken Parameters)> asked = [], told = [];

    protected HomePageTest()
    {
        // Attached before anything is started, so the lists also hold what the startup below asks
        // and tells.
        Phone.GuestCalled += (service, action, parameters) => asked.Add(($"{service}/{action}", parameters));
        Phone.GuestEvent += (name, body) => told.Add((name, body));
        ResourcesMgr.InstantiateSync(UITypeConst.Folder + "UIManager.prefab");
        new SceneObject("EnvSettingsLoader").Add<EnvSettingsLoader>();
        new SceneObject("features").Add<Features>();
        GameNAMgr.InitByReflection();
        GameNAMgr.UnityEngineReady = true;
        Phone.Guest.PostEvent("EventUnityHoldMsgComplete");
        Frame();
        SystemEventManager.Instance.Init();
        UnityNetworkStateManager.Instance.Init();
        bool isKnown = false;
        // The listener is added before the task starts, so an early answer isn't missed.
        Messenger.AddListener(MsgType.RequestMyInfoFinish, () => isKnown = true);
        new GetMyInfoTask().OnStart();
        Until(() => isKnown);
    }

    /// <summary>
    /// Drives the app, the home page world and the post audio from the scene loop; without it Frame
    /// would pass and pages would never load.
    /// </summary>
    sealed class Features : Behaviour
    {
        void Update()
        {
            AppEntry.Update(Time.Delta);
            Game.HomePageWorld.DoUpdate(Time.Delta);
            ShowOffAudioManager.Instance.OnUpdate(Time.Delta);
        }
    }

    /// <param name="show">What its words come with.</param>
    protected string Tell(string user, string text, string movement = "post_sway", JObject show = null)
    {
        // An object handed in is changed: the text is written into it before it is sent.
        show ??= [];
        show["final_text"] = text;
        // Publishes as the given user and returns the new post's id, which tests compare with
        // Shown.
        return (string)As(user, "api/proxy/moments/showoff/publish", new
        {
            show_data = show,
            action_data = new { new_version = true, resident_id = movement, resident_actions = new[] { new { asset_id = movement, node_id = "0" } } },
        })["show_off_list"][0]["show_off_id"];
    }

    protected void Open(string user, bool isFull = false) =>
        Open("PersonalHomePageScene", new { userId = user, cameraFovType = isFull ? 1 : 0 });

    protected void OpenList(object message) => Open("RecommendDetailScene", message);

    protected void Open(string scene, object message, string container = Container)
    {
        // A page needs both calls, create and then resume, with the same container id. Params is
        // itself JSON text inside the parameters.
        Page("onCreate", new { SceneName = scene, ContainerId = container, Params = Json.Write(message) });
        Page("onResume", new { ContainerId = container });
    }

    protected void Page(string action, object parameters) => Call("UnitySceneStackService", action, parameters);

    /// <summary>
    /// The empty previous id says that no other page lies beneath this one.
    /// </summary>
    protected void Close() => Page("onFinish", new { ContainerId = Container, PreviousContainerId = "" });

    /// <summary>Somebody else's page covers it and goes again.</summary>
    protected void LeaveAndReturn()
    {
        // The order is that of a page stack: the lower page pauses before the other opens, and
        // resumes only after the other has finished and named it as the previous one.
        const string other = "other";
        Page("onPause", new { ContainerId = Container });
        Open("PersonalHomePageScene", new { userId = "20000002" }, other);
        Page("onFinish", new { ContainerId = other, PreviousContainerId = Container });
        Page("onResume", new { ContainerId = Container });
    }

    /// <summary>
    /// Panel data and the 3D view become ready separately, so both are awaited.
    /// </summary>
    protected static void Stand() => Until(() => Data.InitPanelDone && Views.ViewLoadFinish);

    protected static void Swipe(bool up)
    {
        // Calls the gesture handlers directly, so no touch input has to be played.
        var touch = Views.Independent3DCameraComponent;
        if (up)
            touch.HandleSwipeUpGesture();
        else
            touch.HandleSwipeDownGesture();
    }
}
