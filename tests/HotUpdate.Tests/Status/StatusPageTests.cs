/*
 * Plays the page for posting a status against a simulated phone and server. A test opens the
 * module with Open, picks a state with Choose and presses the panel's buttons; the outcome is read
 * from toasts, page pops, calls to the phone and the posts on the server. Faults set on the server
 * make a request fail or hang, and must be cleared again before a retry can succeed.
 */
using System;
using System.Linq;
using System.Threading;
using HotUpdate.Application.NAModuleManage;
using KivoroFramework;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests.Status;

/// <summary>The page on which one says how one is.</summary>
public class StatusPageTests : JoinedPageTest
{
    const string Publish = "api/proxy/moments/showoff/publish", Menus = "api/proxy/economy-go/asset/get_boop_state_menu_asset";

    StatusPostModuleEntry page;

    static StatusPostPanel Panel => UIManager.Instance.GetUI<StatusPostPanel>(UIType.StatusPostPanel);

    /// <summary>
    /// Asked from the server each time, so it counts what was really stored and not what the page
    /// believes.
    /// </summary>
    int Posts => As(Me, "phone/posts", new { user_id = Me }).Count();

    public StatusPageTests() => SnapshotService.Instance.Init();

    void Open(string parameters = "{}")
    {
        page = new("StatusPostScene", parameters, "1");
        page.OnEnter();
        page.OnResume();
    }

    /// <summary>As soon as there is somebody to act it out: the state that is soonest filmed.</summary>
    static void Choose()
    {
        // The avatar must be there before a state is chosen. Items without data are skipped, and
        // the shortest filming time keeps the wait for the pictures short.
        Until(() => StatusPostMdu.GetInstance().Model.TheAvatarIsCreated, 1000);
        Scene.FindAll<StatusPostItem>().Where(item => item.Data != null).MinBy(item => Length(item.Data.AssetId)).viewRef.BtnItemRoot.OnClick.Invoke();
        Frame(5);
    }

    /// <summary>
    /// The length of the span to be filmed: snap times 1 and 3.5 give 2.5. A state without a row
    /// gets the largest value, so it is chosen last.
    /// </summary>
    static float Length(string state) =>
        SkillGraphUtility.AnimDressupSlots.TryGetOnBoardingData(GameUtility.GetAssetConfArtFirstNodeId(state), out var row) ? row.SnapTime[1] - row.SnapTime[0] : float.MaxValue;

    static string Text(string key) => App.Common.Localization.LanguageManager.Instance.GetStringForKey(key);

    void Fault(string path, int status, double delay) => Phone.Server.Faults.Set(JObject.FromObject(new { path, status, delay }));

    /// <summary>Pictures are drawn beside the frames.</summary>
    static void UntilFilmed(Func<bool> condition) => Until(() =>
    {
        // Frames alone pass almost no real time; the pause gives the drawing some between two
        // looks.
        Thread.Sleep(20);
        return condition();
    }, 1500);

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_status_goes_out_once_though_the_first_answer_is_lost(bool isLost)
    {
        int before = Posts, asked = 0;
        // Counts attempts to publish and ignores other calls, also those whose parameters aren't
        // an object.
        Phone.GuestCalled += (_, _, parameters) => asked += (string)(parameters as JObject)?["path"] == Publish ? 1 : 0;
        Open();
        Choose();
        if (isLost)
            Fault(Publish, 0, 12);
        Panel.viewRef.BtnPost.OnClick.Invoke();
        UntilFilmed(() => asked > 0);
        if (isLost)
        {
            // Lifted once the first attempt has been counted, so that the second one gets through.
            Phone.Server.Faults.Set([]);
            Pass(11);
        }
        Until(() => Ui.Toasts.Contains(Text("content_shoting_process_posted")));
        Pass(5);
        // A lost answer costs a second request but must not leave a second post. The time passed
        // before gives a surplus attempt the chance to show.
        Assert.Equal((before + 1, isLost ? 2 : 1), (Posts, asked));
        page.OnExit();
    }

    [Fact]
    public void A_refused_status_ends_the_page_with_words()
    {
        Allow("fault on demand", "PostStatus failed");
        Open();
        Choose();
        Fault(Publish, 500, 0);
        Panel.viewRef.BtnPost.OnClick.Invoke();
        UntilFilmed(() => Ui.Pops == 1);
        Assert.Contains(Text("map_kiv_releaseprogress_toptoast_publishfail"), Ui.Toasts);
    }

    [Fact]
    public void Leaving_asks_only_after_a_choice_and_the_question_goes_with_the_page()
    {
        // Without an answer the question stays open, until leaving the page takes it away.
        Ui.Answer = null;
        Open();
        Until(() => Panel != null);
        Panel.viewRef.BtnClose.OnClick.Invoke();
        Until(() => Ui.Pops == 1);
        page.OnExit();

        Open();
        Choose();
        Panel.viewRef.BtnClose.OnClick.Invoke();
        Until(() => Ui.IsAsking);
        page.OnExit();
        Until(() => !Ui.IsAsking);
        // Still the one pop from the first visit, where nothing was chosen: the open question has
        // held the second back.
        Assert.Equal(1, Ui.Pops);
    }

    [Theory]
    [InlineData("PageLocalKivoros", true)]
    [InlineData("", false)]
    public void Who_goes_on_to_those_who_feel_the_same_leaves_that_to_the_phone(string from, bool isSlow)
    {
        bool isTold = false;
        Phone.GuestCalled += (_, action, parameters) =>
            isTold |= action == "operateSimilarStatusView" && (string)(parameters as JObject)?["operation"] == "showLocalBuddy";
        Open($$"""{"previous_page": "{{from}}"}""");
        Choose();
        Panel.viewRef.BtnGo.OnClick.Invoke();
        Frame(5);
        // Coming from PageLocalKivoros, the phone hasn't been told yet after five frames and hears
        // of it later; otherwise it knows by now. In both cases the page doesn't pop itself.
        Assert.Equal(!isSlow, isTold);
        Until(() => isTold);
        Assert.Equal(0, Ui.Pops);
        page.OnExit();
    }

    [Fact]
    public void States_that_didnt_come_can_be_asked_for_again()
    {
        Allow("fault on demand", "GetPostStatusMenuAssets failed");
        // Set before the page opens, since the states are asked for while opening.
        Fault(Menus, 500, 0);
        Open();
        Until(() => Panel != null && Panel.viewRef.NetError.IsActive);
        Phone.Server.Faults.Set([]);
        Panel.viewRef.BtnRetry.OnClick.Invoke();
        // Also proves that the retry brought states, as there must be an item to press.
        Choose();
        Assert.False(Panel.viewRef.NetError.IsActive);
        page.OnExit();
    }
}
