/*
 * Plays through answering a post: props thrown by tap or hold, spoken words and typed words, up to
 * the message that the friend finds in the chat history. The constructor brings up the interface,
 * signs in and opens the bar on a post by Mina. The tests then feed fingers or keyboard calls, let
 * frames and time go by, and read the result with Echoes. Faults on the server delay or fail
 * chosen paths, to see that answers are neither lost nor doubled nor sent for the wrong user.
 */
using System;
using System.Linq;
using System.Numerics;
using Host.Services.Speaking;
using Newtonsoft.Json.Linq;
using TA.EchoShoot;

namespace HotUpdate.Tests;

/// <summary>The bar below a post, with the phone app and the server that keeps what is answered.</summary>
public class EchoBarTests : JoinedTest, IClassFixture<HiddenWindow>
{
    /// <summary>
    /// An answer in words first goes to the Matching path and is then sent through Publishing.
    /// Tests slow down or break one of the two to stop an answer at that step.
    /// </summary>
    const string Mina = "20000001", Theo = "20000002", Matching = "api/proxy/moments/voice/ai/operation",
        Publishing = "api/proxy/content-core-server/echo/publish";

    readonly SceneObject friend;
    readonly Camera camera;
    readonly EchoBar bar;

    /// <summary>
    /// Looked up anew at each use, since it is null until the bar has built its row.
    /// </summary>
    static ScrollRectCenterScale Row => Scene.FindFirst<ScrollRectCenterScale>();

    public EchoBarTests()
    {
        // Has to come first, because the bar is hung into a layer of the UIManager further down.
        ResourcesMgr.InstantiateSync(UITypeConst.Folder + "UIManager.prefab");
        new SceneObject("features").Add<Features>();
        bool isKnown = false;
        // The listener is added before the task starts, so that its end can't be missed.
        Messenger.AddListener(MsgType.RequestMyInfoFinish, () => isKnown = true);
        new GetMyInfoTask().OnStart();
        Until(() => isKnown);
        (friend, camera) = (new("friend"), new SceneObject("camera").Add<Camera>());
        (camera.Orthographic, camera.Transform.Position) = (true, new(0, 1, -20));
        LocalStorage.SetBool(SayHiGuidePanel.KeySayHiGuidePanel, true);
        bar = ResourcesMgr.InstantiateSync(UITypeConst.Folder + "parts/EchoBar.prefab").Get<EchoBar>();
        bar.Transform.SetParent(UIManager.Instance.CommonLayer, false);
        Answer(Mina);
        // The bar loads over several frames. Items before FirstProp have no prop model, so the row
        // is complete when the hang point has as many children as there are items from FirstProp
        // on. Touches fed earlier could miss the row.
        Until(() => Row != null && Row.m_initFinish && Row._AllUIItems.Count > EchoBar.FirstProp
            && bar.PropsHangPoint.Transform.ChildCount == Row._AllUIItems.Count - EchoBar.FirstProp);
        Frame(60);
    }

    /// <summary>
    /// Drives the program's own update once a frame; without it the features behind AppEntry would
    /// stand still.
    /// </summary>
    sealed class Features : Behaviour
    {
        void Update() => AppEntry.Update(Time.Delta);
    }

    /// <summary>
    /// Publishes a post as the given user and returns its id, so that there is something to answer.
    /// </summary>
    string Tell(string user) => (string)As(user, "api/proxy/moments/showoff/publish", new
    {
        show_data = new { final_text = "hello" }, action_data = new { new_version = true },
    })["show_off_list"][0]["show_off_id"];

    void Answer(string user) => bar.InitEchoBar(
        new() { TargetAvatarGameObject = friend, TargetUserId = user, Camera = camera }, new() { ShowOffId = Tell(user), ContentUserId = user },
        EchoBarTrackHelper.GetSquareTrackData(), EchoBar.LayerType.defaultLayer);

    /// <summary>
    /// Computed at each use, since the centred item can move or change.
    /// </summary>
    static Vector2 Middle => new(Row.GetCurCenterItemGo().Transform.Position.X, Row.GetCurCenterItemGo().Transform.Position.Y);

    /// <summary>
    /// Press and release fall into separate frames, so that both phases are seen.
    /// </summary>
    static void Tap()
    {
        Input.FeedFinger(0, TouchPhase.Began, Middle);
        Frame();
        Input.FeedFinger(0, TouchPhase.Ended, Middle);
        Frame();
    }

    /// <summary>What somebody was answered, the last first.</summary>
    JToken[] Echoes(string user) =>
        [.. As(user, "phone/chat/history", new { targetId = Me, objectNames = new[] { "QV:EchoGreeting" }, count = 20 }).Select(m => m["content"])];

    /// <summary>
    /// Counts the objects of all loaded scenes with their children. Comparing two counts shows
    /// whether something keeps creating objects.
    /// </summary>
    static int Objects() => Scene.Loaded.Sum(scene => scene.Roots.Sum(Count));

    static int Count(SceneObject o)
    {
        int count = 1;
        for (int i = 0; i < o.Transform.ChildCount; i++)
            count += Count(o.Transform.GetChild(i).SceneObject);
        return count;
    }

    [Fact]
    public void Quick_taps_throw_each_and_are_told_as_one()
    {
        int flying = 0;
        for (int i = 0; i < 3; i++)
            Tap();
        // Keeps the highest number seen, as props may start or vanish in different frames. The
        // loop steps a frame in its header.
        for (int i = 0; i < 8; i++, Frame())
            flying = Math.Max(flying, Scene.FindFirst<EchoPropShoot>()?.spawnedPropObjects.Count ?? 0);
        Assert.Equal(3, flying);
        // Nothing may be sent yet: the taps are gathered first and then go out as one message with
        // times 3.
        Assert.Empty(Echoes(Mina));
        Until(() => Echoes(Mina).Length > 0, 60);
        // Leaves time for a second message, which would make the comparison below fail.
        Frame(60);
        Assert.Equal([3], Echoes(Mina).Select(e => (int)e["times"]));
    }

    [Fact]
    public void The_scene_is_out_of_focus_only_as_long_as_the_bar_is_there()
    {
        Until(() => RendererGlobalControllerFeature.enableDynamicBlur);
        bar.DestroyEchoBar();
        Frame(2);
        Assert.False(RendererGlobalControllerFeature.enableDynamicBlur);
    }

    /// <summary>
    /// Two disturbances between throwing and telling: a server that takes a second to allow
    /// writing, or a drag on the row. Both must still end in one message that counts all three
    /// taps.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_was_thrown_is_told_though_the_row_moves_or_the_server_is_slow(bool isSlow)
    {
        if (isSlow)
            Phone.Server.Faults.Set(JObject.FromObject(new { path = "phone/chat/may_write", delay = 1 }));
        for (int i = 0; i < 3; i++)
            Tap();
        if (isSlow)
        {
            Frame(30);
            Pass(1);
        }
        else
        {
            Row.OnBeginDrag(new() { Position = Middle });
            Row.OnEndDrag(new() { Position = Middle });
        }
        Until(() => Echoes(Mina).Length > 0, 60);
        Frame(30);
        Assert.Equal([3], Echoes(Mina).Select(e => (int)e["times"]));
    }

    [Fact]
    public void Without_a_microphone_one_types_and_the_finger_may_go()
    {
        Expect("no microphone");
        SayHiEchoBornPanel Panel() => UIManager.Instance.GetUI<SayHiEchoBornPanel>(UIType.SayHiEchoBornPanel);
        void Touch(TouchPhase phase)
        {
            Input.FeedFinger(0, phase, new(200, 900));
            Frame(10);
        }
        // The finger is down before the panel opens, as when somebody holds to speak.
        Touch(TouchPhase.Began);
        SayHiEchoBornPanel.ShowPanel(
            new() { ShowOffId = Tell(Mina), UserId = Mina }, SayHiEchoBornPanel.SayHiRecordType.Voice, SayHiEchoBornPanel.BusinessFromType.MapSquare, friend, camera,
            EchoBarTrackHelper.GetSquareTrackData());
        // Without a microphone the voice part goes away and typing takes over. Lifting the finger,
        // which would otherwise end the recording, must then leave the panel open.
        Until(() => !Panel().viewRef.VoiceRoot.IsActive);
        Touch(TouchPhase.Ended);
        Assert.NotNull(Panel());
        // A tap beside the keyboard closes it.
        Touch(TouchPhase.Began);
        Touch(TouchPhase.Ended);
        Until(() => Panel() == null);
    }

    [Fact]
    public void Words_wait_for_their_writer_when_the_page_goes_and_not_when_they_are_left()
    {
        const string Inputs = "SpeechAndKeyBoardSyncService", Id = "EchoBorn", Words = "I wanted to tell you";
        SayHiEchoBornPanel Panel() => UIManager.Instance.GetUI<SayHiEchoBornPanel>(UIType.SayHiEchoBornPanel);
        var post = new SquareShowOffInfo { ShowOffId = Tell(Mina), UserId = Mina };
        // Reads the unsent words for whoever is signed in at the moment, so the result changes
        // with SetMe.
        string Kept() => SayHiNet.Unsent(post).Text;
        void Write()
        {
            SayHiEchoBornPanel.ShowPanel(
                post, SayHiEchoBornPanel.SayHiRecordType.Keyboard, SayHiEchoBornPanel.BusinessFromType.MapSquare, friend, camera, EchoBarTrackHelper.GetSquareTrackData());
            Until(() => Panel() != null);
            Call(Inputs, "KeyBoardInputSync", new { id = Id, inputText = Words });
        }
        Write();
        // The panel goes because its page goes, not because the writer closed it, so the words are
        // kept. Closing the keyboard with isCancel, further down, discards them.
        bar.DestroyEchoBar();
        Until(() => Panel() == null);
        Assert.Equal(Words, Kept());
        DataManager.SetMe(Theo);
        Assert.Equal("", Kept());
        DataManager.SetMe(Me);

        Write();
        Call(Inputs, "KeyBoardCloseSync", new { id = Id, inputText = Words, isCancel = true });
        Until(() => Panel() == null);
        Assert.Equal("", Kept());
    }

    /// <summary>
    /// One second is under the minimum, so the panel stays open while the finger is down, and
    /// releasing it brings the "too short" toast. With 17 seconds the recording passes its limit of
    /// 15: a countdown appears, the panel closes under the finger and the answer arrives.
    /// </summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(17, true)]
    public void What_is_said_lasts_two_seconds_at_least_and_ends_by_itself_after_fifteen(int seconds, bool arrives)
    {
        // Twenty seconds of a sine tone at 22050 samples a second, longer than the longest hold,
        // so that the sound doesn't run out first.
        Options.Microphone = new SpokenSound([.. Enumerable.Range(0, 20 * 22050).Select(i => MathF.Sin(i * .1f) * .5f)], Clock);
        SayHiEchoBornPanel Panel() => UIManager.Instance.GetUI<SayHiEchoBornPanel>(UIType.SayHiEchoBornPanel);
        Input.FeedFinger(0, TouchPhase.Began, new(200, 900));
        Frame();
        SayHiEchoBornPanel.ShowPanel(
            new() { ShowOffId = Tell(Mina), UserId = Mina }, SayHiEchoBornPanel.SayHiRecordType.Voice, SayHiEchoBornPanel.BusinessFromType.MapSquare, friend, camera,
            EchoBarTrackHelper.GetSquareTrackData());
        bool hasCounted = false;
        for (int frame = 0; frame < seconds * 30; frame++)
        {
            // The clock is moved by hand along with the frames, 30 to a second, so 17 seconds are
            // 510 frames.
            Clock.Advance(1 / 30.0);
            Frame();
            // Collected over all frames, because the tip disappears with the panel before the loop
            // ends.
            hasCounted |= Panel() != null && Panel().viewRef.SpeechCountDownTip.SceneObject.IsActive;
        }
        // The finger is still down.
        Assert.Equal((arrives, arrives), (hasCounted, Panel() == null));
        Input.FeedFinger(0, TouchPhase.Ended, default);
        Until(() => Panel() == null);
        string tooShort = App.Common.Localization.LanguageManager.Instance.GetStringForKey("map_showoff_toast_tooshort");
        Until(() => arrives ? Echoes(Mina).Length == 1 : Ui.Toasts.Contains(tooShort), 600);
    }

    /// <summary>
    /// The throws fit two a second from the start of the combo, rounded down: 2.2 seconds give 4
    /// and 4.2 give 8. Past 3 seconds the ending phase is on as well.
    /// </summary>
    [Theory]
    [InlineData(2.2, 4)]
    [InlineData(4.2, 8)]
    public void A_hold_counts_by_its_time_and_ends_with_the_finger(double seconds, int times)
    {
        Input.FeedFinger(0, TouchPhase.Began, Middle);
        // A hold becomes a combo after a while, and the seconds are counted from there.
        Until(() => Scene.FindFirst<EchoPropShoot>() is { } shooter && shooter.isCombo, 40);
        Frame((int)(seconds * 30));
        Assert.Equal(seconds > 3, EchoPropState.InEnding);
        Input.FeedFinger(0, TouchPhase.Ended, Middle);
        Frame(2);
        Assert.False(Scene.FindFirst<EchoPropShoot>().isCombo);
        Assert.Null(UIManager.Instance.GetUI(UIType.SayHiInterceptClickPanel).Alive());
        Until(() => Echoes(Mina).Length > 0, 60);
        Assert.Equal(times, (int)Echoes(Mina)[0]["times"]);
    }

    [Fact]
    public void Leaving_in_the_middle_of_a_hold_leaves_nothing_behind()
    {
        Input.FeedFinger(0, TouchPhase.Began, Middle);
        Until(() => Scene.FindFirst<EchoPropShoot>() is { } shooter && shooter.isCombo, 40);
        // 100 frames are about 3.3 seconds, enough to be in the ending phase, whose state, changed
        // friend and prop pool the bar has to clear up when it is destroyed. The 6 throws made so
        // far are still sent.
        Frame(100);
        bar.DestroyEchoBar();
        Frame(2);
        Assert.False(EchoPropState.InEnding);
        Assert.Equal(Vector3.One, friend.Transform.LocalScale);
        Assert.Null(SceneObject.Find("EchoPropPool"));
        Until(() => Echoes(Mina).Length > 0, 60);
        Assert.Equal(6, (int)Echoes(Mina)[0]["times"]);
        // Lifting the finger after the bar has gone must not send the same throws again.
        Input.FeedFinger(0, TouchPhase.Ended, default);
        Frame(60);
        Assert.Single(Echoes(Mina));
    }

    [Fact]
    public void Hundreds_of_props_need_no_new_objects()
    {
        // The first tap brings the EchoPropShoot into the scene; the test then calls it directly.
        Tap();
        var shooter = Scene.FindFirst<EchoPropShoot>();
        void Throw(int times)
        {
            for (int i = 0; i < times; i++)
            {
                shooter.EchoShoot();
                Frame(3);
            }
        }
        // The first 60 throws fill the stock of objects to reuse, so the count is taken after
        // them. The next 200 must manage with that stock.
        Throw(60);
        int before = Objects();
        Throw(200);
        Assert.Equal(before, Objects());
    }

    /// <summary>
    /// Sends typed words without opening the panel, as an answer to a fresh post of the given user.
    /// </summary>
    void Write(string user, string words) => NetManager.Instance.SayHiNet.SayHiTextAIMatchRequest(
        new() { showoffTxt = words }, new() { ShowOffId = Tell(user), UserId = user }, SayHiNet.EAIMatchType.Text,
        EchoBarTrackHelper.GetSquareTrackData(), new());

    [Fact]
    public void Answers_to_two_friends_in_a_row_each_reach_their_own()
    {
        // The delay keeps the first answer under way when the second starts. State shared between
        // the two would send words to the wrong friend.
        Phone.Server.Faults.Set(JObject.FromObject(new { path = Matching, delay = 1 }));
        Write(Mina, "for Mina");
        Write(Theo, "for Theo");
        for (int i = 0; i < 3; i++)
            Pass(0.6);
        Until(() => Echoes(Mina).Length > 0 && Echoes(Theo).Length > 0);
        Assert.Equal(("for Mina", "for Theo"), ((string)Echoes(Mina).Single()["text"], (string)Echoes(Theo).Single()["text"]));
    }

    [Fact]
    public void Nobody_sends_the_answer_of_somebody_who_has_signed_out()
    {
        Phone.Server.Faults.Set(JObject.FromObject(new { path = Matching, delay = 1 }));
        var post = new SquareShowOffInfo { ShowOffId = Tell(Mina), UserId = Mina };
        NetManager.Instance.SayHiNet.SayHiTextAIMatchRequest(
            new() { showoffTxt = "from me" }, post, SayHiNet.EAIMatchType.Text, EchoBarTrackHelper.GetSquareTrackData(), new());
        Frame(5);
        string me = DataManager.GetMyUid();
        // The user changes while the answer waits for its match. It must not go out under the new
        // user, but stay as unsent words of the one who wrote it.
        DataManager.SetMe(Theo);
        Pass(2);
        Until(() => !NetManager.Instance.SayHiNet.isSendingNetRequest);
        Assert.Empty(Echoes(Mina));
        Assert.Equal("", SayHiNet.Unsent(post).Text);
        DataManager.SetMe(me);
        Assert.Equal("from me", SayHiNet.Unsent(post).Text);
    }

    [Fact]
    public void What_was_given_up_while_it_went_up_is_not_sent()
    {
        bool isAsked = false;
        // Watches the calls that pass through the phone. Parameters that aren't a JObject give
        // null here and are ignored.
        Phone.GuestCalled += (_, _, parameters) => isAsked |= (string)(parameters as JObject)?["path"] == Matching;
        string said = System.IO.Path.Combine(Options.DataFolder, "said.wav");
        System.IO.File.WriteAllBytes(said, new byte[100]);
        var net = NetManager.Instance.SayHiNet;
        net.SayHiAudioAIMatchRequest(new() { audio = said }, new() { ShowOffId = Tell(Mina), UserId = Mina }, EchoBarTrackHelper.GetSquareTrackData(), new());
        // Drop comes right after the start, before the recording has gone up, so the matching must
        // never be asked for.
        net.Drop();
        Until(() => !net.isSendingNetRequest);
        Assert.False(isAsked);
    }

    [Fact]
    public void Of_two_answers_the_one_that_failed_is_sent_again()
    {
        Phone.Server.Faults.Set(JObject.FromObject(new { path = Matching, status = 500, delay = 1 }));
        Write(Mina, "for Mina");
        // Gives the first request time to leave under its own fault before the next Set changes
        // it.
        Frame(5);
        Phone.Server.Faults.Set(JObject.FromObject(new { path = Matching, delay = 3 }));
        Write(Theo, "for Theo");
        // After 1.5 seconds the answer to Mina has failed, while the one to Theo, with its delay
        // of 3, is still under way. Resending must therefore pick the failed one and not the
        // latest.
        Pass(1.5);
        SayHiNotificationBarPanel Strip() => UIManager.Instance.GetUI<SayHiNotificationBarPanel>(UIType.SayHiNotificationBarPanel);
        Until(() => Strip() != null && Strip().viewRef.ResendBtn.SceneObject.IsActive);
        Phone.Server.Faults.Set([]);
        Strip().viewRef.ResendBtn.OnClick.Invoke();
        Until(() => Echoes(Mina).Length > 0);
        // Brings the total past Theo's 3 seconds.
        Pass(2);
        Until(() => Echoes(Theo).Length > 0);
    }

    /// <summary>
    /// Either the server refuses with 500, or it takes 12 seconds and the phone gives up before
    /// that. In the second case the first attempt may still reach the server after the resend.
    /// </summary>
    [Theory]
    [InlineData(500, 0)]
    [InlineData(0, 12)]
    public void A_failed_answer_is_sent_again_without_typing_and_arrives_once(int status, double delay)
    {
        bool isAsked = false;
        Phone.GuestCalled += (_, _, parameters) => isAsked |= (string)(parameters as JObject)?["path"] == Publishing;
        Phone.Server.Faults.Set(JObject.FromObject(new { path = Publishing, status, delay }));
        Write(Mina, "well said");
        SayHiNotificationBarPanel Strip() => UIManager.Instance.GetUI<SayHiNotificationBarPanel>(UIType.SayHiNotificationBarPanel);
        Until(() => isAsked);
        // The server gets a slow one after the phone has given it up.
        if (delay > 0)
            Pass(delay - 1);
        Until(() => Strip() != null && Strip().viewRef.ResendBtn.SceneObject.IsActive);
        Phone.Server.Faults.Set([]);
        Strip().viewRef.ResendBtn.OnClick.Invoke();
        Until(() => Strip().viewRef.GotoSeeRoot.SceneObject.IsActive);
        // Waits out the delay of the first attempt, so that Single would notice if it were stored
        // next to the resent one.
        Pass(delay);
        Frame(5);
        Assert.Equal("well said", (string)Echoes(Mina).Single()["text"]);
    }
}
