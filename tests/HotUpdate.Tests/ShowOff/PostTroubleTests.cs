/*
 * Puts the post editor through failures, late answers, cancelling and leaving. A typical test
 * opens a page, sets a fault on one server path, acts, and then checks both the editor's state and
 * the requests in asked. Publish is the path that creates a post, and Propose the one that is
 * asked for voices and movements. Extra frames after an action matter: they give a late answer the
 * chance to do harm before the check.
 */
using System.Collections.Generic;
using System.Linq;
using App.Common.Localization;
using App.Data.Models;
using Host.Services;
using HotUpdate.Application.NAModuleManage;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests;

/// <summary>What becomes of a new post when something fails or somebody leaves.</summary>
public class PostTroubleTests : PostEditorTest
{
    /// <summary>
    /// The timbreID of a voice that the tests switch to.
    /// </summary>
    const int Robot = 6;

    [Fact]
    public void Without_an_answer_the_words_are_kept_and_a_late_one_changes_nothing()
    {
        Ui.Answer = "negative";
        Open();
        // The answer takes longer than the editor is willing to wait, so the editor has to return
        // to writing by itself.
        Fault(new { path = Propose, delay = 25 });
        Type("so happy today");
        Until(() => IsWriting, 900);
        Fault(new { });
        // By now the delayed answer has had time to arrive, and it must not turn the abandoned
        // words into a ready post.
        Frame(300);
        Assert.True(IsWriting);
        Assert.False(IsReady);

        Editor.viewRef.BtnKeyBoard.OnClick.Invoke();
        Frame(3);
        // The words reach the user again as the text with which the phone's input opens.
        Assert.Equal("so happy today", (string)asked.Last(a => a.Call == "NaInputService/showInput").Parameters["textValue"]);
        Call("SpeechAndKeyBoardSyncService", "KeyBoardCloseSync", new { id = "ShowOff", inputText = "so tired", textCount = 8 });
        Until(() => IsReady);
    }

    [Fact]
    public void A_post_that_could_not_be_sent_can_be_sent_again()
    {
        int before = Posts().Count;
        Ui.Answer = "negative";
        Open();
        Type("hello");
        Until(() => IsReady);
        Fault(new { path = Publish, status = 500 });
        Editor.viewRef.DownBtn.OnClick.Invoke();
        // Lets the sending begin, so that the wait below is for the return to ready and not for
        // the state before the press.
        Frame(5);
        Until(() => IsReady);
        // Ready again, but nothing was stored; the same press without the fault then adds exactly
        // one post.
        Assert.Equal(before, Posts().Count);
        Fault(new { });
        Editor.viewRef.DownBtn.OnClick.Invoke();
        Until(() => Posts().Count == before + 1);
    }

    ShowOffVoiceItem[] Voices => [.. Editor.viewRef.VoiceGridRoot.GetAllInChildren<ShowOffVoiceItem>()];

    /// <summary>
    /// Gives null while the list is still empty, and cells without data are passed over. Look the
    /// cell up anew after reopening the panel.
    /// </summary>
    ShowOffVoiceItem Voice(int timbre) => System.Array.Find(Voices, cell => cell.itemData?.timbreID == timbre);

    void OpenVoices()
    {
        Editor.viewRef.VoiceBtn.OnClick.Invoke();
        Frame(5);
        Until(() => Voice(Robot) != null);
    }

    [Fact]
    public void A_voice_that_comes_after_cancelling_is_not_taken()
    {
        Open();
        Type("so happy today");
        Until(() => IsReady);
        OpenVoices();
        // Two seconds leave time to cancel while the voice is still being made.
        Fault(new { path = Propose, delay = 2 });
        Voice(Robot).viewRef.BtnDressupItem.OnClick.Invoke();
        Assert.True(Voice(Robot).viewRef.ChangingRoot.ActiveSelf);
        bool isTaken = false;
        // Added only now, so voice changes that belong to the opening don't count.
        Messenger.AddListener<bool, AIMatchResult>(MsgType.ShowOffVoiceChange, (_, _) => isTaken = true);
        Editor.viewRef.BtnPanelCancel.OnClick.Invoke();
        Until(() => IsReady);
        OpenVoices();
        Assert.DoesNotContain(Voices, cell => cell.viewRef.ChangingRoot.ActiveSelf || cell.itemData.timbreID == Robot && cell.viewRef.Selected.ActiveSelf);
        // Ninety frames are three seconds, more than the delay, so the late voice has come and was
        // dropped.
        Frame(90);
        Assert.False(isTaken);
    }

    [Fact]
    public void A_voice_that_cannot_be_had_is_told_in_the_users_language()
    {
        Fault(new { path = "api/proxy/moments/voice/timbre/list", status = 500 });
        Open();
        Type("so happy today");
        Until(() => IsReady);
        Fault(new { });
        Fault(new { path = Propose, status = 500 });
        // The list that didn't come is asked for once more.
        OpenVoices();
        Voice(Robot).viewRef.BtnDressupItem.OnClick.Invoke();
        Until(() => Ui.Toasts.Count > 0);
        // Exactly one toast, in the text of the user's language and not the server's message.
        Assert.Equal(LanguageManager.Instance.GetStringForKey("global_toast_server_popup_error"), Assert.Single(Ui.Toasts));
        // The cell must stop showing progress, and a voice that never came may not look chosen.
        Assert.False(Voice(Robot).viewRef.ChangingRoot.ActiveSelf);
        Assert.False(Voice(Robot).viewRef.Selected.ActiveSelf);
    }

    [Fact]
    public void A_post_stays_when_the_voice_that_it_waits_for_cannot_be_had()
    {
        bool Waits() => Editor.viewRef.Publishing.IsActive;
        Open();
        Type("so happy today");
        Until(() => IsReady);
        // Slow and failing at once: the delay leaves time to press the button during the change,
        // and the failure follows.
        Fault(new { path = Propose, delay = 1, status = 500 });
        Messenger.Broadcast(MsgType.ShowOffAudioIdChange, new NAChangeVoiceId { audioId = Robot });
        Editor.viewRef.DownBtn.OnClick.Invoke();
        Assert.True(Waits());
        // Escape ends only the waiting; the voice is still under way, so the next press waits
        // again.
        Editor.OnEscape();
        Assert.False(Waits());
        Editor.viewRef.DownBtn.OnClick.Invoke();
        Until(() => Ui.Toasts.Count > 0);
        Frame(10);
        Assert.True(IsReady);
        // The post must not go out with the former voice: no recorded request names the publish
        // path.
        Assert.DoesNotContain(asked, a => Json.Write(a.Parameters).Contains(Publish));
    }

    [Fact]
    public void A_suit_of_which_a_piece_cannot_be_fetched_is_not_worn_in_part()
    {
        Open();
        Type("so happy today");
        Until(() => IsReady);
        var dress = Avatar.GetCom<CM_DressUp>();
        // Sorted, so that the comparison doesn't depend on the order in which parts were put on.
        List<string> Worn() => [.. dress.GetAllPartIds().Order()];
        var before = Worn();
        Editor.viewRef.ClothItemBtn.OnClick.Invoke();
        var suit = Editor.viewRef.ShowOffDressupItem2;
        Until(() => suit.itemData != null);
        // A piece that is not worn yet, because the fault must hit something that the suit really
        // adds.
        string piece = suit.itemData.GetAssetIds().Find(id => !before.Contains(id));
        Expect(piece);
        PackageFaults.Add(AssetUtility.LoadAssetItemResourcePath(piece), 0, true);
        suit.viewRef.BtnDressupItem.OnClick.Invoke();
        Until(() => Ui.Toasts.Count > 0);
        PackageFaults.Clear();
        // Compared only when dressing has ended, as the parts may be in between until then.
        Until(() => dress.isDressUpComplete);
        Assert.Equal(before, Worn());
        Assert.False(suit.viewRef.Selected.ActiveSelf || suit.viewRef.DressingTip.ActiveSelf);
    }

    [Fact]
    public void Movements_that_cannot_be_had_leave_the_words()
    {
        Expect("no_such_dance", "CheckSkillSequence");
        Ui.Answer = "negative";
        Open();
        // The server stays silent, so the result broadcast below is the only one that the editor
        // gets.
        Fault(new { path = Propose, silent = true });
        Type("so happy today");
        // The action names an asset that doesn't exist. The editor must return to writing within
        // 60 frames and keep the words for the next input.
        Messenger.Broadcast(MsgType.ShowOffAIMatchSucces, Json.Read<AIMatchResult>(
            """{"voice_text":"so happy today","action":{"new_version":true,"resident_actions":[{"asset_id":"no_such_dance","node_id":"0"}]}}"""));
        Until(() => IsWriting, 60);
        Editor.viewRef.BtnKeyBoard.OnClick.Invoke();
        Frame(3);
        Assert.Equal("so happy today", (string)asked.Last(a => a.Call == "NaInputService/showInput").Parameters["textValue"]);
    }

    [Fact]
    public void The_longest_text_that_can_be_typed_is_acted_out()
    {
        // One visible character, but eleven UTF-16 units: four emoji of two units each and three
        // joiners. A limit of 100 characters therefore allows text with a Length of 1100.
        const string family = "👩‍👩‍👧‍👦";
        Open();
        Editor.viewRef.BtnKeyBoard.OnClick.Invoke();
        Frame(3);
        int most = (int)asked.Last(a => a.Call == "NaInputService/showInput").Parameters["maxLength"];
        // A limit far outside this range would make the test either meaningless or endless.
        Assert.InRange(most, 100, 1000);
        Type(string.Concat(Enumerable.Repeat(family, most)));
        Until(() => IsReady);
    }

    [Fact]
    public void Nobody_learns_where_a_phone_is_that_no_longer_tells()
    {
        // Puts an earlier place in the cache, from which it could slip into the post after the
        // phone has stopped telling its position.
        DataManager.Instance.GlobalCacheModule.Add("CacheMySquareData", new PlaceInfo { PlaceName = "Old harbour" });
        Open();
        Type("so happy today");
        Until(() => IsReady);
        Phone.Location.State = PhoneLocation.Access.SwitchedOff;
        // The change reaches the editor's side with some delay, so sending waits for it.
        Until(() => LocationMgr.Instance.LocationDetail == null);
        Editor.viewRef.DownBtn.OnClick.Invoke();
        Until(() => asked.Exists(a => Json.Write(a.Parameters).Contains(Publish)));
        var post = JToken.Parse(Sent(Publish))["parameters"];
        Assert.Equal(JTokenType.Null, post["ext_data"]["location_info"].Type);
        Assert.DoesNotContain("Old harbour", Json.Write(post));
        // The cast gives null both for a missing field and for a JSON null, so either is accepted.
        Assert.Null((string)post["show_data"]["custom_location_osm_id"]);
    }

    [Fact]
    public void Menus_of_movements_that_did_not_come_can_be_asked_for_again()
    {
        // A function and not a value, so each check reads the widget as it is at that moment.
        var menu = () => Editor.viewRef.PropMultiLevelScrollAreaWidget.viewRef;
        Open();
        Type("so happy today");
        Until(() => IsReady);
        Fault(new { path = "api/proxy/economy-go/asset/getanimationmenu", status = 500 });
        Editor.viewRef.AddItemBtn.OnClick.Invoke();
        Until(() => menu().ErrorTip.IsActive);
        Fault(new { });
        menu().BtnPropPanelRetry.OnClick.Invoke();
        // The error has to go and real entries have to come; a single cell would not do.
        Until(() => !menu().ErrorTip.IsActive && menu().FirstContent.GetAllInChildren<CommonAnimTextItem>().Count > 1);
    }

    [Fact]
    public void Words_that_were_given_up_are_not_heard_in_the_next_post()
    {
        int typed = 0;
        bool isProposed = false;
        // Remembers the voice selected for typed text. Both listeners come before Open, since the
        // list is sent while the page opens.
        Messenger.AddListener<List<ShowOffVoiceInfoMsg>>(MsgType.ShowOffVoiceListResult, all => typed = all.Find(voice => voice.textIsSelected == 1).timbreID);
        Messenger.AddListener<AIMatchResult>(MsgType.ShowOffAIMatchSucces, _ => isProposed = true);
        Open();
        Until(() => typed != 0);
        Type("so happy today");
        // The first words must have got their voice before they are given up, or there would be
        // nothing left over to play by mistake.
        Until(() => isProposed);
        Editor.OnLateBtnCloseClick();
        Until(() => IsWriting);
        // A spoken post this time, with other words. Choosing the typed voice must then start a
        // new request, because the sound held for "so happy today" doesn't fit "so tired".
        Messenger.Broadcast(MsgType.ShowOffLoading, new ShowOffInfos { showOffType = 1, showoffTxt = "so tired", recording_max_intensity = 1 });
        Until(() => IsReady);
        Messenger.Broadcast(MsgType.ShowOffAudioIdChange, new NAChangeVoiceId { audioId = typed });
        Assert.True(NetManager.Instance.ShowOffNet.IsVoiceChanging);
        Until(() => !NetManager.Instance.ShowOffNet.IsVoiceChanging);
    }

    [Fact]
    public void Nothing_is_heard_while_the_page_rests()
    {
        Expect("no microphone");
        Open();
        Editor.OnSpeechDown(new());
        page.OnPause();
        Frame(10);
        // Starts and stops must balance while the page is paused. After it resumes there is one
        // start more, which means one recording is running.
        Assert.Equal(Counted("NaSpeechService/startAmbienceRecording"), Counted("NaSpeechService/stopAmbienceRecording"));
        // The pause also ends a press on the speech button that was never released.
        Assert.False(Editor.viewRef.SpeechPressTip.ActiveSelf);
        page.OnResume();
        Frame(10);
        Assert.Equal(Counted("NaSpeechService/startAmbienceRecording"), Counted("NaSpeechService/stopAmbienceRecording") + 1);
    }

    [Fact]
    public void A_page_below_another_new_post_comes_back()
    {
        Open();
        page.OnPause();
        ShowOffModuleEntry above = new("ShowOffScene", null, "2");
        above.OnEnter();
        above.OnResume();
        // The upper page takes the editor with it, so the lower one has to build its own again
        // when it resumes.
        above.AllOnExitLogic();
        Assert.Null(Editor);
        page.OnResume();
        Until(() => IsWriting);
    }

    [Fact]
    public void The_back_key_leaves_ready_made_posts_first_and_the_page_once()
    {
        // The reply's handleBack tells the phone whether the key was used up inside the page.
        bool Back() => (bool)Call("systemEventService", "keypressBack", new { })["result"]["handleBack"];
        Open();
        Editor.viewRef.BtnQuicklyShowOff.OnClick.Invoke();
        Frame(3);
        Assert.False(IsWriting);
        Assert.True(Back());
        Until(() => IsWriting);
        // The first press only closed the ready-made posts; the page itself has not asked to
        // leave.
        Assert.Equal(0, Counted("PageRouterService/pop"));
        // Two quick presses may ask the phone to close the page once only, or the page beneath
        // would go too.
        Back();
        Back();
        Frame(3);
        Assert.Equal(1, Counted("PageRouterService/pop"));
    }

    [Fact]
    public void The_back_key_leads_out_of_every_state()
    {
        bool Back() => (bool)Call("systemEventService", "keypressBack", new { })["result"]["handleBack"];
        bool HasLeft() => asked.Any(a => a.Call == "PageRouterService/pop");
        Open();
        // With no answer coming, only the back key can end this state, and it leads to writing and
        // not out of the page.
        Fault(new { path = Propose, silent = true });
        Type("so happy today");
        Frame(20);
        Assert.True(Back());
        Until(() => IsWriting);
        Assert.False(HasLeft());

        Fault(new { });
        // Leaving a finished post asks first: "negative" keeps the page, "positive" lets it go.
        Ui.Answer = "negative";
        Type("so tired");
        Until(() => IsReady);
        Assert.True(Back());
        Frame(5);
        Assert.False(HasLeft());
        Ui.Answer = "positive";
        Assert.True(Back());
        Until(HasLeft);
    }

    [Fact]
    public void Nothing_stays_of_pages_that_were_closed()
    {
        // Clothes wait in their pool for the next avatar.
        static int Objects() => Scene.FindAll<Component>(true).Count(c => c.SceneObject.GetInParents<SkinEntityMgr>(true) == null);
        int objects = 0;
        // Rounds go through four ways to leave: with nothing typed, twice in the middle of the
        // preparation, and once with the post ready.
        for (int i = 0; i < 20; i++)
        {
            Open();
            if (i % 4 != 0)
                Type("so happy today");
            if (i % 4 == 2)
                Until(() => IsReady);
            page.AllOnExitLogic();
            Frame(12);
            Assert.Null(Editor);
            Assert.Equal(0, Game.ShowOffWorld.Root.Transform.ChildCount);
            // The first eight rounds fill whatever is made once and kept. Rounds 7 and 19 end in
            // the same way, so twelve more rounds must leave the count unchanged.
            if (i == 7)
                objects = Objects();
        }
        Assert.Equal(objects, Objects());
        // Each page that started listening must have stopped, even when it was left halfway.
        Assert.Equal(Counted("NaSpeechService/startAmbienceRecording"), Counted("NaSpeechService/stopAmbienceRecording"));
    }
}
