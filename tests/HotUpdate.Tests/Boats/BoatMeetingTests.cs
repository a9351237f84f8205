/*
 * Plays whole boat meetings through the page: the test user Me taps buttons, while requests sent
 * in the name of Other act for the stranger. A test gets to the shore with Open or into the chat
 * with Meet, sets something off on either side, and lets Play run until a condition holds or its
 * time is up. Node, Meeting and Talk are looked up afresh at each use, since they change as the
 * page moves on. What the server should do, such as who comes next or which campaign runs, has to
 * be told to it before the step that depends on it.
 */
using System;
using System.Linq;
using App.Common.Localization;
using Boot.Module.Floating.MVC.Model;
using HotUpdate.Application.NAModuleManage;
using KivoroFramework.View;
using Newtonsoft.Json.Linq;
using static Boot.Module.Floating.MVC.Model.FloatingMsg;

namespace HotUpdate.Tests;

/// <summary>Meetings as the page shows them, with the real server and a stranger whom the test moves.</summary>
public sealed class BoatMeetingTests : JoinedPageTest
{
    const string Floating = "matching/api/v1/floating/", Other = "20001009";
    /// <summary>
    /// The speed of Play unless a test names another: 1 while a failing request is being watched,
    /// 30 to sit out a whole meeting.
    /// </summary>
    const int Quick = 5;

    /// <summary>
    /// Null until Enter; Cover needs it, and Dispose allows for a test that never opened the page.
    /// </summary>
    FloatingModuleEntry page;

    public BoatMeetingTests()
    {
        // Nobody here takes the picture of the two.
        Allow("Action CreateFloatingSnapshot not found");
        Screen.Resize(540, 1170);
    }

    /// <summary>
    /// Leaves the page in the reverse order of Enter, pausing before the exit, and only then lets
    /// the base class clean up.
    /// </summary>
    public override void Dispose()
    {
        page?.OnPause();
        page?.OnExit();
        base.Dispose();
    }

    static FloatingMdu Boats => FloatingMdu.GetInstance();
    static FloatingBaseBusinessNode Node => (FloatingBaseBusinessNode)Boats.BusinessNodeManager.GetCurrentNode();
    static FloatingStateInfo Meeting => Boats.Model.CurrentFloatingStateInfo;
    /// <summary>
    /// Meet waits for this to be there, so tests use it without a check only after Meet or a wait
    /// of their own.
    /// </summary>
    static FloatingTextChatPanel Talk => UIManager.Instance.GetUI<FloatingTextChatPanel>(UIType.FloatingTextChatPanel);
    static bool HasEnded => UIManager.Instance.GetUIIsOpenning(UIType.FloatingSettlementDialog);

    /// <summary>
    /// The message is a function, so it names the node and the boat state at the time it is asked
    /// for, not at the start.
    /// </summary>
    void Play(Func<bool> until, double seconds, int speed = Quick) => Play(speed, until, seconds, static () => $"the boats stand still in {Node?.NodeType}, {Boats.FloatingBoatMgr.State}");

    /// <summary>
    /// The limit lies ten seconds beyond the wait, so Wait(2) may take up to 12 and the limit
    /// doesn't strike first.
    /// </summary>
    void Wait(double seconds)
    {
        double until = Time.Now + seconds;
        Play(() => Time.Now >= until, seconds + 10);
    }

    /// <summary>At the shore; somebody comes as soon as one looks for them.</summary>
    void Open()
    {
        Enter("{}");
        Play(static () => Node is FloatingHomeNode && UIManager.Instance.GetUIIsOpenning(UIType.FloatingHomePanel), 60);
    }

    /// <summary>
    /// The stranger is arranged before the page opens, so that a search begun at once finds
    /// somebody. The JSON in how decides where the page starts: an empty object leads to the shore,
    /// one with enterType and routeType can lead straight into a meeting.
    /// </summary>
    void Enter(string how)
    {
        As(Me, "phone/boats/next", new { user = Other, after = 1 });
        page = new("FloatingScene", how, "boats");
        page.OnEnter();
        page.OnResume();
    }

    void Meet()
    {
        Open();
        ((FloatingHomeNode)Node).PushTextRouteMatchingNode();
        // The room and the panel needn't appear together, and tests use both right after this.
        Play(static () => Boats.ChatRoom != null && Talk != null, 60);
        Frame(5);
    }

    /// <summary>Without waiting for the answer.</summary>
    void Begin(string user, string path) => _ = Phone.Server.Request(user, "POST", Floating + path, new JObject { ["floatingId"] = Meeting.FloatingId });

    /// <summary>Both in the same frame, one or the other first.</summary>
    static void Both(bool amFirst, Action mine, Action theirs)
    {
        (amFirst ? mine : theirs)();
        (amFirst ? theirs : mine)();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_shows_themselves_while_the_other_does_knows_them(bool amFirst)
    {
        Meet();
        // My side goes through the button and the other's straight to the server, with no frame
        // between them, so neither side has heard of the other when it acts.
        Both(amFirst, static () => Talk.viewRef.BtnPublicIdentity.OnClick.Invoke(), () => Begin(Other, "disclosure"));
        Play(static () => Meeting.Stage == FloatingStateInfo.Public, 10);
        // The stage changes in the model first; the plate and the buttons get two seconds to
        // follow.
        Wait(2);
        Assert.True(Boats.ChatRoom.IsOtherKnown);
        Assert.True(Boats.FloatingBoatMgr.GetAvatarParentGo(false).GetInChildren<FloatingAvatarPlayerName>().IsShowCheckIdentity);
        // Once both are known there is nothing left to show, to invite to or to confirm, so none
        // of the three may be active.
        Assert.False(Talk.viewRef.BtnPublicIdentity.SceneObject.ActiveSelf || Talk.viewRef.BtnInviteIdentity.SceneObject.ActiveSelf || Talk.viewRef.UserInfoDialog.SceneObject.ActiveSelf);
    }

    [Fact]
    public void Who_comes_back_and_shows_themselves_with_the_same_tap_has_done_so()
    {
        Meet();
        // No frame runs between coming back and the tap, which makes them one and the same moment
        // for the page.
        Messenger.Broadcast(MsgType.ApplicationDidBecomeActive);
        Talk.viewRef.BtnPublicIdentity.OnClick.Invoke();
        Play(static () => Meeting.MySelfInfo.IsPublic, 10);
        Wait(1);
        Assert.False(Talk.viewRef.BtnPublicIdentity.SceneObject.ActiveSelf);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_shows_themselves_while_being_asked_to_isnt_asked(bool amFirst)
    {
        Meet();
        // The invitation crosses with my own disclosure, so in one of the two orders it is sent
        // when there is nothing left to ask.
        Both(amFirst, static () => Talk.viewRef.BtnPublicIdentity.OnClick.Invoke(), () => Begin(Other, "disclosure/invite"));
        Play(static () => Meeting.MySelfInfo.IsPublic, 10);
        Wait(1);
        Assert.False(UIManager.Instance.GetUIIsOpenning(UIType.FloatingInviteDialog));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_leaves_while_the_other_does_sees_one_card_and_is_led_on(bool amFirst)
    {
        Meet();
        // Kept, because Meeting will be another one, or null in between, by the time the two are
        // compared.
        string meeting = Meeting.FloatingId;
        Both(amFirst, static () => Talk.viewRef.BtnClose.OnClick.Invoke(), () => Begin(Other, "interrupt"));
        Play(static () => HasEnded, 10);
        As(Me, "phone/boats/next", new { user = "20001010", after = 1 });
        // The card counts down by itself, and the next one comes.
        Play(() => Boats.ChatRoom != null && Meeting?.FloatingId != meeting, 90);
        Assert.False(HasEnded);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_proposes_a_play_while_the_other_does_draws_a_part_at_once(bool amFirst)
    {
        // The campaign has to be on before the meeting starts.
        As(Me, "phone/boats/campaign", new { id = FloatingActivityType.Script });
        Meet();
        var seagull = Boats.FloatingCtrlGroup.FloatingNpcCtrl;
        Both(
            amFirst, () => Boats.FloatingNet.FloatingCampaignScriptInviteRole(new(), Meeting.FloatingId, FloatingActivityType.Script, static _ => { }),
            () => Begin(Other, "campaign/script/role/invite"));
        // Makes the seagull speak on purpose, so that the check below can tell whether it has
        // fallen silent once the panel is open.
        seagull.ShowLoadingMessage();
        // Who was first hears that the other one agrees.
        Play(static () => UIManager.Instance.GetUIIsOpenning(UIType.FloatingSelectCharacterPanel), amFirst ? 15 : 2);
        Assert.False(seagull.IsSpeaking);
        Play(static () => Boats.Model.SelfRoleInfo != null, 5);
    }

    [Fact]
    public void Whoever_taps_the_seagull_when_both_have_agreed_to_a_play_draws_their_part()
    {
        As(Me, "phone/boats/campaign", new { id = FloatingActivityType.Script });
        Meet();
        var seagull = Boats.FloatingCtrlGroup.FloatingNpcCtrl;
        // Unlike in Begin, the answers to these two are waited for, so the agreement is settled on
        // the server before the seagull is tapped.
        As(Me, Floating + "campaign/script/role/invite", new { floatingId = Meeting.FloatingId });
        As(Other, Floating + "campaign/script/role/reply", new { floatingId = Meeting.FloatingId, agree = true });
        Play(() => seagull.IsSpeaking, 15);
        seagull.OnClickNpc.Invoke(seagull.NpcMod);
        Play(static () => UIManager.Instance.GetUIIsOpenning(UIType.FloatingSelectCharacterPanel), 3);
        // As when the network fails: the next tap goes on from there.
        UIManager.Instance.CloseUI(UIType.FloatingSelectCharacterPanel);
        Wait(1);
        // The same tap must now open the script itself and not offer the choice of a part again.
        seagull.OnClickNpc.Invoke(seagull.NpcMod);
        Play(static () => UIManager.Instance.GetUIIsOpenning(UIType.FloatingCampaignScriptPanel), 10);
    }

    [Fact]
    public void Who_shows_themselves_in_a_play_keeps_their_part()
    {
        Meet();
        // No play is run here; the model is given only what the plate needs, the role of the other
        // one.
        Boats.Model.CampaignScriptData = new() { OppositeInfo = new() { RoleInfo = new() { RoleNameAbbr = "floating_role_bear" } } };
        var plate = Boats.FloatingBoatMgr.GetAvatarParentGo(false).GetInChildren<FloatingAvatarPlayerName>().viewRef;
        Begin(Other, "disclosure");
        Play(() => plate.PlayerTag.ActiveSelf, 10);
        // The plate is read again long after the disclosure, so that a late change from the role
        // to the real name would show.
        Wait(11);
        Assert.Equal((true, LanguageManager.Instance.GetStringForKey("floating_role_bear")), (plate.PlayerTag.ActiveSelf, plate.PlayerTagText.Text));
    }

    [Fact]
    public void The_log_doesnt_tell_what_opens_the_voice_channel()
    {
        // Needs no page, only the line that the helper writes to the log.
        FloatingProcessLogHelper.StartConference(new JObject { ["parameters"] = new JObject { ["sdkRoomId"] = "7", ["userSig"] = "secret" } });
        string told = Assert.Single(Debugs, static line => line.Contains("StartConference"));
        // The room id must still be named; otherwise a line that tells nothing at all would pass.
        Assert.Contains("sdkRoomId", told);
        Assert.DoesNotContain("secret", told);
    }

    [Fact]
    public void What_the_seagull_asks_goes_with_who_wants_to_know()
    {
        Meet();
        var (seagull, asking) = (Boats.FloatingCtrlGroup.FloatingNpcCtrl, new Lifetime());
        // The question would stand for 60 seconds, while the wait below ends after 10 at most. The
        // silence after End therefore can't come from the question running out.
        seagull.Ask(asking, "world_floating_matching_activity_couple_tips", 60, static () => { });
        Play(() => seagull.IsSpeaking, 10);
        asking.End();
        // No frame has run since End, so the seagull has to stop within that call.
        Assert.False(seagull.IsSpeaking);
    }

    [Fact]
    public void Who_decides_to_row_home_as_the_talk_begins_does_so()
    {
        Open();
        ((FloatingHomeNode)Node).PushTextRouteMatchingNode();
        Play(static () => UIManager.Instance.GetUIIsOpenning(UIType.FloatingRoomStartPanel), 60);
        // Without a ready answer the question about going home stays open. That lets the talk
        // begin behind it before Decide says yes.
        Ui.Answer = null;
        UIManager.Instance.GetUI<FloatingRoomStartPanel>(UIType.FloatingRoomStartPanel).viewRef.BtnReturn.OnClick.Invoke();
        Play(static () => Boats.ChatRoom != null, 60);
        Ui.Decide("positive");
        Play(static () => HasEnded, 10);
    }

    [Fact]
    public void Who_was_called_out_can_look_for_somebody_else_afterwards()
    {
        // Starts in the meeting without passing the shore, so there is no home node here that the
        // search could be started from.
        Enter("{\"enterType\":1,\"routeType\":2}");
        Play(static () => Boats.ChatRoom != null && Talk != null, 60);
        Begin(Other, "interrupt");
        Play(static () => HasEnded, 10);
        UIManager.Instance.GetUI<FloatingSettlementDialog>(UIType.FloatingSettlementDialog).viewRef.BtnClose.OnClick.Invoke();
        // Waits for either outcome, so that landing at the shore fails at once on the type below
        // and not only after 40 seconds.
        Play(static () => Node is FloatingMatchingNode or FloatingHomeNode, 40);
        Assert.IsType<FloatingMatchingNode>(Node);
    }

    [Fact]
    public void Who_greets_a_friend_at_the_end_does_so_once_despite_trouble()
    {
        // Each follows the other, which is what makes them friends.
        As(Me, "phone/follow", new { user_id = Other });
        As(Other, "phone/follow", new { user_id = Me });
        Meet();
        Both(true, static () => Talk.viewRef.BtnPublicIdentity.OnClick.Invoke(), () => Begin(Other, "disclosure"));
        Play(static () => Meeting.Stage == FloatingStateInfo.Public, 10);
        Begin(Other, "interrupt");
        Play(static () => HasEnded, 10);
        Wait(1);
        var card = UIManager.Instance.GetUI<FloatingSettlementDialog>(UIType.FloatingSettlementDialog).viewRef;
        // Read before sending, as these are the words to look for in the other's history
        // afterwards.
        string words = card.TxtMessage.Text;
        // Requests for the profile fail with 503 while the greeting is sent, and work again once
        // the card has put its chat part away.
        Phone.Server.Faults.Set(JObject.FromObject(new { path = "user/user/info/profile", status = 503 }));
        card.BtnSend.OnClick.Invoke();
        Play(() => !card.ImgChat.ActiveSelf, 10, speed: 1);
        Phone.Server.Faults.Set([]);
        // Gives a second attempt time to arrive; the history must then hold the words exactly
        // once, neither missing nor doubled.
        Wait(8);
        Assert.Single(As(Other, "phone/chat/history", new { targetId = Me }), line => line.ToString().Contains(words));
    }

    public static readonly TheoryData<string> Ends = ["left alone", "declined", "blocked", "reported", "time over"];

    [Theory]
    [MemberData(nameof(Ends))]
    public void However_it_ends_one_is_back_at_the_shore(string end)
    {
        Meet();
        // "time over" has no case of its own: nothing is done, and the meeting runs until it ends
        // by itself, at speed 30.
        switch (end)
        {
            case "declined":
                Begin(Other, "disclosure/invite");
                Play(static () => UIManager.Instance.GetUIIsOpenning(UIType.FloatingInviteDialog), 10);
                // Going back closes the invitation as a refusal. The meeting must go on with me
                // still unknown, and only the other's leaving ends it.
                UIManager.Instance.BackGesture();
                Wait(2);
                Assert.True(Boats.ChatRoom != null && !HasEnded && !Meeting.MySelfInfo.IsPublic);
                Begin(Other, "interrupt");
                break;
            case "left alone":
                Begin(Other, "interrupt");
                break;
            case "blocked":
                As(Me, "phone/friends/block", new { user_id = Other, block = 1 });
                break;
            case "reported":
                // The report is made outside the page, which hears of it only through this event.
                Phone.Guest.PostEvent("ReportNotification", new JObject { ["status"] = true });
                break;
        }
        Play(static () => HasEnded, 320, speed: end == "time over" ? 30 : Quick);
        Wait(1);
        UIManager.Instance.BackGesture();
        Play(static () => Node is FloatingHomeNode && !HasEnded, 40);
        // The page may be at the shore while the server still holds a meeting, so the server is
        // asked as well.
        Assert.Equal(0, (int)As(Me, Floating + "info")["stage"]);
    }

    [Fact]
    public void Who_looks_elsewhere_for_a_while_misses_nothing_and_nothing_comes_twice()
    {
        Open();
        ((FloatingHomeNode)Node).PushTextRouteMatchingNode();
        // Just enough for the search to have begun before the page is covered.
        Frame(3);
        // Somebody comes while another page covers it all, and once more when they are half-way.
        Cover();
        Phone.Guest.PostEvent("TLApplicationDidBecomeActive");
        Play(static () => Node is FloatingRoomNode, 30);
        Wait(3);
        Cover();
        Play(static () => Boats.ChatRoom != null && Talk != null, 60);
        // Say uses this, so it can only be called from here on.
        string group = Meeting.FloatingRoomInfo.GroupId;
        Say(Other, "one");
        Say(Me, "two");
        // Question and answer arrive while the page is paused, so it has to catch up on the card
        // when it resumes.
        Cover(() =>
        {
            var question = As(Other, Floating + "question/get")["questions"][0];
            As(Other, Floating + "question/exchange", new { questionId = question["questionId"], answers = new[] { new { uid = Other, values = new[] { "A" } } } });
        });
        RectTransform area = Talk.viewRef.MessageArea.rectTransform, card = (RectTransform)area.SceneObject.GetAllInChildren<FloatingQuestionCardItem>()[^1].Transform;
        // The lower edge of the newest card: with a height of 200, a pivot of 0.5, a scale of 1
        // and its position at 500, it lies at 400. It must not be below the position of the area,
        // give or take 1, nor above the screen.
        Assert.InRange(card.Position.Y - card.Size.Y * card.Pivot.Y * card.WorldScale.Y, area.Position.Y - 1, Screen.Height);
        Phone.Guest.PostEvent("TLApplicationDidBecomeActive");
        Say(Other, "three");
        Wait(2);
        // Coming back a second time with nothing new is where a message would appear twice.
        Phone.Guest.PostEvent("TLApplicationDidBecomeActive");
        Wait(2);
        Talk.viewRef.TogIMMessage.IsOn = true;
        Frame(5);
        // Only the three spoken lines are kept, since the panel may hold others. Their order
        // counts, and a doubled line would make the list longer.
        Assert.Equal(["one", "two", "three"], Talk.viewRef.MessagePanel.SceneObject.GetAllInChildren<FloatingTextChatCellItem>().Select(static line => line.viewRef.TxtMessage.Text).Where(static words => words is "one" or "two" or "three"));

        void Say(string user, string words)
        {
            As(user, "phone/group/send", new { group, kind = "RC:TxtMsg", content = new { content = words } });
            Frame(5);
        }

        // The world goes on for five seconds while the page is paused, so whatever happens
        // meanwhile reaches a page that isn't showing.
        void Cover(Action meanwhile = null)
        {
            page.OnPause();
            meanwhile?.Invoke();
            Wait(5);
            page.OnResume();
            Frame(5);
        }
    }

    [Fact]
    public void Photos_stay_covered_until_both_have_shown_one()
    {
        Meet();
        Show(Other, "cat");
        Show(Other, "sea");
        Assert.False(Boats.ChatRoom.IsUnLock);
        // Two photos from the same person unlock nothing and show as a single card.
        Assert.Equal(1, Photos());
        Show(Me, "cat");
        Assert.True(Boats.ChatRoom.IsUnLock);
        Assert.InRange(Photos(), 2, 3);

        static int Photos() => Talk.viewRef.MessageArea.SceneObject.GetAllInChildren<FloatingImageCardItem>().Count;
    }

    /// <summary>
    /// Sends into the group of the current meeting, so it only works while there is one.
    /// </summary>
    void Show(string user, string photo)
    {
        As(user, "phone/group/send", new { group = Meeting.FloatingRoomInfo.GroupId, kind = "RC:ImgMsg", content = new { imageUri = $"{Phone.Files.Address}content/server/photos/{photo}.png" } });
        Frame(5);
    }

    [Fact]
    public void Photos_are_covered_again_for_who_comes_next_even_unnoticed()
    {
        Meet();
        Show(Other, "cat");
        Show(Me, "cat");
        Assert.True(Boats.ChatRoom.IsUnLock);
        Begin(Other, "interrupt");
        Play(static () => HasEnded, 10);
        // The next stranger takes longer than elsewhere, so that the messages can be cut off
        // before they come.
        As(Me, "phone/boats/next", new { user = "20001010", after = 3 });
        UIManager.Instance.GetUI<FloatingSettlementDialog>(UIType.FloatingSettlementDialog).viewRef.BtnClose.OnClick.Invoke();
        Play(static () => Node is FloatingMatchingNode, 40);
        // With the message service gone, the page isn't told that somebody has come during these
        // five seconds.
        NativeManager.RemoveNativeService("UnityIM");
        Wait(5);
        NativeIMManager.Instance.Init();
        // Proves that the meeting went unnoticed; only the event of coming back makes the page
        // find it.
        Assert.IsType<FloatingMatchingNode>(Node);
        Phone.Guest.PostEvent("TLApplicationDidBecomeActive");
        Play(static () => Boats.ChatRoom != null, 60);
        // The room before this one was unlocked, and that must not carry over to the new stranger.
        Assert.False(Boats.ChatRoom.IsUnLock);
    }

    [Fact]
    public void What_one_writes_shows_as_it_was_typed()
    {
        const string Words = "<b>wet</b> feet";
        Meet();
        As(Other, "phone/group/send", new { group = Meeting.FloatingRoomInfo.GroupId, kind = "RC:TxtMsg", content = new { content = Words } });
        Frame(5);
        var line = Talk.viewRef.MessageArea.SceneObject.GetAllInChildren<FloatingTextChatCellItem>().Single(static one => one.viewRef.TxtMessage.Text == Words);
        // All 15 characters must be laid out. If the tags were taken as markup, only the 8 of "wet
        // feet" would remain.
        Assert.Equal(Words.Length, line.viewRef.TxtMessage.Layout.Characters.Length);
    }

    [Fact]
    public void Who_wants_to_meet_more_people_first_sees_how_many_members_meet()
    {
        Meet();
        DataManager.GetMyModel().SetIsInVipArea(true);
        // With no text meetings left for a member, the tap on the button leads to the dialog and
        // not to a new search.
        Boats.FloatingCtrlGroup.FloatingDataCtrl.UpdateRouteCount(FloatingConst.Text, 0);
        Talk.viewRef.BtnChangeUser.OnClick.Invoke();
        Play(static () => UIManager.Instance.GetUIIsOpenning(UIType.EnableVipDialog), 10);
        // The purchase page may open only from the button of the dialog, not along with it.
        Assert.DoesNotContain("vip_purchase_page", Ui.Pages);
        UIManager.Instance.GetUI<EnableVipDialog>(UIType.EnableVipDialog).viewRef.BtnKivoro.onClick();
        Play(() => Ui.Pages.Contains("vip_purchase_page"), 10);
    }

    [Fact]
    public void Who_has_met_enough_for_today_is_told_so_and_stays_at_the_shore()
    {
        // Uses up the day's text meetings on the server alone: each round starts one, lets a robot
        // accept it and breaks it off, until the count is 0. This happens before Open, so the page
        // finds nothing left from the start.
        while ((int)As(Me, Floating + "prepare")["routeInfo"].First(static way => (int)way["routeType"] == FloatingConst.Text)["routeCount"] > 0)
        {
            As(Me, Floating + "start", new { routeType = FloatingConst.Text });
            As(Me, Floating + "robot/accept");
            As(Me, Floating + "interrupt");
        }
        Open();
        UIManager.Instance.GetUI<FloatingHomePanel>(UIType.FloatingHomePanel).viewRef.TextRouteBtn.OnClick.Invoke();
        Wait(1);
        Assert.IsType<FloatingHomeNode>(Node);
        // Exactly one message, so being told twice would fail as well.
        Assert.Single(Ui.Toasts);
    }
}
