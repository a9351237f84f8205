/*
 * Sets up a post editor that tests can drive from outside. The constructor loads the UI, starts
 * the modules and fetches the user's own data; Open then enters and resumes a page and waits until
 * it takes text. Type plays the phone's keyboard, Fault changes how the server answers, and asked
 * records the calls that went out. IsWriting and IsReady tell the two main states apart: words are
 * awaited, or a finished post can be sent.
 */
using System.Collections.Generic;
using System.Linq;
using App.Data.Models;
using HotUpdate.Application.NAModuleManage;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests;

/// <summary>New posts on their own stage, with the phone app and the server that keeps them.</summary>
public abstract class PostEditorTest : JoinedTest, IClassFixture<HiddenWindow>
{
    protected const string Propose = "api/proxy/moments/voice/ai/operation", Publish = "api/proxy/moments/showoff/publish";

    protected ShowOffModuleEntry page;

    protected static ShowOffMainPanel Editor => UIManager.Instance.GetUI<ShowOffMainPanel>(UIType.ShowOffMainPanel);
    protected static bool IsWriting => Editor != null && Editor.viewRef.RootDown.IsActive;
    /// <summary>
    /// The button alone is not enough: while a post is being sent it may still be active.
    /// </summary>
    protected static bool IsReady => Editor != null && Editor.viewRef.DownBtn.SceneObject.IsActive && !Editor.viewRef.Publishing.IsActive;

    /// <summary>What the phone app was asked: "Service/action" with its parameters.</summary>
    protected readonly List<(string Call, JToken Parameters)> asked = [];

    protected PostEditorTest()
    {
        // Subscribed before anything starts, so the calls made during the set-up are recorded too.
        Phone.GuestCalled += (service, action, parameters) => asked.Add(($"{service}/{action}", parameters));
        ResourcesMgr.InstantiateSync(UITypeConst.Folder + "UIManager.prefab");
        new SceneObject("EnvSettingsLoader").Add<EnvSettingsLoader>();
        new SceneObject("features").Add<Features>();
        GameNAMgr.InitByReflection();
        SystemEventManager.Instance.Init();
        bool isKnown = false;
        // The listener comes before the task, or an answer that arrives at once would be missed
        // and the wait would never end.
        Messenger.AddListener(MsgType.RequestMyInfoFinish, () => isKnown = true);
        new GetMyInfoTask().OnStart();
        Until(() => isKnown);
        LocationMgr.Instance.RequestLocation();
    }

    /// <summary>
    /// Drives the app, the post's world and its sound once per frame; waits on the editor depend on
    /// it.
    /// </summary>
    sealed class Features : Behaviour
    {
        void Update()
        {
            AppEntry.Update(Time.Delta);
            Game.ShowOffWorld.DoUpdate(Time.Delta);
            ShowOffAudioManager.Instance.OnUpdate(Time.Delta);
        }
    }

    protected void Open()
    {
        // The last argument tells pages apart, so a test can put a second one with another id on
        // top.
        page = new("ShowOffScene", """{"sourceType":1,"activityId":""}""", "1");
        page.OnEnter();
        page.OnResume();
        Until(() => IsWriting);
    }

    /// <summary>As the phone app's text bar tells it.</summary>
    protected void Type(string words, bool isCancel = false)
    {
        Editor.viewRef.BtnKeyBoard.OnClick.Invoke();
        Call("SpeechAndKeyBoardSyncService", "KeyBoardInputSync", new { id = "ShowOff", inputText = words, textLanguage = "en", textCount = words.Length });
        Call("SpeechAndKeyBoardSyncService", "KeyBoardCloseSync", new { id = "ShowOff", inputText = words, textLanguage = "en", textCount = words.Length, isCancel });
    }

    /// <summary>
    /// Takes the latest request to the path and throws if there was none, so wait for the request
    /// first.
    /// </summary>
    protected string Sent(string path) => Json.Write(asked.Last(a => a.Call == "NAServerReq/request" && (string)a.Parameters["path"] == path).Parameters);

    protected JArray Posts() => (JArray)As(Me, "phone/posts", new { user_id = Me });

    /// <summary>
    /// Tests pass an empty object to end a fault.
    /// </summary>
    protected void Fault(object fault) => Phone.Server.Faults.Set(JObject.FromObject(fault));

    protected static ET_Avatar Avatar => Game.ShowOffWorld.Root.GetInChildren<ShowoffBubble3Mono>(true).Get<BubbleStand>().Avatar;

    /// <summary>
    /// Counts from the start of the test, set-up included, so compare counts with each other or
    /// with a known start.
    /// </summary>
    protected int Counted(string call) => asked.Count(a => a.Call == call);
}
