/*
 * Opens a single post by the messages with which the phone creates, resumes and finishes a page,
 * and checks its likes, its failures, its owner's menu and its layout. The constructor first
 * brings up the UI and the modules and waits for the user's own data. Then Tell publishes a post
 * on the server, Open shows it in the container "page", and Close finishes that same container.
 * Panel is looked up again at every use, so a test waits for it before touching View. Server
 * faults delay or refuse single requests to bring about the cases in between.
 */
using System.Linq;
using HotUpdate.Application.NAModuleManage;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests;

/// <summary>A post on a page of its own.</summary>
public class SinglePostTests : JoinedTest, IClassFixture<HiddenWindow>
{
    const string Mina = "20000001";

    /// <summary>
    /// Null before the page is built and again after it has closed; View throws then, which is why
    /// the tests wait for Panel first.
    /// </summary>
    static BuzzSituationMainPanel Panel => UIManager.Instance.GetUI<BuzzSituationMainPanel>(UIType.BuzzSituationMainPanel);
    static APP.BuzzSituationMainPanelRef View => Panel.viewRef;
    static string Likes => View.CommentAndLike.Transform.Find("Like/LikeNum").SceneObject.Get<Label>().Text;

    /// <summary>
    /// Runs before every test, as xUnit creates the class anew for each. The UI root and Features
    /// come before the modules, which need both the screen and the updates.
    /// </summary>
    public SinglePostTests()
    {
        ResourcesMgr.InstantiateSync(UITypeConst.Folder + "UIManager.prefab");
        new SceneObject("features").Add<Features>();
        GameNAMgr.InitByReflection();
        GameNAMgr.UnityEngineReady = true;
        Phone.Guest.PostEvent("EventUnityHoldMsgComplete");
        Frame();
        SystemEventManager.Instance.Init();
        bool isKnown = false;
        // Listens before the task starts, so that an answer that comes at once isn't missed.
        Messenger.AddListener(MsgType.RequestMyInfoFinish, () => isKnown = true);
        new GetMyInfoTask().OnStart();
        Until(() => isKnown);
    }

    /// <summary>
    /// Hangs AppEntry.Update into the frame loop, so that every Frame or Until moves the modules
    /// on, too.
    /// </summary>
    sealed class Features : Behaviour
    {
        void Update() => AppEntry.Update(Time.Delta);
    }

    string Tell(string user, string text) => (string)As(user, "api/proxy/moments/showoff/publish", new
    {
        show_data = new { final_text = text },
        action_data = new { new_version = true, resident_actions = new[] { new { asset_id = "post_sway", node_id = "0" } } },
    })["show_off_list"][0]["show_off_id"];

    void Open(string user, string post)
    {
        Page("onCreate", new
        {
            SceneName = "BuzzSituationScene", ContainerId = "page",
            Params = Json.Write(new { kiv_index_type = 101, kiv_index_id = post, kiv_index_user_id = user }),
        });
        Page("onResume");
    }

    /// <summary>
    /// Without parameters only the container's id goes along, which is enough for onResume.
    /// </summary>
    void Page(string action, object parameters = null) =>
        Call("UnitySceneStackService", action, parameters ?? new { ContainerId = "page" });

    void Close() => Page("onFinish", new { ContainerId = "page", PreviousContainerId = "" });

    [Fact]
    public void A_like_shows_at_once_and_is_taken_back_when_it_is_refused()
    {
        string post = Tell(Mina, "hello");
        // Counted before the tap, told after it.
        Phone.Server.Faults.Set(JObject.FromObject(new { path = "api/proxy/comments/query/comments_likes_num", delay = 1 }));
        Open(Mina, post);
        // The panel comes up although the number of likes is still held back by the fault; the tap
        // below falls into that gap.
        Until(() => Panel != null);
        Frame(5);
        var bar = View.CommentAndLike.Get<CommentAndLike>();
        var like = View.CommentAndLike.Transform.Find("Like").SceneObject.Get<Button>();
        like.OnClick.Invoke();
        // Others may have liked it, too.
        Assert.True(bar.uiLiked && Likes == "");
        // The late count, made before the tap, must not switch the like off again when it arrives.
        Frame(45);
        Assert.True(bar.uiLiked);
        // The server counted 0 before the tap and one's own like is added to that, which makes
        // "1".
        Until(() => Likes == "1");
        Phone.Server.Faults.Set([]);
        // Asks the server itself, to see that the like has arrived there and isn't merely shown.
        // The fault was cleared before, or this request would be delayed as well.
        JToken Counted() => As(Me, "api/proxy/comments/query/comments_likes_num", new { kiv_index_id = post })["likes_num"];
        Until(() => (int)Counted() == 1);
        Frame(5);

        Phone.Server.Faults.Set(JObject.FromObject(new { path = "api/proxy/comments/like/publish", status = 500 }));
        // The post is liked by now, so this tap withdraws the like. It shows at once, and the
        // refusal with status 500 must bring both the like and the "1" back.
        like.OnClick.Invoke();
        Assert.False(bar.uiLiked);
        Until(() => bar.uiLiked);
        Assert.Equal("1", Likes);
        Phone.Server.Faults.Set([]);
        Close();
        Until(() => Panel == null);
    }

    [Fact]
    public void What_failed_can_be_tried_again_and_nothing_comes_after_leaving()
    {
        Allow("Get BuzzPostData Fail");
        string post = Tell(Mina, "hello");
        Phone.Server.Faults.Set(JObject.FromObject(new { path = "api/proxy/moments/buzzkiv/detail", status = 500 }));
        Open(Mina, post);
        CommonNetErrorPanel Trouble() => UIManager.Instance.GetUI<CommonNetErrorPanel>(UIType.CommonNetErrorPanel);
        Until(() => Trouble() != null);
        // Cleared before the button is pressed, so that the second attempt gets through.
        Phone.Server.Faults.Set([]);
        Trouble().viewRef.ErrorBtn.OnClick.Invoke();
        Until(() => Panel != null && Trouble() == null);
        Close();

        Open(Mina, post);
        // Not a single frame lies between opening and closing, so whatever the page has begun to
        // load can only arrive after it was left. The 60 frames give it time to do so, and neither
        // panel nor scene may appear.
        Close();
        Frame(60);
        Assert.True(Panel == null && SceneObject.Find("sc_buzz_Root") == null);
    }

    [Fact]
    public void Ones_own_post_can_be_kept_for_friends_and_deleted()
    {
        string post = Tell(Me, "mine");
        Open(Me, post);
        Until(() => Panel != null);
        View.MoreBtn.OnClick.Invoke();
        UIManager.Instance.GetUI<BuzzMyMoreOperationPanel>(UIType.BuzzMyMoreOperationPanel).viewRef.Privilege.OnClick.Invoke();
        var choice = UIManager.Instance.GetUI<BuzzPrivilegePanel>(UIType.BuzzPrivilegePanel).viewRef;
        Assert.True(choice.PublicToggle.IsOn && !choice.PrivateToggle.IsOn);
        choice.PrivateToggle.IsOn = true;
        // Fetches the list anew at each call, so the waits below see changes on the server rather
        // than in the UI.
        JToken[] Mine() => [.. As(Me, "api/proxy/moments/showoff/recent", new { content_userid = Me })["show_off_list"]];
        // A privacy_status of 1 is what the private choice must become on the server.
        Until(() => Mine().Single(one => (string)one["show_off_id"] == post)["privacy_status"].Value<int>() == 1);
        // Nothing here closes the panel; it has to go by itself once the choice is made.
        Until(() => UIManager.Instance.GetUI<BuzzPrivilegePanel>(UIType.BuzzPrivilegePanel) == null);

        var told = new System.Collections.Generic.List<string>();
        // Subscribed before the deletion, or its message could be missed. Name and id are joined
        // into one text, and an event without a body leaves the id empty.
        Phone.GuestEvent += (name, body) => told.Add($"{name} {body?["kiv_id"]}");
        View.MoreBtn.OnClick.Invoke();
        UIManager.Instance.GetUI<BuzzMyMoreOperationPanel>(UIType.BuzzMyMoreOperationPanel).viewRef.Delete.OnClick.Invoke();
        Until(() => told.Contains("kKivDeleteNotification " + post));
        Assert.DoesNotContain(Mine(), one => (string)one["show_off_id"] == post);
        Close();
    }

    [Fact]
    public void The_picture_fits_a_window_that_gets_narrower()
    {
        Open(Mina, Tell(Mina, "hello"));
        Until(() => Panel != null);
        Frame(2);
        Screen.Resize(300, 1200);
        Frame(3);
        // The upper bound is the width of the content less 2 * 112 = 224, read after the resize;
        // the lower one catches a picture shrunk to nothing or below.
        Assert.InRange(View.SituationAvatarIcon.SizeDelta.X, 1, View.Content.Size.X - 2 * 112);
        Close();
    }

    /// <summary>
    /// The decimals are cut off and not rounded, so 1999 gives 1.9k. Exactly 100000 is still
    /// written out, and the plus begins one above it.
    /// </summary>
    [Theory]
    [InlineData(999, "999")]
    [InlineData(1999, "1.9k")]
    [InlineData(100000, "100.0k")]
    [InlineData(100001, "100k+")]
    public void Many_likes_are_counted_in_thousands(int count, string shown) => Assert.Equal(shown, CommentAndLike.Short(count));
}
